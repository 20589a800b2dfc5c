#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>

#include "core/resource/BundleManager.h"
#include "engine/draw/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"

namespace Engine {
class Atlas;
class Image;
class SpriteRenderer;
}  // namespace Engine

// The one way to the game's assets:
//
//   ResManager::Load<Engine::Node>("Prefab/View/Bird", parent)   a new copy of a template
//   ResManager::Load<BirdView>("Prefab/View/Bird")               the stored template's component, to look at or copy
//   ResManager::Load<Engine::Sound>("Sound/Pop")                 anything else built in, shared
//   ResManager::LoadAsset<Engine::RawBytes>("Config/levels_bin.bytes")   out of an asset bundle
//   ResManager::LoadCommonUISprite(image, "coin")                a sprite of a well-known atlas
//
// What is missing gives none, without a word.
namespace Resource {

// The sprites of one atlas, loaded on first use. Asked for by the name as callers
// write it: another spelling of the same atlas is another pool.
class AtlasPool {
public:
    AtlasPool(std::string atlasName, bool isBundle);

    Engine::SpriteRef LoadSprite(std::string_view spriteName);
    void Unload();  // loaded anew by the next request

private:
    void Load();

    std::string atlasName_;
    bool isBundle_;
    std::shared_ptr<Engine::Atlas> atlas_;
};

// Gives a sprite, or puts it on an image or into the world; a missing one leaves them without a picture.
struct AtlasSprites {
    const char* atlas;
    bool isBundle = false;

    Engine::SpriteRef operator()(std::string_view spriteName) const;
    void operator()(Engine::Image* image, std::string_view spriteName) const;
    void operator()(Engine::SpriteRenderer* renderer, std::string_view spriteName) const;
};

class ResManager {
public:
    template <class T>
    static auto Load(std::string_view path, [[maybe_unused]] Engine::Node* parent = nullptr) {
        if constexpr (std::same_as<T, Engine::Node>) {
            return Engine::Template::Make(path, parent);
        } else if constexpr (std::derived_from<T, Engine::Component>) {
            auto stored = Engine::Resources::Load<Engine::Template>(path);
            return stored ? stored->Root().template Get<T>() : nullptr;
        } else {
            return Engine::Resources::Load<T>(path);
        }
    }

    // From asset bundles, by path with ending. Each load holds the bundle until it is given back.
    template <class T>
    static std::shared_ptr<T> LoadAsset(std::string_view path) {
        auto* bundles = Bundle::Runtime::BundleManager::Instance();
        return bundles ? bundles->Load<T>(path) : nullptr;
    }
    static void UnloadAsset(std::string_view path);
    static bool ExistAsset(std::string_view path, bool checkFile);  // `checkFile`: it is here, not only promised

    // A pool keeps the kind of source of its first request.
    static AtlasPool& GetAtlasPool(std::string_view atlas, bool isBundle = false);
    static Engine::SpriteRef GetSpriteFromPool(std::string_view atlas, std::string_view spriteName, bool isBundle = false);
    static void LoadSpriteFromPool(std::string_view atlas, Engine::Image* image, std::string_view spriteName,
                                   bool isBundle = false);
    static void UnloadAtlasFromPool(std::string_view atlas);

    static constexpr AtlasSprites LoadPlaySprite{"Atlas/Play"};
    static constexpr AtlasSprites LoadCommonUISprite{"Atlas/CommonUI"};
    static constexpr AtlasSprites LoadCommonBgSprite{"Atlas/CommonBg"};
    static constexpr AtlasSprites LoadGameLevelSprite{"Atlas/GameLevel"};
    static constexpr AtlasSprites LoadShopSprite{"Atlas/Shop"};
    static constexpr AtlasSprites LoadBannerSprite{"Atlas/Banner"};
    static constexpr AtlasSprites LoadUnicornRaceSprite{"AtlasRemote/UnicornRace.spriteatlas", true};
    static constexpr AtlasSprites LoadDreamMinerSprite{"AtlasRemote/DreamMiner.spriteatlas", true};
    static constexpr AtlasSprites LoadFortuneFlowerSprite{"AtlasRemote/FortuneFlowerMain.spriteatlas", true};
};

}  // namespace Resource
