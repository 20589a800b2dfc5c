#pragma once

#include "core/store/SavedEnums.h"

namespace Logic::Activity {
class ActivityBase;
}

namespace Data::Activity {

// Why the entry page of an event opens.
enum class EnterType { Start, MinerFuelMax, CloseGroup, CloseActivity };

struct ActivityDefine {
    static Logic::Activity::ActivityBase* GetActivityMode(ActivityType type);  // the case of a kind; none for what is no kind
};

}  // namespace Data::Activity
