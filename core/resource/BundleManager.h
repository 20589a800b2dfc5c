#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/resource/BundleDownloaderManager.h"
#include "core/resource/BundleLoader.h"
#include "core/utils/ComponentSingleton.h"

namespace Engine {
class Atlas;
}

// The front of the asset bundles: content that is not built into the application,
// addressed by asset path ("Config/Core/config.bytes"). Set up before anything
// that needs content. The game mostly asks Resource::ResManager instead.
namespace Bundle::Runtime {

class BundleManager : public Utils::ComponentSingleton<BundleManager> {
public:
    std::map<std::string, std::vector<const Engine::Component*>> BundleGoListManager;  // the BundleAssetHandles of each bundle

    Engine::Routine Init(EBundleRuntimeEnv env = EBundleRuntimeEnv::Release);
    bool HasInit() const { return data_.HasInit(); }

    // Each successful load holds the bundle until an Unload of the same path.
    template <class T>
    std::shared_ptr<T> Load(std::string_view path) {
        auto bundle = loader_.Load(path);
        auto asset = bundle ? bundle->Load<T>(path) : nullptr;
        if (!asset) LogFailedLoad("Sync", path);
        return asset;
    }
    // The same in a later frame. None, after a log line, when no bundle has the path.
    template <class T>
    std::shared_ptr<AssetRequest> LoadAsync(std::string_view path, AssetRequest::Listener onComplete = {}) {
        auto request = loader_.LoadAsync(
            path, [](Engine::AssetPack& bundle, std::string_view asset) { return std::any(bundle.Load<T>(asset)); });
        if (!request) LogFailedLoad("Async", path);
        else if (onComplete) request->OnComplete(std::move(onComplete));
        return request;
    }
    void Unload(std::string_view path) { loader_.Unload(path); }
    void Unload(AssetRequest& request) { loader_.Unload(request); }
    void UnloadByBundleName(std::string_view bundleName) { loader_.UnloadByBundleName(bundleName); }
    void UnloadSelectedBundles(const std::vector<std::string>& bundleNames) { loader_.UnloadSelectedBundles(bundleNames); }
    void UnloadAllBundles() { loader_.UnloadAllBundles(); }

    bool Exist(std::string_view path, bool checkFile) const { return data_.Exist(path, checkFile); }
    std::vector<std::string> GetAssetPathsByFolder(std::string_view prefix) const { return data_.GetAssetPathsByFolder(prefix); }

    // Fetches the bundles of these assets with all that they depend on. The callback
    // learns whether everything is there; it comes in a later frame, or at once when a
    // path has no bundle.
    void ManualDownloadBundle(const std::vector<std::string>& paths, BundleSetDownloaderRequest::CompleteCall callback,
                              BundleSetDownloaderRequest::ProgressCall progressCallback = {});
    // Whether it failed for want of room, or because the server has something else: asking again soon is no use.
    bool CouldNotKeep(std::string_view path) const;
    // For downloaded content that turns out to be useless: the packaged bundles serve again. False when they do already.
    bool GiveUpDownloadedSet();
    void DeleteBundle(std::string_view path) { data_.DeleteBundle(data_.GetBundleName(path)); }

    const std::string& BundleVersion() const { return data_.BundleVersion(); }
    int BundleCode() const { return data_.BundleCode(); }
    const BundleLoader& Loader() const { return loader_; }

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    std::shared_ptr<Engine::Atlas> RequestAtlas(std::string_view atlasName);
    static void LogFailedLoad(std::string_view manner, std::string_view path);

    Data::BundleDataManager data_;
    BundleLoader loader_{data_};
    BundleDownloaderManager downloader_{data_, *this};
};

}  // namespace Bundle::Runtime
