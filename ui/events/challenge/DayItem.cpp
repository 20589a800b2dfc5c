/*
 * Draws one day cell from a number and a state. Show writes the number, switches the cell's other
 * components on or off and hands over to SetState, which chooses between the stamp, a coloured
 * number and nothing. The state kept there later decides whether PlayLight does anything.
 */
#include "ui/events/challenge/DayItem.h"

#include "core/utils/KelvorPlayAnimation.h"

namespace UI::DailyChallenge {

using Data::DailyChallenge::DailyChallengeDataDefine;

void DayItem::Show(int day, DailyState state) {
    Day = day;
    text_->SetText(std::to_string(day));
    // Day 0 switches off whatever else sits on this node, but not this component itself.
    for (Engine::Component* part : GetNode().Components()) {
        if (part != this) part->SetEnabled(day > 0);
    }
    SetState(state);
}

void DayItem::SetState(DailyState state) {
    state_ = state;
    bool isWon = state == DailyState::Win;
    stamp_->SetActive(isWon);
    text_->GetNode().SetActive(!isWon && state != DailyState::None);
    if (state == DailyState::Lock) text_->SetColor(DailyChallengeDataDefine::LockColor);
    if (state == DailyState::UnLock) text_->SetColor(DailyChallengeDataDefine::UnlockColor);
    if (state == DailyState::Selected) text_->SetColor({1, 1, 1, 1});
}

void DayItem::PlayLight(int place) {
    constexpr int DaysInWeek = 7;
    constexpr float First = 0.143f, PerColumn = -0.0239f, PerRow = 0.0222f;  // from right to left, and down
    if (state_ != DailyState::Win) return;
    auto column = static_cast<float>(place % DaysInWeek), row = static_cast<float>(place / DaysInWeek);
    using Utils::KelvorPlayAnimation;
    KelvorPlayAnimation::PlayAnimation(*light_, 0, "DcCoin_idle0", false);
    // Place 8 is column 1, row 1, which gives 0.143 - 0.0239 + 0.0222 = 0.1413.
    KelvorPlayAnimation::PlayAnimationQueue(*light_, 0, "DcCoin_idle1", true, First + column * PerColumn + row * PerRow);
}

}  // namespace UI::DailyChallenge
