/*
 * Checks how experiment values and a player's older group number reach the game. The fixture adds
 * the experiments library to the simulated device, and StartGame drives AbTestMgr's start routine
 * frame by frame, delivering device messages as it goes. The tests then read AbTestMgr's Values or
 * search the recorded device calls. Calls, preferences and files outlive one row of a case table,
 * so the loops empty the call record before the step they measure.
 */
#include <filesystem>

#include "core/store/records/CommonData.h"
#include "device/Calls.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "platform/abtest/ABTestManager.h"
#include "platform/abtest/AbTestMgr.h"
#include "progress/days/EnvDataManager.h"
#include "tests/progress/ProgressTest.h"

using Device::Calls;
using Platform::AbTest::AbTestMgr;

namespace {

constexpr const char* Library = "com.varnholt.orvik.abtest.AbTestBridge";

struct Starter : Engine::Component {};

class ExperimentTest : public ProgressTest {
protected:
    ExperimentTest() { Device::AddExperiments(); }
    // Runs before ~ProgressTest, so AbTestMgr goes while the base fixture's managers still stand.
    ~ExperimentTest() override {
        AbTestMgr::Destroy();
        Device::ForgetMessages();
        TakeLines();
    }

    // Seconds until the start of the game goes on.
    static float StartGame() {
        // At most about 600 frames of 0.1 seconds: a routine that never ends returns about 60 and
        // breaks the callers' limits instead of hanging the run.
        constexpr float Step = 0.1f, Longest = 60;
        AbTestMgr::Create();
        auto waiting = Engine::Node::Create("Start")->Add<Starter>()->StartRoutine(AbTestMgr::Instance()->InitSuccess());
        float passed = 0;
        for (; waiting.IsRunning() && passed < Longest; passed += Step) {
            Frames(1, Step);
            Device::DeliverMessages();
        }
        return passed;
    }
    static int CountCalls(std::string_view method) {
        return static_cast<int>(std::ranges::count(Calls::Recorded(), method, &Calls::Record::method));
    }
};

}  // namespace

TEST_F(ExperimentTest, ValuesGoToTheFieldsOfTheirNames) {
    auto& delivered = Device::Profile::Current().experiments;
    delivered.Set("first_session_cd", 30);
    delivered.Set("unfirst_session_level", 8);
    delivered.Set("new_user_ad_interstitial", 2);
    delivered.Set("somebody_elses", 5);
    EXPECT_LT(StartGame(), 1);
    const auto& values = AbTestMgr::Instance()->Values;
    EXPECT_EQ(values.first_session_cd, 30);
    EXPECT_EQ(values.unfirst_session_level, 8);
    // Delivered as 2 above, yet expected to stay 0, while unfirst_session_cd was not delivered at
    // all and reads 60.
    EXPECT_EQ(values.new_user_ad_interstitial, 0);
    EXPECT_EQ(values.unfirst_session_cd, 60);
}

TEST_F(ExperimentTest, ALibraryThatNeverAnswersDoesNotHoldTheGameUp) {
    // This init swallows the call, so no answer comes and the level must read 5 without one.
    Calls::AddClass(Library).On("init", [](std::string) {});
    EXPECT_LT(StartGame(), 10);
    EXPECT_EQ(AbTestMgr::Instance()->Values.unfirst_session_level, 5);
}

TEST_F(ExperimentTest, OnlyNewPlayersOfTheNewerVersionsMeetTheTrackingGuide) {
    for (auto [version, isFirst, isMet] :
         {std::tuple("1.2.9", true, 0), {"1.3", true, 0}, {"1.3.0", true, 1}, {"1.3.0", false, 0}}) {
        Saved().Common.InstallVersion = version;
        Saved().Common.IsFirstSession = isFirst;
        Data::EnvDataManager::Create();
        // Without this the call made for the third row would be counted again in the fourth.
        Calls::ForgetRecorded();
        AbTestMgr::StainAttExperiment();
        EXPECT_EQ(CountCalls("dyeingTag"), isMet) << version;
    }
}

TEST_F(ExperimentTest, TheGroupOfAnOlderVersionIsTakenOverOnce) {
    using namespace Varnholt::Orvik::ABTest::Runtime;
    const std::string cache = Engine::Files::InData("abtest_cache_config_v4");
    struct Case {
        int group;  // -1: none
        const char* cache;
        const char* sent;
        bool staysThere;
    };
    // A group replaces groupId in the cached JSON and leaves other keys alone: 7 over a cache with
    // group 1 sends group 7 and keeps "seen". A cache that does not parse is passed over and stays
    // on disk, so its row stands last; a row after it would find the file.
    const Case cases[] = {
        {-1, nullptr, nullptr, false},
        {123, nullptr, R"({"groupId":"123"})", false},
        {7, R"({"groupId":"1","seen":"a"})", R"({"groupId":"7","seen":"a"})", false},
        {-1, R"({"seen":"a"})", R"({"seen":"a"})", false},
        {5, "half a fi", R"({"groupId":"5"})", true},
    };
    for (const Case& each : cases) {
        if (each.group >= 0) Engine::Preferences::SetInt("abtest-v4-groupId", each.group);
        if (each.cache) Engine::Files::Write(cache, each.cache);
        Calls::ForgetRecorded();
        ABTestManager::Init({.ProductId = "game"});
        auto sent = std::ranges::find(Calls::Recorded(), "mergeData", &Calls::Record::method);
        // Fatal on a mismatch, because sent is dereferenced below.
        ASSERT_EQ(sent != Calls::Recorded().end(), each.sent != nullptr);
        if (each.sent) {
            EXPECT_EQ(std::get<std::string>(sent->arguments[0]), each.sent);
        }
        EXPECT_FALSE(Engine::Preferences::Has("abtest-v4-groupId"));
        EXPECT_EQ(std::filesystem::exists(cache), each.staysThere);
    }
}
