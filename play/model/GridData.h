#pragma once

#include <cstdint>
#include <vector>

#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "play/model/ElementData.h"
#include "play/model/GroupData.h"

namespace Data::Play::Grid {

using Element::ElementData;
using ElementRef = ::Pool::Ref<ElementData>;
using GridRow = Engine::OrderedMap<std::int64_t, ElementRef>;  // by cell key
using ElementList = std::vector<ElementRef>;
using ElementSet = Engine::OrderedSet<ElementRef>;

// The groups of one sort, by id. Dissolved ones are used again.
template <class Group>
class Groups {
public:
    Group* Get(int id) const { return groups_.Get(id); }
    int Count() const { return groups_.Count(); }
    auto begin() const { return groups_.begin(); }
    auto end() const { return groups_.end(); }

    Group& Create() {
        ::Pool::Ref<Group> group = pool_.Pop();
        if (!group) group = ::Pool::Make<Group>();
        group->Reload(nextId_);
        groups_.Set(nextId_++, group);
        return *group;
    }
    void Clear(int id) {
        ::Pool::Ref<Group> group = Get(id);
        if (!group) return;
        groups_.Remove(id);
        group->Reload(-1);
        pool_.Push(group);
    }
    void ClearAll() {  // ids start at 0 again
        for (auto& [id, group] : groups_) {
            group->Reload(-1);
            pool_.Push(group);
        }
        groups_.Clear();
        nextId_ = 0;
    }

private:
    Engine::OrderedMap<int, ::Pool::Ref<Group>> groups_;
    ::Pool::InfoPool<Group> pool_{4};
    int nextId_ = 0;
};

// The board of the level being played: the elements in their cells, the window of
// rows in play, the elements that act on their own between rounds, the work lists
// of a turn, and the groups of GroupData.h, kept up to date with every change.
//
// Row 0 is the lowest. Even rows have XSpan cells, odd rows one fewer. Walk
// orders are fixed by OrderedMap: rules draw random numbers while walking.
class GridData : public Utils::Singleton<GridData> {
public:
    int XSpan = 0;       // cells in an even row
    int YSpan = 0;       // rows
    int MinLine = 0;     // lowest row that holds an element
    int MaxLine = 0;     // top row; its elements hold up what hangs from them
    int CurMinLine = 0;  // lowest row in play; the scroll moves it towards MinLine

    Groups<ElementGroupData> CellGroup;
    Groups<LinkGroupData> LinkCellGroup;
    Groups<SlimeGroupData> SlimeCellGroup;
    Engine::OrderedMap<ItemColor, int> ColorNum;  // bubbles of each colour in view

    ElementList ListEffect;          // armed elements whose effect is due
    ElementList FallEffectElements;  // fallen elements whose fall effect is due
    ElementList Rainbows;            // rainbow and mirror bubbles
    ElementList LockRararas;         // carrying a lock creature
    ElementSet GearRararas, PacRararas, FrogRararas, SlimeRararas, SpiderRararas, PeacockRararas;
    ElementSet RoundEndElements;  // act at the end of a round
    ElementRef BlackHoleTarget;   // the bullet that landed beside a black hole
    ElementRef GhostElementData;  // a ghost that a landed shot covered: off the rows, yet still in its cell

    void Reload();
    // The lowest row is a long one when isLarge; otherwise an empty long row lies beneath it.
    void StartGame(int xSpan, int ySpan, bool isLarge);
    // What left the board stays as it was until the runner calls this before its next
    // step, so that a rule can go on with an element that it has just removed.
    void RecycleRemoved();

    // --- cell keys; -1 outside the board. Unless ignoreDown the row must not lie
    // more than one below the rows in play.
    static bool IsCellKeyNull(std::int64_t key) { return key == -1; }
    std::int64_t GetCellKeyAt(int x, int y, bool ignoreDown = false) const;
    std::int64_t GetHexCellKeyAt(int x, int y, int z, bool ignoreDown = false) const;

