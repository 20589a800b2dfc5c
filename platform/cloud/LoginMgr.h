#pragma once

#include "core/utils/Singleton.h"
#include "platform/account/AuthRecords.h"

namespace Logic::CloudStore {

// Signs the player in when the game has been set up, and brings the save and the account's copy together
// after this and every later sign-in. The first failure ends that until the next start; the player is told nothing.
class LoginMgr : public Utils::Singleton<LoginMgr> {
public:
    void Release() { NotifyLoginResult(); }
    void Login();

private:
    using ELoginType = Platform::Auth::Data::ELoginType;
    void OnLoginSuccess(ELoginType type, bool isLogin);
    void OnLoginFail(ELoginType) { NotifyLoginResult(); }
    void OnMergeFail(Platform::Auth::Data::EHttpState) { NotifyLoginResult(); }
    void NotifyLoginResult();
};

}  // namespace Logic::CloudStore
