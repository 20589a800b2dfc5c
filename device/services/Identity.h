#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

// Who the player is to services outside the maker's own: the hosted identity
// service and the social network. Accounts outlive the game.
namespace Device {

enum class Outcome { Done, Cancelled, Failed };

struct User {
    std::string account;
};
using UserRef = std::shared_ptr<const User>;

// Every callback comes on a thread of the service.
class IdentityService {
public:
    static IdentityService* Instance();  // may be missing
    virtual ~IdentityService() = default;

    using SignedIn = std::function<void(Outcome, const UserRef&)>;
    virtual UserRef CurrentUser() const = 0;  // none before the first sign-in
    virtual void SignInWithToken(const std::string& customToken, SignedIn then) = 0;
    virtual void SignInWithCredential(const std::string& credential, SignedIn then) = 0;
    // Fails when the credential belongs to another user already, and when this one has another of the same network.
    virtual void LinkCredential(const std::string& credential, SignedIn then) = 0;
    virtual void RequestIdToken(const User& user, std::function<void(Outcome, const std::string& token)> then) = 0;
};

// Callbacks come on the main thread.
class SocialNetwork {
public:
    struct LogInResult {
        bool wasCancelled = false;
        std::string error;
    };

    static SocialNetwork& Instance();
    virtual ~SocialNetwork() = default;

    virtual bool IsInitialised() const = 0;
    virtual void Initialise(std::function<void()> then) = 0;
    virtual void ActivateApp() = 0;
    virtual void LogEvent(const std::string& name) = 0;

    virtual bool IsLoggedIn() const = 0;
    virtual std::string AccessToken() const = 0;  // empty when nobody is logged in
    virtual void LogIn(const std::vector<std::string>& permissions, std::function<void(const LogInResult&)> then) = 0;
    virtual void LogOut() = 0;
    static std::string CredentialOf(const std::string& accessToken) { return "social:" + accessToken; }
};

}  // namespace Device
