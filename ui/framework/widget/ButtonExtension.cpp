/*
 * Binds callbacks to the events of buttons and toggles and puts the feedback around them. A
 * button's click vibrates, sounds, forbids input and then leaves the callback to a timer, while a
 * toggle vibrates and calls straight away. Listeners add up with each call, and removal clears the
 * whole event, whoever added to it.
 */
#include "ui/framework/widget/ButtonExtension.h"

#include "core/sound/SoundManager.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Toggle.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/ButtonEx.h"
#include "ui/framework/widget/ButtonScaleAnim.h"

using Engine::Button;
using Engine::Toggle;
using Logic::VibrateLevel;
using Logic::VibrateManager;
using Sound::SoundIndex;
using Sound::SoundManager;

namespace UI::Extension {
namespace {

constexpr float LockTime = 0.15f, ActTime = 0.1f;  // seconds after the click

void Vibrate(VibrateLevel level) {
    if (auto* vibration = VibrateManager::Instance()) vibration->PlayVibrate(level);
}

void OnClick(Button& button, VibrateLevel level, SoundIndex index, const std::function<void()>& callback) {
    Vibrate(level);
    if (index != SoundIndex::None && SoundManager::Instance()) SoundManager::Instance()->PlaySound(index);
    UIManager& pages = *UIManager::Instance();
    pages.AddForbidInputReason(ForbidInputReason::ButtonScale);
    pages.RemoveForbidOperate(ForbidInputReason::ButtonScale, LockTime);
    if (callback) Engine::Timer(ActTime, callback).SetOwner(button);  // a page that is gone by then does nothing
}

}  // namespace

void ButtonExtension::AddListener(Button* target, std::function<void()> callback, SoundIndex index, VibrateLevel vibrateLevel,
                                  bool needScaleAnim) {
    // A ButtonEx animates itself, so it gets no ButtonScaleAnim whatever needScaleAnim says; two
    // of them would tween the same scale.
    if (auto* button = dynamic_cast<ButtonEx*>(target)) button->Init();
    else if (needScaleAnim) target->GetNode().GetOrAdd<ButtonScaleAnim>();
    target->Clicked.Add(
        [target, index, vibrateLevel, call = std::move(callback)] { OnClick(*target, vibrateLevel, index, call); });
}

void ButtonExtension::RemoveAllListeners(Button* target) {
    target->Clicked.Clear();
    // A button let go of in mid-press goes back to rest at once.
    if (auto* button = dynamic_cast<ButtonEx*>(target)) button->OnDisableEx();
}

void ToggleExtension::AddListener(Toggle* target, std::function<void()> callback, VibrateLevel vibrateLevel) {
    target->Changed.Add([vibrateLevel, call = std::move(callback)](bool) {
        Vibrate(vibrateLevel);
        if (call) call();
    });
}

void ToggleExtension::RemoveAllListeners(Toggle* target) { target->Changed.Clear(); }

}  // namespace UI::Extension
