/*
 * Recounts the board's bookkeeping from its cells and returns the first disagreement as a
 * sentence, or an empty string. Search floods over neighbouring cells to number the runs, and
 * CompareRuns holds those numbers against the ids kept in the elements. The colour group and
 * cluster checks both go through this pair, while places, registries and colour counts are
 * compared directly. Everything reads the single GridData instance, so the board must be set up
 * before an entry point is called.
 */
#include "tests/play/Recount.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <vector>

#include "play/model/BoardText.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDefine.h"

namespace PlayTest {

using namespace Data::Play;
using namespace Data::Play::Grid;
using Utils::Hex;

namespace {

using Elements = std::vector<ElementData*>;
using Parts = std::map<ElementData*, int>;  // element and the number of its run

GridData& Board() { return *GridData::Instance(); }

std::string Describe(const ElementData& element) {
    return fmt::format("{} in column {} of row {}", BoardText::WriteElement(element), element.PosX, element.PosY);
}

std::vector<Hex> CellsOf(const ElementData& element) {
    // A big element covers the cells of its Follow pieces, so its own HexPos counts only if a
    // piece lies there.
    if (!element.IsBigElement()) return {element.HexPos};
    std::vector<Hex> cells;
    for (const auto& [key, piece] : element.Follow) cells.push_back(piece->HexPos);
    return cells;
}

// A big element may be stored under several cells and would turn up once for each; looking through
// what is already collected keeps one entry.
Elements AllElements() {
    Elements all;
    for (const auto& [z, row] : Board().GridElems()) {
        for (const auto& [key, element] : row) {
            if (std::find(all.begin(), all.end(), element) == all.end()) all.push_back(element);
        }
    }
    return all;
}

// Numbers the runs of neighbours for which together answers yes, by plain search.
Parts Search(const Elements& elements, const std::function<bool(ElementData&, ElementData&)>& together) {
    Parts parts;
    int number = 0;
    for (ElementData* start : elements) {
        // Reached from an earlier start, so it has its number. A start itself is taken without
        // asking together, so one that goes with nothing becomes a run of one.
        if (parts.contains(start)) continue;
        Elements open{start};
        parts[start] = number;
        while (!open.empty()) {
            ElementData* element = open.back();
            open.pop_back();
            for (Hex cell : CellsOf(*element)) {
                for (Hex beside : cell.GetNeighbor()) {
                    ElementData* other = Board().GetCellElement(beside.GetKey(), false);
                    // An element gets its number before it is pushed, so it enters open once and
                    // the flood ends. The contains test also keeps a big element from finding
                    // itself through its own cells.
                    if (!other || parts.contains(other) || !together(*element, *other)) continue;
                    parts[other] = number;
                    open.push_back(other);
                }
            }
        }
        ++number;
    }
    return parts;
}

// Each run must have one id, and each id one run.
std::string CompareRuns(const Parts& parts, std::string_view what, const std::function<int(ElementData&)>& idOf) {
    // The two maps remember the first partner of each id and each run, and any later pair must
    // repeat it. With pairs (id 4, run 0) and (id 7, run 0), id 7 is new, but run 0 already has id
    // 4, so the second element is reported as apart from its neighbours.
    std::map<int, int> runOfId, idOfRun;
    for (auto [element, run] : parts) {
        int id = idOf(*element);
        if (id == -1) return fmt::format("{} is in no {}", Describe(*element), what);
        bool isNewId = runOfId.try_emplace(id, run).first->second == run;
        bool isNewRun = idOfRun.try_emplace(run, id).first->second == id;
        if (!isNewId) return fmt::format("{} is in a {} with something apart from it", Describe(*element), what);
        if (!isNewRun) return fmt::format("{} is not in the {} of its neighbours", Describe(*element), what);
    }
    return "";
}

std::string PlaceFault() {
    // Starts at the top, so a board without elements is expected to have MinLine equal to MaxLine.
    int lowest = Board().MaxLine;
    for (const auto& [z, row] : Board().GridElems()) {
        for (const auto& [key, element] : row) {
            Hex cell = Hex::GetHexByKey(key);
            auto cells = CellsOf(*element);
            // The cell decoded from the key must be one the element covers, and must lie in the
            // row that holds the key.
            bool isHere = std::find(cells.begin(), cells.end(), cell) != cells.end() && cell.Z == z;
            if (!isHere) return fmt::format("{} is stored in cell {}", Describe(*element), cell.ToString());
            if (Board().ElementAt(cell) != element) return fmt::format("{} cannot be looked up", Describe(*element));
            if (element->IsDead) return fmt::format("{} is dead", Describe(*element));
            lowest = std::min(lowest, z);
        }
    }
    if (Board().MinLine == lowest) return "";
    return fmt::format("the lowest row is {}, not {}", lowest, Board().MinLine);
}

std::string GroupFault() {
    Elements all = AllElements();
    for (int bit = 0; bit < 8; ++bit) {
        // One pass for each single-bit colour, 1 to 128. An element that matches several of them
        // takes part in several passes and needs a group id for each.
        auto color = static_cast<ItemColor>(1 << bit);
        Elements colored;
        for (ElementData* element : all) {
            if (element->HasColor() && PlayDataDefine::HasSameColor(element->Color, color)) colored.push_back(element);
        }
        // A forbidden element joins nobody here, but it is still in colored as a start. It
        // therefore forms a run of one, and must have a group id that no neighbour shares.
        auto together = [&](ElementData& a, ElementData& b) {
            return a.HasColor() && b.HasColor() && !a.Forbid && !b.Forbid && PlayDataDefine::HasSameColor(b.Color, color);
        };
        auto idOf = [&](ElementData& element) { return element.GetEliminateGroupId(color); };
        if (auto fault = CompareRuns(Search(colored, together), "colour group", idOf); !fault.empty()) return fault;
    }

    // The passes above ask only for colours an element matches. This walk starts from the ids
    // instead, and so also finds an id kept for a colour the element no longer has.
    std::size_t members = 0, ids = 0;
    for (ElementData* element : all) {
        for (const auto& [color, id] : element->ElementGroupId) {
            ++ids;
            ElementGroupData* group = Board().GetCellGroup(id);
            const CellElements* row = group && group->Type == color ? group->GetElements(element->PosY) : nullptr;
            bool isMember = row && row->Get(element->HexPos) == element;
            if (!isMember) return fmt::format("{} is not in its colour group {}", Describe(*element), id);
        }
    }
    // Each id counted above was found to have its place in a group. A larger sum of members, say 4
    // against 3 ids, means that a group holds an element which does not name it.
    for (const auto& [id, group] : Board().CellGroup) members += group->GetCount();
    return members == ids ? "" : "a colour group holds something that left it";
}

template <class Registry>
std::string RegistryFault(std::string_view name, const Registry& registry, const std::function<bool(ElementData&)>& belongs) {
    // Multisets, so that an element registered twice differs from one that is due once.
    std::multiset<ElementData*> held, due;
    for (const ElementRef& element : registry) {
        // The ghost element has no cell of its own to be checked against, so it must be skipped
        // before the lookup.
        if (element == Board().GhostElementData) continue;
        if (Board().ElementAt(element->HexPos) != element)
            return fmt::format("{} has left the board, but not {}", Describe(*element), name);
        held.insert(element.Get());
    }
    for (ElementData* element : AllElements()) {
        // Big elements are never due, so one found in a registry makes the two sides differ.
        if (!element->IsBigElement() && belongs(*element)) due.insert(element);
    }
    // Equality also catches surplus entries. Nothing due is missing when held is {a, a} and due is
    // {a}, so that case runs through the loop and gets the last message.
    if (held == due) return "";
    for (ElementData* element : due) {
        if (!held.contains(element)) return fmt::format("{} is missing from {}", Describe(*element), name);
    }
    return fmt::format("{} holds something twice, or something that does not belong there", name);
}

std::string RegistryFaults() {
    auto isKind = [](ElementType kind) { return [kind](ElementData& element) { return element.GetElementType() == kind; }; };
    auto carries = [](MonsterType type) { return [type](ElementData& element) { return element.MonsterType == type; }; };
    auto isRainbow = [](ElementData& element) {
        return element.GetElementType() == ElementType::RainBow || element.GetElementType() == ElementType::Mirror;
    };
    auto turns = [](ElementData& element) {
        // Relies on the order of BuffType: LeftRotate and whatever follows it count as rotating.
        bool rotates = element.BuffType >= BuffType::LeftRotate;
        bool switches = element.MonsterType == MonsterType::Ghost || element.MonsterType == MonsterType::PufferFish;
        return rotates || switches || element.GetElementType() == ElementType::SmokeBar;
    };
    GridData& grid = Board();
    // All the registries are compared before the loop begins; the order of the list only decides
    // which fault is reported.
    for (const std::string& fault : {
             RegistryFault("LockRararas", grid.LockRararas, carries(MonsterType::Lock)),
             RegistryFault("Rainbows", grid.Rainbows, isRainbow),
             RegistryFault("GearRararas", grid.GearRararas, isKind(ElementType::Gear)),
             RegistryFault("PacRararas", grid.PacRararas, isKind(ElementType::PacMan)),
             RegistryFault("FrogRararas", grid.FrogRararas, isKind(ElementType::Frog)),
             RegistryFault("PeacockRararas", grid.PeacockRararas, isKind(ElementType::Peacock)),
             RegistryFault("SlimeRararas", grid.SlimeRararas, carries(MonsterType::Slime)),
             RegistryFault("SpiderRararas", grid.SpiderRararas, carries(MonsterType::Spider)),
             RegistryFault("RoundEndElements", grid.RoundEndElements, turns),
         }) {
        if (!fault.empty()) return fault;
    }
    return "";
}

std::string ClusterFault() {
    Elements all = AllElements();
    // Any two neighbours belong together, whatever their colour, so each run is a connected piece
    // of the board.
    Parts parts = Search(all, [](ElementData&, ElementData&) { return true; });
    std::string fault = CompareRuns(parts, "cluster", [](ElementData& element) { return element.LinkGroupId; });
    if (!fault.empty()) return fault;
    for (ElementData* element : all) {
        auto* cluster = Board().GetLinkGroup(element->LinkGroupId);
        if (!cluster) return fmt::format("{} names a cluster that is gone", Describe(*element));
        // Checked on every cluster that an element names: after a turn, whatever has no hold
        // should have fallen.
        if (!cluster->HasFixedPoint()) return fmt::format("{} hangs from nothing", Describe(*element));
        if (cluster->GetElements().Get(element->HexPos) != element)
            return fmt::format("{} is not in its cluster", Describe(*element));
    }
    // The other direction: a cluster may still list an element whose cell is now empty or taken by
    // something else.
    for (const auto& [id, cluster] : Board().LinkCellGroup) {
        for (const auto& [cell, element] : cluster->GetElements()) {
            if (Board().GetCellElement(cell.GetKey(), false) != element)
                return fmt::format("{} has left its cell, but not its cluster", Describe(*element));
        }
    }
    return "";
}

std::string ColorFault() {
    std::map<ItemColor, int> counts;
    // Colours the board keeps a number for start at zero, so a number left over from bubbles that
    // are gone is compared too.
    for (const auto& [color, kept] : Board().ColorNum) counts[color] = 0;
    // The first row above the view; bubbles in it or higher do not count.
    int top = Board().MinLine + Logic::Play::PlayDefine::MaxLineVisible;
    for (ElementData* element : AllElements()) {
        if (element->GetElementType() != ElementType::Color || element->PosY >= top) continue;
        // A bubble of two colours adds one to each of them, so the counts may sum to more than the
        // bubbles in view.
        for (ItemColor color : PlayDataDefine::GetColors(element->Color)) ++counts[color];
    }
    for (auto [color, count] : counts) {
        int kept = Board().ColorNum.Get(color);
        if (kept != count)
            return fmt::format("{} bubbles of colour {} are in view, not {}", count, static_cast<int>(color), kept);
    }
    return "";
}

// Runs the checks in order and stops at the first fault, so a later check may build on what an
// earlier one has established.
std::string First(std::initializer_list<std::function<std::string()>> checks) {
    for (const auto& check : checks) {
        if (std::string fault = check(); !fault.empty()) return fault;
    }
    return "";
}

}  // namespace

// Places come first because the other two find elements through the same cell lookups.
std::string BoardFault() { return First({PlaceFault, GroupFault, RegistryFaults}); }

// Does not check places itself, so a caller that wants the whole picture asks BoardFault as well.
std::string TurnFault() { return First({ClusterFault, ColorFault}); }

}  // namespace PlayTest
