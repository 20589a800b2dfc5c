#pragma once

#include <array>

#include "events/challenge/DailyChallengeDataDefine.h"
#include "ui/effects/PfxType.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class DailyChallengeCalendarUI;

namespace DailyChallenge {

class DayItem;
class MonthLoopItem;

// The calendar of the daily challenge, a tab of the main screen: this month and the two
// before it, a level for every day, and three cups for the won days of a month. Today is
// free, an earlier day costs an advertisement. After a won day it opens by itself, stamps
// the day and fills the bar. Opened with why (BackToDc), what to call when that is done,
// and what to call when the player leaves.
class DailyChallengePage : public GamePage {
public:
    bool PrePrepare() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    static constexpr int MonthCount = 3;  // the last is the current one

    void ShowLock(bool isLocked);
    Engine::Routine PlayUnlockAnim();

    // --- months and days
    void ReadCalendar();
    void TurnToToday();
    int OpeningMonth() const;  // the newest in which there is something to win
    MonthLoopItem& Month() const { return *months_[static_cast<std::size_t>(index_)]; }
    bool CanChoose() const;
    void ShowMonth(int index, bool isGliding);
    void SlideTo(int index, bool isGliding);
    void Select(DayItem* day);
    void ReportAd();

    // --- the bar and its cups
    int WonDays() const;
    float BarProgress(int wonDays) const;
    void ShowCups(int count);

    // --- a day was won
    bool PrepareWin();
    Engine::Routine ShowWin();
    Engine::Routine ShowNewCup(int cup);
    void ShowCupPfx(View::Effect::Pfx::PfxType kind, int cup, Engine::Vec3 from, Engine::Vec3 to, float time) const;
    void EndWin();

    void OnClickPlayBtn();
    void OnClickTrophyBtn();
    void OnClickCloseBtn();

    DailyChallengeCalendarUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;
    std::array<MonthLoopItem*, MonthCount> months_{};
    int index_ = MonthCount - 1;
    DayItem* selected_ = nullptr;
    DayItem* won_ = nullptr;  // while it is shown how it was won
    Action enterLevelCallBack_, quitCallBack_;
    bool isPlayBtnClicked_ = false;  // a game begins: nothing else can be chosen
    bool hasSendAdTimingEvent_ = false;
    bool isDayOver_ = false;  // the last one of the calendar that is shown
};

}  // namespace DailyChallenge
}  // namespace UI
