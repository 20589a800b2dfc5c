/*
 * Runs a round of the race and keeps it on the map while a prize is owed. Enter sets up the race
 * and its skin, Stop drops the guide's pending check and announces the end, and RoundActivity asks
 * OwesPrize before it calls Leave.
 */
#include "events/activity/cases/RaceActivity.h"

#include "core/message/Messager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "guide/GuideManager.h"

namespace Logic::Activity::Case {

using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;

bool RaceActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& race = *UnicornRaceDataManager::Instance();
    if (isFirst) {
        race.ResetOnStart();
        race.SetRaceSkin(Theme(event));
    }
    race.OpenActivity();
    // A race left in state End goes back to WaitOpen, so that another can follow in the same
    // round.
    if (race.State() == RaceState::End) race.SetState(RaceState::WaitOpen);
    RemindOfStart(event, race.HasOperateRaceEnterDlg());
    return true;
}

void RaceActivity::Stop() {
    if (auto* guide = GuideManager::Instance()) guide->ClearRaceActivityTurnStartCheck();
    Messager::Dispatch(MessageCmd::ActivityWaitEnd, ActivityType::Race);
}

bool RaceActivity::OwesPrize() const {
    auto& race = *UnicornRaceDataManager::Instance();
    // A finished race whose rank earns no reward group does not hold the round back.
    return race.IsFinish() && Handler::UnicornRaceHandler::GetRewardGroup(race.RaceId(), race.GetSelfRank()) > 0;
}

void RaceActivity::Leave() { Messager::Dispatch(MessageCmd::InitUnicornRace, false); }

// A turn that is still under way ends with it.
void RaceActivity::RemoveRecords(OneActivityData& event) {
    auto& race = *UnicornRaceDataManager::Instance();
    // The turn is finished first, while the records that the base class removes are still there.
    Handler::UnicornRaceHandler::FinishTurn(race.RaceId(), race.GetSelfRank(), false);
    RoundActivity::RemoveRecords(event);
}

}  // namespace Logic::Activity::Case
