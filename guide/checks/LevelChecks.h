#pragma once

#include "guide/GuideCheckBase.h"
#include "guide/GuideGroup.h"
#include "play/model/PlayTypes.h"

// What is taught in levels.
namespace Logic::Guide::GuideCheck {

// A tutorial that belongs to a level and runs each time it is started. That of a special
// bullet leaves the bomb and the laser alone.
class GuideLevelCheck : public GuideCheckBase {
public:
    explicit GuideLevelCheck(const GuideGroupConfig& tutorial, bool isForBullet)
        : GuideCheckBase(GuideCheckType::Level), tutorial_(tutorial), isForBullet_(isForBullet) {}
    bool Check() override { return true; }
    bool GuideExecute() override;
    void GuideDone() override { ForbidProps(false); }
    void OnException() override { ForbidProps(false); }

private:
    void ForbidProps(bool isForbidden);

    const GuideGroupConfig& tutorial_;
    bool isForBullet_;
};

// Bomb or laser: when it is charged for the first time the player learns to choose it, and
// is told about it once, when it begins to charge.
class GuideItemCheck : public GuideCheckBase {
public:
    GuideItemCheck(Data::Play::Panel::PanelDataType item, bool isTip)
        : GuideCheckBase(GuideCheckType::RoundEnd), item_(item), isTip_(isTip) {}
    bool Check() override;
    bool GuideExecute() override;
    void GuideDone() override;
    void OnException() override { GuideDone(); }

private:
    Data::Play::Panel::PanelDataType item_;
    bool isTip_;
};

}  // namespace Logic::Guide::GuideCheck
