#pragma once

#include "engine/net/Http.h"

namespace Device {

// Everything the game can reach on the network, inside this program: the
// maker's backend with accounts and cloud saves, the content server with its
// bundles and manifests, the form for feedback. All other pages are empty.
// Accounts and their last saves outlive the game.
Engine::HttpAnswer AnswerRequest(const Engine::HttpCall& call);

}  // namespace Device
