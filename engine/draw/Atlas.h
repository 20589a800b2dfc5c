#pragma once

#include <functional>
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

    // For templates and skeletons: "Atlas/Play". For one that is not built in, OnMissing is asked by its name, "Play".
    static std::shared_ptr<Atlas> At(std::string_view path);
    static inline std::function<std::shared_ptr<Atlas>(std::string_view name)> OnMissing;

    SpriteRef Find(std::string_view name) const;  // none when there is no such sprite
    void SendAhead() const;                       // all its pixels, see Texture

private:
    std::vector<Sprite> sprites_;  // by name
};

}  // namespace Engine
