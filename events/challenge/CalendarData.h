#pragma once

#include <algorithm>

#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

namespace Data::DailyChallenge {

// A value for each day of a calendar, in maps that somebody else keeps.
template <class T>
class CalendarData {
public:
    using Month = Engine::OrderedMap<int, T>;
    using Year = Engine::OrderedMap<int, Month>;
    using Years = Engine::OrderedMap<int, Year>;

    explicit CalendarData(Years& years) : years_(years) {}

    // None, or a default value, for what was never set.
    const Month* GetOneMonthData(int year, int month) const {
        const Year* months = years_.Find(year);
        return months ? months->Find(std::clamp(month, 1, 12)) : nullptr;
    }
    T GetOneDayData(int year, int month, int day) const {
        const Month* days = GetOneMonthData(year, month);
        return days ? days->Get(day) : T();
    }
    void SetOneDayData(int year, int month, int day, T value) { years_[year][month].Set(day, value); }

    void DeleteUpTo(int lastYear, int lastMonth) {
        for (auto& [year, months] : years_) {
            if (year < lastYear) years_.Remove(year);
        }
        Year* months = years_.Find(lastYear);
        for (int month = 1; months && month <= lastMonth; ++month) months->Remove(month);
    }

private:
    Years& years_;
};

}  // namespace Data::DailyChallenge
