#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

// Behaviour or looks of a node. A class overrides the hooks it needs; the scene
// calls only those. An error that leaves a hook is logged and ends that hook alone.
//
//   OnCreate    inside the call that adds the component or copies its template,
//               after the whole copy stands; on hidden nodes too
//   OnEnable    whenever it becomes active in the tree and enabled
//   OnStart     once, in the first active frame, before the first update
//   OnUpdate    every frame while active; OnLateUpdate after animation
//   OnDisable, OnDestroy   inside the destroying call, children first
//   OnPrepare   once for a stored template, after it was read: what it finds and
//               keeps in its fields comes with every copy
//
// To stand in templates and to be copied, a class lists its members in Fields and
// is registered by its folder (see ClassRegistry.h).
namespace Engine {

class DrawScope;
class Node;
class Renderer;
struct ComponentClass;

class Component : public Object {
public:
    ~Component() override;

    // The node it sits on, there for the component's whole life.
    Node& GetNode() const { return *node_; }
    template <class T>
    T* Get() const;  // a sibling component

    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActive() const;  // enabled, and active in the tree
    void Destroy();         // this component alone

    // Runs until its first wait inside this call. Ends with its last step, by its
    // handle, or when the node is hidden or destroyed; the enabled flag does not matter.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    // For drawing, which asks every component when the tree has changed.
    virtual Renderer* AsRenderer() { return nullptr; }
    virtual DrawScope* AsDrawScope() { return nullptr; }

protected:
    Component() = default;
    virtual void OnPrepare() {}
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnPause([[maybe_unused]] bool paused) {}
    virtual void OnQuit() {}

private:
    friend class Copying;
    friend class Node;
    friend struct RoutineAccess;
    friend class Scene;
    friend class TemplateReader;
    template <class T>
    friend void RegisterComponent(std::string_view name);

    void Create();       // the first hook
    void FollowState();  // calls the enabled or disabled hook when that is due
    void End();          // handles read none from here on

    Node* node_ = nullptr;
    const ComponentClass* class_ = nullptr;  // once known
    std::uint32_t firstRoutine_ = 0;
    bool enabled_ = true;
    bool created_ = false;
    bool on_ = false;  // between the enabled and the disabled hook
    bool started_ = false;
    bool ended_ = false;
};

}  // namespace Engine
