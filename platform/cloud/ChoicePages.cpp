/*
 * Lets the player choose between the progress in the cloud and that on this phone. The first page
 * shows both copies, and Play hands the choice to the function the page was opened with. If the
 * choice would cost him his freedom from ads, a second page asks first, given the same function
 * and choice. The two pages talk by message: one locks and unlocks the first page, the other turns
 * its choice round.
 */
#include "platform/cloud/ChoicePages.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudProgressDataUI.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "ui/bindings/ConfirmChooseStoreUI.h"
#include "ui/bindings/ProgressDataUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Data::CloudStore::CloudStoreDataManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Store::StoreRoot;
using UI::Extension::ButtonExtension;
using UI::Other::CloudProgressDataUI;
using namespace Platform::Analyze;

namespace UI::CloudStore {
namespace {

// While no choice is pending both sides show the same.
const StoreRoot& CloudCopy() {
    const StoreRoot* copy = CloudStoreDataManager::Instance()->ChooseData();
    return copy ? *copy : *StoreRoot::Inst;
}

// Who has signed out, or deleted his account, meets what he played on this phone before.
const char* WhoseCopy() {
    // An empty cloud copy is looked for first, so it gets its own text whether or not an account
    // is bound.
    if (CloudCopy().Analyze.TotalCount == 0) return "3840";
    return AbstractAuthDataManager::Instance()->IsAnyBound() ? "539" : "3844";
}

}  // namespace

void ProgressDataPage::Init() {
    ui_ = Get<ProgressDataUI>();
    ui_->HeadTextText->Lang("540");
    ui_->PlayTextText->Lang("543");
    // The first list stands for the cloud and the second for this phone; ShowCopies keeps to the
    // same order.
    ui_->ProgressDataListProgressData->Init([this] { OnChoose(true); });
    ui_->ProgressDataList1ProgressData->Init([this] { OnChoose(false); });
}

void ProgressDataPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    choose_ = args.Get<ChooseAction>(0);
    chooseCloud_ = forceChoose_ = false;
    ui_->TipText->Lang(WhoseCopy());
    // Neither side is chosen at first, so Play stays shut until OnChoose opens it.
    ui_->PlayBtnBtn->SetInteractable(false);
    ShowCopies(false, false);
}

void ProgressDataPage::AddEvent() {
    events_.Click(ui_->PlayBtnBtn, [this] { OnClickPlay(); });
    // The message carries the choice that was turned down, hence the negation: refusing this
    // phone's copy sends false and selects the cloud.
    events_.Hear(MessageCmd::ForceChooseStore, [this](bool isCloud) { OnChoose(!isCloud); });
    // Comes with false when the second page opens and with true when it is cleared.
    events_.Hear(MessageCmd::ConfirmChooseStoreUIShow, [this](bool canClick) {
        ui_->PlayBtnBtn->SetInteractable(canClick);
        ui_->ProgressDataListProgressData->SetCanClick(canClick);
        ui_->ProgressDataList1ProgressData->SetCanClick(canClick);
    });
}

void ProgressDataPage::ShowCopies(bool isCloud, bool isLocal) {
    ui_->ProgressDataListProgressData->SetSelect(CloudCopy(), isCloud, true);
    ui_->ProgressDataList1ProgressData->SetSelect(*StoreRoot::Inst, isLocal, false);
}

void ProgressDataPage::OnChoose(bool isCloud) {
    chooseCloud_ = isCloud;
    ui_->PlayBtnBtn->SetInteractable(true);
    ShowCopies(isCloud, !isCloud);
}

void ProgressDataPage::OnClickPlay() {
    bool isCloudFree = CloudProgressDataUI::IsAdFree(CloudCopy()), isLocalFree = CloudProgressDataUI::IsAdFree(*StoreRoot::Inst);
    // True only if the chosen copy shows ads and the other is free of them. With the cloud chosen,
    // free here and not there gives true; free in both, or in neither, gives false.
    bool losesRight = chooseCloud_ ? isLocalFree && !isCloudFree : isCloudFree && !isLocalFree;
    // The order matters: the flag is set only when a right is at stake, and the page opens only if
    // the flag was not yet set. So the question comes once per opening of this page, and a later
    // Play goes straight through. It also goes through if the second page doesn't open.
    bool isAsked = losesRight && !std::exchange(forceChoose_, true) &&
                   UIManager::Instance()->OpenPage(UIType::ConfirmChooseStore, {choose_, chooseCloud_});
    // From here the second page holds the choice, so nothing is reported or carried out yet.
    if (isAsked) return Messager::Dispatch(MessageCmd::ConfirmChooseStoreUIShow, false);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameConfirmBtn, BtnClick::SourceEnum::SourceProgressDlg,
                             BtnClick::TimingEnum::TimingVoid);
    if (choose_) choose_(chooseCloud_);
}

// --- The second question

void ConfirmChooseStorePage::Init() {
    auto& ui = *Get<ConfirmChooseStoreUI>();
    ui.TitleTextText->Lang("624");
    ui.MsgTextText->Lang("854");
    ui.SureTextText->Lang("543");
    ui.NoTextText->Lang("351");
    ButtonExtension::AddListener(ui.SureBtn, [this] {
        // Set before closing, because Clear reads it to decide whether the choice is carried out.
        clickConfirm_ = true;
        UIManager::Instance()->ClosePage(UIType, true);
    });
    ButtonExtension::AddListener(ui.NoBtn, [this] {
        // After a yes, a tap on No while the page is closing must not turn the choice round.
        if (clickConfirm_) return;
        UIManager::Instance()->ClosePage(UIType, true);
        Messager::Dispatch(MessageCmd::ForceChooseStore, chooseCloud_);
    });
}

void ConfirmChooseStorePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    choose_ = args.Get<ChooseAction>(0);
    // The order is that in which OnClickPlay passes them: the function, then the choice.
    chooseCloud_ = args.Get(1, false);
    clickConfirm_ = false;
}

void ConfirmChooseStorePage::Clear() {
    GamePage::Clear();
    // The choice is carried out only here, as the page is cleared, and only after a yes. The
    // message after it goes out in either case, so the first page never stays locked.
    if (clickConfirm_ && choose_) choose_(chooseCloud_);
    Messager::Dispatch(MessageCmd::ConfirmChooseStoreUIShow, true);
}

}  // namespace UI::CloudStore
