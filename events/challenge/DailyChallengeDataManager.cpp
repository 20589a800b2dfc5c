#include "events/challenge/DailyChallengeDataManager.h"

#include <tuple>

#include "core/config/CommonTable.h"
#include "core/config/LevelTables.h"
#include "engine/time/Clock.h"

namespace Data::DailyChallenge {
namespace {

template <class Calendar>
bool IsMarked(const Calendar& calendar, int year, int month, int day) {
    const auto* months = calendar.Find(year);
    const auto* days = months ? months->Find(month) : nullptr;
    return days && days->Get(day);
}

}  // namespace

// The calendar's today never moves backwards, however the device's clock is set.
void DailyChallengeDataManager::Init() {
    Engine::DateTime now = Engine::Clock::Now();
    if (IsValidDate(now.Year(), now.Month(), now.Day())) return;
    Saved().CurYear = now.Year();
    Saved().CurMonth = now.Month();
    Saved().CurDay = now.Day();
}

void DailyChallengeDataManager::SelectOneDay(int year, int month, int day) {
    SelectYear = year;
    SelectMonth = month;
    SelectDay = day;
}

bool DailyChallengeDataManager::IsValidDate(int year, int month, int day) const {
    if (year < 1 || month < 1 || month > 12 || day < 1) return false;  // no day is chosen
    return std::tuple(year, month, day) <= std::tuple(Saved().CurYear, Saved().CurMonth, Saved().CurDay);
}

bool DailyChallengeDataManager::IsToday(int year, int month, int day) const {
    return std::tuple(year, month, day) == std::tuple(Saved().CurYear, Saved().CurMonth, Saved().CurDay);
}

bool DailyChallengeDataManager::GetOneDayCompleteData(int year, int month, int day) const {
    return IsMarked(Saved().DayCompleteData, year, month, day);
}

bool DailyChallengeDataManager::GetOneDayUnlockData(int year, int month, int day) const {
    return IsMarked(Saved().DayUnlockData, year, month, day);
}

void DailyChallengeDataManager::SetOneDayUnlock(int year, int month, int day, bool isUnlock) {
    Saved().DayUnlockData[year][month].Set(day, isUnlock);
}

void DailyChallengeDataManager::CompleteOneDay(int year, int month, int day) {
    if (!IsValidDate(year, month, day)) return;
    auto& days = Saved().DayCompleteData[year][month];
    days.Set(day, true);
    ++Saved().TotalFinishDay;

    int won = 0;
    for (const auto& [one, isWon] : days) won += isWon;
    const auto* common = Config::ConfCommon::Get(0);
    std::vector<int> marks = common ? common->DcProgressValue : std::vector<int>();
    marks.resize(2, Engine::DateTime::DaysInMonth(year, month));
    marks.push_back(Engine::DateTime::DaysInMonth(year, month));
    std::vector<int>& cups = Saved().MonthCupData[year];
    cups.resize(12);
    int best = cups[month - 1];
    for (int cup = 1; cup <= 3; ++cup) {
        if (best < cup && won >= marks[cup - 1]) SetCup(year, month, cup);
    }
}

void DailyChallengeDataManager::SetCup(int year, int month, int cup) {
    int* totals[] = {&Saved().TotalMedalCount, &Saved().TotalCrownCount, &Saved().TotalTrophyCount};
    Saved().MonthCupData[year][month - 1] = cup;
    ++*totals[cup - 1];
    CanPlayReceiveCup = true;
}

std::vector<int> DailyChallengeDataManager::GetStageListByPool(int pool) {
    std::vector<int> rows;
    for (const auto& [id, stage] : Config::ConfDcStage::Data) {
        if (stage.Pool == pool) rows.push_back(id);
    }
    return rows;
}

}  // namespace Data::DailyChallenge
