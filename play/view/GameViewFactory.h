#pragma once

#include <string_view>

#include "engine/scene/Node.h"

namespace View {

// Makes everything that a level shows from its templates below "Prefab/View". Who
// asks for a view keeps it for reuse: making one is dear.
//
// It never fails. A template that is missing or damaged is reported once, and a bare
// view of the class that was asked for stands in, so the level can be played on.
class GameViewFactory {
public:
    // The hub of all that is shown of a level, with the board and what lies behind it.
    static void CreatePlayViewManager();

    // "TileView", "BuffView/ElfView". T is on its root, and one of the classes that have a stand-in.
    template <class T>
    static T& Create(std::string_view name, Engine::Node* parent);
};

}  // namespace View
