/*
 * Draws the daily quest and plays its changes. Messages come in through Listen: a show message
 * redraws the standing state without animation, while accept, add and finish each carry their own
 * data and animate from what is already drawn. They share shown_, the count last given to
 * SetProgress, which Add checks before it animates and Finish uses to see whether the bar still
 * has to fill. Finish holds the reward back until bar and entrance are through, then GiveOne or
 * GiveMany passes the caller's callback on. UpdateTime runs apart from this and keeps only the
 * last second it handled.
 */
#include "ui/home/QuestBar.h"

#include <algorithm>
#include <string>

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/config/DailyTables.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/utils/TimeUtils.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiRect.h"
#include "events/album/DreamAlbumViewManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/quest/TaskBankDataManager.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

using Config::ConfDailyTask;
using Config::ConfigIdCount;
using Data::Task::DailyTaskDataManager;
using Data::Task::TaskBankDataManager;
using Delay::DelayViewManager;
using Message::MessageCmd;
using Resource::ResManager;
using UI::CommonReward::ChestKelvorType;
using UI::CommonReward::CommonRewardDefine;
using UI::CommonReward::FlyRewardData;
using UI::CommonReward::OneCommonReward;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using namespace View::Effect::Pfx::Base;
using namespace View::Effect::Pfx::PfxData;

