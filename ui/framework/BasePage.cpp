/*
 * Takes one page through its life: made and hidden once, then opened and closed as often as
 * needed. OnOpen runs Prepare, Show and AddEvent; OnClose runs RemoveEvent, the way out and Clear,
 * and then the callbacks collected on the way. IsOpening holds from the start of OnOpen until the
 * page is hidden again, isClosing_ marks the way out and isComing_ the way in. Hooks may close the
 * page from inside, so the steps check these flags again after each hook.
 */
#include "ui/framework/BasePage.h"

#include <utility>

#include "core/log/Log.h"
#include "engine/base/Enum.h"
#include "engine/base/Guard.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonAnimator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "ui/framework/AbstractUIManager.h"

using Engine::Guarded;

namespace UI::Core {
namespace {

// About 0.78 of full opacity.
constexpr float Dimmed = 200 / 255.0f;  // how dark it gets behind a page

bool IsPlayer(Engine::Component* component) {
    return dynamic_cast<Engine::Animated*>(component) || dynamic_cast<Engine::ParticleSystem*>(component);
}

// What ends by itself may do so unseen: stopped halfway, its rest would be seen and heard at the next opening.
bool PlaysForEver(const Engine::Component* player) {
    if (auto* clips = dynamic_cast<const Engine::ClipPlayer*>(player)) return clips->IsPlaying() && clips->Current()->loops;
    if (auto* particles = dynamic_cast<const Engine::ParticleSystem*>(player))
        return particles->IsPlaying() && particles->Effect()->loop;
    return true;  // a puppet takes a pose in every frame
}

}  // namespace

void BasePage::OnCreate(AbstractUIManager& root, Core::UIType uiType) {
    manager_ = &root;
    UIType = uiType;
    if (Engine::UiRect* rect = GetNode().Rect()) UIDefine::NormalizeTransform(*rect);
    BaseUI = Get<Core::BaseUI>();
    BaseUI->Canvas->SetLayer(Engine::Layer::UI);
    BaseUI->Canvas->SetOrder(0);
    if (BaseUI->UIRes) BaseUI->UIRes->Load();
    if (BaseUI->Raycast) {
        BaseUI->Raycast->SetCatchesTouches(false);
        // Last among its siblings, it lies over the page's content and can take the touches meant
        // for it.
        BaseUI->Raycast->GetNode().SetLast();
    }
    Init();
    // Collected after Init, so that players Init adds are included; those added later are not put
    // to rest with the page.
    for (Engine::Component* component : GetNode().AllBelow<Engine::Component>()) {
        if (IsPlayer(component)) players_.emplace_back(component);
    }
    SetVisible(false);
    RestLoops();
}

void BasePage::OnOpen(const PageArgs& args) {
    IsOpening = true;
    WakeLoops();
    try {
        // Pictures that were not downloaded yet may be here now.
        if (BaseUI->UIRes && !BaseUI->UIRes->IsComplete()) BaseUI->UIRes->Load();
        Prepare(args);
        // Both tests are needed: without an animation the page is already closed when Prepare
        // returns, with one it is still on its way out.
        auto isLeaving = [this] { return !IsOpening || isClosing_; };
        if (isLeaving()) return;  // there was nothing to show
        Show(IsShowAnim);
        // Without a slide, InAnimComplete runs inside Show and may close the page. RemoveEvent has
        // then already run, and events added now would stay behind.
        if (!isLeaving()) AddEvent();
    } catch (const std::exception& error) {
        Log::D::Error("[BasePage] {0} OnOpen error: {1}", Engine::EnumName(UIType), error.what());
        OnClose(nullptr);
        throw;
    }
}

// Closing always comes to its end, whatever a hook does: a page that stayed would keep all input.
void BasePage::OnClose(Action callback) {
    // Stored before the tests, so a second close during the way out still gets its call at the
    // end, and a page that is not open answers at once.
    if (callback) closeCallbacks_.push_back(std::move(callback));
    if (isClosing_) return;
    if (!IsOpening) return CallBack();
    isClosing_ = true;
    StopAnimation();
    Guarded("RemoveEvent", [this] { RemoveEvent(); });
    Hide(IsShowAnim);
}

void BasePage::Show(bool isShowAnim) {
    SetVisible(true);
    // Without the animation InAnimComplete is not called, so a page must not rely on it for its
    // setup.
    if (!isShowAnim) return;
    SetInputActive(false);
    isComing_ = true;
    PlayInAnimation([this] {
        // StopAnimation clears the flag, so a callback that comes after closing began does
        // nothing.
        if (!std::exchange(isComing_, false)) return;
        SetInputActive(true);
        InAnimComplete();
    });
}

void BasePage::Hide(bool isShowAnim) {
    if (!isShowAnim) return HideDone();
    SetInputActive(false);
    auto hasLeft = [this] {
        SetInputActive(true);
        Guarded("OutAnimComplete", [this] { OutAnimComplete(); });
        HideDone();
    };
    // If the animation cannot start, the page leaves at once, or its input would stay blocked.
    if (!Guarded("PlayOutAnimation", [&] { PlayOutAnimation(hasLeft); })) hasLeft();
}

void BasePage::HideDone() {
    SetVisible(false);
    Guarded("Clear", [this] { Clear(); });
    RestLoops();
    // Clear still sees the page as open; the callbacks see it closed and may open it again.
    IsOpening = isClosing_ = false;
    CallBack();
}

void BasePage::CallBack() {
    // One of them may open this page again, and close it with a callback of its own.
    for (const Action& call : std::exchange(closeCallbacks_, {})) call();
}

void BasePage::StopAnimation() {
    for (Engine::Tween& tween : std::exchange(animation_, {})) tween.Kill();
    // The way in was cut short, so its callback will not give the input back; that happens here.
    if (std::exchange(isComing_, false)) SetInputActive(true);
}

// Only what was running goes into resting_, so WakeLoops leaves alone the players the page itself
// had switched off.
void BasePage::RestLoops() {
    for (const auto& player : players_) {
        if (!player || !player->IsActive() || !PlaysForEver(player.Get())) continue;
        // A puppet stays in sight: a tab that is left is still seen on its way out.
        if (auto* puppet = dynamic_cast<Engine::SkeletonAnimator*>(player.Get())) puppet->Leave(Engine::Animated::Kind::Puppet);
        else player->SetEnabled(false);
        resting_.push_back(player);
    }
}

void BasePage::WakeLoops() {
    for (const auto& player : std::exchange(resting_, {})) {
        if (!player) continue;
        player->SetEnabled(false);  // a puppet may begin anew
        player->SetEnabled(true);
    }
}

// Works the other way round: the overlay catches touches while input is off.
void BasePage::SetInputActive(bool isActive) {
    if (BaseUI->Raycast) BaseUI->Raycast->SetCatchesTouches(!isActive);
}

void BasePage::SetVisible(bool isVisible) {
    BaseUI->Canvas->SetEnabled(isVisible);
    BaseUI->Raycaster->SetEnabled(isVisible);
}

void BasePage::SetOrder(int order) { BaseUI->Canvas->SetOrder(order); }

// These values last from one opening to the next, so an override that skips this keeps whatever
// was set before.
void BasePage::Prepare(const PageArgs&) {
    IsShowAnim = true;
    Popup = Disappear = PopupType::Up;
}

// --- Animations

void BasePage::PlayInAnimation(Action callback) {
    FadeInBlack();
    // The callback hangs on the slide alone; the fade runs beside it and is not waited for.
    SlideIn(Popup, std::move(callback));
}

void BasePage::PlayOutAnimation(Action callback) {
    FadeOutBlack();
    SlideOut(Disappear, std::move(callback));
}

void BasePage::FadeInBlack() {
    if (!BaseUI->BlackImage) return;
    Engine::Color tint = BaseUI->BlackImage->GetColor();  // as the template has it
    BaseUI->BlackImage->SetColor({tint.r, tint.g, tint.b, 0});
    Animate(FadeTo(*BaseUI->BlackImage, Dimmed, InDuration));
}

void BasePage::FadeOutBlack() {
    if (BaseUI->BlackImage) Animate(FadeTo(*BaseUI->BlackImage, 0, OutDuration));
}

// With a root height of 1920, Up gives 1920 and Down -1920. Other kinds, or a page without
// Content, give 0, which means no slide.
float BasePage::SlideDistance(PopupType kind) const {
    if (!BaseUI->Content) return 0;
    float height = manager_->Root()->Height();
    return kind == PopupType::Up ? height : kind == PopupType::Down ? -height : 0;
}

void BasePage::SlideIn(PopupType kind, Action callback) {
    float distance = SlideDistance(kind);
    if (distance == 0) return callback();
    BaseUI->Content->SetAnchoredPosition({0, distance});
    Animate(MoveAnchoredYTo(BaseUI->Content->GetNode(), 0, InDuration).OnComplete(std::move(callback)));
}

void BasePage::SlideOut(PopupType kind, Action callback) {
    float distance = SlideDistance(kind);
    // Runs before SlideOut returns, so the page is hidden without waiting for the fade.
    if (distance == 0) return callback();
    // No starting position is set, so content stopped halfway in leaves from where it stands.
    Animate(MoveAnchoredYTo(BaseUI->Content->GetNode(), distance, OutDuration).OnComplete(std::move(callback)));
}

}  // namespace UI::Core
