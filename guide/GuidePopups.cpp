/*
 * Answers the requests for pop-ups with bodies that, but for one, do nothing: no check is made, so
 * the pools, the queue and a running guide stay as they are. InitAddCheck and OnCrossDay can call
 * them in any order without effect. CheckShopSuccess is the one that acts, and it does so at once
 * instead of adding a check that waits for a moment.
 */
#include "guide/GuideManager.h"
#include "progress/handler/ShopHandler.h"

namespace Logic::Guide {

void GuideManager::CheckRateUs() {}
void GuideManager::CheckDailyChallenge() {}
void GuideManager::CheckDailyChallengeMain(Data::DailyChallenge::BackToDc) {}
void GuideManager::CheckDailyTask() {}
void GuideManager::CheckRemoveAds() {}
void GuideManager::CheckSpecialOffer() {}
void GuideManager::CheckEnterLevel() {}
void GuideManager::CheckEnterWebView() {}
void GuideManager::CheckWebViewReward() {}
void GuideManager::CheckPushPermissionGuide(int) {}
void GuideManager::DealPushGuide() {}
void GuideManager::CheckBonusLevel(int) {}
void GuideManager::CheckWordLevel(int) {}
// Goes straight to ShopHandler with an empty argument; neither CanGuide nor the queue is asked.
// InitAddCheck calls it only when SuccessProduct gives something.
void GuideManager::CheckShopSuccess() { Handler::ShopHandler::DoBuySuccess({}); }
void GuideManager::CheckVersionUpdate() {}
void GuideManager::CheckRaceActivity(OneActivityData&) {}
void GuideManager::CheckRaceActivityFinish() {}
void GuideManager::ClearRaceActivityTurnStartCheck() {}
void GuideManager::CheckDreamMinerActivity(OneActivityData&) {}
void GuideManager::CheckDreamMinerFuelMax() {}
void GuideManager::CheckMagicGiftActivity(OneActivityData&) {}
void GuideManager::CheckJigsawPuzzleActivity(OneActivityData&) {}
void GuideManager::CheckJigsawCollectCheck() {}
void GuideManager::CheckFortuneFlowerActivityStart(OneActivityData&) {}
void GuideManager::CheckFriendsTreasure(OneActivityData&) {}
void GuideManager::CheckHalloweenOffer() {}
void GuideManager::CheckThanksGivingOffer() {}
void GuideManager::CheckChristmasOffer() {}
void GuideManager::CheckEasterOffer() {}
void GuideManager::CheckPatrickOffer() {}
void GuideManager::CheckValentineOffer() {}
void GuideManager::CheckDoubleCoinOffer() {}
void GuideManager::CheckSuperDiscountOffer() {}
void GuideManager::ClearCheckByActivityType(ActivityType) {}

}  // namespace Logic::Guide