namespace UI::GameLevel {
namespace {

constexpr const char* AppearClip = "DailyQuestBarAppear";
constexpr const char* RefreshClip = "DailyQuestBarRefresh";
constexpr const char* EndClip = "DailyQuestBarEnd";

DailyTaskDataManager& Quest() { return *DailyTaskDataManager::Instance(); }

// Task numbers count from 1, so index 1 reads Task[0]. Index 0, or 6 in a group of five, gives
// null, and callers take that as nothing to draw.
const Config::ConfTaskBank* TaskOf(const ConfDailyTask& group, int index) {
    bool isThere = index >= 1 && index <= static_cast<int>(group.Task.size());
    return isThere ? Config::ConfTaskBank::Get(group.Task[static_cast<std::size_t>(index) - 1]) : nullptr;
}

}  // namespace

// Entry i of slots_ and of checks_ belongs to the same task, number i + 1; ShowTask relies on both
// lists having this order.
QuestBar::QuestBar(GameLevelUI& ui)
    : ui_(ui),
      slots_{ui.Quest1Go, ui.Quest2Go, ui.Quest3Go, ui.Quest4Go, ui.Quest5Go, ui.Quest6Go, ui.Quest7Go},
      checks_{ui.Check1Go, ui.Check2Go, ui.Check3Go, ui.Check4Go, ui.Check5Go, ui.Check6Go, ui.Check7Go} {
    ui.TImeTitleTextText->Lang("204");
    ui.QuestTimeTextText->Lang("616");
    ui.QuestBtnTextText->Lang("615");
    ui.RewardTextMaxText->Lang(CommonRewardDefine::MaxText);
    ui.ProgressBarSlider->SetCanDrag(false);
    ui.DailyQuestAnim->Pose(0, AppearClip);  // out of sight until there is a task to show
    ReloadProgress();
}

void QuestBar::ReloadProgress() {
    const auto* task = TaskBankDataManager::Instance()->GetDailyTask();
    // Without a held task the count is -1, which no real progress equals; Finish raises it to 0
    // before it animates.
    shown_ = task ? task->Count : -1;
}

// The handlers keep a bare pointer to this bar, so it has to live as long as events can call them.
void QuestBar::Listen(Core::PageEvents& events) {
    events.Hear(MessageCmd::GameLevelShowQuest, [this] {
        // Prepare has to come along, because Redraw returns early for a locked quest and never
        // switches between the open and the locked board.
        Prepare();
        Redraw();
    });
    events.Hear(MessageCmd::GameLevelHideQuest, [this] {
        ui_.DailyQuestGo->SetActive(false);
        ui_.DailyQuestLockGo->SetActive(false);
    });
    events.Hear(MessageCmd::GameLevelAcceptDailyTask, this, &QuestBar::Accept);
    events.Hear(MessageCmd::GameLevelAddDailyTask, this, &QuestBar::Add);
    events.Hear(MessageCmd::GameLevelFinishDailyTask, this, &QuestBar::Finish);
}

void QuestBar::Prepare() {
    bool isOpen = !Quest().IsDailyTaskLock();
    ui_.DailyQuestGo->SetActive(isOpen);
    ui_.DailyQuestLockGo->SetActive(!isOpen);
    ui_.QuestBtnGo->SetActive(Quest().CanRefresh());
    const auto* common = Config::ConfCommon::Get(0);
    // The text is written only while the quest is locked; without the common row the label keeps
    // what it had.
    if (!isOpen && common) ui_.LockedTextText->Lang("342", static_cast<float>(common->DailyTaskUnlock));
}

// --- As it stands

void QuestBar::Redraw() {
    const auto* group = Quest().GetGroupConfig();
    if (Quest().IsDailyTaskLock() || !group) return;
    int index = Quest().DailyTaskIndex();
    // One past the last task means that the day is done: in a group of five, index 6 plays the end
    // clip. An index below 1 gets past this test but finds no task further down, so the bar stays
    // untouched.
    if (index > static_cast<int>(group->Task.size())) return ShowEnd();
    const auto* held = TaskBankDataManager::Instance()->GetDailyTask();
    const auto* task = TaskOf(*group, index);
    if (!held || !task) return;
    Stand();
    ShowTask(*group, index);
    ShowReward(Quest().RewardOf(*group, index, Quest().IsDailyTaskRewardUnlock(), Quest().DailyTaskDayFirst()));
    shown_ = held->Count;
    SetProgress(shown_, task->Target, shown_, false);
}

// Poses the bar at the last moment of the entrance clip, the counterpart of the pose at 0 in the
// constructor.
void QuestBar::Stand() { ui_.DailyQuestAnim->Pose(ui_.DailyQuestAnim->Length(AppearClip), AppearClip); }

void QuestBar::ShowEnd() {
    // Asked again here, since the answer from Prepare may date from before the last task was
    // finished.
    ui_.QuestBtnGo->SetActive(Quest().CanRefresh());
    ui_.DailyQuestAnim->Play(EndClip);
}

void QuestBar::ShowTask(const ConfDailyTask& group, int index) {
    const auto* task = TaskOf(group, index);
    if (!task) return;
    ResManager::LoadCommonUISprite(ui_.QuestIconImg, task->Icon);
    ui_.ProgressTextText->Lang(task->Doc, std::to_string(task->Target));
    const auto* chest = Config::ConfItemGroup::Get(group.TotalReward.Id);
    if (chest) ResManager::LoadCommonUISprite(ui_.ChestIconImg, chest->Icon);
    for (int i = 0; i < static_cast<int>(slots_.size()); ++i) {
        // Slots past the end of the group are hidden; a group of five leaves the last two dark.
        slots_[static_cast<std::size_t>(i)]->SetActive(i < static_cast<int>(group.Task.size()));
        // Ticks go to the tasks before the current one: with index 3, entries 0 and 1 are ticked
        // and task 3 itself is not, even while Finish plays it.
        checks_[static_cast<std::size_t>(i)]->SetActive(i < index - 1);
    }
}

void QuestBar::ShowReward(ConfigIdCount reward) {
    // Extra moves and ordinary items use different nodes, so one set is switched off as the other
    // comes on.
    bool isMoves = reward.Id == Config::Items::ExtraMoves;
    ui_.RewardAddMoveGo->SetActive(isMoves);
    ui_.RewardIconBgGo->SetActive(!isMoves);
    if (isMoves) {
        ui_.RewardTextNumberText->SetText("+" + std::to_string(reward.Count));
        ui_.RewardTextMaxGo->SetActive(reward.Count == CommonRewardDefine::MostExtraMoves);
        return;
    }
    constexpr int Uncounted = 19;
    const auto* item = Config::ConfItem::Get(reward.Id);
    ResManager::LoadCommonUISprite(ui_.RewardImg, item ? item->Icon : "");
    // GiveOne hides this node and the number when a reward takes off, so they must be switched on
    // again for the next task.
    ui_.RewardGo->SetActive(true);
    ui_.RewardNumGo->SetActive(reward.Id != Uncounted);
    // Coins show the bare number, other items a multiplier: 500 coins read "500", three of an item
    // read "x3".
    ui_.RewardNumText->SetText((Config::Items::IsCoins(reward.Id) ? "" : "x") + std::to_string(reward.Count));
}

// With value 3, target 10 and before 1, the animated way sets the bar to 0.1, waits 0.2 seconds,
// runs to 0.3 in 0.8 seconds and returns 1.0. Without animation it draws at once and returns 0, so
// callers can add the result to a delay as it is.
float QuestBar::SetProgress(int value, int target, int before, bool isAnimated) {
    constexpr float Wait = 0.2f, Way = 0.8f;
    // A target of zero or less gives an empty bar instead of a division by zero.
    auto part = [target](int count) { return target > 0 ? static_cast<float>(count) / static_cast<float>(target) : 0; };
    auto write = [this, target](int count) { ui_.QuestTextText->SetText(std::to_string(count) + "/" + std::to_string(target)); };
    auto& bar = *ui_.ProgressBarSlider;
    // Takes the final value before the animation starts, so an Add that comes meanwhile is
    // compared with where the bar is going.
    shown_ = value;
    if (!isAnimated) {
        write(value);
        bar.SetProgress(part(value));
        return 0;
    }
    bar.SetProgress(part(before));
    // Whether the target is reached is settled now and copied; a step that stays below it does not
    // vibrate.
    auto vibrate = [isFull = value >= target] {
        if (isFull) Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level2);
    };
    bar.AddProgressAnim(part(value), Way, vibrate, Wait);
    // The number has the same delay and length as the bar, so both arrive together.
    Engine::RunInt([before] { return before; }, write, value, Way).SetDelay(Wait).SetOwner(*ui_.QuestTextText);
    return Wait + Way;
}

