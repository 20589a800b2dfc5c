/*
 * Works out from the level tables where the next chest or roulette waits, what it gives and which
 * kind it is. GetConfig finds the range that a level lies in, and the loop, the reward and the
 * kind all start from it. Nothing is cached, so each call reads the tables again.
 */
#include "events/chest/LevelChestDataManager.h"

#include <algorithm>

#include "core/config/DailyTables.h"
#include "core/log/Log.h"

namespace Data::LevelChest {

using Config::ConfLevelChest;
using Config::ConfLevelChestCommon;

void LevelChestDataManager::UpdateLevelData(int nextLevel, int lastLevel) {
    Saved().nextLevel = nextLevel;
    Saved().lastLevel = lastLevel;
}

int LevelChestDataManager::GetUnlockLevel() const {
    const auto* first = ConfLevelChest::Get(0);
    return first ? first->LevelStart - 1 : 0;
}

const ConfLevelChest* LevelChestDataManager::GetConfig(int levelId) {
    for (const auto& [id, range] : ConfLevelChest::Data) {
        // A LevelEnd of -1 leaves the range open, so it covers every level from LevelStart on.
        if (range.LevelStart <= levelId && (levelId <= range.LevelEnd || range.LevelEnd == -1)) return &range;
    }
    return nullptr;
}

LevelChestDataManager::Loop LevelChestDataManager::GetLoopLevel(int levelId) const {
    constexpr int UsualLoop = 8;
    const auto* common = ConfLevelChestCommon::Get(0);
    const ConfLevelChest* range = GetConfig(levelId);
    // At least one level, because CalculateChestLevel divides by it.
    if (range && common) return {std::max(1, common->LevelChestLoop), range->LevelStart};
    Log::D::Error("[LevelChestDataManager] : GetLoopLevel Error , please check LevelChest config , curLevel = {0} ", levelId);
    return {UsualLoop, -1};
}

int LevelChestDataManager::CalculateChestLevel(int levelId) const {
    if (levelId <= GetUnlockLevel()) return 0;
    auto [levels, start] = GetLoopLevel(levelId);
    // The last level of the loop that levelId lies in, which can be levelId itself. With a start
    // of 11 and loops of 5, levels 11 to 15 give 15, and 16 gives 20.
    return start + levels * ((levelId - start) / levels + 1) - 1;
}

const std::vector<Config::ConfigIdCount>* LevelChestDataManager::GetChestReward(int levelId) const {
    const ConfLevelChest* range = GetConfig(levelId);
    return range ? &range->Reward : nullptr;
}

LevelChestType LevelChestDataManager::GetLevelChestType(int levelId) const {
    const ConfLevelChest* range = GetConfig(levelId);
    const auto* common = ConfLevelChestCommon::Get(0);
    int past = levelId - GetUnlockLevel();
    if (!range || !common || past < 0) return LevelChestType::Chest;
    int loop = common->LevelChestLoop, hotLoop = loop * common->HotLuckyRouletteLoop;
    // Only type 1 takes turns. With an unlock level of 10 and loops of 5, level 15 has 5 / 5 = 1,
    // which is odd and so a chest; level 20 has 2 and so a roulette.
    bool isTurnOfChest = loop > 0 && past / loop % 2 == 1;
    if (range->Type != 2 && (range->Type != 1 || isTurnOfChest)) return LevelChestType::Chest;
    return (hotLoop > 0 ? past % hotLoop : past) == 0 ? LevelChestType::HotRoulette : LevelChestType::Roulette;
}

}  // namespace Data::LevelChest
