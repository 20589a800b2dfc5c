#pragma once

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "progress/booster/BoosterDataDefine.h"

namespace Data::Booster {

// The boosters chosen for the next level, and what pays for each. The level takes them
// over when it starts; nothing is saved.
class BoosterDataManager : public Utils::Singleton<BoosterDataManager> {
public:
    using GameStartEffect = BoosterDataDefine::GameStartEffect;

    Engine::OrderedMap<GameStartEffect, BoosterCurrencyType> BoosterUseDic;

    void AddUseBooster(GameStartEffect booster, BoosterCurrencyType currency);  // throws when it is chosen already
    void RemoveBooster(GameStartEffect booster) { BoosterUseDic.Remove(booster); }
    void ClearBooster() { BoosterUseDic.Clear(); }
};

}  // namespace Data::Booster
