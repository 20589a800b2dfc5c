/*
 * Draws whole and fractional numbers from one replaceable source of 32-bit values, made on first
 * use.
 */
#include "engine/base/Random.h"

#include <algorithm>
#include <random>

namespace Engine {
namespace {

std::function<std::uint32_t()>& Source() {
    static std::function<std::uint32_t()> source = std::mt19937(std::random_device{}());
    return source;
}

}  // namespace

int RandomInt(int from, int to) {
    if (from == to) return from;
    if (from > to) std::swap(from, to);
    std::uint64_t count = static_cast<std::int64_t>(to) - from;
    // Scales the draw instead of taking a remainder: for 0 to 6, a draw of 2^31 gives 3. The
    // product fits 64 bits.
    return static_cast<int>(from + static_cast<std::int64_t>(Source()() * count >> 32));
}

float RandomFloat(float from, float to) {
    if (from > to) std::swap(from, to);
    // Divides by the largest draw, so 1 can be reached.
    double part = Source()() / 4294967295.0;
    return static_cast<float>(from + (static_cast<double>(to) - from) * part);
}

void SetRandomSource(std::function<std::uint32_t()> source) {
    Source() = source ? std::move(source) : std::mt19937(std::random_device{}());
}

}  // namespace Engine
