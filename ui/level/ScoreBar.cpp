/*
 * Keeps two scores: the real total, and the shown one that runs after it. Messages change the
 * total through SetTotal, which also sets the pace, and each call to Step moves the shown score,
 * the text and the slider on. Stars are checked against the total, not the shown score, so they
 * may take off before the number gets there. Start picks the level's table entry, which both the
 * slider and the stars depend on. RemoveStars ends the flights still under way when the level is
 * left.
 */
#include "ui/level/ScoreBar.h"

#include <algorithm>

#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "core/utils/TransformExtension.h"
#include "engine/ui/UiRect.h"
#include "play/model/GameDataManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

using Data::Level::LevelDataManager;
using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GameType;
using Message::MessageCmd;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::GetStarPfxData;

namespace UI::GamePlay {
namespace {

constexpr int StepsToTotal = 10;
constexpr float StarTime = 2;

}  // namespace

// The width is read once, here; PlaceStars measures against it later.
ScoreBar::ScoreBar(GamePlayUI& ui)
    : ui_(ui),
      stars_{{{ui.Star1Go, ui.Star1ActiveGo, {0, 1, 0}},
              {ui.Star2Go, ui.Star2ActiveGo, {-1, 0.5f, 0}},
              {ui.Star3Go, ui.Star3ActiveGo, {1, 0.5f, 0}}}},
      width_(ui.ScoreProgressTrans->Width()) {
    ui.ScoreProgressSlider->SetCanDrag(false);
}

void ScoreBar::Listen(Core::PageEvents& events) {
    events.Hear(MessageCmd::PanelViewOnScoreUpdate, [this] { TakeScore(); });
    events.Hear(MessageCmd::PanelViewOnAddScore, this, &ScoreBar::AddScore);
    events.Hear(MessageCmd::PanelViewOnScoreMoveUpdate, [this] { AddScore(AddScoreReason::Move); });
}

// Replaces the sum kept here by the game's own score, while AddScore only adds to it.
void ScoreBar::TakeScore() { SetTotal(GameDataManager::Instance()->Score); }

void ScoreBar::AddScore(AddScoreReason reason) {
    // Capping the old total before adding leaves about 147 million of room below the largest
    // 32-bit int.
    constexpr int Most = 2'000'000'000;  // as the rules count
    SetTotal(std::min(total_, Most) + GameDataManager::Instance()->CalcScore(1, reason));
}

void ScoreBar::SetTotal(int total) {
    total_ = total;
    // Whole-number division leaves a rest: from 0 to 37 the step is 3, twelve steps reach 36, and
    // the limit in Step makes the thirteenth end at 37.
    step_ = (total_ - shown_) / StepsToTotal;
}

void ScoreBar::PlaceStars() {
    const auto& levels = *LevelDataManager::Instance();
    const auto* stage = levels.GetConfig(std::min(GameDataManager::Instance()->LevelId, levels.MaxLevelId));
    if (!stage) return;
    // Three scores are read below and ScoreLv is a divisor, so an entry without them leaves the
    // marks where they are.
    if (stage->ScoreStar.size() < StarCount || stage->ScoreLv <= 0) {
        return Log::D::Error("Star Config Error, Id : {0}, star count : {1}", stage->ID, stage->ScoreStar.size());
    }
    for (int i = 0; i < StarCount; ++i) {
        // Positions count from the middle of the bar: a star at 300 of 1200 has part 0.25 and
        // stands a quarter of the width left of the centre.
        float part = static_cast<float>(stage->ScoreStar[i]) / static_cast<float>(stage->ScoreLv);
        Utils::TransformExtension::SetPositionX(*stars_[i].mark, width_ * (part - 0.5f), true);
    }
}

void ScoreBar::Start() {
    for (Star& star : stars_) star.lit->SetActive(false);
    starsLit_ = 0;
    const auto& levels = *LevelDataManager::Instance();
    stage_ = levels.GetConfig(GameDataManager::Instance()->LevelId);
    // A level without an entry borrows that of the first level. This has to happen before
    // ShowScore, which reads the full score from it.
    if (!stage_) stage_ = levels.GetConfig(LevelDataManager::MinLevelId);
    ShowScore();
    ui_.ScoreCountText->SetText("0");
}

void ScoreBar::Step() {
    if (total_ == shown_) return;
    // Other kinds of game catch up at once, with no text, slider or stars.
    if (GameDataManager::Instance()->GameType != GameType::Main) {
        shown_ = total_;
        return;
    }
    if (step_ != 0) {
        shown_ = std::min(shown_ + step_, total_);
        // A falling score does not run down; it jumps.
        if (step_ < 0) shown_ = total_;
        ShowScore();
    }
    CheckStars();
}

void ScoreBar::ShowScore() {
    ui_.ScoreCountText->SetText(std::to_string(shown_));
    int full = stage_ ? stage_->ScoreLv : 0;
    // The slider stays full beyond the full score and empty when there is none, which also avoids
    // a division by zero.
    ui_.ScoreProgressSlider->SetProgress(full > 0 ? static_cast<float>(std::min(shown_, full)) / static_cast<float>(full) : 0);
}

// One large gain can send off several stars. Each is counted as it takes off, so the next Step
// does not send it again.
void ScoreBar::CheckStars() {
    if (!stage_) return;
    int count = std::min<int>(StarCount, stage_->ScoreStar.size());
    while (starsLit_ < count && total_ >= stage_->ScoreStar[starsLit_]) Fly(stars_[starsLit_++]);
}

void ScoreBar::Fly(Star& star) {
    auto goal = PfxDataFactory::Pop<GetStarPfxData>();
    goal->starOb = star.lit;
    goal->endPos = star.lit->Position();
    star.flight = PfxInfoFactory::Pop(PfxType::GetStarPfx, star.start,
                                      {.Duration = StarTime,
                                       .Callback =
                                           [&star](Engine::Node&) {
                                               // A finished flight is forgotten here, so that
                                               // RemoveStars does not hand it over again. The
                                               // callback holds a reference into stars_, so the bar
                                               // must outlive the flight.
                                               star.flight = nullptr;
                                               Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level2);
                                           },
                                       .IsPlayEffect = true});
    // The goal has to be attached before the effect is shown.
    star.flight->Data = goal;
    PfxManager::Instance()->ShowEffect(star.flight);
    Logic::Play::PlayViewManager::Instance()->AddOverPfxInfo(star.flight);
}

void ScoreBar::RemoveStars() {
    for (Star& star : stars_) {
        PfxManager::Instance()->RemoveEffect(star.flight);
        star.flight = nullptr;
    }
}

}  // namespace UI::GamePlay
