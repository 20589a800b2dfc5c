/*
 * Plays a finished match as a wave that runs outwards. Each stored result starts when the wave
 * reaches its element, coins then play their hits, and the longest way of the wave decides how
 * long the player is locked out and when the turn goes on. It changes no rules and needs the
 * results of a run that has not been cleared.
 */
#include <algorithm>

#include "core/message/Messager.h"
#include "play/effects/ShowResult.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayDataDefine.h"
#include "play/shot/Match.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"

namespace Logic::Play {

using Data::Play::ItemColor;
using Data::Play::Game::AddScoreReason;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

constexpr float PopTime = 0.5f;
constexpr float ShortTime = 0.05f;  // so soon the turn goes on when effects wait

// The view of a bubble that took a clone's place begins as the clone looked then.
void ShowAsClone(const ElementData& bubble, const ElementData& clone) {
    ElementView* view = GridView::Instance()->GetElement(bubble);
    // A bubble without a view has nothing to prepare.
    if (!view) return;
    view->SetPositionLogic(clone.PosX, clone.PosY);
    // The clone was given its new colour when it was replaced, so this is the colour the bubble
    // took then, even if its own has changed since.
    view->SetCurColor(clone.Color);
    view->ChangeColor(clone.Color);
    clone.GhostActive ? view->ShowGhost(false) : view->HideGhost(false);
    // The obstacle goes back before the pointer to it is dropped; after that the one the clone had
    // is added.
    GridView::Instance()->RecycleObstacle(view->ObstacleObj.Get());
    view->SetObstacleObj(nullptr);
    GridView::Instance()->AddObstacle(clone.ObstacleType, *view);
}

}  // namespace

float Match::Show(Utils::Hex center, ItemColor color, float delay) {
    return Show([=](const ElementData& element) { return WaveDelay(center, element.HexPos); }, color, delay);
}

float Match::Show(const Wave& wave, ItemColor color, float delay) {
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    // After a bullet of two colours each bubble bursts in its own.
    if (Data::Play::PlayDataDefine::GetColors(color).Count() > 1) color = ItemColor::None;
    float longest = 0;
    auto waveTo = [&](const ElementData& element) {
        float time = wave(element);
        longest = std::max(longest, time);
        return time;
    };
    for (const auto& [element, result] : results_) {
        float time = waveTo(*element);
        ShowResult(*element, result, delay + time, AddScoreReason::Match, color, delay + time / 4);
        // Must follow ShowResult, since it works on the view the bubble has by then.
        if (const ElementRef* clone = clones_.Find(element)) ShowAsClone(*element, **clone);
    }
    for (const auto& [coin, hits] : coins_) {
        float start = delay + waveTo(*coin);
        // Each hit starts no earlier than the one before it has ended, so several hits on one coin
        // play in turn.
        for (EliminateResult hit : hits) start = std::max(start, ShowResult(*coin, hit, start, AddScoreReason::Match, color));
    }
    float popped = PopTime / 2 / PlayViewDefine::ViewSpeed;
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Eliminate, delay + longest + popped);
    // For a longest way of 0.4 seconds, no delay and a view speed of 1, the player is locked out
    // for 0.65 seconds. The turn goes on after 0.4, or after 0.05 when effects wait.
    return delay + (hasEffect_ ? ShortTime / PlayViewDefine::ViewSpeed : longest);
}

void Match::Break() {
    for (const auto& [element, result] : results_) {
        // Views that are gone already are passed over.
        if (ElementView* view = GridView::Instance()->GetElement(*element)) view->KillTween(false);
    }
}

}  // namespace Logic::Play
