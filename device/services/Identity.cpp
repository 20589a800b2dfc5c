/*
 * Plays the identity service and the social network out of the remembered state in Memory. Every
 * sign-in and link ends in End, which stores the account and reports the user, while the social
 * login asks the player in a dialog and stores its token through Remember. Both save Memory as
 * soon as they change it. Identity results go out through LaterElsewhere, since its callers expect
 * them on another thread.
 */
#include "device/services/Identity.h"

#include "device/Dialogs.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/services/Accounts.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"

namespace Device {
namespace {

constexpr float ServiceDelay = 0.1f;

class IdentityStandIn final : public IdentityService {
public:
    UserRef CurrentUser() const override {
        // The name is checked at each call, so one that IsAccount rejects counts as nobody signed
        // in.
        const std::string& account = Memory::Get().identityUser;
        return IsAccount(account) ? std::make_shared<User>(User{account}) : nullptr;
    }

    // The custom token of the backend is the name of the account.
    void SignInWithToken(const std::string& token, SignedIn then) override {
        // The empty name is how End is told of a failure.
        End(IsAccount(token) ? token : "", std::move(then));
    }
    void SignInWithCredential(const std::string& credential, SignedIn then) override {
        End(AccountOf(credential), std::move(then));
    }

    void LinkCredential(const std::string& credential, SignedIn then) override {
        UserRef user = CurrentUser();
        // Without a user LinkAccount is not called at all. On success End stores the same account
        // once more.
        End(user && LinkAccount(credential, user->account) ? user->account : "", std::move(then));
    }

    void RequestIdToken(const User& user, std::function<void(Outcome, const std::string&)> then) override {
        // The account name doubles as the id token, which the backend's SignIn checks. It is
        // copied because the caller's User may be gone when the delay ends.
        LaterElsewhere(ServiceDelay, [account = user.account, then = std::move(then)] { then(Outcome::Done, account); });
    }

private:
    void End(const std::string& account, SignedIn then) {
        // A failure returns before Memory is touched, so whoever was signed in stays so.
        if (account.empty()) return LaterElsewhere(ServiceDelay, [then = std::move(then)] { then(Outcome::Failed, nullptr); });
        Memory::Get().identityUser = account;
        Memory::Save();
        // CurrentUser reads the name stored just above. The user is fixed now, so another sign-in
        // during the delay does not change what this callback gets.
        LaterElsewhere(ServiceDelay, [user = CurrentUser(), then = std::move(then)] { then(Outcome::Done, user); });
    }
};

class SocialStandIn final : public SocialNetwork {
public:
    bool IsInitialised() const override { return isInitialised_; }
    void Initialise(std::function<void()> then) override {
        Later(ServiceDelay, [this, then = std::move(then)] {
            // Set before the callback, which may ask IsInitialised at once.
            isInitialised_ = true;
            then();
        });
    }
    void ActivateApp() override { Engine::LogInfo("Social network: the game was opened"); }
    void LogEvent(const std::string& name) override { Engine::LogInfo("Social network: {}", name); }

    bool IsLoggedIn() const override { return !AccessToken().empty(); }
    std::string AccessToken() const override { return Memory::Get().socialToken; }

    void LogIn(const std::vector<std::string>&, std::function<void(const LogInResult&)> then) override {
        Dialog dialog{
            "24", "3908", {{"accept", Engine::FormatText(Say("3909"), {Profile::Current().socialUser})}, {"cancel", "20"}}};
        Ask(dialog, Profile::Current().socialLogin, [then = std::move(then)](const std::string& outcome) {
            // The user's name serves as the token, so the same user yields the same credential at
            // each login. It is stored first, so that the callback can already read AccessToken.
            if (outcome == "accept") Remember(Profile::Current().socialUser);
            then({outcome == "cancel", outcome == "fail" ? "the network does not answer" : ""});
        });
    }
    // Logging out stores an empty token, which is what IsLoggedIn tests for.
    void LogOut() override { Remember(""); }

private:
    static void Remember(const std::string& token) {
        Memory::Get().socialToken = token;
        Memory::Save();
    }
    bool isInitialised_ = false;
};

}  // namespace

IdentityService* IdentityService::Instance() {
    static IdentityStandIn service;
    return &service;
}

SocialNetwork& SocialNetwork::Instance() {
    static SocialStandIn network;
    return network;
}

}  // namespace Device
