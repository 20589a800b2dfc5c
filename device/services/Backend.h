#pragma once

#include "engine/net/Http.h"

namespace Device {

// What stands in for the network, inside this program: the maker's backend with
// accounts and cloud saves, the content server with its bundles and manifests,
// the form for feedback. All other pages are empty.
Engine::HttpAnswer AnswerRequest(const Engine::HttpCall& call);

}  // namespace Device
