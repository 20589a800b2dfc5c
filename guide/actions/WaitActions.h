#pragma once

#include "guide/GuideGroup.h"

namespace Logic::Guide::Actions {

// Waits until the player does what the others show, and ends the step then.
class GuideCheckAction : public GuideAction {
public:
    explicit GuideCheckAction(GuideDeed deed) : deed_(deed) {}
    void OnStart() override;
    void OnDeed(const GuideDeed& deed) override;
    void OnRelease() override;

private:
    GuideDeed deed_;
};

}  // namespace Logic::Guide::Actions
