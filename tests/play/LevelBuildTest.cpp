/*
 * Builds boards from level descriptions, starts whole games and checks what they hold, from single
 * cells to boosters, moves and event pieces. A level lists item numbers, a table gives the numbers
 * their meaning, the builder places the rows, and a text of the board is compared. The build tests
 * drive the builder directly, while the start tests go through the logic manager or the state
 * machine and run until the start is over. Configuration tables and managers are shared and
 * outlive a test, which is why some tests clear up at their end.
 */
#include <gmock/gmock.h>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/config/LevelTables.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/LevelStageData.h"
#include "play/flow/AddCmd.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/flow/StateData.h"
#include "play/level/BoardBuilder.h"
#include "play/level/EventPieces.h"
#include "play/level/RoundEndCmd.h"
#include "play/model/BoardText.h"
#include "play/model/PlayDefine.h"
#include "play/model/PlayStageLoader.h"
#include "play/model/RararaGenerator.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"
#include "tools/GameRecord.h"

namespace Logic::Play {
namespace {

using namespace Data::Play;
using Data::Play::Config::ItemDesc;
using Data::Play::Config::PlayLevelConfig;
using PlayTest::Board;
using testing::ElementsAre;

// The item table of these tests; a level names its rows.
enum Item {
    // clang-format off
    Nothing, Red, Green, RedBlue, Any, Painter, Mirror, Pot, Coin, RandomBuff, Ice, Cover, HidingGhost, OpenFish, Tag, Length
    // clang-format on
};

// Serves the item table from memory, with the Item value as row number; the row Nothing keeps the
// defaults of ItemDesc. The tests hand their levels over directly, so GetLevelConfig has only an
// empty one to give.
class Items : public Data::Play::Config::IPlayStageLoader {
public:
    Items() : items_(Length) {
        auto element = [this](Item item, ElementType kind, ItemColor color = ItemColor::None, SubType sub = SubType::None) {
            items_[item] = {.Item = ItemType::Element, .Color = color, .Element = kind, .Sub = sub};
        };
        element(Red, ElementType::Color, ItemColor::Red);
        element(Green, ElementType::Color, ItemColor::Green);
        element(RedBlue, ElementType::Double, ItemColor::Red | ItemColor::Blue);
        element(Any, ElementType::RandomColor);
        element(Painter, ElementType::Painter, ItemColor::None, SubType::PainterBlue);
        element(Mirror, ElementType::Mirror);
        element(Pot, ElementType::BigPot, ItemColor::None, SubType::PotTwo);
        element(Coin, ElementType::Coin, ItemColor::None, SubType::FiveCoin);
        items_[RandomBuff].Buff = BuffType::Random;
        items_[Ice].Obstacle = ObstacleType::Ice;
        items_[Cover].Obstacle = ObstacleType::Cover;
        items_[HidingGhost] = {.Monster = MonsterType::Ghost, .Sub = SubType::GhostClose};
        items_[OpenFish] = {.Monster = MonsterType::PufferFish, .Sub = SubType::Open};
        items_[Tag].Tag = TagType::NormalTag1;
    }
    PlayLevelConfig GetLevelConfig(int) const override { return {}; }
    // at throws for a number outside the table, -1 included, so the builder has to sort out empty
    // cells before it asks.
    const ItemDesc* GetItemDesc(int index) const override { return &items_.at(index); }

private:
    std::vector<ItemDesc> items_;
};

// Cells run from the bottom row up, and odd rows are one shorter: 4 columns and 3 rows hold 4 + 3
// + 4 = 11. A shorter list leaves the last cells empty.
PlayLevelConfig Level(int columns, int rows, std::vector<int> cells) {
    PlayLevelConfig level;
    level.Row = rows;
    level.Col = columns;
    level.ColorRange = {ItemColor::Red, ItemColor::Yellow, ItemColor::Green, ItemColor::Blue};
    level.Element = std::move(cells);
    return level;
}

// A finished board of the levels.
struct Built : Board {
    BoardBuilder Builder;

