/*
 * Shows the player how to aim: a finger moves over the board, and the aiming line follows it from
 * the launcher. DragAction finds the launcher, lets the subclass build its sequence in
 * Demonstrate, and finishes when totalTime_ has passed, whatever the sequence still does. Each
 * step of an aiming tween calls Aim, which hands the finger's position to LogicManager. End stops
 * the sequence and takes ring, line and finger away.
 */
#include "guide/actions/DragActions.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "play/flow/LogicManager.h"
#include "play/view/GridView.h"
#include "ui/framework/UIManager.h"

namespace Logic::Guide::Actions {

using Engine::Ease;
using Engine::MoveTo;
using Engine::MoveXTo;
using Engine::MoveYTo;
using Engine::Node;
using Engine::Sequence;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

// --- what they have in common

void DragAction::OnStart() {
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnHideArrow);
    using Platform::Analyze::AnalyzeMgr;
    using Platform::Analyze::DlgShow;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameGuideDlg, DlgShow::SourceEnum::SourceGameScr,
                            DlgShow::TimingEnum::TimingAuto);
    auto* pages = UI::UIManager::Instance();
    Node* launcher = pages ? pages->QueryTransform("GamePlayShootStartPos") : nullptr;
    // With nothing to aim from, the action finishes at once and does not hold up its step.
    // launcher_ has to be set before Demonstrate, whose tweens aim from it.
    if (!launcher) return OnFinish();
    launcher_ = launcher->Position();
    Demonstrate();
}

void DragAction::OnUpdate() {
    timer_ += Engine::Clock::FrameTime();
    if (timer_ >= totalTime_) OnFinish();
}

void DragAction::End() {
    if (std::exchange(hasEnded_, true)) return;
    // Killed first: its tweens move the finger and call Aim, which must stop before the finger
    // goes.
    sequence_.Kill();
    ring_.Remove();
    HideFinger();
}

Vec3 DragAction::CellPlace(Utils::Hex cell) {
    auto* board = View::Play::GridView::Instance();
    Vec3 place = Utils::Hex::GetViewPos3ByHex(cell.X, cell.Y, cell.Z, 0);
    // Without a board the view position is used as it is.
    return board ? board->GetWorldPos(place, true) : place;
}

Node* DragAction::ShowFinger(Vec3 place) {
    return finger_.Show(PfxInfoFactory::Pop(PfxType::GuideFingerHold, place, {.IsLoop = true, .IsPlayEffect = true}));
}

void DragAction::ShowRing(Vec3 place, float seconds) {
    ring_.Show(PfxInfoFactory::Pop(PfxType::GuideTargetRing, place, {.Duration = seconds, .IsPlayEffect = true}));
}

Engine::Tween DragAction::Aiming(Engine::Tween move) {
    // The callback holds this, so the tween must be stopped before the action is destroyed.
    return move.OnStep([this] { Aim(); });
}

void DragAction::Aim() {
    auto* player = LogicManager::Instance();
    if (Node* finger = finger_.GetNode(); finger && player) player->ShootOnScreenForGuide(finger->Position(), launcher_);
}

void DragAction::HideFinger() {
    if (auto* player = LogicManager::Instance()) player->HideLineForGuide();
    finger_.Remove();
}

// --- along a way of its own

void GuideDragAction::Demonstrate() {
    constexpr float Pause = 0.5f;
    Vec3 end = FromLauncher(config_.End);
    Node* finger = ShowFinger(FromLauncher(config_.Start));
    if (!finger) return;

    Engine::Tween move;
    if (config_.Move == MoveType::MoveX) move = MoveXTo(*finger, end.x, config_.DurationOnce);
    if (config_.Move == MoveType::MoveY) move = MoveYTo(*finger, end.y, config_.DurationOnce);
    if (config_.Move == MoveType::Move) move = MoveTo(*finger, end, config_.DurationOnce);
    Aiming(move).SetEase(Ease::InOutCubic).OnComplete([this] { OnArrived(); });

    Sequence sequence;
    if (!config_.IsSingle) sequence.AppendInterval(Pause);
    sequence.Append(move);
    if (config_.IsSingle) sequence.AppendInterval(Pause);
    sequence.KeepUntilKilled().AsTween().SetLoops(config_.Loop, true).OnComplete([this] {
        // The rest is a sequence of its own, because an interval appended to the first one would
        // be repeated in every loop.
        if (config_.Delay <= 0) return HideFinger();
        Sequence rest;
        rest.AppendInterval(config_.Delay).AppendCallback([this] { HideFinger(); });
        Play(rest);
    });
    Play(sequence);
}

void GuideDragAction::OnArrived() {
    isThere_ = !isThere_;
    // isThere_ flips at each arrival, so the ring shows at every second one, and IsSingle selects
    // which. A TarX or TarY below 1 means no ring.
    if (isThere_ != config_.IsSingle || config_.TarX < 1 || config_.TarY < 1) return;
    ShowRing(CellPlace(Utils::Hex::VecToHex(config_.TarX, config_.TarY)), 2);
}

// --- the first shot

void GuideFirstStageAction::Demonstrate() {
    constexpr Utils::Hex Target{8, -10, 2};
    constexpr float Side = 3;
    Vec3 start = FromLauncher({0, Side, 0}), target = CellPlace(Target);
    Node* finger = ShowFinger(start);
    if (!finger) return;
    // One loop takes 0.75 + 1.5 + 1 + 1.5 + 0.25 = 5 seconds. The sweep goes to the x values -3
    // and 3 themselves, not to distances from the launcher. The last move returns to the start, so
    // that the next loop does not begin with a jump.
    Sequence sequence;
    sequence.Append(Aiming(MoveXTo(*finger, -Side, 0.75f)).SetEase(Ease::OutCubic))
        .Append(Aiming(MoveXTo(*finger, Side, 1.5f)).SetEase(Ease::InOutCubic))
        .Append(Aiming(MoveTo(*finger, target, 1)).SetEase(Ease::OutBack))
        .AppendCallback([this, target] { ShowRing(target, 2); })
        .AppendInterval(1.5f)
        .Append(Aiming(MoveTo(*finger, start, 0.25f)))
        .AsTween()
        .SetLoops(-1);
    Play(sequence);
}

// --- a shot off the wall

void GuideDoubleBoundAction::Demonstrate() {
    constexpr Utils::Hex Target{3, -5, 2};
    constexpr float Left = 3.2462502f, Above = 2, Aimed = 1.1790626f;
    Vec3 start = FromLauncher({Launcher().x - Left, Above, 0}), target = CellPlace(Target);
    Node* finger = ShowFinger(start);
    if (!finger) return;
    // Only y changes while aiming: the finger stops at the launcher's y plus 1.1790626 and does
    // not go to the target, which the ring marks. Ring and wait both last 1.5 seconds, so the ring
    // is over when the finger starts back.
    Sequence sequence;
    sequence.Append(Aiming(MoveYTo(*finger, Launcher().y + Aimed, 1.5f)).SetEase(Ease::OutBack))
        .AppendCallback([this, target] { ShowRing(target, 1.5f); })
        .AppendInterval(1.5f)
        .Append(Aiming(MoveTo(*finger, start, 0.5f)).SetEase(Ease::OutBack))
        .AsTween()
        .SetLoops(-1);
    Play(sequence);
}

}  // namespace Logic::Guide::Actions
