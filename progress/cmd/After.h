#pragma once

#include <utility>

#include "core/delay/DelayViewManager.h"

namespace Logic::Cmd {

// Seconds from now. For presentations only.
template <class Call>
void After(float seconds, Call call) {
    Delay::DelayViewManager::Instance()->Delay(seconds, std::move(call));
}

}  // namespace Logic::Cmd
