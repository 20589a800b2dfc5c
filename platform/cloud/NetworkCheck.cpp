/*
 * Lets one ping at a time decide whether an action runs or the network error shows.
 */
#include "platform/cloud/NetworkCheck.h"

#include <utility>

#include "core/utils/NetworkUtils.h"
#include "ui/effects/FlyPfxManager.h"

using Logic::FlyPfx::FlyPfxManager;
using Utils::NetworkUtils;

namespace UI::CloudStore {

void NetworkCheck::Run(Engine::Component& page, std::function<void()> action) {
    constexpr float TimeOut = 1.5f;  // seconds
    if (!NetworkUtils::IsNetworkAvailable()) return FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
    if (std::exchange(isRunning_, true)) return;
    page.StartRoutine(NetworkUtils::PingConnect(TimeOut, [this, run = run_, action = std::move(action)](bool isConnected) {
        if (run != run_) return;
        isRunning_ = false;
        isConnected ? action() : FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
    }));
}

void NetworkCheck::Reset() {
    // A ping begun when run_ was 3 now finds 4 and does nothing, so it can't clear isRunning_ for
    // a newer one either.
    ++run_;
    isRunning_ = false;
}

}  // namespace UI::CloudStore
