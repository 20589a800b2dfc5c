/*
 * Carries out what the frame loop asks of the scene: swaps in a requested template, runs the
 * component hooks from the shared SceneLists and frees what was destroyed. Hooks may make new
 * components while a pass runs, so the passes go by index. Destroyed nodes and components are
 * deleted only in FreeDestroyed, which keeps the pointers in the lists good until then. Clear
 * frees at once and so must not be called from within a pass.
 */
#include "engine/scene/Scene.h"

#include <algorithm>
#include <memory>
#include <string>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Copying.h"
#include "engine/scene/SceneLists.h"
#include "engine/scene/Template.h"

namespace Engine {
namespace {

std::string sceneToLoad;

// The root of a scene only holds the others, so its children are copied as roots and woken in one
// call; a single node is copied whole.
void Put(const Template& scene) {
    if (!scene.IsScene()) {
        scene.Make();
        return;
    }
    Copying::Awaken(Copying().Copy(scene.Root().Children()), nullptr);
}

}  // namespace

SceneLists& SceneLists::Get() {
    static SceneLists lists;
    return lists;
}

// Of several calls before the next BeginFrame the last one counts.
void Scene::Load(std::string_view path) { sceneToLoad = path; }

void Scene::KeepOnLoad(Node& node) { node.staysOnLoad_ = true; }

void Scene::Clear() {
    while (!Node::Roots().empty()) Node::Roots().back()->Destroy();
    FreeDestroyed();
}

void Scene::BeginFrame() {
    if (sceneToLoad.empty()) return;
    // Emptied before loading, so a path that fails is logged once and the old scene stays.
    std::string path = std::exchange(sceneToLoad, {});
    std::shared_ptr<Template> scene = Resources::Load<Template>(path);
    if (!scene) {
        LogError("There is no scene \"{}\"", path);
        return;
    }
    for (Node* root : std::vector(SceneLists::Get().roots)) {
        if (!root->staysOnLoad_) root->Destroy();
    }
    Put(*scene);
}

// Started components may bring new ones, which start in the same pass.
void Scene::StartNew() {
    std::vector<Component*>& starting = SceneLists::Get().starting;
    for (std::size_t i = 0; i < starting.size(); ++i) {
        Component* component = starting[i];
        if (component->started_ || !component->on_) continue;
        // Set before the hook, so neither a second entry for the same component nor a hook that
        // fails can start it twice.
        component->started_ = true;
        Guarded("OnStart", [component] { component->OnStart(); });
    }
    starting.clear();
}

void Scene::Update() {
    std::vector<Component*>& updating = SceneLists::Get().updating;
    // Those made meanwhile wait for the next frame.
    for (std::size_t i = 0, count = updating.size(); i < count; ++i) {
        Component* component = updating[i];
        if (component->on_ && component->started_) Guarded("OnUpdate", [component] { component->OnUpdate(); });
    }
}

void Scene::LateUpdate() {
    std::vector<Component*>& updating = SceneLists::Get().lateUpdating;
    for (std::size_t i = 0, count = updating.size(); i < count; ++i) {
        Component* component = updating[i];
        if (component->on_ && component->started_) Guarded("OnLateUpdate", [component] { component->OnLateUpdate(); });
    }
}

void Scene::FreeDestroyed() {
    SceneLists& lists = SceneLists::Get();
    if (lists.endedNodes.empty() && lists.endedComponents.empty()) return;
    auto hasEnded = [](Component* component) { return component->ended_; };
    // What was put on or below a node after its end goes with it.
    auto endLatecomers = [&](auto& self, Node& node) -> void {
        if (!std::ranges::all_of(node.components_, hasEnded)) {
            for (Component* component : std::vector(node.components_)) component->Destroy();
        }
        for (Node* child : std::vector(node.children_)) child->isEnding_ ? self(self, *child) : child->Destroy();
    };
    // Destroy may add to endedNodes here, so the size is read anew each round and the late ones
    // are looked through too.
    for (std::size_t i = 0; i < lists.endedNodes.size(); ++i) endLatecomers(endLatecomers, *lists.endedNodes[i]);
    // The test reads ended_ from the component itself, so the lists are purged before the deletes
    // below.
    std::erase_if(lists.starting, hasEnded);
    std::erase_if(lists.updating, hasEnded);
    std::erase_if(lists.lateUpdating, hasEnded);
    for (Component* component : std::exchange(lists.endedComponents, {})) delete component;
    for (Node* node : std::exchange(lists.endedNodes, {})) delete node;
}

void Scene::NotifyPause(bool paused) {
    for (Component* component : All<Component>()) {
        // An earlier hook in this loop may have ended the component.
        if (!component->ended_) Guarded("OnPause", [=] { component->OnPause(paused); });
    }
}

void Scene::NotifyQuit() {
    for (Component* component : All<Component>()) {
        if (!component->ended_) Guarded("OnQuit", [=] { component->OnQuit(); });
    }
}

}  // namespace Engine
