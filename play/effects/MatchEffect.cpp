/*
 * Removes a bubble together with its colour groups, either for itself or as the goal of a flying
 * elf. MatchEffect collects the members of the groups within reach and lets Match do the removal.
 * RandomOneEffect chooses a coloured target and runs a MatchEffect on it if it can match, or else
 * gives it a single hit.
 */
#include "play/effects/MatchEffect.h"

#include <algorithm>

#include "play/effects/Blast.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/effects/Targets.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::ItemColor;
using Data::Play::Grid::GridData;

namespace {

bool IsMatchable(const ElementData& element) {
    return element.IsSameElementType(ElementType::Color) ||
           (element.IsSameElementType(ElementType::Mirror) && element.Color != ItemColor::None);
}

}  // namespace

void MatchEffect::Execute(ElementData* element) {
    element_ = element;
    if (element->IsDead) return;
    Rows rows = RowsInReach(MatchScreens);
    ElementList members;  // of two groups perhaps, but each once
    for (const auto& [color, id] : element->ElementGroupId) {
        const auto* group = GridData::Instance()->GetCellGroup(id);
        // Leaves hasRun_ false, so ExecuteView shows nothing.
        if (!group) return;
        for (const ElementRef& member : MembersIn(*group, rows)) {
            // A bubble of two colours belongs to both groups, and without this check it would be
            // handed to Match twice.
            if (std::find(members.begin(), members.end(), member) == members.end()) members.push_back(member);
        }
    }
    match_.Run(members, element);
    hasRun_ = true;
}

void MatchEffect::Reset() {
    element_ = nullptr;
    hasRun_ = false;
    match_.Clear();
}

void RandomOneEffect::Execute(ElementData* element) {
    owner_ = element;
    target_ = ChooseWorthwhile([](const ElementData& other) { return other.HasColor(); });
    if (!target_) return;
    // Whether effect_ is set tells ExecuteView later which of the two ways was taken.
    if (IsMatchable(*target_)) {
        effect_ = PlayEffectFactory::Pop<MatchEffect>();
        effect_->Execute(target_);
        return;
    }
    Blast blast;
    Record(results_, *target_, blast.Hit(*target_, owner_));
    blast.Settle(results_);
}

}  // namespace Logic::Play::PlayEffect
