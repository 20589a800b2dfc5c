/*
 * Shows how far the wins have come towards the next hat, and doubles as the dialog that announces
 * the event. Prepare reads the mode and two optional actions, then fills in the words and the bar.
 * Play and Leave are the two ways out: both run their action, close the page and end in
 * FinishStart, which acts only in the announcing mode.
 */
#include "ui/events/gift/MagicGiftPages.h"

#include <fmt/format.h>

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "engine/motion/SkeletonPlayer.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "progress/handler/PlayHandler.h"
#include "ui/bindings/MagicGiftMainUI.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/widget/PelixSlider.h"

namespace UI::MagicGift {

using namespace Platform::Analyze;
using Data::MagicGift::MagicGiftDataMgr;
using Handler::MagicGiftHandler;
using Message::MessageCmd;
using Message::Messager;

namespace {

void ReportClick(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceMagicDlg, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace

void MagicGiftMainPage::Init() {
    ui_ = Get<MagicGiftMainUI>();
    ui_->TitleText->Lang("579");
}

void MagicGiftMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    isStartDlg_ = args.Get(0, false);
    playCall_ = args.Get<Action>(1);
    closeCall_ = args.Get<Action>(2);
    ui_->PlayTextText->Lang(isStartDlg_ ? "203" : "3");
    ui_->TImeTextCountdown->Show(Data::Activity::ActivityType::MagicGift);
    ShowWords(true);
    ShowHats();
}

void MagicGiftMainPage::ShowWords(bool isRunning) { ui_->DailyTextText->Lang(isRunning ? "580" : "581"); }

// From the hat in hand to the next one; with the last hat the way is full.
void MagicGiftMainPage::ShowHats() {
    constexpr int LastHat = 5;
    // next becomes the first hat whose total is not reached yet, but stops at LastHat. Say hat 1
    // takes 3 wins and hat 2 takes 5 more, 8 in total: with 5 wins next is 2, done is 5 - 3 = 2,
    // the text reads 2/5 and hat 1 is in hand.
    int wins = MagicGiftDataMgr::Instance()->WinCount(), next = 1;
    while (next < LastHat && wins >= MagicGiftHandler::GetAllProgressById(next)) ++next;
    int needed = MagicGiftHandler::GetMagicProgress(next);
    // Wins beyond the last hat's total would push the count past needed; the cap holds it at full,
    // and only then is inHand the last hat itself.
    int done = std::min(needed, wins - MagicGiftHandler::GetAllProgressById(next - 1));
    int inHand = done < needed ? next - 1 : next;

    // A needed of 0 shows a full bar instead of dividing by zero.
    ui_->MagicProgressSlider->SetProgress(needed > 0 ? static_cast<float>(done) / static_cast<float>(needed) : 1);
    ui_->MagicMsgCountText->SetText(fmt::format("{}/{}", done, needed));
    ui_->RainbowNumberText1Text->SetText(std::to_string(next - 1));
    ui_->RainbowNumberText2Text->SetText(std::to_string(next));
    ui_->ActTitleText->Lang("979", inHand);
    ui_->MagicHatKelvor->SetSkin(fmt::format("cap{}", inHand));
    ui_->MagicHatKelvor->Play(0, "idle", true);
}

void MagicGiftMainPage::AddEvent() {
    events_.Click(ui_->PlayBtn, [this] { Play(); });
    events_.Click(ui_->CloseBtn, [this] { Leave(); });
    events_.Hear(MessageCmd::InitMagicGiftIcon, this, &MagicGiftMainPage::ShowWords);
    events_.Click(ui_->InfoBtnBtn, [] {
        UIManager::Instance()->OpenPage(UIType::MagicGiftInfo);
        ReportClick(BtnClick::BtnNameEnum::BtnNameMagicInfo);
        AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameMagicInfoDlg, DlgShow::SourceEnum::SourceMagicDlg,
                                DlgShow::TimingEnum::TimingClick);
    });
}

void MagicGiftMainPage::Play() {
    // The action is taken out of its member before it runs, so a second tap can't run it again.
    if (auto call = std::exchange(playCall_, {})) call();
    if (isStartDlg_) MagicGiftDataMgr::Instance()->Join();
    UIManager::Instance()->ClosePage(UIType);
    Handler::PlayHandler::OfferNextLevel("MagicGift");
    // The button reported depends on isStartDlg_, so this must come before FinishStart, which
    // clears it.
    ReportClick(isStartDlg_ ? BtnClick::BtnNameEnum::BtnNameMagicStart : BtnClick::BtnNameEnum::BtnNameMagicPlay);
    FinishStart();
}

void MagicGiftMainPage::Leave() {
    if (auto call = std::exchange(closeCall_, {})) call();
    UIManager::Instance()->ClosePage(UIType);
    ReportClick(BtnClick::BtnNameEnum::BtnNameMagicClose);
    FinishStart();
}

// The event has been announced: its icon appears on the map.
void MagicGiftMainPage::FinishStart() {
    // Reading and clearing the flag in one step lets the announcement be answered once; an
    // ordinary visit returns here.
    if (!std::exchange(isStartDlg_, false)) return;
    MagicGiftDataMgr::Instance()->AnswerEnterDlg();
    Messager::Dispatch(MessageCmd::ShowMagicGiftIconOnActivityStart);
}

}  // namespace UI::MagicGift
