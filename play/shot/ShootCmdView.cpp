/*
 * Shows the shot from what OnExecute left behind. OnViewExecute starts everything in one go: the
 * flight, the hits on the way, the shaking neighbours and the bump, the last two delayed by the
 * flight time. When the flight ends, its callback sets the view into its cell or throws it off the
 * screen. OnViewUpdate keeps the command open until then, whatever duration was set.
 */
#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/message/Messager.h"
#include "play/effects/EffectView.h"
#include "play/shot/ShootCmd.h"
#include "play/view/ElementView.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayCmd {

using namespace PlayEffect;
using Data::Play::ObstacleType;
using Engine::Vec2;
using Message::MessageCmd;
using Message::Messager;
using Sound::SoundIndex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr float ShakeTime = 0.15f;  // one way
constexpr float ShakeStep = 0.05f;  // neighbours feel it less, the farther away they are
constexpr float ShakeDelay = 0.2f;  // ... and later: part of the shake time for each cell
constexpr float Bump = 0.15f, BumpDelay = 0.05f;
constexpr float WarningTime = 1.5f;
constexpr int AlarmingMoves = 5;
constexpr float ThrowTime = 2, ThrowDepth = 10, ThrowWidth = 2;

Vec3 Toward(Vec3 from, Vec3 to, float length) {
    // Depth is ignored. Two points in the same place have no direction and give a zero vector
    // instead of a division by zero.
    Vec2 way = (to - from).XY();
    return way.Length() < 0.00001f ? Vec3() : Vec3(way * (length / way.Length()));
}

// There and back.
Engine::Tween Nudge(ElementView& view, Vec3 rest, Vec3 way, float delay) {
    // The second loop runs backwards, so the view ends at rest; at speed 1 both ways take 0.3.
    return Engine::MoveLocalTo(view.GetNode(), rest + way, ShakeTime / PlayViewDefine::ViewSpeed)
        .SetDelay(delay)
        .SetLoops(2, true);
}

// A bullet without a place drops off the screen, away from where it came.
void Throw(ElementView& view, float aside) {
    view.KillTween(false);
    Engine::Node& node = view.GetNode();
    view.SetTween(
        Engine::MoveYTo(node, LauncherLine() - ThrowDepth, ThrowTime).SetEase(Ease::OutQuad).OnComplete([bullet = view.Data] {
            GridView::Instance()->RemoveElement(*bullet);
        }));
    view.SetTween2(Engine::MoveLocalXTo(node, node.LocalPosition().x + aside, ThrowTime).SetEase(Ease::OutQuart));
}

void ShowWarning(int moves) {
    const auto* common = Config::ConfCommon::Get(0);
    // The configured number is tested first and wins if it is 5 as well. For other counts nothing
    // is shown.
    PfxType kind = common && moves == common->LastMovesWarning ? PfxType::LastMoveWarningPfx
                   : moves == AlarmingMoves                    ? PfxType::LastMoveAlarmingPfx
                                                               : PfxType::None;
    if (kind == PfxType::None) return;
    PlaySound(SoundIndex::GamePlayLastMoves);
    auto warning = PfxInfoFactory::Pop(kind, {}, {.Duration = WarningTime / PlayViewDefine::ViewSpeed, .IgnoreScale = true});
    auto number = PfxDataFactory::Pop<PfxData::IntPfxData>();
    number->value = moves;
    warning->Data = number;
    PfxManager::Instance()->ShowEffect(warning);
}

}  // namespace

