#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Signal.h"
#include "engine/motion/Skeleton.h"

// What a puppet wears and plays. Three components are built on it: StillSkeleton
// (only the skin), SkeletonPlayer (in the world) and UiSkeletonPlayer (on pages).
//
//   player.Play(0, "monkey_ready");             // at once, once
//   player.Queue(0, "monkey_idle0", true);      // and then for ever
//
// An animation or skin that the skeleton lacks throws a std::runtime_error
// naming both, and everything stays as it was.
namespace Engine {

class SkeletonLook {
public:
    virtual ~SkeletonLook() = default;

    const std::shared_ptr<Skeleton>& GetSkeleton() const { return skeleton_; }
    void SetSkeleton(std::shared_ptr<Skeleton> skeleton);

    const std::string& SkinName() const { return skin_; }
    void SetSkin(std::string_view name);  // and Reset
    // As on the first day: full opacity, the tracks empty, the start animation
    // of the template. The skin and the listeners stay.
    virtual void Reset();

    Color GetColor() const { return color_; }
    void SetColor(Color color);
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { SetColor(color_.WithAlpha(alpha)); }

protected:
    virtual void LookChanged() = 0;

private:
    std::shared_ptr<Skeleton> skeleton_;
    std::string skin_;
    Color color_;
};

class SkeletonAnimator : public SkeletonLook {
public:
    // One animation on a track. Lives until the next one takes its place.
    class Entry {
    public:
        const std::string& Name() const;
        float Length() const;
        float Time() const;  // since its start, loops counted on
        void SetTime(float seconds);
        bool Loops() const { return loops_; }

    private:
        friend class SkeletonAnimator;
        const Skeleton::Animation* animation_ = nullptr;
        bool loops_ = false;
    };

    // At once; drops what is queued. Played once with nothing behind it, it holds its last pose.
    Entry& Play(int track, std::string_view animation, bool loop = false);
    // Behind what is queued already. A delay above 0 counts from the start of the
    // entry before; 0 waits until that one ends, a loop at the end of its present run.
    Entry& Queue(int track, std::string_view animation, bool loop = false, float delay = 0);
    Entry* Current(int track);  // none: nothing plays there
    void Clear(int track);      // back to rest
    void ClearAll();

    float TimeScale() const { return timeScale_; }
    void SetTimeScale(float scale) { timeScale_ = scale; }  // 0 freezes

    Signal<const Entry&> Started;              // late in the frame; listeners may play and queue
    Signal<const Skeleton::Event&> EventPassed;

private:
    float timeScale_ = 1;
};

}  // namespace Engine
