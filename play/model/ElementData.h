#pragma once

#include "core/pool/Pool.h"
#include "engine/base/OrderedMap.h"
#include "play/model/AttachmentData.h"
#include "play/model/Hex.h"
#include "play/model/PlayTypes.h"

namespace Data::Play {

// Something with a cell. PosX is the column, PosY the row; HexPos is the same
// cell in cube coordinates. Move it with SetPos or SetHexPos only.
class ItemData : public ::Pool::PoolInfo {
public:
    const Play::ItemType ItemType;
    int PosX = 0, PosY = 0;
    Utils::Hex HexPos;
    bool IsDead = false;  // the rules have removed it

    explicit ItemData(Play::ItemType type) : ItemType(type) {}
    Engine::IntPair Pos() const { return {PosX, PosY}; }
    void SetPos(int x, int y);
    void SetHexPos(Utils::Hex hex);
    void SetHexPos(int x, int y, int z) { SetHexPos({x, y, z}); }

    virtual void Copy(const ItemData& data);  // place and death, never the type
};

}  // namespace Data::Play

namespace Data::Play::Element {

// One bubble or special element on the board, in the launcher or in flight: its
// cell, kind, colour, flags and what it carries. It has no looks; the board view
// binds a view to it. Made by PlayDataFactory and shared: keep a Pool::Ref.
//
// Plain values are set directly. Where setting one changes more, there is a Set
// function: use it.
class ElementData : public ItemData {
public:
    ItemColor Color = ItemColor::None;  // a two-colour bubble carries two bits
    Play::ElementState ElementState = ElementState::None;
    Play::WaitType WaitType = WaitType::None;
    Play::BuffType BuffType = BuffType::None;              // SetBuffType
    Play::ObstacleType ObstacleType = ObstacleType::None;  // SetObstacleType
    Play::MonsterType MonsterType = MonsterType::None;     // SetMonsterType
    Play::SubType SubType = SubType::None;
    Play::TagType TagType = TagType::None;
    int BirthRound = 0;

    int LinkGroupId = -1;   // its cluster
    int SlimeGroupId = -1;  // its patch of slime
    bool LinkSelf = false;  // holds its cluster up: top row, lock creature, big pot

    bool IsDoubleColor = false;
    bool CanDestroy = true;    // effects may destroy it
    bool CanPass = false;      // shots pass through
    bool Forbid = false;       // stays out of its neighbours' colour groups
    bool GhostActive = false;  // a ghost hides it now; SetGhost
    bool InitGhost = false;    // ... and did so in its first round
    bool IsMoving = false;

    Engine::OrderedMap<ItemColor, int> ElementGroupId;                  // its colour group for each colour
    Engine::OrderedMap<std::int64_t, ::Pool::Ref<ElementData>> Follow;  // the pieces of a big element by cell key
    Engine::OrderedSet<::Pool::Ref<ElementData>> Child;                 // carried inside, such as what a frog has swallowed
    ::Pool::Ref<Obstacle::ObstacleData> ObstacleData;                   // of a smoke cover
    ::Pool::Ref<Monster::MonsterData> MonsterData;                      // of a ghost or puffer fish

    explicit ElementData(ElementType kind);

    // --- kind
    ElementType GetElementType() const { return type_; }
    // The three kinds of board count as one. With checkChild a child of the kind will do.
    bool IsSameElementType(ElementType kind, bool checkChild = false) const;
    static bool IsSameElementType(ElementType a, ElementType b);
    bool IsBigElement() const { return !Follow.IsEmpty(); }

    // --- colour groups
    bool HasColor() const;  // takes part in matching
    bool HasGroupId() const { return !ElementGroupId.IsEmpty(); }
    bool HasEnoughGroupId() const { return ElementGroupId.Count() >= (IsDoubleColor ? 2 : 1); }
    int GetEliminateGroupId(ItemColor color) const { return ElementGroupId.Get(color, -1); }
    void ClearEliminateGroupId() { ElementGroupId.Clear(); }
    void RemoveEliminateGroupId(ItemColor color) { ElementGroupId.Remove(color); }
    bool HasLinkGroupId() const { return LinkGroupId != -1; }  // these two for whoever looks at a board by hand
    bool HasSlimeGroupId() const { return SlimeGroupId != -1; }
    void SetLinkSelfForPos(bool isTopRow);  // locks and big pots hold themselves

    // --- what it carries
    virtual void SetSubType(Play::SubType subType);  // kinds read their direction, stage, colour or value from it
    virtual void SetBuffType(Play::BuffType buffType);
    void SetObstacleType(Play::ObstacleType obstacleType);
    void SetMonsterType(Play::MonsterType monsterType);
    void SetGhost(bool active);
    void SetPufferFishActive(bool active);
    void AddFollow(::Pool::Ref<ElementData> piece);
    void ClearFollow() { Follow.Clear(); }
    void AddChild(::Pool::Ref<ElementData> element) { Child.Add(element); }
    void ClearChild() { Child.Clear(); }
    bool HasChild() const { return !Child.IsEmpty(); }

    // --- what the rules ask
    bool CanEliminate() const { return ElementState == ElementState::CanEliminate; }
    bool CanOpenEffectInHit() const { return ElementState == ElementState::CanEffectInHit; }
    bool CanOpenEffectInEliminate() const { return ElementState == ElementState::CanEffectInEliminate; }
    bool CanEffect() const { return ElementState == ElementState::CanEffect; }
    bool CanOpenEffectNearby() const { return ElementState == ElementState::OnlyCanEffectNearby; }
    bool HasEffectAfterEliminate() const;           // for rules to come: something flies on when it has gone
    EliminateResult CheckEliminateForBuff() const;  // what a hit takes first: slime, a cover, or the element
    bool CanFallEffect(bool isGameEnd) const;
    bool NeedDealEffect() const;
    bool CanRemoveViewInEliminate() const { return MonsterType != MonsterType::RandomPaint; }
    bool CanEliminateByPaint() const { return type_ == ElementType::Painter || type_ == ElementType::Octopus; }

    // A clone bubble becomes this plain one, which keeps what the clone carried.
    void CloneToColor(const ElementData& clone);
    // Everything but the in-motion mark; pieces, children and records are copied too.
    void Copy(const ItemData& data) override;
    // As new. Children go back to the pool.
    virtual void Reset();

private:
    void SetDefaults();

    const ElementType ownType_;  // the kind of its class
    ElementType type_;           // a copy may stand for another kind
};

// An element of several cells. The grid stores one host in every cell it covers;
// the host's Follow holds a piece for each of these cells, its own included.
class BigElementData : public ElementData {
public:
    bool IsManyLittle = true;  // shown as one picture for each cell

    using ElementData::ElementData;
    ElementData* GetLittleData(std::int64_t key) const;  // the piece in that cell
    virtual bool CanJoin(const ElementData& other) const = 0;
    virtual void RefreshPos() = 0;  // once all pieces are there

protected:
    bool Covers(Utils::Hex cell) const { return Follow.Has(cell.GetKey()) || cell == HexPos; }
};

}  // namespace Data::Play::Element
