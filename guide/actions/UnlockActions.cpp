/*
 * Turns the home screen to a tab and, once the movement has had its time, sends the message on
 * which the tab's lock breaks. Every action here finishes at once; the delayed part runs on by
 * itself. Two of them set their state to PreUnlock before the turn, while the contest is unlocked
 * only in the delayed call.
 */
#include "guide/actions/UnlockActions.h"

#include <functional>
#include <utility>

#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/home/GameNavigation.h"

namespace Logic::Guide::Actions {
namespace {

using Data::Unlock::UnlockState;
using Message::MessageCmd;
using Message::Messager;
using UI::GameNavigation::BottomNavigation;
using UI::GameNavigation::BottomNavigationFrom;
using UI::GameNavigation::GameNavigationBarPage;

// The time runs from this call, whether the open bar moves or the bar is opened at the tab first.
// What is passed as then may run after the action is released, so it must not hold on to the
// action; the callers here capture a message or nothing.
void TurnTo(BottomNavigation tab, std::function<void()> then) {
    constexpr float MoveTime = 0.75f;
    if (GameNavigationBarPage::IsOpening()) GameNavigationBarPage::Instance()->MoveToIndex(tab, {});
    else UI::UIManager::Instance()->OpenPage(UI::UIType::GameNavigationBar, {BottomNavigationFrom::None, tab});
    Delay::DelayViewManager::Instance()->Delay(MoveTime, std::move(then));
}
void TurnTo(BottomNavigation tab, MessageCmd unlock) {
    TurnTo(tab, [unlock] { Messager::Dispatch(unlock); });
}

}  // namespace

void DailyChallengeUnlockAction::OnStart() {
    // PreUnlock is a state that GuideTabUnlockCheck still accepts, so a tutorial broken off after
    // this comes again.
    Data::Unlock::UnlockDataManager::Instance()->DcUnlockState() = UnlockState::PreUnlock;
    TurnTo(BottomNavigation::DailyChallenge, MessageCmd::DCUnlock);
    OnFinish();
}

void GuideUnlockAlbumAction::OnStart() {
    Data::DreamAlbum::DreamAlbumDataManager::Instance()->DreamAlbumUnlock() = UnlockState::PreUnlock;
    TurnTo(BottomNavigation::DreamAlbum, MessageCmd::PlayDreamAlbumUnlockAnim);
    // Goes out at once, so dragging is barred well before the animation's message, which waits for
    // the delay.
    Messager::Dispatch(MessageCmd::SetAlbumCanDrag, false);
    OnFinish();
}

// The contest runs for everybody: the player joins at once. Its tab comes into view still locked, for the curtain to rise.
void GuideWeeklyContestUnlockAction::OnStart() {
    TurnTo(BottomNavigation::Rank, [] {
        using Data::Activity::ActivityType;
        // The state is set before the handlers try to open the contest, and the animation is
        // announced last, when both have run.
        Data::Activity::ActivityDataManager::Instance()->SetActivityUnlock(ActivityType::WeeklyRank, UnlockState::Unlock);
        Handler::WeeklyRankHandler::TryOpenActivityInWaitGuideStart();
        Handler::WeeklyRankHandler::TryOpenActivity();
        Messager::Dispatch(MessageCmd::PlayRankUnlockAnim);
    });
    OnFinish();
}

}  // namespace Logic::Guide::Actions
