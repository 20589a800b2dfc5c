/*
 * Chooses the pieces that the running collecting events add to a main level and puts them on the
 * board. Wanted gives the list, which stays empty for other game types. Place gathers free cells
 * that touch an element, row by row in random order, gives each piece a cell of its own and
 * returns the elements that the grid took.
 */
#include "play/level/EventPieces.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/random/RandomDefine.h"
#include "core/utils/TakeAt.h"
#include "events/activity/LiveEvent.h"
#include "play/effects/Targets.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataFactory.h"

namespace Logic::Play {

using namespace Data::Play;
using Data::Random::RandomDefine;
using Grid::GridData;
using Utils::Hex;

namespace {

GridData& Grid() { return *GridData::Instance(); }

// Takes one out by chance.
template <class T>
T Draw(std::vector<T>& from) {
    // The list must not be empty. The loops in FindCells end because each draw shortens it, and
    // Place relies on the same to use no cell twice.
    return Utils::TakeAt(from, RandomDefine::GetPlayIndex("", static_cast<int>(from.size())));
}

// How many cells to choose from.
std::size_t CellsFor(std::size_t pieces) {
    // The result is a target for FindCells, not a limit: 2 pieces ask for 32 cells, 8 for 64 and
    // 16 for 128.
    if (pieces < 3) return 32;
    if (pieces < 9) return 64;
    if (pieces < 17) return 128;
    Log::D::Error("随机太多，讨论下怎么处理");
    return 32;
}

bool HasElements(int row) {
    const auto* elements = Grid().GetElementsDict(row);
    return elements && !elements->IsEmpty();
}

bool IsBesideElement(Hex cell) { return !PlayEffect::ElementsAt(cell.GetNeighbor()).empty(); }

// Adds all such cells of a row.
void AddFreeCells(int row, std::vector<Hex>& cells) {
    for (int x = 0; x < Grid().XSpan; ++x) {
        std::int64_t key = Grid().GetCellKeyAt(x, row);
        // A cell that holds something is passed over, as is a place of the row for which the board
        // has no cell.
        if (GridData::IsCellKeyNull(key) || Grid().GetCellElement(key, false)) continue;
        Hex cell = Hex::GetHexByKey(key);
        if (IsBesideElement(cell)) cells.push_back(cell);
    }
}

// From rows with elements first, then from the empty rows next to them.
std::vector<Hex> FindCells(std::size_t wanted) {
    std::vector<int> rows, emptyRows;
    for (int row = 0; row < Grid().YSpan; ++row) rows.push_back(row);
    for (int row = Grid().MinLine; row < Grid().YSpan; ++row) {
        // Other empty rows are left out, because their cells have no element beside them.
        if (!HasElements(row) && (HasElements(row - 1) || HasElements(row + 1))) emptyRows.push_back(row);
    }
    std::vector<Hex> cells;
    // The size is checked between rows, so a row is added whole: 30 cells found of 32 wanted and a
    // row with 6 more give 36. The list stays shorter than wanted when both sets of rows run out.
    while (!rows.empty() && cells.size() < wanted) {
        int row = Draw(rows);
        if (HasElements(row)) AddFreeCells(row, cells);
    }
    while (!emptyRows.empty() && cells.size() < wanted) AddFreeCells(Draw(emptyRows), cells);
    return cells;
}

}  // namespace

EventPieces::Pieces EventPieces::Wanted() {
    Pieces pieces;
    if (Game::GameDataManager::Instance()->GameType != Game::GameType::Main) return pieces;
    for (const auto* event : Data::Activity::CollectingEvents()) {
        // An event with 3 pieces adds its kind three times, so that Place can deal with one piece
        // for each entry.
        pieces.insert(pieces.end(), static_cast<std::size_t>(event->PiecesInLevel()), event->LevelPiece);
    }
    return pieces;
}

EventPieces::ElementList EventPieces::Place(const Pieces& pieces) {
    ElementList placed;
    if (pieces.empty()) return placed;
    std::vector<Hex> cells = FindCells(CellsFor(pieces.size()));
    // With 5 pieces and 40 cells each piece draws its cell by chance. With 5 pieces and 3 cells
    // the cells are used in order and 2 pieces are dropped; without cells nothing is placed.
    bool isForAll = pieces.size() >= cells.size();  // every cell gets one, as far as the cells go
    for (std::size_t i = 0; i < pieces.size() && (!isForAll || i < cells.size()); ++i) {
        Hex cell = isForAll ? cells[i] : Draw(cells);
        auto element = PlayDataFactory::CreateElementByPool(ElementType::Puzzle, 0, 0, 0);
        static_cast<Element::PuzzleData&>(*element).Puzzle = pieces[i];
        if (Grid().AddElement(*element, cell.X, cell.Y, cell.Z, false, true, false)) placed.push_back(element);
    }
    return placed;
}

}  // namespace Logic::Play
