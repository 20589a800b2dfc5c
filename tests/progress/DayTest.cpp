/*
 * Moves the clock by seconds, days and years, forwards and back, and checks what the game makes of
 * it: sign-in days, play time, live days and the copy in the player's account. Time is simulated:
 * Clock::SetNow jumps, Frames and Play let it run, and the OnUpdate message lets the managers
 * notice a change. Restart takes the place of closing and opening the game, and what was saved
 * before it is what remains. The longest test lives eight days both ways and compares the two
 * saves as a whole.
 */
#include "core/store/StoreManager.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/ShopData.h"
#include "core/utils/ServiceSettings.h"
#include "device/libraries/Libraries.h"
#include "engine/files/JsonFields.h"
#include "engine/net/Http.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/cloud/LoginMgr.h"
#include "play/flow/LogicManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/days/NewDay.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/sign/SignDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/timer/TimerManager.h"
#include "tests/progress/ProgressTest.h"

using Data::Sign::SignDataManager;
using Data::Timer::TimerDataManager;
using Engine::Clock;
using Logic::Timer::TimerManager;
using Message::MessageCmd;
using Message::Messager;

namespace {

class DayRulesTest : public ProgressTest {
protected:
    // Counts each OnTimeChange message in Jumps. Sign-in rewards are 10 for day 1 up to 70 for day
    // 7, so a number in a check tells its day.
    DayRulesTest() {
        Messager::Add(MessageCmd::OnTimeChange, this, &DayRulesTest::NoteJump);
        for (int day = 1; day <= 7; ++day) Add<Config::ConfSign>(day).RewardNum = day * 10;
    }
    void NoteJump() { ++Jumps; }

    // One frame for each second, followed by the message on which the timers do their work. Frames
    // alone would move the clock without it.
    static void Play(float seconds) {
        for (float time = 0; time < seconds; ++time) {
            Frames(1, 1);
            Messager::Dispatch(MessageCmd::OnUpdate);
        }
    }
    int Jumps = 0;
};

}  // namespace

TEST_F(DayRulesTest, TheSignInWaitsForTheDayThatWasNotPlayed) {
    auto& sign = *SignDataManager::Instance();
    NextDay();
    // Locked: there is no sign-in day until Unlock is called.
    EXPECT_EQ(sign.SignDay(), -1);
    sign.Unlock();
    NextDay(2);
    EXPECT_EQ(sign.SignDay(), 1);
    for (int day = 1; day <= 7; ++day) {
        EXPECT_EQ(sign.SignDay(), day);
        EXPECT_TRUE(sign.CanSign());
        sign.FinishSign();
        EXPECT_FALSE(sign.CanSign());
        // The pause grows from one day to seven, but missed days do not move the sign-in on: after
        // day 3 three days go by and day 4 is offered. After the seventh it begins again with 1.
        NextDay(day);
    }
    EXPECT_EQ(sign.SignDay(), 1);

    // Records are indexed from 0, so index 2 is day 3. A day without a record counts as full and
    // gives its whole reward, 10 for index 0 and 50 for index 4. Index 7 is past the last day and
    // changes nothing.
    sign.CurLevelCoinMax = 8;
    sign.SetCoinRecord(2, 5);
    sign.SetCoinRecord(7, 5);
    EXPECT_EQ((std::array{sign.GetCoinRecord(0), sign.GetCoinRecord(2), sign.GetCoinRecord(4)}), (std::array{10, 5, 50}));
    EXPECT_TRUE(sign.IsCoinReachMax(0) && !sign.IsCoinReachMax(2) && sign.IsCoinReachMax(6));
}

namespace {

// What the player's account has got.
class Account {
public:
    Account() {
        Utils::ServiceSettings::Get().Backend = "https://backend.test/v1";
        // Plays the server with a single stored copy: a POST replaces it, and any request is
        // answered with what is stored now. The route captures this, so the destructor has to
        // clear it.
        Engine::Http::Route("backend.test", [this](const Engine::HttpCall& call) {
            if (call.method == "POST") Engine::ReadJson(call.body, copy_);
            Engine::Json answer = Engine::Json::Parse(R"({"status": {"code": 200}})");
            answer.Set("data", Engine::ToJson(copy_));
            return Engine::HttpAnswer{200, answer.Text(), 0};
        });
    }
    ~Account() {
        // Needs the data manager, so it must come before Close destroys it.
        Data::CloudStore::CloudStoreDataManager::Instance()->ForgetAccount("me");
        Close();
        Engine::Http::Route("backend.test", {});
    }

