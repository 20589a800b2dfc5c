/*
 * Lets a black hole swallow the bullet beside it. Execute changes the board and notes the outcome
 * and whether a gear is near; ExecuteView animates from these notes and tells how long to wait.
 */
#include "play/effects/BlockHoleEffect.h"

#include <algorithm>

#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::Grid::GridData;

namespace {

constexpr float Wait = 0.3f, GearWait = 1.5f;  // seconds

}  // namespace

void BlockHoleEffect::Execute(ElementData* element) {
    ElementRef bullet = GridData::Instance()->BlackHoleTarget;
    // Nothing is noted, so after a Reset target_ stays empty and ExecuteView returns 0.
    if (!bullet || bullet->IsDead) return;  // another black hole was first
    blackHole_ = element;
    target_ = bullet;
    GroupIds groups = PlayManager::GetCellGroupIds(*bullet);  // paint may have made it the link between two
    result_ = PlayManager::Instance()->DealBlackHole(*bullet);
    PlayManager::ReGroup(groups);
    hasGear_ = std::ranges::any_of(ElementsAt(element->HexPos.GetNeighbor()),
                                   [](const ElementRef& neighbor) { return neighbor->IsSameElementType(ElementType::Gear); });
}

void BlockHoleEffect::Reset() {
    // Lets go of both elements, so that the next use cannot show an old target.
    blackHole_ = target_ = nullptr;
    result_ = EliminateResult::None;
    hasGear_ = false;
}

float BlockHoleEffect::ExecuteView(float) {
    if (!target_) return 0;
    bool isSwallowed = result_ != EliminateResult::None;
    if (isSwallowed) PlayViewManager::Instance()->DealBlackHoleResult(*target_, *blackHole_);
    // A gear lengthens the wait only if the bullet was swallowed. At ViewSpeed 2 the waits are
    // 0.75 s and 0.15 s.
    return (isSwallowed && hasGear_ ? GearWait : Wait) / PlayViewDefine::ViewSpeed;
}

}  // namespace Logic::Play::PlayEffect
