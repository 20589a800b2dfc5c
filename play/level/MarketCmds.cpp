/*
 * Runs the market mode's matches, falls and win, each with its grid, score or progress changes in
 * the logic step and its animation in the view step. What the view needs is kept in members
 * between the two: the distances of the wave, the list of fallen elements with the goal count, or
 * the moves left with the result. The views of fallen elements outlive their logic and are removed
 * as each fall ends. Play is locked for longer than the fall command itself lasts.
 */
#include "play/level/MarketCmds.h"

#include <algorithm>
#include <deque>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "play/effects/EffectView.h"
#include "play/flow/LogicManager.h"
#include "play/level/Celebration.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/FallOrder.h"
#include "play/view/ElementView.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using namespace PlayEffect;
using Game::GameDataManager;
using Grid::ElementList;
using Grid::ElementRef;
using Grid::GridData;
using Utils::Hex;

namespace {

// Seconds, at a view speed of 1.
constexpr float StepTime = 0.05f;  // of the wave
constexpr float FallTime = 0.5f, FallPhase = 0.2f, WinPhase = 0.5f;

constexpr float LockTime = 0.5f;  // seconds at any speed, after the last has fallen
constexpr float Depth = 5;        // below the round marker

}  // namespace

// --- matches

void MarketEliminateColorCmd::Init(const ElementList& elements, Hex center, ItemColor color) {
    // Wraps the group in lists of one entry each, which is why the methods below read only
    // parts_.front().
    EliminateManyColorCmd::Init({elements}, {center}, {color});
}

// The steps are measured from the positions the group has before the base command runs; the view
// reads them afterwards.
void MarketEliminateColorCmd::OnExecute() {
    MeasureSteps();
    EliminateManyColorCmd::OnExecute();
}

// Searches breadth first through the group, so a cell is given the fewest steps by which it can be
// reached. In a bent chain leading away from the centre the cells get 1, 2, 3, even where the last
// lies close to the centre in a straight line.
void MarketEliminateColorCmd::MeasureSteps() {
    const Part& part = parts_.front();
    Engine::OrderedSet<Hex> group;
    for (const ElementRef& element : part.elements) group.Add(element->HexPos);
    steps_.Clear();
    std::deque<Hex> reached{part.center};
    for (; !reached.empty(); reached.pop_front()) {
        int next = steps_.Get(reached.front()) + 1;
        for (Hex cell : reached.front().GetNeighbor()) {
            // Cells that already have a count are not queued again; without this, two neighbours
            // would queue each other for ever.
            if (!group.Has(cell) || steps_.Has(cell)) continue;
            steps_.Set(cell, next);
            reached.push_back(cell);
        }
    }
}

// What stands beside the group is reached from there.
int MarketEliminateColorCmd::StepsTo(Hex cell) const {
    if (const int* steps = steps_.Find(cell)) return *steps;
    // Zero stands for no neighbour found yet. With neighbours at 2 and 4 steps the answer is 3; a
    // cell that touches no counted one stays at 0 and has no delay.
    int nearest = 0;
    for (Hex beside : cell.GetNeighbor()) {
        const int* steps = steps_.Find(beside);
        if (steps && (nearest == 0 || *steps + 1 < nearest)) nearest = *steps + 1;
    }
    return nearest;
}

// A bubble 3 steps away starts after 0.15 seconds at a view speed of 1. The command lasts as long
// as Show reports.
void MarketEliminateColorCmd::OnViewExecute() {
    Part& part = parts_.front();
    during_ = part.match.Show(
        [this](const ElementData& element) { return StepsTo(element.HexPos) * StepTime / PlayViewDefine::ViewSpeed; },
        part.color);
}

// --- falls

void MarketRararaFallCmd::Clear() {
    TimedCmd::Clear();
    linkGroups_.clear();
    fallen_.clear();
}

