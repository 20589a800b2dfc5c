/*
 * Starts the rewarded ads of the timed events and passes their answers on. The methods fill a
 * RewardAd with a tag and callbacks for ShowRewardAd; the reward itself comes from an event
 * handler or from the caller's onSuccess. The last two methods involve no ad: they pass a finished
 * race and a return from pause to the events.
 */
#include "core/message/Messager.h"
#include "events/activity/ActivityManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/race/UnicornRaceHandler.h"
#include "play/flow/LogicManager.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "ui/effects/FlyPfxManager.h"

// The ads of the timed events. What each of them brings, its event's handler knows.
namespace Logic {

using Handler::DailyChallengeHandler;
using Handler::FortuneFlowerHandler;
using Message::MessageCmd;
using Message::Messager;

bool LogicManager::UnlockOldLevel(std::function<void()> onSuccess, std::function<void()> callback) {
    // Called on every outcome below without a test, so an empty one is replaced. It runs once per
    // answer: an ad that completes and then closes calls it twice.
    if (!callback) callback = [] {};
    const auto& days = *Data::DailyChallenge::DailyChallengeDataManager::Instance();
    auto hasAd = std::make_shared<bool>(true);  // the ad may answer before this call ends, or long after
    ShowRewardAd({
        .Tag = "dc_unlock",
        .OnSuccess =
            [=, year = days.SelectYear, month = days.SelectMonth, day = days.SelectDay] {
                DailyChallengeHandler::SelectOneDay(year, month, day);  // another, when the ad runs over midnight
                // Takes no day, so the choice has to be made first. Year, month and day were
                // copied when the ad was asked for.
                DailyChallengeHandler::UnlockOneDay();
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
    // Turns false only if the refusal arrived during the call; a later one reaches the caller
    // through callback alone.
    return *hasAd;
}

void LogicManager::FortuneFlowerTryOpenChest(std::function<void(UI::CommonReward::RewardRef)> onSuccess,
                                             std::function<void(bool)> onNotReady) {
    // Reports count those that were asked for.
    Data::FortuneFlower::FortuneFlowerDataManager::Instance()->AddCollectChestTotal(1);
    // The chest is taken when the ad completes, not when it is asked for. There is no OnClose, so
    // an ad closed early brings no callback at all.
    ShowRewardAd({
        .Tag = "flower_gift",
        .OnSuccess = [onSuccess = std::move(onSuccess)] { onSuccess(FortuneFlowerHandler::TakeChest()); },
        .OnNotReady = std::move(onNotReady),
    });
}

// Grants nothing itself: onSuccess must hand out the card.
void LogicManager::DreamAlbumTakeFree(std::function<void()> onSuccess, std::function<void(bool)> onNotReady) {
    ShowRewardAd({.Tag = "card_free", .OnSuccess = std::move(onSuccess), .OnNotReady = std::move(onNotReady)});
}

void LogicManager::LuckyRouletteWatchAd(std::function<void()> onSuccess) {
    ShowRewardAd({
        .Tag = "dc_unlock",  // the ad's place in all reports so far
        .OnSuccess = std::move(onSuccess),
        .OnNotReady = [](bool) { FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); },
    });
}

void LogicManager::OnFinishRaceActivity(int raceId, int rank, bool canOpen) {
    Handler::UnicornRaceHandler::FinishTurn(raceId, rank, canOpen);
}

void LogicManager::UpdateTimeByApplicationPause() {
    // The manager may be absent; the flower's time is refreshed either way.
    if (auto* events = Activity::ActivityManager::Instance()) events->SetCheckTimer(0);
    FortuneFlowerHandler::RefreshTimeNow();
}

}  // namespace Logic
