#pragma once

#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace Varnholt::Orvik::Analytics::Runtime {

// The way into the analytics library of the phone.
class GameAnalytics {
public:
    struct Event {
        std::string name;
        std::vector<std::pair<std::string, std::variant<int, std::string>>> pairs;
    };

    static void SendEvent(const Event& event);  // to the maker's own service
    static std::string GetUUID();
    static void AgreeConsentMode();
};

}  // namespace Varnholt::Orvik::Analytics::Runtime
