/*
 * Shows the stored settings and hands each change to the handlers that keep it. Init fetches the
 * bindings that the other methods use through ui_ and starts the support library, Prepare fills in
 * the values, and AddEvent wires the controls until RemoveEvent lets them go. The number of unread
 * answers has two ways in, a direct question in Prepare and a message later, and both end in
 * ShowUnread.
 */
#include "platform/settings/SettingsPage.h"

#include <fmt/format.h>

#include "analytics/AnalyzeMgr.h"
#include "core/logic/VibrateManager.h"
#include "core/sound/SoundManager.h"
#include "device/Profile.h"
#include "engine/ui/Slider.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/push/PushMgr.h"
#include "platform/support/AIHelpMgr.h"
#include "progress/handler/SettingsHandler.h"
#include "progress/settings/SettingsDataManager.h"
#include "ui/bindings/SettingsUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/UIToggle.h"

using Handler::SettingsHandler;
using Logic::CloudStore::CloudStoreManager;
using Logic::FlyPfx::FlyPfxManager;
using Message::MessageCmd;
using Platform::AIHelp::AIHelpMgr;
using Platform::Auth::Data::AbstractAuthDataManager;
using Platform::Auth::Data::ELoginType;
using namespace Platform::Analyze;

namespace UI::Settings {
namespace {

constexpr int MostUnread = 99;  // that are counted

// It answers to a tap as the buttons beside it do.
void OnSwitch(Extension::UIToggle& toggle, std::function<void(bool isOn)> change) {
    // The toggle has one slot for this, so wiring it again replaces the old function instead of
    // adding a second. The function is moved into the lambda because it must outlive this call.
    toggle.ActionChange = [change = std::move(change)](bool isOn) {
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonClick);
        Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level1);
        change(isOn);
    };
}

}  // namespace

void SettingsPage::Init() {
    ui_ = Get<SettingsUI>();
    // Asked for at each Init, but Start leaves at once if the library was started before. Its
    // answer comes later, so the page must not expect it to be ready in Prepare.
    AIHelpMgr::Instance()->Start();
    ui_->TitleText->Lang("304");
    ui_->NotificationTextText->Lang("849");
    ui_->VibrationTextText->Lang("850");
    ui_->HelpCenterTextText->Lang("603");
    ui_->IphoneTextText->Lang("537");
    ui_->DeleteTextText->Lang("565");
    for (auto* on : {ui_->NotificationONTextText, ui_->VibrationONTextText}) on->Lang("3490");
    for (auto* off : {ui_->NotificationOFFTextText, ui_->VibrationOFFTextText}) off->Lang("3491");
}

void SettingsPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    auto& settings = *Data::Settings::SettingsDataManager::Instance();
    ui_->InfoTextText->SetText(
        fmt::format("v{}  {}", Device::Profile::Current().applicationVersion, Platform::AbTest::AbTestMgr::GetGroupId()));
    // Set silently, so that showing the stored volume does not pass for a move of the slider and
    // go back through the handlers bound in AddEvent.
    ui_->MusicSliderSlider->SetValueSilently(settings.MusicVolume());
    ui_->SoundSliderSlider->SetValueSilently(settings.SoundVolume());
    ui_->NotificationUIToggleUIToggle->SetOn(settings.IsNotify());
    ui_->VibrationUIToggleUIToggle->SetOn(settings.IsVibrate());
    ShowAccount();
    // Calls back before it returns, with 0 as long as the library is not ready. A count that comes
    // after that arrives as OnUnreadMessage.
    AIHelpMgr::Instance()->HasMissingReplay([this](int count) { ShowUnread(count); });
}

// Only the Facebook login is looked at: it picks the words on its button and decides whether
// deletion is offered. It is read once for each opening, which is enough because ChangeAccount
// closes the page.
void SettingsPage::ShowAccount() {
    bool isBound = AbstractAuthDataManager::Instance()->AlreadyLoginFacebook();
    ui_->IphoneBtnGo->SetActive(false);  // not on this phone
    ui_->FcTextText->Lang(isBound ? "538" : "566");
    ui_->DeleteBtnGo->SetActive(isBound);
}

