#pragma once

#include <string_view>

#include "engine/files/JsonFields.h"
#include "engine/resource/RawBytes.h"
#include "engine/resource/Resources.h"

namespace Engine {

// Settings that come with the game, as a record of that name in its package. What the record doesn't name, or all
// where there is no record, keeps the value that the class gives it.
template <class Settings>
Settings ReadSettings(std::string_view name) {
    Settings settings;
    if (auto record = Resources::Load<RawBytes>(name)) ReadJson(record->Text(), settings);
    return settings;
}

}  // namespace Engine
