#pragma once

#include <any>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Signal.h"

namespace Engine {
class AssetPack;
}

// An asset that comes in a later frame. Its loading starts as soon as anybody listens
// or asks whether it is done; otherwise when those before it have had their turn.
//
//   auto request = bundles.LoadAsync<Engine::Atlas>(path);
//   co_await Engine::Until([&] { return request->IsDone(); });
//   auto atlas = request->Asset<Engine::Atlas>();
namespace Bundle::Runtime {

class AssetRequest {
public:
    using Listener = Engine::Signal<AssetRequest&>::Listener;
    using Reader = std::any (*)(Engine::AssetPack& bundle, std::string_view path);

    AssetRequest(std::string_view assetPath, Reader read);

    const std::string AssetPath;

    bool IsDone();
    bool IsAbort() const { return isAbort_; }
    // None before it is done, and when it could not be loaded.
    template <class T>
    std::shared_ptr<T> Asset() const {
        const auto* asset = std::any_cast<std::shared_ptr<T>>(&asset_);
        return asset ? *asset : nullptr;
    }

    void OnComplete(Listener listener);  // one that comes too late is called at once
    void RemoveListener(const Listener& listener) { onComplete_.Remove(listener); }
    // Forgets the asset and the listeners. What was not loaded yet never is.
    void Abort();

private:
    friend class BundleLoader;

    bool IsOpen() const { return !isDone_ && !isAbort_; }
    void Finish(Engine::AssetPack* bundle);

    Reader read_;
    int frame_;  // in which it was made
    std::any asset_;
    Engine::Signal<AssetRequest&> onComplete_;
    bool isStart_ = false, isDone_ = false, isAbort_ = false;
    bool isUnloadDue_ = false;  // as soon as it is done
};

}  // namespace Bundle::Runtime
