/*
 * Works out which cells an effect covers, from its kind, cell, direction and colour alone, without
 * changing the board. StartOf reads these from an element, and ReachOf picks the matching shape:
 * neighbours, star, row, line, groups or single colours. A caller may also fill in an EffectStart
 * by hand to ask about an effect that does not exist yet.
 */
#include "play/effects/Reach.h"

#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::ItemColor;
using Data::Play::Grid::GridData;
using Utils::Hex;

namespace {

using Cells = std::vector<Hex>;

constexpr int HexBombRange = 3;

Cells Around(Hex cell) {
    Cells cells;
    for (Hex beside : cell.GetNeighbor()) {
        if (IsCell(beside, true)) cells.push_back(beside);
    }
    return cells;
}

// First those that hold something, in the order in which rules walk the row.
Cells Row(int z) {
    const GridData& grid = *GridData::Instance();
    Cells cells;
    if (const auto* row = grid.GetElementsDict(z)) {
        for (const auto& [key, element] : *row) cells.push_back(Hex::GetHexByKey(key));
    }
    // Odd rows are one cell shorter: with an XSpan of 11, row 4 has 11 columns and row 5 has 10.
    for (int column = 0; column < grid.XSpan - (z & 1); ++column) {
        if (!grid.ElementAt(column, z)) cells.push_back(Hex::VecToHex(column, z));
    }
    return cells;
}

// Ends with the screen or the board.
Reach Line(Hex from, Hex step, int length = PlayDefine::MaxLineVisible) {
    // The screen limits the line only at the top; elsewhere IsCell ends it.
    int top = RowsInSight().Max;
    Reach line{{}, from};
    for (int i = 0; i < length; ++i) {
        // Moves on before the check, so a line that is stopped keeps the first cell it could not
        // take as its end. If the third step leaves the board, Cells holds two cells and End is
        // the third.
        line.End = line.End + step;
        if (line.End.Z > top || !IsCell(line.End)) break;
        line.Cells.push_back(line.End);
    }
    return line;
}

Cells Star(Hex cell, int length) {
    Cells cells;
    // Each direction gives up to length cells. The middle cell is not among them, as Line steps
    // before it collects.
    for (Hex step : Utils::HexDirPreset::Directions) {
        for (Hex reached : Line(cell, step, length).Cells) cells.push_back(reached);
    }
    return cells;
}

Cells GroupsOf(ItemColor color) {
    Cells cells;
    if (color == ItemColor::None) return cells;
    for (const auto& [id, group] : GridData::Instance()->CellGroup) {
        if (group->Type != color) continue;
        for (const ElementRef& member : MembersIn(*group, RowsInSight())) {
            // A group may hold members without a colour of their own, and these are left out.
            if (member->HasColor()) cells.push_back(member->HexPos);
        }
    }
    return cells;
}

Cells Colored(ItemColor color, bool isExactly) {
    Cells cells;
    if (color == ItemColor::None) return cells;
    for (const ElementRef& element : ElementsIn(RowsInSight())) {
        // Colours are compared as bits. A single wanted colour also takes double bubbles that
        // contain it; with isExactly, red and blue together take only bubbles of just these two.
        bool isSame = isExactly ? element->Color == color : (element->Color & color) == color;
        if (element->HasColor() && isSame) cells.push_back(element->HexPos);
    }
    return cells;
}

}  // namespace

EffectStart StartOf(const ElementData& element) {
    EffectStart start{element.GetElementType(), element.HexPos, {}, element.Color, element.IsDoubleColor};
    // Other elements keep the default Step, so for a line kind that is not an ArrowData the caller
    // has to set it.
    if (auto* arrow = dynamic_cast<const Data::Play::Element::ArrowData*>(&element)) start.Step = Hex::GetDir(arrow->Dir);
    return start;
}

Reach ReachOf(const EffectStart& start) {
    switch (start.Kind) {
        case ElementType::Boom:
        case ElementType::BulletBlackHoleBomb: return {Around(start.Cell)};
        case ElementType::HexBomb: return {Star(start.Cell, HexBombRange)};
        case ElementType::HorLine:
        case ElementType::BulletLaserBomb: return {Row(start.Cell.Z)};
        case ElementType::Arrow:
        case ElementType::DirectChain:
        case ElementType::Octopus: return Line(start.Cell, start.Step);
        case ElementType::RainBow:
        case ElementType::SameBomb: return {GroupsOf(start.Color)};
        case ElementType::BulletRainbowBomb: return {Colored(start.Color, start.IsDoubleColor)};
        // Both the cells and the end stay at their defaults, so callers need no special case for
        // such kinds.
        default: return {};
    }
}

}  // namespace Logic::Play::PlayEffect
