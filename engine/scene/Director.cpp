/*
 * Keeps the scenes, drives the ticks and owns nodes that have no parent. Time becomes whole ticks,
 * and each of them runs the queued tasks, then the clock, and then frees the loose nodes. A new
 * scene waits in next_ until the change act makes it the running one; the old scene stays in
 * outgoing_ until finishChange moves it to the loose nodes, so that it outlives the code still at
 * work in this tick.
 */
#include "engine/scene/Director.h"

#include <cassert>

#include "engine/time/Tween.h"
#include "engine/view/Canvas.h"
#include "engine/view/Texture.h"

namespace engine {

namespace {

/// What phones can spare beside the game.
constexpr size_t kRoomForPictures = 64 << 20;

Act throughBlack(float half, Weak<Scene> incoming, Weak<Scene> outgoing) {
    const auto show = [](Weak<Scene> scene, float share) {
        if (scene) scene->opacity = static_cast<uint8_t>(255 * share);
    };
    // The incoming scene is drawn from the start of the change, so it has to be unseen until the
    // other one is dark.
    show(incoming, 0);
    co_await tween(half, linear, [=](float way) { show(outgoing, 1 - way); });
    co_await tween(half, linear, [=](float way) { show(incoming, way); });
}

}  // namespace

Director& Director::main() {
    static Director instance;
    return instance;
}

Scene::Scene() {
    size = Director::main().visibleArea().size;
}

void keepForThisTick(std::unique_ptr<Node> node) {
    Director::main().loose_.push_back(std::move(node));
}

std::unique_ptr<Node> Director::takeLoose(Node* node) {
    // The node in question is nearly always among the latest.
    auto place = std::find_if(loose_.rbegin(), loose_.rend(), [node](auto& loose) { return loose.get() == node; });
    assert(place != loose_.rend() && "a node without a parent comes from make()");
    auto taken = std::move(*place);
    // The base of a reverse iterator lies one behind its element, so stepping on first hits the
    // emptied slot itself.
    loose_.erase(std::next(place).base());
    return taken;
}

void Director::replaceScene(Scene* scene, Transition transition) {
    // A scene still waiting in next_ is dropped here, which lets the last call win.
    next_.reset(static_cast<Scene*>(takeLoose(scene).release()));
    if (!running_) {
        running_ = std::move(next_);
        running_->setOnStage(true);
        running_->tell(&Node::onShown);
        return;
    }
    run(change(std::move(transition)), "change scene");
}

Act Director::change(Transition transition) {
    // A change cut short has left its old scene in outgoing_; that one must leave the stage before
    // the slot is filled again.
    finishChange();
    outgoing_ = std::exchange(running_, std::move(next_));
    incomingOnTop_ = transition.incomingOnTop;
    if (transition.play) {
        // A transition shows both scenes, so the new one goes on stage before the old one leaves.
        // Without one, the old scene leaves first.
        running_->setOnStage(true);
        outgoing_->tell(&Node::onLeaving);
        co_await transition.play(running_.get(), outgoing_.get());
        finishChange();
    } else {
        outgoing_->tell(&Node::onLeaving);
        outgoing_->setOnStage(false);
        running_->setOnStage(true);
        finishChange();
    }
}

void Director::finishChange() {
    if (!outgoing_) return;
    outgoing_->setOnStage(false);
    outgoing_->endActs();
    // This empties outgoing_, so isChangingScene already answers false when onShown is told.
    keepForThisTick(std::move(outgoing_));
    running_->tell(&Node::onShown);
    // Its last nodes go with this tick.
    runOnMainThread([] { Textures::main().makeRoom(kRoomForPictures); });
}

void Director::advance(float seconds) {
    if (stopped_) return runTasks();
    // Asked before each tick, since a tick may itself stop the loop.
    for (int due = Clock::main().ticksDue(seconds); due > 0 && !stopped_; --due) tick();
}

void Director::tick() {
    runTasks();
    Clock::main().tick();
    // A node's last moments may leave more nodes behind: those go with the next tick.
    std::exchange(loose_, {}).clear();
}

void Director::runOnMainThread(std::function<void()> task) {
    const std::lock_guard guard(tasksLock_);
    tasks_.push_back(std::move(task));
}

void Director::runTasks() {
    std::vector<std::function<void()>> tasks;
    {
        const std::lock_guard guard(tasksLock_);
        // The tasks run outside the lock, so a task may queue another one, which then waits for
        // the next call.
        tasks.swap(tasks_);
    }
    for (auto& task : tasks) task();
}

void Director::draw(Canvas& canvas) {
    if (outgoing_ && incomingOnTop_) outgoing_->visit(canvas);
    if (running_) running_->visit(canvas);
    if (outgoing_ && !incomingOnTop_) outgoing_->visit(canvas);
}

Rect Director::visibleArea() const {
    // A design height of 1136 on a screen of 1080 by 1920 gives a width of 639.
    return {{}, {design_.height * screen_.width / screen_.height, design_.height}};
}

Transition fade(float seconds) {
    return {[half = seconds / 2](Weak<Scene> incoming, Weak<Scene> outgoing) {
        return throughBlack(half, incoming, outgoing);
    }};
}

}  // namespace engine
