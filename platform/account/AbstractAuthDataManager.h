#pragma once

#include <string>

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "platform/account/AuthRecords.h"

namespace Platform::Auth::Data {

// What is known of the player's accounts from one run to the next: the access token of the present one,
// that of the one before, and which social network is bound. It lies in the preferences, not in the save,
// so a save that is replaced or deleted changes nothing here. Tokens are encrypted there, and belong in no log.
class AbstractAuthDataManager : public Utils::Singleton<AbstractAuthDataManager> {
public:
    void Init();

    ELoginType CurLoginType = ELoginType::Default;  // the sign-in under way, or the last one

    std::string GetAuthorizationId() const;  // the present access token; empty before the first sign-in
    const std::string& OldAuthorizationId() const { return oldAuthorizationId_; }  // that of the account before
    void SetAuthorizationIdInfo(const std::string& idInfo);                        // a token, "|" and the time it is from
    void SetAuthorizationIdInfo(const std::string& id, const std::string& timestamp);
    void ForgetAuthorizationId();        // it opens nothing any more
    bool IsAccountNumberChange() const;  // whether the last token that was set is another account's

    // An account may have had several access tokens. This names it, whichever is given; a token of which
    // nothing is known stands for itself.
    std::string AccountOf(const std::string& id) const { return accounts_.Get(id, id); }
    void SetAccountOf(const std::string& id, const std::string& account);

    // The account that belongs to the device alone. Only the first one ever is kept.
    std::string GetCustomAuthorizationId() const;
    void SetCustomAuthorizationId(const std::string& id, const std::string& timestamp);

    bool AlreadyLoginFacebook() const { return !facebookUserId_.empty(); }
    bool AlreadyLoginApple() const { return !appleUserId_.empty(); }
    bool IsAnyBound() const { return AlreadyLoginFacebook() || AlreadyLoginApple(); }
    void SetFacebookUserId(const std::string& id);  // empty: not bound
    void SetAppleUserId(const std::string& id);

    std::string GetAndroidDevicesId() const;

private:
    std::string oldAuthorizationId_, authorizationIdInfo_;
    Engine::OrderedMap<std::string, std::string> accounts_;  // by access token
    std::string appleUserId_, facebookUserId_;
    bool accountNumberChange_ = false;
};

}  // namespace Platform::Auth::Data
