/*
 * Makes a sprite that covers a whole texture, one canvas unit for each pixel.
 */
#include "engine/draw/Sprite.h"

namespace Engine {

SpriteRef MakeSprite(TextureRef texture, Border border) {
    // Measured first, since the move below leaves the parameter null.
    Vec2 size{static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
    auto sprite = std::make_shared<Sprite>();
    sprite->texture = std::move(texture);
    sprite->size = size;
    sprite->border = border;
    sprite->drawn = {0, 0, size.x, size.y};
    return sprite;
}

}  // namespace Engine
