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

    ElementList reached;
    for (Utils::Hex cell : painter->HexPos.GetRange(painter->Range, false, false)) {
        if (ElementData* target = ElementIn(cell)) reached.push_back(target);
    }
    Paint(reached, painter->PaintColor, *painter, true, results_);
    for (const auto& [target, result] : results_) cells_.Set(target, target->HexPos);
    ScoreDestroyed(1);
}

void PainterEffect::Reset() {
    ElementEffect::Reset();
    results_.Clear();
    cells_.Clear();
}

}  // namespace Logic::Play::PlayEffect
