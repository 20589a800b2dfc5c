/*
 * Frees memory in steps spread over several frames, and times a network ping. RemoveGc starts Trim
 * as a routine that clears effects, then delayed views, then the grid's views, and calls back
 * last. PingConnect wraps the network check to add the milliseconds it took.
 */
#include "core/delay/DelayViewManager.h"
#include "core/utils/NetworkUtils.h"
#include "engine/time/Clock.h"
#include "play/flow/LogicManager.h"
#include "play/view/GridView.h"
#include "ui/effects/PfxManager.h"

// What the play controller does beside the game.
namespace Logic {

using View::Effect::Pfx::PfxManager;

void LogicManager::RemoveGc(View::Play::UsedKinds used, bool isBeforeAd, std::function<void()> then) {
    StartRoutine(Trim(std::move(used), isBeforeAd, std::move(then)));
}

// Parameters are taken by value, as the routine runs on after its caller has returned.
Engine::Routine LogicManager::Trim(View::Play::UsedKinds used, bool isBeforeAd, std::function<void()> then) {
    constexpr float Rest = 0.6f;  // seconds, for whoever waits for the end
    // Two passes, a frame apart: RemoveGc gets (false, true) first, then (true, false).
    for (bool isPlay : {false, true}) {
        if (auto* effects = PfxManager::Instance()) effects->RemoveGc(isPlay, !isPlay, isBeforeAd);
        co_await Engine::NextFrame();
    }
    if (auto* delays = Delay::DelayViewManager::Instance()) delays->RemoveGc();
    co_await Engine::NextFrame();
    if (auto* view = View::Play::GridView::Instance()) {
        // Not its own: what is hidden for an ad runs no routine.
        Engine::RoutineHandle views = Instance()->StartRoutine(view->RemoveGc(std::move(used)));
        // Waits for the grid, so the rest and the callback come after its work is done.
        co_await views;
    }
    co_await Engine::Seconds(Rest);
    if (then) then();
}

void LogicManager::PingConnect(float timeOut, std::function<void(int, bool)> callback) {
    double begin = Engine::Clock::RealTime();
    StartRoutine(Utils::NetworkUtils::PingConnect(timeOut, [begin, callback = std::move(callback)](bool isReached) {
        // Seconds become whole milliseconds, cut off: 0.2567 gives 256. The callback is called
        // untested, so it must be set.
        callback(static_cast<int>((Engine::Clock::RealTime() - begin) * 1000), isReached);
    }));
}

}  // namespace Logic
