/*
 * Shows the leap of both creatures and its results in step. ShowLeap starts three effects: the
 * flight, the break and the fall. The results start once ReadyTime is over and spread from the
 * creature at the speed of the flight. Both ExecuteView methods need end_ and the results that
 * Execute has left.
 */
#include "engine/base/Random.h"
#include "play/effects/AimedEffects.h"
#include "play/effects/EffectView.h"
#include "play/model/ElementKinds.h"
#include "play/view/element/TurningViews.h"

namespace Logic::Play::PlayEffect {

using View::Play::Element::AimedView;

namespace {

constexpr float CellsPerSecond = 10;
constexpr float ReadyTime = 0.2f;  // before it leaps
constexpr float FallDepth = 10;    // below the launcher

struct LeapPfx {
    PfxType fly, broken, fall;
};
constexpr LeapPfx ChainLeap{PfxType::DirectChainFlyPfx, PfxType::DirectChainBrokenPfx, PfxType::DirectChainFallPfx};
constexpr LeapPfx OctopusLeap{PfxType::OctopusFlyPfx, PfxType::OctopusBrokenPfx, PfxType::OctopusFallPfx};

// Where it falls off the board: anywhere below the launcher.
Vec3 FallTarget(Vec3 place) {
    // Up to five units to either side: a draw of 3 gives -2.
    float aside = static_cast<float>(Engine::RandomInt(0, 10) - 5);
    return {place.x + aside, LauncherLine() - FallDepth, place.z};
}

// The creature leaps across the end cell and tumbles down. makeData gives what each of the
// three effects wants to know, for its angle. Returns the time of the leap.
template <class MakeData>
float ShowLeap(const ElementData& creature, Utils::Hex end, float delay, const LeapPfx& kinds, MakeData makeData) {
    auto* view = GridView::Instance()->GetElement<AimedView>(creature);
    // Without a view there is nothing to leap, and the results follow with no extra time.
    if (!view) return 0;
    Vec3 place = view->GetNode().Position();
    Beam leap = BeamAcross(place, end, CellsPerSecond * PlayViewDefine::ViewSpeed);
    // Called once for each effect that needs the leap's angle, so each gets a data object of its
    // own.
    auto beamData = [&] {
        auto data = makeData(leap.Angle);
        data->PfxTime = leap.Time + ReadyTime;
        return data;
    };
    ShowPfx(kinds.fly, place,
            {.TargetPos = leap.End,
             .Duration = leap.Time,
             .DelayTime = delay,
             .StayTime = ReadyTime,
             .DelayDestroy = 0.5f,
             .CallbackOnStart =
                 [view = Engine::Handle(view)](Engine::Node&) {
                     // Runs only after the delay, when the view may be gone; hence the handle and
                     // the check.
                     if (view) view->PlayReady();
                 }},
            beamData());
    ShowPfx(kinds.broken, place, {.DelayTime = delay + ReadyTime, .DelayDestroy = 2}, beamData());
    PfxOptions fall{.TargetPos = FallTarget(place), .Duration = Engine::RandomFloat(2, 3), .DelayTime = delay + ReadyTime};
    // The fall has an angle of 0, as it does not follow the leap's direction.
    ShowPfx(kinds.fall, place, fall, makeData(0));
    return leap.Time;
}

// Ends the pose that PlayReady began. Handed to ShowOwn, so it also serves a creature that stays
// on the board.
std::function<void()> Calm(const ElementData& creature) {
    return [view = Engine::Handle(GridView::Instance()->GetElement<AimedView>(creature))] {
        if (view) view->EndReady();
    };
}

}  // namespace

float DirectChainEffect::ExecuteView(float delay) {
    if (!own_) return delay;
    float start = delay + ReadyTime, time = 0;
    // A creature that was not removed does not leap: time stays 0, and only the results are shown.
    if (IsOwnGone()) {
        time = ShowLeap(*own_, end_, delay, ChainLeap, [](float angle) {
            auto data = PfxDataFactory::Pop<PfxData::AnglePfxData>();
            data->Z = angle;
            return data;
        });
    }
    ShowOwn(start, Calm(*own_));
    // Seconds per cell, the inverse of the flight speed: at ViewSpeed 1 a target three cells away
    // is shown 0.3 s after start.
    ShowWave(start, 1 / (CellsPerSecond * PlayViewDefine::ViewSpeed));
    // A delay of 0.5 and a leap of 0.6 give 0.5 + 0.2 + 0.6 = 1.3 s.
    return time + start;
}

float OctopusEffect::ExecuteView(float delay) {
    if (!own_) return delay;
    auto color = static_cast<const Data::Play::Element::OctopusData&>(*own_).PaintColor;
    float start = delay + ReadyTime, time = 0;
    if (IsOwnGone()) {
        time = ShowLeap(*own_, end_, delay, OctopusLeap, [color](float angle) {
            auto data = PfxDataFactory::Pop<PfxData::OctopusPfxData>();
            data->Color = color;
            data->Z = angle;
            return data;
        });
    }
    ShowOwn(start, Calm(*own_));
    for (const auto& [element, result] : results_) {
        // The paint keeps pace with the leap: at ViewSpeed 1 a cell four away changes 0.4 s after
        // start.
        float seconds = element->HexPos.DistanceTo(own_->HexPos) / (CellsPerSecond * PlayViewDefine::ViewSpeed);
        PlayViewManager::Instance()->DealEliminateResult(*element, result, start + seconds, color);
    }
    return time + start;
}

}  // namespace Logic::Play::PlayEffect
