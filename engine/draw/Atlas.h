#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/resource/AtlasFile.h"

namespace Engine {

// Many sprites on few textures:
//
//   image->SetSprite(Resources::Load<Atlas>("Atlas/Play")->Find("star"));
//
// A page of pixels is read when something on it is first drawn.
class Atlas : public std::enable_shared_from_this<Atlas> {
public:
    static constexpr std::string_view Ending = AtlasFile::Ending;
    static std::shared_ptr<Atlas> Read(const AssetBytes& source);  // throws with the reason

    SpriteRef Find(std::string_view name) const;  // none when there is no such sprite
    const std::vector<Sprite>& Sprites() const { return sprites_; }  // by name
    void SendAhead() const;  // all its pixels, see Texture

private:
    std::vector<Sprite> sprites_;
};

}  // namespace Engine
