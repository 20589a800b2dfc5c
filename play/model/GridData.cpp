/*
 * Keeps the elements of a hexagonal board twice, in ordered rows for walking and in a flat array
 * for quick lookup, and maintains colour groups, link clusters and slime groups over them. Adding
 * fills both stores and, outside of setup, joins colour groups; removing empties them and parks
 * the element until RecycleRemoved. A removal does not split what is left: PlayManager::ReGroup
 * does this for colours, while clusters and slime are rebuilt by their update methods. The lists
 * of special elements are separate and need UpdateAfterAddElement and UpdateBeforeEliminate.
 */
#include "play/model/GridData.h"

#include <algorithm>

#include "core/log/Log.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/PlayDefine.h"
#include "play/model/PlayManager.h"
#include "play/view/PlayViewDefine.h"

namespace Data::Play::Grid {

using Logic::Play::PlayDefine;
using Logic::Play::PlayManager;
using Utils::Hex;

namespace {

// The key of a position that is off the board.
constexpr std::int64_t NoCell = -1;

// One reason is enough: the buff, the kind of element or the creature on it.
bool ActsAtRoundEnd(const ElementData& element) {
    switch (element.BuffType) {
        case BuffType::LeftRotate:
        case BuffType::RightRotate:
        case BuffType::Random: return true;
        default: break;
    }
    return element.GetElementType() == ElementType::SmokeBar || element.MonsterType == MonsterType::PufferFish ||
           element.MonsterType == MonsterType::Ghost;
}

// Calls enter with every list and set of the board in which the element belongs.
template <class Enter>
void ForEachRegistry(GridData& grid, const ElementData& element, Enter enter) {
    // An element can enter several registries: a frog with a spider on it goes into FrogRararas
    // and SpiderRararas. Adding and removing share these rules, so they cannot drift apart, but
    // both go by the element's present state. Code that changes a creature or buff in play must
    // move the entry itself.
    if (element.MonsterType == MonsterType::Lock) enter(grid.LockRararas);
    switch (element.GetElementType()) {
        case ElementType::PacMan: enter(grid.PacRararas); break;
        case ElementType::RainBow:
        case ElementType::Mirror: enter(grid.Rainbows); break;
        case ElementType::Gear: enter(grid.GearRararas); break;
        case ElementType::Frog: enter(grid.FrogRararas); break;
        case ElementType::Peacock: enter(grid.PeacockRararas); break;
        default: break;
    }
    if (element.MonsterType == MonsterType::Spider) enter(grid.SpiderRararas);
    if (element.MonsterType == MonsterType::Slime) enter(grid.SlimeRararas);
    if (ActsAtRoundEnd(element)) enter(grid.RoundEndElements);
}

bool IsOrCarries(const ElementData& element, std::initializer_list<ElementType> kinds) {
    return std::any_of(kinds.begin(), kinds.end(), [&](ElementType kind) { return element.IsSameElementType(kind, true); });
}

bool HidesLetter(const ElementData& element) {
    auto* smoke = dynamic_cast<const Obstacle::SmokeData*>(element.ObstacleData.Get());
    return smoke && smoke->HasWord();
}

bool IsGoal(const ElementData& element) { return Element::KindOf(element.GetElementType()).Is(Element::Kind::Goal); }

bool IsGoalItem(const ElementData& element, Game::GamePlayMode mode) {
    auto* ice = dynamic_cast<const Element::IceData*>(&element);
    // Ice is looked through by one layer, so a pot frozen in ice counts as a pot.
    const ElementData* frozen = ice ? ice->Data.Get() : nullptr;
    auto isAny = [&](std::initializer_list<ElementType> kinds) {
        return IsOrCarries(element, kinds) || (frozen && IsOrCarries(*frozen, kinds));
    };
    switch (mode) {
        case Game::GamePlayMode::Word: return isAny({ElementType::ScholarSheep}) || HidesLetter(element);
        case Game::GamePlayMode::SavePot: return isAny({ElementType::Pot, ElementType::BigPot});
        default: return IsGoal(element) || (frozen && IsGoal(*frozen));  // not what a frog has swallowed
    }
}

// Frogs and ice do not keep a normal level from being won, a coin of seven cells does.
bool KeepsLevelOpen(const ElementData& element, Game::GamePlayMode mode) {
    if (mode == Game::GamePlayMode::Word || mode == Game::GamePlayMode::SavePot) return IsGoalItem(element, mode);
    return IsGoal(element) || element.GetElementType() == ElementType::SevenCellCoin;
}

// A big element is surrounded by the neighbours of all its pieces. The same cell can come up
// several times, and the element's own cells come up too, so visitors must cope with both.
template <class Visit>
void ForEachCellBeside(const ElementData& element, Visit visit) {
    if (!element.IsBigElement()) {
        for (Hex cell : element.HexPos.GetNeighbor()) visit(cell);
        return;
    }
    for (const auto& [key, piece] : element.Follow) {
        for (Hex cell : piece->HexPos.GetNeighbor()) visit(cell);
    }
}

// Colour groups store their members by rows and so need a loop of their own. For them this
// overload is preferred to the template below.
void MoveMembers(ElementGroupData& from, ElementGroupData& to) {
    for (const auto& row : from.GetElements()) {
        for (const auto& [cell, element] : row.Elements) to.AddCell(*element);
    }
}

template <class Group>
void MoveMembers(Group& from, Group& to) {
    for (const auto& [cell, element] : from.GetElements()) to.AddCell(*element);
}

// Two neighbours belong together. The smaller group goes into the larger one, the
// first into the second when they are of one size.
template <class Group, class Create>
void Join(Groups<Group>& groups, Group* group1, ElementData& element1, Group* group2, ElementData& element2, Create create) {
    if (group1 && group2) {
        if (group1 == group2) return;
        // With 5 members in the first and 2 in the second, the two are swapped, and only 2 members
        // have to move.
        if (group2->GetCount() < group1->GetCount()) std::swap(group1, group2);
        MoveMembers(*group1, *group2);
        // The emptied group goes last, because its member list is walked during the move.
        groups.Clear(group1->Id);
    } else if (group1) {
        group1->AddCell(element2);
    } else if (group2) {
        group2->AddCell(element1);
    } else {
        // The create function has already put the first element in, so only the second is missing.
        Group& group = create(element1);
        group.AddCell(element2);
    }
}

// Joins the element to the group of every neighbour that has one, or starts a new one.
template <class Group>
void JoinNeighbors(const GridData& grid, Groups<Group>& groups, ElementData& element, int ElementData::*memberId) {
    auto create = [&](ElementData& first) -> Group& {
        Group& group = groups.Create();
        group.AddCell(first);
        return group;
    };
    ForEachCellBeside(element, [&](Hex cell) {
        ElementData* other = grid.ElementAt(cell);
        // The ghost is not in the cell array, so it is looked for only where the array has
        // nothing.
        if (!other && grid.GhostElementData && grid.GhostElementData->HexPos == cell) other = grid.GhostElementData;
        if (!other || other == &element || other->*memberId == -1) return;
        if (other->*memberId == element.*memberId) return;
        // Ids are read anew for each cell, because an earlier Join may have moved the element into
        // another group.
        Join(groups, groups.Get(element.*memberId), element, groups.Get(other->*memberId), *other, create);
    });
    if (element.*memberId == -1) create(element);
}

}  // namespace

// --- the board

void GridData::Reload() {
    // The elements are only parked in left_, so pointers to them hold until RecycleRemoved.
    for (auto& [z, row] : rows_) {
        for (auto& [key, element] : row) left_.push_back(element);
    }
    rows_.Clear();
    cells_.assign(static_cast<std::size_t>(XSpan) * YSpan, nullptr);
    firstRow_ = 0;
    CurMinLine = MinLine = 0;
    MaxLine = YSpan - 1;
    CellGroup.ClearAll();
    LinkCellGroup.ClearAll();
}

void GridData::StartGame(int xSpan, int ySpan, bool isLarge) {
    // Reload still works with the old spans, so the cells are sized again once the new ones are
    // known.
    Reload();
    XSpan = xSpan;
    // A board that is not large gets one more row and starts at row 1: a ySpan of 9 gives rows 0
    // to 9 with MinLine 1 and MaxLine 9. A large one of 9 uses rows 0 to 8.
    YSpan = isLarge ? ySpan : ySpan + 1;
    MinLine = isLarge ? 0 : 1;
    MaxLine = YSpan - 1;
    cells_.assign(static_cast<std::size_t>(XSpan) * YSpan, nullptr);

    for (ElementSet* set :
         {&GearRararas, &PacRararas, &FrogRararas, &SlimeRararas, &SpiderRararas, &PeacockRararas, &RoundEndElements}) {
        set->Clear();
    }
    for (ElementList* list : {&ListEffect, &FallEffectElements, &Rainbows, &LockRararas}) list->clear();
    BlackHoleTarget = GhostElementData = nullptr;
}

// Gives the parked elements back to the factory. Call it when nothing uses elements that were
// removed since the last time.
void GridData::RecycleRemoved() {
    for (ElementRef& element : left_) PlayDataFactory::PushElement(std::move(element));
    left_.clear();
}

// --- cells

std::int64_t GridData::GetCellKeyAt(int x, int y, bool ignoreDown) const {
    // Odd rows are one cell shorter: with an XSpan of 11, row 0 has columns 0 to 10 and row 1 has
    // 0 to 9. Downwards one row below the window is allowed, or any depth with ignoreDown, so y
    // may be negative.
    bool isCell = x >= 0 && x < XSpan - (y & 1) && y < YSpan && (ignoreDown || y >= CurMinLine - 1);
    return isCell ? Hex::VecToHex(x, y).GetKey() : NoCell;
}

std::int64_t GridData::GetHexCellKeyAt(int x, int y, int z, bool ignoreDown) const {
    auto [column, row] = Hex::HexToVec(x, y, z);
    return GetCellKeyAt(column, row, ignoreDown);
}

ElementData* GridData::ElementAt(int x, int y) const {
    // A row below firstRow_ gives a negative offset, which wraps to a huge unsigned index and
    // fails the size test. The column needs its own test: column 11 of an 11 wide board would
    // otherwise land in the next row.
    std::size_t index = static_cast<std::size_t>(y - firstRow_) * XSpan + x;
    return x >= 0 && x < XSpan && index < cells_.size() ? cells_[index] : nullptr;
}

// Returns a slot for writing, with no check of the upper bounds, so the position must have passed
// GetCellKeyAt. Growing from firstRow_ 0 to -2 with 11 columns puts 22 empty slots in front, and
// firstRow_ moves along so that old positions still find their slots. The next growth makes the
// returned reference invalid.
ElementData*& GridData::CellAt(int x, int y) {
    if (y < firstRow_) {  // the board grows downwards
        cells_.insert(cells_.begin(), static_cast<std::size_t>(firstRow_ - y) * XSpan, nullptr);
        firstRow_ = y;
    }
    return cells_[static_cast<std::size_t>(y - firstRow_) * XSpan + x];
}

// An element in the cell hides a ghost at the same place.
ElementData* GridData::GetCellElement(std::int64_t key, bool onlyGrid) const {
    if (IsCellKeyNull(key)) return nullptr;
    Hex cell = Hex::GetHexByKey(key);
    if (ElementData* element = ElementAt(cell)) return element;
    bool isGhost = !onlyGrid && GhostElementData && GhostElementData->HexPos == cell;
    return isGhost ? GhostElementData.Get() : nullptr;
}

// The list is a copy, so a caller can remove elements from the row while walking it.
ElementList GridData::GetElements(int z) const {
    ElementList elements;
    if (const GridRow* row = GetElementsDict(z)) {
        elements.reserve(row->Count());
        for (const auto& [key, element] : *row) elements.push_back(element);
    }
    return elements;
}

const GridRow* GridData::GetElementsDict(int z) const { return rows_.Find(z); }

ElementList GridData::GetDestroyElements(int minZ, int maxZ, bool needCanDestroy) const {
    ElementList elements;
    elements.reserve(32);
    for (int z = minZ; z <= maxZ; ++z) {
        const GridRow* row = GetElementsDict(z);
        if (!row) continue;
        for (const auto& [key, element] : *row) {
            // Armed elements are left out whatever needCanDestroy says.
            if (!element->CanEffect() && (element->CanDestroy || !needCanDestroy)) elements.push_back(element);
        }
    }
    return elements;
}

// With 10 visible rows and CurMinLine 3, row 12 is the last one in view and row 13 is out.
bool GridData::IsOutOfVisible(Hex hex) const { return hex.Z > CurMinLine + PlayDefine::MaxLineVisible - 1; }

// --- adding, removing, moving

bool GridData::AddAt(ElementData& element, std::int64_t key, bool init) {
    auto [x, y] = element.Pos();
    rows_[y].Set(key, &element);
    CellAt(x, y) = &element;
    MinLine = std::min(MinLine, y);
    // During setup no groups are formed; UpdateGroup can build them in one go when the board is
    // filled.
    if (!init) DealGroup(element, false);
    return true;
}

bool GridData::AddElement(ElementData& element, int x, int y, bool init) {
    std::int64_t key = GetCellKeyAt(x, y, false);
    if (IsCellKeyNull(key) || HasCellElement(key)) {
        Log::D::Error("{0}, {1}有element了已经", x, y);
        return false;
    }
    // The position changes only after the checks, so a refused element keeps its old one.
    element.SetPos(x, y);
    return AddAt(element, key, init);
}

bool GridData::AddElement(ElementData& element, int x, int y, int z, bool init, bool log, bool ignoreDown) {
    std::int64_t key = GetHexCellKeyAt(x, y, z, ignoreDown);
    if (IsCellKeyNull(key) || HasCellElement(key)) {
        if (log) Log::D::Error("{0}, {1}, {2}有element了已经", x, y, z);
        return false;
    }
    element.SetHexPos(x, y, z);
    return AddAt(element, key, init);
}

bool GridData::AddElement(ElementData& element, bool init) {
    auto [x, y, z] = element.HexPos;
    // The inner call stays silent, because the failure is reported below with this overload's own
    // message.
    bool isAdded = AddElement(element, x, y, z, init, false, true);
    if (!isAdded) Log::D::Error("{0}, {1},{2}有element了已经", x, y, z);
    return isAdded;
}

// Puts one cell of a big element on the board. The host stands in all cells of its pieces and
// keeps the pieces in Follow. The result is the host if this piece started a new one, and null if
// it joined another or the cell was refused. Only neighbouring cells are searched, so each further
// piece should touch one that is already placed.
Element::BigElementData* GridData::AddPiece(Element::BigElementData& piece, int x, int y) {
    piece.SetPos(x, y);
    piece.SetMonsterType(MonsterType::None);  // creatures come and go, fly and paint by single cells
    for (Hex cell : piece.HexPos.GetNeighbor()) {
        auto* host = dynamic_cast<Element::BigElementData*>(ElementAt(cell));
        if (!host || !piece.CanJoin(*host)) continue;
        host->AddFollow(&piece);
        AddElement(*host, x, y, true);
        return nullptr;
    }
    ElementRef host = PlayDataFactory::CopyElement(piece);
    host->AddFollow(&piece);
    if (!AddElement(*host, x, y, true)) return nullptr;
    // The board holds a reference by now, so the pointer outlives the local one.
    return static_cast<Element::BigElementData*>(host.Get());
}

// Empties the cell if the element, or a big one of which it is the piece there, stands in it.
bool GridData::TakeOut(const ElementData& element, Hex cell) {
    ElementData* there = ElementAt(cell);
    std::int64_t key = cell.GetKey();
    // Someone else may have taken the cell in the meantime and must stay.
    if (!there || (there != &element && there->Follow.Get(key) != &element)) return false;
    // Parked before the row lets go of its reference, so the element is not released while it is
    // still in use here.
    left_.push_back(there);
    rows_.Find(cell.Z)->Remove(key);
    // Turns the hex position back into a column: X 2 in row 3 is column 2 + 1 = 3.
    CellAt(cell.X + (cell.Z >> 1), cell.Z) = nullptr;
    return true;
}

// Takes an element out of its cells and colour groups, for a big one with all its pieces. The link
// cluster is not touched; callers use RemoveLinkCell for it. Members left in a colour group stay
// together even if they no longer touch, until ReGroup runs.
void GridData::RemoveElement(ElementData& element) {
    bool wasThere = TakeOut(element, element.HexPos);
    // A falling element has already left its cell, and the ghost may never have had one, so
    // neither is reported.
    if (!wasThere && !element.CanFallEffect(false) && &element != GhostElementData) {
        Log::D::Error("无法移除没有的球");
    }
    LeaveGroups(element);
    for (const auto& [key, piece] : element.Follow) {
        TakeOut(element, piece->HexPos);
        LeaveGroups(*piece);
    }
    UpdateMinLine();
    if (&element == GhostElementData) GhostElementData = nullptr;
}

void GridData::LeaveGroups(ElementData& element) {
    for (const auto& [color, id] : element.ElementGroupId) {
        ElementGroupData* group = GetCellGroup(id);
        // The group may be gone already, for example when a piece before this one was its last
        // member.
        if (!group) continue;
        group->RemoveCell(element);
        if (group->GetCount() == 0) ClearCellGroup(group->Id);
    }
}

// Only raises the line, past empty rows and at most to MaxLine: with rows 2 and 3 empty and row 4
// filled it goes from 2 to 4. AddAt lowers it again.
void GridData::UpdateMinLine() {
    for (; MinLine < MaxLine; ++MinLine) {
        const GridRow* row = GetElementsDict(MinLine);
        if (row && !row->IsEmpty()) return;
    }
}

// Starts with the highest row and skips rows that do not exist. The visitor must not add or remove
// elements, as the rows are being walked.
template <class Visit>
void GridData::ForEachDownwards(int from, Visit visit) const {
    for (int z = from; z >= MinLine; --z) {
        const GridRow* row = GetElementsDict(z);
        if (!row) continue;
        for (const auto& [key, element] : *row) visit(*element);
    }
}

void GridData::MoveElement(ElementData& element, Hex hex) {
    Engine::OrderedMap<ElementRef, Hex> moves;
    moves.Set(&element, hex);
    MoveElement(moves);
}

void GridData::MoveElement(const Engine::OrderedMap<ElementRef, Hex>& moves) {
    ElementList elements;
    for (const auto& [element, hex] : moves) elements.push_back(element);
    // Taken before the removal, while the elements are still in their groups.
    auto ids = PlayManager::GetCellGroupIds(elements);
    // All elements leave before the first one is placed, so two of them can trade cells in one
    // call.
    for (const ElementRef& element : elements) {
        RemoveLinkCell(*element);
        RemoveElement(*element);
    }
    PlayManager::ReGroup(ids);  // what they leave behind may fall apart

    for (const auto& [element, hex] : moves) {
        // Remembered for the way back, since a successful AddElement overwrites the position.
        Hex from = element->HexPos;
        if (!AddElement(*element, hex.X, hex.Y, hex.Z, false, true, true)) {
            Log::D::Error("移动元素失败，退回原位");
            AddElement(*element, from.X, from.Y, from.Z, false, true, true);
        }
        // Whether an element holds itself depends on its row, so this is set for the row where it
        // ended up.
        element->SetLinkSelfForPos(IsLinkSelfCell(element->PosY));
    }
}

void GridData::UpdateAfterAddElement(ElementData& element) {
    ForEachRegistry(*this, element, [&](auto& registry) {
        // Lists have push_back and sets have Add, and the branch is chosen at compile time. Lists
        // take duplicates, so call this once for each element that enters the board.
        if constexpr (requires { registry.push_back(&element); }) {
            registry.push_back(&element);
        } else {
            registry.Add(&element);
        }
    });
}

// Must run before the kind, creature or buff of the element changes, or the wrong registries are
// searched. An entry that is missing is passed over.
void GridData::UpdateBeforeEliminate(ElementData& element) {
    ForEachRegistry(*this, element, [&](auto& registry) {
        if constexpr (requires { registry.push_back(&element); }) {
            auto place = std::find(registry.begin(), registry.end(), &element);
            if (place != registry.end()) registry.erase(place);
        } else {
            registry.Remove(&element);
        }
    });
}

void GridData::AddEffectElement(ElementData& element) {
    if (element.CanEffect() || element.CanOpenEffectNearby()) ListEffect.push_back(&element);
}

// --- the window

bool GridData::NeedMove() const {
    if (CurMinLine == MinLine) return false;
    int visible = PlayDefine::MaxLineVisible;
    int offset = View::Play::PlayViewDefine::GetMoveGridOffset();
    int highest = MaxLine + offset - visible;  // the view goes no higher
    if (CurMinLine < MinLine) return CurMinLine <= highest;
    if (MaxLine >= visible) return MinLine <= highest;
    return highest - MinLine + 1 >= 0 || MinLine < offset;
}

void GridData::UpdateMin() {
    for (int z = MinLine; z <= MaxLine; ++z) {
        const GridRow* row = GetElementsDict(z);
        if (!row || row->IsEmpty()) continue;
        MinLine = z;
        // A board lower than the window is aligned with its top row: with MaxLine 8 and 12 visible
        // rows the window starts at 8 - 12 + 1 = -3. An empty board never gets here and keeps both
        // lines.
        CurMinLine = MaxLine < PlayDefine::MaxLineVisible ? MaxLine - PlayDefine::MaxLineVisible + 1 : MinLine;
        return;
    }
}

// --- colours

void GridData::UpdateColorCount() {
    ColorNum.Clear();
    // Counts only what the window shows when it starts at MinLine, not at CurMinLine.
    for (int z = MinLine; z < MinLine + PlayDefine::MaxLineVisible; ++z) {
        const GridRow* row = GetElementsDict(z);
        if (!row) continue;
        for (const auto& [key, element] : *row) {
            if (element->GetElementType() != ElementType::Color) continue;
            // An element of two colours counts once for each of them.
            for (ItemColor color : PlayDataDefine::GetColors(element->Color)) ++ColorNum[color];
        }
    }
}

// Reflects the last UpdateColorCount. The vector is reused, so the reference shows new contents
// after the next call.
const std::vector<ItemColor>& GridData::GetHasColors() {
    hasColors_.clear();
    for (const auto& [color, count] : ColorNum) {
        if (count > 0) hasColors_.push_back(color);
    }
    return hasColors_;
}

void GridData::RefreshRainbow(ItemColor color, bool force) {
    auto ids = PlayManager::GetCellGroupIds(Rainbows);
    int highest = MinLine + PlayDefine::MaxLineVisible - 1;
    for (const ElementRef& element : Rainbows) {
        // Without force, elements above the window keep their colour, and None changes nothing.
        if (force || (element->PosY <= highest && color != ItemColor::None)) element->Color = color;
    }
    // The old groups carry the old colours, so they are dissolved and dealt anew once the new
    // colour is set.
    PlayManager::ReGroup(ids);
}

void GridData::RefreshRainbowInNone() {
    for (const ElementRef& element : Rainbows) {
        // Mirrors share the list but keep their colour.
        if (element->GetElementType() == ElementType::RainBow) element->Color = ItemColor::None;
    }
    // The ids come from the groups joined earlier, not from the colour, so they can still be
    // gathered after the change.
    PlayManager::ReGroup(PlayManager::GetCellGroupIds(Rainbows));
}

// --- goals

int GridData::GetGoalCount(Game::GamePlayMode mode) const {
    int count = 0;
    for (const auto& [z, row] : rows_) {
        for (const auto& [key, element] : row) {
            bool isFirstCell = key == element->HexPos.GetKey();  // a big element is one item
            if (isFirstCell && IsGoalItem(*element, mode)) ++count;
        }
    }
    return count;
}

bool GridData::IsGoalClear(Game::GamePlayMode mode) const {
    for (const auto& [z, row] : rows_) {
        for (const auto& [key, element] : row) {
            // One hit settles the answer, so the repeated cells of a big element need no special
            // care here.
            if (KeepsLevelOpen(*element, mode)) return false;
        }
    }
    return true;
}

int GridData::GetCoinCount() const {
    int coins = 0;
    for (const auto& [z, row] : rows_) {
        for (const auto& [key, element] : row) {
            if (auto* coin = dynamic_cast<const Element::CoinData*>(element.Get())) coins += coin->Coin;
        }
    }
    return coins;
}

// --- colour groups

void GridData::DealGroup(ElementData& element, bool ignoreDown) {
    auto create = [&](ElementData& first, ItemColor color) -> ElementGroupData& {
        ElementGroupData& group = CellGroup.Create();
        group.Type = color;
        group.AddCell(first);
        return group;
    };

    if (element.HasColor() && !element.Forbid) {
        for (Hex cell : element.HexPos.GetNeighbor()) {
            ElementData* other = ElementAt(cell);
            if (!other || !other->HasGroupId() || !other->HasColor() || other->Forbid) continue;
            // Rows more than one below the window take no part unless ignoreDown is set.
            if (!ignoreDown && cell.Z < CurMinLine - 1) continue;
            for (ItemColor color : PlayDataDefine::GetSameColor(element.Color, other->Color)) {
                // Both ids are looked up for each colour and neighbour, because the Join before
                // may have merged groups.
                Join(CellGroup, GetCellGroup(element.GetEliminateGroupId(color)), element,
                     GetCellGroup(other->GetEliminateGroupId(color)), *other,
                     [&](ElementData& first) -> ElementGroupData& { return create(first, color); });
            }
        }
    }

    if (element.HasEnoughGroupId()) return;
    for (ItemColor color : PlayDataDefine::GetColors(element.Color)) {
        // Whatever colour found no partner starts a group of one, so later neighbours have
        // something to join.
        if (element.GetEliminateGroupId(color) == -1) create(element, color);
    }
    if (element.Color == ItemColor::None && element.HasColor()) create(element, ItemColor::None);
}

// Groups and ids are wiped together before dealing, since DealGroup reads a leftover id as
// membership.
void GridData::UpdateGroup() {
    CellGroup.ClearAll();
    for (const auto& [z, row] : rows_) {
        for (const auto& [key, element] : row) element->ClearEliminateGroupId();
    }
    ForEachDownwards(MaxLine, [this](ElementData& element) { DealGroup(element, false); });
}

// --- clusters

void GridData::RemoveLinkCell(ElementData& element) {
    LinkGroupData* cluster = GetLinkGroup(element.LinkGroupId);
    if (!cluster) return;
    cluster->RemoveCell(element);
    if (cluster->GetCount() == 0) ClearLinkGroup(cluster->Id);
}

// Always the whole board: a cluster cut below may leave a part of it above without a hold.
void GridData::UpdateLinkGroup() {
    LinkCellGroup.ClearAll();
    for (const auto& [z, row] : rows_) {
        for (const auto& [key, element] : row) {
            // JoinNeighbors needs -1 in all elements before the walk begins, so resetting and
            // joining are separate passes.
            element->LinkGroupId = -1;
            element->SetLinkSelfForPos(false);
        }
    }
    // Only elements in the highest row hold themselves.
    if (const GridRow* top = GetElementsDict(MaxLine)) {
        for (const auto& [key, element] : *top) element->SetLinkSelfForPos(true);
    }
    auto join = [this](ElementData& element) { JoinNeighbors(*this, LinkCellGroup, element, &ElementData::LinkGroupId); };
    if (GhostElementData) GhostElementData->LinkGroupId = -1;
    ForEachDownwards(MaxLine, join);
    // The ghost comes last: with its id at -1 the others skip it during the walk, and here it
    // joins those around it. If its cell is taken, it stays out.
    if (GhostElementData && !ElementAt(GhostElementData->HexPos)) join(*GhostElementData);
}

// --- slime

void GridData::UpdateSlimeGroup() {
    SlimeCellGroup.ClearAll();
    for (const auto& [z, row] : rows_) {
        for (const auto& [key, element] : row) element->SlimeGroupId = -1;
    }
    // Slime above the window is not grouped: with MinLine 3, 12 visible rows and MaxLine 20 the
    // walk starts at row 14. Other elements keep the id -1, so they never connect two slimes.
    ForEachDownwards(std::min(MinLine + PlayDefine::MaxLineVisible - 1, MaxLine), [this](ElementData& element) {
        if (element.MonsterType != MonsterType::Slime) return;
        JoinNeighbors(*this, SlimeCellGroup, element, &ElementData::SlimeGroupId);
    });
}

}  // namespace Data::Play::Grid
