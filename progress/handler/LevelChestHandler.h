#pragma once

#include <functional>

namespace Handler {

// Which chest the level map shows next. It is opened when its level is won.
class LevelChestHandler {
public:
    static bool TryUnlockNewChestLevel();  // the player has passed the last one; false when there is no new one to show
    static bool CheckCanShowChest();
    static void TryShowLevelChest();  // it appears on the map
    // The game ended at the result of that level, and starts again: its chest was paid, and opens now. False when there
    // is none to show.
    static bool TryShowMissedChest(int levelId);
    static void OpenChest(int levelId, const std::function<void()>& closeCall);
};

}  // namespace Handler
