#pragma once

#include <coroutine>
#include <exception>
#include <utility>

namespace engine {

constexpr float kTicksPerSecond = 60;

/// Whole ticks in a span of seconds. Waiting always ends on a later tick, so nothing is shorter than one.
int ticksIn(float seconds);

/// Where a started act stands: the coroutine to go on with, and in how many ticks.
struct Resume {
    std::coroutine_handle<> next;
    int ticks = 1;
};

/// Whatever takes time: a coroutine that reads from top to bottom.
/// Start it with ActOwner::run, or await it inside another act, where it runs like a function call.
/// Write acts as functions or members with parameters by value, never as lambdas that capture.
class [[nodiscard]] Act {
 public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct promise_type {
        Resume* resume = nullptr;
        std::coroutine_handle<> caller = std::noop_coroutine();

        struct Return {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle self) noexcept { return self.promise().caller; }
            void await_resume() noexcept {}
        };

        Act get_return_object() { return Act(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        Return final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { std::terminate(); }
    };

    Act(Act&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Act& operator=(Act&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Act() {
        if (handle_) handle_.destroy();
    }

    /// Binds a fresh act to the place that its waits are written to.
    void begin(Resume& resume) {
        handle_.promise().resume = &resume;
        resume = {handle_, 1};
    }
    bool done() const { return !handle_ || handle_.done(); }

    struct Call {
        Handle callee;
        bool await_ready() { return !callee || callee.done(); }
        std::coroutine_handle<> await_suspend(Handle caller) {
            callee.promise().resume = caller.promise().resume;
            callee.promise().caller = caller;
            return callee;
        }
        void await_resume() {}
    };
    Call operator co_await() const& { return {handle_}; }

 private:
    explicit Act(Handle handle) : handle_(handle) {}
    Handle handle_;
};

struct Wait {
    int ticks;
    bool await_ready() { return false; }
    void await_suspend(Act::Handle self) { *self.promise().resume = {self, ticks}; }
    void await_resume() {}
};

inline Wait wait(float seconds) { return {ticksIn(seconds)}; }
inline Wait nextTick() { return {1}; }

}  // namespace engine
