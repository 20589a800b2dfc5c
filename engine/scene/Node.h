#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "engine/scene/Placement.h"

// One thing in the scene: a name, a place, children, and the components that
// make it do something. A parent owns its children, a node its components.
// Pass a Node& or Node* for the length of a call; keep a Handle<Node>.
namespace Engine {

class Component;
class UiRect;
struct ComponentClass;

// What a moved node keeps.
enum class Keep {
    Local,  // its numbers
    World,  // its place on the screen
    None,   // nothing: position 0, angles 0, scale 1
};

class Node final : public Object {
public:
    // Without a parent the node stands at the root of the scene.
    static Node* Create(std::string_view name, Node* parent = nullptr);
    // A copy with children and components; references inside the original point into the copy.
    static Node* Copy(const Node& original, Node* parent = nullptr);
    // By name in the whole scene, hidden nodes included.
    static Node* FindInScene(std::string_view name);
    ~Node() override;

    // Everything below goes with it. Handles read none when the call returns; the
    // memory stays until the frame ends, so a node may destroy itself and return.
    void Destroy();
    void DestroyAfter(float seconds);

    const std::string& Name() const { return name_; }
    void SetName(std::string_view name) { name_ = name; }

    // --- the tree
    Node* Parent() const { return parent_; }
    void SetParent(Node* parent, Keep keep = Keep::Local);
    std::span<Node* const> Children() const { return children_; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast();
    Node* Child(std::string_view name) const;  // a direct child
    Node* Find(std::string_view path) const;   // "Content/Head /Title", every letter counts

    // --- shown or hidden
    bool IsActive() const { return active_; }  // its own flag
    bool IsActiveInTree() const { return activeInTree_; }
    void SetActive(bool active);

    // --- components, in the order in which they were added
    template <class T>
    T* Add();
    Component* Add(const ComponentClass& kind);
    template <class T>
    T* Get() const;  // the first of this class or one derived from it
    template <class T>
    T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    template <class T>
    T* GetBelow() const;  // here or in a child, depth first, hidden nodes included
    template <class T>
    std::vector<T*> AllBelow() const;
    std::span<Component* const> Components() const { return components_; }

    // --- place. World units; angles are kept as written, never wrapped.
    Vec3 LocalPosition() const;
    Vec3 LocalAngles() const { return angles_; }
    Vec3 LocalScale() const { return scale_; }
    void SetLocalPosition(Vec3 position);
    void SetLocalAngles(Vec3 angles);
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }
    Vec3 Position() const;  // in the world
    void SetPosition(Vec3 position);
    Vec3 Angles() const;  // in the world; z is the sum along the parents
    void SetAngles(Vec3 angles);
    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;
    const Placement& World() const;  // the same for drawing; kept until something above moves

    // The nodes without a parent, in order.
    static std::span<Node* const> Roots();
    // Goes up whenever a node or component comes, goes, is shown, hidden or put in another order.
    static std::uint64_t TreeVersion();

    // The rectangle of a page node; none for a node of the board.
    UiRect* Rect() const { return rect_.get(); }
    UiRect& MakeRect();

private:
    friend class Component;
    friend class Copying;
    friend class Scene;
    friend class Template;
    friend class TemplateReader;
    friend class UiRect;
    explicit Node(std::string_view name);

    void Attach(std::unique_ptr<Component> component);
    std::vector<Node*>& Siblings();
    void Enter(Node* parent);  // takes the last place there
    void Leave();
    void MoveBelow(Node* parent);
    bool ShouldBeActive() const;
    void SetActiveInTree(bool active);
    void FitRects();
    void PlaceAt(Vec3 position);  // as its rectangle found out
    void MarkMoved();
    const Placement& KnownWorld() const;

    std::string name_;
    Node* parent_ = nullptr;
    std::vector<Node*> children_;         // owned
    std::vector<Component*> components_;  // owned
    std::unique_ptr<UiRect> rect_;
    Vec3 position_, angles_, scale_{1, 1, 1};
    mutable Placement world_;
    mutable bool worldKnown_ = false;
    bool active_ = true;
    bool activeInTree_ = false;
    bool inScene_ = false;  // kept templates stand outside of it
    bool staysOnLoad_ = false;
    bool isEnding_ = false;
};

}  // namespace Engine

#include "engine/scene/Component.h"

namespace Engine {

template <class T>
T* Node::Add() {
    auto made = std::make_unique<T>();
    T* component = made.get();
    Attach(std::move(made));
    return component;
}

template <class T>
T* Node::Get() const {
    for (Component* component : components_) {
        if (auto* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
}

template <class T>
T* Component::Get() const {
    return node_->Get<T>();
}

template <class T>
T* Node::GetBelow() const {
    if (T* found = Get<T>()) return found;
    for (Node* child : children_) {
        if (T* found = child->GetBelow<T>()) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Node::AllBelow() const {
    std::vector<T*> all;
    auto collect = [&](auto& self, const Node& node) -> void {
        for (Component* component : node.components_) {
            if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
        }
        for (Node* child : node.children_) self(self, *child);
    };
    collect(collect, *this);
    return all;
}

}  // namespace Engine
