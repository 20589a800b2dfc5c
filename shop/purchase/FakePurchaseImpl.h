#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::Fake {

// For who wants to try the shop with a store of his own, which answers after a while. The tests use the phone's.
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
