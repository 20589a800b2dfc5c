/*
 * Keeps the daily calendar: the latest day reached, which days are done or unlocked, and the
 * stages of a pool. Init moves the saved today forward, and the date checks compare against that
 * day and not against the clock, so it has to run before they are asked.
 */
#include "events/daily/DailyChallengeDataManager.h"

#include <tuple>

#include "core/config/LevelTables.h"
#include "engine/time/Clock.h"

namespace Data::DailyChallenge {
namespace {

template <class Calendar>
bool IsMarked(const Calendar& calendar, int year, int month, int day) {
    // A year or month without an entry counts as not marked, and looking it up adds nothing to the
    // save.
    const auto* months = calendar.Find(year);
    const auto* days = months ? months->Find(month) : nullptr;
    return days && days->Get(day);
}

}  // namespace

// The calendar's today never moves backwards, however the device's clock is set.
void DailyChallengeDataManager::Init() {
    Engine::DateTime now = Engine::Clock::Now();
    // Also leaves when the clock shows the saved day itself, so the save is written only for a
    // later day.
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
    // Tuples compare the year first, then the month, then the day: day 31 of month 1 comes before
    // day 1 of month 2. Today itself is valid.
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

std::vector<int> DailyChallengeDataManager::GetStageListByPool(int pool) {
    // Holds row ids in the table's order, and stays empty when no stage has the pool.
    std::vector<int> rows;
    for (const auto& [id, stage] : Config::ConfDcStage::Data) {
        if (stage.Pool == pool) rows.push_back(id);
    }
    return rows;
}

}  // namespace Data::DailyChallenge
