#pragma once

#include <functional>
#include <vector>

#include "core/pool/Pool.h"
#include "core/utils/ComponentSingleton.h"

// Runs callbacks after some seconds of frame time. For what is shown only: rules
// never wait for time.
//
//   auto delay = Delay::DelayViewManager::Instance()->Delay(0.3f, [=] { ... });
//   int uid = delay->Uid;
//   ...
//   if (delay->IsValid(uid)) delay->Kill();
namespace Delay {

// One scheduled callback. Uid is its number until it has fired: whoever keeps the callback
// to stop it remembers the number, and learns from IsValid whether there is something to stop.
class DelayEntity : public ::Pool::PoolInfo {
public:
    int Uid = 0;
    std::function<void()> Callback;
    double Delay = -1;   // when it is due, on the manager's clock
    bool IsEnd = false;  // fired or killed
    int Frame = 0;       // in which it was scheduled

    bool IsValid(int uid) const { return Uid == uid; }
    void Kill() { IsEnd = true; }
    void Clear();
};

class DelayViewManager : public Utils::ComponentSingleton<DelayViewManager> {
public:
    // A callback scheduled in this frame runs in the next one at the earliest. An id
    // above 0 takes the place of the next number.
    ::Pool::Ref<DelayEntity> Delay(float seconds, std::function<void()> callback, int id = 0);
    void RemoveGc() { pool_.RemoveGc(64); }

protected:
    void OnUpdate() override;

private:
    void Queue(::Pool::Ref<DelayEntity> delay);
    void Recycle(::Pool::Ref<DelayEntity> delay);

    std::vector<::Pool::Ref<DelayEntity>> delays_;   // the soonest last
    std::vector<::Pool::Ref<DelayEntity>> waiting_;  // not queued yet, in the order of their scheduling
    ::Pool::InfoPool<DelayEntity> pool_{32};
    double clock_ = 0;  // stands at 0 while nothing is scheduled, so that due times stay exact
    int nextUid_ = 0;
};

}  // namespace Delay
