#pragma once

#include <string>

#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"
#include "ui/effects/PfxType.h"

namespace Data::Bullet {

// What became of a tap on a special bullet.
enum class UseBulletResultType { None, Success, OpenGetBulletUI, HintLock, HintPanelFull, CantOperate };

// The player's stock of special bullets, and which of them are open.
class BulletDataManager : public Utils::Singleton<BulletDataManager> {
public:
    using BulletRararaType = Play::BulletRararaType;

    bool IsBulletFlying = false;  // one is on its way to its button
    bool IsUsingBullet = false;   // one is being put into the launcher
    std::string AdShowId;         // of the ad that is offered for bullets

    int GetBulletCountByType(BulletRararaType type) const;
    void AddBulletsCountByType(BulletRararaType type, int value);  // up to the item's maximum
    void SubBulletsCountByType(BulletRararaType type, int value);  // not below 0
    static int GetPriceByCoin(BulletRararaType type);              // 0: not for sale

    bool CheckBulletUnlockByType(BulletRararaType type) const;
    // In games that are not main levels the player's own level counts.
    bool CheckBulletUnlockByTypeInOtherGameType(BulletRararaType type, int curMaxLevel) const;
    bool CheckIsBulletUsingOrFlying() const { return IsUsingBullet || IsBulletFlying; }
    // The offer ends when every open bullet is in stock, or can be bought with the coins.
    void CheckAdShowId(int coins);

    // The icon that flies when bullets are won or bought.
    static View::Effect::Pfx::PfxType GetPfxTypeByBulletType(BulletRararaType type) {
        using View::Effect::Pfx::PfxType;
        if (type < BulletRararaType::BlackHoleBomb || type > BulletRararaType::LaserBomb) return PfxType::None;
        return static_cast<PfxType>(static_cast<int>(PfxType::GetBulletSmallBombPfx) + static_cast<int>(type) - 1);
    }
};

}  // namespace Data::Bullet
