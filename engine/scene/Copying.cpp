/*
 * Copies trees of nodes in two steps. Copy builds all nodes and components, leaving in the
 * originals pointers to their copies; with these it turns references inside the trees to the
 * copies, then Forget clears them. Awaken later puts the copies under a parent and runs their
 * hooks.
 */
#include "engine/scene/Copying.h"

#include "engine/base/Log.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/ui/UiRect.h"

namespace Engine {

const FieldList& Copying::RectFields() {
    // Measured once on a rect of a throwaway node; the offsets hold for other rects after both are
    // gone.
    static const FieldList fields = [] {
        Node node("");
        UiRect sample(node);
        return FieldList::Of(sample, &sample);
    }();
    return fields;
}

std::vector<Node*> Copying::Copy(std::span<Node* const> originals) {
    std::vector<Node*> copies;
    for (Node* original : originals) copies.push_back(Build(*original));
    // Waits for all trees, since a component in the first may refer to a node in the second.
    for (Component* copy : copies_) copy->class_->fields.Redirect(copy);
    for (Node* original : originals) Forget(*original);
    return copies;
}

Node* Copying::Build(Node& original) {
    Node* copy = new Node(original.name_);
    original.copy_ = copy;
    copy->position_ = original.position_;
    copy->angles_ = original.angles_;
    copy->scale_ = original.scale_;
    copy->active_ = original.active_;
    if (original.rect_) {
        copy->rect_ = std::make_unique<UiRect>(*copy);
        RectFields().Copy(copy->rect_.get(), original.rect_.get());
    }
    copy->components_.reserve(original.components_.size());
    for (Component* component : original.components_) {
        if (!component->class_) component->class_ = ClassOf(*component);
        if (!component->class_) {
            LogError("A component of \"{}\" cannot be copied: its class is not registered", original.name_);
            // Its copy_ stays null, so references to it keep naming the original.
            continue;
        }
        Component* made = component->class_->make().release();
        // Both are Component pointers, the base from which RegisterComponent measured the offsets.
        // Handles still name the originals here.
        component->class_->fields.Copy(made, component);
        made->class_ = component->class_;
        made->node_ = copy;
        component->copy_ = made;
        copy->components_.push_back(made);
        copies_.push_back(made);
    }
    copy->children_.reserve(original.children_.size());
    for (Node* child : original.children_) {
        Node* childCopy = Build(*child);
        childCopy->parent_ = copy;
        copy->children_.push_back(childCopy);
    }
    return copy;
}

void Copying::Forget(Node& original) {
    original.copy_ = nullptr;
    for (Component* component : original.components_) component->copy_ = nullptr;
    for (Node* child : original.children_) Forget(*child);
}

void Copying::Awaken(std::span<Node* const> copies, Node* parent) {
    // Listed before any hook runs, as hooks may change the trees. One that another's hook has
    // ended is passed over by Create and FollowState.
    std::vector<Component*> all;
    auto collect = [&all](auto& self, Node& node) -> void {
        node.activeInTree_ = node.ShouldBeActive();
        all.insert(all.end(), node.components_.begin(), node.components_.end());
        for (Node* child : node.children_) self(self, *child);
    };
    for (Node* copy : copies) {
        copy->Enter(parent);
        copy->FitRects();
        collect(collect, *copy);
    }
    for (Component* component : all) component->Create();
    // A second pass, so that an OnEnable run here finds the other copies already created.
    for (Component* component : all) component->FollowState();
}

Object* CopyOf(Object* original) {
    Object* copy = Copying::CopyOf(*original);
    return copy ? copy : original;
}

}  // namespace Engine
