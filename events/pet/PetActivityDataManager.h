#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/ActivityData.h"
#include "core/store/records/OneActivityData.h"
#include "core/utils/Singleton.h"

namespace Data::Activity {

// The pet that was fed with what won levels brought. The event is over for good; only
// whether it was open lives on in the save.
class PetActivityDataManager : public Utils::Singleton<PetActivityDataManager> {
public:
    using UnlockState = Unlock::UnlockState;

    UnlockState& FeedUnlockState() { return Store::StoreRoot::Inst->Activity.FeedUnlockState; }
    void UpdateForGameWin(int levelId);

    PetActivityData* GetCurFeedActivity() const { return current_; }  // none while no round runs
    void AddTotalGetFeed(int count) {
        if (current_) current_->TotalGetFeed += count;
    }
    void SetCurActivity(PetActivityData* round) { current_ = round; }

private:
    Pool::Ref<PetActivityData> current_;
};

}  // namespace Data::Activity
