#include "platform/cloud/LoginMgr.h"

#include "core/message/Messager.h"
#include "core/utils/NetworkUtils.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"

using Data::CloudStore::AuthUserType;
using Data::CloudStore::CloudStoreDataManager;
using Message::MessageCmd;
using Message::Messager;

namespace Logic::CloudStore {

void LoginMgr::Release() {
    Messager::Remove(MessageCmd::OnCrossDay, this, &LoginMgr::OnCrossDay);
    NotifyLoginResult();
}

void LoginMgr::Login() {
    Release();
    Messager::Add(MessageCmd::OnCrossDay, this, &LoginMgr::OnCrossDay);
    if (!Utils::NetworkUtils::IsNetworkAvailable()) return;
    Messager::Add(MessageCmd::OnGetStoreFail, this, &LoginMgr::OnMergeFail);
    Messager::Add(MessageCmd::OnAuthLoginSuccess, this, &LoginMgr::OnLoginSuccess);
    Messager::Add(MessageCmd::OnAuthLoginFail, this, &LoginMgr::OnLoginFail);
    Platform::Auth::AuthManager::Instance()->LoginDefault();
}

void LoginMgr::NotifyLoginResult() {
    Messager::Remove(MessageCmd::OnGetStoreFail, this, &LoginMgr::OnMergeFail);
    Messager::Remove(MessageCmd::OnAuthLoginSuccess, this, &LoginMgr::OnLoginSuccess);
    Messager::Remove(MessageCmd::OnAuthLoginFail, this, &LoginMgr::OnLoginFail);
}

// The account of the device, which takes over when the player signs out, goes on with what he has.
void LoginMgr::OnLoginSuccess(ELoginType type, bool isLogin) {
    auto& cloud = *CloudStoreDataManager::Instance();
    if (type != ELoginType::Default || isLogin) return cloud.TrySyncStoreData(AuthUserType::Default);
    cloud.SetCurStoreId(Platform::Auth::Data::AbstractAuthDataManager::Instance()->GetAuthorizationId());
    CloudStoreManager::Instance()->PostCurrentData();
}

}  // namespace Logic::CloudStore
