/*
 * Moves the daily challenge's selected day, its unlock state and its page flags, which sit in the
 * shared DailyChallengeDataManager. A day must be selected before UnlockOneDay, because that takes
 * its date from the stored selection. PlayHandler::OnClickPlayDc reads the same selection when the
 * player taps play.
 */
#include "progress/handler/DailyChallengeHandler.h"

#include "engine/time/DateTime.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "guide/GuideManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/home/GameNavigation.h"

namespace Handler {

using namespace UI::GameNavigation;
using Data::DailyChallenge::BackToDc;
using Data::DailyChallenge::DailyChallengeDataManager;
using Data::Unlock::UnlockDataManager;
using Data::Unlock::UnlockState;

void DailyChallengeHandler::SelectOneDay(int year, int month, int day) {
    DailyChallengeDataManager::Instance()->SelectOneDay(year, month, day);
}

bool DailyChallengeHandler::SelectLatestDay() {
    constexpr int Months = 3;
    const auto& calendar = *DailyChallengeDataManager::Instance();
    int year = calendar.CurYear(), month = calendar.CurMonth(), day = calendar.CurDay();
    // The current month counts as the first of the three and is searched only from today back to
    // its first day; the two before it are searched from their last day. On 2 March the order is 2
    // March, 1 March, the end of February and so on down to 1 January.
    for (int back = 0; back < Months; ++back) {
        for (; day >= 1; --day) {
            if (calendar.GetOneDayCompleteData(year, month, day)) continue;
            SelectOneDay(year, month, day);
            return true;
        }
        month = month == 1 ? 12 : month - 1;
        // A month of 12 here can only come from stepping back out of January, so the year drops
        // just then. DaysInMonth needs the corrected year for the length of February.
        if (month == 12) --year;
        day = Engine::DateTime::DaysInMonth(year, month);
    }
    return false;
}

void DailyChallengeHandler::UnlockOneDay() {
    auto& days = *DailyChallengeDataManager::Instance();
    days.SetOneDayUnlock(days.SelectYear, days.SelectMonth, days.SelectDay, true);
}

void DailyChallengeHandler::OpenMainWindow(BackToDc from, std::function<void()> enterLevelCall, std::function<void()> quitCall) {
    if (auto* bar = GameNavigationBarPage::Instance()) {
        bar->MoveToIndex(BottomNavigation::DailyChallenge, {from, enterLevelCall, quitCall});
    } else if (auto* pages = UI::UIManager::Instance()) {
        pages->OpenPage(UI::UIType::GameNavigationBar,
                        {BottomNavigationFrom::None, BottomNavigation::DailyChallenge, from, enterLevelCall, quitCall});
    }
}

void DailyChallengeHandler::FinishReceiveCupAni() { DailyChallengeDataManager::Instance()->CanPlayReceiveCup = false; }

void DailyChallengeHandler::SetIsEnterByDialog(bool value) { DailyChallengeDataManager::Instance()->IsEnterByDialog = value; }

void DailyChallengeHandler::UnlockDc() {
    UnlockState& state = UnlockDataManager::Instance()->DcUnlockState();
    // Only the step from PreUnlock counts: a locked challenge stays locked, and a repeated tap
    // neither tells the guide again nor changes the state.
    if (state != UnlockState::PreUnlock) return;
    if (auto* guide = Logic::Guide::GuideManager::Instance()) guide->UpdateFromButton(Logic::Guide::GuideButtonType::DCPlay);
    state = UnlockState::Unlock;
}

}  // namespace Handler
