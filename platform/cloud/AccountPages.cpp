/*
 * Runs three pages about the player's account: one to sign in, one that tells him the binding
 * succeeded, and one to delete the account. Buttons that need the network hand their work to a
 * NetworkCheck, which is reset when the page lets go of its events. The work itself goes to
 * CloudStoreManager, and the delete page learns by message how it ended. The first two pages also
 * forbid the bottom navigation while they are open, each for a reason of its own.
 */
#include "platform/cloud/AccountPages.h"

#include "analytics/AnalyzeMgr.h"
#include "core/locale/LocaleManager.h"
#include "core/message/Messager.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "ui/bindings/BindingSucceededUI.h"
#include "ui/bindings/DeleteAccountUI.h"
#include "ui/bindings/SaveProgressUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/GameNavigationBarDefine.h"

using Data::CloudStore::CloudStoreDataManager;
using Logic::CloudStore::CloudStoreManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Platform::Auth::Data::ELoginType;
using UI::Extension::ButtonExtension;
using UI::GameNavigation::BottomNavigationForbidReason;
using namespace Platform::Analyze;

namespace UI::CloudStore {

// --- Signing in

void SaveProgressPage::Init() {
    ui_ = Get<SaveProgressUI>();
    ui_->TitleText->Lang("541");
    ui_->SaveProgressTextText->Lang("542");
    ui_->FcTextText->Lang("566");
    ui_->IphoneTextText->Lang("537");
    ButtonExtension::AddListener(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
    // Ties one button to its check and its kind of account. The check is captured by reference,
    // which holds because both are members of this page; isIn is the question whether that account
    // is signed in already.
    auto signIn = [this](Engine::Button* button, NetworkCheck& check, ELoginType type,
                         bool (CloudStoreDataManager::*isIn)() const) {
        ButtonExtension::AddListener(button, [=, this, &check] {
            check.Run(*this, [=, this] {
                // Asked when the work runs and not when the button is set up, so it sees the state
                // of that moment. Who is signed in already only has the page closed.
                if (!(CloudStoreDataManager::Instance()->*isIn)()) CloudStoreManager::Instance()->ManuallySignUp(type);
                UIManager::Instance()->ClosePage(UIType);
            });
        });
    };
    signIn(ui_->FcBtnBtn, facebookCon_, ELoginType::Facebook, &CloudStoreDataManager::IsLoginInFacebook);
    signIn(ui_->IphoneBtnBtn, appleCon_, ELoginType::Apple, &CloudStoreDataManager::IsLoginInApple);
}

void SaveProgressPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // Who has signed in with Apple is not offered Facebook as well.
    ui_->FacebookGo->SetActive(!AbstractAuthDataManager::Instance()->AlreadyLoginApple());
    ui_->IphoneGo->SetActive(false);  // not on this phone
    Messager::Dispatch(MessageCmd::AddForbidNavigationReason, BottomNavigationForbidReason::SaveProcess);
}

// Who closes the page meanwhile has thought better of it.
void SaveProgressPage::RemoveEvent() {
    facebookCon_.Reset();
    appleCon_.Reset();
}

void SaveProgressPage::Clear() {
    GamePage::Clear();
    // Takes back the reason given in Prepare. The two must name the same one, or the navigation
    // would stay forbidden.
    Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, BottomNavigationForbidReason::SaveProcess);
}

void BindingSucceededPage::Init() {
    auto& ui = *Get<BindingSucceededUI>();
    ui.TitleText->Lang("544");
    ui.TipTextText->Lang("545");
    ButtonExtension::AddListener(ui.CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
}

void BindingSucceededPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // A different reason from that of the sign-in page, so that neither page lifts the ban of the
    // other.
    Messager::Dispatch(MessageCmd::AddForbidNavigationReason, BottomNavigationForbidReason::SaveBinding);
}

void BindingSucceededPage::Clear() {
    GamePage::Clear();
    Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, BottomNavigationForbidReason::SaveBinding);
}

// --- The end of an account

void DeleteAccountPage::Init() {
    ui_ = Get<DeleteAccountUI>();
    auto text = [](const char* key) { return Locale::LocaleManager::Translate(key); };
    // Three texts joined into one have no single key, so they are translated here and set as plain
    // text.
    ui_->RocketTextText->SetText(text("562") + "\n\n" + text("563") + "\n\n" + text("564"));
    ui_->TitleText->Lang("561");
    ui_->BtnTextText->Lang("561");
}

void DeleteAccountPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // Needed at each opening, because a deletion that succeeds closes the page with the loading
    // sign still on.
    ui_->LoadingGo->SetActive(false);
}

void DeleteAccountPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType, true); });
    events_.Click(ui_->DeleteAccountBtnBtn, [this] { check_.Run(*this, [this] { DeleteAccount(); }); });
    // The deletion ends in one of two messages. This one closes the page and the settings; the
    // other takes the loading sign away, so that the button can be used again.
    events_.Hear(MessageCmd::OnAuthDeleteAccount, [this](std::string) {
        UIManager::Instance()->ClosePage(UIType, true);
        UIManager::Instance()->ClosePage(UIType::Settings);
    });
    events_.Hear(MessageCmd::OnAuthDeleteAccountFail, [this](std::string) {
        ui_->LoadingGo->SetActive(false);
        Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
    });
}

void DeleteAccountPage::RemoveEvent() {
    events_.Release();
    // Drops a check that is still under way, so that closing the page doesn't lead to a deletion
    // later.
    check_.Reset();
}

void DeleteAccountPage::DeleteAccount() {
    const auto& accounts = *AbstractAuthDataManager::Instance();
    // Only a bound account is reported; one that is bound but not through Facebook counts as
    // Apple. The deletion below goes ahead either way.
    if (accounts.IsAnyBound()) {
        AnalyzeMgr::SendBtnClick(
            BtnClick::BtnNameEnum::BtnNameAccountdeleteBtn, BtnClick::SourceEnum::SourceAccountdeleteInfoDlg,
            accounts.AlreadyLoginFacebook() ? BtnClick::TimingEnum::TimingFacebook : BtnClick::TimingEnum::TimingApple);
    }
    // Shown before the call: were a failure reported from within it, the sign would otherwise go
    // up afterwards with nothing to take it down.
    ui_->LoadingGo->SetActive(true);
    CloudStoreManager::Instance()->DeleteAccountData();
}

}  // namespace UI::CloudStore
