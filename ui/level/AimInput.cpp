/*
 * Carries a finger from its first touch to a shot. Down, drag and hold events lead to Aim, which
 * turns the screen position into a world point, limits it with AimPoint, has LogicManager draw the
 * line and then turns the arrow; up and drag-end events lead to Release, which shoots or gives up.
 * Two fields carry the aim between events: choosing_ says that one is wanted, and oldPointer_
 * equal to Nowhere says that none is drawn, so the frame update can try again. LetShoot has to be
 * called before Release lets a shot go.
 */
#include "ui/level/AimInput.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "core/message/Messager.h"
#include "core/utils/InputListener.h"
#include "core/utils/TransformExtension.h"
#include "engine/app/Input.h"
#include "engine/app/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/UiRect.h"
#include "guide/GuideManager.h"
#include "play/flow/AimRange.h"
#include "play/flow/LogicManager.h"
#include "play/model/PanelData.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "progress/timer/TimerDataManager.h"
#include "tools/GameRecord.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/effects/actions/BoardPfx.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/widget/ItemToastView.h"
#include "ui/level/LauncherRing.h"

using Data::Play::ItemColor;
using Data::Play::Panel::PanelData;
using Data::Timer::TimerDataManager;
using Engine::Vec2;
using Engine::Vec3;
using Logic::LogicManager;
using Logic::Play::AimRange;
using Message::MessageCmd;
using Message::Messager;
using View::Effect::Pfx::Actions::NewElementPfx;
using View::Play::PlayViewDefine;

