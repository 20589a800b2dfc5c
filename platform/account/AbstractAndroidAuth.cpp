/*
 * Signs the player in as the device, through Facebook or Apple, and leads back to the device's
 * account on sign-out or deletion. Begin queues each road behind the one before it, and InTurn
 * runs it, catches a refusal and reports the result. A device or Facebook road gets a user from
 * the identity service, trades that user's token for an authorization from the backend and stores
 * it in AbstractAuthDataManager. Outcomes go out as messages, and for some requests also to the
 * callback.
 */
#include "platform/account/AbstractAndroidAuth.h"

#include <limits>
#include <memory>
#include <optional>
#include <sstream>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "device/Calls.h"
#include "device/services/Identity.h"
#include "engine/app/Application.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/HttpClient.h"
#include "platform/cloud/CloudStoreManager.h"

namespace Platform::Auth {
namespace {

using Analyze::AnalyzeMgr;
using Analyze::LoginReview;
using Data::AbstractAuthDataManager;
using Data::ELoginType;
using ::Device::IdentityService;
using ::Device::Outcome;
using ::Device::SocialNetwork;
using ::Device::UserRef;
using Engine::Clock;
using Https::HttpClient;
using Message::MessageCmd;
using Message::Messager;

constexpr const char* NodeName = "AbstractAndroidAuth";
constexpr const char* ProductName = "orbvolley";
const std::vector<std::string> FacebookPermissions = {"public_profile", "email"};

// In seconds of game time, which stands still while the phone asks the player something.
constexpr float DevicesIdPatience = 3.6f;
constexpr float ServicePatience = 15;

// A step that was not granted. It ends the whole sign-in.
struct Refused {
    // A cancelled step is reported as a message, but the callback of the road does not hear of it.
    bool isCancelled = false;
};

AbstractAuthDataManager& Accounts() { return *AbstractAuthDataManager::Instance(); }

// --- answers

// What a service says a while later. Whoever asked may have given up by then.
template <class T>
struct Answer {
    std::optional<Outcome> outcome;
    T value{};
    // Without a limit of its own, Over waits until an outcome is there.
    double givenUpAt = std::numeric_limits<double>::infinity();