    // levels must not be empty, since the first gives the width. The rows are added up before the
    // grid gets its size, and the list is moved away only after its last use here.
    explicit Built(std::vector<PlayLevelConfig> levels, bool isRun = false) : Board("R") {
        Play.SetStageLoader(std::make_unique<Items>());
        int rows = 0;
        for (const auto& level : levels) rows += level.Row;
        PlayDefine::ChangeGridXy(levels[0].Col, rows);
        // Colours left from the base board must not count as colours of the level.
        Game.ColorsInThisGame.clear();
        Grid.StartGame(levels[0].Col, rows, isRun || levels[0].IsLastLarge);
        Builder.Start(std::move(levels), isRun);
        // BuildRows works in portions and returns true once the last one is done; Complete and the
        // grouping need the whole board.
        while (!Builder.BuildRows()) {
        }
        Builder.Complete();
        Grid.UpdateGroup();
        EXPECT_EQ(PlayTest::BoardFault(), "");
    }
};

TEST(LevelBuild, CellsBecomeElementsWithWhatTheyCarry) {
    PlayLevelConfig level = Level(4, 3,
                                  {Red, RedBlue, -1, Coin,  //
                                   Painter, Red, Red,       //
                                   Red, Green, Mirror});
    // The cover for the third cell of the bottom row finds no element there and is dropped, so the
    // text shows a plain dot.
    level.Obstacle.Set(0, {0, Cover, Cover, 0});
    level.Obstacle.Set(1, {Cover, Ice, -1});
    level.Monster.Set(1, {0, HidingGhost, OpenFish});
    Built board({level});
    board.Grid.RefreshRainbow(ItemColor::Red, true);
    // The blue of a two-colour cell is the third colour of the level's range.
    EXPECT_TRUE(board.Shows(R"(
        R G Mirror:R .
         Painter:B:2+Cover Ice(R)+Ghost! R+PufferFish!
        R RG+Cover . Coin:5)"));
    // These two do not add up to the number of cells: nine are filled, yet 7 + 3 = 10.
    EXPECT_EQ(board.Builder.BubbleCount, 7);
    EXPECT_EQ(board.Builder.ElementCount, 3);
    EXPECT_EQ(board.Builder.CoinMax, 5);
    EXPECT_THAT(board.Game.ColorsInThisGame, ElementsAre(ItemColor::Red, ItemColor::Green));
}

TEST(LevelBuild, ChanceColorsComeFromThoseOfTheGame) {
    PlayLevelConfig level = Level(3, 2,
                                  {Green, Green, Any,  //
                                   Any, RedBlue});
    level.Buff.Set(0, {RandomBuff, 0, 0});
    level.Buff.Set(1, {0, RandomBuff});
    Built board({level});
    for (const auto& cell : board.Builder.Cells) {
        EXPECT_NE(cell->Color, ItemColor::None);
        // Colours are sets of bits, so this holds only for a colour without bits beyond red and
        // green. Yellow and blue are in the level's range too, but must not be picked, as they are
        // not colours of this game.
        EXPECT_EQ(cell->Color & (ItemColor::Red | ItemColor::Green), cell->Color);
    }
    EXPECT_EQ(board.At(1, 1).Color, ItemColor::Red | ItemColor::Green);

    // With no fixed colour the builder has to settle the game's colours itself, or the chance
    // cells would have none to draw from.
    Built colorless({Level(3, 1, {Any, Any, Any})});
    for (const auto& cell : colorless.Builder.Cells) EXPECT_NE(cell->Color, ItemColor::None);
    EXPECT_FALSE(colorless.Game.ColorsInThisGame.empty());
}

TEST(LevelBuild, SevenCellsMakeOneBigPot) {
    PlayLevelConfig level = Level(4, 3,
                                  {-1, Pot, Pot, -1,  //
                                   Pot, Pot, Pot,     //
                                   -1, Pot, Pot, -1});
    Built board({level});
    ASSERT_EQ(board.Builder.BigElements.size(), 1u);
    const auto& pot = static_cast<Element::BigPotData&>(*board.Builder.BigElements[0]);
    // The count includes the centre, the middle cell of row 1, as well as its six neighbours. All
    // seven entries make one element and one goal.
    EXPECT_EQ(pot.Follow.Count(), 7);
    EXPECT_EQ(pot.Center, Utils::Hex::VecToHex(1, 1));
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::SavePot), 1);
}

TEST(LevelBuild, LevelsOfARunStandOnEachOther) {
    // The first ends inside its second row; the next begins there, and keeps out of taken cells.
    PlayLevelConfig low = Level(3, 2, {Red, Red, Red, Red}), high = Level(3, 2, {Green, Green, Green, Green, Green});
    high.Obstacle.Set(0, {Cover, Cover, 0});
    high.Tag.Set(0, {0, Tag, 0});
    // The five greens are dealt by the width of the rows they land on: two go to row 1, where the
    // first meets a red and is dropped, and three to row 2. With the four reds that makes 8 cells.
    Built board({low, high}, true);
    EXPECT_TRUE(board.Shows(R"(
         . .
        G G G
         R G+Cover
        R R R)"));
    EXPECT_EQ(board.At(1, 1).TagType, TagType::None);  // a run has tags with creatures only
    EXPECT_EQ(board.Builder.Cells.size(), 8u);
}

TEST(LevelBuild, TheLauncherGetsTheLevelsBulletsFirst) {
    PlayLevelConfig level = Level(5, 1, {Red, Red, Red, Green, -1});
    level.Bullet = {Green, Painter, Cover};  // bubbles only
    Built board({level});
    // FillLauncher chooses by the colour counts, so they have to be current before it runs.
    board.Grid.UpdateColorCount();
    board.Builder.FillLauncher();
    EXPECT_EQ(PlayTest::Launcher(), "GR");  // the second suits the group of three
}

// A level with much left to chance, started as a recorded game.
std::string Start(Board& board, int seed) {
    board.Play.SetStageLoader(std::make_unique<Items>());
    // Eight rows of 5 and 4 in turn hold 4 * 9 = 36 cells. The first two are fixed and give the
    // game its colours, the other 34 are left to chance.
    PlayLevelConfig level = Level(5, 8, std::vector<int>(36, Any));
    level.Element[0] = Green;
    level.Element[1] = Red;
    level.Move = 12;
    auto data = PlayState::StateData::StateDataFactory::Pop<PlayState::StateData::GameStartStateData>();
    data->Config = level;
    data->Type = Game::GameType::Test;
    data->From = Game::GameFrom::LevelEnter;
    data->Random = seed;
    GameRecord::Instance()->IsInRecord = true;
    PlayState::PlayStateMachine::Instance()->SwitchState(PlayStateType::ReplayGame, data);
    while (!PlayState::PlayStateMachine::Instance()->IsResting() || board.Rules.HasLogicCmd()) board.Rules.OnUpdate();
    // Board and launcher go into one string, so that one comparison covers both.
    return BoardText::Write() + PlayTest::Launcher();
}

TEST(LevelStart, TakesOverBoostersAndMovesAndRepeatsARecordedGame) {
    using Data::Booster::BoosterDataManager;
    using GameStartEffect = Data::Booster::BoosterDataDefine::GameStartEffect;
    Board board("R");
    BoosterDataManager::Instance()->AddUseBooster(GameStartEffect::Elf, Data::Booster::BoosterCurrencyType::Num);
    std::string first = Start(board, 7);
    EXPECT_NE(first.find("+Elf"), first.npos);
    EXPECT_TRUE(BoosterDataManager::Instance()->BoosterUseDic.IsEmpty());
    EXPECT_EQ(board.Play.MoveNum, 12);
    EXPECT_EQ(board.Game.Round, 1);
    EXPECT_TRUE(board.Player.IsWaiting());
    EXPECT_EQ(PlayTest::BoardFault(), "");

    // Later games are compared with this one and not with the first, whose board carries the
    // booster.
    std::string second = Start(board, 7);
    EXPECT_EQ(second.find("+Elf"), second.npos);  // for one game
    EXPECT_EQ(Start(board, 7), second);
    EXPECT_NE(Start(board, 8), second);
}

TEST(LevelStart, AWordLevelTakesTheWordAskedForAndElseBeginsWithTheFirst) {
    struct Case {
        int asked;
        bool isFirstDone;
        int word, found;
    };
    // -1 asks for no word and 99 for one that is not in the table; both fall back to the first
    // word, with two letters found already. The other two cases start with none found.
    constexpr Case Cases[] = {{-1, false, 0, 2}, {1, false, 1, 0}, {0, true, 0, 0}, {99, false, 0, 2}};
    // This refers to a global setting, so it is put back to -1 below; later word levels would
    // otherwise still get the word asked for here.
    int& asked = Data::SpecialLevel::SpecialLevelDataDefine::SpecialWordTest;
    Board board("R");
    board.Play.SetStageLoader(std::make_unique<Items>());
    ::Config::ConfWordInfo::Data[0].Word = "moon";
    ::Config::ConfWordInfo::Data[1].Word = "dream";
    ::Config::ConfSpecialStage::Data[7].Type = static_cast<int>(Game::GamePlayMode::Word);
    Data::Level::SpecialLevelDataMgr::Instance()->LevelId = 7;
    for (const Case& each : Cases) {
        SCOPED_TRACE(each.asked);
        asked = each.asked;
        Store::StoreRoot::Inst->LevelStage.FirstWordDone = each.isFirstDone;
        LogicManager::Instance()->PlayByConfig(Level(2, 1, {Red, Red}), Game::GameFrom::DailyPuzzle, Game::GameType::Special);
        board.Run();
        EXPECT_EQ(board.Game.WordId, each.word);
        EXPECT_EQ(board.Game.WordList.size(), ::Config::ConfWordInfo::Get(each.word)->Word.size());
        EXPECT_EQ(board.Game.GetWordNum(), each.found);
    }
    asked = -1;
    ::Config::ConfWordInfo::Data.Clear();
    ::Config::ConfSpecialStage::Data.Clear();
}

TEST(LevelStart, WithoutADefinitionFillsTheBoardWithAnyColorButRed) {
    Board board("R");
    PlayDefine::ChangeGridXy(11, 20);
    LogicManager::Instance()->StartGameOnFirst();
    board.Run();
    // Ten rows of 11 and ten rows of 10 make 210 bubbles.
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::Normal), 210);
    EXPECT_THAT(board.Game.ColorsInThisGame, testing::Not(testing::Contains(ItemColor::Red)));
    EXPECT_EQ(board.Play.MoveNum, 25);
    EXPECT_TRUE(board.Player.IsWaiting());
    EXPECT_EQ(PlayTest::BoardFault(), "");
}

