#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Keys.h"
#include "engine/resource/PackFile.h"

// A cut-out puppet: parts that hang on each other, the skins it can wear and
// the animations it can play. Shared by all who show it and never changed; who
// plays what is up to the SkeletonAnimator. Written by hand, see content/MOTION.md.
//
// Places are canvas units from the puppet's middle, y up. At rest every picture
// lies with its pivot there, as all parts come from one drawing.
namespace Engine {

class Skeleton {
public:
    static constexpr std::string_view Ending = ".skeleton";
    static std::shared_ptr<Skeleton> Read(const AssetBytes& source);  // throws with the reason
    // With pictures from elsewhere than the atlas that the text names; none for one that is missing.
    using FindPicture = std::function<SpriteRef(std::string_view atlas, std::string_view name)>;
    static std::shared_ptr<Skeleton> Read(const AssetBytes& source, const FindPicture& findPicture);

    static constexpr float AtRest = -1;  // key of a Show motion that leaves the picture alone
    enum class Channel { Turn, X, Up, ScaleX, ScaleY, Alpha, Red, Green, Blue, Show, Order };

    // How a part looks when nothing moves it.
    struct Look {
        int picture = 0;  // in the list of the skin; 0 is none
        Color tint;
    };
    struct Part {
        std::string name;
        int parent = -1;
        Vec2 joint;
        Look look;
    };
    struct Skin {
        std::string name;
        std::vector<Look> looks;          // one for each part
        std::vector<SpriteRef> pictures;  // by number, as this skin shows them
    };
    struct Motion {
        int part;
        Channel channel;
        KeyTrack keys;
        float period = 0;  // above 0: begins anew after so many seconds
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

    float GlideTime() const { return glideTime_; }             // seconds from one animation into the next; 0: at once
    const std::vector<Part>& Parts() const { return parts_; }  // back to front
    const std::vector<int>& ParentsFirst() const { return parentsFirst_; }  // the parts in an order to place them
    const std::vector<Skin>& Skins() const { return skins_; }               // at least one
    const std::vector<Animation>& Animations() const { return animations_; }

    static Rect PlaceOf(const Sprite& picture);  // where it lies at rest

    // Both throw a std::runtime_error that names what is missing and this skeleton.
    const Animation& FindAnimation(std::string_view name) const;
    const Skin& FindSkin(std::string_view name) const;  // empty: the first

private:
    friend class SkeletonReader;

    std::string name_;
    float glideTime_ = 0;
    std::vector<Part> parts_;
    std::vector<int> parentsFirst_;
    std::vector<Skin> skins_;
    std::vector<Animation> animations_;
};

}  // namespace Engine
