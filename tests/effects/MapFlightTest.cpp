/*
 * Checks the commands that show what an event has won, by playing their views until they report
 * that they are done. MapFlightTest puts up a node for each named place that the flights aim at,
 * and Present drives a command as a queue would: it takes the view for the data, executes it, and
 * updates it after each frame. The tests then compare the time taken, the messages heard at the
 * landing places and what is still on the screen.
 */
#include "core/store/StoreRoot.h"
#include "events/activity/LiveEvent.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "progress/cmd/EventCmds.h"
#include "progress/currency/CurrencyDataManager.h"
#include "tests/effects/PfxTest.h"

using namespace Logic::Cmd;
using Data::Activity::FindLiveEvent;
using Data::Currency::CurrencyDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Message::MessageCmd;
using Message::Messager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// What the events have won flies to places that a level map would name.
class MapFlightTest : public PfxTest {
protected:
    MapFlightTest() {
        Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
        JigsawPuzzleDataMgr::Create();
        CurrencyDataManager::Create();
        for (const char* place : {"GameLevelFlowerPos", "GameLevelUnicornPos", "GameLevelDreamMinerPos", "GameLevelJigsawPos",
                                  "GameLevelMagicGiftPos", "GameLevelPlayPos"}) {
            // The flights look their targets up by these names, so the names have to match
            // exactly. All stand at one spot, since the tests check messages and not places.
            Node* icon = Node::Create(place);
            icon->SetLocalPosition({-4, 2});
            UI::UIManager::Instance()->AddTransform(place, *icon);
        }
    }
    ~MapFlightTest() override {
        CurrencyDataManager::Destroy();
        JigsawPuzzleDataMgr::Destroy();
        Store::StoreRoot::Inst = nullptr;
    }

    // Returns how long it took.
    static float Present(const ::Pool::Ref<DataCmdBase>& cmd) {
        auto view = ViewCmdFactory::PopCmd(cmd);
        view->OnViewExecute();
        float seconds = 0;
        // Whole frames are counted, which is why callers allow two frames of tolerance. A view
        // that is never done ends the loop at 10 s, and the time check then fails instead of
        // hanging.
        for (; !view->IsDone && seconds < 10; seconds += Frame) {
            Run(Frame);
            view->OnViewUpdate();
        }
        return seconds;
    }
    static bool IsAnythingShown() {
        // Goes by the ending of the name, because the parent may hold other nodes too.
        return std::ranges::any_of(Effects().DefaultParent()->Children(),
                                   [](Node* node) { return node->Name().ends_with("Pfx") && node->IsActive(); });
    }
};

}  // namespace

TEST_F(MapFlightTest, PiecesOfFourEventsFlyAndTheirIconsHearHowMany) {
    std::vector<int> arrived;
    for (auto message : {MessageCmd::PlayFlowerProgressAnim, MessageCmd::PlayProgressAnim, MessageCmd::PlayDreamMinerProgressAnim,
                         MessageCmd::PlayJigsawProgressAnim, MessageCmd::PlayMagicGiftProgressAnim}) {
        Messager::Add(message, Engine::Delegate<void(int)>([&](int num) { arrived.push_back(num); }));
    }
    JigsawPuzzleDataMgr::Instance()->JigsawPuzzleId = 1;
    CurrencyDataManager::Instance()->AddCurrency(21, 3);
    auto cmd = DataCmdFactory::PopCmd<DataCmd::ActivityFlySubjectCmd>();
    using enum Data::Activity::ActivityType;
    cmd->Won = {{FindLiveEvent(FortuneFlower), 1},
                {FindLiveEvent(Race), 12},  // as five flags
                {FindLiveEvent(DreamMiner), 2},
                {FindLiveEvent(JigsawPuzzle), 3},
                {FindLiveEvent(MagicGift), 4}};  // a fifth event has no room
    EXPECT_NEAR(Present(cmd), 2.6f, 2 * Frame);
    // In the order of arrival, not of Won: the race comes last. Its five flags bring one message
    // with the full 12, and the 4 of MagicGift are missing.
    EXPECT_THAT(arrived, ElementsAre(1, 2, 3, 12));
    // The command is done while its last effects are still running; it does not wait for them to
    // fade.
    EXPECT_TRUE(IsAnythingShown());
    Run(3);
    EXPECT_FALSE(IsAnythingShown());
    EXPECT_THAT(Logged, testing::Each(testing::HasSubstr("Sync load")));  // the events bring the looks of their pieces
}

TEST_F(MapFlightTest, ItemsOutOfTheMineLandOnThePlayButton) {
    int landed = 0, finished = 0;
    Messager::Add(MessageCmd::PlayBtnReaction, Engine::Delegate<void()>([&] { ++landed; }));
    auto cmd = DataCmdFactory::PopCmd<DataCmd::DreamMinerDigRewardCmd>();
    cmd->Init({}, {1, 1}, 0, {2, 3, 4}, 0, [&] { ++finished; });
    // The view is done after 1.3 s and has made its callback by then, once for all three items.
    EXPECT_NEAR(Present(cmd), 1.3f, 2 * Frame);
    EXPECT_EQ(finished, 1);
    Run(3);
    // One reaction for each of the ids 2, 3 and 4.
    EXPECT_EQ(landed, 3);
    EXPECT_FALSE(IsAnythingShown());
    EXPECT_THAT(Logged, IsEmpty());
}
