# Some compilers destroy an aggregate or a closure made inside a co_await expression twice, which corrupts memory
# without a word. A small program tells; a compiler that fails it must not build this library.
include(CheckCXXSourceRuns)
set(CMAKE_REQUIRED_FLAGS -std=c++20)
check_cxx_source_runs([[
#include <coroutine>
#include <exception>
int alive = 0;
struct Counted { Counted() { ++alive; } Counted(const Counted&) { ++alive; } ~Counted() { --alive; } };
struct Bundle { Counted counted; int number; };
struct Task {
    struct promise_type {
        Task get_return_object() { return {}; }
        std::suspend_never initial_suspend() noexcept { return {}; }
        std::suspend_never final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { std::terminate(); }
    };
};
std::suspend_never take(Bundle) { return {}; }
Task run() { co_await take(Bundle{Counted(), 1}); }
int main() { run(); return alive; }
]] TESSEL_COROUTINES_WORK)
unset(CMAKE_REQUIRED_FLAGS)
if(NOT TESSEL_COROUTINES_WORK)
  message(FATAL_ERROR "${CMAKE_CXX_COMPILER} destroys the temporaries of co_await twice. Configure with -DCMAKE_CXX_COMPILER=clang++.")
endif()