    const T& Get() const {
        // An answer that never came has no outcome, which differs from Done as well: running out
        // of time throws a Refused that is not cancelled.
        if (outcome != Outcome::Done) throw Refused{outcome == Outcome::Cancelled};
        return value;
    }
};
template <class T>
using AnswerRef = std::shared_ptr<Answer<T>>;

template <class T>
AnswerRef<T> WaitFor(float patience) {
    auto answer = std::make_shared<Answer<T>>();
    answer->givenUpAt = Clock::Time() + patience;
    return answer;
}

template <class T>
Engine::Until Over(const AnswerRef<T>& answer) {
    // Holds a plain pointer, so whoever waits must keep its AnswerRef until the wait is over. The
    // routines here keep it in a local variable.
    return Engine::Until([answer = answer.get()] { return answer->outcome || Clock::HasReached(answer->givenUpAt); });
}

// The identity service answers on threads of its own.
template <class T>
auto FromService(AnswerRef<T> answer) {
    return [answer](Outcome outcome, const T& value) {
        // Moves the result to the application's own queue, so that the routines don't read it
        // while a service thread writes. The value is copied, as the reference need not outlive
        // the call, and the shared answer still exists if the asker has given up.
        Engine::Application::Post([=] {
            answer->outcome = outcome;
            answer->value = value;
        });
    };
}

template <class T, class Request>
AnswerRef<T> AskBackend(std::string_view path, const Request& request) {
    auto answer = std::make_shared<Answer<T>>();  // the client itself gives up in time
    HttpClient::Post<T>(HttpClient::Address(path), HttpClient::ObjectToBytes(request),
                        [answer](Data::EHttpState state, int, const std::optional<T>& data) {
                            // A success without readable data counts as failed, so Get does not
                            // hand out an empty value as if it were an answer.
                            answer->outcome = state == Data::EHttpState::Success && data ? Outcome::Done : Outcome::Failed;
                            if (data) answer->value = *data;
                        });
    return answer;
}

IdentityService& Identity() {
    if (auto* service = IdentityService::Instance()) return *service;
    Log::D::Error("firebase auth is null");
    throw Refused();
}

Data::AndroidDeviceData SplitDevicesId(const std::string& text) {
    std::istringstream fields(text);
    Data::AndroidDeviceData ids;
    // "a/b/c" gives DEVICEID a, IMSI b and GAID c. "a//c" leaves IMSI empty, and fields missing at
    // the end stay empty, too.
    for (std::string* id : {&ids.DEVICEID, &ids.IMSI, &ids.GAID}) std::getline(fields, *id, '/');
    return ids;
}

void Report(ELoginType type, LoginReview::LoginStateEnum state) {
    // Signing in as the device is no choice of the player's and is not counted.
    if (type == ELoginType::Default) return;
    using Network = LoginReview::PlatformEnum;
    AnalyzeMgr::SendLoginState(state, type == ELoginType::Apple ? Network::PlatformApple : Network::PlatformFacebook);
}

}  // namespace

// --- what the game asks for

void AbstractAndroidAuth::Create(Callback callback) {
    // Calling it again only replaces the callback. Roads already begun keep the copy that they
    // were given.
    if (!Instance()) {
        Engine::Node* node = Engine::Node::Create(NodeName);
        Engine::Scene::KeepOnLoad(*node);
        ComponentSingleton::Create(*node);
    }
    Instance()->callback_ = std::move(callback);
}

AbstractAndroidAuth::AbstractAndroidAuth() {
    // The answer to GenerateDevicesId. It just stores the text, and LoginFirebase sees it in its
    // wait.
    Takes("OnGenerateDevicesId", [this](const std::string& ids) { devicesId_ = ids; });
}

void AbstractAndroidAuth::LoginDefault() {
    hasRenewed_ = false;
    SignInAsBefore();
}

// Takes the shortest way that is left: a stored authorization counts as success at once, a bound
// Facebook account is linked anew, and otherwise the device signs in. These roads get no callback,
// so their outcome shows in the messages alone.
void AbstractAndroidAuth::SignInAsBefore() {
    Accounts().CurLoginType = ELoginType::Default;
    if (!Accounts().GetAuthorizationId().empty()) return LoginSuccess(ELoginType::Default, true);
    if (Accounts().AlreadyLoginFacebook()) {  // the backend has refused the token
        if (SocialNetwork::Instance().IsLoggedIn()) return Begin(ELoginType::Facebook, BindFacebook(), {});
        // The network no longer knows the player, so the binding is dropped and the device's
        // account takes over.
        Accounts().SetFacebookUserId("");
    }
    Begin(ELoginType::Default, SignInDevice(), {});
}

// True means that a sign-in is under way or has been started, false that the one attempt since
// LoginDefault is used up. This keeps a backend that refuses every new authorization from causing
// endless sign-ins.
bool AbstractAndroidAuth::Renew() {
    if (underWay_.IsRunning()) return true;  // a new one is on its way
    if (std::exchange(hasRenewed_, true)) return false;
    // With the old authorization still stored, SignInAsBefore would report success without asking
    // anybody.
    Accounts().ForgetAuthorizationId();
    SignInAsBefore();
    return true;
}

void AbstractAndroidAuth::LoginFacebook() {
    if (facebook_.IsRunning()) return;  // its outcome answers a second tap, too
    Begin(ELoginType::Facebook, SignInFacebook(), callback_);
    // After Begin, which puts the new routine into underWay_.
    facebook_ = underWay_;
}

void AbstractAndroidAuth::LoginApple() {
    Accounts().CurLoginType = ELoginType::Apple;
    LoginSuccess(ELoginType::Apple, true);
}

void AbstractAndroidAuth::SignOutFacebook() {
    SocialNetwork::Instance().LogOut();
    SignOut(ELoginType::Facebook);
}

void AbstractAndroidAuth::SignOut(ELoginType type) {
    // The callback hears only of a failure. A completed sign-out is told by the OnAuthSignOut
    // message.
    Begin(ELoginType::Default, SignOutCheckAccount(type), [callback = callback_](AuthResult result) {
        if (result == AuthResult::Failed) callback(result);
    });
}

void AbstractAndroidAuth::DeleteAccount() { Begin(ELoginType::Default, Unbind(), {}); }

// The name tells the library which node to send its answer to, so it must be the one that Create
// gives the node.
void AbstractAndroidAuth::GenerateDevicesId() {
    auto application = ::Device::CurrentActivity()->Call<::Device::ObjectRef>("getApplication");
    ::Device::Call("com.zandor.pelixlib.OrvikDevices.OrvikDeviceSDK", "generateDevicesId", application, NodeName);
}

// --- one after another

void AbstractAndroidAuth::Begin(ELoginType type, Engine::Routine road, Callback callback) {
    // The old handle is passed on before the new one replaces it, which makes a chain: with A
    // running, B waits for A, and a C begun next waits for B.
    underWay_ = StartRoutine(InTurn(underWay_, type, std::move(road), std::move(callback)));
}

// Begins in a later frame, so that no outcome comes inside the call that asked for it.
Engine::Routine AbstractAndroidAuth::InTurn(Engine::RoutineHandle before, ELoginType type, Engine::Routine road,
                                            Callback callback) {
    co_await Engine::Until([&] { return !before.IsRunning(); });
    // Set when the turn has come, because the road before may have been of another type.
    Accounts().CurLoginType = type;
    AuthResult result = AuthResult::Done;
    try {
        // A Refused thrown in a nested step passes through the awaiting routines and ends up in
        // the catch below.
        co_await StartRoutine(std::move(road));
    } catch (const Refused& refused) {
        LoginFail(type, refused.isCancelled);
        if (refused.isCancelled) co_return;
        result = AuthResult::Failed;
    }
    if (callback) callback(result);
}

// --- the roads

Engine::Routine AbstractAndroidAuth::SignInDevice() {
    co_await StartRoutine(LoginFirebase());
    co_await StartRoutine(SignInFirebaseToServer(ELoginType::Default));
}

Engine::Routine AbstractAndroidAuth::SignInFacebook() {
    SocialNetwork& network = SocialNetwork::Instance();
    if (!network.IsInitialised()) throw Refused();
    auto login = WaitFor<std::string>(ServicePatience);
    network.LogIn(FacebookPermissions, [login](const SocialNetwork::LogInResult& result) {
        // An error is not turned into a failure here. Its text is kept as the value, and whether
        // the network is logged in decides afterwards.
        login->outcome = result.wasCancelled ? Outcome::Cancelled : Outcome::Done;
        login->value = result.error;
    });
    co_await Over(login);
    const std::string& error = login->Get();
    if (!network.IsLoggedIn()) {
        Log::D::Error("facebook login error: {0}", error);
        throw Refused();
    }
    co_await StartRoutine(BindFacebook());
}

Engine::Routine AbstractAndroidAuth::BindFacebook() {
    Messager::Dispatch(MessageCmd::OnBindTessary, ELoginType::Facebook);
    // Linking needs a present user to add the network to, so the device's user is signed in first
    // if there is none.
    if (!Identity().CurrentUser()) co_await StartRoutine(LoginFirebase());
    if (!SocialNetwork::Instance().IsLoggedIn()) throw Refused{true};  // the player has signed out meanwhile
    co_await StartRoutine(LinkWithCredential(SocialNetwork::CredentialOf(SocialNetwork::Instance().AccessToken())));
    co_await StartRoutine(SignInFirebaseToServer(ELoginType::Facebook));
}

// Back to the account of the device, which is signed in to anew if it never was.
Engine::Routine AbstractAndroidAuth::SignOutCheckAccount(ELoginType type) {
    AbstractAuthDataManager& accounts = Accounts();
    if (type == ELoginType::Facebook ? accounts.AlreadyLoginApple() : accounts.AlreadyLoginFacebook()) co_return;
    // SignInFirebaseToServer has stored it when the device signed in, so the way back usually
    // needs no network.
    std::string devices = accounts.GetCustomAuthorizationId();
    if (devices.empty()) {
        co_await StartRoutine(SignInDevice());
    } else {
        accounts.SetAuthorizationIdInfo(devices);
        LoginSuccess(ELoginType::Default, false);
    }
    // Reached only once the device's account is back. If SignInDevice is refused, the exception
    // skips these lines, the stored id stays and no OnAuthSignOut goes out.
    type == ELoginType::Facebook ? accounts.SetFacebookUserId("") : accounts.SetAppleUserId("");
    Messager::Dispatch(MessageCmd::OnAuthSignOut, type);
}

Engine::Routine AbstractAndroidAuth::Unbind() {
    AbstractAuthDataManager& accounts = Accounts();
    // Read first, because the last step replaces it while the messages and the save need the old
    // one.
    std::string authorization = accounts.GetAuthorizationId();
    if (!accounts.AlreadyLoginFacebook() && !accounts.AlreadyLoginApple()) {
        Messager::Dispatch(MessageCmd::OnAuthDeleteAccountFail, authorization);
        co_return;
    }
    ELoginType type = accounts.AlreadyLoginFacebook() ? ELoginType::Facebook : ELoginType::Apple;
    // The new save is on the disk before the account is let go: if the game ends in between, the next start goes on here.
    Messager::Dispatch(MessageCmd::OnAuthDeleteAccount, authorization);
    Logic::CloudStore::CloudStoreManager::Instance()->DoDeleteAccountSuccess(authorization, type);
    if (type == ELoginType::Facebook) {
        SocialNetwork::Instance().LogOut();
        accounts.SetFacebookUserId("");
    } else {
        accounts.SetAppleUserId("");
    }
    accounts.SetAuthorizationIdInfo(accounts.GetCustomAuthorizationId());  // the game may end before the way back does
}

// --- their parts

// Makes the device's own user the present one of the identity service.
Engine::Routine AbstractAndroidAuth::LoginFirebase() {
    if (devicesId_.empty()) devicesId_ = Accounts().GetAndroidDevicesId();
    if (devicesId_.empty()) {
        GenerateDevicesId();
        double givenUpAt = Clock::Time() + DevicesIdPatience;
        // Running out of time does not end the sign-in: the request below then goes out with empty
        // ids.
        co_await Engine::Until([&] { return !devicesId_.empty() || Clock::HasReached(givenUpAt); });
        if (devicesId_.empty()) Log::D::Error("AbstractAndroidAuth GenerateDevicesId 异步调用超时...");
    }
    auto custom = AskBackend<Data::SignInCustomData>(
        "sign_in/custom", Data::PostAndroidSignInCustomData{::Data::CloudStore::CloudStoreDefine::Platform, ProductName,
                                                            SplitDevicesId(devicesId_)});
    co_await Over(custom);
    const std::string& token = custom->Get().custom_token;
    Messager::Dispatch(MessageCmd::OnBindTessary, ELoginType::Default);
    auto user = WaitFor<UserRef>(ServicePatience);
    Identity().SignInWithToken(token, FromService(user));
    co_await Over(user);
    // The user itself is not needed here. Get is called to throw if the service refused or kept
    // silent; SignInFirebaseToServer later asks for the current user.
    user->Get();
}

// Adds the network to the present user, or changes to the user that it belongs to already.
Engine::Routine AbstractAndroidAuth::LinkWithCredential(std::string credential) {
    auto linked = WaitFor<UserRef>(ServicePatience);
    Identity().LinkCredential(credential, FromService(linked));
    co_await Over(linked);
    if (linked->outcome == Outcome::Done) co_return;
    if (linked->outcome == Outcome::Cancelled) throw Refused{true};
    auto owner = WaitFor<UserRef>(ServicePatience);
    Identity().SignInWithCredential(credential, FromService(owner));
    co_await Over(owner);
    owner->Get();
}

Engine::Routine AbstractAndroidAuth::SignInFirebaseToServer(ELoginType type) {
    UserRef user = Identity().CurrentUser();
    if (!user) throw Refused();
    auto idToken = WaitFor<std::string>(ServicePatience);
    Identity().RequestIdToken(*user, FromService(idToken));
    co_await Over(idToken);
    auto answer = AskBackend<Data::SignInData>("sign_in", Data::PostSignInData{idToken->Get(), ProductName});
    co_await Over(answer);
    const Data::SignInData& account = answer->Get();
    // The backend may answer with success and still give no authorization, which would be stored
    // as if the player were signed in.
    if (account.authorization.empty()) throw Refused();
    Accounts().SetAccountOf(account.authorization, user->account);
    std::string timestamp = std::to_string(account.timestamp);
    Accounts().SetAuthorizationIdInfo(account.authorization, timestamp);
    // The device's own authorization is kept a second time, as the one that SignOutCheckAccount
    // and Unbind return to.
    if (type == ELoginType::Default) Accounts().SetCustomAuthorizationId(account.authorization, timestamp);
    if (type == ELoginType::Facebook) Accounts().SetFacebookUserId(SocialNetwork::Instance().AccessToken());
    Report(type, LoginReview::LoginStateEnum::LoginState1);
    // Comes after everything is stored, so that whoever gets the message finds the new
    // authorization.
    LoginSuccess(type, true);
}

// --- outcomes

// `isLogin`: not only back to the account of the device.
void AbstractAndroidAuth::LoginSuccess(ELoginType type, bool isLogin) {
    Messager::Dispatch(MessageCmd::OnAuthLoginSuccess, type, isLogin);
    AnalyzeMgr::SendAuthInfo();
    if (Accounts().IsAccountNumberChange()) Messager::Dispatch(MessageCmd::OnAccountNumberChange);
}

void AbstractAndroidAuth::LoginFail(ELoginType type, bool isCancelled) {
    using State = LoginReview::LoginStateEnum;
    // A cancelled sign-in is counted as LoginState0, a failed one as LoginState2; success is
    // LoginState1.
    Report(type, isCancelled ? State::LoginState0 : State::LoginState2);
    // Whose account is bound has only lost its token: the next start tries again.
    if (type == ELoginType::Facebook && !Accounts().AlreadyLoginFacebook()) SocialNetwork::Instance().LogOut();
    Messager::Dispatch(MessageCmd::OnAuthLoginFail, type);
}

}  // namespace Platform::Auth
