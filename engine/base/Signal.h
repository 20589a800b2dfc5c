#pragma once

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

    void Add(Listener listener) { listeners_.push_back({std::move(listener), false}); }
    // For listeners that come with the template: Clear leaves them.
    void AddLasting(Listener listener) { listeners_.push_back({std::move(listener), true}); }
    // Takes out the first equal one.
    void Remove(const Listener& listener) {
        for (auto at = listeners_.begin(); at != listeners_.end(); ++at) {
            if (at->call == listener) {
                listeners_.erase(at);
                return;
            }
        }
    }
    void Clear() {
        std::erase_if(listeners_, [](const Entry& entry) { return !entry.lasts; });
    }
    bool IsEmpty() const { return listeners_.empty(); }

    void operator()(Args... args) const {
        std::vector<Entry> present = listeners_;
        for (const Entry& entry : present) Guarded("Listener", [&] { entry.call(args...); });
    }

private:
    struct Entry {
        Listener call;
        bool lasts;
    };
    std::vector<Entry> listeners_;
};

}  // namespace Engine
