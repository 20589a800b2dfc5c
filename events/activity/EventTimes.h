#pragma once

#include <cstdint>
#include <string>

#include "core/config/EventTables.h"
#include "core/store/records/OneActivityData.h"
#include "engine/time/Clock.h"

// Times as event records count them: whole seconds of the local clock since 1970.
namespace Logic::Activity {

inline std::int64_t Now() { return Engine::Clock::Now().SecondsSince1970(); }

// A date of a table. What is no date lies in the past, so that nothing ever waits for it.
inline std::int64_t ToSeconds(const std::string& date) {
    auto time = Engine::DateTime::Parse(date);
    return time ? time->SecondsSince1970() : 0;
}

// The round of the calendar that an event was made from. None for computed events, and
// when the calendar has changed meanwhile.
inline const Config::ConfNormalCDActivity* RoundOf(const Data::Activity::OneActivityData& event) {
    const auto* round = event.TableId > 0 ? Config::ConfNormalCDActivity::Get(event.TableId) : nullptr;
    return round && round->Type == static_cast<int>(event.Type) ? round : nullptr;
}

}  // namespace Logic::Activity
