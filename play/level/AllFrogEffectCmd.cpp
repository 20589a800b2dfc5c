/*
 * Lets each frog either swallow or throw in one run, depending on its NeedEat flag, which both
 * acts flip for the next run. The logic settles everything first: colours, landing cells, groups
 * and the goal count. It leaves eating_ and throws_ behind, from which the view plays the mouths
 * and the flights without deciding anything anew.
 */
#include "play/level/AllFrogEffectCmd.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/PlayDefine.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/element/CreatureViews.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Data::Random::RandomDefine;
using Element::FrogData;
using Game::GameDataManager;
using Grid::GridData;
using Utils::Hex;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::ItemView;
using View::Play::PlayViewDefine;
using View::Play::Element::FrogView;

namespace {

constexpr int Mouthful = 2;  // bubbles

// Seconds; the speed of the view does not count.
constexpr float ThrowDelay = 0.5f, ThrowTime = 0.5f;
constexpr float ThrowInterval = 0.1f;
constexpr float ThrowPhase = 1;

GridData& Grid() { return *GridData::Instance(); }

bool IsFree(Hex cell) { return PlayEffect::IsCell(cell, true) && !Grid().ElementAt(cell); }

// A free cell beside or below some element. One that borders on several comes as
// often, which makes it likelier.
Hex FindRandomPos(const FrogData& frog) {
    // Free cells are gathered without removing duplicates: a cell that borders on three elements
    // is in the list three times and is drawn three times as often as one with a single neighbour.
    std::vector<Hex> cells;
    auto add = [&](const auto& neighbors) {
        std::copy_if(neighbors.begin(), neighbors.end(), std::back_inserter(cells), IsFree);
    };
    // The search starts at the lowest of three rows and goes down. With MinLine 0, MaxLineVisible
    // 12, MaxLine 20 and the frog in row 7, the limits are 10, 20 and 7, so it starts in row 7.
    int top = std::min({Grid().MinLine + PlayDefine::MaxLineVisible - 2, Grid().MaxLine, frog.PosY});
    for (int z = top; z >= Grid().MinLine - 1; --z) {
        for (const auto& element : Grid().GetElements(z)) {
            // In the frog's own row only the cells underneath count, so this row offers no place
            // level with the frog.
            if (z == frog.PosY) add(element->HexPos.GetNeighborForDown());
            else add(element->HexPos.GetNeighborForLeftRightAndDown());
        }
    }
    if (!cells.empty()) return cells[RandomDefine::GetPlayIndex("", static_cast<int>(cells.size()))];
    // There is no index to draw from an empty list. The caller gets a default cell, and ThrowOut
    // still tries AddElement with it.
    Log::D::Error("error : 找不到点");
    return {};
}

// Takes the first free neighbour in the fixed order of the list, not a random one, which keeps the
// bubbles of one throw together. Only when all of them are taken does it draw a random place
// again.
Hex FindPosBeside(Hex last, const FrogData& frog) {
    auto neighbors = last.GetNeighborForLeftRightAndDown();
    auto free = std::find_if(neighbors.begin(), neighbors.end(), IsFree);
    return free != neighbors.end() ? *free : FindRandomPos(frog);
}

// Smoke or a creature that a thrown bubble has by now came later, and is shown in its turn.
void ShowBare(ElementView& view) {
    GridView::Instance()->RecycleObstacle(view.ObstacleObj.Get());
    GridView::Instance()->RecycleMonster(view.MonsterObj.Get());
    // The objects have gone back to the GridView, so the view must not keep pointing at them.
    view.SetObstacleObj(nullptr);
    view.SetMonsterObj(nullptr);
    view.SetObstacleSprite({});
}

}  // namespace

void AllFrogEffectCmd::Clear() {
    CreatureCmd::Clear();
    eating_.clear();
    throws_.clear();
}

