/*
 * Checks the connection by requesting a page and polling the request until it is done or the waits
 * run out.
 */
#include "core/utils/NetworkUtils.h"

#include <cmath>

#include "core/utils/ServiceSettings.h"
#include "engine/net/Http.h"

namespace Utils {
namespace {

constexpr float Pause = 0.1f;

}  // namespace

bool NetworkUtils::IsNetworkAvailable() { return Engine::Http::IsReachable(); }

Engine::Routine NetworkUtils::PingConnect(float timeout, std::function<void(bool isConnected)> callback) {
    auto request = Engine::Http::Send({.url = ServiceSettings::Get().WellKnownPage});
    // Counts pauses of a tenth of a second, with two to spare: a timeout of 3 allows 32, about 3.2
    // seconds.
    int waits = static_cast<int>(std::ceil(timeout * 10)) + 2;
    while (!request.IsDone() && waits-- > 0) co_await Engine::Seconds(Pause);
    if (callback) callback(request.HasSucceeded());
}

}  // namespace Utils
