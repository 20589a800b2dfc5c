#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/resource/BundleDownloaderManager.h"
#include "core/resource/BundleLoader.h"
#include "core/utils/ComponentSingleton.h"

// The front of the asset bundles: content that is not built into the application,
// addressed by asset path ("Config/Core/config.bytes"). Set up before anything
// that needs content. The game mostly asks Resource::ResManager instead.
namespace Bundle::Runtime {

class BundleManager : public Utils::ComponentSingleton<BundleManager> {
public:
    Engine::Routine Init();
    bool HasInit() const { return data_.HasInit(); }

    // Each successful load holds the bundle until an Unload of the same path.
    template <class T>
    std::shared_ptr<T> Load(std::string_view path) {
        auto bundle = loader_.Load(path);
        auto asset = bundle ? bundle->Load<T>(path) : nullptr;
        if (!asset) LogFailedLoad(path);
        return asset;
    }
    void Unload(std::string_view path) { loader_.Unload(path); }
    bool Exist(std::string_view path, bool checkFile) const { return data_.Exist(path, checkFile); }
    std::vector<std::string> GetAssetPathsByFolder(std::string_view prefix) const { return data_.GetAssetPathsByFolder(prefix); }

    // Fetches the bundles of these assets with all that they depend on. The callback
    // learns whether everything is there; it comes in a later frame, or at once when a
    // path has no bundle.
    void ManualDownloadBundle(const std::vector<std::string>& paths, BundleSetDownloaderRequest::CompleteCall callback,
                              BundleSetDownloaderRequest::ProgressCall progressCallback = {});
    // For downloaded content that turns out to be useless: the packaged bundles serve again. False when they do already.
    bool GiveUpDownloadedSet();
    void DeleteBundle(std::string_view path) { data_.DeleteBundle(data_.GetBundleName(path)); }

    const std::string& BundleVersion() const { return data_.BundleVersion(); }
    int BundleCode() const { return data_.BundleCode(); }
    const BundleLoader& Loader() const { return loader_; }

protected:
    void OnUpdate() override { downloader_.OnTickDownloaderRequests(); }

private:
    static void LogFailedLoad(std::string_view path);

    Data::BundleDataManager data_;
    BundleLoader loader_{data_};
    BundleDownloaderManager downloader_{data_, *this};
};

}  // namespace Bundle::Runtime
