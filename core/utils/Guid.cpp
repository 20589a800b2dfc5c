/*
 * Builds a random (version 4) UUID in lower-case hex from four 32-bit random numbers.
 */
#include "core/utils/Guid.h"

#include <fmt/format.h>

#include <random>

namespace Utils {

std::string NewGuid() {
    std::random_device random;
    unsigned a = random(), b = random(), c = random(), d = random();
    b = (b & 0xFFFF0FFF) | 0x00004000;  // marks a random id
    // The top two bits become 10, so the fourth group begins with 8, 9, a or b.
    c = (c & 0x3FFFFFFF) | 0x80000000;
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xFFFF, c >> 16, c & 0xFFFF, d);
}

}  // namespace Utils
