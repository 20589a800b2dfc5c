/*
 * Plays the recorded walks and meals on one shared clock, on which step n starts at (n - 1) *
 * StepTime. Everything is scheduled at once with delays: moves and bites by ShowWalk, the removal
 * of what was eaten by ShowMeal. The phase lasts as long as the longest walk or the last meal,
 * whichever ends later.
 */
#include <algorithm>

#include "play/effects/EffectView.h"
#include "play/level/AllPacMoveCmd.h"
#include "play/view/element/TurningViews.h"

namespace Logic::Play::PlayCmd {

using namespace PlayEffect;
using Utils::Hex;
using Utils::HexDir;
using View::Play::HolderId;
using View::Play::Element::PacManView;

namespace {

// Seconds; the speed of the view does not count.
constexpr float StepTime = 0.37f;
constexpr float TurnTime = 0.1f;
constexpr float BitePart = 0.85f;  // of a step, until the jaws close
constexpr float LastMealTime = 0.1f;

void ShowBite(Engine::Vec3 place, float delay) {
    ShowPfx(PfxType::PacManEatsBallPfx, place,
            {.Parent = &GridView::Instance()->GetHolder(HolderId::Effect), .DelayTime = delay, .IsLocalMove = true});
}

}  // namespace

void AllPacMoveCmd::OnViewExecute() {
    during_ = 0;
    for (const Walk& walk : walks_) during_ = std::max(during_, ShowWalk(walk));
    // Event pieces are counted as they are seen to go, after those that are eaten out of sight.
    std::ranges::stable_sort(meals_, {},
                             [](const Meal& meal) { return GridView::Instance()->GetElement(*meal.Element) ? meal.Step : 0; });
    for (const Meal& meal : meals_) {
        ShowMeal(meal);
        // A meal in step 2 goes at 0.74 seconds and holds the phase until 0.84.
        during_ = std::max(during_, meal.Step * StepTime + LastMealTime);
    }
}

float AllPacMoveCmd::ShowWalk(const Walk& walk) {
    auto* shown = GridView::Instance()->GetElement(*walk.PacMan);
    if (!shown) return 0;
    auto* view = dynamic_cast<PacManView*>(shown);
    if (!view) {  // a stand-in cannot walk
        shown->SetPositionLogic(walk.Path.back().X, walk.Path.back().Y, walk.Path.back().Z);
        return 0;
    }
    Hex from = walk.Path.front();
    HexDir facing = walk.StartDir;
    // The data is at the end of the walk already, so the picture is put back to its start.
    view->SetPositionLogic(from.X, from.Y, from.Z);
    // Plans a turn only if the direction changes and returns the seconds it takes. The facing is
    // updated now, not when the turn plays, so that the next step compares with the right one.
    auto turn = [&](HexDir dir, float start) {
        if (dir == facing) return 0.0f;
        facing = dir;
        view->After(start, [view, dir] { view->RotateDir(dir, TurnTime); });
        return TurnTime;
    };

    float end = 0;
    int moves = 0;
    for (std::size_t step = 1; step < walk.Path.size(); ++step) {
        Hex to = walk.Path[step];
        // A step spent in place has no movement but still takes its time, because the start is
        // reckoned from the step's index.
        if (to == from) continue;
        float start = (step - 1) * StepTime;
        // The time of this turn is ignored, since it runs alongside the move.
        turn(Hex::GetDir(to - from), start);
        Engine::Vec3 place = Hex::GetViewPos3ByHex(to.X, to.Y, to.Z, view->GetNode().LocalPosition().z);
        auto move = Engine::MoveLocalTo(view->GetNode(), place, StepTime)
                        .SetDelay(start)
                        .SetEase(Engine::Ease::InQuad)
                        .OnStart([view] { view->PlayMove(); })
                        .OnComplete([view] { view->EndMove(); });
        // Both moves are set up now, each with its own delay, and a walk has two at most, so each
        // gets a tween of its own.
        if (moves++ == 0) view->SetTween(move);
        else view->SetTween2(move);
        ShowBite(place, start + BitePart * StepTime);
        from = to;
        end = start + StepTime;
    }
    // A turn after the last move, as at an edge, has no step to run along with and so lengthens
    // the walk.
    return end + turn(walk.EndDir, end);
}

void AllPacMoveCmd::ShowMeal(const Meal& meal) {
    // The number is fixed here, not when the piece goes: with 3 collected before, the first piece
    // shows 4 and the next 5. This is why the order of the calls matters.
    auto eat = [element = meal.Element, puzzle = oldPuzzle_ + 1] {
        ShowScore(*element, AddScoreReason::BlackHole);
        PlayViewManager::Instance()->DealPuzzleViewNoEffect(element, puzzle);
        GridView::Instance()->RemoveElement(*element);
    };
    if (meal.Element->GetElementType() == Data::Play::ElementType::Puzzle) ++oldPuzzle_;
    ElementView* view = GridView::Instance()->GetElement(*meal.Element);
    // What has no picture is dealt with at once, as there is no view to carry the delay.
    view ? view->After(meal.Step * StepTime, eat) : eat();
}

}  // namespace Logic::Play::PlayCmd
