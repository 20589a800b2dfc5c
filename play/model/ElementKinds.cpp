/*
 * Holds the table of element kinds and fills in the state that the kinds add to an element. A row
 * is found by the number of its kind, and its Make gives an element, either a used one reset or a
 * new one. After that the setters for sub type and buff call the base and then read direction,
 * stage, colour, value or turn from the argument; RotateData later turns by what they stored.
 * Elements of several cells are gathered through CanJoin, and RefreshPos runs once Follow is
 * complete. The Take functions serve both Copy and Reset of KindData, so a field added to a kind
 * has to be named there too, or it survives a reset and is lost in a copy.
 */
#include "play/model/ElementKinds.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "engine/base/Enum.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"

namespace Data::Play::Element {

using Random::RandomDefine;
using Utils::Hex;
using Utils::HexDir;
using Utils::HexDirPreset;

namespace {

// None means that the buff does not turn anything. The callers test for it and keep the turn they
// had.
Play::RotateType RotateOf(BuffType buff) {
    switch (buff) {
        case BuffType::LeftRotate: return RotateType::Left;
        case BuffType::RightRotate: return RotateType::Right;
        case BuffType::Random: return RotateType::Random;
        default: return RotateType::None;
    }
}

// None for anything but an arrow.
HexDir DirOf(SubType subType) {
    switch (subType) {
        case SubType::ArrowLeftNoMove: return HexDir::Left;
        case SubType::ArrowLeftUpNoMove: return HexDir::LeftUp;
        case SubType::ArrowRightUpNoMove: return HexDir::RightUp;
        case SubType::ArrowRightNoMove: return HexDir::Right;
        case SubType::ArrowRightDownNoMove: return HexDir::RightDown;
        case SubType::ArrowLeftDownNoMove: return HexDir::LeftDown;
        default: return HexDir::None;
    }
}

// PotThree is 2, PotTwo 1, PotOne 0.
int StageOf(SubType subType) { return static_cast<int>(SubType::PotOne) - static_cast<int>(subType); }

// The list must not be empty, since there would be no element to index. Both RotateData functions
// that draw from it return early on an empty list.
ItemColor DrawColor(std::span<const ItemColor> colors) {
    return colors[RandomDefine::GetPlayIndex("RotateColor", static_cast<int>(colors.size()))];
}

// The colour so many places on in the game's list, around its end; none when the game does not have the colour.
ItemColor ColorAfter(std::span<const ItemColor> colors, ItemColor color, int step) {
    // With three colours, the last one (place 2) and step 1 give (2 + 3 + 1) % 3 = 0, the first.
    // The size is added before the step so that place 0 with step -1 gives 2 and the unsigned sum
    // does not wrap below zero. Step 0 gives the colour itself and so tells whether the game has
    // it.
    auto place = std::find(colors.begin(), colors.end(), color);
    if (place == colors.end()) return ItemColor::None;
    return colors[(place - colors.begin() + colors.size() + step) % colors.size()];
}

// The middle of seven cells is the one with a neighbour on both sides.
template <class Host>
void FindCenter(Host& host) {
    // Seven cells lie in rows of two, three and two. In a row of two each cell lacks a neighbour
    // on one side, so only the middle of the row of three passes. This holds only when all seven
    // pieces are in Follow.
    auto covers = [&](Hex cell) { return host.Follow.Has(cell.GetKey()) || cell == host.HexPos; };
    for (const auto& [key, piece] : host.Follow) {
        if (!covers(piece->HexPos + HexDirPreset::Left) || !covers(piece->HexPos + HexDirPreset::Right)) continue;
        host.Center = piece->HexPos;
        break;
    }
    // The pieces get the centre as well, so that it can be read from a piece as from the host. If
    // no cell passed above, they get the centre that the host already had.
    for (const auto& [key, piece] : host.Follow) {
        if (auto* same = dynamic_cast<Host*>(piece.Get())) same->Center = host.Center;
    }
}

// --- the kinds

template <class Class>
::Pool::Ref<ElementData> Make(::Pool::TypePool<ElementData>* used) {
    // A used element still carries the state of its last life, so it is reset before it goes out.
    // Without a pool, or with none of this class in it, a new one is made.
    if (used) {
        if (::Pool::Ref<ElementData> element = used->Pop<Class>()) {
            element->Reset();
            return element;
        }
    }
    return ::Pool::Make<Class>();
}

using enum Play::ElementState;

constexpr int Bubble = Kind::Goal | Kind::Colored;

// The order is fixed by PlaceOf and checked below. Color, Double and RandomColor share ColorData,
// and Board1 and Board2 share BoardData, so the class alone does not tell these kinds apart. Board
// has no Make: check for null before calling it.
constexpr Kind Rows[] = {
    // clang-format off
    {ElementType::Color, Make<ColorData>, CanEliminate, Bubble},
    {ElementType::Double, Make<ColorData>, CanEliminate, Bubble},
    {ElementType::Boom, Make<BoomData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::Black, Make<BlackData>, CanEliminate, Kind::Harmful},
    {ElementType::Clone, Make<CloneData>, CanEliminate, Kind::Goal},
    {ElementType::Steel, Make<SteelData>, None, Kind::Harmful | Kind::Firm},
    {ElementType::RainBow, Make<RainbowData>, CanEffectInEliminate, Kind::WorthHitting | Kind::Colored},
    {ElementType::Cloud, Make<CloudData>, CanEliminate, Kind::LetsShotsPass},
    {ElementType::BlackHole, Make<BlackHoleData>, OnlyCanEffectNearby, Kind::Harmful | Kind::Firm},
    {ElementType::HorLine, Make<HorLineData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::Arrow, Make<ArrowData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::Gear, Make<GearData>, CanEliminate},
    {ElementType::ChainBomb, Make<ChainBombData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::ElfBomb, Make<ElfBombData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::BulletLaserBomb, Make<BulletLaserBombData>, CanEffectInHit},
    {ElementType::BulletBlackHoleBomb, Make<BulletBlackHoleBombData>, CanEffectInHit},
    {ElementType::BulletRainbowBomb, Make<BulletRainbowBombData>, CanEffectInHit},
    {ElementType::BulletChainBomb, Make<BulletChainBombData>, CanEffectInHit},
    {ElementType::Coin, Make<CoinData>, CanEffectInHit},
    {ElementType::Painter, Make<PainterData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::RandomColor, Make<ColorData>, CanEliminate, Bubble},
    {ElementType::Mirror, Make<MirrorData>, CanEliminate, Bubble},
    {ElementType::Pot, Make<PotData>, CanEffectInHit, Kind::UsedUp | Kind::Harmful},
    {ElementType::SameBomb, Make<SameBombData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::HexBomb, Make<HexBombData>, CanEffectInHit, Kind::UsedUp | Kind::WorthHitting},
    {ElementType::SmokeBar, Make<SmokeBarData>, CanEffectInHit, Kind::UsedUp | Kind::Harmful},
    {ElementType::Board1, Make<BoardData>, CanEliminate},
    {ElementType::Board2, Make<BoardData>, CanEliminate},
    {ElementType::DirectChain, Make<DirectChainData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::SevenCellCoin, Make<SevenCellCoinData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::PacMan, Make<PacManData>, CanEffectInHit},
    {ElementType::Frog, Make<FrogData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::Octopus, Make<OctopusData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::BigPot, Make<BigPotData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::ScholarSheep, Make<ScholarSheepData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::Puzzle, Make<PuzzleData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::Rabbit, Make<RabbitData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::Peacock, Make<PeacockData>, CanEffectInHit, Kind::UsedUp},
    {ElementType::Ice, Make<IceData>, CanEliminate},
    {ElementType::Board, nullptr, CanEliminate},  // what Board1 and Board2 become
    // clang-format on
};
// Its Make is null and it has no traits, so a caller can ask about an unknown kind without testing
// for a missing row first.
constexpr Kind Nothing{ElementType::None, nullptr, CanEffectInHit};

constexpr int FirstLateKind = static_cast<int>(ElementType::Ice);  // numbered apart from the others
// LateKinds counts the rows from Ice to the end. Raise it with each row added there, otherwise the
// places of the late kinds shift.
constexpr int LateKinds = 2, EarlyKinds = std::size(Rows) - LateKinds;

// Early kinds count from 1, so number 1 is row 0. The late ones follow directly after them: with
// 38 early rows Ice is row 38 and Board row 39, whatever their numbers are.
constexpr int PlaceOf(ElementType type) {
    int number = static_cast<int>(type);
    return number < FirstLateKind ? number - 1 : number - FirstLateKind + EarlyKinds;
}
// A row out of order fails the build here; otherwise KindOf would miss that kind and answer with
// Nothing.
static_assert(std::ranges::all_of(Rows, [](const Kind& kind) { return Rows[PlaceOf(kind.Type)].Type == kind.Type; }));
// The number after the last early row must have no name. An early kind added to the enum without a
// row therefore stops the build.
static_assert(Engine::EnumName(static_cast<ElementType>(EarlyKinds + 1)).empty(), "a kind has no row");

}  // namespace

std::span<const Kind> Kinds() { return Rows; }

const Kind& KindOf(ElementType type) {
    // Number 0 gives place -1, which becomes a huge value as size_t and fails the range test. The
    // type is compared as well because a number in the gap can land on a real row: 39 gives place
    // 38, the row of Ice.
    auto place = static_cast<std::size_t>(PlaceOf(type));
    return place < std::size(Rows) && Rows[place].Type == type ? Rows[place] : Nothing;
}

// --- colours that turn

void ColorData::SetBuffType(Play::BuffType buffType) {
    ElementData::SetBuffType(buffType);
    // A buff that does not turn leaves an earlier turn in place.
    if (auto rotate = RotateOf(buffType); rotate != RotateType::None) RotateType = rotate;
}

void ColorData::RotateData(std::span<const ItemColor> colors) {
    constexpr int Attempts = 5;
    // With two colours in the game, a two-colour bubble already has both, so no turn could change
    // it.
    if (colors.empty() || (colors.size() == 2 && IsDoubleColor)) return;

    ItemColor result = ItemColor::None;
    // Random draws can give the old colour or the same colour twice, so they are repeated, but
    // only five times. With a single colour in the list no attempt can succeed, and the limit ends
    // the loop.
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        result = ItemColor::None;
        int found = 0;
        for (ItemColor color : PlayDataDefine::GetColors(Color)) {
            ItemColor next = ColorAfter(colors, color, RotateType == RotateType::Left ? -1 : 1);
            if (next == ItemColor::None) {
                // A colour that the game does not have is replaced by a drawn one, even when the
                // bubble does not turn.
                next = DrawColor(colors);
            } else if (RotateType == RotateType::Random) {
                next = DrawColor(colors);
                // Two equal colours would merge into one bit. Skipping the second leaves found
                // short, so the attempt is repeated.
                if (next == result) continue;
            } else if (RotateType == RotateType::None) {
                continue;
            }
            result |= next;
            ++found;
        }
        // With the list Red, Yellow, Blue and a step of 1, Red and Yellow become Yellow and Blue:
        // two found for two colours and a different result, so the first attempt will do.
        if (result != Color && found == PlayDataDefine::GetColors(Color).Count()) break;
    }
    // A bubble that does not turn and whose colours are all in the game collects nothing and keeps
    // its colour.
    if (result != ItemColor::None) Color = result;
}

