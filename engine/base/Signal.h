#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"

// What others listen to: a click, the start of an animation. Listeners are
// called in the order in which they came; those that come or go during a call
// count from the next one. An error in one is logged and the others still hear.
namespace Engine {

template <class... Args>
class Signal {
public:
    using Listener = Delegate<void(Args...)>;

    void Add(Listener listener) { listeners_.push_back(std::move(listener)); }
    // Takes out the first equal one.
    void Remove(const Listener& listener) {
        auto found = std::ranges::find(listeners_, listener);
        if (found != listeners_.end()) listeners_.erase(found);
    }
    void Clear() { listeners_.clear(); }

    void operator()(Args... args) const {
        std::vector<Listener> present = listeners_;
        for (const Listener& listener : present) Guarded("Listener", [&] { listener(args...); });
    }

private:
    std::vector<Listener> listeners_;
};

}  // namespace Engine
