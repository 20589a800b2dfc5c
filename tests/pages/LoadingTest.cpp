/*
 * Checks the loading clouds, which come with or without a tip, and the coin counter, which runs up
 * to a new amount. CloudTest fills the tip table and sets up a new store. Its PassCloud opens the
 * clouds, reads the tip, sends the closing message and waits until they are gone. CoinTest builds
 * the counter from its prefab and reads the number on its label.
 */
#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/OtherData.h"
#include "tests/pages/PagesTest.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/CoinItem.h"

using namespace UI;
using Config::ConfLoadingTip;
using Message::MessageCmd;
using Message::Messager;

namespace {

class CloudTest : public PagesTest {
protected:
    CloudTest() {
        Extension::LangContent::TranslateEvent.Add(&Translate);
        Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
        for (int id = 0; id < 3; ++id) ConfLoadingTip::Data.Set(id, {{}, id, "tip " + std::to_string(id)});
    }
    ~CloudTest() override {
        // The table is static, so its three rows would otherwise stay for later tests.
        ConfLoadingTip::Data.Clear();
        Extension::LangContent::TranslateEvent.Remove(&Translate);
    }
    static std::string Translate(std::string_view key) { return std::string(key); }
    static bool IsOpen() { return Pages().CheckPageIsOpening(UIType::LoadingCloud); }

    // The tip that the clouds show; empty without one.
    static std::string PassCloud(bool withTip) {
        Pages().OpenPage(UIType::LoadingCloud, {withTip});
        Engine::Node* tip = Engine::Node::FindInScene("LoadingDream");
        std::string text = tip->IsActive() ? tip->Get<Engine::Label>()->Text() : "";
        Messager::Dispatch(MessageCmd::CloseLoadCloud);
        Wait(3);
        EXPECT_FALSE(IsOpen());
        return text;
    }
};

class CoinTest : public PagesTest {
protected:
    Coin::CoinItem& coins = *FromXml(R"(<Copy template="Prefab/UI/Common/CoinItem"/>)")->Get<Coin::CoinItem>();
    std::string Shown() { return coins.GetNode().GetBelow<Engine::Label>()->Text(); }
};

}  // namespace

TEST_F(CloudTest, StaysUntilItHasPartedAndTheScreenIsThere) {
    constexpr float Clip = 2.3333f;
    Pages().OpenPage(UIType::LoadingCloud, {false});
    Wait(0.7f);
    Messager::Dispatch(MessageCmd::CloseLoadCloud);
    // Ends at Clip - 0.1. The message came at 0.7 s, but the clouds stay until the clip has run
    // out and are gone by Clip + 0.1.
    Wait(Clip - 0.8f);
    EXPECT_TRUE(IsOpen());
    Wait(0.2f);
    EXPECT_FALSE(IsOpen());

    Pages().OpenPage(UIType::LoadingCloud, {false});
    Wait(Clip + 1);
    EXPECT_TRUE(IsOpen());
    // The clip is over by now, so the message closes the clouds at once.
    Messager::Dispatch(MessageCmd::CloseLoadCloud);
    EXPECT_FALSE(IsOpen());
}

TEST_F(CloudTest, TipsTakeTurns) {
    for (const char* tip : {"tip 0", "tip 1", "tip 2", "tip 0"}) {
        // A pass without a tip must not use up a turn, or the next tip would be skipped.
        EXPECT_EQ(PassCloud(false), "");
        EXPECT_EQ(PassCloud(true), tip);
    }
    // The table has ids 0 to 2, so an unknown one starts the turns again at 0.
    Store::StoreRoot::Inst->Other.CurLoadingTipID = 7;  // there were more of them once
    EXPECT_EQ(PassCloud(true), "tip 0");
}

TEST_F(CoinTest, CountsUpAndComesToRest) {
    struct Case {
        int from, to;
        float seconds;  // until it is through
    };
    // At half a second per coin, 3 coins take 1.5 s and 10 take 5 s. The 250 coins of the last
    // case are through in 5 s as well.
    for (const Case& each : {Case{100, 103, 1.5f}, {100, 110, 5}, {100, 350, 5}}) {
        coins.SetCoinNum(each.from);
        coins.RefreshCoinNumByTavrel(each.from, each.to, 0.5f, 0.5f);
        Wait(0.5f + each.seconds / 4);
        EXPECT_GT(coins.GetCurCoin(), each.from);
        EXPECT_LT(coins.GetCurCoin(), each.to);
        Wait(each.seconds * 3 / 4 + 0.1f);
        EXPECT_EQ(Shown(), std::to_string(each.to));
        EXPECT_EQ(coins.GetCoinIconTransform().LocalScale().x, 1);
    }
    coins.SetCoinNum(100);
    // A lower target is ignored, and the old number stays.
    coins.RefreshCoinNumByTavrel(100, 90, 0, 0.5f);
    Wait(1);
    EXPECT_EQ(Shown(), "100");

    // More coins land while the first still count.
    coins.RefreshCoinNumByTavrel(100, 105, 0, 0.5f);
    Wait(0.6f);
    // At half a second per coin the first count would need 2.5 s. This call comes at 0.6 s and 106
    // is shown by 1.6 s, so the new count does not wait for the old one to end.
    coins.RefreshCoinNumByTavrel(105, 106, 0, 0.5f);
    Wait(1);
    EXPECT_EQ(Shown(), "106");
    EXPECT_EQ(coins.GetCoinIconTransform().LocalScale().x, 1);
}