// Any other sub type leaves PaintColor as it was.
void PainterData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    switch (subType) {
        case SubType::PainterRed: PaintColor = ItemColor::Red; break;
        case SubType::PainterYellow: PaintColor = ItemColor::Yellow; break;
        case SubType::PainterBlue: PaintColor = ItemColor::Blue; break;
        case SubType::PainterGreen: PaintColor = ItemColor::Green; break;
        default: break;
    }
}

void PainterData::SetBuffType(Play::BuffType buffType) {
    ElementData::SetBuffType(buffType);
    if (auto rotate = RotateOf(buffType); rotate != RotateType::None) RotateType = rotate;
}

void PainterData::RotateData(std::span<const ItemColor> colors) {
    if (colors.empty()) return;
    ItemColor result = ItemColor::None;
    for (ItemColor color : PlayDataDefine::GetColors(PaintColor)) {
        // Step 0 only asks whether the game has the colour. If not, one is drawn, whether the
        // painter turns or not.
        if (ColorAfter(colors, color, 0) == ItemColor::None) {
            result |= DrawColor(colors);
        } else if (RotateType != RotateType::None) {
            bool isLeft = RotateType == RotateType::Random ? RandomDefine::GetPlayRandom("Rotate", 0, 100) < 50
                                                           : RotateType == RotateType::Left;
            result |= ColorAfter(colors, color, isLeft ? -1 : 1);
        }
    }
    // Nothing is collected when the painter does not turn and the game has its colours, so
    // PaintColor stays.
    if (result != ItemColor::None) PaintColor = result;
}

