/*
 * Gives the event icons their countdown, red dot, bar and arrival clip, looked up by the event
 * type each was built with. Fill() draws the start, animates through MoveBar() and draws once more
 * at the end, because the colour is chosen in Draw() alone.
 */
#include "ui/home/icon/EventIcon.h"

#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "ui/home/icon/GameLevelDefine.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::OneActivityData;
using Message::MessageCmd;

namespace UI::GameLevel {
namespace {

constexpr const char* GetClip = "CommonIconGet";

// A goal of zero or less gives an empty bar rather than a division by zero.
float Part(float value, float goal) { return goal > 0 ? value / goal : 0; }

}  // namespace

const OneActivityData* EventIcon::Event() const { return ActivityDataManager::Instance()->GetSimpleActivity(type_); }

bool EventIcon::IsState(ActivityState state) const { return ActivityDataManager::Instance()->IsState(type_, state); }

bool EventIcon::IsTimeOver() const {
    const OneActivityData* event = Event();
    // An event waiting for its end counts as over even before its end time; without an event the
    // answer is false.
    return event && (event->State == ActivityState::WaitGuideEnd || Engine::Clock::Now().SecondsSince1970() >= event->EndTime);
}

void EventIcon::Show() {
    GameLevelBaseIcon::Show();
    time_->Show(type_);
}

void EventIcon::AddEvent() {
    events_.Place(placeName_, *place_);
    events_.Hear(MessageCmd::ActivityStart, [this](ActivityType type) {
        if (type == type_) time_->Show(type_);
    });
    events_.Hear(MessageCmd::OnTimeChange, [this] { time_->Show(type_); });
}

void EventIcon::UpdateTimer() {
    if (IsTimeOver()) redDot_->SetActive(true);
}

void EventIcon::Draw(float value, float goal) {
    // A running animation is broken off first, or it would go on moving the bar away from the
    // value set here.
    bar_->BreakAnim(true);
    bar_->SetProgress(Part(value, goal));
    if (fill_) fill_->SetColor(value >= goal ? GameLevelDefine::ProgressJigsawEndColor : GameLevelDefine::ProgressCommonColor);
}

void EventIcon::Fill(float from, float value, float goal, std::function<void()> then) {
    Draw(from, goal);
    MoveBar(value, goal, [this, value, goal, then = std::move(then)] {
        Draw(value, goal);
        if (then) then();
    });
}

void EventIcon::MoveBar(float value, float goal, std::function<void()> then) {
    constexpr float Seconds = 0.5f;
    bar_->AddProgressAnim(Part(value, goal), Seconds, std::move(then));
}

void EventIcon::PlayGet() {
    get_->Play(GetClip);
    get_->Queue();
}

}  // namespace UI::GameLevel
