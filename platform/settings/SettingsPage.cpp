#include "platform/settings/SettingsPage.h"

#include <fmt/format.h>

#include "analytics/AnalyzeMgr.h"
#include "core/sound/SoundIndex.h"
#include "device/Profile.h"
#include "engine/ui/Slider.h"
#include "platform/abtest/AbTestMgr.h"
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
using Logic::FlyPfx::FlyPfxManager;
using Message::MessageCmd;
using Platform::AIHelp::AIHelpMgr;
using namespace Platform::Analyze;

namespace UI::Settings {
namespace {

constexpr int MostUnread = 99;  // that are counted

}  // namespace

void SettingsPage::Init() {
    ui_ = Get<SettingsUI>();
    AIHelpMgr::Instance()->Start();
    ui_->TitleText->Lang("304");
    ui_->NotificationTextText->Lang("849");
    ui_->VibrationTextText->Lang("850");
    ui_->HelpCenterTextText->Lang("603");
    for (auto* on : {ui_->NotificationONTextText, ui_->VibrationONTextText}) on->Lang("3490");
    for (auto* off : {ui_->NotificationOFFTextText, ui_->VibrationOFFTextText}) off->Lang("3491");
}

void SettingsPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    auto& settings = *Data::Settings::SettingsDataManager::Instance();
    ui_->InfoTextText->SetText(
        fmt::format("v{}  {}", Device::Profile::Current().applicationVersion, Platform::AbTest::AbTestMgr::GetGroupId()));
    ui_->MusicSliderSlider->SetValueSilently(settings.MusicVolume());
    ui_->SoundSliderSlider->SetValueSilently(settings.SoundVolume());
    ui_->NotificationUIToggleUIToggle->SetOn(settings.IsNotify());
    ui_->VibrationUIToggleUIToggle->SetOn(settings.IsVibrate());
    AIHelpMgr::Instance()->HasMissingReplay([this](int count) { ShowUnread(count); });
}

void SettingsPage::AddEvent() {
    GamePage::AddEvent();
    events_.Click(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
    events_.Click(ui_->HelpCenterBtnBtn, [this] { OpenSupport(); });
    events_.On(*ui_->MusicSliderSlider, ui_->MusicSliderSlider->Changed,
               [](float volume) { SettingsHandler::DoChangeMusicVolume(volume, Sound::MusicIndex::MapBgm); });
    events_.On(*ui_->SoundSliderSlider, ui_->SoundSliderSlider->Changed,
               [](float volume) { SettingsHandler::DoChangeSoundVolume(volume); });
    ui_->NotificationUIToggleUIToggle->ActionChange = [this](bool on) { SwitchNotification(on); };
    ui_->VibrationUIToggleUIToggle->ActionChange = SettingsHandler::DoSwitchVibrate;
    events_.Hear(MessageCmd::OnUnreadMessage, [this](int count) { ShowUnread(count); });
    events_.Hear(MessageCmd::SwitchNotifyIsFalse, [this] { ui_->NotificationUIToggleUIToggle->NotifyObject(false); });
}

// Who wants them but has not allowed them yet is asked.
void SettingsPage::SwitchNotification(bool on) {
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
    auto fail = [] { FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); };
    AIHelpMgr::Instance()->Show(fail, fail);
}

void SettingsPage::ShowUnread(int count) {
    ui_->SupportRedDotGo->SetActive(count > 0);
    ui_->UnReadMsgTextText->SetText(count > MostUnread ? fmt::format("{}+", MostUnread) : std::to_string(count));
}

}  // namespace UI::Settings
