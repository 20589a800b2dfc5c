#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::Fake {

// For a store that only tests know: it answers after a while.
struct FakePurchaseImpl {
    class FakePurchaseHelper : public Engine::Component {
    public:
        Engine::RoutineHandle DelayCall(float delayTimeSec, std::function<void()> action) {
            return StartRoutine(CallAfter(delayTimeSec, std::move(action)));
        }

    private:
        static Engine::Routine CallAfter(float seconds, std::function<void()> action) {
            co_await Engine::Seconds(seconds);
            if (action) action();
        }
    };
};

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::Fake
