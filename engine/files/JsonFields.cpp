/*
 * Finds a member by its exact name and, if the options allow it, falls back to the first that
 * differs only in case.
 */
#include "engine/files/JsonFields.h"

#include <strings.h>

namespace Engine::JsonDetail {

const Json* Reader::Find(const Json& json, std::string_view name) const {
    if (const Json* exact = json.Find(name); exact || !options_.ignoreNameCase) return exact;
    // Read has already checked that this is an object, so As does not return null here.
    for (const auto& [other, value] : *json.As<Json::Members>()) {
        if (other.size() == name.size() && strncasecmp(other.data(), name.data(), name.size()) == 0) return &value;
    }
    return nullptr;
}

}  // namespace Engine::JsonDetail
