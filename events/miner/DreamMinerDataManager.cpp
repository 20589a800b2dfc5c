#include "events/miner/DreamMinerDataManager.h"

#include "core/config/EventTables.h"

namespace Data::DreamMiner {

bool DreamMinerDataManager::AddFuel(int value) {
    const auto* common = Config::ConfDreamMinerCommon::Get(0);
    int before = Saved().Fuel, most = common ? common->FuelMax : before;
    Saved().Fuel = std::min(before + value, most);
    return before < most && Saved().Fuel == most;
}

}  // namespace Data::DreamMiner