void PainterData::Take(const PainterData& other) {
    RotateType = other.RotateType;
    PaintColor = other.PaintColor;
    Range = other.Range;
}

// --- directions

void TurningData::SetDir(HexDir dir) {
    // LastDir has to be saved before Dir is overwritten. It holds one step back only.
    LastDir = Dir;
    Dir = dir;
}

void TurningData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    HexDir dir = DirOf(subType);
    // Going through SetDir means that LastDir takes the direction from before, also when a level
    // sets up the element. A sub type that is no arrow gives Left.
    SetDir(dir <= HexDir::Right ? dir : HexDir::Left);  // levels know the upper four only
}

void TurningData::SetBuffType(Play::BuffType buffType) {
    ElementData::SetBuffType(buffType);
    auto rotate = RotateOf(buffType);
    // IsRotate follows the latest buff, while RotateType keeps the last real turn.
    IsRotate = rotate != RotateType::None;
    if (IsRotate) RotateType = rotate;
}

void TurningData::RotateData() {
    // An arrow points to one of the upper four directions, a pac-man to any of the six.
    int directions = GetElementType() == ElementType::PacMan ? 6 : 4;
    int dir = static_cast<int>(Dir);
    if (dir >= directions || RotateType == RotateType::None) return;
    bool isLeft =
        RotateType == RotateType::Random ? RandomDefine::GetPlayRandom("Rotate", 0, 100) < 50 : RotateType == RotateType::Left;
    // Turning left adds one less than the number of directions, which keeps the sum from going
    // negative: from 0 an arrow goes to (0 + 3) % 4 = 3 and a pac-man to (0 + 5) % 6 = 5.
    SetDir(static_cast<HexDir>((dir + (isLeft ? directions - 1 : 1)) % directions));
}

