#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

/// Does one task after the other on a thread of its own. When it goes, it finishes them first.
class Worker {
 public:
    void run(std::function<void()> task);
    /// Waits until nothing is left to do.
    void finish();

 private:
    void work(const std::stop_token& stop);

    std::mutex lock_;
    std::condition_variable_any changed_;
    std::deque<std::function<void()>> tasks_;  // the first one is in hand
    std::jthread thread_{[this](const std::stop_token& stop) { work(stop); }};
};

}  // namespace engine
