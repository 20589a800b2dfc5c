/*
 * Shows the line effects and works out how long the turn waits for them. Each view turns a speed
 * in cells per second into a time, shows the element's own end and then sends a wave over the
 * other results.
 */
#include "play/effects/EffectView.h"
#include "play/effects/LineEffects.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float CellsPerSecond = 30, ArrowCellsPerSecond = 40;
constexpr float LongestWait = 0.2f;
constexpr float ShortWidth = 2.5f;  // cells to either side
constexpr float BeamStay = 0.2f;

}  // namespace

// Until the blast has come to the farther wall, but never long.
float HorLineEffect::ExecuteView(float delay) {
    float speed = CellsPerSecond * PlayViewDefine::ViewSpeed;
    float end = delay;
    if (GridView::Instance()->GetElement(*own_)) {
        float x = GridView::Instance()->GetWorldPos(*own_).x;
        // The farther wall decides: at x = 2 between walls at -5 and 5 the way is 7, not 3.
        end += std::max(x - PlayViewDefine::LeftWall, PlayViewDefine::RightWall - x) / speed;
    }
    ShowOwn(delay);
    // The cap covers the wave as well: with a delay of 1 the turn goes on at 1.2 at the latest.
    return std::min(std::max(end, ShowWave(delay, 1 / speed)), delay + LongestWait);
}

float LaserBombEffect::ExecuteView(float delay) {
    float speed = CellsPerSecond * PlayViewDefine::ViewSpeed;
    float end = GridView::Instance()->GetElement(*own_) ? ShortWidth * PlayViewDefine::CellRange / speed : 0;
    ShowOwn(delay);
    return std::max(end, ShowWave(delay, 1 / speed));
}

float ArrowEffect::ExecuteView(float delay) {
    // Without an own element there is nothing to show, and the delay goes back unchanged.
    if (!own_) return delay;
    float speed = ArrowCellsPerSecond * PlayViewDefine::ViewSpeed;
    float time = 0;
    if (GridView::Instance()->GetElement(*own_)) {
        Vec3 place = GridView::Instance()->GetWorldPos(*own_);
        Beam beam = BeamAcross(place, end_, speed);
        auto data = PfxDataFactory::Pop<PfxData::AnglePfxData>();
        data->Z = beam.Angle;
        // The effect must outlast the beam's flight by the time the beam stays.
        data->PfxTime = beam.Time + BeamStay;
        ShowPfx(PfxType::ArrowLaserPfx, place,
                {.TargetPos = beam.End, .Duration = beam.Time, .DelayTime = delay, .StayTime = BeamStay, .DelayDestroy = 0.5f},
                data);
        time = beam.Time;
    }
    PlayViewManager::Instance()->DealEliminateResult(*own_, ownResult_, delay);
    if (IsOwnGone()) ShowScore(*own_, AddScoreReason::Destroy, delay);
    ShowWave(delay + BeamStay, 1 / speed);
    // With a delay of 1 and a beam of 0.3 seconds this gives 1.5; without a view of the arrow the
    // beam's time is 0 and it gives 1.2.
    return time + delay + BeamStay;
}

}  // namespace Logic::Play::PlayEffect
