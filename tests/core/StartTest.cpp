/*
 * Checks what the game does at its start and as days go by: counting sessions and days, announcing
 * a change of day, choosing resolution and frame rate, and timing pauses. The clock is set by hand
 * and moved on by frames, so midnight and long absences come at will. In the day tests a start
 * makes a new day manager over the same store, calling InitCrossDay before CheckLiveDay, and day
 * changes arrive through the messager and are collected in Days.
 */
#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/app/Screen.h"
#include "platform/device/DeviceDefine.h"
#include "platform/device/LauncherDefine.h"
#include "progress/days/EnvDataManager.h"
#include "start/DataManager.h"
#include "tests/engine/EngineTest.h"

using Data::EnvDataManager;
using Engine::Clock;
using Engine::DateTime;
using Logic::LauncherDefine;
using Message::MessageCmd;
using Message::Messager;

namespace {

class DaysTest : public EngineTest {
protected:
    DaysTest() {
        // This is 90 seconds before midnight: 89 seconds of play stay within the day, and 60 more
        // cross it.
        Clock::SetNow(DateTime(2026, 3, 10, 23, 58, 30));
        Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
        Data::DataManager::Create();
        Messager::Add(MessageCmd::OnCrossDay, this, &DaysTest::NoteDays);
    }
    ~DaysTest() override {
        EnvDataManager::Destroy();
        Data::DataManager::Destroy();
        // The messager outlives the test and would go on calling a dead object.
        Messager::Remove(MessageCmd::OnCrossDay, this, &DaysTest::NoteDays);
    }
    void NoteDays(int days) { Days.push_back(days); }

    // Another start of the game over the same save.
    void Start() {
        // The store is left alone, so the new manager finds what the last one counted.
        EnvDataManager::Destroy();
        EnvDataManager::Create();
        EnvDataManager::Instance()->InitCrossDay();
        EnvDataManager::Instance()->CheckLiveDay();
    }
    static void Play(float seconds) {
        for (float time = 0; time < seconds; ++time) {
            Frames(1, 1);
            Messager::Dispatch(MessageCmd::OnUpdate);
        }
    }

    std::vector<int> Days;
};

}  // namespace

TEST_F(DaysTest, CountsStartsAndDays) {
    const Store::CommonData& common = Store::StoreRoot::Inst->Common;
    Start();
    EXPECT_TRUE(EnvDataManager::Instance()->IsFirstSession());
    EXPECT_EQ(Days, std::vector{1});  // a new save has seen no day yet
    EXPECT_EQ(common.PlayDays, 0);
    Start();
    EXPECT_FALSE(EnvDataManager::Instance()->IsFirstSession());
    EXPECT_EQ(common.SessionCountToday, 2);

    Play(89);
    EXPECT_EQ(Days, std::vector{1});
    Play(60);  // a minute after midnight at the latest
    EXPECT_EQ(Days, (std::vector{1, 1}));
    EXPECT_EQ(common.PlayDays, 1);
    EXPECT_EQ(common.LiveDays, 1);

    Clock::SetNow(Clock::Now().AddDays(3));
    Start();
    // The message carries the number of days gone by, so three days away are one call with 3, not
    // three calls.
    EXPECT_EQ(Days, (std::vector{1, 1, 3}));
    EXPECT_EQ(common.SessionCountToday, 1);
    // Grows by one for the return, although three days went by.
    EXPECT_EQ(common.LiveDays, 2);
}

TEST_F(DaysTest, SupportIsReadyForFiveDays) {
    Start();
    EnvDataManager::Instance()->UpdateLastOpenAIHelpTime();
    DateTime opened = Clock::Now();
    Clock::SetNow(opened.AddDays(5).AddSeconds(-1));
    EXPECT_TRUE(EnvDataManager::Instance()->CanLauncherInitAIHelp());
    // The limit itself is outside: one second less still counts, five full days do not.
    Clock::SetNow(opened.AddDays(5));
    EXPECT_FALSE(EnvDataManager::Instance()->CanLauncherInitAIHelp());
}

TEST_F(EngineTest, WeakPhonesDrawFewerPixels) {
    struct Case {
        int level;
        Engine::IntPair screen, resolution;
        int rate;
    };
    // Level 33 keeps its screen at 60 frames, level 27 gets two thirds of it at 30. The width is
    // not brought below 640: 700 would give 467 and gets 640 with the height in proportion, while
    // 600 is below already and stays.
    const Case cases[] = {
        {33, {1080, 2340}, {1080, 2340}, 60},
        {27, {1080, 2340}, {720, 1560}, 30},
        {27, {700, 1400}, {640, 1280}, 30},
        {27, {600, 1200}, {600, 1200}, 30},
    };
    for (const Case& each : cases) {
        Device::Profile::Current() = {};
        Device::Profile::Current().androidLevel = each.level;
        Device::AddSystem();
        Engine::ScreenProfile screen;
        screen.width = each.screen.x;
        screen.height = each.screen.y;
        Engine::Screen::SetProfile(screen);
        Engine::Screen::SetResolution(each.screen);
        Platform::Device::DeviceDefine::Init();
        LauncherDefine::Init();
        EXPECT_EQ(Engine::Screen::Resolution(), each.resolution);
        EXPECT_EQ(Engine::Application::TargetRate(), each.rate);
        EXPECT_EQ(Engine::Application::QualityLevel(), each.rate == 60 ? 3 : 0);
    }
    // The screen is shared by the whole program, so later tests need a known size back.
    Engine::Screen::SetProfile({});
    Engine::Screen::SetResolution({1080, 1920});
    TakeLines();
}

TEST_F(EngineTest, ALongPauseBeginsANewSession) {
    Clock::Step(0);  // from here on time passes by these steps only
    Clock::SetNow(DateTime(2026, 3, 10));
    std::string first = LauncherDefine::SessionId();
    LauncherDefine::PauseSessionId(true);
    // Exactly 30 minutes still belong to the old session; one second more starts another.
    Clock::SetNow(Clock::Now().AddSeconds(30 * 60));
    EXPECT_FALSE(LauncherDefine::PauseSessionId(false));
    LauncherDefine::PauseSessionId(true);
    Clock::SetNow(Clock::Now().AddSeconds(30 * 60 + 1));
    EXPECT_TRUE(LauncherDefine::PauseSessionId(false));
    EXPECT_NE(LauncherDefine::SessionId(), first);
}

TEST_F(EngineTest, WaitingInAPauseDoesNotCount) {
    LauncherDefine::StarTimeThread();
    Frames(1, 2);
    LauncherDefine::PauseTimeThread(true);
    Frames(1, 20);
    LauncherDefine::PauseTimeThread(false);
    Frames(1, 1);
    LauncherDefine::StopTimeThread();
    Frames(1, 5);
    // 2 seconds before the pause and 1 after it make 3000 milliseconds; the 20 in the pause and
    // the 5 after the stop are left out.
    EXPECT_NEAR(LauncherDefine::LoadTime(), 3000, 1);
}
