#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace Utils {

// Where the maker's services are reached: the built-in record "Services". The phone answers for
// every host under ".example" itself; any other is asked over the network.
struct ServiceSettings {
    std::string Backend;        // accounts and cloud saves, with the version of the protocol
    std::string Feedback;       // takes what players write
    std::string WellKnownPage;  // there whenever the way out works
    FIELDS(Backend, Feedback, WellKnownPage)

    static ServiceSettings& Get();  // read once; tests change them
};

}  // namespace Utils