    // --- looking
    // With onlyGrid the covered ghost is not found.
    ElementData* GetCellElement(std::int64_t key, bool onlyGrid) const;
    bool HasCellElement(std::int64_t key) const { return GetCellElement(key, true); }
    ElementData* ElementAt(int x, int y) const;  // by column and row, outside the board too: the quick way
    ElementData* ElementAt(Utils::Hex hex) const { return ElementAt(hex.X + (hex.Z >> 1), hex.Z); }
    ElementList GetElements(int z) const;         // a copy of the row, safe to change the board with
    const GridRow* GetElementsDict(int z) const;  // the row itself, or none
    const Engine::OrderedMap<int, GridRow>& GridElems() const { return rows_; }
    ElementList GetDestroyElements(int minZ, int maxZ, bool needCanDestroy) const;
    bool IsOutOfVisible(Utils::Hex hex) const;
    bool IsOutOfVisible(const ElementData& element) const { return IsOutOfVisible(element.HexPos); }
    bool IsLinkSelfCell(int y) const { return y == YSpan - 1; }

    // --- changing. False when the cell is taken or outside. With init the colour groups
    // are left alone: whoever builds a board ends with UpdateGroup.
    bool AddElement(ElementData& element, int x, int y, bool init);
    bool AddElement(ElementData& element, int x, int y, int z, bool init, bool log, bool ignoreDown);
    bool AddElement(ElementData& element, bool init);
    // One cell of a big element: a piece of the one beside it, or the first of a new one,
    // which is returned: when the board is complete, call its RefreshPos. It carries no creature.
    Element::BigElementData* AddPiece(Element::BigElementData& piece, int x, int y);
    void RemoveElement(ElementData& element);
    // Keeps the colour groups; the next UpdateLinkGroup finds the clusters. Several move at
    // once, so that they may change places. Who cannot stand in the new cell stays.
    void MoveElement(ElementData& element, Utils::Hex hex);
    void MoveElement(const Engine::OrderedMap<ElementRef, Utils::Hex>& moves);
    // Enter and leave the lists and sets of elements above.
    void UpdateAfterAddElement(ElementData& element);
    void UpdateBeforeEliminate(ElementData& element);
    void AddEffectElement(ElementData& element);  // only when its effect is due

    // --- the window
    bool NeedMove() const;
    void UpdateMin();                                          // once, when the board is built
    int GetMoveLines() const { return MinLine - CurMinLine; }  // for tools: rows that the scroll still has to make good

    // --- colours
    void UpdateColorCount();
    const std::vector<ItemColor>& GetHasColors();      // always the same list, filled anew
    void RefreshRainbow(ItemColor color, bool force);  // rainbows and mirrors take the colour of the next shot
    void RefreshRainbowInNone();

    // --- goals
    int GetGoalCount(Game::GamePlayMode mode) const;
    bool IsGoalClear(Game::GamePlayMode mode) const;
    int GetCoinCount() const;

    // --- colour groups
    ElementGroupData* GetCellGroup(int id) const { return CellGroup.Get(id); }
    void ClearCellGroup(int id) { CellGroup.Clear(id); }
    void DealGroup(ElementData& element, bool ignoreDown);  // joins its neighbours' groups, makes those still missing
    void UpdateGroup();                                     // all of them anew
    // --- clusters
    LinkGroupData* GetLinkGroup(int id) const { return LinkCellGroup.Get(id); }
    void ClearLinkGroup(int id) { LinkCellGroup.Clear(id); }
    void RemoveLinkCell(ElementData& element);
    void UpdateLinkGroup();
    // --- patches of slime in view
    void UpdateSlimeGroup();

private:
    bool AddAt(ElementData& element, std::int64_t key, bool init);
    bool TakeOut(const ElementData& element, Utils::Hex cell);
    void LeaveGroups(ElementData& element);
    void UpdateMinLine();
    ElementData*& CellAt(int x, int y);
    template <class Visit>
    void ForEachDownwards(int from, Visit visit) const;  // row by row to the lowest

    Engine::OrderedMap<int, GridRow> rows_;
    std::vector<ElementData*> cells_;  // all cells of all rows from firstRow_ up
    int firstRow_ = 0;
    ElementList left_;  // removed since the last step
    std::vector<ItemColor> hasColors_;
};

}  // namespace Data::Play::Grid
