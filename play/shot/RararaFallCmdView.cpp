#include <algorithm>
#include <map>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "core/start/GameDefine.h"
#include "engine/base/Random.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/shot/RararaFallCmd.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "play/view/element/TurningViews.h"
#include "ui/effects/PfxManager.h"

// Fallen elements drop row by row to the launcher, jump up once, and fly to the bomb
// to charge it, or leave the screen.
namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Engine::Ease;
using Engine::Vec3;
using Game::AddScoreReason;
using Game::GameDataManager;
using Message::MessageCmd;
using Message::Messager;
using Sound::SoundIndex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::PlayViewDefine;
using ElementRef = ::Pool::Ref<ElementData>;

namespace {

constexpr float FallTime = 1, RowDelay = 0.05f, SmokeTime = 0.3f;
constexpr float JumpTime = 0.3f, SinkTime = 0.6f, ToBombTime = 0.5f, AfterFallTime = 0.75f;
constexpr float LeastTime = 0.2f;
constexpr float SinkDepth = 5;
constexpr float Drift = 0.8f;   // of the way that it went aside in its fall
constexpr int MostColumns = 2;  // aside
constexpr int TopOrder = 300;
constexpr float ScoreDelay = 0.2f;

float Seconds(float base) {
    return base / PlayViewDefine::ViewSpeed;
}

Engine::Node* FindPlace(const char* name) {
    auto* pages = UI::UIManager::Instance();
    return pages ? pages->QueryTransform(name) : nullptr;
}

void ShowCoins(const ElementData& element) {
    auto* coin = dynamic_cast<const Element::CoinData*>(&element);
    if (coin) Messager::Dispatch(MessageCmd::GamePlayOnAddCoin, coin->Coin);
}

// At the top of the jump. What is carried inside counts like its carrier.
void ShowReward(const ElementData& element, Vec3 place) {
    ShowCoins(element);
    if (element.IsSameElementType(ElementType::Coin)) PlaySound(SoundIndex::GetCoin);
    for (const ElementRef& child : element.Child) ShowCoins(*child);
    if (!GameDataManager::Instance()->CanAddScore) return;
    PlayViewManager::Instance()->PlayGetScorePfx(place, AddScoreReason::Fall, ScoreDelay);
    for (int i = 0; i <= element.Child.Count(); ++i) Messager::Dispatch(MessageCmd::PanelViewOnAddScore, AddScoreReason::Fall);
}

void ChargeBomb(const ElementRef& element, Vec3 slot) {
    for (int i = 0; i <= element->Child.Count(); ++i) Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyAdd);
    GridView::Instance()->RemoveElement(*element);
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::FallEndPfx, slot));
}

void Jump(const ElementRef& element, bool chargesBomb, float aside) {
    ElementView* view = GridView::Instance()->GetElement(*element);
    if (!view) return;
    view->SetLayer(TopOrder, Engine::Layer::UI);
    view->KillTween(false);
    constexpr SoundIndex Sounds[] = {SoundIndex::ElementDrop, SoundIndex::ElementDrop2, SoundIndex::ElementDrop3};
    PlaySound(Sounds[Engine::RandomInt(0, 3)]);

    Engine::Node& node = view->GetNode();
    float floor = node.Position().y, up = Seconds(JumpTime);
    view->SetTween(Engine::MoveYTo(node, floor + Engine::RandomFloat(1, 2), up).SetEase(Ease::OutSine).OnComplete([element, &node] {
        ShowReward(*element, node.Position());
    }));
    Engine::Node* slot = FindPlace("GamePlayBombPos");
    if (chargesBomb && slot) {
        Vec3 place = slot->Position();
        view->SetTween3(Engine::MoveTo(node, place, Seconds(ToBombTime)).SetDelay(up).SetEase(Ease::OutQuart).OnComplete([=] {
            ChargeBomb(element, place);
        }));
        return;
    }
    view->SetTween2(Engine::MoveLocalXTo(node, node.LocalPosition().x + aside * Drift, up + Seconds(SinkTime)));
    view->SetTween3(Engine::MoveYTo(node, floor - SinkDepth, Seconds(SinkTime)).SetDelay(up).SetEase(Ease::InSine).OnComplete([element, view] {
        view->ResetCanvasGroup();
        GridView::Instance()->RemoveElement(*element);
    }));
}

}  // namespace

void RararaFallCmd::OnViewExecute() {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    std::map<int, std::vector<ElementRef>> rows;
    for (const ElementRef& element : fallen_) rows[element->PosY].push_back(element);
    float lastStart = 0;
    for (auto& [z, row] : rows) {
        std::sort(row.begin(), row.end(), [](const auto& a, const auto& b) { return a->PosX < b->PosX; });
        float delay = Seconds(RowDelay) * (z - rows.begin()->first);
        int column = -1, free = Grid::GridData::Instance()->XSpan + 1 - static_cast<int>(row.size());
        for (const ElementRef& element : row) {
            // They keep their order, and none goes far.
            int from = std::max(column + 1, element->PosX - MostColumns), to = std::min(free++, element->PosX + MostColumns + 1);
            column = from < to ? Engine::RandomInt(from, to) : from;
            lastStart = std::max(lastStart, ShowFall(element, column, delay));
        }
    }
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Fall, lastStart);
    during_ = Seconds(LeastTime);
    if (hasGuide_) during_ = std::max(during_, lastStart + Seconds(FallTime + AfterFallTime));
}

// Returns when it begins to fall.
float RararaFallCmd::ShowFall(const ElementRef& element, int column, float delay) {
    auto& board = *GridView::Instance();
    ElementView* view = board.GetElement(*element);
    if (!view) view = board.AddElement(*element, true);
    if (element->ObstacleType == ObstacleType::Smoke) {
        PlayViewManager::Instance()->DealEliminateResult(*element, EliminateResult::SmokeObstacleType, 0);
        delay += SmokeTime;
    }
    if (auto* gear = dynamic_cast<View::Play::Element::GearView*>(view)) gear->DealFall();
    if (element->MonsterType == MonsterType::Ghost) view->HideGhost(true);

    Engine::Node& node = view->GetNode();
    Engine::Node* launcher = FindPlace("GamePlayRoundGoTrans");
    float x = PlayViewDefine::CellRange * column, aside = x - node.LocalPosition().x;
    const auto& game = *GameDataManager::Instance();
    bool chargesBomb = !isBombType_ && !isBombMax_ && !game.BombLock && !GameDefine::IsMarket;
    view->KillTween(false);
    view->SetTween(Engine::MoveLocalXTo(node, x, Seconds(FallTime)).SetDelay(delay).SetEase(Ease::InCubic));
    view->SetTween2(Engine::MoveYTo(node, launcher ? launcher->Position().y : 0, Seconds(FallTime))
                        .SetDelay(delay)
                        .SetEase(Ease::InBack)
                        .OnStart([&node] { node.SetParent(&PlayViewManager::Instance()->GetNoMovePanel(), Engine::Keep::World); })
                        .OnComplete([=] { Jump(element, chargesBomb, aside); }));
    return delay;
}

void RararaFallCmd::Break() {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    Messager::Dispatch(MessageCmd::PanelViewOnScoreUpdate);
    Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyUpdate);
    for (const ElementRef& element : fallen_) {
        ElementView* view = GridView::Instance()->GetElement(*element);
        if (!view) {
            Log::D::Error("[RararaFallCmd] : View error");
            continue;
        }
        view->KillTween(false);
        GridView::Instance()->RemoveElement(*element);
    }
}

}  // namespace Logic::Play::PlayCmd
