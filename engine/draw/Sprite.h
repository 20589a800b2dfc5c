#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/draw/Texture.h"

namespace Engine {

struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    friend constexpr bool operator==(const Border&, const Border&) = default;
};

// A picture cut from a texture. Sizes are canvas units: 100 of them are one
// world unit. Sprites are shared and never change; those of an atlas keep the
// whole atlas alive (see SpriteRef).
struct Sprite {
    std::string name;
    TextureRef texture;
    Vec2 size;               // what layout counts, blank edges included
    Vec2 pivot{0.5f, 0.5f};  // part of the size, from the lower left
    Border border;           // stays unstretched when sliced
    Rect drawn;              // the part of the size that has pixels, from the lower left
    Rect area{0, 0, 1, 1};   // where those pixels lie in the texture, 0 to 1, y from the TOP edge down
};

// None is a valid value and draws nothing.
using SpriteRef = std::shared_ptr<const Sprite>;

// From an atlas of the built-in resources: "Atlas/Play:star".
bool FromText(std::string_view text, SpriteRef& sprite);

// A sprite that is a whole texture.
SpriteRef MakeSprite(TextureRef texture, Border border = {});

}  // namespace Engine
