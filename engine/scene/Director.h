#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/scene/Input.h"
#include "engine/scene/Scene.h"

namespace engine {

/// Runs the scenes. Between two ticks it lets go of nodes that nobody has added.
class Director : public ActOwner {
 public:
    static Director& main();

    /// Shows another scene from the next tick on; the last call before that wins. The first scene shows at once.
    void replaceScene(Scene* scene, Transition transition = {});
    /// The scene on screen, while scenes change the incoming one. Null before the first.
    Scene* runningScene() const { return running_.get(); }
    bool isChangingScene() const { return outgoing_ != nullptr; }

    /// Moves time by a frame of this length, or by a single tick.
    void advance(float seconds);
    void tick();
    /// While stopped nothing moves, and the time away is never caught up with. Other threads are still listened to: a
    /// server would take silence for a broken connection.
    void stopLoop() { stopped_ = true; }
    void startLoop() { stopped_ = false; }
    bool isStopped() const { return stopped_; }
    /// Asks the program to close, or to stay after all.
    void end(bool ended = true) { ended_ = ended; }
    bool hasEnded() const { return ended_; }

    void draw(Canvas& canvas);

    /// The design height always fills the screen; the width follows its shape.
    void setDesignSize(Size design) { design_ = design; }
    void setScreenSize(Size pixels) { screen_ = pixels; }
    Rect visibleArea() const;

    /// Callable from any thread. Runs in the order of calls at the start of a later tick.
    void runOnMainThread(std::function<void()> task);

    Input input;

 private:
    friend class Node;
    friend void keepForThisTick(std::unique_ptr<Node> node);

    std::unique_ptr<Node> takeLoose(Node* node);
    Act change(Transition transition);
    void finishChange();
    void runTasks();

    // Scenes that go at exit leave their last nodes here, so this goes after them.
    std::vector<std::unique_ptr<Node>> loose_;
    std::unique_ptr<Scene> running_, next_, outgoing_;
    bool incomingOnTop_ = true;
    std::mutex tasksLock_;
    std::vector<std::function<void()>> tasks_;
    Size design_{640, 1136}, screen_{640, 1136};
    bool stopped_ = false, ended_ = false;
};

}  // namespace engine
