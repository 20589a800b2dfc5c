#pragma once

#include <span>

#include "play/model/ElementData.h"

// One class for each kind of element, with the state that the kind adds, and one row
// of Kinds. What a kind does when it is hit is in play/effects; here are its defaults,
// how it turns at the end of a round, and how the kinds of several cells are laid out.
namespace Data::Play::Element {

// What holds for every element of a kind.
struct Kind {
    enum Trait {
        None = 0,
        UsedUp = 1,        // its effect takes it off the board, and with it the bullet that set it off
        WorthHitting = 2,  // with a bullet of any colour: the aim is helped there
        Harmful = 4,       // owls paint over it first
        Firm = 8,          // effects cannot destroy it
        LetsShotsPass = 16,
        Goal = 32,    // must go before a level is won, unless that is about eggs or letters
        Colored = 64  // belongs to the groups of its colour
    };

    ElementType Type;
    ::Pool::Ref<ElementData> (*Make)(::Pool::TypePool<ElementData>* used);  // one of these again if there is one
    Play::ElementState FirstState;                                          // how a new one answers a hit
    int Traits = None;

    bool Is(Trait trait) const { return Traits & trait; }
};
// All of them, in the order of ElementType.
std::span<const Kind> Kinds();
const Kind& KindOf(ElementType type);  // one that cannot be made for a number that no kind has

// A kind without state of its own.
template <ElementType kind>
class PlainData final : public ElementData {
public:
    PlainData() : ElementData(kind) {}
};

using BoomData = PlainData<ElementType::Boom>;
using BlackData = PlainData<ElementType::Black>;
using CloneData = PlainData<ElementType::Clone>;
using SteelData = PlainData<ElementType::Steel>;
using RainbowData = PlainData<ElementType::RainBow>;
using CloudData = PlainData<ElementType::Cloud>;
using BlackHoleData = PlainData<ElementType::BlackHole>;
using HorLineData = PlainData<ElementType::HorLine>;
using BulletLaserBombData = PlainData<ElementType::BulletLaserBomb>;
using BulletBlackHoleBombData = PlainData<ElementType::BulletBlackHoleBomb>;
using BulletRainbowBombData = PlainData<ElementType::BulletRainbowBomb>;
using MirrorData = PlainData<ElementType::Mirror>;
using SameBombData = PlainData<ElementType::SameBomb>;
using HexBombData = PlainData<ElementType::HexBomb>;
using SmokeBarData = PlainData<ElementType::SmokeBar>;
using ScholarSheepData = PlainData<ElementType::ScholarSheep>;
using PeacockData = PlainData<ElementType::Peacock>;

// A kind with state names its fields once, in Take: a copy takes them from
// another of its class, a reset from a new one.
template <class Self, ElementType kind, class Base = ElementData>
class KindData : public Base {
public:
    KindData() : Base(kind) {}
    void Copy(const ItemData& data) override {
        Base::Copy(data);
        if (auto* same = dynamic_cast<const Self*>(&data)) static_cast<Self*>(this)->Take(*same);
    }
    void Reset() override {
        static const Self fresh;
        Base::Reset();
        static_cast<Self*>(this)->Take(fresh);
    }
};

class ColorData final : public KindData<ColorData, ElementType::Color> {
public:
    Play::RotateType RotateType = RotateType::None;

    bool IsRotate() const { return RotateType != RotateType::None; }
    void SetBuffType(Play::BuffType buffType) override;
    // Steps every colour of the bubble along the colours of the game.
    void RotateData(std::span<const ItemColor> colors);
    void Take(const ColorData& other) { RotateType = other.RotateType; }
};

class PainterData final : public KindData<PainterData, ElementType::Painter> {
public:
    Play::RotateType RotateType = RotateType::None;
    ItemColor PaintColor = ItemColor::None;
    int Range = 2;

    bool IsRotate() const { return RotateType != RotateType::None; }
    void SetSubType(Play::SubType subType) override;
    void SetBuffType(Play::BuffType buffType) override;
    void RotateData(std::span<const ItemColor> colors);
    void Take(const PainterData& other);
};

// An element with an arrow that turns at the end of the round when it carries a
// rotating buff: through the four upper directions, or through all six.
class TurningData : public ElementData {
public:
    Utils::HexDir Dir = Utils::HexDir::Left;
    Utils::HexDir LastDir = Utils::HexDir::Left;
    bool IsRotate = false;
    Play::RotateType RotateType = RotateType::None;

