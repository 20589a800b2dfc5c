/*
 * Keeps the level of the next chest ahead of the player and queues the commands that show or open
 * chests on the map. TryUnlockNewChestLevel moves the stored chest level on, CheckCanShowChest
 * judges that level, and TryShowLevelChest relies on the judgement. The chest data is shared by
 * all of them through LevelChestDataManager.
 */
#include "progress/handler/LevelChestHandler.h"

#include <algorithm>

#include "events/chest/LevelChestDataManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/LevelChestCmds.h"
#include "progress/level/LevelDataManager.h"
#include "ui/home/GameNavigation.h"

namespace Handler {

using Data::Level::LevelDataManager;
using Data::LevelChest::LevelChestDataManager;

bool LevelChestHandler::TryUnlockNewChestLevel() {
    auto& chests = *LevelChestDataManager::Instance();
    const auto& levels = *LevelDataManager::Instance();
    int level = levels.NextLevelId(), unlock = chests.GetUnlockLevel(), old = chests.NextLevel();
    if (level <= unlock || level <= old) return false;
    int next = chests.CalculateChestLevel(level), loop = chests.GetLoopLevel(level).Levels;
    // With old 10 and a loop of 5, a next chest at 15 keeps 10 as the last one. If the next is 25,
    // that is more than one loop ahead, and the last becomes 20.
    int last = next > old + loop ? next - loop : old;  // a restored save may have passed several
    chests.UpdateLevelData(next, std::max(last, unlock));
    // The new chest is stored even when it lies beyond the last level; the result only says
    // whether it can be shown.
    return next <= levels.MaxLevelId;
}

bool LevelChestHandler::CheckCanShowChest() {
    const auto& chests = *LevelChestDataManager::Instance();
    return chests.GetUnlockLevel() < chests.NextLevel() && chests.NextLevel() <= LevelDataManager::Instance()->MaxLevelId;
}

void LevelChestHandler::TryShowLevelChest() {
    using namespace Logic::Cmd;
    if (!UI::GameNavigation::GameNavigationBarPage::IsOpening() || !CheckCanShowChest()) return;
    CmdManager::Instance()->AddCmd(DataCmdFactory::PopCmd<DataCmd::ShowLevelChestCmd>(), true);
}

// A wheel that was missed comes by itself.
bool LevelChestHandler::TryShowMissedChest(int levelId) {
    using namespace Logic::Cmd;
    auto& chests = *LevelChestDataManager::Instance();
    // The level must be the last one opened and the stored chest must already have moved past it;
    // other chest types do not count as missed.
    bool isMissed = levelId > 0 && levelId == chests.LastOpenLevel() && levelId < chests.NextLevel() &&
                    chests.GetLevelChestType(levelId) == Data::LevelChest::LevelChestType::Chest;
    if (!isMissed) return false;
    auto cmd = DataCmdFactory::PopCmd<DataCmd::OpenLevelChestCmd>();
    cmd->Init(levelId);
    CmdManager::Instance()->AddCmd(cmd, true);
    return true;
}

void LevelChestHandler::OpenChest(int, const std::function<void()>& closeCall) {
    if (closeCall) closeCall();
}

}  // namespace Handler
