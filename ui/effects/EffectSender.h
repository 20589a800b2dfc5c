#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/motion/FrameClip.h"
#include "engine/motion/SkeletonAnimator.h"
#include "engine/scene/Component.h"

// Two components that turn moments of an authored animation into sounds, vibration
// and jolts of the board.
namespace View::Effect {

// Beside the clip player of an effect: the clips call it by name (content/MOTION.md).
// Code may wait for four of the moments. Each wait is over when its moment has come.
class EffectSender : public Engine::Component, public Engine::ClipEvents {
public:
    using Call = std::function<void()>;
    Call FrontEvent, BehindEvent, EndEvent, RetainEvent;

    // Takes all four from whatever asked for the effect.
    void Listen(const auto& request) {
        FrontEvent = request.FrontEvent;
        BehindEvent = request.BehindEvent;
        EndEvent = request.EndEvent;
        RetainEvent = request.RetainEvent;
    }

    void Front() override { Tell(FrontEvent); }
    void Behind() override { Tell(BehindEvent); }
    void End() override { Tell(EndEvent); }
    void Retain() override { Tell(RetainEvent); }
    void Release() override { FrontEvent = BehindEvent = EndEvent = RetainEvent = nullptr; }

    void PlaySfx(int sound) override;
    void PlayRandomSfx(const std::string& sounds) override;     // "5,12": one of them
    void Vibrate(const std::string& timeAndStrength) override;  // "40_120"
    void PlayVibrateLevel(int level) override;
    void Shake(int strength) override;

    template <class V>
    void Fields(V& v) {
        v("active", active_);
    }

private:
    static void Tell(Call& wait) {
        if (Call call = std::exchange(wait, nullptr)) call();
    }

    bool active_ = true;  // otherwise only the four moments and PlayVibrateLevel come through
};

// Beside a puppet. The beginning of an event's name says what it does: "sfx" plays a
// sound, "rfx" one of several, "vib" vibrates, "shake" jolts the board.
class KelvorEffectSender : public Engine::Component {
public:
    template <class V>
    void Fields(V& v) {
        v("active", active_);
    }

protected:
    void OnStart() override;

private:
    void DealEvent(const Engine::Skeleton::Event& event);

    bool active_ = true;
};

}  // namespace View::Effect
