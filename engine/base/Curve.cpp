/*
 * Finds the two keys around a place and blends between them, with a cubic for curves and Mix for
 * gradients. The search relies on keys in order, which the text readers check. They set their
 * target only at the end, so a text that fails leaves the old value.
 */
#include "engine/base/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/base/FromText.h"

namespace Engine {
namespace {

// The keys on both sides of a place inside the range.
template <class Keys, class Place>
auto After(const Keys& keys, float at, Place place) {
    // Gives the first key strictly after the place. The key before it is at the place or earlier,
    // so the two never coincide and At divides by more than zero.
    return std::upper_bound(keys.begin(), keys.end(), at, [&](float at, const auto& key) { return at < key.*place; });
}

float Slope(const Curve::Key& from, const Curve::Key& to) {
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0;
}

template <class Convert>
Color ConvertParts(Color color, Convert convert) {
    return {convert(color.r), convert(color.g), convert(color.b), color.a};
}

}  // namespace

float Curve::At(float time) const {
    if (keys_.empty()) return 0;
    auto after = After(keys_, time, &Key::time);
    if (after == keys_.begin()) return keys_.front().value;
    if (after == keys_.end()) return keys_.back().value;
    const Key& a = after[-1];
    const Key& b = after[0];
    float length = b.time - a.time;
    float t = (time - a.time) / length;
    float t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time, so length turns them into slopes over t. From key 0 0 to key 2
    // 4 with both slopes 2, time 1 gives t = 0.5 and 0 + 0.5 + 2 - 0.5 = 2.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.slopeOut + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.slopeIn;
}

Color Gradient::At(float place) const {
    if (keys_.empty()) return {};
    place = Clamp01(place);
    auto after = After(keys_, place, &Key::place);
    if (after == keys_.begin()) return keys_.front().color;
    if (after == keys_.end()) return keys_.back().color;
    return Mix(after[-1].color, after->color, (place - after[-1].place) / (after->place - after[-1].place));
}

void Gradient::SetAlpha(float alpha) {
    for (Key& key : keys_) key.color.a = alpha;
}

Color LinearToGamma(Color color) {
    return ConvertParts(color, [](float c) { return c <= 0.0031308f ? c * 12.92f : 1.055f * std::pow(c, 1 / 2.4f) - 0.055f; });
}

Color GammaToLinear(Color color) {
    return ConvertParts(color, [](float c) { return c <= 0.04045f ? c / 12.92f : std::pow((c + 0.055f) / 1.055f, 2.4f); });
}

bool FromText(std::string_view text, Curve& curve) {
    std::vector<Curve::Key> keys;
    std::vector<bool> isStraight;
    for (std::string_view part : Split(text, ',')) {
        Curve::Key key;
        Vec2 place;
        Rect all;  // four numbers
        if (FromText(part, place)) {
            key = {place.x, place.y};
        } else if (FromText(part, all)) {
            key = {all.x, all.y, all.width, all.height};
        } else {
            return false;
        }
        // Equal times pass and make a jump: "0 0, 1 0, 1 5" gives 0 just before time 1 and 5 from
        // there on.
        if (!keys.empty() && key.time < keys.back().time) return false;
        isStraight.push_back(FromText(part, place));
        keys.push_back(key);
    }
    // Slopes wait until all keys are read, as slopeOut needs the next one. The first slopeIn and
    // the last slopeOut stay 0 for straight keys, and At never reads them.
    for (std::size_t i = 0; i < keys.size(); ++i) {
        if (!isStraight[i]) continue;
        if (i > 0) keys[i].slopeIn = Slope(keys[i - 1], keys[i]);
        if (i + 1 < keys.size()) keys[i].slopeOut = Slope(keys[i], keys[i + 1]);
    }
    curve = Curve(std::move(keys));
    return true;
}

bool FromText(std::string_view text, Gradient& gradient) {
    std::vector<Gradient::Key> keys;
    for (std::string_view part : Split(text, ',')) {
        std::size_t blank = part.find(' ');
        if (blank == part.npos) return false;
        Gradient::Key key;
        if (!FromText(part.substr(0, blank), key.place) || !FromText(Trim(part.substr(blank)), key.color)) return false;
        if (!keys.empty() && key.place < keys.back().place) return false;
        keys.push_back(key);
    }
    gradient = Gradient(std::move(keys));
    return true;
}

}  // namespace Engine
