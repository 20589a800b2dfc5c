/*
 * Removes the painter, then paints the cells within its range and remembers where the reached
 * elements stood. If the painter cannot be removed, nothing is painted and no colour weight is
 * added.
 */
#include "play/effects/PainterEffect.h"

#include "play/effects/Blast.h"
#include "play/effects/Paint.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"

namespace Logic::Play::PlayEffect {

void PainterEffect::Execute(ElementData* element) {
    auto* painter = dynamic_cast<Data::Play::Element::PainterData*>(element);
    if (!painter || !RemoveOwn(*painter, "error painter")) return;
    Data::Play::Game::GameDataManager::Instance()->AddColorWeight(painter->PaintColor, 1);

    ElementList reached = ElementsAt(painter->HexPos.GetRange(painter->Range, false, false));
    Paint(reached, painter->PaintColor, *painter, true, results_);
    cells_.Clear();
    // Copied now, because an element's HexPos may have changed by the time the view runs.
    for (const auto& [target, result] : results_) cells_.Set(target, target->HexPos);
    ScoreDestroyed(1);
}

}  // namespace Logic::Play::PlayEffect