TEST(LevelStart, MovesBroughtAlongAllHelpAndOneIsUsedUp) {
    using enum Game::GameFrom;
    struct Case {
        int level;  // 1 was won before
        Game::GameFrom from;
        Game::GameType type;
        int moves, held;
    };
    // The cases share one bag, so their order counts. A level won before and a test game leave
    // both moves alone; then come 12 + 2 = 14 with one used up, 12 + 1 = 13, and plain 12 with an
    // empty bag.
    constexpr Case Cases[] = {
        {1, WinRetry, Game::GameType::Main, 12, 2},   {1, LevelEnter, Game::GameType::Main, 12, 2},
        {2, LevelEnter, Game::GameType::Test, 12, 2}, {2, LevelEnter, Game::GameType::Main, 14, 1},
        {2, Setting, Game::GameType::Main, 13, 0},    {2, Setting, Game::GameType::Main, 12, 0},
    };
    Board board("R");
    board.Play.SetStageLoader(std::make_unique<Items>());
    PlayLevelConfig level = Level(2, 1, {Red, Red});
    level.Move = 12;
    auto& bag = *Data::Currency::CurrencyDataManager::Instance();
    ::Config::ConfItem::Data[::Config::Items::ExtraMoves].Max = 9;
    bag.SetCurrency(::Config::Items::ExtraMoves, 2);
    Store::StoreRoot::Inst->LevelStage.CurLevel = 1;
    for (const Case& each : Cases) {
        Data::Level::LevelDataManager::Instance()->SetEnterLevel(each.level);
        LogicManager::Instance()->PlayByConfig(level, each.from, each.type);
        board.Run();
        EXPECT_EQ(board.Play.MoveNum, each.moves);
        EXPECT_EQ(bag.GetCurrency(::Config::Items::ExtraMoves), each.held);
    }
    ::Config::ConfItem::Data.Clear();
}

