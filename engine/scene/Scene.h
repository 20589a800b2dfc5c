#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

// All nodes that live, and the hooks that the frame loop gives them. There is one
// scene; loading another replaces every node that is not marked to stay.
namespace Engine {

class Scene {
public:
    // A template of nodes by its resource path. Happens between two frames.
    static void Load(std::string_view path);
    static void KeepOnLoad(Node& node);  // a root and all below it
    static void Clear();                 // destroys every node, at once

    // Every component of a class, or of one derived from it.
    template <class T>
    static std::vector<T*> All(bool alsoHidden = true) {
        std::vector<T*> all;
        for (Node* root : Node::Roots()) {
            for (T* found : root->AllBelow<T>()) {
                if (alsoHidden || found->GetNode().IsActiveInTree()) all.push_back(found);
            }
        }
        return all;
    }

    // --- for the frame loop
    static void BeginFrame();  // a scene asked for takes the place of the old one
    static void StartNew();
    static void Update();
    static void LateUpdate();
    static void FreeDestroyed();
    static void NotifyPause(bool paused);
    static void NotifyQuit();

private:
    friend class Component;
    friend class Node;
};

}  // namespace Engine
