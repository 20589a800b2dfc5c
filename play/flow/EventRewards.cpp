#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "play/flow/LogicManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "ui/effects/FlyPfxManager.h"

// What the player gets from the timed events, for an ad or a place in a race.
namespace Logic {

using namespace Data::Activity;
using namespace UI::CommonReward;
using Data::Currency::CurrencyDataManager;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;

namespace {

// Everything in a reward group; none when there is no such group.
RewardRef GrantGroup(int groupId, RewardType type, CommonHandler::EventTypeEnum event) {
    const auto* group = Config::ConfItemGroup::Get(groupId);
    if (!group) return nullptr;
    auto reward = std::make_shared<ManyCommonReward>(type, group->Reward);
    CommonHandler::DoReward(*reward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingEvent, event);
    return reward;
}

// No coins fly to the counter from what nobody is shown.
void CountCoinsSince(int before) {
    constexpr float CountStep = 0.05f;  // seconds
    auto& purse = *CurrencyDataManager::Instance();
    if (purse.CoinNum() > before) purse.ShowCoins(purse.CoinNum() - before, CountStep, 0);
}

}  // namespace

bool LogicManager::UnlockOldLevel(std::function<void()> onSuccess, std::function<void()> callback) {
    if (!callback) callback = [] {};
    auto& days = *Data::DailyChallenge::DailyChallengeDataManager::Instance();
    // The calendar turns to the new day when the ad runs over midnight.
    auto choose = [&days, year = days.SelectYear, month = days.SelectMonth, day = days.SelectDay] {
        days.SelectOneDay(year, month, day);
    };
    auto hasAd = std::make_shared<bool>(true);  // the ad may answer before this call ends, or long after
    ShowRewardAd({
        .Tag = "dc_unlock",
        .OnSuccess =
            [=] {
                choose();
                Handler::DailyChallengeHandler::UnlockOneDay();
                callback();
                onSuccess();
            },
        .OnClose = callback,
        .OnNotReady =
            [=](bool) {
                *hasAd = false;
                Messager::Dispatch(MessageCmd::AdFail);
                callback();
            },
    });
    return *hasAd;
}

void LogicManager::FortuneFlowerTryOpenChest(std::function<void(RewardRef)> onSuccess, std::function<void(bool)> onNotReady) {
    auto open = [onSuccess = std::move(onSuccess)] {
        auto& flower = *FortuneFlowerDataManager::Instance();
        const auto* row = Config::ConfFortuneFlower::Get(flower.GetCurLevel());
        constexpr auto Event = CommonHandler::EventTypeEnum::EventTypeFortuneFlower;
        RewardRef reward;
        // A chest whose content is unknown stays, and one that went with its event gives nothing.
        if (row && Config::ConfItemGroup::Get(row->ChestId.Id) && flower.TryCollectChest()) {
            reward = GrantGroup(row->ChestId.Id, RewardType::FortuneFlower, Event);
        }
        onSuccess(reward);
    };
    FortuneFlowerDataManager::Instance()->AddCollectChestTotal(1);  // reports count those that were asked for
    ShowRewardAd({.Tag = "flower_gift", .OnSuccess = std::move(open), .OnNotReady = std::move(onNotReady)});
}

void LogicManager::DreamAlbumTakeFree(std::function<void()> onSuccess, std::function<void(bool)> onNotReady) {
    ShowRewardAd({.Tag = "card_free", .OnSuccess = std::move(onSuccess), .OnNotReady = std::move(onNotReady)});
}

void LogicManager::LuckyRouletteWatchAd(std::function<void()> onSuccess) {
    ShowRewardAd({
        .Tag = "dc_unlock",
        .OnSuccess = std::move(onSuccess),
        .OnNotReady = [](bool) { FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); },
    });
}

// A turn that was still under way when the event ended is dropped. Where no next one follows, no page shows the prize.
void LogicManager::OnFinishRaceActivity(int raceId, int rank, bool canOpen) {
    auto& race = *UnicornRaceDataManager::Instance();
    bool isOpening = ActivityDataManager::Instance()->IsState(ActivityType::Race, ActivityState::Opening);
    if (!race.IsFinish()) {
        if (!isOpening) race.SetState(RaceState::End);
        return;
    }
    race.TurnEnd();
    if (canOpen && isOpening) race.SetState(RaceState::WaitOpen);
    int coins = CurrencyDataManager::Instance()->CoinNum();
    GrantGroup(Handler::UnicornRaceHandler::GetRewardGroup(raceId, rank), RewardType::None,
               CommonHandler::EventTypeEnum::EventTypeUnicornRace);
    if (!canOpen) CountCoinsSince(coins);
}

void LogicManager::UpdateTimeByApplicationPause() {
    if (auto* events = Activity::ActivityManager::Instance()) events->SetCheckTimer(0);
    Handler::FortuneFlowerHandler::RefreshTimeNow();
}

}  // namespace Logic
