#include "events/race/UnicornRaceHandler.h"

#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityDefine.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "ui/framework/UIManager.h"

namespace Handler {

using namespace Platform::Analyze;
using namespace UI::CommonReward;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Message::MessageCmd;
using Message::Messager;
using UI::UIType;

namespace {

void GrantPrize(int groupId) {
    const auto* group = Config::ConfItemGroup::Get(groupId);
    if (!group) return;
    ManyCommonReward reward(RewardType::None, group->Reward);
    CommonHandler::DoReward(reward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingEvent,
                            CommonHandler::EventTypeEnum::EventTypeUnicornRace);
}

// No coins fly to the counter from what nobody is shown.
void CountCoinsSince(int before) {
    constexpr float CountStep = 0.05f;  // seconds
    auto& purse = *Data::Currency::CurrencyDataManager::Instance();
    if (purse.CoinNum() > before) purse.ShowCoins(purse.CoinNum() - before, CountStep, 0);
}

}  // namespace

void UnicornRaceHandler::UpdateRobotProgress() { UnicornRaceDataManager::Instance()->UpdateRobot(); }

void UnicornRaceHandler::UpdateRobot() {
    const auto* event = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::Race);
    if (event && event->State != ActivityState::WaitGuideEnd) UpdateRobotProgress();
}

// --- the race page

bool UnicornRaceHandler::CheckActivityOpen() {
    auto& race = *UnicornRaceDataManager::Instance();
    bool isRunning = ActivityDataManager::Instance()->IsState(ActivityType::Race, ActivityState::Opening);
    if (!isRunning || race.State() != RaceState::WaitOpen) return false;
    race.TurnOpen();
    Messager::Dispatch(MessageCmd::ResetUnicornProgress);
    return true;
}

// A turn that three others have finished is no longer worth a look; one that waits invites.
bool UnicornRaceHandler::PrepareForLevel() {
    auto& race = *UnicornRaceDataManager::Instance();
    UpdateRobotProgress();
    int place = race.GetSelfRank();
    if (race.IsFinish() && (place < 1 || place > race.PrizePlaces)) FinishTurn(race.RaceId(), place, true);
    if (race.State() == RaceState::WaitOpen) return true;
    int finished = 0;
    for (int racer = UnicornRaceDataManager::Player; racer < UnicornRaceDataManager::Lanes; ++racer) {
        finished += race.GetProgressByIndex(racer) >= race.GetFinishLevel();
    }
    return finished < race.PrizePlaces;
}

bool UnicornRaceHandler::OpenMainWindow(TimingEnum timing, std::function<void()> closeCall, RewardRef reward) {
    auto* pages = UI::UIManager::Instance();
    if (!pages || !pages->OpenPage(UIType::UnicornRaceMain, {std::move(closeCall), std::move(reward)})) return false;
    pages->ClosePage(UIType::GameNavigationBar);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameUnicornDlg, DlgShow::SourceEnum::SourceMainScr, timing);
    return true;
}

void UnicornRaceHandler::CloseMainWindow() {
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    pages->ClosePage(UIType::UnicornRaceMain);
    pages->OpenPage(UIType::GameNavigationBar);
}

void UnicornRaceHandler::AiFinishDash(int index) { UnicornRaceDataManager::Instance()->FinishDash(index); }

void UnicornRaceHandler::SetFlagCanFly() {
    if (auto* view = Logic::Play::PlayViewManager::Instance()) view->SetFlyFlag(false);
}

// --- prizes and the end

// A turn that was still under way when the event ended is dropped. Where no next one follows, no page shows the prize.
void UnicornRaceHandler::FinishTurn(int raceId, int rank, bool canOpen) {
    auto& race = *UnicornRaceDataManager::Instance();
    bool isOpening = ActivityDataManager::Instance()->IsState(ActivityType::Race, ActivityState::Opening);
    if (!race.IsFinish()) {
        if (!isOpening) race.SetState(RaceState::End);
        return;
    }
    race.TurnEnd();
    if (canOpen && isOpening) {
        race.SetState(RaceState::WaitOpen);
        Messager::Dispatch(MessageCmd::ResetUnicornProgress);
    }
    int coins = Data::Currency::CurrencyDataManager::Instance()->CoinNum();
    GrantPrize(GetRewardGroup(raceId, rank));
    if (!canOpen) CountCoinsSince(coins);
}

// The page takes up how the turn stands before that is over. Cards are drawn only then, and reach it in its reward.
bool UnicornRaceHandler::TakePrize(TimingEnum timing, std::function<void()> closeCall) {
    auto& race = *UnicornRaceDataManager::Instance();
    auto reward = GetManyReward();
    if (!OpenMainWindow(timing, std::move(closeCall), reward)) return false;
    FinishTurn(race.RaceId(), race.GetSelfRank(), true);
    const auto& cards = Logic::DreamAlbum::DreamAlbumViewManager::Instance()->ShowCardList();
    if (reward && !cards.empty()) reward->DrawCardResults = cards;
    CloseActivityData();
    return true;
}

UnicornRaceHandler::RewardRef UnicornRaceHandler::GetManyReward() {
    auto& race = *UnicornRaceDataManager::Instance();
    int groupId = GetRewardGroup(race.RaceId(), race.GetSelfRank());
    const auto* group = Config::ConfItemGroup::Get(groupId);
    return group ? std::make_shared<ManyCommonReward>(RewardType::None, group->Reward) : nullptr;
}

int UnicornRaceHandler::GetRewardGroup(int raceId, int place) {
    const auto* row = Config::ConfUnicornRace::Get(raceId);
    if (!row || place < 1 || place > static_cast<int>(row->Reward.size())) return 0;
    // The first victory of a day brings cards, once the album is open.
    const auto* album = Config::ConfDreamAlbumCommon::Get(0);
    bool isFirstToday = place == 1 && UnicornRaceDataManager::Instance()->Top1CountDay() <= 1;
    if (isFirstToday && album && Data::DreamAlbum::DreamAlbumDataManager::Instance()->IsUnlock()) return album->NormalItemGroupId;
    return row->Reward[place - 1].Id;
}

// The page takes up how the last turn stands, which is gone with the event. Between two turns there
// is nothing to look at: a dialog says that the race is over.
void UnicornRaceHandler::CloseActivity() {
    if (!ActivityDataManager::Instance()->IsState(ActivityType::Race, ActivityState::WaitGuideEnd)) return;
    RaceState turn = UnicornRaceDataManager::Instance()->State();
    auto* pages = UI::UIManager::Instance();
    if (turn == RaceState::Opening || turn == RaceState::Finish) OpenMainWindow(TimingEnum::TimingClick);
    else if (pages) pages->OpenPage(UIType::UnicornRaceEnter, {Data::Activity::EnterType::CloseActivity});
    CloseActivityData();
}

bool UnicornRaceHandler::CloseActivityData() {
    auto* event = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::Race);
    if (!event || event->State != ActivityState::WaitGuideEnd) return false;
    Messager::Dispatch(MessageCmd::InitUnicornRace, false);  // before the next race can bring its own icon
    Logic::Activity::ActivityManager::Instance()->NextState(*event);
    return true;
}

bool UnicornRaceHandler::CheckAllResIsExist() { return Data::Activity::FindLiveEvent(ActivityType::Race)->HasContent(); }

}  // namespace Handler
