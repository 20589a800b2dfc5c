/*
 * Runs a tutorial step by step. A group starts a step, updates it until it reports its end, ends
 * it, waits for its DelayFinish and starts the next; deeds go only to the step that is running.
 * What a step forbids is set after its actions have started and lifted in OnEnd, which a normal
 * end and a break both reach. An action may break the group off from inside these calls, so the
 * flags are looked at again after them.
 */
#include "guide/GuideGroup.h"

#include <algorithm>
#include <utility>

#include "engine/time/Clock.h"
#include "guide/GuideManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Guide {

// --- a step

GuideStep::GuideStep(const GuideStepConfig& config) : config_(config) {
    for (const auto& make : config.Actions) actions_.push_back(make());
}

void GuideStep::OnStart() {
    hasStarted_ = true;
    for (auto& action : actions_) action->OnStart();
    if (hasStarted_) Forbid(true);  // unless one of them has broken the guide off
}

bool GuideStep::OnUpdate() {
    // An action that calls OnFinish in its update counts as done from the next frame on, and is
    // then not updated again. A step without actions ends at its first update.
    for (auto& action : actions_) {
        if (!hasStarted_) return false;  // an action has broken the guide off
        if (action->IsDone()) continue;
        action->Report();
        if (!action->IsDone()) action->OnUpdate();
    }
    bool endsNow = std::ranges::any_of(actions_, &GuideAction::EndsStep);
    // Actions finished here are done only after their next Report, so a forced step ends a frame
    // later. The flag keeps this from being repeated.
    if (endsNow && !std::exchange(isForced_, true)) {
        for (auto& action : actions_) action->OnFinish();
    }
    return std::ranges::all_of(actions_, &GuideAction::IsDone);
}

void GuideStep::OnDeed(const GuideDeed& deed) {
    for (auto& action : actions_) action->OnDeed(deed);
}

// The actions stay until the group goes: one of them may be the caller.
void GuideStep::OnEnd() {
    // The flag goes down first, so a second or nested end finds nothing to release.
    if (!std::exchange(hasStarted_, false)) return;
    for (auto& action : actions_) action->OnRelease();
    Forbid(false);
}

void GuideStep::OnBreak() {
    if (!hasStarted_) return;
    for (auto& action : actions_) action->OnBreak();
    OnEnd();
}

void GuideStep::Forbid(bool isForbidden) {
    auto& guide = *GuideManager::Instance();
    auto set = [&](bool isAsked, auto reason, auto add, auto remove) {
        if (isAsked) (guide.*(isForbidden ? add : remove))(reason);
    };
    set(config_.IsForbidOperate, GuideForbidOperateReason::ShootGuide, &GuideManager::AddForbidOperate,
        &GuideManager::RemoveForbidOperate);
    set(config_.IsForbidButton, GuideForbidButtonReason::ShootGuide, &GuideManager::AddForbidButton,
        &GuideManager::RemoveForbidButton);
    set(config_.IsForbidGameLevel, GuideForbidGameLevelReason::ShootGuide, &GuideManager::AddForbidGameLevel,
        &GuideManager::RemoveForbidGameLevel);
    auto* pages = UI::UIManager::Instance();
    if (pages && config_.IsForbidEvent) pages->SetInputActive(!isForbidden);
}

// --- a group

GuideGroup::GuideGroup(const GuideGroupConfig& config, Action callBack) : config_(config), callBack_(std::move(callBack)) {
    // Each step keeps a reference into config.Steps, so the config must outlive the group
    // unchanged.
    for (const GuideStepConfig& step : config.Steps) steps_.push_back(std::make_unique<GuideStep>(step));
}

void GuideGroup::OnStart() { StartStep(0); }

void GuideGroup::StartStep(std::size_t index) {
    current_ = index;
    // Set before the step starts: if its OnStart breaks the group off, the true set there must
    // stand.
    isFinish_ = index >= steps_.size();
    if (!isFinish_) steps_[index]->OnStart();
}

void GuideGroup::OnUpdate() {
    if (isFinish_) return;
    if (pause_ > 0) {
        pause_ -= Engine::Clock::FrameTime();
        if (pause_ <= 0) StartStep(current_ + 1);
        return;
    }
    bool hasEnded = steps_[current_]->OnUpdate();
    if (!hasEnded || isFinish_) return;
    // Comes before the pause, so that nothing stays forbidden during it.
    steps_[current_]->OnEnd();
    pause_ = config_.Steps[current_].DelayFinish;
    if (pause_ <= 0) StartStep(current_ + 1);
}

void GuideGroup::OnDeed(const GuideDeed& deed) {
    if (!isFinish_ && pause_ <= 0) steps_[current_]->OnDeed(deed);
}

void GuideGroup::OnBreak() {
    if (!isFinish_) steps_[current_]->OnBreak();
    isFinish_ = true;
}

}  // namespace Logic::Guide
