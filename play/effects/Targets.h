#pragma once

#include <functional>
#include <span>

#include "play/model/BoardRows.h"
#include "play/model/GridData.h"

// Where effects look for what they hit. The orders are part of the rules.
namespace Logic::Play::PlayEffect {

using Data::Play::Element::ElementData;
using Data::Play::Grid::ElementList;
using ElementRef = ::Pool::Ref<ElementData>;

ElementList ElementsIn(Rows rows);  // row by row from the lowest
ElementList MembersIn(const Data::Play::Grid::ElementGroupData& group, Rows rows);
bool IsCell(Utils::Hex cell, bool ignoreDown = false);             // of the board in play
ElementData* ElementIn(Utils::Hex cell, bool ignoreDown = false);  // none in empty cells and outside the board in play
ElementList ElementsAt(std::span<const Utils::Hex> cells);         // what ElementIn finds in them

// Something in sight that can be destroyed, by chance; none when there is nothing. Those
// that pass the test go first if their colour group has three members or a lock.
ElementRef ChooseWorthwhile(const std::function<bool(const ElementData&)>& test);

}  // namespace Logic::Play::PlayEffect
