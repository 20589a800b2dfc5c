/*
 * Recolours bubbles and sets off other elements that react to paint, noting each change in the
 * results. Groups are rebuilt once at the end.
 */
#include "play/effects/Paint.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;

void Paint(const ElementList& elements, Data::Play::ItemColor color, ElementData& by, bool coversTwoColors, ResultMap& results) {
    GroupIds groups;
    for (const ElementRef& element : elements) {
        if (element->Forbid) continue;
        if (element->IsSameElementType(ElementType::Color)) {
            // Such a bubble keeps both colours and gets no result.
            if (element->IsDoubleColor && !coversTwoColors) continue;
            element->Color = color;
            element->IsDoubleColor = false;
            results.Set(element, EliminateResult::ChangeColor);
            for (int id : PlayManager::GetCellGroupIds(*element)) groups.Add(id);
        } else if (element->CanEliminateByPaint()) {
            EliminateResult result = PlayManager::Instance()->EliminateElement(*element, &by);
            if (result != EliminateResult::None) results.Set(element, result);
        }
    }
    // Only after the loop do all bubbles have their new colour; regrouping earlier would work with
    // a half-painted board.
    PlayManager::ReGroup(groups);
}

}  // namespace Logic::Play::PlayEffect
