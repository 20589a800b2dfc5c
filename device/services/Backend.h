#pragma once

#include <string>

#include "engine/net/Http.h"

namespace Device {

// Hosts that end so are made up: no host of the real network does, and the phone answers for them.
constexpr const char* PretendedHosts = ".example";
inline bool IsPretended(const std::string& address) { return Engine::HttpCall{.url = address}.Host().ends_with(PretendedHosts); }

// What stands in for the network, inside this program: the maker's backend with
// accounts and cloud saves, the content server with its bundles and manifests,
// the form for feedback. All other pages are empty.
Engine::HttpAnswer AnswerRequest(const Engine::HttpCall& call);

}  // namespace Device
