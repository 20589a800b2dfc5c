/*
 * Decides whether a touch in a level may do anything, and turns those that may into switches of
 * the play state machine. Drags, shots and the launcher's buttons pass IsCanOperate first, which
 * joins the machine's state, the lock, the loaded bullet and the moves left. A drag only draws a
 * line; letting go fills the shot data and enters Shoot, and canShoot_ then stays false until
 * SetCanShoot raises it again. OnUpdate runs the countdowns of the lock and watches for idle
 * players.
 */
#include "play/flow/LogicManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/logic/GameDefine.h"
#include "core/logic/VibrateManager.h"
#include "engine/app/Input.h"
#include "engine/time/Clock.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "guide/GuideManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/timer/TimerManager.h"
#include "tools/GameRecord.h"

namespace Logic {

using namespace Play::PlayState::StateData;
using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Data::Play::Panel::PanelData;
using Guide::GuideManager;
using Play::PlayState::PlayStateMachine;
using View::Play::GridView;

namespace {

constexpr double IdleTime = 30;  // seconds without a touch
constexpr int SwitchVibrateDuring = 5, SwitchVibrateStrength = 100;

void Vibrate(int times, int strength) {
    if (auto* vibrate = VibrateManager::Instance()) vibrate->PlayVibrate(times, strength);
}

PlayStateMachine& Machine() { return *PlayStateMachine::Instance(); }

bool GuideAllowsOperate() { return !GuideManager::Instance() || GuideManager::Instance()->CanOperate(); }

bool GuideAllowsButton() { return !GuideManager::Instance() || GuideManager::Instance()->CanButton(); }

}  // namespace

void LogicManager::OnCreate() {
    // Idle time counts from here until the first touch; counted from 0, the first update could
    // already take the player for idle.
    lastTouch_ = Engine::Clock::RealTime();
    Handler::FortuneFlowerHandler::EnterGame();
}

void LogicManager::OnUpdate() {
    UpdateTimer();
    UpdateForbidOperate();
    auto* flower = Data::FortuneFlower::FortuneFlowerDataManager::Instance();
    if (flower && flower->IsOpening()) Handler::FortuneFlowerHandler::RefreshTime();
}

// The stopwatch of play runs from the first touch until nobody has touched the screen for a while.
void LogicManager::UpdateTimer() {
    auto* stopwatch = Timer::TimerManager::Instance();
    if (!stopwatch) return;
    double now = Engine::Clock::RealTime();
    // TimerStart is called in each frame of a held touch and TimerPause in each idle one, not just
    // at the change. With the last touch at 100 s, the pauses begin at 130 s.
    if (Engine::Input::GetPointer().held) {
        stopwatch->TimerStart();
        lastTouch_ = now;
    } else if (now - lastTouch_ >= IdleTime) {
        stopwatch->TimerPause();
    }
}

// A reason with left below 0 has no end set and is passed over, so it holds until it is removed.
// When a countdown is up, the defaults free the reason and clear its time together: 0.5 s with
// frames of 0.25 s ends in the second update.
void LogicManager::UpdateForbidOperate() {
    for (Forbid& forbid : forbids_) {
        if (forbid.left < 0) continue;
        forbid.left -= Engine::Clock::FrameTime();
        if (forbid.left <= 0) forbid = {};
    }
}

// --- the input lock

LogicManager::Forbid& LogicManager::ForbidOf(ForbidOperateReason reason) {
    // A reason's slot is its distance from Eliminate, which is slot 0. at() throws for a reason
    // outside the nine slots, so a tenth one needs a larger array.
    return forbids_.at(static_cast<int>(reason) - static_cast<int>(ForbidOperateReason::Eliminate));
}

void LogicManager::AddForbidOperate(ForbidOperateReason reason) { ForbidOf(reason).holds = true; }

void LogicManager::RemoveForbidOperate(ForbidOperateReason reason) { ForbidOf(reason).holds = false; }

// Sets the time only; the reason goes on holding until the countdown ends. With 2 s left and a
// delay of 0.5, add gives 2.5, force 0.5 and neither 2; add wins when both are set. The max with 0
// keeps the -1 of an unset time out of the sum.
void LogicManager::RemoveForbidOperate(ForbidOperateReason reason, float delay, bool add, bool force) {
    float& left = ForbidOf(reason).left;
    left = add ? std::max(left, 0.0f) + delay : force ? delay : std::max(left, delay);
}

// Looks at holds alone: a countdown whose reason does not hold locks nothing.
bool LogicManager::CanOperate() const {
    return std::none_of(forbids_.begin(), forbids_.end(), [](const Forbid& forbid) { return forbid.holds; });
}

// isPre drops just the lock. The state None, a loaded bullet, a grid at rest, moves left and a
// game not ended are required either way; a missing grid view counts as at rest.
bool LogicManager::IsCanOperate(bool isPre) const {
    const auto& play = *PlayDataManager::Instance();
    GridView* view = GridView::Instance();
    return Machine().IsState(PlayStateType::None) && (isPre || CanOperate()) && CanShoot() && !(view && view->IsMoving) &&
           !play.IsMoveUseUp() && !play.IsGameEnd;
}

// PreToUseCmd raises canShoot_ from its view update, so without a play view the flag is not asked.
bool LogicManager::CanShoot() const { return canShoot_ || !Play::PlayViewManager::Instance(); }

// --- aim and shot

bool LogicManager::ShootOnScreen(Engine::Vec3 touchPos, Engine::Vec3 startPos) {
    // A refused drag returns before isAiming_ is set, so a tutorial may still draw its line.
    if (!IsCanOperate() || !GuideAllowsOperate()) return false;
    if (auto* guide = GuideManager::Instance()) guide->UpdateFromOperate();
    isAiming_ = true;
    aimAssist_.BeforeNext();
    CheckVibrate(touchPos - startPos);
    GridView* view = GridView::Instance();
    // With no grid view there is no line to draw, yet the drag counts as accepted.
    if (!view) return true;
    switch (PanelData::Instance()->Type) {
        case PanelDataType::Bomb: view->DragOnScreenForBomb(touchPos, startPos); break;
        case PanelDataType::Laser: view->DragOnScreenForLaser(touchPos, startPos); break;
        default: view->DragOnScreen(touchPos, startPos); break;
    }
    return true;
}

// Vibrates when enough time has passed and the aim has also turned far enough since the last
// vibration. Both marks move only then, so a slow turn adds up until it counts. The first call
// starts the clock at now.
void LogicManager::CheckVibrate(Engine::Vec3 direction) {
    double now = Engine::Clock::Time();
    if (vibrateTime_ < 0) vibrateTime_ = now;
    // Degrees from straight up, positive to the left: the direction (-1, 1) gives atan2(1, 1) =
    // 45, and (1, 1) gives -45.
    float angle = std::atan2(-direction.x, direction.y) * 180 / std::numbers::pi_v<float>;
    if (now - vibrateTime_ < GameDefine::LineVibrateCd || std::abs(angle - vibrateAngle_) < GameDefine::LineVibrateAngle) return;
    vibrateTime_ = now;
    vibrateAngle_ = angle;
    Vibrate(GameDefine::LineVibrateDuring, GameDefine::LineVibrateStrength);
}

bool LogicManager::OnShoot(Engine::Vec3 touchPos, Engine::Vec3 startPos) {
    // Asked again on letting go, since the state, the lock or the tutorial may have changed after
    // the last drag.
    if (!IsCanOperate() || !GuideAllowsOperate()) return false;
    aimAssist_.BeforeNext();
    auto shot = StateDataFactory::Pop<ShootStateData>();
    shot->IsHelpShoot = aimAssist_.Correct(startPos, touchPos);
    shot->StartPos = startPos;
    // The offset from the launcher goes through Kept and is added back, so the shot works with
    // what Kept returns and not with the raw touch.
    shot->TouchPos = startPos + RoundMsg::Kept(touchPos - startPos);
    // Lowered before the switch, because Shoot is entered inside SwitchState and must not find the
    // launcher still open.
    canShoot_ = isAiming_ = false;
    if (auto* timer = Data::Timer::TimerDataManager::Instance()) timer->EndWaitTimer();
    Machine().SwitchState(PlayStateType::Shoot, shot);
    return true;
}

void LogicManager::HideLine() {
    isAiming_ = false;
    if (auto* view = GridView::Instance()) view->HideLine();
}

void LogicManager::ShootOnScreenForGuide(Engine::Vec3 touchPos, Engine::Vec3 startPos) {
    auto* view = GridView::Instance();
    if (view && !isAiming_) view->DragOnScreenForGuide(touchPos, startPos);
}

// HideLine also clears isAiming_, so without this test a tutorial would take the line from a
// player who is aiming.
void LogicManager::HideLineForGuide() {
    if (!isAiming_) HideLine();
}

void LogicManager::ShowHelpLine(Engine::Vec3 touchPos, Engine::Vec3 startPos) {
    if (auto* view = GridView::Instance()) view->ShowHelpLineForGuide(touchPos, startPos);
}

void LogicManager::HideHelpLine() {
    if (auto* view = GridView::Instance()) view->HideHelpLine();
}

bool LogicManager::CheckBadForElement(const Data::Play::Element::ElementData& element) {
    using Data::Play::Element::Kind;
    return Data::Play::Element::KindOf(element.GetElementType()).Is(Kind::Harmful);
}

// --- the launcher

bool LogicManager::OnSwitchRarara() {
    if (!IsCanOperate() || !GuideAllowsButton()) return false;
    Vibrate(SwitchVibrateDuring, SwitchVibrateStrength);
    Machine().SwitchState(PlayStateType::SwitchPanel);
    return true;
}

bool LogicManager::OnClickItem(PanelDataType type) {
    const auto& game = *GameDataManager::Instance();
    if (!IsCanOperate() || IsForbidProps) return false;
    // Bomb and laser need full energy and no lock of their own. Other types have no such test, so
    // the bubbles can be chosen again at any charge.
    if (type == PanelDataType::Bomb && (!game.IsBombEnergyMax() || game.BombLock)) return false;
    if (type == PanelDataType::Laser && (!game.IsLaserEnergyMax() || game.LaserLock)) return false;
    auto data = StateDataFactory::Pop<SwitchItemStateData>();
    data->Type = type;
    Machine().SwitchState(PlayStateType::SwitchItem, data);
    return true;
}

// Neither coins nor energy are looked at here: true means that the switch to ChargeItem was made,
// not that anything was paid.
bool LogicManager::ChargePanelItem(PanelDataType type) {
    if (!IsCanOperate() || !GuideAllowsButton()) return false;
    auto data = StateDataFactory::Pop<ChargeItemStateData>();
    data->Type = type;
    Machine().SwitchState(PlayStateType::ChargeItem, data);
    return true;
}

}  // namespace Logic
