#include "events/flower/FortuneFlowerDataManager.h"

#include <algorithm>

#include "core/config/EventTables.h"

namespace Data::FortuneFlower {

int FortuneFlowerDataManager::GetCurLevel() const {
    for (int level : {2, 1}) {
        const auto* row = Config::ConfFortuneFlower::Get(level);
        if (row && Saved().Progress >= row->TargetLevel) return level;
    }
    return 0;
}

void FortuneFlowerDataManager::TryCollectChest() {
    Saved().ChestProgress = 0;
    auto& rewards = Saved().OldRewards;
    if (!rewards) return;
    auto chest = std::find(rewards->begin(), rewards->end(), FlowerRewardType::Chest);
    if (chest != rewards->end()) rewards->erase(chest);
}

}  // namespace Data::FortuneFlower
