/*
 * Tries to enter a level with a malformed record while another level is being played, and checks
 * that the running game is untouched. Each record is wrapped in a level file, scrambled and handed
 * to the stage loader before the attempt.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "autoplay/HeadlessGame.h"
#include "core/config/LevelTables.h"
#include "core/utils/Scramble.h"
#include "play/model/BoardText.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayStageLoader.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "tests/games/Games.h"

namespace GamesTest {
namespace {

using Data::Play::BoardText;
using Data::Play::PlayDataManager;
using Data::Play::Config::PlayStageConfigData;
using Data::Play::Config::PlayStageJsonLoader;
using Handler::PlayHandler;
using testing::HasSubstr;

using BadLevel = Fixture;

TEST_F(BadLevel, IsRefusedByNameAndThePlayerStaysWhereHeWas) {
    // The quotes are escaped because each record is placed as a string inside the JSON of the
    // file.
    constexpr const char* Records[] = {
        R"({\"Row\": 0, \"Col\": 11})",
        R"({\"Row\": 2000000000, \"Col\": 2000000000})",
        R"({\"Row\": 2, \"Col\": 2, \"Element\": [0, 0, 0, 0]})",
        R"({\"Row\": 1, \"Col\": 2, \"Element\": [0, 1]})",
        R"({\"Row\": 1, \"Col\": 2, \"Element\": [0, 0], \"Monster\": {\"0\": [0, 5]}})",
    };
    constexpr int Running = 9, Bad = 5;
    std::string stage = std::to_string(Config::ConfStage::Get(Bad)->StageID);
    Logic::HeadlessGame game;
    ASSERT_TRUE(game.Start(Running, 1));

    for (const char* record : Records) {
        SCOPED_TRACE(record);
        std::string file =
            fmt::format(R"({{"Desc": [{{"Item": 1, "Element": 1, "Color": 1}}], "Level": {{"{}": "{}"}}}})", stage, record);
        PlayDataManager::Instance()->SetStageLoader(
            std::make_unique<PlayStageConfigData>(Utils::Scramble(file, PlayStageJsonLoader::Secret())));
        // Written anew for each record, because the shot that ends each pass changes the board.
        std::string board = BoardText::Write();

        EXPECT_FALSE(PlayHandler::PlayLevel(Bad, PlayHandler::GameFrom::LevelEnter, Bad));
        // Taking the errors also empties the list, which the fixture expects to be empty at the
        // end.
        EXPECT_THAT(TakeErrors(), testing::ElementsAre(HasSubstr("failed, " + stage), "error stageId : " + stage));
        EXPECT_EQ(BoardText::Write(), board);
        EXPECT_EQ(Data::Level::LevelDataManager::Instance()->GetIndexLevel(), Running);
        // One game serves all five records, so it must still accept a shot after each refusal.
        EXPECT_TRUE(game.Shoot({0, 5}));
    }
}

}  // namespace
}  // namespace GamesTest
