#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/draw/Sprite.h"
#include "engine/resource/PackFile.h"

namespace Engine {

// A number taken by chance for each particle: "0.5" or "0.5 1".
struct ParticleRange {
    float from = 0, to = 0;

    float Take() const;
    friend constexpr bool operator==(ParticleRange, ParticleRange) = default;
};
bool FromText(std::string_view text, ParticleRange& range);

// The colour that particles start with.
struct ParticleColor {
    enum class Kind {
        Constant,      // "#FFCC00"
        TwoColors,     // "#FFCC00, #FF6600": something between them
        Gradient,      // "0 #FFCC00, 1 #FF6600": as far as the system has run
        FromGradient,  // "any 0 #FFCC00, 1 #FF6600": any of its colours
    };
    Kind kind = Kind::Constant;
    Color first{}, second{};
    Engine::Gradient gradient{};

    Color Take(float progress) const;
    friend bool operator==(const ParticleColor&, const ParticleColor&) = default;
};
bool FromText(std::string_view text, ParticleColor& color);
bool FromText(std::string_view text, std::optional<ParticleColor>& color);  // "" is none

// Each particle shows one of them: "Atlas/Play:Star, Atlas/Play:Dot".
struct ParticleSprites {
    std::vector<SpriteRef> all;
};
bool FromText(std::string_view text, ParticleSprites& sprites);

// How sparks, stars and dust fly: the contents of a .particles file, shared by
// all that show it. content/EFFECTS.md describes each member for authors.
struct ParticleEffect {
    enum class Shape { Point, Circle, Ring, Box };
    struct Burst {
        float time = 0;
        int count = 0;
    };

    ParticleSprites sprites;
    bool additive = false;

    float seconds = 1;
    bool loop = false;
    bool warm = false;
    float delay = 0;
    float rate = 0;
    std::vector<Burst> bursts;
    int most = 200;

    Shape shape = Shape::Point;
    Vec2 area;
    float direction = 90;
    float spread = 360;
    bool inWorld = false;

    ParticleRange life{1, 1}, speed, size{40, 40}, turn, spin;
    ParticleColor color;
    Vec2 pull;
    float drag = 0;
    bool faceAhead = false;
    Curve sizeOver{{{.time = 0, .value = 1}}};
    Gradient colorOver;

    static constexpr std::string_view Ending = ".particles";
    static std::shared_ptr<ParticleEffect> Read(const AssetBytes& source);  // throws with the reason

    template <class V>
    void Fields(V& v) {
        v("sprites", sprites);
        v("additive", additive);
        v("seconds", seconds);
        v("loop", loop);
        v("warm", warm);
        v("delay", delay);
        v("rate", rate);
        v("bursts", bursts);
        v("most", most);
        v("shape", shape);
        v("area", area);
        v("direction", direction);
        v("spread", spread);
        v("inWorld", inWorld);
        v("life", life);
        v("speed", speed);
        v("size", size);
        v("turn", turn);
        v("spin", spin);
        v("color", color);
        v("pull", pull);
        v("drag", drag);
        v("faceAhead", faceAhead);
        v("sizeOver", sizeOver);
        v("colorOver", colorOver);
    }
};

// "0 12, 0.3 5": seconds and how many.
bool FromText(std::string_view text, std::vector<ParticleEffect::Burst>& bursts);

}  // namespace Engine
