#pragma once

#include <fmt/format.h>

#include <filesystem>
#include <stdexcept>

// Something wrong in the content: the file, the line (0: the whole file) and
// why. Written the way compilers do, so that editors jump to the place.
namespace Content {

class Problem : public std::runtime_error {
public:
    Problem(const std::filesystem::path& file, int line, std::string_view reason)
        : std::runtime_error(line > 0 ? fmt::format("{}:{}: error: {}", file.string(), line, reason)
                                      : fmt::format("{}: error: {}", file.string(), reason)) {}
};

}  // namespace Content