    // As the end and the start of the game do it.
    static void Close() {
        // The reverse of the order in SignIn, so that each manager goes before those it was
        // created after.
        Logic::CloudStore::LoginMgr::Destroy();
        Logic::CloudStore::CloudStoreManager::Destroy();
        Data::CloudStore::CloudStoreDataManager::Destroy();
        Platform::Auth::AuthManager::Destroy();
    }
    static void SignIn() {
        Platform::Auth::AuthManager::Create();
        // The identity has to be in place before Login is called, since the login uses it.
        Platform::Auth::Data::AbstractAuthDataManager::Instance()->SetAuthorizationIdInfo("me", "1");
        Data::CloudStore::CloudStoreDataManager::Create();
        Logic::CloudStore::CloudStoreManager::Create();
        Logic::CloudStore::LoginMgr::Create();
        Logic::CloudStore::LoginMgr::Instance()->Login();
        Wait();
    }
    int Games() const {
        // Lets an upload that is still on its way arrive before the copy is read.
        Wait();
        return copy_.store_abstract->Process;
    }

private:
    static void Wait() {
        // Answers come through Http::Update, and one may lead to the next request, hence several
        // rounds. The clock moves by only five milliseconds in all, so no day is crossed.
        for (int frame = 0; frame < 5; ++frame) {
            Clock::Step(0.001f);
            Engine::Http::Update();
        }
    }

    // Starts with an empty abstract, because Games() reads through it even if nothing has been
    // uploaded yet.
    Data::CloudStore::StoreData copy_{.store_abstract = Data::CloudStore::AbstractData(), .store_content = ""};
};

}  // namespace

// Who never closes the game lives the same days as who starts it each morning.
TEST_F(DayRulesTest, AGameThatIsLeftOpenLivesTheSameDays) {
    // Taken once, so that both lives begin at the same moment.
    const Engine::DateTime start = Clock::Now();
    Device::AddExperiments();
    Device::AddIds();
    auto liveEightDays = [&](bool closesTheGame) {
        Account account;
        Clock::SetNow(start);
        // A fresh save for each life; the second must not inherit from the first.
        Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
        Saved().LevelStage.CurLevel = 20;
        Store::StoreManager::Instance()->Save();
        Restart();
        Data::EnvDataManager::Instance()->InitCrossDay();
        Handler::BeginDay();
        account.SignIn();
        for (int day = 1; day <= 8; ++day) {
            for (int game = 0; game < 5; ++game) {
                Data::Analyze::AnalyzeDataManager::Instance()->UpdateForGameStart(20, false, Data::Play::Game::GameType::Main,
                                                                                  Data::Play::Game::GamePlayMode::Normal);
            }
            Clock::SetNow(Clock::Now().AddDays(1));
            if (closesTheGame) {
                Store::StoreManager::Instance()->Save();
                account.Close();
                Restart();
                Data::EnvDataManager::Instance()->InitCrossDay();
            } else {
                // The open game gets nothing but an ordinary update and must find out about the
                // new day from that.
                Messager::Dispatch(MessageCmd::OnUpdate);
            }
            Handler::BeginDay();
            if (closesTheGame) account.SignIn();
            // Five games are played each day, and all of them must have reached the account by the
            // next morning: 5, 10, up to 40.
            EXPECT_EQ(account.Games(), 5 * day);
        }
        // The first day and the eight that follow.
        EXPECT_EQ(Saved().Common.LiveDays, 9);
        EXPECT_EQ(Saved().Shop.ShowSpecialOfferDay, 9);
        EXPECT_EQ(Saved().Analyze.AverageCount, 5);
        // These hold exact times, which differ between the lives by the milliseconds spent
        // waiting. They are cleared so that the rest can be compared as one text.
        Saved().Analyze.LastLogin = Saved().Common.InstallTime = {};  // to the millisecond
        return Store::StoreSerializer::Encode(Saved());
    };
    EXPECT_EQ(liveEightDays(false), liveEightDays(true));
}

// Whatever the clock does, the player keeps everything and the game goes on.
TEST_F(DayRulesTest, ClockJumpsTakeNothingAway) {
    SignDataManager::Instance()->Unlock();
    Data::Currency::CurrencyDataManager::Instance()->SetCoinNum(70);
    // The jumps add up: the days stand at 1, 401, 36, 35 and 38 after the start. Each is followed
    // by a save and a restart, so the game also loads data from what is now the future.
    for (int days : {1, 400, -365, -1, 3}) {
        NextDay(days);
        Store::StoreManager::Instance()->Save();
        Restart();
        Data::EnvDataManager::Instance()->InitCrossDay();
        Data::EnvDataManager::Instance()->CheckLiveDay();
        TimerDataManager::Instance()->CheckCrossDay();
        Play(61);
        EXPECT_EQ(Saved().Currency.CoinNum, 70);
        // Nobody signs in here, so the first day stays on offer whatever the date.
        EXPECT_EQ(SignDataManager::Instance()->SignDay(), 1);
        EXPECT_TRUE(SignDataManager::Instance()->CanSign());
        EXPECT_GE(TimerDataManager::Instance()->GetTodayTimeS(), 0);
    }
}

