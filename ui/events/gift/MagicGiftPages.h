#pragma once

#include "ui/bindings/MagicGiftInfoUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/RulesPage.h"

namespace UI {

class MagicGiftMainUI;

namespace MagicGift {

// The hat in hand and the wins until the next, and the way to a level. Opened without
// arguments; or as the dialog that announces the event, with true and with what Play and the
// way out do besides.
class MagicGiftMainPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ShowWords(bool isRunning);
    void ShowHats();
    void Play();
    void Leave();
    void FinishStart();

    MagicGiftMainUI* ui_ = nullptr;
    Core::PageEvents events_;
    bool isStartDlg_ = false;
    Action playCall_, closeCall_;
};

class MagicGiftInfoPage : public RulesPage<MagicGiftInfoUI> {
public:
    MagicGiftInfoPage() : RulesPage({"976", "977", "978"}) {}
};

}  // namespace MagicGift
}  // namespace UI
