/*
 * Runs two dialogs: one announces a round or a full tank, the other hands over the reward once the
 * treasures are found. Both take their content and follow-up actions from the page arguments in
 * Prepare and act when a button is tapped. The first runs its action itself; the second sends
 * reward, chest type and action on in a message.
 */
#include "ui/events/miner/DreamMinerDialogs.h"

#include <utility>

#include "events/activity/ActivityDefine.h"
#include "ui/bindings/DreamMinerEnterUI.h"
#include "ui/bindings/DreamMinerCollectedAllUI.h"
#include "ui/framework/label/CountdownText.h"

namespace UI::DreamMiner {

using Data::Activity::EnterType;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;

// --- A round begins, or the tank is full

void DreamMinerEnterPage::Init() {
    ui_ = Get<DreamMinerEnterUI>();
    ui_->TitleText->Lang("318");
}

void DreamMinerEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    IsRemove = true;
    auto kind = args.Get(0, EnterType::Start);
    ok_ = args.Get<Action>(1);
    close_ = args.Get<Action>(2);
    isFuelMax_ = args.Get(3, false);
    // The words follow the kind, but the names reported on a tap follow the separate flag in
    // argument 3, so announcing a full tank takes both.
    bool isFull = kind == EnterType::MinerFuelMax;
    ui_->MinerTextText->Lang(isFull ? "546" : "498");
    ui_->PlayTextText->Lang(isFull ? "547" : "203");
    ui_->TimeBarGo->SetActive(kind != EnterType::CloseActivity);
    ui_->TImeTextCountdown->Show(Data::Activity::ActivityType::DreamMiner);
}

void DreamMinerEnterPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { Leave(BtnClick::BtnNameEnum::BtnNameMinerClose, close_); });
    events_.Click(ui_->PlayBtnBtn, [this] {
        Leave(isFuelMax_ ? BtnClick::BtnNameEnum::BtnNameMinerGo : BtnClick::BtnNameEnum::BtnNameMinerStart, ok_);
    });
}

// The action comes by value because it runs after ClosePage: the copy holds even if closing the
// page empties ok_ and close_.
void DreamMinerEnterPage::Leave(BtnClick::BtnNameEnum button, Action then) {
    auto source = isFuelMax_ ? BtnClick::SourceEnum::SourceMinerNoticeDlg : BtnClick::SourceEnum::SourceMinerStartDlg;
    AnalyzeMgr::SendBtnClick(button, source, BtnClick::TimingEnum::TimingVoid);
    UIManager::Instance()->ClosePage(UIType);
    if (then) then();
}

// --- All treasures are found

void DreamMinerAllCollectedPage::Init() {
    ui_ = Get<DreamMinerCollectedAllUI>();
    ui_->HeadTextText->Lang("508");
    ui_->DailyText2Text->Lang("509");
    ui_->DailyText3Text->Lang("510");
    ui_->DailyTextText->Lang("511");
    ui_->CollectTextText->Lang("384");
}

void DreamMinerAllCollectedPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    IsRemove = true;
    reward_ = args.Get<CommonReward::RewardRef>(0);
    type_ = args.Get(1, CommonReward::ChestKelvorType::Gold);
    callback_ = args.Get<Action>(2);
}

void DreamMinerAllCollectedPage::AddEvent() {
    events_.Click(ui_->CollectBtnBtn, [this] { Collect(); });
}

void DreamMinerAllCollectedPage::Collect() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameMinerCollect, BtnClick::SourceEnum::SourceMinerCollectallDlg,
                             BtnClick::TimingEnum::TimingVoid);
    // callback_ is emptied as it is sent, so it is passed on once per opening. The message goes
    // out before ClosePage, while reward_ and type_ are still as Prepare set them.
    Messager::Dispatch(MessageCmd::OpenDreamMinerCollectChest, reward_, type_, std::exchange(callback_, {}));
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::DreamMiner
