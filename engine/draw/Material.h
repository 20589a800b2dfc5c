#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/resource/PackFile.h"

namespace Engine {

// How things are coloured in.
struct Look {
    float grey = 0;         // 0 colourful, 1 without colour
    bool additive = false;  // light is added to what is behind
    float hue = 0;          // shift in degrees
    float saturation = 0;   // shifts, -1 to 1
    float value = 0;
    Vec2 offset{};  // of the texture, in parts of it; for textures that repeat

    friend bool operator==(const Look&, const Look&) = default;
};

// A named look that several share: a change shows on everything that uses it.
// Copy it for one of its own.
struct Material : Look {
    // An XML file: <Material grey="1"/>
    static constexpr std::string_view Ending = ".material";
    static std::shared_ptr<Material> Read(const AssetBytes& source);  // throws with the reason

    std::string name;

    template <class V>
    void Fields(V& v) {
        v("name", name);
        v("grey", grey);
        v("additive", additive);
        v("hue", hue);
        v("saturation", saturation);
        v("value", value);
        v("offset", offset);
    }
};

using MaterialRef = std::shared_ptr<Material>;

}  // namespace Engine
