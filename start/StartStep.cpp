/*
 * Runs a start-up list in order and turns an error into a logged message and a quit. RunSteps
 * catches nothing itself: an exception from a step passes up through the waiting routines to
 * StartOrQuit, which keeps its text for WhyStartFailed.
 */
#include "start/StartStep.h"

#include "analytics/AnalyzeMgr.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "platform/device/LauncherDefine.h"

namespace Logic {
namespace {

std::string failure;

}  // namespace

Engine::Routine RunSteps(Engine::Component& owner, std::span<const StartStep> steps) {
    for (const StartStep& step : steps) {
        if (step.run) step.run(owner.GetNode());
        if (step.wait) co_await owner.StartRoutine(step.wait());
        if (step.report) Platform::Analyze::AnalyzeMgr::SendPerfMonitor(LauncherDefine::LoadTime(), step.report);
        // A step with a wait goes on as soon as that routine ends; the others give up the rest of
        // their frame here.
        if (!step.wait) co_await Engine::NextFrame();
    }
}

Engine::Routine StartOrQuit(Engine::Component& owner, Engine::Routine start) {
    try {
        co_await owner.StartRoutine(std::move(start));
    } catch (const std::exception& error) {
        failure = error.what();
        Engine::LogError("The game cannot start: {}", failure);
        Engine::Application::Quit();
    }
}

const std::string& WhyStartFailed() { return failure; }

}  // namespace Logic
