/*
 * Hands out assets from two sources, the built-in resources and the asset bundles, and keeps one
 * pool for each atlas name. A sprite request goes from AtlasSprites through GetSpriteFromPool to
 * the pool, which loads its atlas when it has none. Calls that need the bundle manager do nothing,
 * or give false, while there is no instance.
 */
#include "core/resource/ResManager.h"

#include <map>

#include "engine/draw/Atlas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"

using Bundle::Runtime::BundleManager;
using Engine::SpriteRef;

namespace Resource {

// Bundle assets are addressed with their ending, so a missing one is added; a name that has it
// stays as it is.
AtlasPool::AtlasPool(std::string atlasName, bool isBundle) : atlasName_(std::move(atlasName)), isBundle_(isBundle) {
    if (isBundle_ && !atlasName_.ends_with(Engine::Atlas::Ending)) atlasName_ += Engine::Atlas::Ending;
}

void AtlasPool::Load() {
    // One load for each Unload keeps the bundle's holds balanced. After a failed load atlas_ is
    // still empty, so the next request tries again.
    if (atlas_) return;
    atlas_ = isBundle_ ? ResManager::LoadAsset<Engine::Atlas>(atlasName_) : ResManager::Load<Engine::Atlas>(atlasName_);
}

SpriteRef AtlasPool::LoadSprite(std::string_view spriteName) {
    Load();
    return atlas_ ? atlas_->Find(spriteName) : nullptr;
}

void AtlasPool::Unload() {
    if (!atlas_) return;
    if (isBundle_) ResManager::UnloadAsset(atlasName_);
    else Engine::Resources::Release(atlas_.get());
    // The pool lets go of its own reference before ReleaseUnused runs, so that it does not itself
    // keep the atlas in use.
    atlas_ = nullptr;
    Engine::Resources::ReleaseUnused();
}

SpriteRef AtlasSprites::operator()(std::string_view spriteName) const {
    return ResManager::GetSpriteFromPool(atlas, spriteName, isBundle);
}

void AtlasSprites::operator()(Engine::Image* image, std::string_view spriteName) const { image->SetSprite((*this)(spriteName)); }

void AtlasSprites::operator()(Engine::SpriteRenderer* renderer, std::string_view spriteName) const {
    renderer->SetSprite((*this)(spriteName));
}

void ResManager::UnloadAsset(std::string_view path) {
    if (auto* bundles = BundleManager::Instance()) bundles->Unload(path);
}

bool ResManager::ExistAsset(std::string_view path, bool checkFile) {
    auto* bundles = BundleManager::Instance();
    return bundles && bundles->Exist(path, checkFile);
}

AtlasPool& ResManager::GetAtlasPool(std::string_view atlas, bool isBundle) {
    // A map never moves its elements, so the references handed out stay valid as pools are added.
    // std::less<> lets find take the view without building a string.
    static std::map<std::string, AtlasPool, std::less<>> pools;
    auto pool = pools.find(atlas);
    if (pool == pools.end()) pool = pools.try_emplace(std::string(atlas), std::string(atlas), isBundle).first;
    return pool->second;
}

SpriteRef ResManager::GetSpriteFromPool(std::string_view atlas, std::string_view spriteName, bool isBundle) {
    return GetAtlasPool(atlas, isBundle).LoadSprite(spriteName);
}

void ResManager::LoadSpriteFromPool(std::string_view atlas, Engine::Image* image, std::string_view spriteName, bool isBundle) {
    image->SetSprite(GetSpriteFromPool(atlas, spriteName, isBundle));
}

void ResManager::UnloadAtlasFromPool(std::string_view atlas) { GetAtlasPool(atlas).Unload(); }

}  // namespace Resource