void AllFrogEffectCmd::OnExecute() {
    auto mode = GameDataManager::Instance()->GamePlayMode;
    std::vector<KindRef> full;
    // The frogs are sorted before any of them acts. Swallow clears NeedEat, so a frog tested
    // afterwards would throw its new bubbles in the same run.
    for (const KindRef& frog : creatures_) (frog->NeedEat ? eating_ : full).push_back(frog);
    for (const KindRef& frog : eating_) Swallow(*frog);
    // Once the goals are met the full frogs are left as they are: they keep their bubbles and,
    // with NeedEat still false, count as full again in the next run.
    if (!Grid().IsGoalClear(mode)) {
        for (const KindRef& frog : full) ThrowOut(*frog);
    }
    // Groups are dealt with only after all frogs have thrown, so that a bubble is also matched
    // with those that landed after it.
    for (const Throw& act : throws_) {
        for (const Thrown& thrown : act.Bubbles) Grid().DealGroup(*thrown.Bubble, true);
    }
    goalCount_ = Grid().GetGoalCount(mode);
    LogicDone();
}

void AllFrogEffectCmd::Swallow(FrogData& frog) {
    const auto& game = *GameDataManager::Instance();
    const auto& colors = game.ColorsInThisGame;
    // Drawn once, outside the loop, so that both bubbles of a mouthful share the colour; Red
    // serves when the game has no colours.
    ItemColor color =
        colors.empty() ? ItemColor::Red : colors[RandomDefine::GetPlayIndex("Frog", static_cast<int>(colors.size()))];
    for (int i = 0; i < Mouthful; ++i) {
        frog.AddChild(PlayDataFactory::CreateElementByPool(ElementType::Color, 0, 0, game.Round, color));
    }
    frog.NeedEat = false;
}

void AllFrogEffectCmd::ThrowOut(FrogData& frog) {
    Throw act{.Frog = &frog, .Bubbles = {}};
    std::optional<Hex> last;
    for (const ElementRef& bubble : frog.Child) {
        // The first bubble lands at random and the next beside it. Each is on the board before the
        // next cell is sought, so IsFree no longer offers its cell.
        Hex cell = last ? FindPosBeside(*last, frog) : FindRandomPos(frog);
        last = cell;
        if (Grid().AddElement(*bubble, cell.X, cell.Y, cell.Z, true, true, true)) act.Bubbles.push_back({bubble, cell});
        else Log::D::Error("error add : {0}", cell.ToString());
    }
    // The frog is emptied even if a bubble found no place; only those that were added are kept in
    // the throw and shown.
    frog.ClearChild();
    frog.NeedEat = true;
    if (!act.Bubbles.empty()) throws_.push_back(std::move(act));
}

void AllFrogEffectCmd::OnViewExecute() {
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    during_ = ShortTime / PlayViewDefine::ViewSpeed;
    for (const KindRef& frog : eating_) {
        if (auto* view = GridView::Instance()->GetElement<FrogView>(*frog)) view->PlayOpen();
    }
    for (const Throw& act : throws_) ShowThrow(act);
}

void AllFrogEffectCmd::ShowThrow(const Throw& act) {
    ElementView* frog = GridView::Instance()->GetElement(*act.Frog);
    if (!frog) return;
    if (auto* actor = dynamic_cast<FrogView*>(frog)) actor->PlayThrow();  // a stand-in throws without a gesture
    // The second bubble leaves at 0.5 + 0.1 = 0.6 seconds and lands at 1.1, shortly after this
    // phase of 1 second.
    during_ = std::max(during_, ThrowPhase);
    for (std::size_t i = 0; i < act.Bubbles.size(); ++i) {
        const auto& [bubble, cell] = act.Bubbles[i];
        auto* view = GridView::Instance()->AddElement(*bubble);
        if (!view) continue;
        // The data has the bubble on its cell already, but its picture waits unseen at the frog
        // until its turn, and stays in front of the others until it has landed.
        view->GetNode().SetActive(false);
        view->SetLayer(PlayEffect::InFrontOrder);
        ShowBare(*view);
        view->GetNode().SetLocalPosition(frog->GetNode().LocalPosition());
        view->After(i * ThrowInterval + ThrowDelay, [view, cell] {
            view->GetNode().SetActive(true);
            view->SetTween(Engine::MoveLocalTo(view->GetNode(), Hex::GetViewPos3ByHex(cell.X, cell.Y, cell.Z, 0), ThrowTime)
                               .OnComplete([view] { view->SetLayer(ItemView::RestOrder); }));
        });
    }
}

}  // namespace Logic::Play::PlayCmd
