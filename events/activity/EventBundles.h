#pragma once

#include "core/resource/ResManager.h"
#include "events/activity/ActivityDataManager.h"

namespace Data::Activity {

// What an event shows is downloaded. Its table of bundles names all that it needs.
template <class Bundles>
int CountPresentBundles() {
    int present = 0;
    for (const auto& [id, bundle] : Bundles::Data) present += Resource::ResManager::ExistAsset(bundle.Res, true);
    return present;
}

template <class Bundles>
bool HasAllBundles() {
    return CountPresentBundles<Bundles>() >= Bundles::Data.Count();
}

// The event runs, and can be shown.
template <class Bundles>
bool RunsWithContent(ActivityType event) {
    return ActivityDataManager::Instance()->IsState(event, ActivityState::Opening) && HasAllBundles<Bundles>();
}

}  // namespace Data::Activity
