#pragma once

#include "play/effects/BlastEffect.h"

// Elements that clear a straight line.
namespace Logic::Play::PlayEffect {

// The line bomb and the laser bullet: the whole row.
class HorLineEffect : public BlastEffect {
public:
    HorLineEffect() : BlastEffect({.Error = "error horline", .StripsAroundOwn = true}) {}
    float ExecuteView(float delay) override;

protected:
    ElementList FindTargets() override;
};

// The short line bomb: two cells to either side. No kind of element has it today.
class LaserBombEffect : public BlastEffect {
public:
    LaserBombEffect() : BlastEffect({.Error = "error laserBomb"}) {}
    float ExecuteView(float delay) override;

protected:
    ElementList FindTargets() override;
};

// The arrow: along its direction to the end of what is in sight.
class ArrowEffect : public BlastEffect {
public:
    ArrowEffect() : BlastEffect({.Error = "error arrow"}) {}
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

protected:
    ElementList FindTargets() override;

private:
    Utils::Hex end_;  // where its beam goes
};

}  // namespace Logic::Play::PlayEffect