TEST(RoundEnd, AMissEndsTheComboAndEmptiesALaserThatIsNotFull) {
    struct Case {
        bool hasHit;
        int energy, energyAfter, comboAfter;
    };
    // A laser is full at 10: after a miss 9 is lost and 10 stays, while a hit keeps both energy
    // and combo. The round goes up and the hit mark is cleared in each case.
    for (Case each : {Case{false, 9, 0, 0}, {false, 10, 10, 0}, {true, 9, 9, 3}}) {
        Board board("R");
        board.Game.EliminateRound = each.hasHit;
        board.Game.SetLaserEnergy(each.energy);
        board.Game.SetComboCount(3);
        board.Game.Round = 4;
        AddCmd<PlayCmd::RoundEndCmd>();
        board.Run();
        EXPECT_EQ(board.Game.LaserEnergy, each.energyAfter);
        EXPECT_EQ(board.Game.ComboCount, each.comboAfter);
        EXPECT_EQ(board.Game.Round, 5);
        EXPECT_FALSE(board.Game.EliminateRound);
    }
}

TEST(EventPieces, StandOnFreeCellsBesideOthers) {
    Board board(R"(
        R R R R R
         . . . .
        . R . . .)");
    auto placed = EventPieces::Place({PuzzleType::Unicorn, PuzzleType::Miner, PuzzleType::Miner, PuzzleType::Miner});
    ASSERT_EQ(placed.size(), 4u);
    EXPECT_EQ(static_cast<Element::PuzzleData&>(*placed[0]).Puzzle, PuzzleType::Unicorn);
    EXPECT_EQ(PlayTest::BoardFault(), "");

    // As many as there is room for.
    Board narrow("R . . . R");
    // Only the two cells beside an R take a piece. The middle one has just pieces next to it,
    // which do not count as support, so the third request is left out and the result is shorter
    // than the list.
    EXPECT_EQ(EventPieces::Place({PuzzleType::Flower, PuzzleType::Miner, PuzzleType::Miner}).size(), 2u);
    EXPECT_TRUE(narrow.Shows("R Puzzle:Flower . Puzzle:Miner R"));
}

}  // namespace
}  // namespace Logic::Play
