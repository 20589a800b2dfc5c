#pragma once

#include "core/utils/Singleton.h"

namespace Data::CloudStore {

// What is known of the save on the maker's server. Nothing is while nobody signs in.
class CloudStoreDataManager : public Utils::Singleton<CloudStoreDataManager> {};

}  // namespace Data::CloudStore
