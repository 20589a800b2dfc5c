#pragma once

#include "core/resource/BundleManager.h"

namespace Data::Activity {

// Whether all that an event shows has been downloaded. Its table of bundles names it.
template <class Bundles>
bool HasAllBundles() {
    const auto* content = Bundle::Runtime::BundleManager::Instance();
    for (const auto& [id, bundle] : Bundles::Data) {
        if (!content || !content->Exist(bundle.Res, true)) return false;
    }
    return true;
}

}  // namespace Data::Activity
