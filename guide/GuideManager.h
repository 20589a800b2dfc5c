#pragma once

#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"

namespace Logic::Guide {

// Leads the player through tutorials. There is none without a window; then nothing
// is forbidden.
class GuideManager : public Utils::Singleton<GuideManager> {
public:
    using BulletRararaType = Data::Play::BulletRararaType;

    // --- what a running tutorial allows
    bool CanOperate() const { return true; }
    bool CanButton() const { return true; }
    bool IsCanClickBullet(BulletRararaType) const { return true; }
    bool CheckIsUseBulletGuideLv(BulletRararaType) const { return false; }  // the level teaches this bullet

    // --- what the player did
    void UpdateFromOperate() {}
    void UpdateFromSwitch() {}
    void UpdateFromUseBullet(BulletRararaType) {}
    void OnSwitchItem(Data::Play::Panel::PanelDataType) {}
};

}  // namespace Logic::Guide
