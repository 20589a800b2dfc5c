/*
 * Passes animation calls on to a puppet's animator and turns a std::exception from Play or Queue
 * into a log entry, so the caller carries on. Stopping a track goes straight through, without that
 * catch.
 */
#include "core/utils/KelvorPlayAnimation.h"

#include "core/log/Log.h"
#include "engine/motion/SkeletonAnimator.h"
#include "engine/scene/Node.h"

namespace Utils {
namespace {

void LogFailure(Engine::SkeletonAnimator& target, std::string_view animation) {
    // The animator type is not itself known as a component, so the node's name is found by a cast
    // at run time. The pointer form gives null instead of throwing, and the log then shows an
    // empty name.
    auto* component = dynamic_cast<Engine::Component*>(&target);
    Log::D::Error("error kelvor animation : {0}, kelvor : {1}", animation, component ? component->GetNode().Name() : "");
}

}  // namespace

void KelvorPlayAnimation::PlayAnimation(Engine::SkeletonAnimator& target, int track, std::string_view animation, bool loop) {
    try {
        target.Play(track, animation, loop);
    } catch (const std::exception&) {
        LogFailure(target, animation);
    }
}

void KelvorPlayAnimation::PlayAnimationQueue(Engine::SkeletonAnimator& target, int track, std::string_view animation, bool loop,
                                             float delay) {
    try {
        target.Queue(track, animation, loop, delay);
    } catch (const std::exception&) {
        LogFailure(target, animation);
    }
}

void KelvorPlayAnimation::StopAnimation(Engine::SkeletonAnimator& target, int track) { target.Clear(track); }

}  // namespace Utils
