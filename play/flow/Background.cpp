#include "core/delay/DelayViewManager.h"
#include "engine/net/Http.h"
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

Engine::Routine LogicManager::Trim(View::Play::UsedKinds used, bool isBeforeAd, std::function<void()> then) {
    constexpr float Rest = 0.6f;  // seconds, for whoever waits for the end
    for (bool isPlay : {false, true}) {
        if (auto* effects = PfxManager::Instance()) effects->RemoveGc(isPlay, !isPlay, isBeforeAd);
        co_await Engine::NextFrame();
    }
    if (auto* delays = Delay::DelayViewManager::Instance()) delays->RemoveGc();
    co_await Engine::NextFrame();
    if (auto* view = View::Play::GridView::Instance()) {
        Engine::RoutineHandle views = view->StartRoutine(view->RemoveGc(std::move(used)));
        co_await views;
    }
    co_await Engine::Seconds(Rest);
    if (then) then();
}

void LogicManager::PingConnect(float timeOut, std::function<void(int, bool)> callback) {
    StartRoutine(Ping(timeOut, std::move(callback)));
}

Engine::Routine LogicManager::Ping(float timeOut, std::function<void(int, bool)> callback) {
    constexpr float Pause = 0.1f;  // between two looks
    double begin = Engine::Clock::RealTime();
    Engine::HttpRequest ping = Engine::Http::Send({.url = PingUrl, .method = "HEAD"});
    while (!ping.IsDone() && Engine::Clock::RealTime() - begin < timeOut) co_await Engine::Seconds(Pause);
    bool isReached = ping.Status() != 0;
    ping.Abort();
    callback(static_cast<int>((Engine::Clock::RealTime() - begin) * 1000), isReached);
}

}  // namespace Logic
