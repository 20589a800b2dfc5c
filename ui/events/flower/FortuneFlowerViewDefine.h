#pragma once

#include <string>

#include "core/store/SavedEnums.h"
#include "engine/base/Math.h"

namespace Engine {
class Node;
}

namespace UI::FortuneFlower {

using Data::FortuneFlower::FlowerType;

// What the flowers look like: the table fortuneflowerres, seen from the screens.
struct FortuneFlowerViewDefine {
    // Of progress, and of a flower that is fully grown.
    static constexpr Engine::Color ColorCommon{87 / 255.0f, 231 / 255.0f, 0, 1}, ColorMax{1 / 255.0f, 211 / 255.0f, 1, 1};

    static std::string GetAnimName(FlowerType type, int level, bool isGrow);  // none for a seedling
    static std::string GetMainPrefabName(FlowerType type, int level);
    static std::string GetProgressIconName(FlowerType type);  // a number from 1 to 3 follows

    static Engine::Node* MakeFlower(FlowerType type, int level, Engine::Node* parent);  // with its pictures
};

}  // namespace UI::FortuneFlower