void MarketRararaFallCmd::OnExecute() {
    auto& grid = *GridData::Instance();
    auto& game = *GameDataManager::Instance();
    PoppedColors colors;
    int count = 0;
    for (int id : linkGroups_) {
        const auto* cluster = grid.GetLinkGroup(id);
        // An unknown group is logged and skipped, and the others still fall.
        if (!cluster) {
            Log::D::Error("[RararaFallCmd] : error linkGroupId : {0}", id);
            continue;
        }
        for (const auto& [cell, element] : cluster->GetElements()) {
            PlayManager::Instance()->UpdateBeforeEliminate(*element);
            grid.RemoveElement(*element);
            colors.Add(*element);
            ++count;
            // A big element adds one to the count but does not fall itself; the pieces in its
            // Follow do. One with three pieces adds 1 to count and 3 to fallen_.
            if (!element->IsBigElement()) fallen_.push_back(element);
            for (const auto& [key, piece] : element->Follow) fallen_.push_back(piece);
        }
        // Only now, as the loop above walks the elements of this very group.
        grid.ClearLinkGroup(id);
    }
    game.AddScore(game.CalcScore(count, AddScoreReason::Fall));
    if (!Panel::PanelData::Instance()->IsBombType()) game.AddBombEnergy(count);
    // Taken after the removals, so the view step announces the count that the fall has left.
    goalCount_ = grid.GetGoalCount(game.GamePlayMode);
    Data::Analyze::AnalyzeDataManager::Instance()->UpdateForFall(count, colors.Red, colors.Yellow, colors.Blue, colors.Green);
    LogicDone();
}

void MarketRararaFallCmd::OnViewExecute() {
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    float floor = LauncherLine() - Depth, time = FallTime / PlayViewDefine::ViewSpeed, last = 0;
    for (const auto& [element, column, delay] : OrderFall(fallen_)) {
        ElementView* view = GridView::Instance()->GetElement(*element);
        if (!view) {
            Log::D::Error("[RararaFallCmd] : View error");
            continue;
        }
        Engine::Node& node = view->GetNode();
        // The node changes its parent when its own delay is over, and keeps its world position so
        // that it does not jump.
        view->SetTween(Engine::MoveYTo(node, floor, time).SetDelay(delay).SetEase(Ease::InBack).OnStart([&node] {
            node.SetParent(&PlayViewManager::Instance()->GetNoMovePanel(), Engine::Keep::World);
            Sound::SoundDefine::PlayBallBounceIndex();
        }));
        // Runs beside the first tween with the same delay and time, so the element has reached the
        // floor when its view is removed.
        view->SetTween2(Engine::MoveLocalXTo(node, column * PlayViewDefine::CellRange, time)
                            .SetDelay(delay)
                            .SetEase(Ease::InCubic)
                            .OnComplete([element] { GridView::Instance()->RemoveElement(*element); }));
        // With a time of 0.5 and a longest delay of 0.1, the last one lands at 0.6 and play is
        // locked for 1.1 seconds, while the command ends after 0.2 at a view speed of 1.
        last = std::max(last, delay + time);
    }
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Fall, last + LockTime);
    during_ = FallPhase / PlayViewDefine::ViewSpeed;
}

// --- the win

void MarketGameEndWinCmd::OnExecute() {
    // Read ahead of Finish, so it is the number of moves left at the moment of the win.
    moves_ = PlayDataManager::Instance()->MoveNum;
    result_ = WinProgress::Finish();
    LogicDone();
}

void MarketGameEndWinCmd::OnViewExecute() {
    during_ = WinPhase / PlayViewDefine::ViewSpeed;
    PlayViewManager::Instance()->RefreshOverRararaPfx();
    // The result is captured by value because the celebration calls back later. Each move left
    // adds one fly interval to it.
    Celebration::ShowWin(moves_ * Celebration::FlyInterval(), Celebration::EffectTime, [args = result_.ToPage()] {
        auto& pages = *UI::UIManager::Instance();
        pages.ClosePage(UI::UIType::TopBtn);
        if (!pages.CheckPageIsOpening(UI::UIType::LevelVictoryTest)) pages.OpenPage(UI::UIType::LevelVictoryTest, args);
        // The page is already open, so there is nothing to hand over; the call still asks for the
        // advertisement and brings the music back.
        ResultPage::OpenAfterAd([] {});
    });
}

}  // namespace Logic::Play::PlayCmd
