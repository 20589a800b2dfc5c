/*
 * Runs four pages that ask the player for something: a rating, a letter, one survey question and
 * three questions for a new player. Each takes its bindings and fixed texts in Init, reads its
 * arguments or resets its state in Prepare, and wires its buttons in AddEvent. The first three
 * hold a callback that is moved out of the member before use, so one opening can't use it twice.
 * The two pages with free text leave the field and its submit button to AnswerField, and send what
 * it has trimmed through NetworkManager.
 */
#include "platform/feedback/FeedbackPages.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/utils/NetworkUtils.h"
#include "engine/base/Random.h"
#include "platform/feedback/NetworkManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/QuestionDataManager.h"
#include "progress/record/SurveyDataManager.h"
#include "ui/bindings/FeedBackUI.h"
#include "ui/bindings/QuestionUI.h"
#include "ui/bindings/RateUsUI.h"
#include "ui/bindings/RetainUserSurveyUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/StateInputField.h"

using Data::Survey::SurveyDataManager;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;
using Network::NetworkManager;
using namespace Platform::Analyze;

namespace UI {
namespace {

void Report(BtnClick::BtnNameEnum button, BtnClick::SourceEnum page,
            BtnClick::TimingEnum what = BtnClick::TimingEnum::TimingVoid) {
    AnalyzeMgr::SendBtnClick(button, page, what);
}

}  // namespace

// --- A rating

namespace RateUs {

void RateUsPage::Init() {
    ui_ = Get<RateUsUI>();
    ui_->HeadTextText->Lang("388");
    ui_->PlayTextText->Lang("40");
}

void RateUsPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::OldScale;
    callBack_ = args.Get<Action>(0);
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonClick);
}

void RateUsPage::AddEvent() {
    events_.Click(ui_->PlayBtn, [this] { Rate(); });
    events_.Click(ui_->CloseBtn, [this] {
        Report(BtnClick::BtnNameEnum::BtnNameRateusBtn, BtnClick::SourceEnum::SourceRateusDlg, BtnClick::TimingEnum::TimingClose);
        End();
    });
}

void RateUsPage::Rate() {
    // Offline, the page stays open and keeps its callback, so the player can try again or close
    // it.
    if (!Utils::NetworkUtils::IsNetworkAvailable()) return Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
    Report(BtnClick::BtnNameEnum::BtnNameRateusBtn, BtnClick::SourceEnum::SourceRateusDlg, BtnClick::TimingEnum::Timing5);
    CommonHandler::FinishRateUs();
    CommonHandler::DoRateUsState();
    End();
}

void RateUsPage::End() {
    IsRemove = true;
    UIManager::Instance()->ClosePage(UIType);
    // Closing comes first, so the callback may open another page. The exchange empties the member
    // before the call, which keeps a second End from calling it again.
    if (Action call = std::exchange(callBack_, {})) call();
}

}  // namespace RateUs

// --- A letter

namespace FeedBack {

void FeedBackPage::Init() {
    ui_ = Get<FeedBackUI>();
    ui_->TitleText->Lang("43");
    ui_->PlaceholderText->Lang("44");
    ui_->PlayTextText->Lang("25");
}

void FeedBackPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    star_ = args.Get<int>(0);
    // The order of the arguments is fixed: the stars first, then the callback.
    callBack_ = args.Get<Action>(1);
    answer_.Open(*ui_->InputFieldInputField, *ui_->PlayBtnBtn, *ui_->PanelItemSmallGo);
}

void FeedBackPage::AddEvent() {
    answer_.Listen(events_);
    events_.Click(ui_->PlayBtnBtn, [this] { Submit(); });
    events_.Click(ui_->CloseBtn, [this] { Close(); });
}

void FeedBackPage::Submit() {
    // The text can't be blank here, because AnswerField keeps the button off until something other
    // than blanks is written.
    NetworkManager::FeedbackMsg(answer_.Text(), star_);
    End();
    // Opened after End, so the thanks come once this page has been told to close.
    UIManager::Instance()->OpenPage(UIType::CommonMsg, {UIType::FeedBack, "46", "47"});
    Report(BtnClick::BtnNameEnum::BtnNameFeedbackBtn, BtnClick::SourceEnum::SourceFeedbackDlg);
}