// --- As it changes

void QuestBar::Accept(DailyTaskData task, std::function<void()> done) {
    // The first task brings the whole bar in; later ones only change its content.
    ui_.DailyQuestAnim->Play(task.Index == 1 ? AppearClip : RefreshClip);
    // Called once the clip has started, without waiting for its end, and ahead of the table
    // lookups, so a missing row cannot hold the caller up.
    if (done) done();
    const auto* group = ConfDailyTask::Get(task.Group);
    const auto* row = group ? TaskOf(*group, task.Index) : nullptr;
    if (!row) return;
    ShowTask(*group, task.Index);
    ShowReward(Quest().RewardOf(*group, task.Index, task.isRewardUnlock, task.IsDayFirst));
    // This also sets shown_ to 0, so the first Add of the new task has to start from 0.
    SetProgress(0, row->Target, 0, false);
}

void QuestBar::Add(DailyTaskAdd add, bool isRewardUnlock) {
    // Steps must join up: with 2 drawn, a step from 2 to 3 is animated, while one from 4 to 5 is
    // logged and the bar is redrawn from the stored quest.
    if (add.Old != shown_) {
        Log::D::Error("数据异常， old : {0}, oldCount : {1}", add.Old, shown_);
        return Redraw();
    }
    const auto* group = ConfDailyTask::Get(add.Group);
    const auto* row = group ? TaskOf(*group, add.Index) : nullptr;
    if (!row) return;
    // An entrance that is still running goes on; posing the bar now would cut it short.
    if (!ui_.DailyQuestAnim->IsPlaying()) Stand();
    ShowTask(*group, add.Index);
    ShowReward(Quest().RewardOf(*group, add.Index, isRewardUnlock, add.IsDayFirst));
    SetProgress(add.NewValue, row->Target, add.Old, true);
}

// The map waits for the call: it always comes.
void QuestBar::Finish(DailyTaskData task, RewardRef one, RewardRef many, std::function<void()> done) {
    const auto* group = ConfDailyTask::Get(task.Group);
    const auto* row = group ? TaskOf(*group, task.Index) : nullptr;
    float wait = 0;
    // Null when there is no single reward or when it is of another kind; the choice below then
    // falls to many.
    auto single = std::dynamic_pointer_cast<const OneCommonReward>(one);
    if (row) {
        if (!ui_.DailyQuestAnim->IsPlaying()) Stand();
        ShowTask(*group, task.Index);
        // Shows the reward that was really handed over rather than working it out again from the
        // table.
        if (single) ShowReward({single->Id, single->Num});
        // If an earlier Add already filled the bar, it does not fill twice and wait stays 0. With
        // 2 of 5 drawn it runs from 2 to 5 and wait becomes 1 second.
        if (shown_ != row->Target) wait = SetProgress(row->Target, row->Target, std::max(shown_, 0), true);
    }
    // Adds what is left of the entrance: with a clip of 1.5 seconds now at 0.6, that is 0.9 more.
    // The min keeps the rest from going negative when the time is already past that length.
    if (waitsForBar_ && ui_.DailyQuestAnim->IsPlaying())
        wait +=
            ui_.DailyQuestAnim->Length(AppearClip) - std::min(ui_.DailyQuestAnim->Time(), ui_.DailyQuestAnim->Length(AppearClip));
    // The copies of the shared pointers keep the reward alive until the delay ends. A single
    // reward wins over many, and with neither the caller still gets its call.
    DelayViewManager::Instance()->Delay(wait, [=, this] {
        if (single) return GiveOne(*single, one, done);
        if (many) return GiveMany(many, done);
        Log::D::Error("[GameLevelPage] A finished quest without a reward");
        if (done) done();
    });
}

// --- Rewards

