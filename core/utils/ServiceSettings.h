#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace Utils {

// Where the maker's services are reached: the built-in record "Services". The phone answers for
// every host under ".example" itself; any other is asked over the network.
struct ServiceSettings {
    std::string Backend;         // accounts and cloud saves, with the version of the protocol
    std::string Feedback;        // takes what players write
    std::string WellKnownPage;   // there whenever the way out works
    std::string StorePublicKey;  // in base64: only purchases that the store has signed with it count. Empty: all do
    FIELDS(Backend, Feedback, WellKnownPage, StorePublicKey)

    static ServiceSettings& Get();  // read once; tests change them
};

}  // namespace Utils
