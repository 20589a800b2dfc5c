#pragma once

#include <string>

#include "core/store/SavedEnums.h"
#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"
#include "ui/effects/PfxType.h"

namespace Data::Bullet {

// What became of a tap on a special bullet.
enum class UseBulletResultType { None, Success, OpenGetBulletUI, HintLock, HintPanelFull, CantOperate };

// The player's stock of special bullets, and which of them are open. A bullet opens at
// the first game at its level or beyond, and some of it come along.
class BulletDataManager : public Utils::Singleton<BulletDataManager> {
public:
    using BulletRararaType = Play::BulletRararaType;
    using UnlockState = Unlock::UnlockState;

    bool IsBulletFlying = false;  // one is on its way to its button
    bool IsUsingBullet = false;   // one is being put into the launcher
    std::string AdShowId;         // of the ad that is offered for bullets

    bool CheckIsBulletUsingOrFlying() const { return IsUsingBullet || IsBulletFlying; }

    // --- the stock. None of a type that is no bullet.
    int GetBulletCountByType(BulletRararaType type) const;
    void AddBulletsCountByType(BulletRararaType type, int value);  // between 0 and the item's maximum
    void SubBulletsCountByType(BulletRararaType type, int value);  // not below 0

    // --- what is open
    UnlockState& BulletFuncUnlockState();               // of the bar with the bullets
    UnlockState& UnlockStateOf(BulletRararaType type);  // of the black hole for what is no bullet
    bool BulletPanelUnlock();
    bool BulletPanelLock() { return BulletFuncUnlockState() == UnlockState::Lock; }
    bool CheckBulletUnlockByType(BulletRararaType type);
    // In games that are not main levels the player's own level counts.
    bool CheckBulletUnlockByTypeInOtherGameType(BulletRararaType type, int curMaxLevel) const;
    void UpdateForLv(int levelId);  // a game starts there

    // --- the offer of bullets for an ad ends when every open bullet is in stock, or can be bought with the coins
    void CheckAdShowId(int coins);
    void UpdateForGameStart(int coins) { CheckAdShowId(coins); }

    // --- the same for every player
    static BulletRararaType OfItem(int item);                                         // None for what is no bullet
    static int GetPriceByCoin(BulletRararaType type);                                 // 0: not for sale
    static int GetDefaultNum(BulletRararaType type);                                  // what comes along when it opens
    static View::Effect::Pfx::PfxType GetPfxTypeByBulletType(BulletRararaType type);  // its icon when it was won
};

}  // namespace Data::Bullet