void QuestBar::GiveOne(const OneCommonReward& reward, RewardRef shown, std::function<void()> done) {
    // Cards leave by the album, which takes over the callback; nothing flies from the bar for
    // them.
    if (CommonRewardDefine::IsCardItem(reward.Id)) {
        auto& album = *Logic::DreamAlbum::DreamAlbumViewManager::Instance();
        album.SetShowCardList(reward.DrawCardResults);  // it may have been granted while the game started
        return album.ShowCollectedCard(0, done);
    }
    constexpr float Flight = 0.5f, AfterTap = 2;
    bool isMoves = reward.Id == Config::Items::ExtraMoves;
    auto effect = PfxInfoFactory::Pop(isMoves                             ? PfxType::GameAddMovePfx
                                      : Config::Items::IsCoins(reward.Id) ? PfxType::CoinFlyWithoutAnim
                                                                          : PfxType::FeedPetFoodPfx,
                                      ui_.RewardGo->Position());
    // The payload depends on the effect: extra moves need their count, other items their id, and
    // coins get none.
    if (isMoves) {
        auto data = PfxDataFactory::Pop<GameAddMovePfxData>();
        data->AddMoveNum = reward.Num;
        effect->Data = data;
    } else if (!Config::Items::IsCoins(reward.Id)) {
        auto data = PfxDataFactory::Pop<IntPfxData>();
        data->value = reward.Id;
        effect->Data = data;
    }
    // The drawn reward vanishes just before the effect starts from the same place, so it seems to
    // lift off the bar.
    for (Engine::Node* part : {ui_.RewardGo, ui_.RewardNumGo, ui_.RewardAddMoveGo}) part->SetActive(false);
    PfxManager::Instance()->ShowEffect(effect);
    // Without a node there is no flight to see, but the delay below still runs and hands the
    // callback on.
    if (Engine::Node* node = PfxManager::Instance()->GetEffect(effect)) {
        Engine::Vec3 end = ui_.RewardEndPosGo->Position();
        node->SetLocalScale(isMoves ? 0.4f : 1);
        // Each axis has its own easing, which bends the path into a curve; InBack first draws back
        // a little before it goes.
        MoveXTo(*node, end.x, Flight).SetEase(Engine::Ease::InQuart);
        MoveYTo(*node, end.y, Flight).SetEase(Engine::Ease::InBack);
        ScaleTo(*node, isMoves ? 1.0f : 2.0f, Flight).SetEase(Engine::Ease::InSine);
    }
    DelayViewManager::Instance()->Delay(Flight, [effect, shown, done] {
        Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level2);
        FlyRewardData data{
            .Reward = shown, .CallBack = done, .Delay = AfterTap, .SpecieScene = CommonReward::SpecieScene::DailyTask};
        // The flown effect stays until the shown callback comes, so the reward does not disappear
        // between landing and page.
        CommonReward::ShowReward(data, [effect] { PfxManager::Instance()->RemoveEffect(effect); });
    });
}

void QuestBar::GiveMany(RewardRef reward, std::function<void()> done) {
    using namespace Platform::Analyze;
    constexpr float AfterTap = 2;
    // The bar changes to its end state before the gift opens over it.
    ShowEnd();
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    CommonReward::ShowReward({.Reward = reward, .Type = ChestKelvorType::Gift, .CallBack = done, .Delay = AfterTap});
}

// --- The time until new quests come

void QuestBar::UpdateTime(bool force) {
    // A locked quest needs no clock, unless the caller forces the update.
    if (Quest().IsDailyTaskLock() && !force) return;
    Engine::DateTime now = Engine::Clock::Now();
    // Seconds to the next midnight: at 21:30:00 this is 9000.
    auto left = static_cast<std::int64_t>(now.Date().AddDays(1) - now);
    // The new day has begun, and the game has not seen it yet: the last second stands still.
    if (Data::EnvDataManager::Instance()->LastDayTime().Date() != now.Date()) left = 1;
    // Frequent calls cost little, as the labels are touched only when the second changes.
    if (left == shownTime_ && !force) return;
    shownTime_ = left;
    // 3725 seconds split into 1 hour, 2 minutes and 5 seconds; below one hour the hours are left
    // out of the text.
    int hours = static_cast<int>(left / 3600), minutes = static_cast<int>(left / 60 % 60), seconds = static_cast<int>(left % 60);
    std::string text =
        hours > 0 ? Utils::TimeUtils::FormatTime(hours, minutes, seconds) : Utils::TimeUtils::FormatTime(minutes, seconds);
    if (Quest().IsDailyTaskLock()) return;
    // The bar may still show the last quest when all are done.
    for (auto* clock : {ui_.TImeTextText, ui_.TImeText2Text}) clock->SetText(text);
}

}  // namespace UI::GameLevel
