/*
 * Plays whole levels with simulated players and records the state after each turn as text, so that
 * two games can be compared turn by turn. ShippedLevels and WildLevel supply named start
 * functions, and Play runs one of them to its end, checking the board on the way. The level, the
 * child's dice and the simulated player all get the same seed, which makes a game repeatable. The
 * fixture collects the errors logged meanwhile and fails the test over those it has not taken.
 */
#include "tests/games/Games.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "autoplay/HeadlessGame.h"
#include "autoplay/SimulatedPlayer.h"
#include "core/config/DailyTables.h"
#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/random/RandomDefine.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/UnlockData.h"
#include "engine/app/Application.h"
#include "play/flow/AimRange.h"
#include "play/model/BoardText.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "tests/games/WildLevels.h"
#include "tests/play/Recount.h"

namespace GamesTest {

using namespace Data::Play;
using Game::GameType;
using Logic::DirectHands;
using Logic::SimulatedPlayer;
using Logic::Play::AimRange;
using Panel::PanelDataType;

namespace {

// The course holds the start as well, so the limit is reached after 999 turns.
constexpr int TooManyTurns = 1000;

// Whatever was played before, everything is open and can be paid.
void FillPockets() {
    Store::StoreRoot& save = *Store::StoreRoot::Inst;
    save.Currency.CoinNum = 1'000'000;
    Handler::CommonHandler::InitViewCoinNum();
    save.Unlock.BombUnlockState = save.Unlock.LaserUnlockState = Data::Unlock::UnlockState::Unlock;
    save.Bullet.LaserBombCount = save.Bullet.ElfBombCount = save.Bullet.SmallBombCount = save.Bullet.ChainBombCount = 99;
}

void ChooseBoosters(Dice& dice) {
    using enum Handler::PlayHandler::GameStartEffect;
    // The paint is picked once, before the loop, so at most one of the three is added. Each
    // booster has a chance of one in four.
    for (auto booster : {Elf, Brush, dice.Pick({PaintOne, PaintThree, PaintFive})}) {
        if (dice.Draw(4) == 0) Handler::PlayHandler::AddBooster(booster, Data::Booster::BoosterCurrencyType::MagicGift);
    }
}

void TakeChildsTurn(DirectHands& hands, Dice& dice) {
    // Draws 4 to 9 do nothing extra, so six turns in ten are a plain shot. The results of the
    // extras are ignored, as they may be refused; only the shot must succeed.
    switch (dice.Draw(10)) {
        case 0: hands.Switch(); break;
        case 1: hands.ChargeItem(dice.Pick({PanelDataType::Bomb, PanelDataType::Laser})); break;
        case 2: hands.ChooseItem(dice.Pick({PanelDataType::Rarara, PanelDataType::Bomb, PanelDataType::Laser})); break;
        case 3: hands.AddBullet(static_cast<BulletRararaType>(1 + dice.Draw(4))); break;
        default: break;
    }
    // Draws from 0 to 200 become -100 to 100 percent of HalfWidth: 150 gives half of it to the
    // positive side. The product is a float before the division, so no fraction is lost.
    float side = AimRange::HalfWidth * (dice.Draw(201) - 100) / 100;
    if (!hands.Shoot({side, AimRange::Lowest + dice.Draw(100) / 10.0f})) throw std::runtime_error("a shot was refused");
}

std::string Write() {
    const auto& game = *Game::GameDataManager::Instance();
    std::string text = BoardText::Write() + "launcher";
    for (const auto& bullet : Panel::PanelData::Instance()->GetBullets()) text += ' ' + BoardText::WriteElement(*bullet);
    // The value of the stream is part of the text, so games whose boards look alike still differ
    // if their draws did.
    return text + fmt::format(
                      "\nround {}, moves {}, line {}, score {}, combo {}, bomb {}, laser {}, coins {}, pots {}, "
                      "letters {}, pieces {}, stream {}",
                      game.Round, PlayDataManager::Instance()->MoveNum, Grid::GridData::Instance()->CurMinLine, game.Score,
                      game.ComboCount, game.BombEnergy, game.LaserEnergy, game.Coins, game.PotCount, game.GetWordNum(),
                      game.PuzzleJigsaw, Data::Random::RandomDefine::PlayRandom.OldValue());
}

void Note(Course& course, const std::string& fault) {
    // Added before the check, so the faulty state is the last entry and the turn before it the
    // last but one. At the start there is none before it.
    course.push_back(Write());
    if (fault.empty()) return;
    std::string before = course.size() > 1 ? course[course.size() - 2] : "";
    throw std::runtime_error(fmt::format("{}\n\n{}\n\nand a turn before\n\n{}", fault, course.back(), before));
}

}  // namespace

std::vector<Level> ShippedLevels() {
    std::vector<Level> levels;
    auto add = [&](std::string_view kind, const auto& table, auto start) {
        for (const auto& [id, row] : table) {
            // The ID and the start function are copied into the level, which can therefore be
            // started long after this loop.
            levels.push_back({fmt::format("{} {}", kind, id), std::bind_front(start, id)});
        }
    };
    add("level", ::Config::ConfStage::Data, [](int id, DirectHands& hands, int seed) { return hands.Start(id, seed); });
    add("special level", ::Config::ConfSpecialStage::Data,
        [](int id, DirectHands& hands, int seed) { return hands.StartSpecial(id, seed); });
    // A run takes four stages, and here all four are the same one.
    add("run", ::Config::ConfDcStage::Data, [](int id, DirectHands& hands, int seed) {
        return hands.StartDaily({id, id, id, id}, seed);
    });
    add("sign-in day", ::Config::ConfSign::Data, [](int day, DirectHands& hands, int seed) {
        return hands.StartStage(::Config::ConfSign::Get(day)->Level, GameType::Sign, seed);
    });
    return levels;
}

Level WildLevel(int number) {
    return {fmt::format("wild level {}", number), [=](DirectHands& hands, int seed) {
                PlayDataManager::Instance()->SetStageLoader(std::make_unique<WildLevels>());
                return hands.StartStage(number, GameType::Test, seed);
            }};
}

Course Play(DirectHands& hands, const Level& level, Player player, int seed) {
    bool isChild = player == Player::Child;
    Dice dice(seed);
    // For a child this is built as an expert but never takes a turn.
    SimulatedPlayer grownUp(hands,
                            player == Player::Beginner  ? SimulatedPlayer::Beginner
                            : player == Player::Average ? SimulatedPlayer::Average
                                                        : SimulatedPlayer::Expert,
                            seed);
    // Comes before the boosters and the start, so that what earlier games spent makes no
    // difference.
    FillPockets();
    if (isChild) ChooseBoosters(dice);
    if (!level.Start(hands, seed)) throw std::runtime_error("the level does not start");

    Course course;
    Note(course, PlayTest::BoardFault());
    while (hands.IsWaiting()) {
        if (course.size() == TooManyTurns) throw std::runtime_error("the game does not end");
        isChild ? TakeChildsTurn(hands, dice) : grownUp.TakeTurn();
        bool goesOn = !PlayDataManager::Instance()->IsGameEnd;
        // The turn is checked only while the game goes on; the board is checked after the last
        // turn too.
        Note(course, PlayTest::BoardFault() + (goesOn ? PlayTest::TurnFault() : ""));
        // The dice are thrown only when there is an offer, which a child then takes half the time.
        // An offer left open ends the loop and is declined below.
        if (isChild && hands.IsOffer() && dice.Draw(2)) hands.BuyMoves();
    }
    hands.DeclineMoves();
    if (!PlayDataManager::Instance()->IsGameEnd) throw std::runtime_error("the game neither goes on nor ends");
    return course;
}

int GameCount(int usual) {
    const char* wanted = std::getenv("SOAK_GAMES");
    // Text that is not a number counts as 0, which means no games.
    return wanted ? std::atoi(wanted) : usual;
}

Fixture::Fixture() {
    Logic::HeadlessGame::LoadTables();
    Log::D::IsDebug = true;
    // The listener holds a pointer to this fixture, so the destructor must remove it.
    listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) {
        bool isError = line.kind != Engine::LogKind::Log && line.kind != Engine::LogKind::Warning;
        if (isError && !SimulatedPlayer::IsLostAim(line.text)) errors_.push_back(line.text);
    });
}

Fixture::~Fixture() {
    // Closed while the listener still hears, so errors from closing count as well.
    Engine::Application::Close();
    Engine::RemoveLogListener(listener_);
    Log::D::IsDebug = false;
    EXPECT_EQ(errors_, std::vector<std::string>{});
}

}  // namespace GamesTest
