/*
 * Shows the hexagon being painted: the source's view flies to the centre, a burst follows, the owl
 * leaves and the results appear. ShowArrival gives the time on which the rest is based.
 * RandomHexToBadEffect puts the flight of the buff in front and hands its arrival time to the
 * painter.
 */
#include "engine/base/Random.h"
#include "play/effects/EffectView.h"
#include "play/effects/HexPainterEffect.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Engine::RandomFloat;
using Utils::Hex;

namespace {

constexpr float BoomTime = 1.15f;
constexpr float FlightTime = 0.8f;
constexpr float AfterPause = 0.2f;

// The owl leaves to the farther side.
void FlyOff(Hex from, float delay) {
    int column = Hex::HexToVec(from.X, from.Y, from.Z).x;
    int width = Data::Play::Grid::GridData::Instance()->XSpan;
    Vec3 place = PlaceOf(from);
    // With 11 columns, an owl in column 3 heads for column 13, ten to the right, and one in column
    // 7 for column -2, nine to the left. Both lie outside the board.
    Engine::Vec2 target{place.x + static_cast<float>((column < width / 2 ? width + 2 : -2) - column),
                        place.y - RandomFloat(-5, 15)};
    float time = RandomFloat(1.5f, 2.5f);
    ShowPfx(PfxType::RandomPaintFlyPfx, place,
            {.Duration = time + AfterPause, .DelayTime = delay, .CallbackOnStart = [target, time](Engine::Node& owl) {
                 // x starts slowly while y does not have that easing, so the path is a curve.
                 Engine::MoveXTo(owl, target.x, time).SetDelay(AfterPause).SetEase(Ease::InSine);
                 Engine::MoveYTo(owl, target.y, time).SetDelay(AfterPause);
             }});
}

}  // namespace

// The owl carries its bubble to the place. Returns when it is there.
float HexPainterEffect::ShowArrival(float delay) const {
    ElementView* view = GridView::Instance()->GetElement(*source_);
    if (!view) return delay;
    auto owl = Engine::Handle(dynamic_cast<View::Play::Monster::RandomPaintView*>(view->MonsterObj.Get()));
    // Another kind of element has no owl; its view flies without the animation and the sound.
    if (owl) {
        view->SetLayer(ElementView::RestOrder, Engine::Layer::UI);
        owl->PlayFly();
        PlaySound(Sound::SoundIndex::ElementOwl);
    }
    Vec3 place = Hex::GetViewPos3ByHex(center_.X, center_.Y, center_.Z, view->GetNode().LocalPosition().z);
    // The owl is tested again on landing, because it may have gone during the flight.
    return FlyTo(*view, place, delay, [owl, source = source_] {
        if (owl) owl->EndFly();
        GridView::Instance()->RemoveElement(*source);
    });
}

float HexPainterEffect::ExecuteView(float delay) {
    float arrival = ShowArrival(delay);
    ShowPfx(PfxType::HexPaintBoomPfx, PlaceOf(center_), {.Duration = BoomTime, .DelayTime = arrival});
    FlyOff(center_, arrival);

    float end = arrival;
    // The callbacks outlive this method and share one counter, hence the shared pointer. From 4
    // old pieces, the first that counts shows 5 and the next 6; an element that yields none leaves
    // it unchanged.
    auto pieces = std::make_shared<int>(oldPuzzle_);
    for (const auto& [element, result] : results_) {
        auto count = [element, pieces] {
            if (PlayViewManager::Instance()->DealPuzzleViewNoEffect(element, *pieces + 1)) ++*pieces;
        };
        float over = ShowResult(*element, result, arrival, AddScoreReason::Destroy, source_->Color, -1, count);
        end = std::max(end, over + AfterPause);
    }
    return end;
}

float RandomHexToBadEffect::ExecuteView(float delay) {
    // ShowFlight reads the target, so without one there is nothing to show and no time passes.
    if (!target_) return delay;
    float arrival = ShowFlight({PfxType::ElfFly, FlightTime}, delay);
    return effect_ ? effect_->ExecuteView(arrival) : arrival;
}

}  // namespace Logic::Play::PlayEffect
