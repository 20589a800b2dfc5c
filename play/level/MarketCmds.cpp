#include "play/level/MarketCmds.h"

#include <algorithm>
#include <deque>
#include <map>

#include "analytics/AnalyzeDataManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "play/flow/LogicManager.h"
#include "play/level/Celebration.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Game::AddScoreReason;
using Game::GameDataManager;
using Grid::ElementList;
using Grid::ElementRef;
using Grid::GridData;
using Utils::Hex;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

// Seconds, at a view speed of 1.
constexpr float StepTime = 0.05f;  // of the wave, and between rows that fall
constexpr float FallTime = 0.5f, FallPhase = 0.2f, WinPhase = 0.5f;

constexpr float LockTime = 0.5f;  // seconds at any speed, after the last has fallen
constexpr float Depth = 5;        // below the round marker
constexpr int MostColumns = 2;    // aside

float Seconds(float base) {
    return base / PlayViewDefine::ViewSpeed;
}

}  // namespace

// --- matches

void MarketEliminateColorCmd::Init(const ElementList& elements, Hex center, ItemColor color) {
    EliminateManyColorCmd::Init({elements}, {center}, {color});
}

void MarketEliminateColorCmd::OnExecute() {
    MeasureSteps();
    EliminateManyColorCmd::OnExecute();
}

void MarketEliminateColorCmd::MeasureSteps() {
    const Part& part = parts_.front();
    Engine::OrderedSet<Hex> group;
    for (const ElementRef& element : part.elements) group.Add(element->HexPos);
    steps_.Clear();
    std::deque<Hex> reached{part.center};
    for (; !reached.empty(); reached.pop_front()) {
        int next = steps_.Get(reached.front()) + 1;
        for (Hex cell : reached.front().GetNeighbor()) {
            if (!group.Has(cell) || steps_.Has(cell)) continue;
            steps_.Set(cell, next);
            reached.push_back(cell);
        }
    }
}

// What stands beside the group is reached from there.
int MarketEliminateColorCmd::StepsTo(Hex cell) const {
    if (const int* steps = steps_.Find(cell)) return *steps;
    int nearest = 0;
    for (Hex beside : cell.GetNeighbor()) {
        const int* steps = steps_.Find(beside);
        if (steps && (nearest == 0 || *steps + 1 < nearest)) nearest = *steps + 1;
    }
    return nearest;
}

void MarketEliminateColorCmd::OnViewExecute() {
    Part& part = parts_.front();
    during_ = part.match.Show([this](const ElementData& element) { return StepsTo(element.HexPos) * Seconds(StepTime); }, part.color);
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
    for (int id : linkGroups_) {
        const auto* cluster = grid.GetLinkGroup(id);
        if (!cluster) {
            Log::D::Error("[RararaFallCmd] : error linkGroupId : {0}", id);
            continue;
        }
        for (const auto& [cell, element] : cluster->GetElements()) {
            PlayManager::Instance()->UpdateBeforeEliminate(*element);
            grid.RemoveElement(*element);
            colors.Add(*element);
            fallen_.push_back(element);
        }
        grid.ClearLinkGroup(id);
    }
    int count = static_cast<int>(fallen_.size());
    game.AddScore(game.CalcScore(count, AddScoreReason::Fall));
    if (!Panel::PanelData::Instance()->IsBombType()) game.AddBombEnergy(count);
    goalCount_ = grid.GetGoalCount(game.GamePlayMode);
    Data::Analyze::AnalyzeDataManager::Instance()->UpdateForFall(count, colors.Red, colors.Yellow, colors.Blue, colors.Green);
    LogicDone();
}

void MarketRararaFallCmd::OnViewExecute() {
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    std::map<int, ElementList> rows;
    for (const ElementRef& element : fallen_) rows[element->PosY].push_back(element);
    auto* marker = UI::UIManager::Instance()->QueryTransform("GamePlayRoundGoTrans");
    float floor = (marker ? marker->Position().y : 0) - Depth, last = 0;
    for (auto& [z, row] : rows) {
        std::sort(row.begin(), row.end(), [](const ElementRef& a, const ElementRef& b) { return a->PosX < b->PosX; });
        float delay = Seconds(StepTime) * (z - rows.begin()->first);
        int column = -1, free = GridData::Instance()->XSpan - static_cast<int>(row.size());
        for (const ElementRef& element : row) {
            auto* view = GridView::Instance()->GetElement(*element);
            column = std::clamp(Engine::RandomInt(column + 1, std::max(column + 2, ++free)), element->PosX - MostColumns,
                                element->PosX + MostColumns);
            if (!view) {
                Log::D::Error("[RararaFallCmd] : View error");
                continue;
            }
            Engine::Node& node = view->GetNode();
            view->SetTween(Engine::MoveYTo(node, floor, Seconds(FallTime)).SetDelay(delay).SetEase(Engine::Ease::InBack).OnStart([&node] {
                node.SetParent(&PlayViewManager::Instance()->GetNoMovePanel(), Engine::Keep::World);
                Sound::SoundDefine::PlayBallBounceIndex();
            }));
            view->SetTween2(Engine::MoveLocalXTo(node, column * PlayViewDefine::CellRange, Seconds(FallTime))
                                .SetDelay(delay)
                                .SetEase(Engine::Ease::InCubic));
            last = std::max(last, delay + Seconds(FallTime));
        }
    }
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Fall, last + LockTime);
    during_ = Seconds(FallPhase);
}

// --- the win

void MarketGameEndWinCmd::OnExecute() {
    moves_ = PlayDataManager::Instance()->MoveNum;
    result_ = WinProgress::Finish();
    LogicDone();
}

void MarketGameEndWinCmd::OnViewExecute() {
    during_ = Seconds(WinPhase);
    PlayViewManager::Instance()->RefreshOverRararaPfx();
    Celebration::ShowWin(moves_ * Celebration::FlyInterval(), Celebration::EffectTime, [args = result_.ToPage()] {
        UI::UIManager::Instance()->ClosePage(UI::UIType::TopBtn);
        ResultPage::OpenAfterAd(UI::UIType::LevelVictoryTest, args);
    });
}

}  // namespace Logic::Play::PlayCmd
