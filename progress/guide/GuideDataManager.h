#pragma once

#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"

namespace Data::Guide {

// What the rules know of tutorials: whether the player skips them all, and which
// special bullet the current level teaches.
class GuideDataManager : public Utils::Singleton<GuideDataManager> {
public:
    using BulletRararaType = Play::BulletRararaType;

    bool SkipGuide = false;

    void UpdateFromGameStart(int levelId);
    void SetUseBulletGuideState(bool isGuiding) { isUseBulletGuiding_ = isGuiding; }  // its tutorial runs

    bool IsCanClickBullet(BulletRararaType type) const { return !isUseBulletGuiding_ || type == guidingBulletType_; }
    // The current level teaches exactly this bullet.
    bool CheckIsUseBulletGuideLv(BulletRararaType type) const {
        return type != BulletRararaType::None && type == guidingBulletType_;
    }

private:
    bool isUseBulletGuiding_ = false;
    BulletRararaType guidingBulletType_ = BulletRararaType::None;
};

}  // namespace Data::Guide
