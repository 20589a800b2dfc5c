#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::Level {

// How far the player has come.
class LevelDataManager : public Utils::Singleton<LevelDataManager> {
public:
    int NextLevelId() const { return Store::StoreRoot::Inst->LevelStage.CurLevel + 1; }
};

}  // namespace Data::Level
