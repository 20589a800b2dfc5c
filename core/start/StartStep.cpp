/*
 * Works through a start-up list in order and gives the frame back between steps, so that the
 * screen can go on moving.
 */
#include "core/start/StartStep.h"

#include "analytics/AnalyzeMgr.h"
#include "core/start/LauncherDefine.h"

namespace Logic {

Engine::Routine RunSteps(Engine::Component& owner, std::span<const StartStep> steps) {
    for (const StartStep& step : steps) {
        if (step.run) step.run(owner.GetNode());
        if (step.wait) co_await owner.StartRoutine(step.wait());
        // After the wait, so that the reported time includes it.
        if (step.report) Platform::Analyze::AnalyzeMgr::SendPerfMonitor(LauncherDefine::LoadTime(), step.report);
        // A step with a wait goes on without an extra frame.
        if (!step.wait) co_await Engine::NextFrame();
    }
}

}  // namespace Logic
