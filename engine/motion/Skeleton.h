#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/motion/Keys.h"
#include "engine/resource/PackFile.h"

// A cut-out puppet: parts that hang on each other, the skins it can wear and
// the animations it can play. Shared by all who show it and never changed; who
// plays what is up to the SkeletonAnimator. Written by hand, see content/MOTION.md.
namespace Engine {

class Skeleton {
public:
    static constexpr std::string_view Ending = ".skeleton";
    static std::shared_ptr<Skeleton> Read(const AssetBytes& source);  // throws with the reason

    // What keys can change of a part.
    enum class Channel { Turn, X, Up, ScaleX, ScaleY, Alpha, Red, Green, Blue, Show, Order, Count };

    // How a part looks when nothing moves it.
    struct Look {
        int picture = 0;  // number of the picture it shows; 0: none
        Color tint;
    };
    struct Part {
        std::string name;
        int parent = -1;
        Vec2 joint;  // in canvas units from the puppet's middle, y up
        Look look;
    };
    struct Skin {
        std::string name;
        std::vector<Look> looks;  // one for each part
    };
    struct Motion {
        int part;
        Channel channel;
        KeyTrack keys;
    };
    struct Event {
        float time;
        std::string name;
        int number = 0;
        std::string text;
    };
    struct Animation {
        std::string name;
        float length = 0;
        std::vector<Motion> motions;  // several of one part and channel add up
        std::vector<Event> events;    // in order of time
    };

    const std::string& Name() const { return name_; }
    const std::vector<Part>& Parts() const { return parts_; }  // back to front
    const std::vector<Skin>& Skins() const { return skins_; }  // at least one
    const std::vector<Animation>& Animations() const { return animations_; }

    // Both throw a std::runtime_error that names what is missing and this skeleton.
    const Animation& FindAnimation(std::string_view name) const;
    const Skin& FindSkin(std::string_view name) const;  // empty: the first

private:
    friend class SkeletonReader;

    std::string name_;
    std::vector<Part> parts_;
    std::vector<Skin> skins_;
    std::vector<Animation> animations_;
};

}  // namespace Engine
