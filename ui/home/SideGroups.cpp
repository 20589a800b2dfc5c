/*
 * Slides the groups around the map off the screen and back. The constructor notes where the top
 * bar and the clouds rest, and both directions aim at places worked out from these notes, so
 * repeated calls do not drift. Running tweens are kept in moves_, and each new direction stops
 * them first.
 */
#include "ui/home/SideGroups.h"

#include <utility>

#include "engine/ui/UiRect.h"
#include "ui/bindings/GameLevelUI.h"

using Engine::Ease;
using Engine::Vec2;

namespace UI::GameLevel {
namespace {

constexpr float UiMoveTime = 0.53f, CloudFgMoveTime = 0.65f, CloudFgCornerMoveTime = 0.6f;  // seconds
// Given for the right side; the left column and the left cloud use the same x negated.
constexpr Vec2 IconsOut{400, 0}, TopOut{0, 540}, CloudOut{0, -500}, CornerOut{500, -500};

}  // namespace

// Must run while the layout is at rest, because MoveIn returns to the positions read here.
SideGroups::SideGroups(GameLevelUI& ui)
    : ui_(ui),
      top_(ui.TopUITrans->AnchoredPosition()),
      cloud_(ui.CloudFgTrans->AnchoredPosition()),
      leftCloud_(ui.CloudFg1Trans->AnchoredPosition()),
      rightCloud_(ui.CloudFg2Trans->AnchoredPosition()) {}

void SideGroups::Move(Engine::Node& node, Vec2 place, float seconds, Ease ease) {
    moves_.push_back(MoveAnchoredTo(node, place, seconds).SetEase(ease));
}

void SideGroups::MoveOut() {
    // Stops the opposite slide and leaves moves_ empty for the new one; otherwise two tweens would
    // pull at the same node.
    for (Engine::Tween& move : std::exchange(moves_, {})) move.Kill();
    // Both columns take the height of the left one: at y -120 they go to (-400, -120) and (400,
    // -120).
    Vec2 columns{IconsOut.x, ui_.LeftUITrans->AnchoredPosition().y};
    Move(*ui_.LeftUIGo, {-columns.x, columns.y}, UiMoveTime, Ease::OutQuad);
    Move(*ui_.RightUIGo, columns, UiMoveTime, Ease::OutQuad);
    Move(*ui_.TopUIGo, top_ + TopOut, UiMoveTime, Ease::OutQuad);
    Move(*ui_.CloudFgGo, cloud_ + CloudOut, CloudFgMoveTime, Ease::OutSine);
    Move(*ui_.CloudFg1Go, leftCloud_ + Vec2{-CornerOut.x, CornerOut.y}, CloudFgMoveTime, Ease::OutSine);
    Move(*ui_.CloudFg2Go, rightCloud_ + CornerOut, CloudFgMoveTime, Ease::OutSine);
}

void SideGroups::MoveIn() {
    for (Engine::Tween& move : std::exchange(moves_, {})) move.Kill();
    // The columns rest at x 0, so unlike the others they need no noted position.
    Vec2 columns{0, ui_.LeftUITrans->AnchoredPosition().y};
    Move(*ui_.LeftUIGo, columns, UiMoveTime, Ease::OutQuad);
    Move(*ui_.RightUIGo, columns, UiMoveTime, Ease::OutQuad);
    Move(*ui_.TopUIGo, top_, UiMoveTime, Ease::OutQuad);
    Move(*ui_.CloudFgGo, cloud_, CloudFgMoveTime, Ease::OutSine);
    Move(*ui_.CloudFg1Go, leftCloud_, CloudFgCornerMoveTime, Ease::OutSine);
    Move(*ui_.CloudFg2Go, rightCloud_, CloudFgCornerMoveTime, Ease::OutSine);
}

void SideGroups::Reset() {
    // No tween here: x jumps to 0 and each column keeps its own height.
    for (Engine::UiRect* column : {ui_.LeftUITrans, ui_.RightUITrans})
        column->SetAnchoredPosition({0, column->AnchoredPosition().y});
}

}  // namespace UI::GameLevel
