/*
 * Keeps the player's place in the chain as one saved number, HasClaimCount. The next step is that
 * number plus one and is looked up in the tables when asked for; free and bought steps both move
 * on through ClaimSuccess.
 */
#include "events/treasure/FriendsTreasureDataManager.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ShopTables.h"

namespace Data::FriendsTreasure {

using Config::ConfFriendsTreasureFixed;
using Config::ConfFriendsTreasureLoop;

// Steps that were taken before a wrong clock broke it off stay taken.
void FriendsTreasureDataManager::OpenNewActivity() {
    ++Saved().Round;
    Saved().HasGuideTodayBackHome = Saved().HasGuideTodayEnterGame = false;
}

namespace {

// Places count from 0, in the order of the table.
template <class Row>
FriendsTreasureConfig StepAt(int place) {
    for (const auto& [id, step] : Row::Data) {
        if (place-- == 0) return {.ID = id, .Reward = step.Reward, .ShopConfigID = step.ShopConfigID};
    }
    return {};
}

}  // namespace

FriendsTreasureConfig FriendsTreasureDataManager::GetRewardConfigByIndex(int step) {
    int fixed = ConfFriendsTreasureFixed::Data.Count(), loop = ConfFriendsTreasureLoop::Data.Count();
    // An empty table gives a step without rewards, and the modulo below never divides by zero.
    if (step < 1 || fixed == 0 || loop == 0) return {};
    if (step <= fixed) return StepAt<ConfFriendsTreasureFixed>(step - 1);
    // With 10 fixed steps and 4 that repeat, step 11 takes place 0 of the loop, step 14 place 3,
    // and step 15 place 0 again.
    return StepAt<ConfFriendsTreasureLoop>((step - fixed - 1) % loop);
}

void FriendsTreasureDataManager::ClaimSuccess() {
    ++Saved().HasClaimCount;
    Platform::Analyze::AnalyzeMgr::SendEndlessTreasureReview(Round(), HasClaimCount());
}

void FriendsTreasureDataManager::BuySuccess(const std::string& productId) {
    // The product is compared before ClaimSuccess, which makes another step the next one.
    const auto* product = Config::ConfAndroidShop::Get(GetNextRewardConfig().ShopConfigID);
    if (!product || product->ProductId != productId) return;
    ClaimSuccess();
    ++Saved().HasBuyCount;
}

}  // namespace Data::FriendsTreasure
