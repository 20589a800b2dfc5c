#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// How single values are written in authored text: "true", "-3", "2.5",
// "0 100", "#FF8040" or "#FF8040C0", members of enumerations by name.
//
// A type of one's own joins in with a function beside it:
//
//   bool FromText(std::string_view text, SortOrder& order);
//
// All answer false, and leave the value alone, when they do not understand the text.
namespace Engine {

bool FromText(std::string_view text, bool& value);
bool FromText(std::string_view text, int& value);
bool FromText(std::string_view text, std::int64_t& value);
bool FromText(std::string_view text, float& value);
bool FromText(std::string_view text, double& value);
bool FromText(std::string_view text, std::string& value);
bool FromText(std::string_view text, Vec2& value);
bool FromText(std::string_view text, Vec3& value);  // the third number may be missing: 0
bool FromText(std::string_view text, IntPair& value);
bool FromText(std::string_view text, Color& value);
bool FromText(std::string_view text, Rect& value);

template <Enumeration E>
bool FromText(std::string_view text, E& value) {
    E found = EnumValue<E>(text);
    if (EnumName(found) != text) return false;
    value = found;
    return true;
}

std::string_view Trim(std::string_view text);                                // without blanks at both ends
std::vector<std::string_view> Split(std::string_view text, char separator);  // parts without their outer blanks; none of ""

}  // namespace Engine
