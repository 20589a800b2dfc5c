/*
 * Runs the sign-in page: it deals seven day panels and offers either today's level or a countdown
 * to midnight. SetBtnState switches between the two, and canSign_ remembers which one shows;
 * OnUpdate moves from the countdown to the button once signing is possible again. Both ways out
 * share isAnswered_, so one opening gets one answer, and Prepare makes the page ready for the
 * next.
 */
#include "ui/retired/DailySignPage.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/time/Clock.h"
#include "engine/ui/Selectable.h"
#include "play/model/PlayDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/reward/CommonReward.h"
#include "progress/sign/SignDataManager.h"
#include "ui/bindings/DailySignUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/retired/DailyPanel.h"

namespace UI::DailySign {

using namespace Platform::Analyze;
using CommonReward::CommonRewardDefine;
using Data::Sign::SignDataManager;
using Message::MessageCmd;
using Message::Messager;

namespace {

void Report(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceSpecialLevelDlg, BtnClick::TimingEnum::TimingBonus);
}

}  // namespace

void DailySignPage::Init() {
    ui_ = Get<DailySignUI>();
    daily_ = {ui_->DailyPanelDailyPanel,  ui_->DailyPanel2DailyPanel, ui_->DailyPanel3DailyPanel, ui_->DailyPanel4DailyPanel,
              ui_->DailyPanel5DailyPanel, ui_->DailyPanel6DailyPanel, ui_->DailyPanel7DailyPanel};
    ui_->TitleText->Lang("76");
    ui_->AdTextText->Lang("3");
}

void DailySignPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    callback_ = args.Get<Action>(0);
    quitCallback_ = args.Get<Action>(1);
    isAnswered_ = false;
    const auto& sign = *SignDataManager::Instance();
    // Must run before the loop below, which reads canSign_ to choose today's state.
    SetBtnState(sign.CanSign());
    int today = sign.SignDay();
    for (int day = 1; Other::DailyPanel * panel : daily_) {
        SignState now = canSign_ ? SignState::Opening : SignState::Finish;
        // If today is day 3, days 1 and 2 are Finish and 4 to 7 UnOpen; day 3 is Opening while it
        // can be signed and Finish afterwards.
        panel->Init(day, day == today ? now : day < today ? SignState::Finish : SignState::UnOpen);
        ++day;
    }
    ui_->AddMoveGo->SetActive(false);
}

void DailySignPage::SetBtnState(bool canSign) {
    canSign_ = canSign;
    // No real count of minutes is -1, so the next ShowTime is sure to write its texts.
    shownMinutes_ = -1;
    ui_->AdTextGo->SetActive(canSign);
    ui_->NextDayTextGo->SetActive(!canSign);
    ui_->TimeGo->SetActive(!canSign);
    ui_->AdBtnBtn->SetInteractable(canSign);
    if (canSign) ui_->AdBtnAnim->Play();
    else ui_->AdBtnAnim->Stop();
    if (!canSign) ShowTime();
}

void DailySignPage::ShowAddMove() {
    int moves = Data::Currency::CurrencyDataManager::Instance()->GetCurrency(Config::Items::ExtraMoves);
    ui_->AddMoveGo->SetActive(moves > 0);
    ui_->TextNumberText->SetText("+" + std::to_string(moves));
    ui_->TextMaxText->Lang(CommonRewardDefine::MaxText);
    ui_->TextMaxGo->SetActive(moves == CommonRewardDefine::MostExtraMoves);
}

void DailySignPage::OnUpdate() {
    GamePage::OnUpdate();
    const auto& sign = *SignDataManager::Instance();
    // With the button on show, or the sign-in locked, there is no countdown to keep up.
    if (canSign_ || sign.IsLock()) return;
    if (sign.CanSign()) SetBtnState(true);  // the next day has begun
    else ShowTime();
}

void DailySignPage::ShowTime() {
    constexpr int Hour = 60;
    Engine::DateTime now = Engine::Clock::Now();
    // Whole minutes until the date changes. At 21:50 these are 130, shown as 2 and 10; at 23:15
    // they are 45; in the last minute they are 0, which has a text of its own.
    int minutes = static_cast<int>(now.Date().AddDays(1) - now) / 60;
    // Runs every frame of the countdown, but the labels are written just when the minute changes.
    if (std::exchange(shownMinutes_, minutes) == minutes) return;
    if (minutes >= Hour) ui_->TimeText->Lang("82", minutes / Hour, minutes % Hour);
    else if (minutes > 0) ui_->TimeText->Lang("83", minutes);
    else ui_->TimeText->Lang("84");
    ui_->NextDayTextText->Lang("81");
}

void DailySignPage::AddEvent() {
    events_.Click(ui_->AdBtnBtn, [this] { OnPlayBtn(); });
    events_.Click(ui_->CloseBtn, [this] { OnClickClose(); });
}

void DailySignPage::OnPlayBtn() {
    // Set by whichever button is tapped first; further taps on either do nothing until Prepare
    // clears it.
    if (std::exchange(isAnswered_, true)) return;
    if (callback_) callback_();
    Report(BtnClick::BtnNameEnum::BtnNamePlayBtn);
    // The caller's callback and the report have gone out by now even if no level can start.
    // Signing waits for this check, so a tap that starts nothing does not use up the day.
    bool canStart = !SignDataManager::Instance()->IsLock() && Data::Play::PlayDataManager::Instance()->IsGameEnd;
    if (!canStart) return;  // nobody would part the clouds
    Handler::CommonHandler::DoSign();
    UIManager::Instance()->OpenPage(UIType::LoadingCloud, {Handler::CommonHandler::CheckCanShowLoadingTipOnEnterLevel()});
    Messager::Dispatch(MessageCmd::GameLevelOpenBg);
}

void DailySignPage::OnClickClose() {
    if (std::exchange(isAnswered_, true)) return;
    Report(BtnClick::BtnNameEnum::BtnNameBonuslevelSkip);
    Messager::Dispatch(MessageCmd::GameLevelOpenBg);
    if (quitCallback_) quitCallback_();
}

void DailySignPage::Clear() {
    GamePage::Clear();
    for (Other::DailyPanel* panel : daily_) {
        // Close stops the panel's routine and resets its clips while the node is still active;
        // Init switches the node on again.
        panel->Close();
        panel->GetNode().SetActive(false);
    }
}

}  // namespace UI::DailySign
