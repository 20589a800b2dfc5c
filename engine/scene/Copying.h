#pragma once

#include <span>
#include <vector>

#include "engine/scene/Fields.h"
#include "engine/scene/Node.h"

namespace Engine {

// One copying of a few trees: builds all copies first, then turns the references
// among the originals to the copies. No hook runs, and the copies have no parent.
class Copying {
public:
    std::vector<Node*> Copy(std::span<Node* const> originals);
    static Object* CopyOf(const Object& original) { return original.copy_; }  // none outside of the copied trees

    // Puts copies into the scene and runs their hooks.
    static void Awaken(std::span<Node* const> copies, Node* parent);

    static const FieldList& RectFields();

private:
    Node* Build(Node& original);
    void Forget(Node& original);

    std::vector<Component*> copies_;
};

}  // namespace Engine