void ShootCmd::OnViewExecute() {
    if (!hasEliminate_) Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    Messager::Dispatch(MessageCmd::PanelViewOnUseDone);
    Messager::Dispatch(MessageCmd::OnMoveChanged, 0);
    PlaySound(SoundIndex::GamePlayShoot);
    EndAim();

    ElementView& view = *GridView::Instance()->AddElement(*bullet_, true);
    if (obstacleType_ == ObstacleType::None) {
        view.SetObstacleSprite("");
        // The object is recycled while the view still refers to it; the reference is dropped
        // afterwards.
        GridView::Instance()->RecycleObstacle(view.ObstacleObj.Get());
        view.SetObstacleObj(nullptr);
    }
    ShowFlight(view);
    ShowPassed();
    TurnAimed();
    float flight = FlightTime(), overhang = ShowShake(flight);
    if (target_ && !hasEliminate_) {
        ShowBump(view, flight);
        overhang = std::max(overhang, BumpDelay);
    }
    ShowWarning(moveNum_);
    // A match sets no time of its own and relies on OnViewUpdate to wait for the landing.
    // Otherwise, with a flight of 0.5 and a neighbour shaking three cells away at speed 1, it is
    // 0.5 + 0.06.
    during_ = isMatch_ ? 0 : flight + overhang;  // but never less than the flight
}

void ShootCmd::ShowFlight(ElementView& view) {
    const auto& points = path_.BallPoints;
    view.SetPosition(points.front().x, points.front().y);
    landing_ = Fly(view.GetNode(), std::identity());
    ForEachStretch([&](const Vec3& to, float start, float time) {
        if (to.y < points.front().y) return;  // back past the launcher, and off the screen
        // The last stretch is recognised by address, so the callback must receive the points of
        // BallPoints themselves, not copies. Each earlier stretch ends in a rebound.
        PlaySound(&to == &points.back() ? SoundIndex::ElementPlace : SoundIndex::GamePlayRebound, start + time);
    });
    const auto& line = path_.LinePoints;
    // The last two points of the line tell which way the bullet was moving; a lost one is thrown
    // to the opposite side.
    bool wentLeft = line.size() > 1 && line.back().x < line[line.size() - 2].x;
    // Captures copies instead of the command, so the landing does not depend on members that Clear
    // resets.
    auto land = [bullet = bullet_, target = target_, wentLeft] {
        ElementView* landed = GridView::Instance()->GetElement(*bullet);
        if (!landed) return;
        if (target) return landed->SetPositionLogic(target->X, target->Y, target->Z);
        Throw(*landed, wentLeft ? ThrowWidth : -ThrowWidth);
    };
    points.size() > 1 ? void(landing_.OnComplete(land)) : land();  // there may be nowhere to fly
}

// Returns how long after the landing the last neighbour begins to shake.
float ShootCmd::ShowShake(float flight) {
    float longest = 0;
    for (const Shaken& shaken : shaken_) {
        ElementView* view = GridView::Instance()->GetElement(*shaken.element);
        // A view already moved by its third tween is passed over: its present position is not its
        // rest, and it would come back to the wrong place.
        if (!view || view->IsTween3Playing()) continue;
        // At speed 1 a neighbour one cell away starts at once and moves by 0.15; one three cells
        // away starts 0.06 later and moves by 0.05.
        float delay = ShakeTime / PlayViewDefine::ViewSpeed * (shaken.cells - 1) * ShakeDelay;
        float length = (ShakeRange - shaken.cells + 1) * ShakeStep;
        Vec3 rest = view->GetNode().LocalPosition();
        view->SetTween3(Nudge(*view, rest, Toward(path_.BallPoints.back(), rest, length), flight + delay));
        longest = std::max(longest, delay);
    }
    return longest;
}

void ShootCmd::ShowBump(ElementView& view, float flight) {
    const auto& points = path_.BallPoints;
    if (points.size() < 2) return;
    // The rest is worked out from the cell, because the view itself is still at the start of its
    // flight. The push continues the last stretch, and BumpDelay lets the landing put the view in
    // its cell first.
    Vec3 rest(Utils::Hex::GetViewPosByHex(target_->X, target_->Y, target_->Z), view.GetNode().LocalPosition().z);
    view.SetTween3(Nudge(view, rest, Toward(points[points.size() - 2], points.back(), Bump), flight + BumpDelay));
}

void ShootCmd::OnViewUpdate() {
    ShotCmd::OnViewUpdate();
    // Time alone may not end the command, as a match sets it to 0 while the bullet is still
    // flying.
    IsDone = IsDone && !landing_.IsPlaying();
}

}  // namespace Logic::Play::PlayCmd