// The directions are copied one by one, because SetDir would replace LastDir with the old
// direction of this element.
void TurningData::Take(const TurningData& other) {
    Dir = other.Dir;
    LastDir = other.LastDir;
    IsRotate = other.IsRotate;
    RotateType = other.RotateType;
}

void AimedData::Take(const AimedData& other) {
    Dir = other.Dir;
    InitDir = other.InitDir;
}

// Only InitDir is set; Dir stays as it is. A sub type that is no arrow makes InitDir None.
void DirectChainData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    InitDir = DirOf(subType);
}

void OctopusData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    InitDir = DirOf(subType);
}

void OctopusData::Take(const OctopusData& other) {
    // Take is not virtual, and this one hides that of the base. Without the call, Copy and Reset
    // would leave Dir and InitDir untouched.
    AimedData::Take(other);
    PaintColor = other.PaintColor;
}

void RabbitData::Take(const RabbitData& other) {
    AimedData::Take(other);
    PaintColor = other.PaintColor;
}

// --- values

void GearData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    IsClockWise = subType == SubType::GearClockwise;
}

void CoinData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    // A sub type other than FiveCoin makes the coin worth 1.
    Coin = subType == SubType::FiveCoin ? 5 : 1;
}

void PotData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    // PotTwo gives 1: the pot stands one hit and breaks at the next. A sub type outside the pots
    // leaves Range alone, so a new pot keeps its 3.
    if (subType >= SubType::PotFour && subType <= SubType::PotOne) Range = StageOf(subType);
}

