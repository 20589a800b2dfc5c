#pragma once

#include "engine/base/Math.h"

// Fixed names and colours that belong to resources.
namespace Resource {

struct ResDefine {
    // By the difficulty of a level: panels, their outlines, and the text "almost there".
    static constexpr Engine::Color EasyColor = Engine::Color::Bytes(104, 84, 228);
    static constexpr Engine::Color HardColor = Engine::Color::Bytes(128, 78, 243);
    static constexpr Engine::Color SuperHardColor = Engine::Color::Bytes(201, 59, 75);
    static constexpr Engine::Color EasyOutlineColor = Engine::Color::Bytes(168, 48, 71);
    static constexpr Engine::Color HardOutlineColor = Engine::Color::Bytes(151, 21, 171);
    static constexpr Engine::Color SuperHardOutlineColor = Engine::Color::Bytes(179, 35, 17);
    static constexpr Engine::Color EasyAlmostTextColor = Engine::Color::Bytes(130, 121, 230);
    static constexpr Engine::Color HardAlmostTextColor = Engine::Color::Bytes(143, 86, 179);
    static constexpr Engine::Color SuperHardAlmostTextColor = Engine::Color::Bytes(173, 88, 77);

    // Sprites of "Atlas/GamePlay".
    static constexpr const char* RedPot = "ElementPot6";
    static constexpr const char* GrayPot = "ElementPot7";
};

}  // namespace Resource
