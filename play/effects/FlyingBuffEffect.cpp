/*
 * Shows a buff flying from its old element to target_ and tells the caller when it lands, so that
 * the hit can be timed after it. Break passes to effect_ when there is one and otherwise breaks
 * the target's own view. Reset returns effect_ to its pool.
 */
#include "play/effects/FlyingBuffEffect.h"

#include <utility>

#include "play/effects/EffectView.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float Pause = 0.5f, Stay = 0.2f;  // seconds before it sets out

}  // namespace

float FlyingBuffEffect::ShowFlight(const Flight& flight, float delay) const {
    const GridView& board = *GridView::Instance();
    auto data = PfxDataFactory::Pop<PfxData::TargetPfxData>();
    data->Target = board.GetWorldPos(*target_);
    data->CircleStrength = flight.CircleStrength;
    data->RotateStrength = 1;
    // The request knows the place even when its picture has not come up yet.
    PfxRef hovering = PlayViewManager::Instance()->GetBuffPfx(*owner_, index_);
    // The view's speed shortens the flight but not the waits: Time 0.8 at speed 2 with delay 1
    // gives 1 + 0.5 + 0.2 + 0.4 = 2.1.
    float time = flight.Time / PlayViewDefine::ViewSpeed;
    ShowPfx(flight.Pfx, hovering ? hovering->OriginPos : board.GetWorldPos(*owner_),
            {.Duration = time, .DelayTime = delay + Pause, .StayTime = Stay, .Ease = Ease::InBack}, data);
    return delay + Pause + Stay + time;
}

void FlyingBuffEffect::Break() {
    if (effect_) return effect_->Break();
    // A colour bubble is left as it is.
    if (!target_ || target_->IsSameElementType(Data::Play::ElementType::Color)) return;
    if (ElementView* view = GridView::Instance()->GetElement(*target_)) view->Break(false);
}

void FlyingBuffEffect::Reset() {
    owner_ = target_ = nullptr;
    // The exchange empties effect_, so no reference to the pooled object stays behind here.
    PlayEffectFactory::Push(std::exchange(effect_, nullptr));
    results_.Clear();
}

}  // namespace Logic::Play::PlayEffect
