/*
 * Answers the shared questions about colours, results and kinds from fixed lists, the kind table
 * and the element itself.
 */
#include "play/model/PlayDataDefine.h"

#include <algorithm>

#include "play/model/ElementKinds.h"

namespace Data::Play {

// The whole value is compared, so a mixed colour has no place. Blue is at 2; a colour outside the
// four gives -1.
int PlayDataDefine::DoubleColorTemplate(ItemColor color) {
    auto place = std::find(std::begin(RandomColor), std::end(RandomColor), color);
    return place == std::end(RandomColor) ? -1 : static_cast<int>(place - std::begin(RandomColor));
}

bool PlayDataDefine::IsEliminateResult(EliminateResult result) {
    return result == EliminateResult::Eliminate || result == EliminateResult::FirstEliminate;
}

bool PlayDataDefine::IsHelpEliminateResult(EliminateResult result) {
    return result == EliminateResult::CoverObstacleType || result == EliminateResult::CoverObstacleType2 ||
           result == EliminateResult::CoverSlime;
}

// Asks the table row of the kind, so no element is needed.
bool PlayDataDefine::IsKillSelfElementByEffect(ElementType kind) { return Element::KindOf(kind).Is(Element::Kind::UsedUp); }

bool PlayDataDefine::IsEliminateMove(const Element::ElementData& element) {
    return element.IsSameElementType(ElementType::PacMan);
}

}  // namespace Data::Play
