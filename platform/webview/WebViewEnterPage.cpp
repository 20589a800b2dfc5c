/*
 * Asks the player a question with two buttons that both end in Answer. Prepare takes a callback
 * for each reply from the page arguments; Answer runs the chosen one, closes the page and reports
 * the click.
 */
#include "platform/webview/WebViewEnterPage.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "ui/bindings/WebViewEnterUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using UI::Extension::ButtonExtension;

namespace UI::WebView {

void WebViewEnterPage::Init() {
    auto& ui = *Get<WebViewEnterUI>();
    ButtonExtension::AddListener(ui.PlayBtn, [this] { Answer(true); });
    ButtonExtension::AddListener(ui.SkipBtn, [this] { Answer(false); });
    ui.PlayTextText->Lang("203");
    ui.SkipTextText->Lang("514");
    ui.TitleText->Lang("859");
    ui.DesTextText->Lang("860");
}

void WebViewEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // The order is fixed for whoever opens the page: argument 0 follows a yes, argument 1 a no.
    playCallback_ = args.Get<Action>(0);
    skipCallback_ = args.Get<Action>(1);
}

void WebViewEnterPage::Answer(bool isWanted) {
    // The chosen callback is moved out and both fields are emptied before it runs, so a second tap
    // finds nothing left to call.
    Action call = std::exchange(isWanted ? playCallback_ : skipCallback_, {});
    playCallback_ = skipCallback_ = {};
    if (call) call();
    UIManager::Instance()->ClosePage(UIType);
    AnalyzeMgr::SendBtnClick(isWanted ? BtnClick::BtnNameEnum::BtnNamePlayBtn : BtnClick::BtnNameEnum::BtnNameBonuslevelSkip,
                             BtnClick::SourceEnum::SourceSpecialLevelDlg, BtnClick::TimingEnum::TimingMini);
}

}  // namespace UI::WebView
