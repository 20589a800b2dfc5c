#pragma once

#include "platform/account/AuthRecords.h"
#include "platform/cloud/NetworkCheck.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class SettingsUI;

namespace Settings {

// Opened from the map: how loud it is, whether the phone may vibrate and write to the player, the way to
// customer support, with the number of its answers that wait, and the player's account.
class SettingsPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    void SwitchNotification(bool on);
    void OpenSupport();
    void ShowUnread(int count);
    void ShowAccount();
    void ChangeAccount(Platform::Auth::Data::ELoginType type);
    void OpenDeletion();

    SettingsUI* ui_ = nullptr;
    CloudStore::NetworkCheck appleCon_, facebookCon_;
    Core::PageEvents events_;
};

}  // namespace Settings
}  // namespace UI
