#include "play/model/PlayDataFactory.h"

#include <array>

#include "play/model/ElementKinds.h"

namespace Data::Play {

using namespace Element;
using ElementRef = ::Pool::Ref<ElementData>;

namespace {

::Pool::TypePool<ElementData> pool{32};

using Maker = ElementRef (*)(bool fromPool);

template <class Kind>
ElementRef Make(bool fromPool) {
    if (fromPool) {
        if (ElementRef element = pool.Pop<Kind>()) {
            element->Reset();
            return element;
        }
    }
    return ::Pool::Make<Kind>();
}

// By ElementType from None to Peacock.
constexpr std::array Makers{
    Maker{},
    Make<ColorData>,
    Make<ColorData>,  // Double
    Make<BoomData>,
    Make<BlackData>,
    Make<CloneData>,
    Make<SteelData>,
    Make<RainbowData>,
    Make<CloudData>,
    Make<BlackHoleData>,
    Make<HorLineData>,
    Make<ArrowData>,
    Make<GearData>,
    Make<ChainBombData>,
    Make<ElfBombData>,
    Make<BulletLaserBombData>,
    Make<BulletBlackHoleBombData>,
    Make<BulletRainbowBombData>,
    Make<BulletChainBombData>,
    Make<CoinData>,
    Make<PainterData>,
    Make<ColorData>,  // RandomColor
    Make<MirrorData>,
    Make<PotData>,
    Make<SameBombData>,
    Make<HexBombData>,
    Make<SmokeBarData>,
    Make<BoardData>,  // Board1
    Make<BoardData>,  // Board2
    Make<DirectChainData>,
    Make<SevenCellCoinData>,
    Make<PacManData>,
    Make<FrogData>,
    Make<OctopusData>,
    Make<BigPotData>,
    Make<ScholarSheepData>,
    Make<PuzzleData>,
    Make<RabbitData>,
    Make<PeacockData>,
};
static_assert(Makers.size() == static_cast<int>(ElementType::Peacock) + 1);

Maker MakerOf(ElementType kind) {
    if (kind == ElementType::Ice) return Make<IceData>;
    auto index = static_cast<std::size_t>(kind);
    return index < Makers.size() ? Makers[index] : nullptr;
}

ElementRef Create(ElementType kind, int x, int y, int birthRound, ItemColor color, bool fromPool) {
    Maker make = MakerOf(kind);
    if (!make) return nullptr;
    ElementRef element = make(fromPool);
    element->SetPos(x, y);
    element->BirthRound = birthRound;
    if (auto type = element->GetElementType(); type == ElementType::Color || type == ElementType::Mirror) {
        element->Color = color;
    }
    if (auto* board = dynamic_cast<BoardData*>(element.Get())) board->IsFirstGroup = kind == ElementType::Board1;
    return element;
}

}  // namespace

ElementRef PlayDataFactory::CreateElement(ElementType kind, int x, int y, int birthRound, ItemColor color) {
    return Create(kind, x, y, birthRound, color, false);
}

ElementRef PlayDataFactory::CreateElementByPool(ElementType kind, int x, int y, int birthRound, ItemColor color) {
    return Create(kind, x, y, birthRound, color, true);
}

ElementRef PlayDataFactory::CopyElement(const ElementData& element) {
    ElementType kind = element.GetElementType();
    if (kind == ElementType::Board) kind = ElementType::Board1;  // the copy takes the group
    ElementRef copy = CreateElementByPool(kind, element.PosX, element.PosY, element.BirthRound, element.Color);
    copy->Copy(element);
    return copy;
}

void PlayDataFactory::PushElement(ElementRef element) { pool.Push(std::move(element)); }

}  // namespace Data::Play
