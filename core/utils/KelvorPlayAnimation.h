#pragma once

#include <string_view>

namespace Engine {
class SkeletonAnimator;
}

namespace Utils {

// Animations of puppets by names that come from data: one that the puppet lacks is
// logged and changes nothing.
class KelvorPlayAnimation {
public:
    static void PlayAnimation(Engine::SkeletonAnimator& target, int track, std::string_view animation, bool loop);
    // Behind the present one; `delay` counts from its start, 0 waits for its end.
    static void PlayAnimationQueue(Engine::SkeletonAnimator& target, int track, std::string_view animation, bool loop,
                                   float delay = 0);
    static void StopAnimation(Engine::SkeletonAnimator& target, int track);
};

}  // namespace Utils
