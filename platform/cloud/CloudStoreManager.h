#pragma once

#include "core/utils/Singleton.h"

namespace Logic::CloudStore {

// The player's save on the maker's server. There is none while nobody signs in.
class CloudStoreManager : public Utils::Singleton<CloudStoreManager> {
public:
    void PostCurrentData(bool /*force*/) {}
};

}  // namespace Logic::CloudStore
