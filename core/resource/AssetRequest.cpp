/*
 * Keeps the listeners of one asset until its loader calls Finish, then calls them, even when there
 * was no bundle to read from.
 */
#include "core/resource/AssetRequest.h"

#include <utility>

#include "engine/time/Clock.h"

namespace Bundle::Runtime {

AssetRequest::AssetRequest(std::string_view assetPath, Reader read)
    : AssetPath(assetPath), read_(read), frame_(Engine::Clock::Frame()) {}

bool AssetRequest::IsDone() {
    isStart_ = true;
    return isDone_;
}

void AssetRequest::OnComplete(Listener listener) {
    if (IsDone()) listener(*this);
    else onComplete_.Add(std::move(listener));
}

void AssetRequest::Abort() {
    isAbort_ = true;
    asset_.reset();
    onComplete_.Clear();
}

void AssetRequest::Finish(Engine::AssetPack* bundle) {
    if (bundle) asset_ = read_(*bundle, AssetPath);
    isDone_ = true;
    // The listeners are moved out first, so one that calls Abort does not clear the list being
    // run.
    std::exchange(onComplete_, {})(*this);
}

}  // namespace Bundle::Runtime
