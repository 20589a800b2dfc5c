/*
 * Holds the state of one board element and keeps the parts of it that depend on each other in
 * step. Positions exist as column and row and as a hex, and each setter updates both. A cover or
 * creature is a type plus, for some, a record from a factory, so both are changed together through
 * the setters. Reset returns an element to the defaults of its kind for reuse, while Copy
 * duplicates another one including its pieces and children.
 */
#include "play/model/ElementData.h"

#include "play/model/ElementKinds.h"
#include "play/model/PlayDataFactory.h"

namespace Data::Play {

void ItemData::SetPos(int x, int y) {
    PosX = x;
    PosY = y;
    HexPos = Utils::Hex::VecToHex(x, y);
}

void ItemData::SetHexPos(Utils::Hex hex) {
    HexPos = hex;
    auto [column, row] = Utils::Hex::HexToVec(hex.X, hex.Y, hex.Z);
    PosX = column;
    PosY = row;
}

void ItemData::Copy(const ItemData& data) {
    PosX = data.PosX;
    PosY = data.PosY;
    HexPos = data.HexPos;
    IsDead = data.IsDead;
}

}  // namespace Data::Play

namespace Data::Play::Element {

namespace {

bool IsBoard(ElementType kind) {
    return kind == ElementType::Board || kind == ElementType::Board1 || kind == ElementType::Board2;
}

}  // namespace

ElementData::ElementData(ElementType kind) : ItemData(Play::ItemType::Element), ownType_(kind) { SetDefaults(); }

void ElementData::SetDefaults() {
    // Copy may have given the element another type, so a reset goes back to the one it was built
    // with. The flags below follow from that type and have to be set after it.
    type_ = ownType_;
    const Kind& kind = KindOf(type_);
    ElementState = kind.FirstState;
    CanDestroy = !kind.Is(Kind::Firm);
    CanPass = kind.Is(Kind::LetsShotsPass);
    LinkSelf = type_ == ElementType::BigPot;
}

void ElementData::Reset() {
    IsDead = false;
    Color = ItemColor::None;
    WaitType = WaitType::None;
    BuffType = BuffType::None;
    ObstacleType = ObstacleType::None;
    MonsterType = MonsterType::None;
    SubType = SubType::None;
    TagType = TagType::None;
    BirthRound = 0;
    LinkGroupId = SlimeGroupId = -1;
    IsDoubleColor = Forbid = GhostActive = InitGhost = IsMoving = false;
    // The creature's record is not asked to give its flags back, since CanPass and CanDestroy are
    // set anew from the kind and Forbid was cleared above.
    SetDefaults();

    Monster::MonsterDataFactory::Push(std::move(MonsterData));
    Obstacle::ObstacleDataFactory::Push(std::move(ObstacleData));
    // Children go back through the factory, whereas the pieces in Follow are only let go.
    for (const auto& child : Child) PlayDataFactory::PushElement(child);
    Child.Clear();
    Follow.Clear();
    ElementGroupId.Clear();
}

void ElementData::Copy(const ItemData& data) {
    ItemData::Copy(data);
    auto* other = dynamic_cast<const ElementData*>(&data);
    // Other item data shares only the position and IsDead, which are copied by now.
    if (!other) return;

    type_ = other->type_;
    Color = other->Color;
    ElementState = other->ElementState;
    WaitType = other->WaitType;
    BuffType = other->BuffType;
    ObstacleType = other->ObstacleType;
    MonsterType = other->MonsterType;
    SubType = other->SubType;
    TagType = other->TagType;
    BirthRound = other->BirthRound;
    LinkGroupId = other->LinkGroupId;
    LinkSelf = other->LinkSelf;
    SlimeGroupId = other->SlimeGroupId;
    IsDoubleColor = other->IsDoubleColor;
    CanDestroy = other->CanDestroy;
    CanPass = other->CanPass;
    Forbid = other->Forbid;
    GhostActive = other->GhostActive;
    InitGhost = other->InitGhost;
    ElementGroupId = other->ElementGroupId;

    // The type was copied above and decides which record is fetched. The record is a separate one,
    // so the copy and its source can change their creatures independently.
    MonsterData = other->MonsterData ? Monster::MonsterDataFactory::Pop(MonsterType) : nullptr;
    if (MonsterData) MonsterData->Copy(*other->MonsterData);
    ObstacleData = other->ObstacleData ? Obstacle::ObstacleDataFactory::Pop(ObstacleType) : nullptr;
    if (ObstacleData) ObstacleData->Copy(*other->ObstacleData);
    // Pieces and children are copied too, not shared. They are added without clearing first, so
    // the target should be new or reset.
    for (const auto& [key, piece] : other->Follow) AddFollow(PlayDataFactory::CopyElement(*piece));
    for (const auto& child : other->Child) AddChild(PlayDataFactory::CopyElement(*child));
}

bool ElementData::IsSameElementType(ElementType a, ElementType b) { return a == b || (IsBoard(a) && IsBoard(b)); }

bool ElementData::IsSameElementType(ElementType kind, bool checkChild) const {
    if (IsSameElementType(type_, kind)) return true;
    if (!checkChild) return false;
    // Only the direct children are looked at, not theirs.
    for (const auto& child : Child) {
        if (IsSameElementType(child->type_, kind)) return true;
    }
    return false;
}

bool ElementData::HasColor() const { return !GhostActive && KindOf(type_).Is(Kind::Colored); }

void ElementData::SetLinkSelfForPos(bool isTopRow) {
    LinkSelf = isTopRow || MonsterType == MonsterType::Lock || type_ == ElementType::BigPot;
}

void ElementData::SetSubType(Play::SubType subType) { SubType = subType; }

void ElementData::SetBuffType(Play::BuffType buffType) { BuffType = buffType; }

// Type and record change together here; setting ObstacleType alone would leave a record of the
// wrong kind or none.
void ElementData::SetObstacleType(Play::ObstacleType obstacleType) {
    Obstacle::ObstacleDataFactory::Push(std::move(ObstacleData));
    ObstacleData = Obstacle::ObstacleDataFactory::Pop(obstacleType);
    ObstacleType = obstacleType;
}

void ElementData::SetMonsterType(Play::MonsterType monsterType) {
    bool isLock = monsterType == MonsterType::Lock;
    // LinkSelf changes only when a lock comes or goes. A swap between two other creatures keeps
    // what SetLinkSelfForPos had set, for example for the top row.
    if (isLock != (MonsterType == MonsterType::Lock)) LinkSelf = isLock;

    // The creature that leaves gives back what it had changed.
    SetGhost(false);
    SetPufferFishActive(false);
    Monster::MonsterDataFactory::Push(std::move(MonsterData));
    MonsterData = Monster::MonsterDataFactory::Pop(monsterType);
    // Save has to follow the two calls that end the old creature's effect; otherwise the new
    // record would remember overridden flags as the element's own.
    if (MonsterData) MonsterData->Save(*this);
    MonsterType = monsterType;
}

void ElementData::SetGhost(bool active) {
    // The record saves the flags on each activation, so a repeated one must not reach it.
    if (GhostActive == active) return;
    GhostActive = active;
    if (auto* ghost = dynamic_cast<Monster::GhostMonsterData*>(MonsterData.Get())) ghost->GhostActive(active, *this);
}

void ElementData::SetPufferFishActive(bool active) {
    if (auto* fish = dynamic_cast<Monster::PufferFishMonsterData*>(MonsterData.Get())) {
        fish->PufferFishActive(active, *this);
    }
}

void ElementData::AddFollow(::Pool::Ref<ElementData> piece) {
    // The key is taken in a statement of its own, because within one call the piece might be moved
    // away before its position is read.
    std::int64_t key = piece->HexPos.GetKey();
    Follow.Set(key, std::move(piece));
}

bool ElementData::HasEffectAfterEliminate() const {
    return BuffType == BuffType::Elf || BuffType == BuffType::ElfBomb || MonsterType == MonsterType::RandomPaint;
}

EliminateResult ElementData::CheckEliminateForBuff() const {
    // Slime is asked first, so an element with both slime and a cover reports the slime.
    if (MonsterType == MonsterType::Slime) return EliminateResult::CoverSlime;
    if (ObstacleType == ObstacleType::Cover) return EliminateResult::CoverObstacleType;
    if (ObstacleType == ObstacleType::Cover2) return EliminateResult::CoverObstacleType2;
    return EliminateResult::Eliminate;
}

bool ElementData::CanFallEffect(bool isGameEnd) const {
    if (isGameEnd) return type_ == ElementType::Puzzle;
    return MonsterType == MonsterType::Devil || MonsterType == MonsterType::RandomPaint || NeedDealEffect();
}

bool ElementData::NeedDealEffect() const {
    return type_ == ElementType::SevenCellCoin || type_ == ElementType::ScholarSheep || type_ == ElementType::Puzzle;
}

void ElementData::CloneToColor(const ElementData& clone) {
    // Ghosts and puffer fish come and go by turns, counted from the round of birth.
    bool isOutOfStep = (clone.BirthRound - BirthRound) % 2 != 0;
    // Comparing with != flips the value when the births are an odd number of rounds apart. A clone
    // source born in round 7 and an element born in round 4 differ by 3, so the initial state is
    // reversed; a negative difference works as well.
    InitGhost = clone.InitGhost != isOutOfStep;
    SubType = clone.SubType;
    SetBuffType(clone.BuffType);
    // The creature has to be set before its state, since SetGhost and SetPufferFishActive act
    // through the record fetched here.
    SetMonsterType(clone.MonsterType);
    SetGhost(clone.GhostActive);
    if (auto* fish = dynamic_cast<const Monster::PufferFishMonsterData*>(clone.MonsterData.Get())) {
        static_cast<Monster::PufferFishMonsterData&>(*MonsterData).InitOpen = fish->InitOpen != isOutOfStep;
        SetPufferFishActive(fish->Opening);
    }
    SetObstacleType(clone.ObstacleType);
    // Comes after SetMonsterType, which may have changed LinkSelf on the way.
    LinkSelf = clone.LinkSelf;
}

// The key is that of the piece's hex position, as used by AddFollow.
ElementData* BigElementData::GetLittleData(std::int64_t key) const { return Follow.Get(key); }

}  // namespace Data::Play::Element
