/*
 * Plays back a fall that OnExecute has already settled, reading fallen_ and idle_. OnViewExecute
 * takes a column and a delay for each element from OrderFall, ShowFall starts its tweens, and
 * their completion leads to Jump and then to ChargeBomb or the removal of the view. These tweens
 * can outlast the command, so their callbacks hold the element and plain values, not the command.
 * Break cuts the whole chain short and brings the panel up to date at once.
 */
#include <algorithm>

#include "core/logic/GameDefine.h"
#include "core/message/Messager.h"
#include "engine/base/Random.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/flow/LogicManager.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/shot/FallOrder.h"
#include "play/shot/RararaFallCmd.h"
#include "play/view/element/TurningViews.h"
#include "ui/effects/PfxManager.h"

// Fallen elements drop row by row to the launcher, jump up once, and fly to the bomb
// to charge it, or leave the screen.
namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using namespace PlayEffect;
using Game::GameDataManager;
using Message::MessageCmd;
using Message::Messager;
using Sound::SoundIndex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr float FallTime = 1, SmokeTime = 0.3f;
constexpr float JumpTime = 0.3f, SinkTime = 0.6f, ToBombTime = 0.5f, AfterFallTime = 0.75f;
constexpr float LeastTime = 0.2f;
constexpr float SinkDepth = 5;
constexpr float Drift = 0.8f;  // of the way that it went aside in its fall
constexpr int TopOrder = 300;
constexpr float ScoreDelay = 0.2f;
constexpr float GreatFall = 25;  // elements: the loudest

void ShowCoins(const ElementData& element) {
    auto* coin = dynamic_cast<const Element::CoinData*>(&element);
    if (coin) Messager::Dispatch(MessageCmd::GamePlayOnAddCoin, coin->Coin);
}

// At the top of the jump. What is carried inside counts like its carrier.
void ShowReward(const ElementData& element, Vec3 place) {
    ShowCoins(element);
    if (element.IsSameElementType(ElementType::Coin)) PlaySound(SoundIndex::GetCoin);
    for (const ElementRef& child : element.Child) ShowCoins(*child);
    // Coins are announced above this check, so they show even when no score may be added.
    if (!GameDataManager::Instance()->CanAddScore) return;
    PlayViewManager::Instance()->PlayGetScorePfx(place, AddScoreReason::Fall, ScoreDelay);
    // The <= includes the carrier itself: two children make three messages. ChargeBomb counts the
    // same way.
    for (int i = 0; i <= element.Child.Count(); ++i) Messager::Dispatch(MessageCmd::PanelViewOnAddScore, AddScoreReason::Fall);
}

void ChargeBomb(const ElementRef& element, Vec3 slot) {
    for (int i = 0; i <= element->Child.Count(); ++i) Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyAdd);
    GridView::Instance()->RemoveElement(*element);
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::FallEndPfx, slot));
}

// Up to three tweens share the work: the first lifts the element, the third waits for that to end
// and then carries it to the bomb or down, the second moves it aside meanwhile. At speed 1 the
// lift takes 0.3, then the way to the bomb 0.5 or the sinking 0.6.
void Jump(const ElementRef& element, bool earns, bool chargesBomb, float aside, float loudness) {
    ElementView* view = GridView::Instance()->GetElement(*element);
    if (!view) return;
    view->SetLayer(TopOrder, Engine::Layer::UI);
    view->KillTween(false);
    Sound::SoundDefine::PlayBallBounceIndex(loudness);

    Engine::Node& node = view->GetNode();
    float floor = node.Position().y, speed = PlayViewDefine::ViewSpeed, up = JumpTime / speed;
    view->SetTween(
        Engine::MoveYTo(node, floor + Engine::RandomFloat(1, 2), up).SetEase(Ease::OutSine).OnComplete([element, earns, &node] {
            if (earns) ShowReward(*element, node.Position());
        }));
    // If the panel has no such place, slot is null and the element leaves the screen like one that
    // does not charge.
    Engine::Node* slot = chargesBomb ? UI::UIManager::Instance()->QueryTransform("GamePlayBombPos") : nullptr;
    if (slot) {
        // Copied by value, so the callback does not depend on the slot's node still being there.
        Vec3 place = slot->Position();
        view->SetTween3(Engine::MoveTo(node, place, ToBombTime / speed).SetDelay(up).SetEase(Ease::OutQuart).OnComplete([=] {
            ChargeBomb(element, place);
        }));
        return;
    }
    // An element that went 2 aside in its fall drifts another 1.6 the same way, over the lift and
    // the sinking together.
    view->SetTween2(Engine::MoveLocalXTo(node, node.LocalPosition().x + aside * Drift, up + SinkTime / speed));
    view->SetTween3(
        Engine::MoveYTo(node, floor - SinkDepth, SinkTime / speed).SetDelay(up).SetEase(Ease::InSine).OnComplete([element, view] {
            view->ResetCanvasGroup();
            GridView::Instance()->RemoveElement(*element);
        }));
}

}  // namespace

