/*
 * Checks the phone that a game talks to by class and method name: its ads, purchases,
 * notifications, accounts, web pages and language. A call may return a value at once or be
 * answered later by a message to a named node, where a Listener writes it down. Messages arrive
 * while the application is stepped, so a test sets up its listener, makes the call, waits and then
 * compares. The profile decides how the phone behaves, and what it has to remember outlives a Stop
 * and Start within a test.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "device/Calls.h"
#include "device/Dialogs.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Phone.h"
#include "device/Profile.h"
#include "device/services/Accounts.h"
#include "device/services/Identity.h"
#include "device/services/WebView.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/JsonFields.h"
#include "engine/net/Http.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

using namespace Device;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Writes down every message that its node gets.
struct Listener : Engine::Component, Receiver {
    std::vector<std::string> heard;
    // An empty text leaves the bare method name, another one follows it after a space, as in
    // "SendEvent {}"; the expectations below compare these strings. The lambda keeps its own copy
    // of the name, because the loop variable is gone by the time a message comes.
    void Hear(std::initializer_list<const char*> methods) {
        for (std::string method : methods) {
            Takes(method,
                  [this, method](const std::string& text) { heard.push_back(text.empty() ? method : method + " " + text); });
        }
    }
};

class PhoneTest : public testing::Test {
protected:
    PhoneTest() : folder_(testing::TempDir() + "Phone") {
        Engine::Files::SetDataDirectory(folder_);
        Start();
    }
    // The phone stops while its folder still exists. Removing the folder afterwards keeps
    // purchases, accounts and phone.json out of the next test, which uses the same path.
    ~PhoneTest() override {
        Stop();
        std::filesystem::remove_all(folder_);
    }
    // Some tests call Stop and Start in the middle to restart the phone. The folder stays, but
    // they make their listeners anew.
    static void Start() {
        StartPhone();
        Engine::Http::JoinFrame();
    }
    static void Stop() {
        StopPhone();
        Engine::Application::Close();
    }

    static Listener& Listen(const std::string& node, std::initializer_list<const char*> methods) {
        auto* listener = Engine::Node::Create(node)->Add<Listener>();
        listener->Hear(methods);
        return *listener;
    }
    // Steps the application by 0.1 seconds at a time, about 30 times by default, instead of
    // sleeping. The time given has to cover the delays of whatever was called before, or its
    // messages are missing from the comparison.
    static void Wait(float seconds = 3) {
        for (float passed = 0; passed < seconds; passed += 0.1f) Engine::Application::Step(0.1f);
    }

    std::filesystem::path folder_;
};

constexpr const char* Shop = "com.varnholt.orvik.purchase.PurchaseBridge";
constexpr const char* AdLibrary = "com.quillon.orvik.adsdk.AdSdkBridge";

}  // namespace

TEST_F(PhoneTest, CallsAreCheckedByNameAndKindAndRecorded) {
    EXPECT_EQ(Field<int>("android.os.Build$VERSION", "SDK_INT"), 33);
    auto activity = CurrentActivity();
    auto vibrator = Call<ObjectRef>("com.zandor.brastel.vibration.Vibrate", "newInstance", activity);
    vibrator->Call("oneVibrate", 40, 120);  // a narrower number will do
    EXPECT_EQ(Calls::Recorded().back().method, "oneVibrate");

    // In order: an unknown class, a method its class does not have, an argument of the wrong kind,
    // a missing argument, and a result asked for as the wrong type. Each must throw rather than
    // pass unnoticed.
    const std::function<void()> wrong[] = {
        [] { Call("com.nobody.Nothing", "init"); },
        [] { Call(Shop, "steal"); },
        [] { Call(Shop, "setVarnholtId", 5); },
        [] { Call(Shop, "setVarnholtId"); },
        [] { Call<int>("com.varnholt.orvik.analytics.GameAnalytics", "getUUID"); },
    };
    for (const auto& call : wrong) EXPECT_THROW(call(), CallError);
}

TEST_F(PhoneTest, AMessageComesLaterToEveryComponentThatTakesIt) {
    Listener& first = Listen("ABTestManager", {"OnInitResult"});
    auto* second = first.GetNode().Add<Listener>();
    second->Hear({"SendEvent", "OnInitResult"});
    Call("com.varnholt.orvik.abtest.AbTestBridge", "init", "{}");
    // The answer to init is not delivered within the call; it waits for the next step, so a caller
    // is never interrupted by its own message.
    EXPECT_TRUE(first.heard.empty());
    // Messages may come from other threads. The join makes sure that this one is sent before the
    // step and after OnInitResult, which fixes the order expected below.
    std::thread([] { Send("ABTestManager", "SendEvent", "{}"); }).join();
    // Neither a method that no component takes nor a node that does not exist may cause an error.
    Send("ABTestManager", "NobodyTakesThis");
    Send("Nobody", "SendEvent");
    Engine::Application::Step();
    EXPECT_THAT(first.heard, ElementsAre("OnInitResult False"));
    EXPECT_THAT(second->heard, ElementsAre("OnInitResult False", "SendEvent {}"));
}

TEST_F(PhoneTest, ARewardedAdCompletesBeforeItCloses) {
    struct Case {
        const char* outcome;
        std::vector<std::string> messages;
    };
    const char* error = R"(OnError {"platform":"orvikads","code":"2110","msg":"ad show fail"})";
    // Of these outcomes only "watched" brings the completion, and it comes ahead of the close.
    // "broken" shows the ad and then reports an error with no close, and "silent" brings no
    // message at all.
    const Case cases[] = {
        {"watched", {"OnADShow orvikads", "OnRewardedVideoCompleted orvikads", "OnADClose orvikads"}},
        {"skipped", {"OnADShow orvikads", "OnADClose orvikads"}},
        {"fail", {error}},
        {"broken", {"OnADShow orvikads", error}},
        {"silent", {}},
    };
    Listener& listener =
        Listen("EventCallback_common_rewardAd", {"OnADShow", "OnRewardedVideoCompleted", "OnADClose", "OnError", "IsReady"});
    Call(AdLibrary, "setADListener", "common_rewardAd", "EventCallback_common_rewardAd");
    for (const Case& each : cases) {
        Profile::Current().rewardedAd.outcome = each.outcome;
        listener.heard.clear();
        Call(AdLibrary, "show", "common_rewardAd", "spin", "some id");
        Wait();
        EXPECT_EQ(listener.heard, each.messages);
    }
    listener.heard.clear();
    // The 3 passed last comes back behind the answer, as "true 3".
    Call(AdLibrary, "isReady", "common_rewardAd", "spin", "some id", "EventCallback_common_rewardAd", 3);
    Wait();
    EXPECT_THAT(listener.heard, ElementsAre("IsReady true 3"));
}

// So a failure can be met with a window, too.
TEST_F(PhoneTest, AnEndThatNoButtonStandsForComesFromTheProfile) {
    SetDialogScreen([](const Dialog&, const Ended& ended) { ended("tapped"); });
    std::vector<std::string> ends;
    // "buy" has a button, so the screen decides and "tapped" is heard. "fail" has none, so the end
    // wanted by the profile is heard, whatever the screen answers.
    for (const char* wanted : {"buy", "fail"})
        Ask({"A purse", "", {{"buy", "Buy"}}}, {0, wanted}, [&](const std::string& outcome) { ends.push_back(outcome); });
    // The screen is set for the whole program; left in place, it would answer the questions of
    // later tests as well.
    SetDialogScreen({});
    Wait(0.2f);
    EXPECT_THAT(ends, ElementsAre("tapped", "fail"));
}

TEST_F(PhoneTest, APurchaseIsKeptUntilItIsConsumedEvenOverARestart) {
    auto open = [] {
        Listener& listener = Listen("Main", {"OnSkuDetailsUpdate", "OnQueryPurchaseInApp", "OnPendingPurchaseFinished"});
        Call(Shop, "init", false, "production", "Main", TextArray{"coins", "gems"}, TextArray{});
        Wait(0.5f);
        EXPECT_THAT(listener.heard, testing::Contains("OnSkuDetailsUpdate"));
        return &listener;
    };
    open();
    Profile::Current().prices.Set("coins", 4.99);
    // The price of 4.99 is told in millionths, 4.99 * 1,000,000 = 4990000, while the gems, whose
    // price was not touched, still cost $0.99.
    EXPECT_THAT(Call<TextArray>(Shop, "queryInAppSkuDetails"),
                ElementsAre(HasSubstr(R"("price_amount_micros":4990000)"), HasSubstr("$0.99")));

    Listener& buyer = Listen("Buyer", {"OnSuccess", "OnPending", "OnFail"});
    Call(Shop, "purchase", "coins", "{}", "Buyer");
    Wait();
    // The coins bought above have not been consumed, so buying them again ends in "OnFail 7" and
    // not in a second purchase.
    Call(Shop, "purchase", "coins", "{}", "Buyer");
    Wait();
    Profile::Current().purchase.outcome = "cancel";
    Call(Shop, "purchase", "gems", "{}", "Buyer");
    Wait();
    Profile::Current().purchase.outcome = "pending";
    Call(Shop, "purchase", "gems", "{}", "Buyer");
    Wait();
    EXPECT_THAT(buyer.heard,
                ElementsAre(HasSubstr(R"("productId":"coins")"), "OnFail 7", "OnFail 1", HasSubstr(R"("purchaseState":4)")));

    Stop();
    Engine::Clock::SetNow(Engine::Clock::Now().AddDays(-365));  // it was a year ahead when the gems were ordered
    Start();
    Listener* listener = open();
    Call(Shop, "queryPurchase", "inapp");
    Wait(65);
    // The three are the details from init, the list of purchases, and the end of the pending one.
    // The list has the coins but not yet the gems. Turning the clock back a year must not hold up
    // the gems for a year: they are done within the 65 seconds. The assertion stops the test
    // before a missing message is indexed.
    ASSERT_EQ(listener->heard.size(), 3u);
    EXPECT_THAT(listener->heard[1], testing::AllOf(HasSubstr("coins"), testing::Not(HasSubstr("gems"))));
    EXPECT_THAT(listener->heard[2], HasSubstr("OnPendingPurchaseFinished"));

    // Loops over a copy, since consuming takes purchases out of the phone's own list. The finished
    // gems are among them, so the list asked for next is empty.
    for (const Purchase& purchase : std::vector(Memory::Get().purchases)) Call(Shop, "consumePurchase", purchase.token);
    Call(Shop, "queryPurchase", "inapp");
    Wait();
    EXPECT_EQ(listener->heard.back(), "OnQueryPurchaseInApp []");
}

TEST_F(PhoneTest, AGameStartedByANotificationIsToldOfItsExtras) {
    constexpr const char* Push = "com.varnholt.orvik.push.PushOrvikHelper";
    Call(
        Push, "addMultiLocalPush",
        R"([{"id":"73","alarmTime":1700000000000,"isRepeat":false,"repeatInterval":1,"contentMap":{"12":{"title":"Hey","content":"Come","largeIcon":null,"contentImage":null}},"extension":{"RankKey":"RankValue"},"disturbType":0}])");
    std::filesystem::create_directories(folder_);
    // Written before the restart because the profile is read at the start. It names the
    // notification scheduled above, 73, as the one that opened the game, and begins with
    // notifications forbidden so that the request below has something to change.
    Engine::Files::Write(folder_ / "phone.json", R"({"openedNotification":"73","mayNotify":false})");
    Stop();
    Start();
    Listener& listener = Listen("PushOrvikObject", {"ReceiveMsg", "ReceivePermissionResult"});
    Listener& older = Listen("MobileNotification", {"OnNewNotification"});
    Call(Push, "init");
    Call("com.quillon.notifications.OrvikAPI", "startListenerNotificationEvent");
    EXPECT_FALSE(Call<bool>(Push, "isPermissionEnabled"));
    Call(Push, "requestPushPermission", 1, "launch");
    Wait();
    // Both bridges tell of the same notification in their own form: the first passes on its
    // "extension" as it stands, the older one gives the id as a number and the key from
    // contentMap, "12", as ContentId.
    EXPECT_THAT(listener.heard, ElementsAre(R"(ReceiveMsg {"RankKey":"RankValue"})", "ReceivePermissionResult 1"));
    EXPECT_THAT(older.heard, ElementsAre(R"(OnNewNotification {"id":73,"userData":{"ContentId":"12"}})"));
    EXPECT_TRUE(Call<bool>(Push, "isPermissionEnabled"));
}

TEST_F(PhoneTest, UserTagsHaveAllTheirMembers) {
    Listener& listener = Listen("UserTagDataReceiver", {"UpdateUserTagData"});
    Call("com.varnholt.orvik.usertag.VarnholtUserTagBridge", "init");
    Wait(0.2f);
    ASSERT_EQ(listener.heard.size(), 1u);
    for (const char* member : {"countryData", "mediaSourceData", "optCateData", "optData", "adValueData", "afData", "livingDay"})
        EXPECT_THAT(listener.heard[0], HasSubstr(member));
}

// The road of a new player to a cloud save, as the account code walks it.
TEST_F(PhoneTest, TheBackendSignsInAndKeepsTheLastSave) {
    const std::string host = "https://backend.example/v1/";
    // Sends a call, steps for a second and demands that the request succeed. The 401s expected
    // further down are therefore codes inside answers that did arrive, read from status.code.
    auto ask = [&](Engine::HttpCall call) {
        auto request = Engine::Http::Send(std::move(call));
        Wait(1);
        EXPECT_TRUE(request.HasSucceeded()) << request.Error();
        return Engine::Json::Parse(request.Body());
    };
    auto post = [&](const std::string& path, const std::string& body, const std::string& token = "") {
        auto call = Engine::HttpCall::Post(host + path, body, "application/json");
        if (!token.empty()) call.headers.emplace_back("Authorization", token);
        return ask(call);
    };
    auto code = [](const Engine::Json& answer) { return *answer.Find("status")->Find("code")->As<int>(); };

    std::string custom =
        *post("sign_in/custom", R"({"os_data":{"DEVICEID":"d1"}})").Find("data")->Find("custom_token")->As<std::string>();
    UserRef user;
    // Starts as the test's own thread, so the comparison below holds only if the callback ran, and
    // ran on another one. Code that signs in must not count on being called back on its own
    // thread.
    std::thread::id thread = std::this_thread::get_id();
    IdentityService::Instance()->SignInWithToken(custom, [&](Outcome, const UserRef& found) {
        user = found;
        thread = std::this_thread::get_id();
    });
    Wait(1);
    ASSERT_TRUE(user);
    EXPECT_NE(thread, std::this_thread::get_id());
    std::string token;
    IdentityService::Instance()->RequestIdToken(*user, [&](Outcome, const std::string& id) { token = id; });
    Wait(1);
    // The custom token signs the user in, the id token shows sign_in who that is, and the
    // authorization from its answer goes with the store calls. From here on the variable holds the
    // authorization.
    token = *post("sign_in", R"({"id_token":")" + token + R"("})").Find("data")->Find("authorization")->As<std::string>();

    Engine::HttpCall get{.url = host + "store?os_type=android", .headers = {{"Authorization", token}}};
    // Before the first save the store still answers, with an empty GameVersion. The call is copied
    // into ask, so the same one can be sent again after the restart.
    EXPECT_EQ(*ask(get).Find("data")->Find("store_abstract")->Find("GameVersion")->As<std::string>(), "");
    post("store", R"({"os_type":"android","store_abstract":{"GameVersion":"1.2"},"store_content":"{}"})", token);
    Stop();
    Start();
    EXPECT_EQ(*ask(get).Find("data")->Find("store_content")->As<std::string>(), "{}");

    EXPECT_EQ(code(post("store", "{}", "../../somebody")), 401);
    EXPECT_EQ(code(post("sign_in", R"({"id_token":"made up"})")), 401);

    // Another phone writes to the server's folder, too: what it says of an account leads nowhere else.
    const std::string outside = ServerFile("../outside.json");
    Engine::Files::Write(outside, "{}");
    // The file is named by the hash of "token:" and the authorization, here "odd", and its text
    // says which account that is. This one holds a path out of the folder instead of an account's
    // name.
    Engine::Files::Write(ServerFile("Accounts/" + Engine::Sha256("token:odd")), "../../outside");
    // Sent without ask, which would demand success. This request has to fail as a whole, and the
    // file outside must keep its "{}".
    auto request = Engine::Http::Send(
        {.url = host + "store", .method = "POST", .headers = {{"Authorization", "odd"}}, .body = R"({"store_content":"new"})"});
    Wait(1);
    EXPECT_TRUE(request.HasFailed());
    EXPECT_EQ(Engine::Files::Read(outside), "{}");
}

TEST_F(PhoneTest, AWebViewHasOnePageAndSaysNothingWhenItIsGone) {
    constexpr const char* Here = "https://content.bubbles.example/h5/SaveChick/index.html";
    constexpr const char* Elsewhere = "https://example.org/h5/SaveChick/index.html";
    Profile::Current().webView.outcome = "skip";
    std::vector<std::string> events;
    auto open = [&](const char* address) {
        WebView::Events hear;
        hear.started = [&] { events.push_back("started"); };
        hear.finished = [&](int, const std::string&) { events.push_back("finished"); };
        hear.error = [&](int, const std::string&) { events.push_back("error"); };
        hear.message = [&](const std::string& path) { events.push_back(path); };
        hear.shouldClose = [&] { events.push_back("back"); };
        auto view = std::make_unique<WebView>(*Engine::Node::Create("Frame"), std::move(hear));
        view->Load(address);
        return view;
    };
    auto view = open(Here);
    Wait(1);
    // Loading alone does not bring the page up: its node stays inactive until Show.
    EXPECT_FALSE(Engine::Node::FindInScene("Frame")->IsActive());
    view->Show(0.4f);
    Wait(2);
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("started", "finished", "skip"));

    view = open(Elsewhere);
    Wait(1);
    // The path is the same as before and only the host differs, yet the page ends in an error and
    // the profile's "skip" is never sent.
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("started", "error"));

    view = open(Here);
    // Gone before a single step has run, so even "started" must not be heard. Events that came
    // later would call into a view that no longer exists.
    view = nullptr;
    Wait(1);
    EXPECT_THAT(events, ElementsAre());
}

TEST_F(PhoneTest, SpeaksAsTheDesktopDoesUnlessItsProfileNamesALanguage) {
    const char* places[] = {"LANG", "LC_MESSAGES", "LC_ALL", "LANGUAGE"};  // each goes before those that came before it
    for (const char* place : places) unsetenv(place);
    EXPECT_EQ(DesktopLanguage(), "en");
    // The variables set earlier stay set, so each new one has to win over them: LC_ALL, for
    // example, while LANG and LC_MESSAGES still have values. Each value contains its variable's
    // name, which shows where the answer came from.
    for (const char* place : places) {
        setenv(place, (place + std::string(":de")).c_str(), 1);
        EXPECT_EQ(DesktopLanguage(), place + std::string(":de"));
    }
    for (const char* place : places) unsetenv(place);
    setenv("LANG", "de_AT.UTF-8", 1);
    Stop();
    StartPhone(DesktopLanguage());
    EXPECT_EQ(Profile::Current().language, "de_AT.UTF-8");

    Stop();
    // Written while the phone is stopped, for the next start to read. LANG still says de_AT.UTF-8,
    // so "ja" can only come from the profile.
    Engine::Files::Write(Engine::Files::InData("phone.json"), R"({"language": "ja"})");
    StartPhone(DesktopLanguage());
    EXPECT_EQ(Profile::Current().language, "ja");
}