void FeedBackPage::Close() {
    End();
    // Only the close button reports the main screen; after a letter the message page is opened
    // instead.
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceFeedbackDlg);
}

void FeedBackPage::End() {
    // Unlike on the rating page, the callback runs before this page is closed.
    if (Action call = std::exchange(callBack_, {})) call();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace FeedBack

// --- A question to players who stay

namespace RetainUserSurvey {

void RetainUserSurveyPage::Init() {
    ui_ = Get<RetainUserSurveyUI>();
    ui_->PlaceholderText->Lang("44");
    ui_->SureTextText->Lang("47");
    ui_->SubTextText->Lang("25");
}

void RetainUserSurveyPage::Prepare(const PageArgs& args) {
    // A flat figure for each win, not a count of what was really popped: 20 wins are shown as
    // 3000.
    constexpr int BubblesOfAWin = 150;
    GamePage::Prepare(args);
    Popup = PopupType::OldScale;
    callBack_ = args.Get<Action>(0);
    // Close sends the matching GameLevelOpenBg, so each way out of this page has to go through
    // Close.
    Messager::Dispatch(MessageCmd::GameLevelCloseBg);
    int wins = Store::StoreRoot::Inst->Analyze.TotalWinCount;
    ui_->HeadText1Text->Lang("349", static_cast<float>(Data::Level::LevelDataManager::Instance()->NextLevelId()),
                             static_cast<float>(wins * BubblesOfAWin));
    ui_->HeadText2Text->Lang("350");
    // Kept in the member because Submit names the same question again when it sends the answer.
    question_ = SurveyDataManager::Instance()->DistributeQuestion();
    ui_->QuestionTextText->Lang(question_);
    // Ask swaps these two, so each opening has to set them back.
    ui_->ThanksGo->SetActive(true);
    ui_->AskGo->SetActive(false);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameQuestionnaire2Dlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
}

void RetainUserSurveyPage::AddEvent() {
    events_.Click(ui_->SureBtnBtn, [this] { Ask(); });
    events_.Click(ui_->SubmitBtnBtn, [this] { Submit(); });
    events_.Click(ui_->CloseBtn, [this] {
        Report(BtnClick::BtnNameEnum::BtnNameCloseBtn, BtnClick::SourceEnum::SourceQuestionnaire2Dlg);
        if (Action call = std::exchange(callBack_, {})) call();
        Close();
    });
}

void RetainUserSurveyPage::Ask() {
    Report(BtnClick::BtnNameEnum::BtnNameSureBtn, BtnClick::SourceEnum::SourceQuestionnaire2Dlg);
    ui_->ThanksGo->SetActive(false);
    ui_->AskGo->SetActive(true);
    // The field is opened only now, since opening activates it, and that would be too early while
    // the thanks are shown. Listen follows because it needs the field and panel that Open stores.
    answer_.Open(*ui_->InputFieldInputField, *ui_->SubmitBtnBtn, *ui_->PanelGo);
    answer_.Listen(events_);
}

void RetainUserSurveyPage::Submit() {
    // The player gives no stars on this page, so the full number goes with the answer.
    constexpr int AllStars = 5;
    // Sends the key of the question and not the text shown, so the message names it the same way
    // in whatever language it was read.
    NetworkManager::SurveyMsg(fmt::format("question:{} / answer:{}", question_, answer_.Text()), AllStars);
    // The callback is handed to the reward step instead of being called here. The member is left
    // empty.
    CommonHandler::TryGetSurveyReward(std::exchange(callBack_, {}));
    Report(BtnClick::BtnNameEnum::BtnNameSubmitBtn, BtnClick::SourceEnum::SourceQuestionnaire2Dlg);
    Close();
}

void RetainUserSurveyPage::Close() {
    IsRemove = true;
    UIManager::Instance()->ClosePage(UIType);
    Messager::Dispatch(MessageCmd::GameLevelOpenBg);
}

}  // namespace RetainUserSurvey

// --- Questions to a new player

namespace Question {

// The place counts from 0 in the order of Toggles: if only the third is on, the answer is 2. If
// several were on, the first would count.
int QuestionGroup::Answer() const {
    auto chosen = std::ranges::find_if(Toggles, [](const auto& toggle) { return toggle->IsOn(); });
    return chosen == Toggles.end() ? -1 : static_cast<int>(chosen - Toggles.begin());
}

void QuestionPage::Init() {
    ui_ = Get<QuestionUI>();
    // Submit reads these by position, so the order in which the groups are found decides which
    // answer belongs to which question.
    groups_ = GetNode().AllBelow<QuestionGroup>();
    // Key 30 stands here twice: the first two questions share the text of one answer.
    const std::pair<Extension::LangText*, const char*> texts[] = {
        {ui_->TitleText, "24"},          {ui_->QQueation1Text, "27"},     {ui_->Q1Answer1LabelText, "28"},
        {ui_->Q1Answer2LabelText, "29"}, {ui_->Q1Answer3LabelText, "30"}, {ui_->QQueation2Text, "31"},
        {ui_->Q2Answer1LabelText, "32"}, {ui_->Q2Answer2LabelText, "33"}, {ui_->Q2Answer3LabelText, "34"},
        {ui_->Q2Answer4LabelText, "35"}, {ui_->Q2Answer5LabelText, "30"}, {ui_->QQueation3Text, "36"},
        {ui_->Q3Answer1LabelText, "37"}, {ui_->Q3Answer2LabelText, "38"}, {ui_->SubmitTextText, "25"},
        {ui_->PrivateTextText, "26"},
    };
    for (auto [label, key] : texts) label->Lang(key);
    // Half of the players read the last two answers the other way round.
    if (Engine::RandomInt(0, 100) > 50) ui_->Q3Answer2Go->SetFirst();
}

void QuestionPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    Refresh();
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameQuestionnaireDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
}

void QuestionPage::AddEvent() {
    for (QuestionGroup* group : groups_) {
        for (const auto& toggle : group->Toggles) {
            // A change in one group refreshes the whole page, since the submit button depends on
            // the answers of the others too.
            events_.Switch(toggle.Get(), [this] {
                Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonClick);
                Refresh();
            });
        }
    }
    events_.Click(ui_->SubmitBtn, [this] { Submit(); });
}

