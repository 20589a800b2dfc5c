#pragma once

#include <algorithm>
#include <exception>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Log.h"

// What a widget tells whoever listens. An error in one listener is logged and
// the others still hear; listeners may come and go, and the widget's page may
// be destroyed, while they are called.
namespace Engine {

template <class... Args>
class Event {
public:
    using Listener = Delegate<void(Args...)>;

    void Add(Listener listener) { listeners_.push_back({std::move(listener), false}); }
    // For components that belong to the template: RemoveAll leaves it.
    void AddLasting(Listener listener) { listeners_.push_back({std::move(listener), true}); }
    void Remove(const Listener& listener) {
        auto found = std::find_if(listeners_.begin(), listeners_.end(), [&](auto& each) { return each.call == listener; });
        if (found != listeners_.end()) listeners_.erase(found);
    }
    void RemoveAll() {
        std::erase_if(listeners_, [](const Entry& each) { return !each.lasting; });
    }
    bool IsEmpty() const { return listeners_.empty(); }

    void operator()(Args... args) const {
        std::vector<Entry> now = listeners_;
        for (const Entry& each : now) {
            try {
                each.call(args...);
            } catch (const std::exception& error) {
                WriteLog(LogKind::Exception, error.what());
            }
        }
    }

private:
    struct Entry {
        Listener call;
        bool lasting;
    };
    std::vector<Entry> listeners_;
};

}  // namespace Engine
