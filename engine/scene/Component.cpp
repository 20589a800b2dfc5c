/*
 * Leads a component through its hooks. Create puts it on the update lists and runs the first hook;
 * FollowState then compares the flags with the node's state and runs OnEnable or OnDisable when
 * the result has changed. Destroy ends it and puts it on the scene's list of ended components
 * without deleting it.
 */
#include "engine/scene/Component.h"

#include "engine/base/Guard.h"
#include "engine/scene/Node.h"
#include "engine/scene/Routines.h"
#include "engine/scene/SceneLists.h"

namespace Engine {

Component::~Component() { Routines::StopAll(*this); }

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    ++SceneLists::Get().treeVersion;
    FollowState();
}

bool Component::IsActive() const { return enabled_ && node_->IsActiveInTree(); }

void Component::Destroy() {
    if (ended_) return;
    // Set first, so FollowState switches it off and a Destroy from inside a hook returns at once.
    ended_ = true;
    FollowState();
    if (created_) Guarded("OnDestroy", [this] { OnDestroy(); });
    // Taken out after the hooks, which can still find it among the node's components.
    std::erase(node_->components_, this);
    End();
    SceneLists::Get().endedComponents.push_back(this);
    ++SceneLists::Get().treeVersion;
}

RoutineHandle Component::StartRoutine(Routine routine) { return Routines::Start(*this, std::move(routine)); }

void Component::StopRoutines() { Routines::StopAll(*this); }

void Component::Create() {
    if (created_ || ended_) return;
    created_ = true;
    SceneLists& lists = SceneLists::Get();
#ifdef __clang__
    bool updates = true, lateUpdates = true;
#else
    // Most classes have no update of their own; the compiler tells which function a call would reach.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpmf-conversions"
    using Function = void (*)(Component*);
    // A class without its own OnUpdate yields the base function's address and stays off the list.
    bool updates = reinterpret_cast<Function>(this->*(&Component::OnUpdate)) != reinterpret_cast<Function>(&Component::OnUpdate);
    bool lateUpdates =
        reinterpret_cast<Function>(this->*(&Component::OnLateUpdate)) != reinterpret_cast<Function>(&Component::OnLateUpdate);
#pragma GCC diagnostic pop
#endif
    if (updates) lists.updating.push_back(this);
    if (lateUpdates) lists.lateUpdating.push_back(this);
    Guarded("OnCreate", [this] { OnCreate(); });
}

void Component::FollowState() {
    bool shouldBeOn = created_ && enabled_ && !ended_ && node_->activeInTree_;
    if (on_ == shouldBeOn) return;
    // Set before the hook, so an OnEnable that disables its own component gets OnDisable at once.
    on_ = shouldBeOn;
    if (!on_) {
        Guarded("OnDisable", [this] { OnDisable(); });
        return;
    }
    if (!started_) SceneLists::Get().starting.push_back(this);
    Guarded("OnEnable", [this] { OnEnable(); });
}

void Component::End() {
    ended_ = true;
    Routines::StopAll(*this);
    ExpireHandles();
}

}  // namespace Engine