void SettingsPage::AddEvent() {
    GamePage::AddEvent();
    events_.Click(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
    events_.Click(ui_->HelpCenterBtnBtn, [this] { OpenSupport(); });
    events_.Click(ui_->IphoneBgBtn, [this] { appleCon_.Run(*this, [this] { ChangeAccount(ELoginType::Apple); }); });
    // The tap only starts the network check; ChangeAccount runs from its callback. That is why
    // RemoveEvent has to reset the check as well as the listeners.
    events_.Click(ui_->FcBgBtn, [this] { facebookCon_.Run(*this, [this] { ChangeAccount(ELoginType::Facebook); }); });
    events_.Click(ui_->DeleteBgBtn, [this] { OpenDeletion(); });
    events_.On(*ui_->MusicSliderSlider, ui_->MusicSliderSlider->Changed,
               [](float volume) { SettingsHandler::DoChangeMusicVolume(volume, Sound::MusicIndex::MapBgm); });
    events_.On(*ui_->SoundSliderSlider, ui_->SoundSliderSlider->Changed,
               [](float volume) { SettingsHandler::DoChangeSoundVolume(volume); });
    // Notifications go through a method of the page, as they may need the permission question
    // first. Vibration needs none and goes straight to its handler.
    OnSwitch(*ui_->NotificationUIToggleUIToggle, [this](bool on) { SwitchNotification(on); });
    OnSwitch(*ui_->VibrationUIToggleUIToggle, SettingsHandler::DoSwitchVibrate);
    events_.Hear(MessageCmd::OnUnreadMessage, [this](int count) { ShowUnread(count); });
    events_.Hear(MessageCmd::SwitchNotifyIsFalse, [this] { ui_->NotificationUIToggleUIToggle->NotifyObject(false); });
}

// A check that still runs signs nobody in or out any more.
void SettingsPage::RemoveEvent() {
    // The two toggles are not among these events: their functions stay in place until the next
    // AddEvent writes over them.
    events_.Release();
    appleCon_.Reset();
    facebookCon_.Reset();
}

// Who wants them but has not allowed them yet is asked.
void SettingsPage::SwitchNotification(bool on) {
    // The page for permission gets no callbacks, as nothing here waits for the answer. The wish is
    // stored below whether or not that page opens, so a no there does not by itself undo the
    // switch. Turning notifications off never asks.
    if (on && Platform::Push::PushMgr::CanOpenGuide(false)) {
        UIManager::Instance()->OpenPage(UIType::PushPermission, {"settings", nullptr, nullptr, false});
        AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNamePushDlg, DlgShow::SourceEnum::SourceSettingDlg,
                                DlgShow::TimingEnum::TimingClick);
    }
    SettingsHandler::DoSwitchPush(on);
}

void SettingsPage::OpenSupport() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameHelpcenterBtn, BtnClick::SourceEnum::SourceSettingDlg,
                             BtnClick::TimingEnum::TimingVoid);
    // The same notice serves both failures, a missing network and a library that is not ready yet.
    auto fail = [] { FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); };
    AIHelpMgr::Instance()->Show(fail, fail);
}

// In, or out again.
void SettingsPage::ChangeAccount(ELoginType type) {
    const auto& accounts = *AbstractAuthDataManager::Instance();
    bool isApple = type == ELoginType::Apple;
    // Read before the cloud manager is called, since that call can change it. The report thus
    // names what the tap asked for: a sign-out if the account was bound, otherwise a sign-in.
    bool isBound = isApple ? accounts.AlreadyLoginApple() : accounts.AlreadyLoginFacebook();
    AnalyzeMgr::SendBtnClick(isBound ? BtnClick::BtnNameEnum::BtnNameSignoutBtn : BtnClick::BtnNameEnum::BtnNameSigninBtn,
                             BtnClick::SourceEnum::SourceSettingDlg,
                             isApple ? BtnClick::TimingEnum::TimingApple : BtnClick::TimingEnum::TimingFacebook);
    auto& cloud = *CloudStoreManager::Instance();
    // One call for both directions: the page does not tell the manager which of them is meant.
    isApple ? cloud.OnClickApple() : cloud.OnClickFacebook();
    UIManager::Instance()->ClosePage(UIType);
}

void SettingsPage::OpenDeletion() {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameAccountdeleteInfoDlg, DlgShow::SourceEnum::SourceSettingDlg,
                            DlgShow::TimingEnum::TimingClick);
    // Reported under Facebook because ShowAccount offers this button only while that account is
    // bound.
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameAccountdeleteBtn, BtnClick::SourceEnum::SourceSettingDlg,
                             BtnClick::TimingEnum::TimingFacebook);
    UIManager::Instance()->OpenPage(UIType::DeleteAccount);
}

void SettingsPage::ShowUnread(int count) {
    // With 0 the dot is hidden, though the text is still written. 99 is shown as it is, 100 and
    // more as "99+".
    ui_->SupportRedDotGo->SetActive(count > 0);
    ui_->UnReadMsgTextText->SetText(count > MostUnread ? fmt::format("{}+", MostUnread) : std::to_string(count));
}

}  // namespace UI::Settings
