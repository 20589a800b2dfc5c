/*
 * Shows the gains that the model phase has already booked, and sends the messages that bring the
 * counters on the screen up to date. The messages wait for the matching moment of the animation,
 * so the screen runs behind the model for a while. Callbacks hold copies of what they need,
 * because they run after ExecuteView has returned.
 */
#include "core/message/Messager.h"
#include "engine/base/Random.h"
#include "play/effects/CollectEffects.h"
#include "play/effects/EffectView.h"
#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayEffect {

using Data::Play::PuzzleType;
using Message::MessageCmd;
using Message::Messager;

namespace {

constexpr float BigBoomTime = 4.5f, BigBoomPause = 1;
constexpr float BigBoomCellsPerSecond = 30;
constexpr float ShortestWait = 0.3f;

// The way of an event piece: it jumps up from the board, waits, and flies to its counter.
constexpr float JumpTime = 0.75f, StayTime = 0.9f, FlyTime = 0.5f;

// The big coin's wave has reached it: no owl flies on from here.
void SweepAway(ElementData& element) {
    auto* coin = dynamic_cast<const Data::Play::Element::CoinData*>(&element);
    if (coin) Messager::Dispatch(MessageCmd::GamePlayOnAddCoin, coin->Coin);
    // Views for which CanRemoveViewInEliminate holds are not taken away here.
    if (!element.CanRemoveViewInEliminate()) GridView::Instance()->RemoveElement(element);
}

}  // namespace

// The board view lets the number rise from the coin; here it is counted.
float CoinEffect::ExecuteView(float delay) {
    // The number is copied into the callback, so a later Execute on this effect cannot change it.
    ShowOwn(delay, [coins = coins_] { Messager::Dispatch(MessageCmd::GamePlayOnAddCoin, coins); });
    return delay;
}

float SevenCellCoinEffect::ExecuteView(float delay) {
    if (!own_) return ShortestWait;
    // The cast holds because Execute sets own_ only after it has checked the type.
    const auto& big = static_cast<const Data::Play::Element::SevenCellCoinData&>(*own_);
    for (const ElementRef& piece : ShownPieces(*own_)) GridView::Instance()->RemoveElement(*piece);
    ShowPfx(PfxType::BigAllBoomPfx, PlaceOf(big.Center), {.Duration = BigBoomTime, .DelayTime = delay});

    float end = 0;
    for (const auto& [element, result] : results_) {
        int distance = element->HexPos.DistanceTo(big.HexPos);
        // The wave spreads by distance from the big coin. At a view speed of 1, an element 6 cells
        // away starts 1 + 6 / 30 = 1.2 seconds after the delay. The pause itself does not scale
        // with the speed.
        float start = delay + BigBoomPause + distance / (BigBoomCellsPerSecond * PlayViewDefine::ViewSpeed);
        auto then = [element] { SweepAway(*element); };
        end = std::max(end, ShowResult(*element, result, start, AddScoreReason::Destroy, ItemColor::None, -1, then));
    }
    // With no results end is still 0, and the short wait takes its place.
    return end > 0 ? end : ShortestWait;
}

float PuzzleEffect::ExecuteView(float delay) {
    if (!own_) return delay;
    // Taken before ShowOwn, so that the flight starts from the piece's place whatever happens to
    // its picture.
    Vec3 place = GridView::Instance()->GetWorldPos(*own_);
    float end = ShowOwn(delay);
    if (IsOwnGone()) ShowFlight(place, delay);
    return end;
}

void PuzzleEffect::ShowFlight(Vec3 place, float delay) const {
    // Builds new data on each call, so that the two effects that use it do not share one pooled
    // object.
    auto makeData = [type = type_] {
        auto data = PfxDataFactory::Pop<PfxData::PuzzlePfxData>();
        data->IsPlayAnim = true;
        data->PuzzleType = type;
        return data;
    };
    Engine::Node* counter = UI::UIManager::Instance()->QueryTransform("JigsawPos");
    Vec3 target = counter ? counter->Position() : Vec3();
    // Drawn once for both effects: the jump ends at this point and the flight starts from it.
    float x = Engine::RandomFloat(-0.3f, 0.3f), y = Engine::RandomFloat(-0.3f, 0.3f);

    ShowPfx(PfxType::PuzzleJumpPfx, place,
            {.Duration = JumpTime,
             .DelayTime = delay,
             .CallbackOnStart =
                 [x, y](Engine::Node& piece) {
                     // Different easing on the two axes bends the path into a curve.
                     Engine::MoveXTo(piece, x, JumpTime).SetEase(Ease::InQuart);
                     Engine::MoveYTo(piece, y, JumpTime).SetEase(Ease::InBack);
                 }},
            makeData());
    ShowPfx(PfxType::GetPuzzlePfx, {x, y},
            {.TargetPos = target,
             .Duration = FlyTime,
             .DelayTime = delay + JumpTime,
             .StayTime = StayTime,
             .Callback =
                 [type = type_, pieces = pieces_](Engine::Node&) {
                     if (type != PuzzleType::None) Messager::Dispatch(MessageCmd::GamePlayOnAddActivityTarget, pieces);
                 },
             .Ease = Ease::InBack},
            makeData());
    // Timed by sums alone: 0.75 + 0.9 + 0.5 puts it 2.15 seconds after the delay, just as the
    // piece arrives.
    ShowPfx(PfxType::PuzzleCollectionPfx, target, {.DelayTime = delay + JumpTime + StayTime + FlyTime});
}

}  // namespace Logic::Play::PlayEffect
