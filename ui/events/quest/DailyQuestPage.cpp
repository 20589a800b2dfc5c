/*
 * Runs the dialog of the daily quests from its opening to a single answer. Prepare stores the two
 * actions it was opened with, hides the quest of the level page and forbids navigation; ShowQuests
 * fills the row, and OnUpdate keeps the countdown. Play, Leave and Clear all go through
 * isAnswered_, so that only the first of them runs an action. Clear also lifts the ban on
 * navigation, whichever way the page was closed.
 */
#include "ui/events/quest/DailyQuestPage.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/DailyTables.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "engine/time/Clock.h"
#include "progress/handler/PlayHandler.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/quest/TaskBankDataManager.h"
#include "ui/bindings/DailyQuestUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/GameNavigationBarDefine.h"

namespace UI::Quest {

using namespace Platform::Analyze;
using Data::Task::DailyTaskDataManager;
using GameNavigation::BottomNavigationForbidReason;
using Message::MessageCmd;
using Message::Messager;

void DailyQuestPage::Init() {
    ui_ = Get<DailyQuestUI>();
    ui_->PlayTextText->Lang("203");
}

void DailyQuestPage::Prepare(const PageArgs& args) {
    constexpr int SpecialDay = 49;  // a group with words of its own
    GamePage::Prepare(args);
    bool isSpecial = DailyTaskDataManager::Instance()->DailyTaskGroup() == SpecialDay;
    ui_->TitleText->Lang(isSpecial ? "480" : "201");
    ui_->DailyTextText->Lang(isSpecial ? "482" : "199");
    Popup = PopupType::Scale;
    play_ = args.Get<Action>(0);
    quit_ = args.Get<Action>(1);
    isAnswered_ = false;
    // No countdown is negative, so the first update that is not locked writes the text.
    shownSeconds_ = -1;
    Messager::Dispatch(MessageCmd::GameLevelHideQuest);
    // Clear takes this reason back; a way out that skipped it would leave the navigation
    // forbidden.
    Messager::Dispatch(MessageCmd::AddForbidNavigationReason, BottomNavigationForbidReason::DailyQuest);
    ShowQuests();
}

void DailyQuestPage::ShowQuests() {
    const auto& quests = *DailyTaskDataManager::Instance();
    const auto* group = quests.GetGroupConfig();
    int count = group ? static_cast<int>(group->Task.size()) : 0, current = quests.DailyTaskIndex();
    // The index counts from 1, so being past the count means that all quests are done. Without a
    // group the count is 0, and any index from 1 up leaves here before group is used below.
    if (quests.IsDailyTaskLock() || current > count) return;
    if (!Data::Task::TaskBankDataManager::Instance()->GetDailyTask()) return Log::D::Error("没有每日任务");
    if (const auto* chest = Config::ConfItemGroup::Get(group->TotalReward.Id))
        Resource::ResManager::LoadCommonUISprite(ui_->ChestIconImg, chest->Icon);

    Engine::Node* places[] = {ui_->Quest1Go, ui_->Quest2Go, ui_->Quest3Go, ui_->Quest4Go,
                              ui_->Quest5Go, ui_->Quest6Go, ui_->Quest7Go};
    Engine::Node* checks[] = {ui_->Check1Go, ui_->Check2Go, ui_->Check3Go, ui_->Check4Go,
                              ui_->Check5Go, ui_->Check6Go, ui_->Check7Go};
    // With 5 quests and the third one current, places 1 to 5 show and places 1 and 2 have a check
    // mark.
    for (int i = 0; i < static_cast<int>(std::size(places)); ++i) {
        places[i]->SetActive(i < count);
        checks[i]->SetActive(i < current - 1);
    }
}

// Until midnight, when other quests come.
void DailyQuestPage::OnUpdate() {
    Engine::DateTime now = Engine::Clock::Now();
    // From now to the start of the next day: 30 at 23:59:30.
    int seconds = static_cast<int>(now.Date().AddDays(1) - now);
    // Updates come more often than seconds change, so the text is only set for a new value.
    if (seconds == shownSeconds_ || DailyTaskDataManager::Instance()->IsDailyTaskLock()) return;
    shownSeconds_ = seconds;
    ui_->TImeTextText->SetText(Extension::CountdownText::Format(seconds));
}

void DailyQuestPage::AddEvent() {
    events_.Click(ui_->PlayBtnBtn, [this] { Play(); });
    events_.Click(ui_->CloseBtn, [this] { Leave(); });
    events_.Hear(MessageCmd::GameLevelRefreshQuest, [this] { ShowQuests(); });  // midnight has brought others
}

void DailyQuestPage::Play() {
    // The flag is set before anything else, so a second tap, or a tap on the other button, does
    // nothing, and Clear does not run play_ again.
    if (std::exchange(isAnswered_, true)) return;
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameQuestDailyBtn, BtnClick::SourceEnum::SourceQuestDailyDlg,
                             BtnClick::TimingEnum::TimingVoid);
    if (play_) play_();
    UIManager::Instance()->ClosePage(UIType);
    Messager::Dispatch(MessageCmd::GameLevelShowQuest);
    Handler::PlayHandler::OfferNextLevel("playBtn");
}

void DailyQuestPage::Leave() {
    if (std::exchange(isAnswered_, true)) return;
    Messager::Dispatch(MessageCmd::GameLevelShowQuest);
    if (quit_) quit_();
    UIManager::Instance()->ClosePage(UIType);
}

void DailyQuestPage::Clear() {
    GamePage::Clear();
    // Neither button was used. The play action still runs, but no click is reported and no level
    // is offered.
    if (!std::exchange(isAnswered_, true)) {
        Messager::Dispatch(MessageCmd::GameLevelShowQuest);
        if (play_) play_();
    }
    Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, BottomNavigationForbidReason::DailyQuest);
}

}  // namespace UI::Quest
