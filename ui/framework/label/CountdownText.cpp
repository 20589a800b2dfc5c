/*
 * Counts down on the label of its own node, to the end of an event or to a fixed moment. Show and
 * ShowUntil choose where the end comes from, then Start draws at once. From there OnUpdate asks
 * SecondsLeft at each update until no time is left, and then stops itself.
 */
#include "ui/framework/label/CountdownText.h"

#include "core/locale/LocaleManager.h"
#include "core/utils/TimeUtils.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"
#include "ui/framework/label/LangText.h"

namespace UI::Extension {

void CountdownText::Show(Data::Activity::ActivityType type) {
    type_ = type;
    Start();
}

void CountdownText::ShowUntil(std::int64_t endTime) {
    // A kind left over from Show would win over endTime_ in SecondsLeft.
    type_.reset();
    endTime_ = endTime;
    Start();
}

void CountdownText::Start() {
    shown_.reset();
    isRunning_ = true;
    OnUpdate();  // never the text of the last time
}

void CountdownText::Stop() { isRunning_ = false; }

std::string CountdownText::Format(std::int64_t seconds) {
    constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    // 190800 seconds give 2 days and 5 hours; the minutes are dropped.
    if (seconds >= Day)
        return Engine::FormatText(Locale::LocaleManager::Translate("3492"), {seconds / Day, seconds % Day / Hour});
    int hours = static_cast<int>(seconds / Hour), minutes = static_cast<int>(seconds % Hour / Minute);
    int rest = static_cast<int>(seconds % Minute);
    // 18189 seconds go in as 5, 3, 9 and 2707 as 45, 7.
    return hours > 0 ? Utils::TimeUtils::FormatTime(hours, minutes, rest) : Utils::TimeUtils::FormatTime(minutes, rest);
}

std::optional<std::int64_t> CountdownText::SecondsLeft() const {
    std::int64_t end = endTime_;
    if (type_) {
        const auto* event = Data::Activity::ActivityDataManager::Instance()->GetSimpleActivity(*type_);
        // A clock that was set back ends events before their time.
        if (!event || event->State == Data::Activity::ActivityState::WaitGuideEnd) return std::nullopt;
        end = event->EndTime;
    }
    std::int64_t left = end - Engine::Clock::Now().SecondsSince1970();
    // Zero still counts as time left, so the ended text comes one second after the end.
    return left < 0 ? std::nullopt : std::optional(left);
}

void CountdownText::OnUpdate() {
    if (!isRunning_) return;
    auto left = SecondsLeft();
    auto* label = GetNode().Get<LangText>();
    if (!left) {
        Stop();
        if (!ended_.empty()) label->Lang(ended_);
    } else if (left != shown_) {
        shown_ = left;
        label->SetText(Format(*left));
    }
}

}  // namespace UI::Extension