namespace UI::GamePlay {
namespace {

// A marker compared by equality. It lies so far off the screen, about 14000 pixels from the
// corner, that the first aim passes the dead zone without a move.
constexpr Vec2 Nowhere{-10000, -10000};
constexpr float DeadZone = 1;      // pixels that a finger may tremble
constexpr float Tolerance = 0.1f;  // below the lowest aim, in the world
constexpr float TapTime = 0.4f;    // seconds; a longer press does not swap
constexpr float ArrowFade = 0.1f, TopFade = 0.2f, FaintTop = 0.1f;
constexpr float ArrowRange = 1;  // above the launcher the arrow has its full length
constexpr float ArrowMinHeight = 160, ArrowMaxHeight = 200;
constexpr float RingRadius = 62;  // of the landing place, with some air around it

Vec3 FingerInWorld() {
    const Engine::ScreenProfile& screen = Engine::Screen::Profile();
    Vec2 finger = Engine::Input::GetPointer().position;
    Vec3 onScreen{std::clamp(finger.x, 0.0f, static_cast<float>(screen.width)),
                  std::clamp(finger.y, 0.0f, static_cast<float>(screen.height)), 0};
    return Engine::Camera::Main()->ScreenToWorld(onScreen);
}

}  // namespace

AimInput::AimInput(GamePlayUI& ui, const LauncherRing& ring)
    : ui_(ui), ring_(ring), oldPointer_(Nowhere), arrowScale_(ui.ArrowBgGo->LocalScale().x) {
    ui.ArrowBgCanvasGroup->SetAlpha(0);
}

void AimInput::Listen(Core::PageEvents& events) {
    using Engine::PointerEvent;
    using Kind = Engine::PointerEventKind;
    auto aim = [this](PointerEvent&) { Aim(); };
    auto end = [this](PointerEvent& event) { Release(event); };

    auto& surface = *ui_.InputInputListener;
    for (auto* signal : {&surface.OnDown, &surface.OnDragBegin, &surface.OnDragging, &surface.OnLongPress})
        events.On(surface, *signal, aim);
    for (auto* signal : {&surface.OnUp, &surface.OnDragEnd}) events.On(surface, *signal, end);
    events.On(surface, surface.OnDown, [](PointerEvent&) {
        if (NewElementPfx::IsShown()) Engine::EventSystem::Current()->MarkEarly();
    });

    events.On(*ui_.SwitchBtnEventTrigger, Kind::Down, [this](PointerEvent&) {
        pressTime_ = Engine::Clock::Time();
        if (LogicManager::Instance()->IsCanOperate()) UpdateArrow();
    });
    // Up has to come before the click and before the end of the drag: OnSwitch reads isTap_, and
    // Release would already have set oldPointer_ back to Nowhere, so that an aim looked like a
    // tap. The limit grows with the time scale; at a scale of 2 the press may span 0.8 on the
    // clock.
    events.On(*ui_.SwitchBtnEventTrigger, Kind::Up, [this](PointerEvent&) {
        HideArrow();
        bool hasAimed = oldPointer_ != Nowhere;
        isTap_ = !hasAimed && Engine::Clock::Time() - pressTime_ < TapTime * Engine::Clock::TimeScale();
    });
    // The ring lies below the button for swapping, which is away while a bomb or the laser is loaded.
    for (auto* launcher : {&*ui_.SwitchBtnEventTrigger, &*ui_.RararaRingEventTrigger}) {
        events.On(*launcher, Kind::Drag, aim);
        events.On(*launcher, Kind::EndDrag, end);
    }
    events.Click(
        ui_.SwitchBtnBtn, [this] { OnSwitch(); }, Sound::SoundIndex::None);
    events.Hear(MessageCmd::PanelViewOnHideArrow, [this] { HideArrow(); });
    events.Hear(MessageCmd::ShowTargetAngleInfo, [this](Utils::Hex, Vec3 place) { landing_ = place; });
    events.Hear(MessageCmd::OnUpdate, [this] {
        // Wherever the finger comes down: who loads a bomb wants to see the board, too.
        if (Engine::Input::GetPointer().down) NewElementPfx::SendAway();
        AimAtLast();
    });
}

Vec3 AimInput::Launcher() const { return ui_.UseGo->Position(); }

// Limits the finger to the aim range. With lowest at 2, a finger at 1.95 is raised to 2, while one
// at 1.8 yields nothing; too far to the side is clamped and does not refuse the aim.
std::optional<Vec3> AimInput::AimPoint(Vec3 finger) const {
    float lowest = Launcher().y + AimRange::Lowest;
    if (finger.y <= lowest - Tolerance) return std::nullopt;
    finger.x = std::clamp(finger.x, -AimRange::HalfWidth, AimRange::HalfWidth);
    finger.y = std::max(finger.y, lowest);
    return finger;
}

void AimInput::Aim() {
    // Set before the board is asked, so that a touch during its movement is kept and AimAtLast or
    // Resume can draw it later.
    choosing_ = true;
    if (View::Play::GridView::Instance()->IsMoving) return;
    if (!std::exchange(isShowLine_, true)) TimerDataManager::Instance()->StartDragGameTimer();

    auto& play = *LogicManager::Instance();
    std::optional<Vec3> point = AimPoint(FingerInWorld());
    if (!point) {
        if (!isArrowHidden_) HideArrow();
        return play.HideLine();
    }

    Vec2 pointer = Engine::Input::GetPointer().position;
    // Measured from the last position that passed, not from the last event, so slow moves add up:
    // two steps of 0.6 pixels make 1.2 and redraw the line.
    if ((pointer - oldPointer_).Length() < DeadZone) return;
    bool isFirst = std::exchange(oldPointer_, pointer) == Nowhere;

    Messager::Dispatch(MessageCmd::SaveTouchPos, *point);
    // Cleared just before the line is asked for, so that FitArrow does not shorten the arrow to
    // the landing place of an earlier aim.
    landing_.reset();
    if (!play.ShootOnScreen(*point, Launcher())) {
        // A refused aim must look undrawn; otherwise a finger that stays still would be stopped by
        // the dead zone and AimAtLast would not retry.
        oldPointer_ = Nowhere;
        return;
    }
    if (isFirst) NewElementPfx::SendAway();  // it hides the aim of a finger that was down before it came
    FadeTop(FaintTop);
    Messager::Dispatch(MessageCmd::SetDailyPuzzleUITranslucent, true);
    Messager::Dispatch(MessageCmd::DailyPuzzleResetEachDelay);
    if (isFirst) Logic::GameRecord::Instance()->SaveTouchStartPos(*point);
    ui_.GuideToastBomb2ToastView->SetVisible(false);
    ui_.GuideToastRocket2ToastView->SetVisible(false);
    UpdateArrow();
    if (PanelData::Instance()->IsLaserType()) {
        ui_.UseLaserGo->SetLocalAngles({0, 0, TurnToward(*point, ui_.UseLaserGo->LocalAngles().z)});
    }
}

// A finger that waits without moving gets its line as soon as play allows it.
void AimInput::AimAtLast() {
    bool isWaiting = choosing_ && oldPointer_ == Nowhere && Engine::Input::GetPointer().held;
    if (!isWaiting || !LogicManager::Instance()->IsCanOperate()) return;
    auto* guide = Logic::Guide::GuideManager::Instance();
    if (guide && !guide->CanOperate()) return;
    // Tested here first, since Aim would start the drag timer for a finger that is held below the
    // launcher.
    if (AimPoint(FingerInWorld())) Aim();
}

void AimInput::Release(const Engine::PointerEvent& event) {
    HideArrow();
    oldPointer_ = Nowhere;  // the next finger may come down in the same place
    auto& play = *LogicManager::Instance();
    if (!canShoot_ || ring_.IsTurning()) {
        choosing_ = false;
        EndDragTime();
        ShowTop();
        return play.OnShootFail();
    }
    // One drag can end with both an up and a drag-end event. The first takes choosing_ and the
    // second stops here, so there is one shot.
    if (!std::exchange(choosing_, false)) return;
    EndDragTime();
    ShowTop();

    Vec3 finger = FingerInWorld();
    Logic::GameRecord::Instance()->SaveTouchEndPos();
    std::optional<Vec3> point = AimPoint(finger);
    if (!point || event.Cancelled || !play.OnShoot(*point, Launcher())) play.HideLine();
}

// Takes up an aim kept in choosing_. A line already begun is closed as a failed shot first; then
// oldPointer_ is reset so that Aim draws again for a finger that has not moved.
void AimInput::Resume() {
    if (!choosing_) return;
    if (isShowLine_) {
        EndDragTime();
        LogicManager::Instance()->OnShootFail();
    }
    if (Engine::Input::GetPointer().held) oldPointer_ = Nowhere;
    Aim();
}

void AimInput::Drop() {
    choosing_ = false;
    oldPointer_ = Nowhere;
    EndDragTime();
    HideArrow();
    ShowTop();
    LogicManager::Instance()->HideLine();
}

void AimInput::EndDragTime() {
    // The flag pairs the calls: Aim starts the timer once, and a repeated end does nothing.
    if (std::exchange(isShowLine_, false)) TimerDataManager::Instance()->EndDragGameTimer();
}

void AimInput::OnSwitch() {
    HideArrow();
    if (ring_.IsTurning()) return;
    auto* guide = Logic::Guide::GuideManager::Instance();
    bool canAim = !guide || guide->CanOperate();
    // A long press or an aim does not swap, but while the guide forbids operating the length of
    // the press is ignored.
    if (canAim && !isTap_) return;
    LogicManager::Instance()->OnSwitchRarara();
}

void AimInput::ShowTop() {
    FadeTop(1);
    Messager::Dispatch(MessageCmd::SetDailyPuzzleUITranslucent, false);
}

void AimInput::FadeTop(float alpha) {
    if (std::exchange(topAlpha_, alpha) == alpha) return;  // every move of the finger asks for it
    topFade_.Kill();
    topFade_ = FadeTo(*ui_.TopUICanvasGroup, alpha, TopFade);
}

// --- The arrow

void AimInput::HideArrow() {
    arrowFade_.Kill();
    arrowFade_ = FadeTo(*ui_.ArrowBgCanvasGroup, 0, ArrowFade);
    isArrowHidden_ = true;
    landing_.reset();
}

// The arguments of atan2 are swapped so that straight up is 0, and the sign is turned so that
// right is negative: an offset of (1, 1) gives -45 degrees, (-1, 0) gives 90. An offset of zero
// has no direction and keeps the present angle.
float AimInput::TurnToward(Vec3 point, float present) const {
    Vec3 way = point - Launcher();
    if (way.x == 0 && way.y == 0) return present;
    return -std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>;
}

void AimInput::UpdateArrow() {
    Vec3 finger = FingerInWorld();
    float height = finger.y - Launcher().y;
    float length = std::clamp(height / ArrowRange, 0.0f, 1.0f);
    ui_.ArrowFgTrans->SetSizeDelta({ui_.ArrowFgTrans->SizeDelta().x, Engine::Mix(ArrowMinHeight, ArrowMaxHeight, length)});
    if (height <= 0) {
        if (!isArrowHidden_) HideArrow();
        return;
    }
    if (std::exchange(isArrowHidden_, false)) {
        arrowFade_.Kill();
        arrowFade_ = FadeTo(*ui_.ArrowBgCanvasGroup, 1, ArrowFade);
    }
    ui_.ArrowBgGo->SetLocalAngles({0, 0, TurnToward(finger, ui_.ArrowBgGo->LocalAngles().z)});
    FitArrow();
    ColorArrow();
}

// It ends before the landing place, also on the longest board.
void AimInput::FitArrow() {
    const Engine::UiRect& arrow = *ui_.ArrowBgTrans;
    float scale = arrowScale_;
    if (landing_) {
        float way = (ui_.UseGo->ToLocal(*landing_)).XY().Length();
        // At scale 1 the arrow reaches its height times (1 - pivot) beyond its pivot. With a
        // height of 200, a pivot of 0 and a way of 212 the limit is (212 - 62) / 200 = 0.75. A way
        // shorter than the ring radius falls below 0, which is stopped at 0 further down.
        scale = std::min(scale, (way - RingRadius) / (arrow.Height() * (1 - arrow.Pivot().y)));
    }
    Utils::TransformExtension::SetScaleXY(*ui_.ArrowBgGo, arrowScale_, std::max(scale, 0.0f));
}

void AimInput::ColorArrow() {
    const auto& launcher = *PanelData::Instance();
    // The launcher is asked for a colour only while its type has one here; otherwise the arrow is
    // posed for None.
    ItemColor color = launcher.IsRararaType() ? launcher.GetUseRararaColor() : ItemColor::None;
    ui_.ArrowBgAnim->Pose(PlayViewDefine::GetAimTime(color));
}

}  // namespace UI::GamePlay
