#include "engine/time/Clock.h"

#include <algorithm>
#include <cassert>
#include <cmath>

namespace engine {

namespace {
constexpr int kMostTicksPerFrame = 15;
}

struct Clock::Running {
    Act act;
    ActOwner* owner;
    std::string name;
    Resume resume;
    bool stopped = false;

    void end() {
        if (stopped) return;
        stopped = true;
        --owner->actCount_;
    }
};

int ticksIn(float seconds) {
    return std::max(1, static_cast<int>(std::lround(seconds * kTicksPerSecond)));
}

Clock& Clock::main() {
    // Never destroyed: owners with static lifetime still stop their acts here at exit.
    static Clock& instance = *new Clock;
    return instance;
}

int Clock::ticksDue(float seconds) {
    pending_ += static_cast<double>(seconds) * speed * kTicksPerSecond;
    // The small margin keeps a steady 60 frames a second at one tick each.
    const int due = static_cast<int>(pending_ + 1e-3);
    pending_ -= due;
    return std::min(due, static_cast<int>(kMostTicksPerFrame * std::max(1.0f, speed)));
}

void Clock::tick() {
    assert(!current_ && "an act must not move the clock");
    ++now_;
    // Acts started during this tick join behind `count` and wait for the next one.
    const size_t count = running_.size();
    for (size_t i = 0; i < count; ++i) {
        Running& entry = *running_[i];
        if (entry.stopped || entry.owner->paused_ || --entry.resume.ticks > 0) continue;
        current_ = &entry;
        entry.resume.next.resume();
        current_ = nullptr;
        if (entry.act.done()) entry.end();
    }
    auto ended = std::stable_partition(running_.begin(), running_.end(), [](auto& entry) { return !entry->stopped; });
    // Letting go of an act's values may start or stop others: the list is in order before that happens.
    std::vector<std::unique_ptr<Running>> gone(std::make_move_iterator(ended), std::make_move_iterator(running_.end()));
    running_.erase(ended, running_.end());
}

void Clock::start(ActOwner& owner, Act act, std::string name) {
    auto entry = std::make_unique<Running>(Running{std::move(act), &owner, std::move(name), {}});
    entry->act.begin(entry->resume);
    ++owner.actCount_;
    running_.push_back(std::move(entry));
}

void Clock::stop(ActOwner& owner, const std::function<bool(const Running&)>& which) {
    std::vector<Act> gone;
    for (auto& entry : running_) {
        if (entry->stopped || entry->owner != &owner || !which(*entry)) continue;
        entry->end();
        // An act that stops itself still stands on its own frame: it goes at its next wait.
        if (entry.get() != current_) gone.push_back(std::move(entry->act));
    }
}

ActOwner::~ActOwner() {
    stopActs();
}

void ActOwner::run(Act act, std::string name) {
    if (!name.empty()) stop(name);
    Clock::main().start(*this, std::move(act), std::move(name));
}

void ActOwner::stop(std::string_view name) {
    if (actCount_ > 0) Clock::main().stop(*this, [name](const Clock::Running& entry) { return entry.name == name; });
}

void ActOwner::stopActs() {
    if (actCount_ > 0) Clock::main().stop(*this, [](const Clock::Running&) { return true; });
}

bool ActOwner::isRunning(std::string_view name) const {
    return std::any_of(Clock::main().running_.begin(), Clock::main().running_.end(), [&](const auto& entry) {
        return !entry->stopped && entry->owner == this && entry->name == name;
    });
}

Act after(float seconds, std::function<void()> call) {
    co_await wait(seconds);
    call();
}

Act every(float seconds, std::function<void()> call) {
    for (;;) {
        co_await wait(seconds);
        call();
    }
}

}  // namespace engine
