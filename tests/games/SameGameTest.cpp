#include <fmt/format.h>

#include <stdexcept>

#include "app/Game.h"
#include "autoplay/HeadlessGame.h"
#include "core/store/StoreManager.h"
#include "engine/app/Application.h"
#include "engine/base/Enum.h"
#include "engine/files/Files.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityManager.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "play/view/GridView.h"
#include "progress/days/EnvDataManager.h"
#include "tests/games/Games.h"

// The same seed and the same inputs give the same game, to the last draw.
namespace GamesTest {
namespace {

using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Logic::HeadlessGame;
using Logic::LogicManager;
using Logic::Play::PlayManager;

// The whole game as it is played, with board view, pages and effects. The player aims, and
// acts as soon as he may, while the last turn is still being shown.
class ShownGame : public Logic::DirectHands {
public:
    std::function<float()> FrameTime = [] { return 1.0f / 60; };

    ShownGame() {
        Engine::Clock::Step(0);
        Game::Start({.dataFolder = Engine::Files::InData(""), .isHeadless = true});
        StepUntil([this] { return LogicManager::Instance() && PlayManager::Instance() && IsWaiting(); });
    }

    ~ShownGame() override {
        Engine::Application::Close();
        // Later games have no days, no events and no guides, and save nothing.
        Data::EnvDataManager::Destroy();
        Logic::Activity::ActivityManager::Destroy();
        Logic::Guide::GuideManager::Destroy();
        Store::StoreManager::Destroy();
    }

    bool Shoot(Engine::Vec2 touch) override {
        LogicManager::Instance()->ShootOnScreen(touch, {});
        Engine::Application::Step(FrameTime());
        PlayOn();
        return DirectHands::Shoot(touch);
    }

    // Until the end of the game has been shown and its page has come, which is closed.
    void WatchTheEnd() {
        StepUntil([] { return !PlayManager::Instance()->HasViewCmd(); });
        double end = Engine::Clock::Time() + 8;
        StepUntil([=] { return Engine::Clock::HasReached(end); });
        using enum UI::UIType;
        for (auto page : {LevelVictoryTest, MagicGiftLevelEnter, BonusLevelVictory, BonusLevelFail, DailyPuzzleVictory,
                          DailyPuzzleFail, DailyPuzzleGamePlay, DailyChallengeVictory}) {
            UI::UIManager::Instance()->ClosePage(page);
        }
    }

private:
    void PlayOn() override {
        StepUntil([this] {
            if (!IsResting()) return false;
            if (PlayDataManager::Instance()->IsGameEnd) return true;
            // The page of the level and that of the offer come with the last view.
            bool needsPage = IsOffer() || GameDataManager::Instance()->Round == 1;
            return (IsWaiting() || IsOffer()) && !(needsPage && PlayManager::Instance()->HasViewCmd());
        });
    }

    void StepUntil(const std::function<bool()>& isThere) {
        constexpr double Patience = 120;  // seconds
        for (double end = Engine::Clock::Time() + Patience; !isThere(); Engine::Application::Step(FrameTime())) {
            if (Engine::Clock::HasReached(end)) throw std::runtime_error("the game on the screen doesn't go on");
        }
    }
};

void ExpectTheSame(const Course& course, const Course& expected) {
    auto [turn, expectedTurn] = std::ranges::mismatch(course, expected);
    if (turn == course.end() || expectedTurn == expected.end()) {
        EXPECT_EQ(course.size(), expected.size());
    } else {
        ADD_FAILURE() << "after turn " << turn - course.begin() << "\n" << *turn << "\n\ninstead of\n" << *expectedTurn;
    }
}

using SameGame = Fixture;

TEST_F(SameGame, WhateverWasPlayedOrGivenUpBefore) {
    constexpr int Levels = 10, LongTurn = 40;  // frames
    HeadlessGame game;
    std::vector<Course> first;
    for (int level = 0; level < Levels; ++level) first.push_back(Play(game, WildLevel(level), Player::Average, 7));
    EXPECT_NE(Play(game, WildLevel(0), Player::Average, 8), first[0]);

    for (int frames = 0; frames < 10 * LongTurn; ++frames) {
        SCOPED_TRACE(frames);
        // A laser through the whole board sets off much, and the next game cuts it short.
        ASSERT_TRUE(WildLevel(100 + frames).Start(game, 1));
        ASSERT_TRUE(game.ChargeItem(Data::Play::Panel::PanelDataType::Laser));
        ASSERT_TRUE(LogicManager::Instance()->OnShoot({1, 5}, {}));
        for (int frame = 0; frame < frames % LongTurn; ++frame) PlayManager::Instance()->OnUpdate();
        ExpectTheSame(Play(game, WildLevel(frames % Levels), Player::Average, 7), first[frames % Levels]);
    }
}

TEST_F(SameGame, OnTheScreenAtAnyFrameRateAsWithoutAWindow) {
    int count = GameCount(12);  // of shipped levels, and of wild ones
    std::vector<Level> shipped = ShippedLevels(), levels;
    int spread = std::min(count, static_cast<int>(shipped.size()));
    for (int i = 0; i < spread; ++i) levels.push_back(shipped[(i + 1) * shipped.size() / spread - 1]);
    for (int i = 0; i < count; ++i) levels.push_back(WildLevel(i));
    auto playerOf = [](int game) { return game % 2 ? Player::Child : Player::Average; };

    std::vector<Course> unseen;
    {
        HeadlessGame game;
        for (int i = 0; i < std::ssize(levels); ++i) unseen.push_back(Play(game, levels[i], playerOf(i), i));
    }
    Engine::Application::Close();

    Dice dice(1);
    const std::function<float()> frameTimes[] = {
        [] { return 1.0f / 60; },
        [] { return 1.0f / 30; },
        [] { return 1.0f / 144; },
        [] { return 1.0f / 5; },
        [&] {
            return dice.Pick({0.001f, 0.016f, 0.05f, 0.33f});
        },
    };
    ShownGame game;
    ASSERT_TRUE(View::Play::GridView::Instance());
    for (int i = 0; i < std::ssize(levels); ++i) {
        SCOPED_TRACE(fmt::format("{}, {}, seed {}", levels[i].Name, Engine::EnumName(playerOf(i)), i));
        game.FrameTime = frameTimes[i % std::size(frameTimes)];
        ASSERT_NO_THROW(ExpectTheSame(Play(game, levels[i], playerOf(i), i), unseen[i]));
        bool isMain = GameDataManager::Instance()->CanAddScore;
        game.WatchTheEnd();
        std::vector<std::string> errors = TakeErrors();
        if (!isMain) std::erase(errors, "[UIManager] Info is null");  // their results have no page
        EXPECT_EQ(errors, std::vector<std::string>{});
    }
}

}  // namespace
}  // namespace GamesTest
