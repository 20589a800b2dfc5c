#pragma once

#include <cstdint>
#include <vector>

// What the scene keeps beside its tree. Private to engine/scene.
namespace Engine {

class Component;
class Node;

struct SceneLists {
    std::vector<Node*> roots;
    std::uint64_t treeVersion = 0;

    // In order of creation. Entries whose component has ended leave when the frame does.
    std::vector<Component*> starting;
    std::vector<Component*> updating;
    std::vector<Component*> lateUpdating;

    std::vector<Node*> endedNodes;  // to be freed when the frame ends
    std::vector<Component*> endedComponents;

    static SceneLists& Get();
};

}  // namespace Engine
