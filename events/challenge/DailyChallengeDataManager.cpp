/*
 * Keeps the saved days and cups in step with wins and with the date. Init reads today first and
 * then drops old months, which are reckoned from it. A win comes in through CompleteOneDay, which
 * marks the day, holds the month's won days against three marks and stores each cup reached
 * through SetCup. Days, cups and totals lie in the store record; the chosen day and
 * CanPlayReceiveCup are plain members.
 */
#include "events/challenge/DailyChallengeDataManager.h"

#include <algorithm>
#include <tuple>

#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"

namespace Data::DailyChallenge {

using Engine::DateTime;
using Message::MessageCmd;
using Message::Messager;

void DailyChallengeDataManager::Init() {
    Messager::Add(MessageCmd::OnCrossDay, this, &DailyChallengeDataManager::OnCrossDay);
    ReadDate();
    ForgetOldMonths();
}

void DailyChallengeDataManager::OnCrossDay(int /*days*/) {
    Saved().HasPopWindowToday = false;
    // The date is read before the message, so that listeners already see the new day.
    ReadDate();
    Messager::Dispatch(MessageCmd::RefreshDcRedPoint);
}

void DailyChallengeDataManager::ReadDate() {
    DateTime now = Engine::Clock::Now();
    // A clock that was set back leaves today alone: with the 10th stored, a reading of the 8th
    // changes nothing.
    if (IsValidDate(now.Year(), now.Month(), now.Day())) return;
    Saved().CurYear = now.Year();
    Saved().CurMonth = now.Month();
    Saved().CurDay = now.Day();
}

// Not at midnight: a day of such a month may be in play, and bring its cup.
void DailyChallengeDataManager::ForgetOldMonths() {
    constexpr int MonthsKept = 3;  // with this one
    // In May this gives February, and everything up to it goes, so March, April and May stay. In
    // January it reaches back to October of the year before.
    DateTime old = DateTime(CurYear(), CurMonth(), 1).AddMonths(-MonthsKept);
    Won().DeleteUpTo(old.Year(), old.Month());
}

void DailyChallengeDataManager::Release() {
    // Undoes the subscription made in Init.
    Messager::Remove(MessageCmd::OnCrossDay, this, &DailyChallengeDataManager::OnCrossDay);
}

// --- days

void DailyChallengeDataManager::SelectOneDay(int year, int month, int day) {
    SelectYear = year;
    SelectMonth = month;
    SelectDay = day;
    WasSelectedAsToday = IsToday(year, month, day);
}

bool DailyChallengeDataManager::IsValidDate(int year, int month, int day) const {
    if (year < 1 || month < 1 || month > 12 || day < 1) return false;  // no day is chosen
    return std::tuple(year, month, day) <= std::tuple(CurYear(), CurMonth(), CurDay());
}

bool DailyChallengeDataManager::IsToday(int year, int month, int day) const {
    return std::tuple(year, month, day) == std::tuple(CurYear(), CurMonth(), CurDay());
}

bool DailyChallengeDataManager::GetOneDayCompleteData(int year, int month, int day) const {
    return Won().GetOneDayData(year, month, day);
}

const DailyChallengeDataManager::Month* DailyChallengeDataManager::GetOneMonthCompleteData(int year, int month) const {
    return Won().GetOneMonthData(year, month);
}

int DailyChallengeDataManager::GetCompleteDaysNum(int year, int month) const {
    int won = 0;
    if (const Month* days = GetOneMonthCompleteData(year, month)) {
        for (const auto& [day, isWon] : *days) won += isWon;
    }
    return won;
}

bool DailyChallengeDataManager::GetOneDayUnlockData(int year, int month, int day) const {
    return Unlocked().GetOneDayData(year, month, day);
}

void DailyChallengeDataManager::SetOneDayUnlock(int year, int month, int day, bool isUnlock) {
    Unlocked().SetOneDayData(year, month, day, isUnlock);
}

bool DailyChallengeDataManager::CheckHasUnlockDay(int year, int month) const {
    bool isCurrent = std::tuple(year, month) == std::tuple(CurYear(), CurMonth());
    // In the current month only days before today count: on the 10th days 1 to 9 are checked, and
    // on the 1st none, which gives false.
    int last = isCurrent ? CurDay() - 1 : DateTime::DaysInMonth(year, month);
    for (int day = 1; day <= last; ++day) {
        if (!GetOneDayUnlockData(year, month, day)) return true;
    }
    return false;
}

void DailyChallengeDataManager::CompleteOneDay(int year, int month, int day) {
    // Also keeps the month within 1 to 12, which SetCup needs for its index.
    if (!IsValidDate(year, month, day)) return;
    Won().SetOneDayData(year, month, day, true);
    ++Saved().TotalFinishDay;
    using Define = DailyChallengeDataDefine;
    const int marks[] = {Define::FirstCupProgress(), Define::SecondCupProgress(), DateTime::DaysInMonth(year, month)};
    // The day is marked before this count, so the win itself is in it.
    int won = GetCompleteDaysNum(year, month), best = GetOneMonthCupNum(year, month);
    // Goes upwards so that the highest cup is stored last. With 14 days won and marks of 7 and 14,
    // a month with cup 1 gets only cup 2, while one without a cup gets both, and each adds to its
    // own total.
    for (int cup = 1; cup <= 3; ++cup) {
        if (best < cup && won >= marks[cup - 1]) SetCup(year, month, cup);
    }
}

std::vector<int> DailyChallengeDataManager::GetStageListByPool(int pool) {
    std::vector<int> rows;
    for (const auto& [id, stage] : Config::ConfDcStage::Data) {
        if (stage.Pool == pool) rows.push_back(id);
    }
    return rows;
}

// --- cups

void DailyChallengeDataManager::SetCup(int year, int month, int cup) {
    int* totals[] = {&Saved().TotalMedalCount, &Saved().TotalCrownCount, &Saved().TotalTrophyCount};
    // This is a copy, so the changed year has to be set back into the record.
    std::vector<int> cups = GetOneYearCupData(year);
    cups[static_cast<std::size_t>(month - 1)] = cup;
    Saved().MonthCupData.Set(year, cups);
    ++*totals[cup - 1];
    CanPlayReceiveCup = true;
}

std::vector<int> DailyChallengeDataManager::GetOneYearCupData(int year) const {
    std::vector<int> cups = Saved().MonthCupData.Get(year);
    // A year that was never saved becomes twelve zeros, which means no cups.
    cups.resize(12);
    return cups;
}

int DailyChallengeDataManager::GetOneMonthCupNum(int year, int month) const {
    return month >= 1 && month <= 12 ? GetOneYearCupData(year)[static_cast<std::size_t>(month - 1)] : 0;
}

bool DailyChallengeDataManager::IsGetNewCup(int year, int month) const {
    using Define = DailyChallengeDataDefine;
    int won = GetCompleteDaysNum(year, month);
    // Compares for equality: with a mark of 7 it is true at 7 won days and false again at 8. The
    // month is checked first, so DaysInMonth is not asked about one that does not exist.
    return month >= 1 && month <= 12 &&
           (won == Define::FirstCupProgress() || won == Define::SecondCupProgress() || won == DateTime::DaysInMonth(year, month));
}

}  // namespace Data::DailyChallenge
