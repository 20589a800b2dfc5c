#pragma once

#include <array>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::DailyChallenge {

enum class BackToDc { None, Main, LevelWin, GuideBackMain, GuideEnterGame, Fail, Length };  // why its page opens

// The calendar of the daily challenge: which days were won, which past days may be
// played, and the day that the player has chosen.
class DailyChallengeDataManager : public Utils::Singleton<DailyChallengeDataManager> {
public:
    int SelectYear = 0, SelectMonth = 0, SelectDay = 0;
    bool CanPlayReceiveCup = false;  // a cup was won and is not shown yet
    bool IsEnterByDialog = false;

    // What the last game was drawn from, and its rows when that was pool 1.
    int LastPool = 0;
    std::array<int, 4> LastLv{};

    void Init();

    void SelectOneDay(int year, int month, int day);
    bool IsValidDate(int year, int month, int day) const;  // not after today
    bool IsToday(int year, int month, int day) const;
    int TotalFinishDay() const { return Saved().TotalFinishDay; }

    bool GetOneDayCompleteData(int year, int month, int day) const;
    bool GetOneDayUnlockData(int year, int month, int day) const;
    void SetOneDayUnlock(int year, int month, int day, bool isUnlock);

    void CompleteOneDay(int year, int month, int day);     // won: the month may earn a cup
    static std::vector<int> GetStageListByPool(int pool);  // rows of the stage table; empty when there is no such pool

private:
    void SetCup(int year, int month, int cup);
    static Store::DailyChallengeData& Saved() { return Store::StoreRoot::Inst->DailyChallenge; }
};

}  // namespace Data::DailyChallenge