TEST_F(DayRulesTest, AClockThatIsSetRightAtMidnightBringsOneDay) {
    SignDataManager::Instance()->Unlock();
    Data::EnvDataManager::Instance()->InitCrossDay();
    // Half a second past midnight. The steps then lead to 1.5 seconds before it, back, half a
    // second before it and back again, so midnight is crossed several times.
    Clock::SetNow(Clock::Now().Date().AddDays(1).AddSeconds(0.5));
    for (double step : {0.0, -2.0, 2.0, -1.0, 1.0}) {
        // Tried before each step: if a crossing back and forth opened a new day each time, the
        // sign-in would get further than day 2.
        SignDataManager::Instance()->FinishSign();
        Clock::SetNow(Clock::Now().AddSeconds(step));
        Messager::Dispatch(MessageCmd::OnUpdate);
    }
    EXPECT_EQ(SignDataManager::Instance()->SignDay(), 2);
}

TEST_F(DayRulesTest, EventsLookAgainAfterALongPauseOrAClockSetBack) {
    auto& stopwatch = *TimerManager::Instance();
    struct Case {
        double seconds;
        int jumps;
    };
    // The limit lies between 59 and 61 minutes forwards, while backwards even five seconds count
    // as a jump.
    for (auto [seconds, jumps] : {Case{59 * 60, 0}, {61 * 60, 1}, {-5, 1}, {-365.0 * 86400, 1}, {30, 0}}) {
        Jumps = 0;
        stopwatch.OnApplicationPause(true);
        Clock::SetNow(Clock::Now().AddSeconds(seconds));
        stopwatch.OnApplicationPause(false);
        EXPECT_EQ(Jumps, jumps) << seconds;

        Clock::SetNow(Clock::Now().AddSeconds(seconds));  // a computer that sleeps pauses nothing
        Messager::Dispatch(MessageCmd::OnUpdate);
        // The same step once more without a pause, found this time by the update, so the count
        // doubles.
        EXPECT_EQ(Jumps, 2 * jumps) << seconds;
    }

    Jumps = 0;
    // The new play clock begins far behind the running stopwatch. That difference must not be
    // taken for a jump of the clock.
    TimerDataManager::Create();  // with another save, long before the stopwatch
    Messager::Dispatch(MessageCmd::OnUpdate);
    EXPECT_EQ(Jumps, 0);
}

TEST_F(DayRulesTest, ThePlayClockCountsWholeSecondsOfPlay) {
    auto& clock = *TimerDataManager::Instance();
    auto& stopwatch = *TimerManager::Instance();
    clock.StartGameTimer();
    // 12.9 seconds, of which 12 count.
    Frames(129);
    stopwatch.TimerPause();
    // Pauses do not add up: one TimerStart further down is enough to go on.
    stopwatch.TimerPause();
    Frames(100);
    EXPECT_EQ(clock.Now(), 12);
    EXPECT_EQ(clock.GetGameTimeS(), 12);
    stopwatch.TimerStart();
    // Two seconds more give 14; the ten seconds of the pause are left out.
    Frames(20);
    EXPECT_EQ(clock.Now(), 14);
    clock.EndGameTimer();
    EXPECT_EQ(Saved().Timer.GameTimeS, 14);
}

TEST_F(DayRulesTest, ADaysPlayIsReportedOnceAndClosedAtTheNextStart) {
    Logic::LogicManager::Destroy();  // it would stop the clock of a player who touches nothing
    Play(16 * 60);
    EXPECT_EQ(Saved().Analyze.TotalTime10Count, 2);  // 10 and 15 minutes
    NextDay();
    auto& clock = *TimerDataManager::Instance();
    clock.CheckCrossDay();
    // The save keeps the closed day's 960 seconds, while the running count starts again from 0.
    EXPECT_EQ(Saved().Timer.TodayTimeS, 16 * 60);
    EXPECT_EQ(clock.GetTodayTimeS(), 0);
    Play(11 * 60);
    // Eleven minutes pass only the mark at 10, which adds one to the two from the day before.
    EXPECT_EQ(Saved().Analyze.TotalTime10Count, 3);
}
