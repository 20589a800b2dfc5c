#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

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

}  // namespace Engine
