/*
 * Runs the ad manager against a simulated phone and checks what callers hear, when an ad may be
 * shown and how messages from the ad library are read. A test sets an outcome in the phone's
 * profile, asks for an ad and lets time pass with Wait, which moves frames and delivers the
 * phone's messages. Note() collects the events in Heard, so a whole course of events is compared
 * as one string. The managers are singletons, created afresh for each test by Start and destroyed
 * after it.
 */
#include "core/store/records/CommonData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/LevelStageData.h"
#include "device/Calls.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/base/Enum.h"
#include "engine/net/Http.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/ad/AdMgr.h"
#include "platform/ad/EventCallback.h"
#include "progress/days/EnvDataManager.h"
#include "tests/progress/ProgressTest.h"

using namespace Platform::Ad;
using Device::Profile;
using Platform::AbTest::AbTestMgr;

namespace {

// The phone's ads and experiments must exist before Start creates the managers that talk to them.
// The destructor ends the managers first, as their callbacks write to Heard, and then restores the
// network and empties the message queue for the next test.
class AdTest : public ProgressTest {
protected:
    AdTest() {
        Device::AddAds();
        Device::AddExperiments();
        Common().IntervalAdsCd = 1;
        Start();
    }
    ~AdTest() override {
        AdMgr::Destroy();
        AbTestMgr::Destroy();
        Engine::Http::SetReachable(true);
        Device::ForgetMessages();
        TakeLines();  // ads that fail are told of
    }

    // The short wait lets the first messages arrive before ads are allowed.
    static void Start() {
        AbTestMgr::Create();
        AdMgr::Create(Engine::DateTime(2026, 5, 10));
        Wait(0.2f);
        Ads().SetRewardAllowed(true);
        Ads().SetInterAllowed(true);
    }
    static AdMgr& Ads() { return *AdMgr::Instance(); }
    // Each step runs a frame and then delivers messages, so an answer caused by that frame arrives
    // in the same step. The sum of float steps may round to one step more, so a test should not
    // depend on the exact tenth of a second.
    static void Wait(float seconds) {
        constexpr float Step = 0.1f;
        for (float passed = 0; passed < seconds; passed += Step) {
            Frames(1, Step);
            Device::DeliverMessages();
        }
    }
    // Events are joined by single spaces in the order they come. The callback holds this and must
    // not outlive the fixture.
    AdMgr::Callback Note() {
        return [this](AdShowType what) { Heard += std::string(Heard.empty() ? "" : " ") + std::string(Engine::EnumName(what)); };
    }

    std::string Heard;
};

}  // namespace

TEST_F(AdTest, WhoeverAskedHearsOfItsEndOnceWhateverThePhoneDoes) {
    struct Case {
        const char* outcome;
        const char* heard;
    };
    const Case cases[] = {
        {"watched", "BeforeShow Show Complete Close"}, {"skipped", "BeforeShow Show Close"}, {"fail", "BeforeShow NotReady"},
        {"broken", "BeforeShow Show NotReady"},        {"silent", "BeforeShow NotReady"},
    };
    for (const Case& each : cases) {
        Profile::Current().rewardedAd.outcome = each.outcome;
        Heard.clear();
        // Three impatient taps, yet Heard must show a single course of events: a request made
        // while another is running adds nothing.
        for (int tap = 0; tap < 3; ++tap) Ads().ShowReward("spin", Note());
        // Long enough for the silent ad, of which no answer ever comes, to be given up and
        // reported as NotReady.
        Wait(10);
        EXPECT_EQ(Heard, each.heard) << each.outcome;
    }
    Heard.clear();
    Engine::Http::SetReachable(false);
    Ads().ShowReward("spin", Note());
    Wait(1);
    // Without a network the refusal comes alone, with no BeforeShow ahead of it.
    EXPECT_EQ(Heard, "NotReady");
}

TEST_F(AdTest, AnAdThatComesTooLateEndsNoOther) {
    Data::EnvDataManager::Create();  // the second session
    Saved().LevelStage.CurLevel = 20;
    Ads().Reload();
    Profile::Current().interstitial.outcome = "silent";
    EXPECT_EQ(Ads().TryShowInter("game_end", {}), AdState::Success);
    // The silent interstitial is given up during this time, though its messages may still arrive
    // afterwards.
    Wait(10);
    // The rewarded ad is kept open long enough for the late messages to fall between its Show and
    // its Complete.
    Profile::Current().rewardedAd.delay = 3;
    Ads().ShowReward("spin", Note());
    Wait(1);
    // Sent under the interstitial's own name. If they reached the ad now showing, Heard would
    // already have a Close at the next check.
    for (const char* late : {"OnADShow", "OnADClose"}) Device::Send("EventCallback_game_interstitial", late);
    Wait(1);
    EXPECT_EQ(Heard, "BeforeShow Show");
    Wait(3);
    EXPECT_EQ(Heard, "BeforeShow Show Complete Close");
}

