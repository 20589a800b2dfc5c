/*
 * Answers loads and unloads by walking the same dependency list in opposite directions: LoadTree
 * goes from the deepest bundle up to the asset's own, UnloadTree from the top down. Both visit a
 * repeated bundle as often as it is listed, which is what keeps the counts in balance. Queued
 * requests take the same path from OnTick. Atlases are the exception, as they also leave when none
 * of their sprite bundles is held any more.
 */
#include "core/resource/BundleLoader.h"

#include <algorithm>
#include <ranges>

#include "core/log/Log.h"
#include "engine/time/Clock.h"

using Log::D;

namespace Bundle::Runtime {

std::shared_ptr<AssetRequest> BundleLoader::LoadAsync(std::string_view path, AssetRequest::Reader read) {
    // Asks only whether the asset is listed. Whether its bundle can be opened shows when the
    // request is served.
    return data_.Exist(path, false) ? requests_.emplace_back(std::make_shared<AssetRequest>(path, read)) : nullptr;
}

void BundleLoader::OnTick() {
    std::erase_if(requests_, [](const auto& request) { return !request->IsOpen(); });
    if (requests_.empty()) return;
    // Only the oldest is started here, so requests that nothing else starts are served one after
    // the other.
    requests_.front()->isStart_ = true;
    // A copy: a listener may ask for more.
    for (const auto& request : std::vector(requests_)) {
        if (!request->IsOpen() || !request->isStart_ || request->frame_ == Engine::Clock::Frame()) continue;
        request->Finish(LoadTree(request->AssetPath, "Async").get());
        // Unload was called before the request was done. The reference could not be given back
        // then, as it is taken only by the load above.
        if (request->isUnloadDue_) Unload(request->AssetPath);
    }
}

std::shared_ptr<Engine::AssetPack> BundleLoader::LoadTree(std::string_view path, std::string_view manner) {
    std::string name = data_.GetBundleName(path);
    if (name.empty()) return nullptr;
    std::shared_ptr<Engine::AssetPack> last;
    // If A needs B and C, and both need D, the order is D, B, D, C, A: D ends with 2 references
    // and A is returned. A dependency that fails is logged and does not stop the rest.
    for (const std::string& bundle : data_.WithDependencies(name)) last = LoadBundle(bundle, manner);
    return last;
}

std::shared_ptr<Engine::AssetPack> BundleLoader::LoadBundle(const std::string& name, std::string_view manner) {
    const Data::BundleInfoEx* info = data_.TryGetBundleInfoEx(name);
    if (!info) {
        D::Error("[BundleLoader]: {0} load {1} bundle is non-existent", manner, name);
        return nullptr;
    }
    auto loaded = Find(name);
    if (loaded != bundles_.end()) {
        ++loaded->RefCount;
        return loaded->Bundle;
    }
    bool isHere = data_.Confirm(name);
    auto bundle = isHere ? Engine::AssetPack::Open(Data::BundleDataManager::FileOf(*info)) : nullptr;
    // Only an opened bundle gets an entry, with a count of 1. After a failure nothing is kept, and
    // the next load tries again.
    if (bundle) bundles_.push_back({name, bundle});
    else if (!isHere && manner == "Sync") D::Error("[BundleLoader]: Sync load {0} bundle that is not downloaded!", name);
    else D::Error("[BundleLoader]: {0} load {1} bundle failed", manner, name);
    return bundle;
}

void BundleLoader::Unload(std::string_view path) {
    std::string name = data_.GetBundleName(path);
    if (!name.empty()) UnloadByBundleName(name);
}

void BundleLoader::Unload(AssetRequest& request) {
    if (request.IsDone()) Unload(request.AssetPath);
    else request.isUnloadDue_ = true;
}

void BundleLoader::UnloadByBundleName(std::string_view bundleName) { UnloadTree(std::string(bundleName), 1); }

// The newest first: those hold the older ones.
void BundleLoader::UnloadSelectedBundles(const std::vector<std::string>& bundleNames) {
    // Walks a copy, because each round may erase several entries. For the same reason each bundle
    // is looked up again before it is touched.
    for (const LoadedAssetBundle& bundle : std::vector(bundles_.rbegin(), bundles_.rend())) {
        bool isSelected = std::ranges::find(bundleNames, bundle.BundleName) != bundleNames.end();
        auto loaded = Find(bundle.BundleName);
        if (!isSelected || loaded == bundles_.end()) continue;
        int count = loaded->RefCount;
        bundles_.erase(loaded);  // sprites that are picked out leave their atlas
        // Every reference to this bundle also took one from each dependency, so a bundle held 3
        // times gives back 3 to each of them.
        for (const std::string& dependency : data_.GetDependenciesBundles(bundle.BundleName)) UnloadTree(dependency, count);
    }
}

// From the top down, for the sprites would take their atlas along before its turn.
void BundleLoader::UnloadTree(const std::string& name, int count) {
    std::vector<std::string> tree = data_.WithDependencies(name);
    for (const std::string& bundle : std::views::reverse(tree)) UnloadBundle(bundle, count);
}

void BundleLoader::UnloadBundle(const std::string& name, int count) {
    auto loaded = Find(name);
    // The rest of the tree is still unloaded after this.
    if (loaded == bundles_.end()) return D::Error("[BundleLoader] Unload fail, Name: {0}", name);
    loaded->RefCount -= count;
    if (loaded->RefCount > 0) return;
    bundles_.erase(loaded);
    if (name.find("sprite_") != name.npos) UnloadAtlasBundle(name);
}

// An atlas goes with the last of its sprites.
void BundleLoader::UnloadAtlasBundle(const std::string& spriteBundleName) {
    auto atlas = Find(data_.GetAtlasBundleNameBySpriteBundleName(spriteBundleName));
    if (atlas == bundles_.end()) return;
    auto isHeld = [this](const std::string& sprites) { return RefCount(sprites) != 0; };
    // The bundle just unloaded has left the list and counts as 0. The atlas's own count is not
    // asked, so it goes even with references left.
    if (std::ranges::none_of(data_.GetDependenciesBundles(atlas->BundleName), isHeld)) bundles_.erase(atlas);
}

void BundleLoader::UpdateBundleDependenciesRefCount(std::string_view assetPath, int count) {
    for (const std::string& name : data_.GetDependenciesBundles(data_.GetBundleName(assetPath))) {
        // A count may reach 0 here while the bundle stays in the list. It can still be used, and
        // the next load brings it back to 1.
        if (auto loaded = Find(name); loaded != bundles_.end()) loaded->RefCount -= count;
    }
}

int BundleLoader::RefCount(std::string_view bundleName) const {
    // Find is not const because it hands out an iterator that can change entries. Here it is only
    // read.
    auto loaded = const_cast<BundleLoader*>(this)->Find(bundleName);
    return loaded == bundles_.end() ? 0 : loaded->RefCount;
}

std::vector<BundleLoader::LoadedAssetBundle>::iterator BundleLoader::Find(std::string_view name) {
    return std::ranges::find(bundles_, name, &LoadedAssetBundle::BundleName);
}

}  // namespace Bundle::Runtime
