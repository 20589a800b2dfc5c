#pragma once

#include <string>

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::FriendsTreasure {

// A chain of rewards, taken one after another: some are free, some are products of the
// shop. Behind its first steps others repeat without end.
class FriendsTreasureDataManager : public Utils::Singleton<FriendsTreasureDataManager> {
public:
    void BuySuccess(const std::string& productId);  // takes the next step, if that is its product
    void OnCrossDay() { Saved().HasGuideTodayBackHome = Saved().HasGuideTodayEnterGame = false; }

private:
    static Store::FriendsTreasureData& Saved() { return Store::StoreRoot::Inst->FriendsTreasure; }
};

}  // namespace Data::FriendsTreasure
