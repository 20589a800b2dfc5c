#pragma once

#include <array>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/DailyChallengeData.h"
#include "core/utils/Singleton.h"
#include "events/challenge/CalendarData.h"
#include "events/challenge/DailyChallengeDataDefine.h"

namespace Data::DailyChallenge {

// The calendar of the daily challenge: which days were won, which past days may be
// played, the cups of each month, and the day that the player has chosen. Its today
// never goes back.
class DailyChallengeDataManager : public Utils::Singleton<DailyChallengeDataManager> {
public:
    using Month = CalendarData<bool>::Month;

    int SelectYear = 0, SelectMonth = 0, SelectDay = 0;
    bool WasSelectedAsToday = false;  // its game may go on beyond midnight
    bool CanPlayReceiveCup = false;   // a cup was won since the last was shown; for pages that want to tell
    bool IsEnterByDialog = false;

    // What the last game was drawn from, and its rows when that was pool 1.
    int LastPool = 0;
    std::array<int, 4> LastLv{};

    void Init();
    void Release();

    // --- days
    int CurYear() const { return Saved().CurYear; }
    int CurMonth() const { return Saved().CurMonth; }
    int CurDay() const { return Saved().CurDay; }
    void SelectOneDay(int year, int month, int day);
    int GetSelectLevelIdForEvent() const { return SelectYear * 10000 + SelectMonth * 100 + SelectDay; }  // in reports
    bool IsValidDate(int year, int month, int day) const;                                                // not after today
    bool IsToday(int year, int month, int day) const;

    bool GetOneDayCompleteData(int year, int month, int day) const;
    const Month* GetOneMonthCompleteData(int year, int month) const;  // none when no day of it was won
    int GetCompleteDaysNum(int year, int month) const;
    bool GetOneDayUnlockData(int year, int month, int day) const;
    void SetOneDayUnlock(int year, int month, int day, bool isUnlock);
    bool CheckHasUnlockDay(int year, int month) const;  // it has a past day that may not be played yet

    void CompleteOneDay(int year, int month, int day);     // won: the month may earn a cup
    static std::vector<int> GetStageListByPool(int pool);  // rows of the stage table; empty when there is no such pool

    // --- cups. 0 none, 1 medal, 2 crown, 3 trophy.
    int GetOneMonthCupNum(int year, int month) const;
    std::vector<int> GetOneYearCupData(int year) const;  // twelve
    bool IsGetNewCup(int year, int month) const;         // the last win has brought one
    int TotalFinishDay() const { return Saved().TotalFinishDay; }
    int TotalMedalCount() const { return Saved().TotalMedalCount; }
    int TotalCrownCount() const { return Saved().TotalCrownCount; }
    int TotalTrophyCount() const { return Saved().TotalTrophyCount; }

    // --- its notice, once a day
    bool CanPopWindow() const { return !Saved().HasPopWindowToday; }
    void FinishPopWindow() { Saved().HasPopWindowToday = true; }

private:
    void OnCrossDay(int days);
    void ReadDate();
    void ForgetOldMonths();
    void SetCup(int year, int month, int cup);
    static CalendarData<bool> Won() { return CalendarData<bool>(Saved().DayCompleteData); }
    static CalendarData<bool> Unlocked() { return CalendarData<bool>(Saved().DayUnlockData); }
    static Store::DailyChallengeData& Saved() { return Store::StoreRoot::Inst->DailyChallenge; }
};

}  // namespace Data::DailyChallenge
