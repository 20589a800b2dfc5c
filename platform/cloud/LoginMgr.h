#pragma once

#include "core/utils/Singleton.h"
#include "platform/account/AuthRecords.h"

namespace Logic::CloudStore {

// Signs the player in when the game has been set up, and again on each new day that it stays open. It brings the
// save and the account's copy together after this and every later sign-in. A failure ends that until the next time,
// and the player is told nothing; a network that he does not get into, or leaves at its door, counts for nothing: he
// may try again.
class LoginMgr : public Utils::Singleton<LoginMgr> {
public:
    void Release();
    void Login();

    using ELoginType = Platform::Auth::Data::ELoginType;
    void OnLoginSuccess(ELoginType type, bool isLogin);

private:
    void OnLoginFail(ELoginType type) {
        if (type == ELoginType::Default) NotifyLoginResult();
    }
    void OnMergeFail(Platform::Auth::Data::EHttpState) { NotifyLoginResult(); }
    void OnCrossDay(int) { Login(); }
    void NotifyLoginResult();
};

}  // namespace Logic::CloudStore
