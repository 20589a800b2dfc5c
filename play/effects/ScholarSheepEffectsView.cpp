/*
 * Shows the sheep's end and, later, the smoke that its clouds bring. The first step lets clouds
 * hover around the sheep and registers them under its element; the second looks them up there by
 * number and sends smoke from each to a covered element. Both only read what the rules have
 * chosen. A missing picture costs the flight of the smoke but not the result on the element.
 */
#include "engine/base/Random.h"
#include "play/effects/EffectView.h"
#include "play/effects/ScholarSheepEffects.h"
#include "play/view/element/CreatureViews.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayEffect {

using Engine::RandomFloat;
using View::Effect::Pfx::PfxManager;

namespace {

constexpr float ShakeTime = 2;
constexpr float Spread = 1.5f;  // of the clouds around the sheep
// Seconds, at any speed of the view.
constexpr float Pause = 0.6f, FlyTime = 0.8f, AfterPause = 0.2f;

void Hover(Engine::Node& cloud) {
    Vec3 place = cloud.Position() + Vec3{RandomFloat(-1, 1), RandomFloat(-1, 1)};
    Engine::MoveTo(cloud, place, RandomFloat(3, 6)).SetLoops(2, true).SetEase(Ease::OutFlash);
}

}  // namespace

float ScholarSheepEffect::ExecuteView(float delay) {
    GridView& board = *GridView::Instance();
    auto* sheep = board.GetElement<View::Play::Element::ScholarSheepView>(*own_);
    if (sheep && IsOwnGone()) {
        sheep->After(delay, [sheep] { sheep->PlayAction(); });
        ShowPfx(PfxType::SmokeBarShakePfx, LocalPlaceOf(*own_),
                {.Parent = &board.GetHolder(View::Play::HolderId::Effect),
                 .Duration = ShakeTime,
                 .DelayTime = delay,
                 .Ease = Ease::InSine,
                 .IsLocalMove = true});
        for (int i = 0; i < Clouds; ++i) {
            Vec3 place = sheep->GetNode().Position();
            float x = RandomFloat(-Spread, Spread), y = RandomFloat(-Spread, Spread);
            PfxRef cloud = ShowPfx(PfxType::ScholarSmokeBarMovePfx, {place.x + x, place.y + y},
                                   {.Duration = 1 / PlayViewDefine::ViewSpeed,
                                    .DelayTime = delay,
                                    .DelayDestroy = 0.6f,
                                    .IsFromPool = false,
                                    .IsLoop = true,
                                    .CallbackOnStart = Hover});
            // The smoke step asks for the clouds by this element and a running number.
            PlayViewManager::Instance()->AddBuffPfxInfo(cloud, *own_);
        }
    }
    ShowOwn(delay);
    // Returns the start time itself, so the shake and the clouds hold nothing up.
    return delay;
}

float ScholarSheepSmokeEffect::ExecuteView(float delay) {
    PlayViewManager& hub = *PlayViewManager::Instance();
    GridView& board = *GridView::Instance();
    // With a delay of 1, the smoke leaves at 1.6 and arrives at 2.4, and the method returns 2.6.
    float arrival = delay + Pause + FlyTime;
    int number = 0;
    for (const auto& [element, letter] : clouds_) {
        // A sheep out of sight left no clouds; the smoke comes all the same.
        PfxRef hovering = hub.GetBuffPfx(*sheep_, number++);
        if (hovering && board.GetElement(*element)) {
            // The cloud may be gone when the flight starts, so it is held by a handle and checked;
            // without it the smoke starts from the cloud's OriginPos.
            auto fly = [cloud = Engine::Handle(PfxManager::Instance()->GetEffect(hovering)),
                        target = board.GetWorldPos(*element)](Engine::Node& smoke) {
                if (cloud && cloud->IsActive()) smoke.SetPosition(cloud->Position());  // it has drifted on
                // Different easing for x and y bends the path into a curve.
                Engine::MoveXTo(smoke, target.x, FlyTime).SetEase(Ease::InCubic);
                Engine::MoveYTo(smoke, target.y, FlyTime).SetEase(Ease::OutSine);
            };
            ShowPfx(PfxType::SmokeMovePfx, hovering->OriginPos,
                    {.Duration = FlyTime, .DelayTime = delay + Pause, .CallbackOnStart = fly});
        }
        // The views are looked up when this runs and not captured now, since they can change until
        // then. A letter of -1 leaves the smoke blank.
        auto write = [element, letter] {
            View::Play::ElementView* view = GridView::Instance()->GetElement(*element);
            auto* smoke = view ? dynamic_cast<View::Play::Obstacle::SmokeView*>(view->ObstacleObj.Get()) : nullptr;
            if (smoke && letter >= 0) smoke->SetWord(letter);
        };
        hub.DealEliminateResult(*element, EliminateResult::GetSmoke, arrival, ItemColor::None, write, delay + FlyTime);
    }
    return arrival + AfterPause;
}

}  // namespace Logic::Play::PlayEffect
