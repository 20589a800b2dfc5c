/*
 * Tests how won levels lead from hat to hat, and when a win is refused. A win counts once the
 * event runs, the player has joined and the pictures can be found. The fixture sets the length of
 * each step, and the tests add wins until one is refused.
 */
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "tests/events/RunningEvent.h"
#include "tests/progress/ProgressTest.h"

using Data::MagicGift::HatType;
using Data::MagicGift::MagicGiftDataMgr;
using Handler::MagicGiftHandler;

namespace {

class GiftTest : public ProgressTest {
protected:
    GiftTest() {
        // The steps need 0 + 3 + 4 + 5 + 6 + 7 = 25 wins, the total checked below.
        for (int step = 0; int wins : {0, 3, 4, 5, 6, 7}) Add<Config::ConfMagicGift>(step++).Level = wins;
    }
    static MagicGiftDataMgr& Gift() { return *MagicGiftDataMgr::Instance(); }
};

}  // namespace

TEST_F(GiftTest, WinsClimbTheLadderOfHats) {
    RunEvent(Data::Activity::ActivityType::MagicGift);
    EXPECT_FALSE(MagicGiftHandler::TryAddCollectActivityWinCount());  // the player does not take part
    Gift().Join();
    // Gets one letter for the hat worn after each win. The third win already changes the hat, so
    // the first letter stands twice; then come runs of 4, 5, 6 and 7, and a single last one: 25 in
    // all.
    std::string hats;
    while (MagicGiftHandler::TryAddCollectActivityWinCount()) hats += "-eacrEL"[static_cast<int>(Gift().GetCurrentHatType())];
    EXPECT_EQ(hats, "eeccccaaaaarrrrrrEEEEEEEL");
    Gift().ResetOnStart();
    EXPECT_EQ(Gift().GetCurrentHatType(), HatType::None);
    EXPECT_EQ(Gift().ProgressTotal(), 25);
    // The reset also ends the player's taking part, so he has to join again.
    EXPECT_FALSE(Gift().IsOpening());
}

TEST_F(GiftTest, WithoutItsPicturesNothingCounts) {
    RunEvent(Data::Activity::ActivityType::MagicGift);
    Gift().Join();
    Add<Config::ConfMagicGiftBundle>(1).Res = "AtlasRemote/Nothing.spriteatlas";
    EXPECT_FALSE(MagicGiftHandler::TryAddCollectActivityWinCount());
}
