#include "events/activity/cases/RaceActivity.h"

#include "core/message/Messager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "play/flow/LogicManager.h"

namespace Logic::Activity::Case {

using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;

RaceActivity::RaceActivity()
    : RoundActivity(ActivityType::Race, &GuideManager::CheckRaceActivity, UI::Core::UIType::UnicornRaceEnter,
                    UI::Core::UIType::UnicornRaceMain) {}

bool RaceActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& race = *UnicornRaceDataManager::Instance();
    if (isFirst) {
        race.ResetOnStart();
        race.SetRaceSkin(Theme(event));
    }
    race.OpenActivity();
    if (race.State() == RaceState::End) race.SetState(RaceState::WaitOpen);
    RemindOfStart(event, race.HasOperateRaceEnterDlg());
    return true;
}

void RaceActivity::Stop() {
    if (auto* guide = GuideManager::Instance()) guide->ClearRaceActivityTurnStartCheck();
    Messager::Dispatch(MessageCmd::ActivityWaitEnd, ActivityType::Race);
}

void RaceActivity::Leave() { Messager::Dispatch(MessageCmd::InitUnicornRace, false); }

// A prize that nobody took is paid before the race is gone.
void RaceActivity::RemoveRecords(OneActivityData& event) {
    auto& race = *UnicornRaceDataManager::Instance();
    LogicManager::OnFinishRaceActivity(race.RaceId(), race.GetSelfRank(), false);
    RoundActivity::RemoveRecords(event);
}

}  // namespace Logic::Activity::Case
