#pragma once

#include "core/resource/BundleManager.h"
#include "events/activity/ActivityDataManager.h"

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

// The event runs, and can be shown.
template <class Bundles>
bool RunsWithContent(ActivityType event) {
    return ActivityDataManager::Instance()->IsState(event, ActivityState::Opening) && HasAllBundles<Bundles>();
}

}  // namespace Data::Activity
