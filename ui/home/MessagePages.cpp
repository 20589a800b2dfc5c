/*
 * Fills small message pages from their opening arguments and passes button clicks on to callbacks,
 * to analytics or to the game flow. Init connects buttons that behave alike at each opening, while
 * Prepare reads what differs, so the handlers look up the callback at the moment of the click. The
 * question page is the exception: it connects the callbacks themselves in AddEvent and takes them
 * off in RemoveEvent. Which page closes itself differs: the plain message does by default, the
 * exit question does on both buttons, and the titled message and the question leave it to their
 * callbacks.
 */
#include "ui/home/MessagePages.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/locale/LocaleManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"
#include "play/flow/LogicManager.h"
#include "start/GameManager.h"
#include "ui/bindings/CommonMsgUI.h"
#include "ui/bindings/CommonTitleMsgUI.h"
#include "ui/bindings/CommonTwoMsgUI.h"
#include "ui/bindings/ConfirmExitUI.h"
#include "ui/bindings/SkipStageUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::ScrShow;
using UI::Extension::ButtonExtension;

namespace UI {
namespace Common {

// --- The message

void CommonMsgPage::Init() {
    ui_ = Get<CommonMsgUI>();
    ButtonExtension::AddListener(ui_->OKBtnBtn, [this] { OnOKBtnClicked(); });
}

void CommonMsgPage::Prepare(const PageArgs& args) {
    type_ = args.Get<Core::UIType>(0);
    ui_->DesText->Lang(args.Get<std::string>(1));
    ui_->BtnTextText->Lang(args.Get<std::string>(2));
    callback_ = args.Get<Action>(3);
    // The arguments from index 4 on may be left out; the layer is then not touched, and the button
    // closes the page.
    if (args.Count() > 4) ui_->Canvas->SetLayer(args.Get<bool>(4) ? Engine::Layer::UITop : Engine::Layer::UI);
    close_ = args.Get(5, true);
}

void CommonMsgPage::OnOKBtnClicked() {
    // Closing comes before the callback, because the callback may open this same page with a new
    // message, which a later close would take away again.
    if (close_) UIManager::Instance()->ClosePage(UIType::CommonMsg);
    // For a message from the feedback page the return to the main screen is reported instead, and
    // a callback passed along with it does not run.
    if (type_ == UIType::FeedBack) {
        AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceFeedbackDlg);
    } else if (Action act = callback_) {  // a copy: it may open the page anew
        act();
    }
}

// --- The message under a heading

void CommonTitleMsgPage::Init() {
    ui_ = Get<CommonTitleMsgUI>();
    // Both buttons do the same, so a caller cannot tell a confirmation from a dismissal.
    for (Engine::Button* button : {ui_->OKBtnBtn, ui_->CloseBtn})
        ButtonExtension::AddListener(button, [this] { OnOKBtnClicked(); });
}

void CommonTitleMsgPage::Prepare(const PageArgs& args) {
    // Index 0, the page it comes from, is not read here. The message is shown as given, while the
    // texts of button and heading are keys and get translated.
    ui_->RocketTextText->SetText(args.Get<std::string>(1));
    ui_->BtnTextText->SetText(Locale::LocaleManager::Translate(args.Get<std::string>(2)));
    ui_->HeadTextText->SetText(Locale::LocaleManager::Translate(args.Get<std::string>(3)));
    callback_ = args.Get<Action>(4);
    if (args.Count() > 5) ui_->Canvas->SetLayer(args.Get<bool>(5) ? Engine::Layer::UITop : Engine::Layer::UI);
}

void CommonTitleMsgPage::OnOKBtnClicked() {
    // An empty callback makes the click do nothing. The copy stays alive even if the call closes
    // the page or replaces callback_.
    if (Action act = callback_) act();
}

// --- The question

void CommonTwoMsgPage::Init() { ui_ = Get<CommonTwoMsgUI>(); }

void CommonTwoMsgPage::Prepare(const PageArgs& args) {
    ui_->DesText->Lang(args.Get<std::string>(0));
    ui_->SureTextText->Lang(args.Get<std::string>(1));
    ui_->NoTextText->Lang(args.Get<std::string>(2));
    // Must be set before AddEvent, which hands them to the buttons.
    okCallback_ = args.Get<Action>(3);
    quitCallback_ = args.Get<Action>(4);
}

void CommonTwoMsgPage::AddEvent() {
    ButtonExtension::AddListener(ui_->SureBtn, okCallback_);
    ButtonExtension::AddListener(ui_->NoBtn, quitCallback_);
}

void CommonTwoMsgPage::RemoveEvent() {
    // Otherwise the callbacks of this opening would still be on the buttons at the next one and
    // run together with the new ones.
    ButtonExtension::RemoveAllListeners(ui_->SureBtn);
    ButtonExtension::RemoveAllListeners(ui_->NoBtn);
}

// --- Skipping a celebration

void SkipStagePage::Init() {
    ui_ = Get<SkipStageUI>();
    // Hidden until Prepare has the arguments that a click needs.
    ui_->SkipBtnGo->SetActive(false);
    ui_->SkipTextText->Lang("9");
    ButtonExtension::AddListener(ui_->SkipBtnBtn, [this] { OnBtnSkipClicked(); });
}

void SkipStagePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    // Kept for the click, which may come much later, and for GetParam.
    params_ = args;
    ui_->SkipBtnGo->SetActive(true);
    // Undoes what a click in an earlier opening left behind, together with hasSkip_ below.
    ui_->SkipBtnBtn->SetInteractable(true);
    hasSkip_ = false;
}

void SkipStagePage::OnBtnSkipClicked() {
    // The first click finds false and goes on; a second finds true and stops, so the celebration
    // is skipped once per opening even if another click is already on its way.
    if (std::exchange(hasSkip_, true)) return;
    ui_->SkipBtnBtn->SetInteractable(false);
    Logic::LogicManager::Instance()->SkipOverRarara(params_);
}

}  // namespace Common

namespace ConfirmExit {
namespace {

// Both buttons report the same source and timing and differ only in the name.
void Report(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceGameExitDlg, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace

void ConfirmExitPage::Init() {
    auto& ui = *Get<ConfirmExitUI>();
    ButtonExtension::AddListener(ui.CloseBtn, [this] { OnCloseBtnClicked(); });
    ButtonExtension::AddListener(ui.PlayBtnBtn, [this] { OnQuitBtnClicked(); });
    ui.TitleTextText->Lang("624");
    ui.MsgTextText->Lang("625");
    ui.PlayTextText->Lang("626");
}

void ConfirmExitPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // Set after the base has prepared the page, so that this choice stands.
    Popup = PopupType::Scale;
}

void ConfirmExitPage::OnCloseBtnClicked() {
    Report(BtnClick::BtnNameEnum::BtnNameGameExitClose);
    UIManager::Instance()->ClosePage(UIType);
}

void ConfirmExitPage::OnQuitBtnClicked() {
    // Reported and closed before QuitGame, since nothing after that call can be counted on to run.
    Report(BtnClick::BtnNameEnum::BtnNameGameExitQuit);
    UIManager::Instance()->ClosePage(UIType);
    Logic::GameManager::QuitGame();
}

}  // namespace ConfirmExit
}  // namespace UI
