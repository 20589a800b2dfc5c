/*
 * Keeps one good aim and puts it in place of a shot let go slightly beside it. Check stores the
 * aim and its landing cell, the first BeforeNext after that stamps the time, and Correct weighs
 * the released shot against both. A poor aim leaves the stored one alone, so sweeping past a
 * target still counts.
 */
#include "play/flow/AimAssist.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/time/Clock.h"
#include "play/effects/Targets.h"
#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/shot/ShotTracer.h"

namespace Logic::Play {

using namespace Data::Play;
using Grid::GridData;

namespace {

// A bubble that the bullet would match: with it and one more of its colour.
bool IsMatch(const Element::ElementData& element, ItemColor bullet) {
    if (!element.IsSameElementType(ElementType::Color)) return false;
    for (ItemColor color : PlayDataDefine::GetSameColor(bullet, element.Color)) {
        const auto* group = GridData::Instance()->GetCellGroup(element.GetEliminateGroupId(color));
        // The bullet is the third: a group of 2 matches, a single bubble does not.
        if (group && group->GetCount() >= 2) return true;
    }
    return false;
}

bool IsGoodAim(Utils::Hex target) {
    ItemColor bullet = Panel::PanelData::Instance()->GetUseRararaColor();
    // The bullet comes to rest in the target cell, so what it can hit lies in the cells around it.
    return std::ranges::any_of(PlayEffect::ElementsAt(target.GetNeighbor()), [&](const auto& element) {
        return IsMatch(*element, bullet) || AimAssist::CheckHelpForElement(*element);
    });
}

// In degrees. Points that coincide have no direction: as far apart as can be.
float AngleBetween(Engine::Vec2 a, Engine::Vec2 b) {
    float lengths = a.Length() * b.Length();
    if (lengths == 0) return 180;
    // Rounding can push the cosine just past 1, where acos gives NaN; NaN compares as not greater
    // than HelpAngles, so the angle test would let it through. For (1, 0) and (1, 1) it is about
    // 0.707, or 45 degrees.
    return std::acos(std::clamp((a.x * b.x + a.y * b.y) / lengths, -1.0f, 1.0f)) * 180 / std::numbers::pi_v<float>;
}

}  // namespace

bool AimAssist::CheckHelpForElement(const ElementData& element) {
    return Element::KindOf(element.GetElementType()).Is(Element::Kind::WorthHitting) || element.BuffType == BuffType::Elf ||
           element.BuffType == BuffType::ElfBomb;
}

void AimAssist::Check(Engine::Vec3 startPos, Engine::Vec3 touchPos, Utils::Hex target) {
    if (!IsGoodAim(target)) return;
    startPos_ = startPos;
    touchPos_ = touchPos;
    target_ = target;
    can_ = canCheck_ = true;
}

void AimAssist::BeforeNext() {
    // Only the first move after a good aim stamps the time. Were each move to do it, the delay
    // would start anew as long as the finger moves.
    if (!can_ || !canCheck_) return;
    canCheck_ = false;
    canTime_ = Engine::Clock::RealTime();
}

bool AimAssist::Correct(Engine::Vec3& startPos, Engine::Vec3& touchPos) const {
    const auto& launcher = *Panel::PanelData::Instance();
    const Element::ElementData* bullet = launcher.GetUseRarara();
    if (!can_ || !launcher.IsRararaType() || !bullet || !bullet->IsSameElementType(ElementType::Color)) return false;
    if (AngleBetween((touchPos - startPos).XY(), (touchPos_ - startPos_).XY()) > PlayDataDefine::HelpAngles) return false;
    if ((Engine::Clock::RealTime() - canTime_) * 1000 > PlayDataDefine::HelpMs) return false;
    if (!IsGoodAim(target_)) return false;  // the bubbles may have been swapped since
    ShotPath path;
    ShotTracer::GetTargetCell(touchPos, startPos, path, true, true);
    // A shot that is good as it stands is left alone. One without a target can be replaced.
    if (path.Target && IsGoodAim(*path.Target)) return false;
    // The points are changed only here, so after false the caller still has its own.
    startPos = startPos_;
    touchPos = touchPos_;
    return true;
}

}  // namespace Logic::Play
