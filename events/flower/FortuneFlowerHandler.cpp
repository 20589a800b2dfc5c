#include "events/flower/FortuneFlowerHandler.h"

#include "core/config/EventTables.h"

namespace Handler {

using Data::FortuneFlower::FortuneFlowerDataManager;

void FortuneFlowerHandler::EnterGame() {
    const auto* flower = FortuneFlowerDataManager::Instance();
    if (flower && flower->IsOpening()) RefreshTime();
}

bool FortuneFlowerHandler::IsReachMaxLevel() {
    constexpr int UsualLevel = 40;
    const auto* last = Config::ConfFortuneFlower::Get(Config::ConfFortuneFlower::Data.Count() - 1);
    return FortuneFlowerDataManager::Instance()->Progress() >= (last ? last->TargetLevel : UsualLevel);
}

void FortuneFlowerHandler::DealGameEndWin(int drops) {
    auto& flower = *FortuneFlowerDataManager::Instance();
    if (flower.IsOpening()) flower.Progress() += drops;
}

}  // namespace Handler
