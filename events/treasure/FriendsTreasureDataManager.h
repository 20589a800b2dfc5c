#pragma once

#include <string>
#include <vector>

#include "core/config/ConfigIdCount.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/FriendsTreasureData.h"
#include "core/utils/Singleton.h"

namespace Data::FriendsTreasure {

// One step of the chain.
struct FriendsTreasureConfig {
    int ID = 0;
    std::vector<Config::ConfigIdCount> Reward;  // of a product only to look at: the shop grants its own
    int ShopConfigID = 0;                       // 0: free
    bool NeedBuy() const { return ShopConfigID > 0; }
};

// A chain of rewards, taken one after another: some are free, some are products of the
// shop. Behind its first steps others repeat without end. It comes once to each player.
class FriendsTreasureDataManager : public Utils::Singleton<FriendsTreasureDataManager> {
public:
    void OpenNewActivity();
    void ForgetActivity() { Saved().Round = 0; }  // it comes another time

    int Round() const { return Saved().Round; }                  // 1 once the player has had it
    int HasClaimCount() const { return Saved().HasClaimCount; }  // steps taken
    int HasBuyCount() const { return Saved().HasBuyCount; }
    bool& HasGuideTodayBackHome() { return Saved().HasGuideTodayBackHome; }  // its page came by itself
    bool& HasGuideTodayEnterGame() { return Saved().HasGuideTodayEnterGame; }
    bool& HasShowFingerGuide() { return Saved().HasShowFingerGuide; }

    // Steps count from 1. One without rewards: a table of steps is missing.
    static FriendsTreasureConfig GetRewardConfigByIndex(int step);
    FriendsTreasureConfig GetNextRewardConfig() const { return GetRewardConfigByIndex(HasClaimCount() + 1); }

    void ClaimSuccess();                            // the next step is taken
    void BuySuccess(const std::string& productId);  // the same, if that is its product
    void OnCrossDay() { Saved().HasGuideTodayBackHome = Saved().HasGuideTodayEnterGame = false; }

private:
    static Store::FriendsTreasureData& Saved() { return Store::StoreRoot::Inst->FriendsTreasure; }
};

}  // namespace Data::FriendsTreasure
