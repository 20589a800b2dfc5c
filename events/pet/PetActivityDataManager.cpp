/*
 * A won level from 25 on moves feeding from Lock to CanGuide; other states stay.
 */
#include "events/pet/PetActivityDataManager.h"

namespace Data::Activity {

void PetActivityDataManager::UpdateForGameWin(int levelId) {
    constexpr int LastLevelWithout = 24;
    if (levelId > LastLevelWithout && FeedUnlockState() == UnlockState::Lock) FeedUnlockState() = UnlockState::CanGuide;
}

}  // namespace Data::Activity
