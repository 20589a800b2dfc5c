/*
 * Keeps waiting calls under a mutex and takes each off the queue before it runs.
 */
#include "engine/base/CallQueue.h"

#include <utility>

namespace Engine {

void CallQueue::Add(std::function<void()> call) {
    std::lock_guard lock(mutex_);
    calls_.push_back(std::move(call));
}

void CallQueue::Run() {
    for (;;) {
        std::function<void()> call;
        {
            std::lock_guard lock(mutex_);
            if (calls_.empty()) return;
            call = std::move(calls_.front());
            calls_.pop_front();
        }
        // The lock is released by now, so the call can use Add without a deadlock.
        call();
    }
}

void CallQueue::Clear() {
    std::lock_guard lock(mutex_);
    calls_.clear();
}

}  // namespace Engine
