/*
 * Turns the text of an effect into a ParticleEffect and takes chance values from it. Read fills a
 * fresh effect from the document, and the FromText functions read the particle types' own
 * notations, returning false for what they can't read. Each call of Take then gives one value
 * within what was read.
 */
#include "engine/draw/ParticleEffect.h"

#include "engine/base/FromText.h"
#include "engine/base/Random.h"
#include "engine/motion/Element.h"

namespace Engine {

float ParticleRange::Take() const { return from == to ? from : RandomFloat(from, to); }

// Two numbers are tried first, then one: "0.5" gives the range 0.5 to 0.5. When both fail, range
// keeps its old value.
bool FromText(std::string_view text, ParticleRange& range) {
    Vec2 both;
    if (FromText(text, both)) {
        range = {both.x, both.y};
        return true;
    }
    if (!FromText(text, both.x)) return false;
    range = {both.x, both.x};
    return true;
}

Color ParticleColor::Take(float progress) const {
    switch (kind) {
        case Kind::Constant: return first;
        case Kind::TwoColors: return Mix(first, second, RandomFloat(0, 1));
        case Kind::Gradient: return gradient.At(progress);
        case Kind::FromGradient: return gradient.At(RandomFloat(0, 1));
    }
    return first;
}

bool FromText(std::string_view text, ParticleColor& color) {
    ParticleColor read;
    // A gradient has a space between place and colour. A pair of colours may have one after its
    // comma, but it starts with '#', so "#FFCC00, #FF6600" is still read as two colours.
    if (text.find(' ') == text.npos || text.starts_with('#')) {
        std::vector<std::string_view> parts = Split(text, ',');
        if (parts.empty() || parts.size() > 2 || !FromText(parts[0], read.first)) return false;
        if (parts.size() == 2 && !FromText(parts[1], read.second)) return false;
        read.kind = parts.size() == 2 ? ParticleColor::Kind::TwoColors : ParticleColor::Kind::Constant;
    } else {
        constexpr std::string_view Any = "any ";
        bool isAny = text.starts_with(Any);
        if (isAny) text.remove_prefix(Any.size());
        if (!FromText(text, read.gradient)) return false;
        read.kind = isAny ? ParticleColor::Kind::FromGradient : ParticleColor::Kind::Gradient;
    }
    color = read;
    return true;
}

bool FromText(std::string_view text, std::optional<ParticleColor>& color) {
    if (text.empty()) color.reset();
    // emplace comes before the reading, so a failure leaves a default colour here, not none.
    return text.empty() || FromText(text, color.emplace());
}

bool FromText(std::string_view text, ParticleSprites& sprites) {
    sprites.all.clear();
    for (std::string_view name : Split(text, ',')) {
        if (!FromText(name, sprites.all.emplace_back())) return false;
    }
    return true;
}

bool FromText(std::string_view text, std::vector<ParticleEffect::Burst>& bursts) {
    bursts.clear();
    for (std::string_view part : Split(text, ',')) {
        Vec2 burst;
        if (!FromText(part, burst)) return false;
        // The count is cut, not rounded: 5.9 gives 5.
        bursts.push_back({burst.x, static_cast<int>(burst.y)});
    }
    return true;
}

std::shared_ptr<ParticleEffect> ParticleEffect::Read(const AssetBytes& source) {
    auto effect = std::make_shared<ParticleEffect>();
    ReadDocument(source.Text(), "particles", [&](Element& root) { ReadMembers(root, *effect); });
    return effect;
}

}  // namespace Engine
