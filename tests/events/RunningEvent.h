/*
 * Puts an opened event into the save, under its type, so that a test can start with it running.
 */
#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/ActivityData.h"
#include "core/store/records/OneActivityData.h"
#include "engine/time/Clock.h"

// An event that has begun, as the scheduler leaves it in the save.
inline Data::Activity::OneActivityData& RunEvent(Data::Activity::ActivityType type, double hours = 240) {
    auto event = Pool::Make<Data::Activity::OneActivityData>();
    event->Type = type;
    event->State = Data::Activity::ActivityState::Opening;
    event->StartTime = Engine::Clock::Now().SecondsSince1970();
    // Cast after multiplying, so parts of an hour count: 0.5 gives 1800 seconds, the default
    // 864000.
    event->EndTime = event->StartTime + static_cast<std::int64_t>(hours * 60 * 60);
    auto& events = Store::StoreRoot::Inst->Activity.SimpleActivityData;
    if (!events) events.emplace();
    events->Set(type, event);
    return *event;
}