// The frozen element is copied, since assigning the Ref would let two ice elements share one. In a
// reset the other side is new and holds nothing, so this one lets go of its element.
void IceData::Take(const IceData& other) { Data = other.Data ? PlayDataFactory::CopyElement(*other.Data) : nullptr; }

// --- elements of several cells

void BoardData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    // Any sub type but the two slanting ones makes a level board.
    Dir = subType == SubType::DirLeftUp ? HexDir::LeftUp : subType == SubType::DirRightUp ? HexDir::RightUp : HexDir::Left;
}

// Only the next cell along the line counts, on either side, so a longer board has to be joined
// piece by piece. Boards of different groups or directions stay apart even when they touch.
bool BoardData::CanJoin(const ElementData& other) const {
    auto* board = dynamic_cast<const BoardData*>(&other);
    if (!board || board->IsFirstGroup != IsFirstGroup || board->Dir != Dir || Dir > HexDir::RightUp) return false;
    Hex step = other.HexPos - HexPos, along = Hex::GetDir(Dir);
    return step == along || step == along * -1;
}

void BoardData::RefreshPos() {
    if (Dir > HexDir::RightUp) return;
    Hex toLeft = Dir == HexDir::Left ? HexDirPreset::Left : Hex::GetDir(Dir) * -1;
    // A place in the line depends on which neighbouring cells are covered, so a piece added or
    // removed later makes these places stale until this runs again.
    for (const auto& [key, piece] : Follow) {
        auto* board = dynamic_cast<BoardData*>(piece.Get());
        if (!board) continue;
        bool hasLeft = Covers(piece->HexPos + toLeft), hasRight = Covers(piece->HexPos - toLeft);
        if (Follow.Count() == 1) {
            board->BoardPos = BoardPosType::One;
        } else if (hasLeft || hasRight) {
            board->BoardPos = !hasRight ? BoardPosType::Left : !hasLeft ? BoardPosType::Right : BoardPosType::Middle;
        }
    }
}

Engine::Vec3 BoardData::GetVecDir() const {
    if (Dir > HexDir::RightUp) return {};
    Hex step = Hex::GetDir(Dir);
    Engine::Vec2 along = Hex::GetViewPosByHex(step.X, step.Y, step.Z);
    // A level board gets its step turned upright: if a step to the left is (-1, 0) in the view,
    // the result is (0, 1, 0). A direction past RightUp has given a zero vector above.
    return Dir == HexDir::Left ? Engine::Vec3{0, -along.x, 0} : Engine::Vec3{along, 0};
}

void BoardData::Take(const BoardData& other) {
    IsFirstGroup = other.IsFirstGroup;
    Dir = other.Dir;
    BoardPos = other.BoardPos;
}

void BigPotData::SetSubType(Play::SubType subType) {
    ElementData::SetSubType(subType);
    // Unlike a small pot, a big one falls to 0 with any sub type outside PotThree to PotOne.
    // PotThree gives 2, the same as a new one has.
    Range = subType >= SubType::PotThree && subType <= SubType::PotOne ? StageOf(subType) : 0;
}

// Any other big pot fits, however far away, so the caller has to choose the cells. The same goes
// for the coin of seven cells below.
bool BigPotData::CanJoin(const ElementData& other) const { return dynamic_cast<const BigPotData*>(&other); }

void BigPotData::RefreshPos() { FindCenter(*this); }

// Center comes along, so a copy has it without RefreshPos.
void BigPotData::Take(const BigPotData& other) {
    Center = other.Center;
    Range = other.Range;
}

bool SevenCellCoinData::CanJoin(const ElementData& other) const { return dynamic_cast<const SevenCellCoinData*>(&other); }

void SevenCellCoinData::RefreshPos() { FindCenter(*this); }

}  // namespace Data::Play::Element
