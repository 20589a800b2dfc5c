/*
 * Spins a small wheel with a fixed random number and checks where each spin lands, what it pays
 * and when it stops. The fixture fills the tables first, then prepares the wheel from them and
 * listens for two messages. Both write into one string, so the tests check their order too.
 */
#include "core/message/Messager.h"
#include "core/store/records/CurrencyData.h"
#include "device/Profile.h"
#include "engine/base/Random.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "events/roulette/LuckyRouletteHandler.h"
#include "progress/reward/CommonReward.h"
#include "tests/progress/ProgressTest.h"

using Data::LuckyRoulette::LuckyRouletteDataMgr;
using Handler::LuckyRouletteHandler;
using Message::MessageCmd;
using Message::Messager;
using UI::CommonReward::ChestKelvorType;
using UI::CommonReward::RewardRef;

namespace {

// A wheel of coins and a chest that spins three times for nothing. It notes what the page hears.
class RouletteTest : public ProgressTest {
protected:
    RouletteTest() {
        auto& wheel = Add<Config::ConfRouletteReward>(1);
        wheel.FreeCount = 3;
        wheel.Reward = {{1, 10}, {1, 20}, {10006, 1}};
        // The lists serve the first, second and third spin. In the second only slot 1 has a
        // weight, so that spin pays 20 coins whatever is drawn.
        wheel.Weight1 = {5, 5, 0};
        wheel.Weight2 = {0, 10, 0};
        wheel.Weight3 = {1, 0, 9};
        // Shorter than Reward: slot 1 gets 2, and slot 2, which has no entry, counts as 0.
        wheel.Quality = {0, 2};
        Add<Config::ConfItemGroup>(10006).Reward = {{1, 100}, {20, 1}};
        Add<Config::ConfItemGroup>(10006).Level = 3;
        auto& range = Add<Config::ConfLevelChest>(0);
        range.RewardGroup = {1, 7};
        Saved().Currency.CoinNum = 0;
        LuckyRouletteHandler::PrepareRoulette(range, Data::LevelChest::LevelChestType::Roulette);
        LuckyRouletteDataMgr::Instance()->IsInSight = true;
        Messager::Add(MessageCmd::TrueSpinRoulette, this, &RouletteTest::OnSpin);
        Messager::Add(MessageCmd::ShowLuckyRouletteReward, this, &RouletteTest::OnReward);
    }
    ~RouletteTest() override { Engine::SetRandomSource({}); }

    void Spin(unsigned luck) {
        // Captured by value, since the source is still set after this call returns.
        Engine::SetRandomSource([=] { return luck; });
        LuckyRouletteHandler::TrySpinRoulette();
    }
    std::string Heard;

private:
    void OnSpin(int slot) { Heard += std::to_string(slot) + " "; }
    void OnReward(RewardRef reward, ChestKelvorType look) {
        Heard += std::to_string(reward->Items().size()) + (look == ChestKelvorType::Wood ? "w" : "-");
    }
};

}  // namespace

TEST_F(RouletteTest, EachSpinHasItsWeightsAndIsPaidBeforeItIsShown) {
    auto& wheel = *LuckyRouletteDataMgr::Instance();
    EXPECT_EQ(wheel.GetCurrentRouletteItems()[1].SpecialLevel, 2);
    EXPECT_EQ(wheel.GetCurrentRouletteItems()[2].SpecialLevel, 0);
    for (int spin = 0; spin < 4; ++spin) Spin(0x7FFFFFFF);
    EXPECT_FALSE(wheel.CanSpin());
    // The reward is heard before its slot: "2w2" is two items in the wood look, then slot 2. The
    // fourth spin adds nothing, as FreeCount is 3.
    EXPECT_EQ(Heard, "1-0 1-1 2w2 ");
    EXPECT_EQ(Saved().Currency.CoinNum, 10 + 20 + 100);
    EXPECT_EQ(Bag(20), 1);
}

TEST_F(RouletteTest, AWheelWithoutARowDoesNotSpin) {
    LuckyRouletteDataMgr::Instance()->CanOpenRoulette() = true;
    LuckyRouletteHandler::OpenRouletteDone();
    LuckyRouletteHandler::PrepareRoulette(*Config::ConfLevelChest::Get(0), Data::LevelChest::LevelChestType::Roulette);
    // RewardGroup is {1, 7}: the second wheel takes the 7, for which there is no row, so its spin
    // sends nothing.
    EXPECT_EQ(LuckyRouletteDataMgr::Instance()->SpinConfigId, 7);
    Spin(0);
    EXPECT_EQ(Heard, "");
    // It was won where a chest stands by now.
    LuckyRouletteHandler::PrepareRoulette(*Config::ConfLevelChest::Get(0), Data::LevelChest::LevelChestType::Chest);
    EXPECT_TRUE(LuckyRouletteDataMgr::Instance()->CanSpin());
}
