/*
 * Plays sign-in, change of account and transfer of saves from end to end: the game sends real HTTP
 * requests to a LocalServer, which passes them to Device::AnswerRequest. A test asks a manager for
 * something, and Run then steps the application until a message from the game reports the end. The
 * message handlers write down what happened in outcomes, states, hasEnded and isStored, which the
 * tests compare and reset. TakePhone stands for a restart or a change of phone: data is kept per
 * phone name, while the backend's folder is shared.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/utils/ServiceSettings.h"
#include "device/Calls.h"
#include "device/Phone.h"
#include "device/Profile.h"
#include "device/services/Backend.h"
#include "device/services/Identity.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "platform/account/AbstractAndroidAuth.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/account/HttpClient.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "start/GameManager.h"
#include "tests/net/LocalServer.h"

using namespace Platform::Auth;
using namespace Platform::Auth::Data;
using ::Data::CloudStore::CloudStoreDataManager;
using Engine::Files;
using Engine::Preferences;
using Logic::CloudStore::CloudStoreManager;
using Message::MessageCmd;
using Message::Messager;
using Store::StoreRoot;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Phones that reach the pretended backend over a real line.
class AccountTest : public testing::Test {
protected:
    // spoil is looked up anew for each request, so a test can change it between two requests;
    // while it is empty the answer goes out as it is.
    AccountTest() : server_([this](const std::string& request) { return spoil ? spoil(Answer(request)) : Answer(request); }) {
        Utils::ServiceSettings::Get().Backend = server_.Url() + "/v1";
        Messager::Add(MessageCmd::OnBindTessary, this, &AccountTest::OnBind);
        Messager::Add(MessageCmd::OnAuthLoginSuccess, this, &AccountTest::OnSuccess);
        Messager::Add(MessageCmd::OnAuthLoginFail, this, &AccountTest::OnFail);
        Messager::Add(MessageCmd::OnAuthSignOut, this, &AccountTest::OnSignOut);
        Messager::Add(MessageCmd::OnAccountNumberChange, this, &AccountTest::OnChange);
        Messager::Add(MessageCmd::OnPostStoreResult, this, &AccountTest::OnPostStoreResult);
        Messager::Add(MessageCmd::OnGetStoreFail, this, &AccountTest::OnGetStoreFail);
        TakePhone("first");
    }
    ~AccountTest() override {
        PutAway();
        // The handlers point to this fixture, so they have to go before it does.
        Messager::Clear();
        std::filesystem::remove_all(Folder());
    }

    static std::string Folder() { return testing::TempDir() + "AccountTest"; }

    // Goes on with the phone of that name, with the game just started.
    void TakePhone(const std::string& name) {
        // The objects of the phone before must be gone before the data directory changes under
        // them.
        PutAway();
        Files::SetDataDirectory(Folder() + "/" + name);
        // The path is relative to the phone's own directory, so "first" and "second" both reach
        // the one server folder beside them and share their accounts.
        Files::Write(Files::InData("phone.json"), R"({"serverFolder": "../server"})");
        // Without this the values read for the phone before would still be in use.
        Preferences::Reload();
        Device::StartPhone();
        Engine::Http::JoinFrame();
        Device::SocialNetwork::Instance().Initialise([] {});
        AuthManager::Create();
        // The network reports that it is ready only after some frames, and the tests need it from
        // their first line.
        Run([] { return Device::SocialNetwork::Instance().IsInitialised(); });
        // Whatever the start itself reported does not belong to the test.
        outcomes.clear();
        hasEnded = false;
    }
    // Also runs before the first phone and in tests that create no stores, so each Destroy must
    // accept that there is nothing to destroy. The stores go in the reverse of the order in which
    // haveSave creates them.
    static void PutAway() {
        CloudStoreManager::Destroy();
        CloudStoreDataManager::Destroy();
        Store::StoreManager::Destroy();
        AuthManager::Destroy();
        AbstractAuthDataManager::Destroy();
        Device::StopPhone();
        Engine::Application::Close();
    }

    template <class Condition>
    static void Run(Condition isOver) {
        // Gives up silently after 3000 frames, which is 60 s of game time but may be little more
        // than 3 s of real time. Callers must therefore check the result themselves. The sleep
        // leaves the network real time to answer between frames.
        for (int frame = 0; frame < 3000 && !isOver(); ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Engine::Application::Step(0.02f);
        }
    }
    // The sign-in before comes to its end.
    void Rest() {
        // The counter lives in the lambda and lets ten frames pass. An end reported in them is
        // forgotten, so that a later Run does not stop at once.
        Run([frame = 0]() mutable { return ++frame > 10; });
        hasEnded = false;
    }
    // All that came of it, up to the end.
    std::vector<std::string> After(void (AuthManager::*ask)()) {
        // hasEnded has to be false already when this is called, or Run would return before
        // anything happened. That is why it is cleared again below.
        outcomes.clear();
        (AuthManager::Instance()->*ask)();
        Run([this] { return hasEnded; });
        hasEnded = false;
        return outcomes;
    }
    static std::string Account() { return AbstractAuthDataManager::Instance()->GetAuthorizationId(); }

    static std::string Answer(const std::string& request) {
        // Cuts a piece out of the raw request: between two spaces of "GET /v1/store HTTP/1.1" lies
        // "/v1/store". A header that is missing gives an empty text.
        auto between = [&](std::string_view start, std::string_view end) {
            std::size_t from = request.find(start);
            return from == std::string::npos
                       ? ""
                       : request.substr(from + start.size(), request.find(end, from + start.size()) - from - start.size());
        };
        // Rebuilds a request from the raw text: the method ends at the first space, and the body
        // begins after the empty line, four characters past the start of its mark.
        Engine::HttpAnswer answer = Device::AnswerRequest({.url = "https://backend.example" + between(" ", " "),
                                                           .method = request.substr(0, request.find(' ')),
                                                           .headers = {{"Authorization", between("Authorization: ", "\r\n")}},
                                                           .body = request.substr(request.find("\r\n\r\n") + 4)});
        // Only the body is passed on; Whole wraps it in an HTTP reply of its own.
        return LocalServer::Whole(answer.body);
    }

    void Note(std::string what, ELoginType type) { outcomes.push_back(what + " " + std::string(Engine::EnumName(type))); }
    void OnBind(ELoginType type) { Note("bind", type); }
    void OnSuccess(ELoginType type, bool isLogin) {
        Note(isLogin ? "in" : "back", type);
        // A "back" is only a step on the way: when a network signs out, the return to the phone's
        // own account is reported first and "out" ends it.
        hasEnded = isLogin;
    }
    void OnFail(ELoginType type) {
        Note("fail", type);
        hasEnded = true;
    }
    void OnSignOut(ELoginType type) {
        Note("out", type);
        hasEnded = true;
    }
    void OnPostStoreResult(::Data::CloudStore::PostResultType) { isStored = true; }
    void OnGetStoreFail(EHttpState state) { states.push_back(state); }
    void OnChange() { outcomes.push_back("another account"); }

    std::function<std::string(const std::string& whole)> spoil;  // what becomes of an answer on its way
    std::vector<std::string> outcomes;
    std::vector<EHttpState> states;  // of downloads that brought no save
    bool hasEnded = false, isStored = false;
    // Declared last, so that it is created after and destroyed before spoil, which its answer
    // function reads.
    LocalServer server_;
};

}  // namespace

TEST_F(AccountTest, APhoneHasAnAccountOfItsOwnAndKeepsItsSecret) {
    EXPECT_THAT(After(&AuthManager::LoginDefault), ElementsAre("bind Default", "in Default"));
    std::string account = Account();
    EXPECT_FALSE(account.empty());
    // The account must not be readable in either of the files that the phone leaves behind.
    for (const char* file : {"Preferences", "Phone/Memory.json"})
        EXPECT_THAT(Files::Read(Files::InData(file)), Not(HasSubstr(account))) << file;

    std::size_t requests = server_.Heard().size();
    TakePhone("first");
    EXPECT_THAT(After(&AuthManager::LoginDefault), ElementsAre("in Default"));
    EXPECT_EQ(Account(), account);
    // After a restart the sign-in is served from what the phone has stored, without one more
    // request.
    EXPECT_EQ(server_.Heard().size(), requests);

    Preferences::SetText("CacheUserIdKey", "from an older version|1");  // as it lay there before it was encrypted
    TakePhone("first");
    // The unencrypted entry is still understood: the part before the bar is the account, and it is
    // there without a sign-in.
    EXPECT_EQ(Account(), "from an older version");
}

TEST_F(AccountTest, ANetworkOpensTheSameAccountOnEveryPhone) {
    After(&AuthManager::LoginDefault);
    std::string account = Account();
    // The first phone to use the network ties it to the account it already has, so nothing changes
    // for the player.
    EXPECT_THAT(After(&AuthManager::LoginFacebook), ElementsAre("bind Facebook", "in Facebook"));
    EXPECT_EQ(Account(), account);

    TakePhone("second");
    After(&AuthManager::LoginDefault);
    std::string second = Account();
    EXPECT_NE(second, account);
    After(&AuthManager::LoginFacebook);
    // Here the network already belongs to the account of the first phone, so this phone leaves its
    // own and moves over.
    EXPECT_THAT(outcomes, ElementsAre("bind Facebook", "in Facebook", "another account"));
    EXPECT_EQ(Account(), account);
    EXPECT_TRUE(AbstractAuthDataManager::Instance()->AlreadyLoginFacebook());

    EXPECT_THAT(After(&AuthManager::SignOutFacebook), ElementsAre("back Default", "another account", "out Facebook"));
    // Signing out leads back to the account that the second phone had before.
    EXPECT_EQ(Account(), second);
    EXPECT_FALSE(AbstractAuthDataManager::Instance()->AlreadyLoginFacebook());
}

TEST_F(AccountTest, EveryFailureEndsTheSignInAndTheNextOneWorks) {
    // In order: a server error, an empty JSON value, no JSON at all, no status, a refusing status,
    // no data, and a body that breaks off long before the 500 bytes it announces.
    const std::string answers[] = {
        LocalServer::Whole("", "500 Internal Server Error"),
        LocalServer::Whole("null"),
        LocalServer::Whole("<html>"),
        LocalServer::Whole(R"({"data":{"custom_token":"a","authorization":"b"}})"),
        LocalServer::Whole(R"({"status":{"code":401},"data":{"custom_token":"a"}})"),
        LocalServer::Whole(R"({"status":{"code":200}})"),
        "HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\n{\"status\":",
    };
    for (const std::string& answer : answers) {
        spoil = [&](const std::string&) { return answer; };
        // Each round also shows that the failure before it did not leave the sign-in blocked.
        EXPECT_THAT(After(&AuthManager::LoginDefault), ElementsAre("fail Default")) << answer;
    }
    spoil = nullptr;
    Device::Profile::Current().socialLogin.outcome = "cancel";
    EXPECT_THAT(After(&AuthManager::LoginFacebook), ElementsAre("fail Facebook"));
    Device::Profile::Current().socialLogin.outcome = "accept";
    EXPECT_EQ(Account(), "");
    // Tapped while the start still signs in: one after the other.
    outcomes.clear();
    AuthManager::Instance()->LoginDefault();
    AuthManager::Instance()->LoginFacebook();
    // hasEnded would already be set by the first sign-in, so the wait is for the four outcomes of
    // both.
    Run([this] { return outcomes.size() == 4; });
    EXPECT_THAT(outcomes, ElementsAre("bind Default", "in Default", "bind Facebook", "in Facebook"));
}

TEST_F(AccountTest, TheSaveOfAnAccountArrivesWholeOrNotAtAll) {
    auto haveSave = [](int games) {
        // StoreRoot::Inst is used on the next line, so the store has to be created first.
        Store::StoreManager::Create();
        StoreRoot::Inst->Analyze.TotalCount = games;
        Logic::GameManager::StampVersions();
        CloudStoreDataManager::Create();
        CloudStoreManager::Create();
    };
    After(&AuthManager::LoginFacebook);
    haveSave(40);
    CloudStoreManager::Instance()->PostCurrentData();
    // The upload must have arrived before TakePhone destroys the managers that carry it out.
    Run([this] { return isStored; });

    TakePhone("second");
    After(&AuthManager::LoginFacebook);
    haveSave(10);
    // A download ends either with a failure in states or with a save to choose; an empty result
    // therefore means that no failure was reported.
    auto sync = [this] {
        states.clear();
        CloudStoreDataManager::Instance()->TrySyncStoreData(::Data::CloudStore::AuthUserType::Current);
        Run([this] { return !states.empty() || CloudStoreDataManager::Instance()->NeedChoose(); });
        return states;
    };
    // Half an answer counts as a broken connection, whereas a complete one with status 500 is an
    // HttpError.
    spoil = [](const std::string& whole) { return whole.substr(0, whole.size() / 2); };
    EXPECT_THAT(sync(), ElementsAre(EHttpState::NetworkError));
    spoil = [](const std::string& whole) { return LocalServer::Whole(whole, "500 Internal Server Error"); };
    EXPECT_THAT(sync(), ElementsAre(EHttpState::HttpError));
    // Neither failure has touched the local save.
    EXPECT_EQ(StoreRoot::Inst->Analyze.TotalCount, 10);

    spoil = [](const std::string& whole) {
        // The second is real time and fits into the 3 s or more that Run allows; a slow answer is
        // no failure.
        std::this_thread::sleep_for(std::chrono::seconds(1));
        return whole;
    };
    EXPECT_THAT(sync(), IsEmpty());
    ASSERT_TRUE(CloudStoreDataManager::Instance()->NeedChoose());
    // The save with 40 games from the first phone is offered, not simply put in place of the local
    // 10.
    EXPECT_EQ(CloudStoreDataManager::Instance()->ChooseData()->Analyze.TotalCount, 40);
}

TEST_F(AccountTest, WhomTheBackendHasForgottenSignsInAnewOnce) {
    for (auto [signIn, end] :
         {std::pair{&AuthManager::LoginDefault, "in Default"}, {&AuthManager::LoginFacebook, "in Facebook"}}) {
        TakePhone("first");
        After(signIn);
        CloudStoreDataManager::Create();
        auto sync = [this] {
            // The sign-in has to settle before the server folder is removed, or a late end of it
            // could be taken for the result of the download.
            Rest();
            outcomes.clear();
            // With its folder gone the backend knows none of its accounts any more.
            std::filesystem::remove_all(Folder() + "/server");
            CloudStoreDataManager::Instance()->TrySyncStoreData(::Data::CloudStore::AuthUserType::Current);
            Run([this] { return hasEnded || !states.empty(); });
            hasEnded = false;
        };
        std::string forgotten = Account();
        // The refused download leads to a new sign-in and a new account, which is not announced as
        // a change of account.
        sync();
        EXPECT_THAT(outcomes, Contains(end));
        EXPECT_THAT(outcomes, Not(Contains("another account")));
        EXPECT_THAT(Account(), Not(testing::AnyOf("", forgotten)));
        // Forgotten a second time, the player gets an error instead of yet another sign-in. states
        // is not cleared in between, so its single entry also shows that the first download
        // reported none.
        sync();
        EXPECT_THAT(std::exchange(states, {}), ElementsAre(EHttpState::CustomError));
    }
}

TEST_F(AccountTest, ANewTokenOpensTheSameAccount) {
    After(&AuthManager::LoginDefault);
    Rest();
    CloudStoreDataManager::Create();
    const auto& accounts = *AbstractAuthDataManager::Instance();
    auto& cloud = *CloudStoreDataManager::Instance();
    // Both directions must cope with a refused token: first the download, then the upload.
    for (bool isUpload : {false, true}) {
        const std::string refused = Account(), account = accounts.AccountOf(refused);
        // The backend files its entries under a hash of their name. Removing these two makes it
        // refuse the token while the account itself remains; the assertion fails if an entry was
        // not there.
        for (const std::string& entry : {"token:" + refused, "token of " + account})
            ASSERT_TRUE(std::filesystem::remove(Folder() + "/server/Accounts/" + Engine::Sha256(entry)));
        AuthManager::Instance()->LoginDefault();  // the next day
        Rest();
        isUpload ? cloud.PostStore({}, refused) : cloud.TrySyncStoreData(::Data::CloudStore::AuthUserType::Current);
        Run([this] { return hasEnded; });
        EXPECT_NE(Account(), refused);
        // The token is a new one, but it still belongs to the same account.
        EXPECT_EQ(accounts.AccountOf(Account()), account);
        Rest();
    }
}

TEST_F(AccountTest, ANetworkStaysBoundWhenItCannotBeReachedForANewToken) {
    After(&AuthManager::LoginFacebook);
    Rest();
    spoil = [](const std::string&) { return LocalServer::Whole("", "500 Internal Server Error"); };
    // Renew only says that a sign-in has begun; its failure arrives later as a message.
    EXPECT_TRUE(AuthManager::Instance()->Renew());
    Run([this] { return hasEnded; });
    EXPECT_THAT(outcomes, Contains("fail Facebook"));
    // The first restart still meets the server error, the second a working backend. LoginDefault
    // turns to Facebook both times, because a failure does not undo the binding.
    for (const char* end : {"fail Facebook", "in Facebook"}) {
        TakePhone("first");
        EXPECT_THAT(After(&AuthManager::LoginDefault), Contains(end));
        EXPECT_TRUE(AbstractAuthDataManager::Instance()->AlreadyLoginFacebook());
        spoil = nullptr;
    }
}

TEST_F(AccountTest, APhoneThatTellsNoIdSharesNoAccount) {
    // The call that should deliver the ids now does nothing, so the phone learns none.
    Device::Calls::AddClass("com.zandor.pelixlib.OrvikDevices.OrvikDeviceSDK")
        .On("generateDevicesId", [](Device::ObjectRef, std::string) {});
    EXPECT_THAT(After(&AuthManager::LoginDefault), ElementsAre("fail Default"));
    // One request goes out with its three ids empty. The sign-in must fail, since phones without
    // an id would otherwise look alike and end up in one account.
    EXPECT_THAT(server_.Heard(), ElementsAre(HasSubstr(R"("os_data":{"DEVICEID":"","IMSI":"","GAID":""})")));
}

TEST_F(AccountTest, ACallbackThatCannotUseAnAnswerHearsOfItAsUnreadable) {
    spoil = [](const std::string&) { return LocalServer::Whole(R"({"status":{"code":0},"data":{"authorization":"b"}})"); };
    Https::HttpClient::Get<SignInData>(
        Https::HttpClient::Address("store"), "me",
        [&](EHttpState state, int, const std::string& account, const std::optional<SignInData>& data, auto) {
            states.push_back(state);
            EXPECT_EQ(account, "me");
            // The exception makes the client call again, now with ContentError. That call brings
            // no data, or this line would throw a second time.
            if (data) throw std::runtime_error("of no use");
        },
        Https::HttpClient::AuthUserType::Last);
    Run([&] { return states.size() == 2; });
    EXPECT_THAT(states, ElementsAre(EHttpState::Success, EHttpState::ContentError));
    // There was a single request, so the second call came from the same answer. The account given
    // to Get is also what was sent as authorization.
    EXPECT_THAT(server_.Heard(), ElementsAre(HasSubstr("Authorization: me\r\n")));
}
