/*
 * Runs the commands and player calls that refill or change the launcher and compares its contents
 * as text, front bullet first. A test sets up a board and a launcher, acts, and reads the launcher
 * back. What comes out depends on the colours left on the board, the stock of bullets and the
 * coins in the store.
 */
#include <gmock/gmock.h>

#include "core/store/StoreRoot.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CurrencyData.h"
#include "play/flow/AddBulletCmd.h"
#include "play/flow/AddCmd.h"
#include "play/flow/ItemCmd.h"
#include "play/flow/PreToUseCmd.h"
#include "play/model/BoardText.h"
#include "play/model/RararaGenerator.h"
#include "tests/play/Board.h"

namespace Logic::Play::PlayCmd {
namespace {

using namespace Data::Play;
using Panel::PanelDataType;
using PlayTest::Board;
using PlayTest::FillLauncher;
using PlayTest::Launcher;

// Counts the board's colours before the queue runs, since the commands choose bubbles by what is
// on the board.
template <class Cmd, class... Args>
void Play(Board& board, Args... args) {
    AddCmd<Cmd>(args...);
    board.Grid.UpdateColorCount();
    board.Run();
}

TEST(LauncherCommands, ReplaceColorsThatAreGone) {
    struct Case {
        const char* board;
        const char* before;
        const char* after;
    };
    // The launcher moves up by one, and a bubble whose colour has left the board is changed: on a
    // red board .GB becomes RR. "RG" is one cell of two colours, so there G may stay and B turns
    // into one of the two.
    for (auto [text, before, after] : {
             Case{"R R R", ".GBY", "RRR"},  // the empty slot was shot
             {"R R R", ".GB", "RR"},
             {"R R R", ".G", "R."},
             {"R . Steel", ".RR", "RR"},
             {"Steel", ".GB", "GB"},  // no colour to take
             {"RG", ".GB", "GR"},     // drawn
         }) {
        Board board(text);
        FillLauncher(before);
        Play<PreToUseCmd>(board);
        EXPECT_EQ(Launcher(), after) << text << " " << before;
    }

    Board board("R R");
    FillLauncher(".GB");
    board.Panel.AddRararaData(BoardText::ReadElement("BulletLaserBomb"), WaitType::Pre);
    Play<PreToUseCmd>(board);
    EXPECT_EQ(Launcher(), "BulletLaserBombB");  // short of bubbles: what waits stays as it is
}

TEST(LauncherCommands, TheFillerBringsThreeBubbles) {
    struct Case {
        const char* board;
        const char* preset;
        const char* before;
        const char* after;
    };
    // Bubbles go in at the front one by one, so the new ones read from right to left: with YP
    // first Y, then P, then a chosen G go in, which puts GPY before the old RR.
    for (auto [text, preset, before, after] : {
             Case{"R G B", "", "RR", "RBGRR"},  // the last one drawn
             {"R G B", "YP", "RR", "GPYRR"},
             {"R G B Y", "", "RR", "YBGRR"},
             {"R R", "", "RR", "RRRRR"},
             {"Steel", "", "RR", "KKKRR"},  // the colour of the game
         }) {
        Board board(text);
        FillLauncher(before);
        board.Game.AddColor(ItemColor::Pink);
        std::deque<Pool::Ref<Element::ElementData>> bullets;
        for (const char* letter = preset; *letter; ++letter) bullets.push_back(BoardText::ReadElement({letter, 1}));
        Generator::RararaGenerator::Instance()->SetBullet(std::move(bullets));
        Play<AddBulletCmd>(board, BulletRararaType::RararaFiller, true);
        EXPECT_EQ(Launcher(), after) << text;
    }
}

TEST(LauncherCommands, SpecialBulletsComeFromTheStockOrAreWon) {
    Board board("R");
    FillLauncher("RG");
    Store::StoreRoot::Inst->Bullet.LaserBombCount = 2;
    EXPECT_TRUE(board.Player.AddBullet(BulletRararaType::LaserBomb));
    EXPECT_EQ(Store::StoreRoot::Inst->Bullet.LaserBombCount, 1);
    EXPECT_EQ(Launcher(), "BulletLaserBombRG");

    // Six bullets fill the launcher, so neither the command nor the player can add one; with five
    // there is room for one more.
    FillLauncher("RGBYRG");
    Play<RandomAddBulletCmd>(board, false, BulletRararaType::RainbowBomb, 0);
    EXPECT_EQ(Launcher(), "RGBYRG");  // full
    EXPECT_FALSE(board.Player.AddBullet(BulletRararaType::LaserBomb));
    FillLauncher("RGBYR");
    Play<RandomAddBulletCmd>(board, false, BulletRararaType::RainbowBomb, 0);
    EXPECT_EQ(Launcher(), "BulletRainbowBombRGBYR");
}

TEST(LauncherCommands, AChargedItemIsChosenAtOnce) {
    Board board("RainBow R");
    FillLauncher("RG");
    int& coins = Store::StoreRoot::Inst->Currency.CoinNum;
    coins = 99;
    // The item costs 100 coins. With 99 the call still returns true, but nothing is paid and the
    // launcher stays chosen.
    EXPECT_TRUE(board.Player.ChargeItem(PanelDataType::Bomb));
    EXPECT_EQ(coins, 99);
    EXPECT_TRUE(board.Panel.IsRararaType());

    coins = 100;
    EXPECT_TRUE(board.Player.ChargeItem(PanelDataType::Bomb));
    EXPECT_EQ(coins, 0);
    EXPECT_TRUE(board.Panel.IsBombType());
    // A rainbow cell loses its colour while the bomb is chosen and is red again once the launcher
    // is back.
    EXPECT_EQ(board.At(0, 0).Color, ItemColor::None);

    EXPECT_FALSE(board.Player.ChooseItem(PanelDataType::Laser));
    EXPECT_TRUE(board.Player.ChooseItem(PanelDataType::Rarara));
    EXPECT_EQ(board.At(0, 0).Color, ItemColor::Red);
}

}  // namespace
}  // namespace Logic::Play::PlayCmd
