#include "events/roulette/LuckyRouletteHandler.h"

#include "events/roulette/LuckyRouletteDataMgr.h"

namespace Handler {

using Data::LevelChest::LevelChestType;

void LuckyRouletteHandler::OpenRouletteDone(LevelChestType type) {
    auto& roulette = *Data::LuckyRoulette::LuckyRouletteDataMgr::Instance();
    roulette.CanOpenRoulette() = false;
    if (type == LevelChestType::HotRoulette) ++roulette.RouletteHotCount();
    if (type == LevelChestType::Roulette) ++roulette.RouletteNormalCount();
}

}  // namespace Handler
