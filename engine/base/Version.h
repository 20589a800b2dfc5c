#pragma once

#include <array>
#include <compare>
#include <optional>
#include <string>
#include <string_view>

// A dotted version of two to four numbers, compared from the left. One that ends
// earlier is the lower one: 1.2 comes before 1.2.0.
namespace Engine {

class Version {
public:
    Version() = default;  // 0.0
    Version(int major, int minor, int build = -1, int revision = -1) : numbers_{major, minor, build, revision} {}
    static std::optional<Version> Parse(std::string_view text);

    std::string Text() const;
    friend auto operator<=>(const Version&, const Version&) = default;

private:
    std::array<int, 4> numbers_{0, 0, -1, -1};  // -1: not given
};

}  // namespace Engine
