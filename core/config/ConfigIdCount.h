#pragma once

#include "engine/base/Fields.h"

namespace Config {

// Ids up to this one name items of ConfItem, all above reward groups of ConfItemGroup.
constexpr int LastItemId = 10000;

// A reward or a cost. Without an id there is none.
struct ConfigIdCount {
    int Id = 0;
    int Count = 0;

    explicit operator bool() const { return Id != 0; }
    bool IsGroup() const { return Id > LastItemId; }
    friend bool operator==(const ConfigIdCount&, const ConfigIdCount&) = default;
    FIELDS(Id, Count)
};

}  // namespace Config
