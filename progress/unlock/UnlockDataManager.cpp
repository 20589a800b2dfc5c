/*
 * Opens features by level: the levels come from the first row of the common table, and the states
 * are kept in the save. The three updates move a state from Lock to CanGuide; later steps are
 * taken elsewhere.
 */
#include "progress/unlock/UnlockDataManager.h"

#include "core/config/CommonTable.h"

namespace Data::Unlock {

using Play::BulletRararaType;

namespace {

// A level of the common table; the first one when there is no table.
int LevelOf(int Config::ConfCommon::*level) {
    const auto* common = Config::ConfCommon::Get(0);
    return common ? common->*level : 1;
}

void OpenAt(UnlockState& state, bool isReached) {
    // A state past Lock is left alone, so playing an old level again does not bring its tutorial
    // back.
    if (state == UnlockState::Lock && isReached) state = UnlockState::CanGuide;
}

}  // namespace

int UnlockDefine::BombUnlockLv() { return LevelOf(&Config::ConfCommon::BombUnlock); }

int UnlockDefine::LaserUnlockLv() { return LevelOf(&Config::ConfCommon::RocketUnlock); }

int UnlockDefine::BulletFuncUnlockLv() { return LevelOf(&Config::ConfCommon::BulletFuncUnlock); }

int UnlockDefine::GetBulletUnlockLvByType(BulletRararaType type) {
    constexpr int Bullets = 4;
    const auto* common = Config::ConfCommon::Get(0);
    // Types count from 1, places from 0: type 4 reads entry 3, while type 0 gives -1 and so level
    // 1.
    int place = static_cast<int>(type) - 1;
    bool isKnown = common && common->BulletsUnlock.size() >= Bullets && place >= 0 && place < Bullets;
    return isKnown ? common->BulletsUnlock[static_cast<std::size_t>(place)] : 1;
}

void UnlockDataManager::CheckInit(int levelId) {
    OpenAt(Saved().DcUnlockState, levelId >= LevelOf(&Config::ConfCommon::DcUnLockLv));
}

void UnlockDataManager::UpdateForLv(int levelId) {
    OpenAt(Saved().BombUnlockState, levelId >= UnlockDefine::BombUnlockLv());
    OpenAt(Saved().LaserUnlockState, levelId >= UnlockDefine::LaserUnlockLv());
}

void UnlockDataManager::UpdateForGameWin(int nextLevelId) {
    // Here the id is that of the level after the won one, hence > and not >= as in CheckInit. If
    // the table says 10, winning level 10 passes 11 and opens it.
    OpenAt(Saved().DcUnlockState, nextLevelId > LevelOf(&Config::ConfCommon::DcUnLockLv));
}

}  // namespace Data::Unlock
