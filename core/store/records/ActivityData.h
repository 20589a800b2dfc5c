/*
 * Holds the saved state of the events: their data, unlock states, last days and latest rounds,
 * most of it in maps by event type.
 */
#pragma once

#include <optional>
#include <vector>

#include "core/pool/Pool.h"
#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "core/store/records/OneActivityData.h"
#include "engine/base/OrderedMap.h"

namespace Store {

struct ActivityData : Record<ActivityData> {
    std::optional<Engine::OrderedMap<Data::Activity::ActivityType, Pool::Ref<Data::Activity::OneActivityData>>>
        SimpleActivityData;
    std::optional<Engine::OrderedMap<Data::Activity::ActivityType, Data::Unlock::UnlockState>> SimpleActivityUnlockState;
    std::optional<Engine::OrderedMap<Data::Activity::ActivityType, int>> ActivityLastDay;
    Data::Unlock::UnlockState FeedUnlockState{};
    // Refers to PetActivityData, because its FIELDS include TotalGetFeed, which those of
    // OneActivityData lack.
    std::optional<Engine::OrderedMap<int, Pool::Ref<Data::Activity::PetActivityData>>> FeedActivityData;
    // The latest that were played, by the day on which each began.
    Engine::OrderedMap<Data::Activity::ActivityType, std::vector<int>> LastRounds;
    FIELDS(SimpleActivityData, SimpleActivityUnlockState, ActivityLastDay, FeedUnlockState, FeedActivityData, LastRounds)

    void Reset() {
        *this = {};
        // The assignment above leaves the optional maps without a value, so each is made again,
        // empty. LastRounds is no optional and needs no such step.
        SimpleActivityData.emplace();
        SimpleActivityUnlockState.emplace();
        ActivityLastDay.emplace();
        FeedActivityData.emplace();
    }
};

}  // namespace Store
