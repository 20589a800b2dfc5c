#pragma once

#include <cmath>
#include <numbers>

#include "engine/text/Label.h"

// Moving single letters of a label. The corners run from the lower left clockwise.
namespace Glyfen {

template <class Change>
void ForVisibleLetters(Engine::Label& label, Change change) {
    const auto& letters = label.Letters();
    Engine::Vertex* vertices = label.GetMesh().vertices.data();
    for (std::size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].visible) change(i, letters[i], vertices + letters[i].firstVertex);
    }
}

// Around a point, by degrees.
inline Engine::Vec2 Turned(Engine::Vec2 point, Engine::Vec2 pivot, float scale, float angle) {
    float radians = angle * std::numbers::pi_v<float> / 180;
    Engine::Vec2 arm = (point - pivot) * scale;
    float c = std::cos(radians), s = std::sin(radians);
    return pivot + Engine::Vec2{arm.x * c - arm.y * s, arm.x * s + arm.y * c};
}

}  // namespace Glyfen
