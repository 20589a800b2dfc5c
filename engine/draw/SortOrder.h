#pragma once

#include <string_view>

namespace Engine {

// Where a canvas or renderer asks to stand in its layer. Authored as "300"
// (absolute), "+2" or "-1" (counted from the nearest sorting canvas above,
// wherever the node goes), or left out (among the graphics of that canvas).
struct SortOrder {
    enum class Kind { InCanvas, Absolute, Relative };
    Kind kind = Kind::InCanvas;
    int value = 0;

    static constexpr SortOrder Absolute(int value) { return {Kind::Absolute, value}; }
    static constexpr SortOrder Relative(int offset) { return {Kind::Relative, offset}; }
    int From(int orderAbove) const { return kind == Kind::Absolute ? value : orderAbove + value; }
    friend constexpr bool operator==(SortOrder, SortOrder) = default;
};

bool FromText(std::string_view text, SortOrder& order);

}  // namespace Engine
