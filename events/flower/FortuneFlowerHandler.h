#pragma once

#include <functional>

#include "analytics/AnalyzeMgr.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "progress/reward/CommonReward.h"

namespace Handler {

// The rules of the flower: how it grows and bears, and how the player takes what it bore.
class FortuneFlowerHandler {
public:
    using FlowerRewardType = Data::FortuneFlower::FlowerRewardType;
    using Rewards = Data::FortuneFlower::FortuneFlowerDataManager::Rewards;

    // --- growth
    static int GetMaxTargetLevel();  // drops that it takes in all
    static bool IsReachMaxLevel();
    static void DealGameEndWin(int drops);  // collected in a won level

    // --- time
    static void EnterGame();              // also with another save
    static void RefreshTime();            // bears what is due; may be called in every frame
    static void RefreshTimeNow();         // the clock went on without the game
    static Rewards DealCoinChange();      // takes over what is new, for the page to lay out
    static bool GuideNewUser();           // the first flower of all bears at once; true until that was pointed at
    static bool CheckPlayNewUserGuide();  // true once: now is the time to point at it

    // --- the event and its page
    static bool TryOpenActivity();  // the player starts the flower; false when no event runs
    static void CloseActivity();    // ends an event that is over
    static void OpenMainWindow(Platform::Analyze::DlgShow::TimingEnum timing);
    static void CloseMainWindow();
    static void FinishAddLevelProgress();   // the player has seen how it grew,
    static void FinishShowFlowerLevelUp();  // and its new size
    static void SetFlagCanFly();            // the drop of the last level may fly to the map
    static bool CheckAllResIsExist();       // all that it shows has been downloaded

    // --- taking. False when no such thing lies there.
    static bool DealCollectReward(FlowerRewardType coin);
    static bool DealCollectDreamAlbum(FlowerRewardType card);
    static bool DealCollectChest(std::function<void(UI::CommonReward::RewardRef)> onSuccess,
                                 std::function<void(bool hasNetwork)> onNotReady);  // for an ad
    static UI::CommonReward::RewardRef TakeChest();                                 // the ad was watched; none when it is gone
};

}  // namespace Handler
