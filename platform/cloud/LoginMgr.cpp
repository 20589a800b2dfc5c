/*
 * Runs the sign-in by messages: Login subscribes the handlers and starts the default sign-in, and
 * what comes of it arrives as a message. Each failure, a missing network included, ends in
 * NotifyLoginResult, which does no more than set nextTry_. OnUpdate holds that time against the
 * game clock and starts Login over. A successful sign-in goes on to the cloud save managers.
 */
#include "platform/cloud/LoginMgr.h"

#include "core/message/Messager.h"
#include "core/utils/NetworkUtils.h"
#include "engine/time/Clock.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"

using Data::CloudStore::AuthUserType;
using Data::CloudStore::CloudStoreDataManager;
using Data::CloudStore::PostResultType;
using Message::MessageCmd;
using Message::Messager;

namespace Logic::CloudStore {

void LoginMgr::Release() {
    Messager::Remove(MessageCmd::OnUpdate, this, &LoginMgr::OnUpdate);
    Messager::Remove(MessageCmd::OnCrossDay, this, &LoginMgr::OnCrossDay);
    Messager::Remove(MessageCmd::OnGetStoreFail, this, &LoginMgr::OnMergeFail);
    Messager::Remove(MessageCmd::OnPostStoreResult, this, &LoginMgr::OnPostStoreResult);
    Messager::Remove(MessageCmd::OnAuthLoginSuccess, this, &LoginMgr::OnLoginSuccess);
    Messager::Remove(MessageCmd::OnAuthLoginFail, this, &LoginMgr::OnLoginFail);
}

void LoginMgr::Login() {
    // Login runs again at a retry and on a new day, so the subscriptions of the run before go
    // first.
    Release();
    Messager::Add(MessageCmd::OnUpdate, this, &LoginMgr::OnUpdate);
    Messager::Add(MessageCmd::OnCrossDay, this, &LoginMgr::OnCrossDay);
    Messager::Add(MessageCmd::OnGetStoreFail, this, &LoginMgr::OnMergeFail);
    Messager::Add(MessageCmd::OnPostStoreResult, this, &LoginMgr::OnPostStoreResult);
    Messager::Add(MessageCmd::OnAuthLoginSuccess, this, &LoginMgr::OnLoginSuccess);
    Messager::Add(MessageCmd::OnAuthLoginFail, this, &LoginMgr::OnLoginFail);
    // Infinity is never reached, so no retry starts during this attempt unless a failure sets a
    // new time.
    nextTry_ = std::numeric_limits<double>::infinity();
    if (!Utils::NetworkUtils::IsNetworkAvailable()) return NotifyLoginResult();
    Platform::Auth::AuthManager::Instance()->LoginDefault();
}

void LoginMgr::NotifyLoginResult() {
    constexpr double Pause = 300;  // seconds
    // A failure at game time 1000 sets 1300; another at 1100 moves it to 1400.
    nextTry_ = Engine::Clock::Time() + Pause;
}

void LoginMgr::OnUpdate() {
    if (Engine::Clock::HasReached(nextTry_)) Login();
}

void LoginMgr::OnPostStoreResult(PostResultType result) {
    if (result != PostResultType::Success) NotifyLoginResult();
}

// The account of the device, which takes over when the player signs out, goes on with what he has.
void LoginMgr::OnLoginSuccess(ELoginType type, bool isLogin) {
    auto& cloud = *CloudStoreDataManager::Instance();
    // Only the default account with isLogin false gets past this line.
    if (type != ELoginType::Default || isLogin) return cloud.TrySyncStoreData(AuthUserType::Current);
    cloud.SetCurStoreId(Platform::Auth::Data::AbstractAuthDataManager::Instance()->GetAuthorizationId());
    CloudStoreManager::Instance()->PostCurrentData();
}

}  // namespace Logic::CloudStore
