#include "events/treasure/FriendsTreasureDataManager.h"

#include "core/config/EventTables.h"
#include "core/config/ShopTables.h"

namespace Data::FriendsTreasure {

using Config::ConfFriendsTreasureFixed;
using Config::ConfFriendsTreasureLoop;

namespace {

template <class Row>
int ShopRowOf(int place) {
    for (const auto& [id, step] : Row::Data) {
        if (place-- == 0) return step.ShopConfigID;
    }
    return 0;
}

// The shop's row of a step, counted from 0; 0 for a free one.
int ShopRowOfStep(int step) {
    int fixed = ConfFriendsTreasureFixed::Data.Count(), loop = ConfFriendsTreasureLoop::Data.Count();
    if (step < fixed) return ShopRowOf<ConfFriendsTreasureFixed>(step);
    return loop > 0 ? ShopRowOf<ConfFriendsTreasureLoop>((step - fixed) % loop) : 0;
}

}  // namespace

void FriendsTreasureDataManager::BuySuccess(const std::string& productId) {
    const auto* product = Config::ConfAndroidShop::Get(ShopRowOfStep(Saved().HasClaimCount));
    if (!product || product->ProductId != productId) return;
    ++Saved().HasClaimCount;
    ++Saved().HasBuyCount;
}

}  // namespace Data::FriendsTreasure
