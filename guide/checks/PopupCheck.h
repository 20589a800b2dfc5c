#pragma once

#include <functional>
#include <memory>

#include "analytics/AnalyzeMgr.h"
#include "guide/GuideManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Guide::GuideCheck {

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::DlgShow;
using UI::UIType;

// What the player looks at as a day begins counts as that day's: it does not come again when he closes it.
bool IsOpen(UIType page);

// A page that opens by itself on the level map. It gets actions for its buttons and ends
// the guide with them: when the player closes it the next pop-up comes; when the player
// goes where it leads, the others wait until the player is back. Meanwhile the buttons of
// the map do nothing. A page that does not open counts as closed.
class PopupCheck : public GuideCheckBase {
public:
    bool GuideExecute() final;
    void GuideDone() override;
    void OnException() override { FreeMap(); }
    static bool IsHomeIdle();  // the level map is shown, and nothing happens on it

protected:
    using Reason = GuideForbidGameLevelReason;
    static constexpr float Soon = 0.01f;

    PopupCheck(GuideCheckType type, GuideRank rank, Reason reason = Reason::None) : GuideCheckBase(type, rank), reason_(reason) {}
    PopupCheck(GuideCheckType type, GuideRank rank, Reason reason, int id) : GuideCheckBase(type, rank, id), reason_(reason) {}

    virtual bool Open() = 0;  // false: no page is open

    static void Report(DlgShow::DlgNameEnum dialog, DlgShow::TimingEnum timing = DlgShow::TimingEnum::TimingAuto) {
        AnalyzeMgr::SendDlgShow(dialog, DlgShow::SourceEnum::SourceMainScr, timing);
    }
    static bool OpenPage(UIType page, UI::PageArgs args) { return UI::UIManager::Instance()->OpenPage(page, std::move(args)); }

    // An action for the page, which may outlive the guide: it does nothing then.
    UI::Action While(std::function<void()> action);
    UI::Action OnClose(float delay = Soon) {
        return While([this, delay] { GoOn(delay); });
    }
    UI::Action OnFollow() {
        return While([this] { Stop(); });
    }
    void GoOn(float delay = Soon) { GuideManager::Instance()->FinishGuide(delay, true); }
    void Stop() { GuideManager::Instance()->FinishGuide(0, false); }
    void FreeMap() {
        if (reason_ != Reason::None) GuideManager::Instance()->RemoveForbidGameLevel(reason_);
    }

private:
    Reason reason_;
};

}  // namespace Logic::Guide::GuideCheck
