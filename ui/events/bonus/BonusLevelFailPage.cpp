/*
 * Lights up one pot after another on the page of a lost bonus level. Prepare paints them all grey
 * and resets the counters, OnUpdate keeps the time and starts a LightPot routine for the next pot,
 * and that routine swaps the picture. The timer does not wait for a routine to end, so several may
 * run at once.
 */
#include "ui/events/bonus/BonusLevelFailPage.h"

#include <algorithm>

#include "core/resource/ResManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/time/Clock.h"
#include "play/model/GameDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "ui/bindings/BonusLevelFailUI.h"
#include "ui/effects/PfxManager.h"

using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace UI::SpecialBonus {
namespace {

constexpr const char *Atlas = "Atlas/GamePlay", *GrayPot = "ElementPot7", *RedPot = "ElementPot6";

}  // namespace

void BonusLevelFailPage::Init() {
    SpecialLostPage::Init();
    auto& ui = *Get<BonusLevelFailUI>();
    // The order of this list is the order in which the pots light up.
    pots_ = {ui.Chicken1Img, ui.Chicken2Img, ui.Chicken3Img, ui.Chicken4Img,
             ui.Chicken5Img, ui.Chicken6Img, ui.Chicken7Img, ui.Chicken8Img};
}

void BonusLevelFailPage::Prepare(const PageArgs& args) {
    constexpr float BeforeTheFirst = 0.2f;
    SpecialLostPage::Prepare(args);
    // Starting below zero delays the first pot alone: with a flash duration of 0.3 it would wait
    // 0.5 seconds, the later ones 0.3.
    update_ = -BeforeTheFirst;
    potIndex_ = 0;
    // Capped at the eight images of the page, so a count of 11 lights eight and potIndex_ stays in
    // range.
    potNum_ = std::min<std::size_t>(Data::Play::Game::GameDataManager::Instance()->PotCount, pots_.size());
    for (Engine::Image* pot : pots_) Resource::ResManager::LoadSpriteFromPool(Atlas, pot, GrayPot);
}

void BonusLevelFailPage::OnUpdate() {
    if (update_ < Data::SpecialLevel::SpecialLevelDataDefine::PotFlashDuration) {
        update_ += Engine::Clock::FrameTime();
    } else if (potIndex_ < potNum_) {
        update_ = 0;
        StartRoutine(LightPot(*pots_[potIndex_++]));
    }
}

Engine::Routine BonusLevelFailPage::LightPot(Engine::Image& pot) {
    constexpr float Glow = 2;  // seconds
    auto& jump = *pot.GetNode().Get<Engine::ClipPlayer>();
    jump.Play();
    // The pot turns red a quarter into its jump, 0.2 seconds for a clip of 0.8, together with the
    // light effect.
    co_await Engine::Seconds(jump.Length() / 4);
    Resource::ResManager::LoadSpriteFromPool(Atlas, &pot, RedPot);
    View::Effect::Pfx::PfxManager::Instance()->ShowEffect(
        PfxInfoFactory::Pop(PfxType::PotLightPfx, pot.GetNode().Position(), {.Duration = Glow}));
}

}  // namespace UI::SpecialBonus
