#pragma once

#include <vector>

#include "core/config/ConfigIdCount.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/LevelChestData.h"
#include "core/utils/Singleton.h"

namespace Config {
struct ConfLevelChest;
}

namespace Data::LevelChest {

enum class LevelChestType { Chest, Roulette, HotRoulette };

// Every few levels a chest or a roulette waits on the map. The table gives ranges of
// levels, and what waits in them; the first range that covers a level counts.
class LevelChestDataManager : public Utils::Singleton<LevelChestDataManager> {
public:
    bool CanOpenChest = false;  // one was opened since the start of the game; for pages that want to tell

    int LastLevel() const { return Saved().lastLevel; }  // where the way to the next one begins
    int NextLevel() const { return Saved().nextLevel; }
    int& LastOpenLevel() { return Saved().lastOpenLevel; }
    void UpdateLevelData(int nextLevel, int lastLevel);

    int GetUnlockLevel() const;                                   // there are none up to this level
    static const Config::ConfLevelChest* GetConfig(int levelId);  // the range; none when nothing covers the level
    struct Loop {
        int Levels, Start;  // from one to the next, and where the range starts
    };
    Loop GetLoopLevel(int levelId) const;
    int CalculateChestLevel(int levelId) const;  // of the next one from there on; 0: none yet
    const std::vector<Config::ConfigIdCount>* GetChestReward(int levelId) const;
    LevelChestType GetLevelChestType(int levelId) const;

private:
    static Store::LevelChestData& Saved() { return Store::StoreRoot::Inst->LevelChest; }
};

}  // namespace Data::LevelChest
