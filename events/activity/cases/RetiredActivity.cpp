/*
 * Keeps old saves working for events that no longer open. AddListener hands the saved pet rounds
 * back to the data manager, so that they can be ended like other events, and RemoveRecords then
 * clears them from both the manager and the save.
 */
#include "events/activity/cases/RetiredActivity.h"

#include "core/store/StoreRoot.h"
#include "core/store/records/ActivityData.h"
#include "core/store/records/OneActivityData.h"
#include "events/activity/LiveEvent.h"
#include "events/pet/PetActivityDataManager.h"

namespace Data::Activity {

// The save still notes who would have reached it.
extern const LiveEvent MinerEvent{
    .Type = ActivityType::Miner, .HasManager = [] { return true; }, .UnlockLevel = [] { return 20; }};

}  // namespace Data::Activity

namespace Logic::Activity::Case {

using Data::Activity::ActivityDataManager;

void PetActivity::AddListener() {
    const auto& rounds = Store::StoreRoot::Inst->Activity.FeedActivityData;
    if (!rounds) return;
    for (const auto& [id, round] : *rounds) {
        if (!round) continue;
        round->Type = ActivityType::FeedPet;  // whatever a damaged save says
        ActivityDataManager::Instance()->OpenActivity(*round);
    }
}

void PetActivity::RemoveRecords(OneActivityData&) {
    ActivityDataManager::Instance()->DeleteActivity(ActivityType::FeedPet);
    ActivityDataManager::Instance()->RemoveSimpleActivity(ActivityType::FeedPet);
    // Leaves an empty container instead of none, so the next AddListener finds no rounds to
    // reopen.
    Store::StoreRoot::Inst->Activity.FeedActivityData.emplace();
}

void PetActivity::QuitActivity(OneActivityData& event) {
    // The current event is let go before the base class quits it.
    Data::Activity::PetActivityDataManager::Instance()->SetCurActivity(nullptr);
    MinerActivity::QuitActivity(event);
}

}  // namespace Logic::Activity::Case
