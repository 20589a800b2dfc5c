/*
 * Fills the top of a level with the panel for its kind of game and keeps its counters up to date.
 * Start sets the limits and the panel once, and from then on messages change the numbers. Goals
 * and event pieces share one text, and isShowingGoals_ decides which of them may write to it.
 * Apart from that, a bank of clouds hangs at the upper edge of the visible rows: FitBackground
 * finds its place, and LiftClouds raises it as the ceiling comes down.
 */
#include "ui/level/TopBar.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/config/DailyTables.h"
#include "core/resource/ResManager.h"
#include "core/utils/TransformExtension.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "events/activity/LiveEvent.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "progress/sign/SignDataManager.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/ScoreBar.h"

using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::GameType;
using Data::Play::Grid::GridData;
using Data::Sign::SignDataManager;
using Message::MessageCmd;
using Resource::ResManager;
using View::Play::PlayViewDefine;
using View::Play::ViewTablet;

namespace UI::GamePlay {
namespace {

constexpr const char* GoalIcon = "GamePlayTopBarGamegoalIcon";
constexpr const char* BonusText = "401";
constexpr int MonthText = 371;  // key of the text before January
constexpr float CoinTime = 0.2f;
constexpr float CloudSpeed = 6;  // times that of the ceiling

// Needs a GridView; LiftClouds checks for one before it calls this.
float UpperEdgeOf(int row) { return View::Play::GridView::Instance()->GetWorldPosY(row) + PlayViewDefine::CellRadius / 2; }

}  // namespace

void TopBar::Listen(Core::PageEvents& events) {
    events.Hear(MessageCmd::PanelViewOnGoalCountUpdate, [this](int goals) {
        // Goals are counted even while an event has the text, so goals_ stays right whatever is
        // shown.
        goals_ = goals;
        if (isShowingGoals_) ui_.GoalCountText->SetText(std::to_string(goals_));
    });
    events.Hear(MessageCmd::PanelViewOnGoalCountAdd, [this] {
        ++goals_;
        if (isShowingGoals_) ui_.GoalCountText->SetText(std::to_string(goals_));
    });
    // The message brings the whole number of pieces, not a gain: it is written as it comes.
    events.Hear(MessageCmd::GamePlayOnAddActivityTarget, [this](int pieces) {
        if (!isShowingGoals_) ui_.GoalCountText->SetText(std::to_string(pieces));
    });
    events.Hear(MessageCmd::GamePlayOnAddCoin, this, &TopBar::OnAddCoin);
    events.Hear(MessageCmd::PanelViewOnUpdatePot, this, &TopBar::ShowPots);
    // The arguments of the flight are not used; ShowLetters reads the number of words from the
    // game.
    events.Hear(MessageCmd::DailyPuzzleWordsFly, [this](Engine::Vec3, int) { ShowLetters(); });
    events.Hear(MessageCmd::GamePlayTopBg, [this] { FitBackground(); });
}

void TopBar::Start() {
    // ShowPots writes this limit, so it has to be read first. The grid must already hold the
    // level's goals.
    potMax_ = GridData::Instance()->GetGoalCount(GamePlayMode::SavePot);
    ShowPots(0);
    ShowPanel();
    ShowGoalIcon();
}

void TopBar::ShowPanel() {
    const auto& game = *GameDataManager::Instance();
    // The mode counts only together with the special type; a mode alone does not bring up its
    // panel.
    auto isSpecial = [&](GamePlayMode mode) { return game.GameType == GameType::Special && game.GamePlayMode == mode; };
    bool isWord = isSpecial(GamePlayMode::Word), isPot = isSpecial(GamePlayMode::SavePot);
    ui_.NormalGo->SetActive(game.GameType == GameType::Main);
    ui_.DailySignGo->SetActive(game.GameType == GameType::Sign);
    ui_.DailyChallengeGo->SetActive(game.GameType == GameType::Dc);
    ui_.BonusLevelGo->SetActive(isPot);
    ui_.DailyPuzzleGo->SetActive(isWord);

    if (game.GameType == GameType::Sign) {
        StartSign();
    } else if (game.GameType == GameType::Dc) {
        StartDailyChallenge();
    } else if (isWord) {
        ui_.DailyPuzzleTextText->Lang(BonusText);
        ShowLetters();
    } else if (isPot) {
        ui_.BonusLevelTextText->Lang(BonusText);
    } else {
        // This branch also takes special games of other modes, which get the score's start but
        // none of the five panels.
        score_.Start();
    }
}

void TopBar::ShowGoalIcon() {
    auto events = Data::Activity::CollectingEvents();
    isShowingGoals_ = events.empty();
    // When several events collect, only the first one's icon is shown.
    ResManager::LoadCommonUISprite(ui_.NormalIconImg, isShowingGoals_ ? GoalIcon : events.front()->LevelPieceIcon);
    if (!isShowingGoals_) ui_.GoalCountText->SetText("0");
}

// --- Coins

void TopBar::StartSign() {
    auto& sign = *SignDataManager::Instance();
    // A day without an entry leaves the chest's icon as it is.
    if (const auto* day = Config::ConfSign::Get(sign.SignDay())) ResManager::LoadCommonUISprite(ui_.ChestIconImg, day->ChestIcon);
    coins_ = 0;
    // The limit is the number of coins in the grid, and the sign-in data gets the same number. The
    // grid has to be filled before this.
    coinMax_ = sign.CurLevelCoinMax = GridData::Instance()->GetCoinCount();
    ui_.SignProgressSlider->SetValue(0);
    ShowCoins();
}

void TopBar::StartDailyChallenge() {
    const auto& calendar = *Data::DailyChallenge::DailyChallengeDataManager::Instance();
    coins_ = 0;
    coinMax_ = GameDataManager::Instance()->CoinMax;
    // Month 3 gives key 374, the third after the one before January.
    ui_.MonthTextText->Lang(std::to_string(MonthText + calendar.SelectMonth));
    ui_.DayNumText->SetText(std::to_string(calendar.SelectDay));
    ShowCoins();
}

void TopBar::ShowCoins() {
    if (GameDataManager::Instance()->GameType == GameType::Sign)
        ui_.SignProgressTextText->SetText(fmt::format("{}/{}", coins_, coinMax_));
    else ui_.TargetTextText->SetText(fmt::format("{} / {}", coins_, coinMax_));
}

void TopBar::OnAddCoin(int coins) {
    coins_ += coins;
    ShowCoins();
    // The text changes for both kinds of coins, but only the sign-in has this slider. The check of
    // coinMax_ also keeps the division below from zero.
    if (coins_ < 1 || coinMax_ < 1 || GameDataManager::Instance()->GameType != GameType::Sign) return;
    auto& bar = *ui_.SignProgressSlider;
    // A second coin may come within the 0.2 seconds of the first. The old movement has to end, or
    // both would set the bar; the new one goes on from where the bar is, for 3 of 12 coins towards
    // 0.25.
    Engine::KillTweens(bar);
    RunOn(
        bar, static_cast<float>(coins_) / static_cast<float>(coinMax_), CoinTime, [&bar] { return bar.Value(); },
        [&bar](float value) { bar.SetValue(value); });
}

// --- Pots and letters

void TopBar::ShowPots(int saved) { ui_.PotNumText->SetText(fmt::format("{}/{}", std::max(saved, 0), potMax_)); }

void TopBar::ShowLetters() {
    const auto& game = *GameDataManager::Instance();
    // Without words the text stays as it was.
    if (!game.WordList.empty()) ui_.WordNumText->SetText(fmt::format("{} / {}", game.GetWordNum(), game.WordList.size()));
}

// What is left of the screen beside or above the board. The rows come out of a bank of clouds: what can be seen can
// be hit.
void TopBar::FitBackground() {
    ui_.BoundsGo->SetActive(PlayViewDefine::ViewTablet == ViewTablet::Pad);
    ui_.TopBgGo->SetActive(true);
    // The highest row that can be seen has the index MaxLineVisible - 1.
    cloudsY_ = UpperEdgeOf(Logic::Play::PlayDefine::MaxLineVisible - 1);
    LiftClouds();
}

// Once the board's own ceiling comes down into sight, nothing is left behind the clouds, and they rise out of it.
void TopBar::LiftClouds() {
    // This runs in every frame, so it may be called when there is no grid view.
    if (!View::Play::GridView::Instance()) return;
    // Above zero once the ceiling is lower than the clouds. A ceiling 0.5 below them puts them 3
    // above their place; one still out of sight counts as 0 and leaves them there.
    float gap = cloudsY_ - UpperEdgeOf(GridData::Instance()->MaxLine);
    float y = cloudsY_ + std::max(gap, 0.0f) * CloudSpeed;
    // The node is moved only when the height has changed since the last call.
    if (std::exchange(shownCloudsY_, y) != y) Utils::TransformExtension::SetPositionY(*ui_.TopBgGo, y, false);
}

}  // namespace UI::GamePlay
