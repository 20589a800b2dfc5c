/*
 * Looks over the board that is loaded and puts into words what does not fit: a new element out of
 * sight, cells without hold, a paint pot without pictures, too little room for the events' pieces.
 * The level's number only picks the announcements to check; cells and colours come from the shared
 * grid and game data, so the level must be loaded first. HintsFor names what the given rows show
 * in the words of the hint table.
 */
#include "autoplay/BoardFaults.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>

#include "core/config/CommonTable.h"
#include "core/config/LevelTables.h"
#include "engine/base/Enum.h"
#include "play/level/EventPieces.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataDefine.h"

namespace Logic {

using namespace Data::Play;
using Element::ElementData;

namespace {

void ForEachElement(int rows, auto visit) {
    const auto& grid = *Grid::GridData::Instance();
    for (int row = grid.MinLine; row <= grid.MaxLine && row - grid.MinLine < rows; ++row) {
        // Every second row is one cell shorter: with an XSpan of 11, row 2 has 11 columns and row
        // 3 has 10.
        for (int column = 0; column < grid.XSpan - row % 2; ++column) {
            if (const ElementData* element = grid.ElementAt(column, row)) visit(*element);
        }
    }
}

int CountHangingOnNothing() {
    int count = 0;
    for (const auto& [id, cluster] : Grid::GridData::Instance()->LinkCellGroup) {
        // Cells are counted, not clusters: two loose ones of 3 and 4 cells give 7.
        if (!cluster->HasFixedPoint()) count += cluster->GetCount();
    }
    return count;
}

// A turning paint pot takes every colour of the level, and is drawn in the first four only.
bool HasPotWithoutPicture() {
    bool canTurn = false;
    ForEachElement(AllRows, [&](const ElementData& element) {
        const auto* pot = dynamic_cast<const Element::PainterData*>(&element);
        // One turning pot is enough, and later elements cannot undo it. For any other element the
        // cast gives null, which the && catches.
        canTurn |= pot && pot->IsRotate();
    });
    auto isDrawn = [](ItemColor color) { return std::ranges::count(PlayDataDefine::RandomColor, color) > 0; };
    return canTurn && !std::ranges::all_of(Game::GameDataManager::Instance()->ColorsInThisGame, isDrawn);
}

}  // namespace

std::set<std::string> HintsFor(int rows) {
    std::set<std::string> icons;
    auto add = [&](std::string_view name) { icons.insert("Hint" + std::string(name)); };
    // One element can add several hints: for its kind, its obstacle, its monster and its buff. The
    // set keeps each name once.
    ForEachElement(rows, [&](const ElementData& element) {
        if (element.IsSameElementType(ElementType::Ice)) add("Ice");
        else if (element.IsSameElementType(ElementType::Board)) add("Board");
        else add(element.IsDoubleColor ? "Double" : Engine::EnumName(element.GetElementType()));
        add(Engine::EnumName(element.ObstacleType));
        add(Engine::EnumName(element.MonsterType));
        BuffType buff = element.BuffType;
        // Both directions of turning share one hint, and the buff ElfBomb is listed as
        // HintElfBombBuff.
        if (buff == BuffType::LeftRotate || buff == BuffType::RightRotate) add("Rotate");
        else add(buff == BuffType::ElfBomb ? "ElfBombBuff" : Engine::EnumName(buff));
    });
    // Taken out at the end, so that the steps above may add the names of absent obstacles and
    // plain bubbles without asking.
    for (const char* plain : {"HintNone", "HintColor"}) icons.erase(plain);
    return icons;
}

std::vector<std::string> BoardFaults(int level) {
    using enum PuzzleType;
    const Play::EventPieces::Pieces mostPieces = {Jigsaw, Unicorn, Miner, Miner, Miner, Flower};  // when all events run

    std::vector<std::string> faults;
    for (const auto& [id, hint] : Config::ConfElementHint::Data) {
        bool isNew = hint.ElementLevel == level;
        // Only the lines in view count. An element that waits further off does not make its
        // announcement true.
        if (isNew && !HintsFor(Config::ConfCommon::Get(0)->VisibleLines).contains(hint.Icon))
            faults.push_back(fmt::format("{} is announced as new here, and is not in sight", hint.Icon));
    }
    if (int count = CountHangingOnNothing()) faults.push_back(fmt::format("{} cells hang on nothing", count));
    if (HasPotWithoutPicture())
        faults.push_back("a turning paint pot needs a level of red, yellow, blue and green: it has no other pictures");
    // Fewer places than the six pieces asked for means that some piece found no cell.
    if (auto room = Play::EventPieces::Place(mostPieces).size(); room < mostPieces.size())
        faults.push_back(fmt::format("{} free cells beside bubbles, and the events' pieces need {}", room, mostPieces.size()));
    return faults;
}

}  // namespace Logic
