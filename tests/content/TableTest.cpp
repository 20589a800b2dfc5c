/*
 * Small tables and levels are written as text and compiled with PackTables. One test then loads
 * the packed result through the game's own ConfigLoader and compares the values. The others write
 * one mistake at a time and look for its message among the Problems that the workshop has
 * gathered, so compiling goes on after a mistake instead of throwing.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/compiler/Steps.h"
#include "core/config/AllTables.h"
#include "core/config/ConfigLoader.h"
#include "tests/content/SourceFolder.h"

using namespace Content;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class TableTest : public SourceFolder {
protected:
    // What the game finds in the packed tables.
    void LoadIntoGame(const char* path) {
        // Takes the whole way from text to game: the tables are compiled, the package is written
        // to disk, and each bundle in it is opened and asked for the path.
        Package package;
        PackTables(workshop_, package);
        package.Write(folder_ / "package");
        for (const auto& file : std::filesystem::directory_iterator(folder_ / "package/AssetBundle")) {
            if (file.path().extension() == ".bundle") {
                Config::ConfigLoader::LoadConfig(Engine::PackFile::Open(file.path())->Read(path).bytes, path);
            }
        }
    }
};

}  // namespace

TEST_F(TableTest, TheGameReadsWhatWasWritten) {
    // The byte order mark, the note and the empty line must not become rows or spoil the heading.
    // Row 2 leaves all its cells empty, to show what a missing value turns into.
    Write("tables/sign.txt",
          "\xEF\xBB\xBF# note\nID | ChestKelvor | ChestIcon | RewardNum\n\n1 | Silver | Big chest | 7\n2 | | |\n");
    Write("tables/itemgroup.txt", "ID | Reward\n10001 | 1:50, 3:2\n");
    Write("tables/replaystage.txt", "StageMin = 5\n");
    Config::Configs::Init();
    LoadIntoGame("Config/Core/config.bytes");

    // Stops the test here if a row is missing, since the lines below use the pointers without
    // asking.
    ASSERT_TRUE(Config::ConfSign::Get(1) && Config::ConfSign::Get(2));
    EXPECT_EQ(Config::ConfSign::Get(1)->ChestKelvor, UI::CommonReward::ChestKelvorType::Silver);
    EXPECT_EQ(Config::ConfSign::Get(1)->ChestIcon, "Big chest");
    EXPECT_EQ(Config::ConfSign::Get(1)->RewardNum, 7);
    EXPECT_EQ(Config::ConfSign::Get(2)->ChestKelvor, UI::CommonReward::ChestKelvorType::None);
    EXPECT_THAT(Config::ConfItemGroup::Get(10001)->Reward,
                ElementsAre(Config::ConfigIdCount{1, 50}, Config::ConfigIdCount{3, 2}));
    // A table written as "Name = value" has no IDs; its single row is found under 0.
    EXPECT_EQ(Config::ConfReplayStage::Get(0)->StageMin, 5);
}

TEST_F(TableTest, AMistakeNamesFileLineAndReason) {
    struct Case {
        const char* table;
        const char* text;
        const char* problem;
    };
    // Stays in place for all cases. It gives coins a price of 1.99, which the androidshop case
    // with 2.99 contradicts.
    Write("settings/Phone.json", R"({"prices": {"coins": 1.99}})");
    for (const Case& each :
         {Case{"item", "ID | Name\n1 | S\xFC\xDF", "item.txt:2: error: the file must be saved as UTF-8"},
          Case{"item", "ID | Colour\n1 | red", "item.txt:2: error: there is no column Colour"},
          Case{"item", "ID | Max\n1 | 5\n2 | many", "item.txt:3: error: \"many\" is no value for Max"},
          Case{"item", "ID | Max\n1 | 5\n1 | 6", "item.txt:3: error: the ID 1 comes twice"},
          Case{"item", "ID | Max\n1 | 5 | 6", "item.txt:2: error: there are more cells than columns"},
          Case{"sign", "ID | ChestKelvor\n1 | silver", "\"silver\" is no value for ChestKelvor"},
          Case{"common", "BombRange 3", "common.txt:1: error: expected \"Name = value\""},
          Case{"itemgroup", "ID | Reward\n7 | 1:5", "itemgroup.txt:2: error: this must hold: groups are numbered"},
          Case{"common", "BombRange = 3\nBombPrice = high", "common.txt:2: error: \"high\" is no value"},
          Case{"common", "BombRange = 3\nLastMovesWarning = 5", "common.txt:2: error: this must hold: LastMovesWarning"},
          Case{"sound", "ID | Clip\n0 | Sound/CommonClick", "a row for every SoundIndex"},
          Case{"common", "BombRange = 3\nBombPrice =", "common.txt:2: error: BombPrice has no value"},
          Case{"itemgroup", "ID | Level | Reward\n10005 | 1 | 1:5\n10008 | 1 |",
               "itemgroup.txt:3: error: this must hold: there is a"},
          Case{"androidshop", "ID | ProductId | Reward\n1 | coins | 1:5", "androidshop.txt:2: error: this must hold: Price"},
          Case{"androidshop", "ID | ProductId | Price | Reward\n1 | coins | 2.99 | 1:5", "the same price: \"coins\": 2.99"},
          Case{"itmes", "ID | Max\n1 | 2", "the game has no table of this name"}}) {
        // Clears away the table of the case before, whose mistake would otherwise be reported
        // again.
        std::filesystem::remove_all(folder_ / "tables");
        Write(fmt::format("tables/{}.txt", each.table), each.text);
        // A new workshop for each case begins with no problems.
        Workshop workshop(folder_, folder_ / "cache");
        Package package;
        PackTables(workshop, package);
        // Other problems may stand beside the expected one, since a single table is compiled here
        // without the rest.
        EXPECT_THAT(workshop.Problems(), testing::Contains(HasSubstr(each.problem)));
    }
}

// Also when it hides a whole file of levels, which others name.
TEST_F(TableTest, AMistakeInALevelIsToldOnce) {
    // A correct board that leaves out the "level" line, so each case can put its own number in
    // front.
    const std::string board = "moves 9\nstars 100 200 300\nR R R\nR R\nR R R\nR R\nR R R\n";
    struct Case {
        const char* file;
        std::string text;
        const char* problem;
    };
    // Each case adds one file to a set that is otherwise right. The bonus case expects the range 1
    // to 2, the same numbers as the DailyQuest stages written to common.txt below.
    for (const Case& each :
         {Case{"main/2.txt", "level 2\nmoves 9\nQ R R", "main/2.txt:3: error: no legend says what \"Q\" is"},
          Case{"main/2.txt", "level 1\n" + board, "main/2.txt:1: error: there are two levels 1"},
          Case{"main/2.txt", "level 3\n" + board, "levels/main: error: level 2 is missing"},
          Case{"sign/1.txt", "level 1\nmoves many", "sign/1.txt:2: error: \"many\" cannot be used here"},
          Case{"bonus/3.txt", "level 11\n" + board, "bonus/3.txt:1: error: level 11 is never played: bonus levels are 1 to 2"}}) {
        std::filesystem::remove_all(folder_ / "levels");
        Write("tables/common.txt",
              "DailyQuestFirstStage = 1\nDailyQuestLastStage = 2\nWordFirstStage = 11\nWordLastStage = 12\n");
        // This row names the level in sign/1.txt. When that file is the broken one, the row must
        // not lead to a second message.
        Write("tables/sign.txt", "ID | Level\n1 | 40001\n");
        Write("levels/legend.txt", "R = Red\n");
        Write("levels/main/1.txt", "level 1\n" + board);
        Write("levels/sign/1.txt", "level 1\n" + board);
        Write("levels/word/11.txt", "level 11\n" + board);
        // Must come after the good files, because sign/1.txt replaces the one written above.
        Write(fmt::format("levels/{}", each.file), each.text);
        Workshop workshop(folder_, folder_ / "cache");
        Package package;
        PackTables(workshop, package);
        // ElementsAre with one entry demands exactly one problem, unlike the test of the tables,
        // which allows more.
        EXPECT_THAT(workshop.Problems(), ElementsAre(HasSubstr(each.problem)));
    }
}
