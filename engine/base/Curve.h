#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace Engine {

// A value over time, smooth through its keys. Before the first and after the
// last key it keeps their values; without keys it is 0.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float slopeIn = 0, slopeOut = 0;  // value per time just before and just after
        friend bool operator==(const Key&, const Key&) = default;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys) : keys_(std::move(keys)) {}  // in order of time

    float At(float time) const;
    friend bool operator==(const Curve&, const Curve&) = default;

private:
    std::vector<Key> keys_;
};

// Colours over 0 to 1. Without keys it is white.
class Gradient {
public:
    struct Key {
        float place = 0;
        Color color;
        friend bool operator==(const Key&, const Key&) = default;
    };

    Gradient() = default;
    explicit Gradient(std::vector<Key> keys) : keys_(std::move(keys)) {}  // in order of place

    Color At(float place) const;  // clamped to 0..1
    void SetAlpha(float alpha);   // of every key
    friend bool operator==(const Gradient&, const Gradient&) = default;

private:
    std::vector<Key> keys_;
};

// Between light as the eye counts it and light as a lamp gives it. Alpha stays.
Color LinearToGamma(Color color);
Color GammaToLinear(Color color);

// "0 0, 0.5 1, 1 0": time and value, straight in between; "0 0 0 2" adds the slopes before and after the key.
bool FromText(std::string_view text, Curve& curve);
// "0 #FFFFFF, 1 #FF800000"
bool FromText(std::string_view text, Gradient& gradient);

}  // namespace Engine
