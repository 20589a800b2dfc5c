/*
 * Sends a rainbow from the element to each result that has a view, and shows the result and a
 * burst where it lands. Start times are spread a little and flight times grow with distance. The
 * player cannot operate until the last rainbow has arrived.
 */
#include "engine/base/Random.h"
#include "play/effects/EffectView.h"
#include "play/effects/RainbowEffects.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayDataDefine.h"
#include "ui/effects/PfxDefine.h"

namespace Logic::Play::PlayEffect {

using View::Effect::Pfx::PfxDefine;

namespace {

constexpr float SecondsPerCell = 0.15f;
constexpr float StartsWithin = 0.05f;  // seconds in which all of them set out
constexpr float BurstPause = 0.1f;

}  // namespace

float OneColorEffect::ExecuteView(float delay) {
    GridView& board = *GridView::Instance();
    Engine::Node& holder = board.GetHolder(View::Play::HolderId::Effect);
    ShowOwn(delay);
    PlaySound(Sound::SoundIndex::RainbowBreak, delay);

    // A double colour has to be cut down to one, by which both the flight and the burst are
    // chosen.
    ItemColor color = Data::Play::PlayDataDefine::GetFirstColor(own_->Color);
    // Start and target must use the same kind of coordinates as IsLocalMove below, or the rainbow
    // would fly to the wrong place.
    auto placeOf = [&](const ElementData& element) { return isLocal_ ? LocalPlaceOf(element) : board.GetWorldPos(element); };
    float end = 0;
    int number = 0;
    for (const auto& [element, result] : results_) {
        ++number;
        if (!board.GetElement(*element)) continue;
        // The third of five starts 0.03 seconds after the delay, the last one 0.05. Elements
        // without a view are counted too, so they leave a gap in the sequence.
        float start = delay + StartsWithin * number / results_.Count();
        // Four cells take 0.6 seconds at a view speed of 1.
        float time = SecondsPerCell / PlayViewDefine::ViewSpeed * element->HexPos.DistanceTo(own_->HexPos);
        float arrival = start + time;

        auto flight = PfxDataFactory::Pop<PfxData::TargetPfxData>();
        flight->Target = placeOf(*element);
        flight->CircleStrength = Engine::RandomFloat(0.6f, 1.2f);
        flight->RotateStrength = 1;
        flight->IsLocal = isLocal_;
        ShowPfx(PfxDefine::GetRainbowFlyPfxByColor(color), placeOf(*own_),
                {.Parent = isLocal_ ? &holder : nullptr, .Duration = time, .DelayTime = start, .IsLocalMove = isLocal_}, flight);
        // The result waits 0.1 seconds after the arrival, and that pause is not part of the time
        // returned.
        ShowResult(*element, result, arrival + BurstPause, AddScoreReason::Destroy, ItemColor::None, arrival);
        if (PfxType burst = PfxDefine::GetRainbowPfxByColor(color); burst != PfxType::None) {
            ShowPfx(burst, LocalPlaceOf(*element),
                    {.Parent = &holder, .DelayTime = arrival, .Ease = Ease::InBack, .IsLocalMove = true});
        }
        end = std::max(end, arrival);
    }
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Effect, end);
    return end;
}

}  // namespace Logic::Play::PlayEffect
