/*
 * Runs queued tasks in order on its own thread, with the lock released during each.
 */
#include "engine/system/Worker.h"

#include <SDL.h>

namespace engine {

void Worker::run(std::function<void()> task) {
    const std::lock_guard guard(lock_);
    tasks_.push_back(std::move(task));
    changed_.notify_all();
}

void Worker::finish() {
    std::unique_lock guard(lock_);
    changed_.wait(guard, [this] { return tasks_.empty(); });
}

void Worker::work(const std::stop_token& stop) {
    std::unique_lock guard(lock_);
    // After a stop request this still returns true while tasks are left, so the queue is emptied
    // first.
    while (changed_.wait(guard, stop, [this] { return !tasks_.empty(); })) {
        const auto task = std::move(tasks_.front());
        guard.unlock();
        task();
        guard.lock();
        // Removed only after it has run, so that `finish` waits for the task in hand too.
        tasks_.pop_front();
        changed_.notify_all();
    }
    SDL_TLSCleanup();
}

}  // namespace engine
