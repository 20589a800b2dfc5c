/*
 * Records games, writes them to files and replays them from there, expecting the same final state.
 * Watch drives a replay frame by frame and returns either the text of End or the message with
 * which the replay stopped, so one comparison covers both outcomes. Further tests fix the number
 * format of the file and feed in records that cannot be played.
 */
#include <fmt/format.h>

#include <filesystem>

#include "autoplay/HeadlessGame.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "engine/base/Enum.h"
#include "engine/files/Files.h"
#include "engine/time/Clock.h"
#include "play/model/BoardText.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "tests/games/Games.h"
#include "tools/GameRecord.h"
#include "tools/GameReplay.h"

// A recorded game can be played again from its file, to the same end.
namespace GamesTest {
namespace {

using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Logic::GameRecord;
using Logic::GameReplay;
using Logic::HeadlessGame;
using Logic::RecordedGame;
using Logic::RecordedPlayer;
using Logic::RecordFile;
using Logic::RoundMsg;
using Logic::TurnType;
using EventPieces = std::vector<Data::Play::PuzzleType>;
using enum Data::Play::PuzzleType;

std::string End() {
    const auto& game = *GameDataManager::Instance();
    // This text is all that is compared. The value of the random stream shows up a replay that
    // drew differently yet reached the same board.
    return Data::Play::BoardText::Write() + fmt::format("score {}, moves {}, round {}, coins {}, stream {}, {}", game.Score,
                                                        PlayDataManager::Instance()->MoveNum, game.Round, game.Coins,
                                                        Data::Random::RandomDefine::PlayRandom.OldValue(),
                                                        PlayDataManager::Instance()->IsGameEnd ? "over" : "not over");
}

class Replay : public Fixture {
protected:
    // For a new player, who owns nothing and has unlocked nothing.
    static std::string Watch(const std::vector<RecordedPlayer>& players) {
        HeadlessGame game;
        GameReplay::Create();
        GameReplay& replay = *GameReplay::Instance();
        replay.StartRecord(players);
        for (int frame = 0; !replay.IsEnd(); ++frame) {
            if (frame > 1'000'000) throw std::runtime_error("the replay never ends");
            Engine::Clock::Step(1);
            Message::Messager::Dispatch(Message::MessageCmd::OnUpdate);
        }
        // Copied before the replay is destroyed, as the message belongs to it.
        std::string end = replay.Message().empty() ? End() : replay.Message();
        GameReplay::Destroy();
        return end;
    }
};

TEST_F(Replay, EndsAsTheRecordedGameDid) {
    constexpr int Games = 60;
    std::vector<Level> levels = ShippedLevels();
    // "special level" and the other kinds do not begin with this prefix, so only the main levels
    // stay.
    std::erase_if(levels, [](const Level& level) { return !level.Name.starts_with("level "); });
    std::vector<std::string> names, ends;
    Engine::OrderedSet<TurnType> seen;
    auto fileOf = [](int game) { return Engine::Files::InData(fmt::format("Plays/{}.json", game)); };
    {
        // The block ends this game before Watch creates its own.
        HeadlessGame game;
        RecordedGame record;
        // Runs at the end of each game, so after Play the record holds the turns of that game.
        GameRecord::Instance()->OnGameEnd = [&](RecordedGame turns) { record = std::move(turns); };
        for (int i = 0; i < Games; ++i) {
            // Spreads the games evenly over the list: of 600 levels it would take 0, 10, 20 and so
            // on up to 590. The index stays below the size for a list of any length but zero.
            const Level& level = levels[i * levels.size() / Games];
            Player player = i % 4 ? Player::Child : Player::Average;
            GameRecord::Instance()->Pieces = i % 3 ? EventPieces{} : EventPieces{Jigsaw, Flower};
            // Gives 0, 4, 8, 12 and 16 in turn.
            GameRecord::Instance()->Moves = i % 5 * 4;  // more can be bought than rewards give
            Play(game, level, player, i + 1);
            names.push_back(fmt::format("{}, {}, seed {}", level.Name, Engine::EnumName(player), i + 1));
            ends.push_back(End());
            for (const RoundMsg& turn : record) seen.Add(turn.Type);
            if (i % 2) std::ranges::reverse(record);  // turns may stand in any order
            RecordFile::Write(fileOf(i), {{"someone", {record}}});
        }
    }
    // Without this check a kind of turn that no player happened to use would go untested
    // unnoticed.
    for (TurnType type :
         {TurnType::Switch, TurnType::Bomb, TurnType::Laser, TurnType::Cancel, TurnType::AddMoves, TurnType::NoMoreMoves,
          TurnType::BulletSmallBomb, TurnType::BulletLaserBomb, TurnType::BulletElfBomb, TurnType::BulletChainBomb}) {
        EXPECT_TRUE(seen.Has(type)) << Engine::EnumName(type);
    }
    for (int i = 0; i < Games; ++i) EXPECT_EQ(Watch(RecordFile::Read(fileOf(i))), ends[i]) << names[i];
}

TEST_F(Replay, FilesKeepFourDecimals) {
    // Values are multiplied by 10000 and written as whole numbers, so 0.25 becomes 2500, while the
    // two counts stay as they are. Fields left at zero, such as TX, do not appear in the file.
    RoundMsg start{.SY = 1, .EX = 10000, .EY = -10000, .Time = 0.25f, .TurnID = 12345, .PlayCount = 7};
    std::string path = Engine::Files::InData("Play.json");
    RecordFile::Write(path, {{"me", {{start}}}});
    EXPECT_EQ(Engine::Files::Read(path),
              R"({"ListData":[{"Rounds":[{"Key":"round_act_id","Value":"12345"},{"Key":"total_count","Value":"7"},)"
              R"({"Key":"sy","Value":"10000"},{"Key":"ex","Value":"100000000"},{"Key":"ey","Value":"-100000000"},)"
              R"({"Key":"time","Value":"2500"}],"UserId":"me"}]})");
}

TEST_F(Replay, StopsAtWhatCannotBePlayedAndSaysSo) {
    // In the opening record SY is the number of the level. The turns after it are numbered from 1.
    const RoundMsg start{.SY = 3, .TurnID = 12345},
        shot{.Type = TurnType::Rarara, .TX = 1, .TY = 5, .EX = 3, .EY = -9, .TurnID = 1};
    // Takes the turn by value, so start and shot stay unchanged for the other cases.
    auto with = [](RoundMsg turn, auto member, auto value) {
        turn.*member = value;
        return turn;
    };
    const struct {
        RecordedGame game;
        // Most cases only return a message; where an error is named, exactly that one must be
        // logged too.
        const char *message, *error = nullptr;
    } cases[] = {
        {{with(start, &RoundMsg::SY, 0.0f)}, "There is no level 0"},
        {{with(start, &RoundMsg::SY, 200'000.0f)}, "There is no level 200000"},
        {{shot}, "There is no such game to play", "error data, user : tester, PlayCountIndex : 0"},
        {{start, with(shot, &RoundMsg::TurnID, 3)},
         "There is no such game to play",
         "error data, user : tester, turnId : 3, TrueId : 1"},
        {{start, with(shot, &RoundMsg::TY, -5.0f)}, "Turn 1 has no aim"},
        {{start, with(shot, &RoundMsg::Type, TurnType::AddMoves)}, "Turn 1 can't be played"},
        {{start, with(shot, &RoundMsg::Type, TurnType(55))}, "Turn 1 is of an unknown kind"},
    };
    for (const auto& [game, message, error] : cases) {
        std::string path = Engine::Files::InData("Play.json");
        RecordFile::Write(path, {{"tester", {game}}});
        EXPECT_EQ(Watch(RecordFile::Read(path)), message);
        // Emptied in each pass, so an error cannot be counted against the next case.
        EXPECT_EQ(TakeErrors(), error ? std::vector<std::string>{error} : std::vector<std::string>{});
    }
    // The last text has the right shape, but 4.5 is no whole number. Unlike the cases above, these
    // fail on reading, before there is a replay.
    for (const char* text : {"", "no record", "[]", "{}", R"({"ListData":[{"Rounds":[{"Key":"type","Value":"4.5"}]}]})"}) {
        Engine::Files::Write(Engine::Files::InData("Play.json"), text);
        EXPECT_THROW(RecordFile::Read(Engine::Files::InData("Play.json")), std::runtime_error) << text;
    }
    EXPECT_THROW(RecordFile::Read(Engine::Files::InData("None.json")), std::runtime_error);
}

}  // namespace
}  // namespace GamesTest
