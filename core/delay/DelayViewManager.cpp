/*
 * Holds scheduled callbacks in two lists. New ones wait in the order of scheduling, and an update
 * in a later frame sorts them by due time into the queue. That update then advances the clock and
 * fires from the end of the queue, and used entities go back to the pool.
 */
#include "core/delay/DelayViewManager.h"

#include <algorithm>

#include "engine/time/Clock.h"

namespace Delay {

void DelayEntity::Clear() {
    Uid = 0;
    Callback = nullptr;
    Delay = -1;
    IsEnd = false;
}

::Pool::Ref<DelayEntity> DelayViewManager::Delay(float seconds, std::function<void()> callback, int id) {
    ::Pool::Ref<DelayEntity> delay = pool_.Pop();
    if (!delay) delay = ::Pool::Make<DelayEntity>();
    ++nextUid_;
    delay->Uid = id > 0 ? id : nextUid_;
    delay->Callback = std::move(callback);
    delay->Delay = clock_ + seconds;
    delay->IsEnd = false;
    delay->Frame = Engine::Clock::Frame();
    waiting_.push_back(delay);
    return delay;
}

void DelayViewManager::OnUpdate() {
    // A touch comes before this in the frame: what it has scheduled waits for the next one.
    auto fresh = std::ranges::find(waiting_, Engine::Clock::Frame(), [](const auto& delay) { return delay->Frame; });
    for (auto delay = waiting_.begin(); delay != fresh; ++delay) Queue(std::move(*delay));
    waiting_.erase(waiting_.begin(), fresh);
    if (delays_.empty() && waiting_.empty()) return;

    clock_ += Engine::Clock::FrameTime();
    while (!delays_.empty()) {
        ::Pool::Ref<DelayEntity> next = delays_.back();
        // A callback due at 0.25 still waits with the clock at 0.25 and runs at 0.375. A killed
        // one leaves as soon as it is last, due or not.
        if (!next->IsEnd && next->Delay >= clock_) break;
        // Taken out before its callback runs; what that schedules goes to waiting_, so the queue
        // doesn't change under this loop.
        delays_.pop_back();
        if (!next->IsEnd) {
            next->IsEnd = true;
            if (next->Callback) next->Callback();
        }
        Recycle(std::move(next));
    }
    if (delays_.empty() && waiting_.empty()) clock_ = 0;
}

// Behind those that are due at the same time.
void DelayViewManager::Queue(::Pool::Ref<DelayEntity> delay) {
    // Finds the first entry due no later. Adding a 2 to 3, 2, 1 puts it before the old 2, which
    // therefore fires first.
    auto place = std::lower_bound(delays_.begin(), delays_.end(), delay->Delay,
                                  [](const auto& other, double due) { return other->Delay > due; });
    delays_.insert(place, std::move(delay));
}

void DelayViewManager::Recycle(::Pool::Ref<DelayEntity> delay) {
    // Resets Uid, so a handle that remembers the old number can't kill the entity's next use.
    delay->Clear();
    pool_.Push(std::move(delay));
}

}  // namespace Delay
