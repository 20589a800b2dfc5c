#include "core/start/StartStep.h"

namespace Logic {

Engine::Routine RunSteps(Engine::Component& owner, std::span<const StartStep> steps) {
    for (const StartStep& step : steps) {
        step.run(owner.GetNode());
        if (step.wait) {
            co_await owner.StartRoutine(step.wait());
        } else {
            co_await Engine::NextFrame();
        }
    }
}

}  // namespace Logic
