#pragma once

#include <functional>

#include "engine/scene/Routine.h"

namespace Utils {

class NetworkUtils {
public:
    static bool IsNetworkAvailable();  // some network; asks nobody

    // Asks a well-known page whether the way out really works. Started by the caller as
    // a routine; gives up soon after `timeout` seconds.
    static Engine::Routine PingConnect(float timeout, std::function<void(bool isConnected)> callback);
};

}  // namespace Utils
