#pragma once

#include <cstdint>

#include "core/pool/Pool.h"
#include "core/store/SavedEnums.h"
#include "engine/base/Fields.h"

namespace Data::Activity {

// One event. The save, the live table and the queues of the scheduler share it.
struct OneActivityData : Pool::PoolInfo {
    ActivityState State{};
    ActivityType Type{};
    std::int64_t StartTime = 0, EndTime = 0;  // whole seconds of the local clock since 1970
    int Id = 0;                               // the round
    int TableId = 0;                          // the row it came from; below 0: computed
    FIELDS(State, Type, StartTime, EndTime, Id, TableId)
};

struct PetActivityData : OneActivityData {
    int TotalGetFeed = 0;
    FIELDS(State, Type, StartTime, EndTime, Id, TableId, TotalGetFeed)
};

}  // namespace Data::Activity
