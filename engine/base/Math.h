/*
 * Plain values for places, sizes and colours, with the arithmetic on them. They are passed by
 * value, and operators return new values rather than changing their operands. Comparisons are
 * exact, without tolerance, so results of calculations that differ by rounding are unequal.
 * Nothing here checks ranges except Clamp01; callers that need a limit apply it themselves.
 */
#pragma once

#include <cmath>
#include <compare>
#include <cstdint>

// The small value types that everything with a place, a size or a colour uses.
// Single precision throughout; angles are degrees.
namespace Engine {

struct Vec2 {
    float x = 0, y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
    // A zero k isn't caught: the parts become infinite or NaN.
    friend constexpr Vec2 operator/(Vec2 a, float k) { return {a.x / k, a.y / k}; }
    friend constexpr bool operator==(Vec2, Vec2) = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vec2 can be given where a Vec3 is wanted, with z 0. The way back drops z
    // and must be asked for with XY.
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr Vec2 XY() const { return {x, y}; }

    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    friend constexpr Vec3 operator/(Vec3 a, float k) { return {a.x / k, a.y / k, a.z / k}; }
    friend constexpr bool operator==(Vec3, Vec3) = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct IntPair {
    int x = 0, y = 0;
    // Compares x first, then y: (1, 9) comes before (2, 0). This also supplies ==, so pairs can
    // serve as keys in sorted containers.
    friend constexpr auto operator<=>(IntPair, IntPair) = default;
};

// Straight (not premultiplied) colour, each part from 0 to 1.
struct Color {
    // Opaque white by default, which leaves the other colour unchanged when multiplied.
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color Bytes(int r, int g, int b, int a = 255) { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend constexpr Color operator*(Color p, Color q) { return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a}; }
    friend constexpr bool operator==(Color, Color) = default;
};

// Lower left corner and size, y up.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    // Left and lower edges belong to the rectangle, right and upper ones do not: with x 10 and
    // width 5, 10 is inside and 15 outside. Neighbours sharing an edge thus never both contain a
    // point on it, and a rectangle of zero width contains none.
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    friend constexpr bool operator==(Rect, Rect) = default;
};

constexpr float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
// t isn't clamped, so curves that overshoot keep their effect: from 0 to 10 at t = 1.2 gives 12.
constexpr float Mix(float from, float to, float t) { return from + (to - from) * t; }
constexpr Vec2 Mix(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }
constexpr Vec3 Mix(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }
constexpr Color Mix(Color p, Color q, float t) {
    return {Mix(p.r, q.r, t), Mix(p.g, q.g, t), Mix(p.b, q.b, t), Mix(p.a, q.a, t)};
}

}  // namespace Engine
