#pragma once

#include <string_view>

#include "engine/scene/Node.h"

namespace View {

// Makes everything that a level shows from its templates below "Prefab/View". Who
// asks for a view keeps it for reuse: making one is dear.
class GameViewFactory {
public:
    // The hub of all that is shown of a level, with the board and what lies behind it.
    static void CreatePlayViewManager();

    // "TileView", "BuffView/ElfView". Throws when there is no such template.
    static Engine::Node& Create(std::string_view name, Engine::Node* parent);
    template <class T>
    static T& Create(std::string_view name, Engine::Node* parent) {
        return *Create(name, parent).template Get<T>();
    }
};

}  // namespace View
