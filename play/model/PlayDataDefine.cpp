#include "play/model/PlayDataDefine.h"

#include <algorithm>

#include "play/model/ElementData.h"

namespace Data::Play {

namespace {

constexpr ElementType KillSelfKinds[] = {
    ElementType::Boom,         ElementType::HorLine,       ElementType::Arrow,    ElementType::ChainBomb, ElementType::ElfBomb,
    ElementType::Painter,      ElementType::Pot,           ElementType::SameBomb, ElementType::HexBomb,   ElementType::SmokeBar,
    ElementType::DirectChain,  ElementType::SevenCellCoin, ElementType::Frog,     ElementType::Octopus,   ElementType::BigPot,
    ElementType::ScholarSheep, ElementType::Puzzle,        ElementType::Rabbit,   ElementType::Peacock,
};

}  // namespace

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

bool PlayDataDefine::IsKillSelfElementByEffect(ElementType kind) {
    return std::find(std::begin(KillSelfKinds), std::end(KillSelfKinds), kind) != std::end(KillSelfKinds);
}

bool PlayDataDefine::IsEliminateMove(const Element::ElementData& element) {
    return element.IsSameElementType(ElementType::PacMan);
}

}  // namespace Data::Play
