/*
 * Lays out one month on a fixed set of day cells. OnCreate loads the cells once, and Show then
 * reuses them for whatever month is asked, reading each day's state from the calendar data. Day
 * and LatestOpenDay search those same cells, so their answers hold until the next Show.
 */
#include "ui/events/challenge/MonthLoopItem.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/resource/ResManager.h"
#include "engine/time/DateTime.h"
#include "events/challenge/DailyChallengeDataManager.h"

namespace UI::DailyChallenge {

using Data::DailyChallenge::DailyChallengeDataDefine;
using Data::DailyChallenge::DailyChallengeDataManager;
using Engine::DateTime;

void MonthLoopItem::OnCreate() {
    constexpr int MostDays = 37;  // a month of 31 that begins on Saturday
    for (int i = 0; i < MostDays; ++i) {
        auto* day = Resource::ResManager::Load<Engine::Node>("Prefab/UI/DailyChallenge/DayItem", grid_.Get());
        days_.push_back(day->Get<DayItem>());
    }
    playText_->Lang("3");
    adText_->Lang("3");
}

void MonthLoopItem::Show(int year, int month) {
    const auto& calendar = *DailyChallengeDataManager::Instance();
    Year = year;
    Month = month;
    title_->LangLang("3496", DailyChallengeDataDefine::MonthName(month), std::to_string(year));
    // The count starts below 1 to cover the blanks: a month that begins on a Wednesday has 3 of
    // them, so day runs from -2 and the fourth cell is day 1.
    int blanks = DateTime(year, month, 1).WeekDay(), length = DateTime::DaysInMonth(year, month), day = 1 - blanks;
    for (DayItem* item : days_) {
        bool isBlank = day < 1 || day > length;
        DailyState state = DailyState::UnLock;
        if (isBlank) state = DailyState::None;
        else if (!calendar.IsValidDate(year, month, day)) state = DailyState::Lock;
        else if (calendar.GetOneDayCompleteData(year, month, day)) state = DailyState::Win;
        item->Show(isBlank ? 0 : day, state);
        // Blanks before the 1st stay active, since they hold the first week in its columns; cells
        // past the last day are taken out of the layout.
        item->GetNode().SetActive(day <= length);  // the weeks stand in the middle of the sheet
        ++day;
    }
    ShowPlay(false, false);
}

DayItem* MonthLoopItem::Day(int day) const {
    auto found = std::ranges::find(days_, day, &DayItem::Day);
    return found == days_.end() ? nullptr : *found;
}

DayItem* MonthLoopItem::LatestOpenDay() const {
    // Searched from the back, so the first hit is the latest day. A selected day counts as open
    // too.
    for (DayItem* day : days_ | std::views::reverse) {
        if (day->State() == DailyState::UnLock || day->State() == DailyState::Selected) return day;
    }
    return nullptr;
}

void MonthLoopItem::ShowPlay(bool isShown, bool isForAd) {
    PlayBtn->GetNode().SetActive(isShown);
    playFace_->SetActive(!isForAd);
    adFace_->SetActive(isForAd);
}

void MonthLoopItem::PlayCoinLightAnim() {
    for (std::size_t i = 0; i < days_.size(); ++i) days_[i]->PlayLight(static_cast<int>(i));
}

}  // namespace UI::DailyChallenge
