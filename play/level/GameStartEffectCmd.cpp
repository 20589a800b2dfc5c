/*
 * Carries out the boosters chosen for this game and afterwards hands control to the player. The
 * logic applies each effect to the board and saves the resulting goal count; the view plays the
 * same effect objects and sets a timer for the latest end. That timer starts the tutorial, if
 * there is one, and lifts the GameStart lock. Break has to do the timer's unlocking itself, and
 * Clear gives the effects back to their factory.
 */
#include "play/level/GameStartEffectCmd.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/base/Enum.h"
#include "guide/GuideManager.h"
#include "play/effects/GameStartBrushEffect.h"
#include "play/effects/GameStartElfEffect.h"
#include "play/effects/GameStartPaintEffect.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/flow/LogicManager.h"
#include "play/level/BoardEntry.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"

namespace Logic::Play::PlayCmd {

using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;
using PlayEffect::PlayEffectBase;
using PlayEffect::PlayEffectFactory;
using Booster = Data::Booster::BoosterDataDefine::GameStartEffect;

namespace {

constexpr float LeastTime = 0.1f;
constexpr float Soon = 0.0001f;
constexpr float GuideTime = 0.5f;  // until the player may act when a tutorial begins

::Pool::Ref<PlayEffectBase> EffectOf(Booster booster) {
    if (booster == Booster::Elf) return PlayEffectFactory::Pop<PlayEffect::GameStartElfEffect>();
    if (booster == Booster::Brush) return PlayEffectFactory::Pop<PlayEffect::GameStartBrushEffect>();
    // The paint boosters must have consecutive values, from PaintOne to PaintFive. PaintThree then
    // gives 3 - 1 + 1 = 3 for Init. Anything else answers null, which OnExecute logs and passes
    // over.
    if (booster < Booster::PaintOne || booster > Booster::PaintFive) return nullptr;
    auto paint = PlayEffectFactory::Pop<PlayEffect::GameStartPaintEffect>();
    paint->Init(static_cast<int>(booster) - static_cast<int>(Booster::PaintOne) + 1);
    return paint;
}

void AllowOperate(float delay) {
    LogicManager::Instance()->RemoveForbidOperate(ForbidOperateReason::GameStart, delay, false, true);
}

}  // namespace

void GameStartEffectCmd::Clear() {
    TimedCmd::Clear();
    // Effects came from the factory's pool and are moved back into it before the list is emptied.
    for (EffectRef& effect : effects_) PlayEffectFactory::Push(std::move(effect));
    effects_.clear();
    end_ = {};
}

void GameStartEffectCmd::OnExecute() {
    const auto& game = *GameDataManager::Instance();
    for (const auto& [booster, currency] : game.GameStartEffect) {
        if (EffectRef effect = EffectOf(booster)) {
            effect->Execute(nullptr);
            effects_.push_back(std::move(effect));
        } else {
            Log::D::Error("error GameStart effect : {0}", Engine::EnumName(booster));
        }
    }
    // Counted after all effects, since they may have changed the board. The goal count is kept
    // because both the view and Break show it.
    GridData::Instance()->UpdateColorCount();
    goalCount_ = GridData::Instance()->GetGoalCount(game.GamePlayMode);
    LogicDone();
}

void GameStartEffectCmd::OnViewExecute() {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    during_ = LeastTime;
    // Extra moves have seen the banner off already.
    const float banner = GameDataManager::Instance()->ExtraMoves > 0 ? 0 : BoardEntry::BannerTime;
    float start = banner;
    for (const EffectRef& effect : effects_) {
        float end = effect->ExecuteView(start);
        start += end - banner;
        // The command lasts until the latest end, or LeastTime if no booster was chosen.
        during_ = std::max(during_, end);
    }
    // This lock has its own reason and runs out by itself; the GameStart lock is separate and is
    // removed by the timer below.
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::GameStartEffect, during_);
    end_ = {during_, [] {
                auto* guide = GuideManager::Instance();
                if (guide) guide->GuideForLevel();
                // A tutorial gets half a second to appear before input is allowed; otherwise input
                // opens almost at once. The guide manager may be missing, which counts as no
                // tutorial.
                AllowOperate(guide && guide->HasGuide() ? GuideTime : Soon);
            }};
}

void GameStartEffectCmd::Break() {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    for (const EffectRef& effect : effects_) effect->Break();
    // The timer would otherwise start the tutorial after the break. As it no longer runs, the lock
    // is lifted here directly.
    end_.Kill();
    if (auto* guide = GuideManager::Instance()) guide->BreakGuide(true);
    AllowOperate(Soon);
}

}  // namespace Logic::Play::PlayCmd
