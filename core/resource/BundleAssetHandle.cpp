/*
 * Enters each handle in its bundle's list of holders and unloads the bundle when the last one
 * leaves.
 */
#include "core/resource/BundleAssetHandle.h"

#include "core/resource/BundleManager.h"

namespace Bundle::Runtime {

void BundleAssetHandle::AddEntivoToDic(const std::string& bundleName) {
    if (bundleName == bundleName_) return;
    LetGo();
    bundleName_ = bundleName;
    BundleManager::Instance()->BundleGoListManager[bundleName].push_back(this);
}

void BundleAssetHandle::LetGo() {
    auto* bundles = BundleManager::Instance();
    // The manager may be gone already when scene objects are destroyed at the end.
    if (!bundles || bundleName_.empty()) return;
    auto& holders = bundles->BundleGoListManager[bundleName_];
    if (std::erase(holders, this) > 0 && holders.empty()) bundles->UnloadByBundleName(bundleName_);
}

}  // namespace Bundle::Runtime
