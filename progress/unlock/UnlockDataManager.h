#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/UnlockData.h"
#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"

namespace Data::Unlock {

// The levels that open what helps in a level.
class UnlockDefine {
public:
    static int BombUnlockLv();
    static int LaserUnlockLv();
    static int BulletFuncUnlockLv();                                  // special bullets at all
    static int GetBulletUnlockLvByType(Play::BulletRararaType type);  // 1 for what is no bullet
};

// Which features are open: bomb and laser, the daily sign-in, the daily challenge. What
// CanGuide says is open too; only its tutorial or announcement has not been seen.
//
// The daily challenge opens with a won level, then is announced (PreUnlock), and is
// Unlock once the player has tapped it.
class UnlockDataManager : public Utils::Singleton<UnlockDataManager> {
public:
    UnlockState& BombUnlockState() { return Saved().BombUnlockState; }
    UnlockState& LaserUnlockState() { return Saved().LaserUnlockState; }
    UnlockState& DcUnlockState() { return Saved().DcUnlockState; }
    UnlockState SignUnlockState() const { return Saved().SignUnlockState; }

    bool BombCanGuide() const { return Saved().BombUnlockState == UnlockState::CanGuide; }
    bool LaserCanGuide() const { return Saved().LaserUnlockState == UnlockState::CanGuide; }
    bool BombUnlock() const { return BombCanGuide() || Saved().BombUnlockState == UnlockState::Unlock; }
    bool LaserUnlock() const { return LaserCanGuide() || Saved().LaserUnlockState == UnlockState::Unlock; }
    bool BombLock() const { return Saved().BombUnlockState == UnlockState::Lock; }
    bool LaserLock() const { return Saved().LaserUnlockState == UnlockState::Lock; }

    void CheckInit(int levelId);             // the game has started; the last level won
    void UpdateForLv(int levelId);           // that level starts
    void UpdateForGameWin(int nextLevelId);  // a level was won

private:
    static Store::UnlockData& Saved() { return Store::StoreRoot::Inst->Unlock; }
};

}  // namespace Data::Unlock
