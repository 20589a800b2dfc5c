/*
 * Removes the effect's own element, hits its targets in order, and settles neighbours, groups and
 * score once after the last hit.
 */
#include "play/effects/BlastEffect.h"

#include "play/effects/Blast.h"

namespace Logic::Play::PlayEffect {

void BlastEffect::Execute(ElementData* element) {
    if (!RemoveOwn(*element, options_.Error)) return;
    Blast blast;
    if (options_.StripsAroundOwn) blast.StripAround(*own_);

    ElementList targets = FindTargets();
    if (options_.IsForOneColor) blast.Regroup(PlayManager::GetCellGroupIds(targets));
    for (const ElementRef& target : targets) {
        EliminateResult result = blast.Hit(*target, own_);
        Record(results_, *target, result);
        // Record drops a None, so it is entered here for the view to show.
        if (options_.IsForOneColor && !results_.Has(target)) results_.Set(target, result);
    }
    blast.Settle(results_);
    // The extra one is its own element: three removed targets count as four.
    ScoreDestroyed(blast.Removed + 1, options_.CountsColors ? blast.Colors : PoppedColors{});
}

}  // namespace Logic::Play::PlayEffect
