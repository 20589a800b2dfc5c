#pragma once

#include <memory>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"
#include "ui/home/CommonReward.h"

namespace Data::DreamMiner {

// A mine under the map. Won levels bring the fuel to dig in it.
class DreamMinerDataManager : public Utils::Singleton<DreamMinerDataManager> {
public:
    static constexpr int TreasureCount = 5;  // in a set

    int CanFlyStarCount = 0;  // fuel that was won, and has not yet flown to the map's icon
    std::shared_ptr<UI::CommonReward::ManyCommonReward> GroupCollectedReward;  // of the set that was finished

    int ThemeId() const { return Saved().ThemeId; }  // what the mine looks like
    bool IsOpening() const { return Saved().IsOpening; }
    bool CanAddFuel() const { return IsOpening(); }
    bool AddFuel(int value);  // true when that has filled the tank
    bool HasAllTreasures() const { return Saved().Treasures && static_cast<int>(Saved().Treasures->size()) == TreasureCount; }
    void OnCrossDay() {
        Saved().TodayStartFuel = Saved().Fuel;
        Saved().NeedPopToday = true;
    }

private:
    static Store::DreamMinerData& Saved() { return Store::StoreRoot::Inst->DreamMiner; }
};

}  // namespace Data::DreamMiner
