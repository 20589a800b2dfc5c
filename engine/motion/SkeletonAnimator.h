#pragma once

#include <list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Signal.h"
#include "engine/motion/Animated.h"
#include "engine/motion/Skeleton.h"

// What a puppet wears and plays. Three components are built on it: StillSkeleton
// (only the skin), SkeletonPlayer (in the world) and UiSkeletonPlayer (on pages).
//
//   player.Play(0, "monkey_ready");        // at once, once
//   player.Queue(0, "monkey_idle0", true); // and then for ever
//
// An animation or skin that the skeleton lacks throws a std::runtime_error
// naming both, and everything stays as it was.
namespace Engine {

class Mesh;

class SkeletonLook {
public:
    const std::shared_ptr<Skeleton>& GetSkeleton() const { return skeleton_; }
    void SetSkeleton(std::shared_ptr<Skeleton> skeleton);  // and Reset, in its first skin

    const std::string& Skin() const { return skin_; }
    void SetSkin(std::string_view name);  // and Reset
    // As on the first day: full opacity, the tracks empty, the start animation of
    // the template. The skin and the listeners stay.
    void Reset();

    Color GetColor() const { return color_; }
    void SetColor(Color color);
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { SetColor(color_.WithAlpha(alpha)); }

protected:
    // What motions have made of one part.
    struct Pose {
        float turn = 0;
        Vec2 shift;
        Vec2 scale{1, 1};
        Color tint;
        float show = Skeleton::AtRest;
        float order = 0;
    };

    ~SkeletonLook() = default;
    void CheckSkin();  // one that the template made up is logged and taken off
    virtual void OnLookChanged() = 0;
    virtual void OnReset() {}
    virtual void Move([[maybe_unused]] std::vector<Pose>& poses) const {}
    void FillMesh(Mesh& mesh, float unit) const;  // length of a canvas unit in the space of the node

    template <class V>
    void Fields(V& v) {
        v("skeleton", skeleton_);
        v("skin", skin_);
        v("color", color_);
    }

private:
    std::shared_ptr<Skeleton> skeleton_;
    std::string skin_;
    Color color_;
};

class SkeletonAnimator : public SkeletonLook, public Animated {
public:
    // One animation on a track. Lives until the next one takes its place.
    class Entry {
    public:
        const std::string& Name() const { return animation_->name; }
        float Length() const { return animation_->length; }
        bool Loops() const { return loops_; }
        float Time() const { return static_cast<float>(time_); }  // since its start, over all loops
        void SetTime(float seconds);

    private:
        friend class SkeletonAnimator;
        const Skeleton::Animation* animation_ = nullptr;
        bool loops_ = false;
        bool isAnnounced_ = false;
        int madeInFrame_ = 0;
        float begins_ = 0;  // when the entry before it has run so long
        double time_ = 0;
        double passed_ = -1;  // events up to here are told
    };

    // At once; drops what is queued. Played once with nothing behind it, it holds its last pose.
    // It glides from the pose before into the new one if its skeleton asks for that.
    Entry& Play(int track, std::string_view animation, bool loop = false);
    // Behind what is queued already. A delay above 0 counts from the start of the
    // entry before; 0 waits until that one ends, a loop at the end of its present run.
    Entry& Queue(int track, std::string_view animation, bool loop = false, float delay = 0);
    Entry* Current(int track);  // none: nothing plays there
    void Clear(int track);      // back to rest
    void ClearAll();

    void SetTimeScale(float scale) { timeScale_ = scale; }  // 0 freezes

    Signal<const Entry&> Started;  // both are told late in the frame, when all puppets have moved
    Signal<const Skeleton::Event&> EventPassed;

    const std::string& StartAnimation() const { return start_; }  // of the template; may be empty

    void Advance(float seconds) override;
    void TellNews() override;

protected:
    void OnReset() override;
    void Move(std::vector<Pose>& poses) const override;
    void PlayStart();

    template <class V>
    void Fields(V& v) {
        SkeletonLook::Fields(v);
        v("animation", start_);
        v("loop", startLoops_);
        v("speed", timeScale_);
        v("playsWhenShown", playsWhenShown_);
    }

    bool PlaysWhenShown() const { return playsWhenShown_; }

private:
    struct Track {
        std::list<Entry> entries;  // the first one plays
        std::vector<Pose> before;  // the pose in which it took over; none at the track's beginning
    };
    Entry Make(std::string_view animation, bool loop) const;
    void Advance(Track& track, double seconds);
    void NotePassed(Entry& entry, double until);
    static void Move(const Entry& entry, std::vector<Pose>& poses);
    std::vector<Pose> PoseOf(const Track& track) const;

    std::map<int, Track> tracks_;
    std::vector<const Skeleton::Event*> passed_;
    float timeScale_ = 1;
    std::string start_;
    bool startLoops_ = true;
    bool playsWhenShown_ = false;
};

}  // namespace Engine
