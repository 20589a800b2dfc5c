/*
 * Pads numbers to two digits between colons: 1, 5, 9 becomes 01:05:09, while 100 keeps its three
 * digits.
 */
#pragma once

#include <fmt/format.h>

#include <string>

namespace Utils {

struct TimeUtils {
    static std::string FormatTime(int hour, int min, int second) { return fmt::format("{:02}:{:02}:{:02}", hour, min, second); }
    static std::string FormatTime(int min, int second) { return fmt::format("{:02}:{:02}", min, second); }
};

}  // namespace Utils
