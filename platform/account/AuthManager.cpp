#include "platform/account/AuthManager.h"

#include "analytics/AnalyzeMgr.h"
#include "platform/account/AbstractAndroidAuth.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"

namespace Platform::Auth {
namespace {

using ::UI::UIManager;
using ::UI::UIType;

// The player, who has asked for it, waits for an answer.
void DealLoginCallback(AuthResult result) {
    using Analyze::DlgShow;
    auto* pages = UIManager::Instance();
    if (!pages) return;
    if (result == AuthResult::Failed) return Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
    Analyze::AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameSuccessDlg, DlgShow::SourceEnum::SourceMainScr,
                                     DlgShow::TimingEnum::TimingAuto);
    pages->OpenPage(UIType::BindingSuccess);
    for (UIType page : {UIType::CloudStoreSaveProgress, UIType::Settings}) pages->ClosePage(page);
}

AbstractAndroidAuth& Auth() { return *AbstractAndroidAuth::Instance(); }

}  // namespace

void AuthManager::Init() {
    Data::AbstractAuthDataManager::Create();
    AbstractAndroidAuth::Create(DealLoginCallback);
}

void AuthManager::LoginDefault() { Auth().LoginDefault(); }
bool AuthManager::Renew() { return Auth().Renew(); }
void AuthManager::LoginFacebook() { Auth().LoginFacebook(); }
void AuthManager::LoginApple() { Auth().LoginApple(); }
void AuthManager::SignOutFacebook() { Auth().SignOutFacebook(); }
void AuthManager::SignOutApple() { Auth().SignOutApple(); }
void AuthManager::DeleteAccount() { Auth().DeleteAccount(); }

}  // namespace Platform::Auth
