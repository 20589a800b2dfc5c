/*
 * Announces a jigsaw round with its remaining time and two ways out. Prepare stores an action for
 * each button, and both buttons go through Leave, which reports the tap, runs the action and
 * closes the page.
 */
#include "ui/events/jigsaw/JigsawPuzzleDialogs.h"

#include "events/activity/ActivityDefine.h"
#include "ui/bindings/JigsawEnterUI.h"
#include "ui/framework/label/CountdownText.h"

namespace UI::JigsawPuzzle {

using namespace Platform::Analyze;
using Data::Activity::EnterType;

void JigsawEnterPage::Init() {
    ui_ = Get<JigsawEnterUI>();
    ui_->DailyTextText->Lang("552");
    ui_->TitleText->Lang("553");
    ui_->PlayTextText->Lang("203");
}

void JigsawEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    IsRemove = true;
    ok_ = args.Get<Action>(1);
    close_ = args.Get<Action>(2);
    // The countdown has no place in an announcement of the kind CloseActivity, so its bar is
    // hidden then.
    ui_->TimeBarGo->SetActive(args.Get<EnterType>(0) != EnterType::CloseActivity);
    ui_->TImeTextCountdown->Show(Data::Activity::ActivityType::JigsawPuzzle);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameJigsawStartDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
}

void JigsawEnterPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { Leave(BtnClick::BtnNameEnum::BtnNameJigsawClose, close_); });
    events_.Click(ui_->PlayBtn, [this] { Leave(BtnClick::BtnNameEnum::BtnNameJigsawStart, ok_); });
}

// then refers to this page's own ok_ or close_, so it is called before ClosePage, while the member
// surely still holds it. An empty action is skipped.
void JigsawEnterPage::Leave(BtnClick::BtnNameEnum button, const Action& then) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceJigsawStartDlg, BtnClick::TimingEnum::TimingVoid);
    if (then) then();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::JigsawPuzzle