void RararaFallCmd::OnViewExecute() {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    float lastStart = 0;
    // ShowFall may start later than the delay it was given, so the latest start is taken from what
    // it returns.
    for (const auto& [element, column, delay] : OrderFall(fallen_))
        lastStart = std::max(lastStart, ShowFall(element, column, delay));
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Fall, lastStart);
    // The command ends long before the elements are down, and the next ones may run meanwhile. A
    // waiting tutorial holds it to the end: at speed 1, with the last start at 0.5, that is 0.5 +
    // 1 + 0.75 = 2.25.
    during_ = LeastTime / PlayViewDefine::ViewSpeed;
    if (hasGuide_) during_ = std::max(during_, lastStart + (FallTime + AfterFallTime) / PlayViewDefine::ViewSpeed);
}

// Returns when it begins to fall.
float RararaFallCmd::ShowFall(const ElementRef& element, int column, float delay) {
    auto& board = *GridView::Instance();
    ElementView* view = board.GetElement(*element);
    // An element may have had no view while it was on the board; it gets one now, so that it can
    // be seen falling.
    if (!view) view = board.AddElement(*element, true);
    if (!view) return delay;
    if (element->ObstacleType == ObstacleType::Smoke) {
        PlayViewManager::Instance()->DealEliminateResult(*element, EliminateResult::SmokeObstacleType, 0);
        // The fall waits until the smoke has had its time to clear.
        delay += SmokeTime;
    }
    if (auto* gear = dynamic_cast<View::Play::Element::GearView*>(view)) gear->DealFall();
    if (element->MonsterType == MonsterType::Ghost) view->HideGhost(true);

    Engine::Node& node = view->GetNode();
    // aside has to be taken before the tween moves the node; Jump uses it later for the drift.
    float x = PlayViewDefine::CellRange * column, aside = x - node.LocalPosition().x, time = FallTime / PlayViewDefine::ViewSpeed;
    const auto& game = *GameDataManager::Instance();
    bool earns = !idle_.Has(element);
    // Uses the state from before the fall: a bomb that was full already, or a launcher in bomb
    // mode, gets no charge shown.
    bool chargesBomb = earns && !isBombType_ && !isBombMax_ && !game.BombLock && !GameDefine::IsMarket;
    // Ten fallen elements give 0.4 of the way from the sound of one ball to full loudness; 25 or
    // more give all of it.
    float greatness = std::min(1.0f, static_cast<float>(fallen_.size()) / GreatFall);
    float loudness = Engine::Mix(Sound::SoundDefine::OneBall, 1.0f, greatness);
    view->KillTween(false);
    view->SetTween(Engine::MoveLocalXTo(node, x, time).SetDelay(delay).SetEase(Ease::InCubic));
    // The node changes its parent when its own delay is over, not before, and keeps its place in
    // the world. Until then it still belongs to the board.
    view->SetTween2(Engine::MoveYTo(node, LauncherLine(), time)
                        .SetDelay(delay)
                        .SetEase(Ease::InBack)
                        .OnStart([&node] { node.SetParent(&PlayViewManager::Instance()->GetNoMovePanel(), Engine::Keep::World); })
                        .OnComplete([=] { Jump(element, earns, chargesBomb, aside, loudness); }));
    return delay;
}

void RararaFallCmd::Break() {
    // The tweens that would have reported score and energy bit by bit are killed below, so the
    // panel is told to refresh as a whole.
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    Messager::Dispatch(MessageCmd::PanelViewOnScoreUpdate);
    Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyUpdate);
    for (const ElementRef& element : fallen_) {
        ElementView* view = GridView::Instance()->GetElement(*element);
        if (!view) continue;  // it hung above the screen
        view->KillTween(false);
        GridView::Instance()->RemoveElement(*element);
    }
}

}  // namespace Logic::Play::PlayCmd