// What was answered once can be changed, not taken back.
void QuestionPage::Refresh() {
    // A group without an answer must allow none, or it couldn't start blank. With its first answer
    // this turns to false.
    for (QuestionGroup* group : groups_) group->Get<Engine::ToggleGroup>()->SetAllowsNone(group->Answer() < 0);
    // One group at -1 is enough to keep the button off, so answers of 0, 2 and -1 can't be sent.
    ui_->SubmitBtn->SetInteractable(std::ranges::all_of(groups_, [](QuestionGroup* group) { return group->Answer() >= 0; }));
}

void QuestionPage::Submit() {
    using Handler::PlayHandler;
    // Off before anything else, so a second tap can't send the answers again while the page
    // closes.
    ui_->SubmitBtn->SetInteractable(false);
    // Needs at least three groups. Each answer is 0 or more here, because Refresh turns the button
    // on only then.
    Handler::QuestionHandler::SubmitQuestion(groups_[0]->Answer(), groups_[1]->Answer(), groups_[2]->Answer());
    UIManager::Instance()->ClosePage(UIType);
    // The answers lead straight into level 1, and the navigation bar is closed after it has been
    // started.
    PlayHandler::PlayLevel(1, PlayHandler::GameFrom::NewUser, 1);
    UIManager::Instance()->ClosePage(UIType::GameNavigationBar);
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceQuestionnaireDlg);
}

}  // namespace Question
}  // namespace UI
