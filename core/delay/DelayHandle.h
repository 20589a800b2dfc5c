#pragma once

#include <functional>
#include <utility>

#include "core/delay/DelayViewManager.h"

namespace Delay {

// A callback that may still be stopped. Stopping one that has run does nothing.
class DelayHandle {
public:
    DelayHandle() = default;
    DelayHandle(float seconds, std::function<void()> callback)
        : delay_(DelayViewManager::Instance()->Delay(seconds, std::move(callback))), uid_(delay_->Uid) {}

    bool IsWaiting() const { return delay_ && delay_->IsValid(uid_) && !delay_->IsEnd; }
    void Kill() {
        if (IsWaiting()) delay_->Kill();
        delay_ = nullptr;
    }

private:
    ::Pool::Ref<DelayEntity> delay_;
    int uid_ = 0;
};

}  // namespace Delay
