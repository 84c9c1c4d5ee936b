#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/Act.h"

namespace engine {

class ActOwner;

/// Moves every started act in ticks of 1/60 s. Acts due in one tick run in the order in which they were started,
/// so that a battle makes the same random draws on every device and at every frame rate.
class Clock {
 public:
    static Clock& main();

    /// How many ticks a frame of this length brings. A hitch is caught up with, an absence is not.
    int ticksDue(float seconds);
    void tick();
    long now() const { return now_; }

    /// More ticks a frame, never longer ones.
    float speed = 1;

 private:
    friend class ActOwner;
    struct Running;

    void start(ActOwner& owner, Act act, std::string name);
    /// Stops the owner's acts that `which` picks.
    void stop(ActOwner& owner, const std::function<bool(const Running&)>& which);

    std::vector<std::unique_ptr<Running>> running_;
    Running* current_ = nullptr;
    double pending_ = 0;
    long now_ = 0;
};


/// What acts belong to. When it goes, they stop where they are and nothing of them runs any more.
class ActOwner {
 public:
    ActOwner() = default;
    ActOwner(const ActOwner&) = delete;
    ActOwner& operator=(const ActOwner&) = delete;
    virtual ~ActOwner();

    /// Starts an act, which first runs on the next tick. A name makes it the only one of that name here.
    void run(Act act, std::string name = {});
    void stop(std::string_view name);
    void stopActs();
    bool isRunning(std::string_view name) const;

    /// A paused owner's acts keep their remaining time.
    void pauseActs(bool paused) { paused_ = paused; }

 private:
    friend class Clock;
    int actCount_ = 0;
    bool paused_ = false;
};

/// Calls back after a wait; `every` goes on until its owner stops it.
Act after(float seconds, std::function<void()> call);
Act every(float seconds, std::function<void()> call);

}  // namespace engine