TEST_F(AdTest, AdsBetweenScreensKeepTheirDistance) {
    Saved().LevelStage.CurLevel = 5;
    EXPECT_EQ(Ads().TryShowInter("game_end", Note()), AdState::Logic);  // who plays for the first time is spared
    Data::EnvDataManager::Create();                                     // the second session
    Saved().LevelStage.CurLevel = 4;
    EXPECT_EQ(Ads().TryShowInter("game_end", Note()), AdState::Logic);
    Saved().LevelStage.CurLevel = 5;
    Ads().Reload();
    EXPECT_EQ(Ads().TryShowInter("game_end", Note()), AdState::Success);
    Wait(3);
    // Nothing from the two refused calls is in here, though they passed Note() as well: a refusal
    // is told by the return value alone.
    EXPECT_EQ(Heard, "BeforeShow Show Close");
    EXPECT_EQ(Ads().TryShowInter("game_end", Note()), AdState::HasCooldown);
    // With the 3 seconds above this makes 59 since the ad was asked for, still inside the pause
    // set by IntervalAdsCd = 1.
    Wait(56);
    EXPECT_EQ(Ads().TryShowInter("game_end", Note()), AdState::HasCooldown);
    Wait(4);
    // Now 63 seconds have passed. With one of currency 26 in the bag the refusal is no longer
    // HasCooldown but Logic.
    Saved().Currency.CurrencyBag->Set(26, 1);
    EXPECT_EQ(Ads().TryShowInter("game_end", Note()), AdState::Logic);
}

TEST_F(AdTest, PlayersInTheTestHaveTheirOwnDistance) {
    Saved().Common.InstallVersion = "1.4.0";
    Data::EnvDataManager::Create();
    // The experiment's own starting level. Level 2 is too early for everybody else, so the answer
    // changes only when SetInterTest puts the player into the test.
    AbTestMgr::Instance()->Values.unfirst_session_level = 2;
    Saved().LevelStage.CurLevel = 2;
    EXPECT_FALSE(Ads().IsLogicInterShow());
    Ads().SetInterTest(true);
    EXPECT_TRUE(Ads().IsLogicInterShow());
    // Zero turns these ads off; it does not mean from level 0 on.
    AbTestMgr::Instance()->Values.unfirst_session_level = 0;
    EXPECT_FALSE(Ads().IsLogicInterShow());
}

TEST_F(AdTest, ABannerStandsWhereItIsAllowedFromLevelElevenOn) {
    // Reads only the newest call to the phone, so it has to be asked directly after the action it
    // checks.
    auto lastCall = [] { return Device::Calls::Recorded().back().method; };
    // CurLevel is one behind the level to be played, so 9 means level ten and 10 means level
    // eleven. Where the banner is refused, the phone is still told to hide it.
    Saved().LevelStage.CurLevel = 9;
    Ads().SetBannerAllowed(true);
    EXPECT_EQ(lastCall(), "hideBanner");
    Saved().LevelStage.CurLevel = 10;
    Ads().SetBannerAllowed(true);
    EXPECT_EQ(lastCall(), "showBanner");
    Ads().SetBannerAllowed(false);
    EXPECT_EQ(lastCall(), "hideBanner");
}

TEST_F(AdTest, TheLibrarysAnswersAreRead) {
    using namespace ADSDKv3;
    EventCallback& shared = EventCallback::Get(EventCallback::Shared);
    std::vector<std::string> errors, reports;
    shared.Settings.OnInitError = [&](const AdError& error) { errors.push_back(error.Text()); };
    shared.Settings.SendEvent = [&](const std::string& name, const auto& values) {
        // The number is the count of values passed along. The event's name is taken out of them
        // first, so three fields arrive as ad_click with 2.
        reports.push_back(name + std::to_string(values.size()));
    };
    // Code and message are split at the colon. Text without one, the empty text included, becomes
    // code 0 with the message null.
    for (const char* text : {"1001:adsdk init fail", "letters", ""}) shared.Receive("OnInitError", text);
    EXPECT_EQ(errors,
              (std::vector<std::string>{"errorCode=1001:msg=adsdk init fail", "errorCode=0:msg=null", "errorCode=0:msg=null"}));
    shared.Receive("SendEvent", R"({"eventNameKey":"ad_click","unit":"a","ecpm":2})");
    EXPECT_EQ(reports, std::vector<std::string>{"ad_click2"});

    std::vector<AdPlatform> sellers;
    shared.OnAdImpression = [&](const AdFilledData& ad) { sellers.push_back(ad.Platform); };
    // Names are matched without regard to case, and one that is not known becomes unknown instead
    // of being passed on. The doubled braces are fmt's way to write a single one.
    for (const char* name : {"AdMob", "somebody"}) shared.Receive("OnAdImpression", fmt::format(R"({{"Platform":"{}"}})", name));
    EXPECT_EQ(sellers, (std::vector<AdPlatform>{{"admob"}, {"unknown"}}));

    std::string answers;
    EventCallback& spin = EventCallback::Get(EventCallback::NameOf("spin"));
    // Questions are numbered from 1 in the order they are added, so an answer with 3 belongs to c.
    for (const char* question : {"a", "b", "c", "d"})
        spin.IsReady.Add([&answers, question](bool isReady) { answers += question + std::string(isReady ? "+ " : "- "); });
    // Each question is answered once: the second "True 3" finds nobody. Unknown numbers and
    // unreadable answers are dropped, and "what 1" leaves a waiting, so that "TRUE 1" can still
    // answer it.
    for (const char* text : {"True 3", "True 3", "True 9", "what", "what 1", "TRUE 1", "False 2", "true 4"})
        spin.Receive("IsReady", text);
    EXPECT_EQ(answers, "c+ a+ b- d+ ");
}
