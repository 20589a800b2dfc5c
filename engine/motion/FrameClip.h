#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Keys.h"
#include "engine/resource/PackFile.h"

// Keys for the nodes of a page or effect: places, sizes, colours, pictures and
// calls into the effect's code. Shared and never changed; a ClipPlayer plays it.
// Written by hand, see content/MOTION.md.
namespace Engine {

// What a clip can call on the components beside its player.
class ClipEvents {
public:
    virtual ~ClipEvents() = default;
    virtual void Front() = 0;
    virtual void Behind() = 0;
    virtual void End() = 0;
    virtual void Retain() = 0;
    virtual void Release() = 0;
    virtual void PlaySfx(int sound) = 0;
    virtual void PlayVibrateLevel(int level) = 0;
    virtual void Shake(int strength) = 0;
    virtual void PlayRandomSfx(const std::string& sounds) = 0;
    virtual void Vibrate(const std::string& timeAndStrength) = 0;
};

class FrameClip {
public:
    static constexpr std::string_view Ending = ".clip";
    static std::shared_ptr<FrameClip> Read(const AssetBytes& source);  // throws with the reason

    enum class Channel {
        // clang-format off
        X, Y, Z, Turn, TurnX, TurnY, ScaleX, ScaleY, Width, Height, Red, Green, Blue, Alpha, Sprite, Active,
        // clang-format on
    };

    struct Track {
        std::string node;  // the way down from the player; empty: its own node
        Channel channel;
        KeyTrack keys;
    };
    struct Event {
        float time;
        std::function<void(ClipEvents&)> call;
    };

    std::string name;  // of its file, without folder and ending
    float length = 0;
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Event> events;       // in order of time
    std::vector<SpriteRef> sprites;  // what the keys of a Sprite track number
};

}  // namespace Engine