    using ElementData::ElementData;
    void SetDir(Utils::HexDir dir);
    void SetSubType(Play::SubType subType) override;
    void SetBuffType(Play::BuffType buffType) override;
    void RotateData();
    void Take(const TurningData& other);
};

class ArrowData final : public KindData<ArrowData, ElementType::Arrow, TurningData> {};
class PacManData final : public KindData<PacManData, ElementType::PacMan, TurningData> {};

// An element that fires along a direction: Dir is the one it takes now, InitDir
// the one that the level gives, None when it gives none.
class AimedData : public ElementData {
public:
    Utils::HexDir Dir = Utils::HexDir::None;
    Utils::HexDir InitDir = Utils::HexDir::None;

    using ElementData::ElementData;
    void Take(const AimedData& other);
};

class DirectChainData final : public KindData<DirectChainData, ElementType::DirectChain, AimedData> {
public:
    void SetSubType(Play::SubType subType) override;
};

class OctopusData final : public KindData<OctopusData, ElementType::Octopus, AimedData> {
public:
    ItemColor PaintColor = ItemColor::None;

    void SetSubType(Play::SubType subType) override;
    void Take(const OctopusData& other);
};

class RabbitData final : public KindData<RabbitData, ElementType::Rabbit, AimedData> {
public:
    ItemColor PaintColor = ItemColor::None;

    void Take(const RabbitData& other);
};

class GearData final : public KindData<GearData, ElementType::Gear> {
public:
    bool IsClockWise = false;

    void SetSubType(Play::SubType subType) override;
    void Take(const GearData& other) { IsClockWise = other.IsClockWise; }
};

class ChainBombData final : public KindData<ChainBombData, ElementType::ChainBomb> {
public:
    int ChainNum = 4;

    void Take(const ChainBombData& other) { ChainNum = other.ChainNum; }
};

class BulletChainBombData final : public KindData<BulletChainBombData, ElementType::BulletChainBomb> {
public:
    int ChainNum = 4;

    void Take(const BulletChainBombData& other) { ChainNum = other.ChainNum; }
};

class ElfBombData final : public KindData<ElfBombData, ElementType::ElfBomb> {
public:
    int ElfNum = 3;

    void Take(const ElfBombData& other) { ElfNum = other.ElfNum; }
};

class CoinData final : public KindData<CoinData, ElementType::Coin> {
public:
    int Coin = 1;  // what it is worth

    void SetSubType(Play::SubType subType) override;
    void Take(const CoinData& other) { Coin = other.Coin; }
};

class PotData final : public KindData<PotData, ElementType::Pot> {
public:
    int Range = 3;  // hits it stands before the one that breaks it

    void SetSubType(Play::SubType subType) override;
    void Take(const PotData& other) { Range = other.Range; }
};

class FrogData final : public KindData<FrogData, ElementType::Frog> {
public:
    bool NeedEat = true;

    void Take(const FrogData& other) { NeedEat = other.NeedEat; }
};

class PuzzleData final : public KindData<PuzzleData, ElementType::Puzzle> {
public:
    PuzzleType Puzzle = PuzzleType::None;

    void Take(const PuzzleData& other) { Puzzle = other.Puzzle; }
};

class IceData final : public KindData<IceData, ElementType::Ice> {
public:
    ::Pool::Ref<ElementData> Data;  // the element frozen inside

    void Take(const IceData& other);
};

// A straight line of pieces along Dir (Left, LeftUp or RightUp) that throws shots back.
class BoardData final : public KindData<BoardData, ElementType::Board, BigElementData> {
public:
    bool IsFirstGroup = false;
    Utils::HexDir Dir = Utils::HexDir::Left;
    BoardPosType BoardPos = BoardPosType::None;  // of a piece in its line

    void SetSubType(Play::SubType subType) override;
    bool CanJoin(const ElementData& other) const override;
    void RefreshPos() override;
    void Take(const BoardData& other);
    // One cell long, in board space: along a slanting board, and straight up from a level one.
    Engine::Vec3 GetVecDir() const;
};

// Seven cells around Center.
class BigPotData final : public KindData<BigPotData, ElementType::BigPot, BigElementData> {
public:
    Utils::Hex Center;
    int Range = 2;

    void SetSubType(Play::SubType subType) override;
    bool CanJoin(const ElementData& other) const override;
    void RefreshPos() override;
    void Take(const BigPotData& other);
};

class SevenCellCoinData final : public KindData<SevenCellCoinData, ElementType::SevenCellCoin, BigElementData> {
public:
    Utils::Hex Center;

    SevenCellCoinData() { IsManyLittle = false; }
    bool CanJoin(const ElementData& other) const override;
    void RefreshPos() override;
    void Take(const SevenCellCoinData& other) { Center = other.Center; }
};

}  // namespace Data::Play::Element
