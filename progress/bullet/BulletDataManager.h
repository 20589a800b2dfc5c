#pragma once

#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"

namespace Data::Bullet {

// The player's stock of special bullets.
class BulletDataManager : public Utils::Singleton<BulletDataManager> {
public:
    using BulletRararaType = Play::BulletRararaType;

    bool IsBulletFlying = false;  // one is on its way to its button
    bool IsUsingBullet = false;   // one is being put into the launcher

    int GetBulletCountByType(BulletRararaType type) const;
    void SubBulletsCountByType(BulletRararaType type, int value);  // not below 0
};

}  // namespace Data::Bullet
