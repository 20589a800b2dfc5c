/*
 * Holds two dialogs of the contest: the one for typing a name and the one with the rules. In the
 * first, each change of the field goes through Filter, which keeps name_ equal to the permitted
 * part of the text, and Confirm stores name_, tells the rest of the game and closes the page. The
 * second adds a click report to the rules page.
 */
#include "ui/events/contest/WeeklyContestDialogs.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>

#include "analytics/AnalyzeMgr.h"
#include "engine/ui/UiRect.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "ui/bindings/EnterYourNameUI.h"
#include "ui/framework/widget/StateInputField.h"

namespace UI::WeeklyContest {

using Data::WeeklyRank::WeeklyRankDataManager;
using Handler::WeeklyRankHandler;
using Message::MessageCmd;
using Message::Messager;
using namespace Platform::Analyze;

namespace {

constexpr int MostLetters = 10;

// Compares single bytes with ASCII ranges, so an accented letter in UTF-8 loses all its bytes and
// leaves no broken half behind.
bool IsAllowed(char letter) {
    return (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9');
}

}  // namespace

void EnterYourNamePage::Init() {
    ui_ = Get<EnterYourNameUI>();
    ui_->TitleTextTextText->Lang("609");
    ui_->YouCanChangeYourNameTextText->Lang("610");
    ui_->InputErrorText->Lang("611");
    ui_->PlayTextText->Lang("543");
}

void EnterYourNamePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    auto& contest = *WeeklyRankDataManager::Instance();
    ui_->InputErrorGo->SetActive(false);
    // A page that opened by itself starts with an empty field, even if a name is stored.
    name_ = contest.AutoOpenEnterNamePage || !contest.HasUserName() ? "" : contest.UserName();
    ui_->InputFieldInputField->SetText(name_);
    ShowCount();
    card_.Raise(*ui_->BgGo);
    // Cleared after the line above has read it, so that a later opening by hand shows the stored
    // name.
    WeeklyRankHandler::SetAutoOpenEnterName(false);
}

void EnterYourNamePage::InAnimComplete() {
    GamePage::InAnimComplete();
    ui_->InputFieldInputField->Activate();
}

void EnterYourNamePage::AddEvent() {
    Extension::StateInputField& field = *ui_->InputFieldInputField;
    events_.On(field, field.Activated, [this] { card_.Raise(*ui_->BgGo); });
    events_.On(field, field.EditEnded, [this](const std::string&) { card_.Lower(*ui_->BgGo); });
    events_.On(field, field.Changed, [this](const std::string& text) { Filter(text); });
    events_.Click(ui_->PlayBtnBtn, [this] { Confirm(); });
}

void EnterYourNamePage::Filter(const std::string& text) {
    std::string kept;
    std::ranges::copy_if(text, std::back_inserter(kept), IsAllowed);
    name_ = kept;
    ShowCount();
    // Filter drops letters but changes none, so equal lengths mean equal texts. This also ends the
    // second pass that SetText sets off below: "a-b" becomes "ab", and "ab" returns here.
    if (kept.size() == text.size()) return;
    ui_->InputErrorGo->SetActive(true);
    ui_->InputErrorAnim->Play();
    ui_->InputFieldInputField->SetText(kept);  // comes here again, with nothing left to drop
}

void EnterYourNamePage::ShowCount() { ui_->MsgCountText->SetText(fmt::format("{}/{}", name_.size(), MostLetters)); }

void EnterYourNamePage::Confirm() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRankConfirm, BtnClick::SourceEnum::SourceRankRenameDlg,
                             BtnClick::TimingEnum::TimingVoid);
    // The name is stored first, because the two calls below read it back from the data manager
    // instead of using name_.
    WeeklyRankHandler::SetUserName(name_);
    AnalyzeMgr::SendUserNameReview(WeeklyRankDataManager::UserName());
    Messager::Dispatch(MessageCmd::ChangeName, WeeklyRankDataManager::ShownName());
    UIManager::Instance()->ClosePage(UIType);
}

// --- The rules

void WeeklyContestInfoPage::Init() {
    RulesPage::Init();
    ui_->ButtonBtn->Clicked.Add([] {
        AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRankInfo, BtnClick::SourceEnum::SourceRankDlg,
                                 BtnClick::TimingEnum::TimingVoid);
    });
}

}  // namespace UI::WeeklyContest
