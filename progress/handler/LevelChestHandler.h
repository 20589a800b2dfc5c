#pragma once

#include <functional>

namespace Handler {

// Which chest the level map shows next. It is opened when its level is won.
class LevelChestHandler {
public:
    static bool TryUnlockNewChestLevel();  // the player has passed the last one; false when there is no new one to show
    static bool CheckCanShowChest();
    static void TryShowLevelChest();  // it appears on the map
    static void OpenChest(int levelId, const std::function<void()>& closeCall);
};

}  // namespace Handler
