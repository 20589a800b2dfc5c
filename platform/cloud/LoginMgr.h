#pragma once

#include <limits>

#include "core/utils/Singleton.h"
#include "platform/account/AuthRecords.h"
#include "platform/cloud/CloudStoreDefine.h"

namespace Logic::CloudStore {

// Signs the player in when the game has been set up, and again on each new day that it stays open. It brings the
// save and the account's copy together after this and every later sign-in. What fails is tried again a few minutes
// later, for a computer that wakes up has no network yet; the player is told nothing.
class LoginMgr : public Utils::Singleton<LoginMgr> {
public:
    void Release();
    void Login();

    using ELoginType = Platform::Auth::Data::ELoginType;
    void OnLoginSuccess(ELoginType type, bool isLogin);

private:
    void OnLoginFail(ELoginType) { NotifyLoginResult(); }
    void OnMergeFail(Platform::Auth::Data::EHttpState) { NotifyLoginResult(); }
    void OnPostStoreResult(Data::CloudStore::PostResultType result);
    void OnCrossDay(int) { Login(); }
    void OnUpdate();
    void NotifyLoginResult();  // it has failed

    double nextTry_ = std::numeric_limits<double>::infinity();  // game time
};

}  // namespace Logic::CloudStore
