#pragma once

#include "ui/effects/actions/PfxParts.h"

// Flights that are no straight lines. The request moves the effect, or leaves it where
// it is; these move what is inside.
namespace View::Effect::Pfx::Actions {

// Swings half a circle beside its start, then is drawn into the target.
// Without strengths it waits as long and flies straight.
class CircleTargetPfx : public PfxFor<TargetPfxData> {
public:
    void OnBreak(PfxDataBase*, PfxInfo&) override { Stop(); }
    void OnHide(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("trans", trans_);
        v("center", center_);
    }

private:
    void Dress(const TargetPfxData& aim, const PfxInfo& info) override;
    // The way in, after the half circle.
    struct Approach {
        Engine::Vec3 target;
        float rotation;
        float seconds;
        bool isLocal;
    };
    void FlyIn(const Approach& way);
    void Stop();

    Handle<Node> trans_, center_;  // what is seen, below the point around which it swings
};

// Sways to one side and back, across the way it flies (RandomPosPfxData) or anywhere.
class RandomPosPfx : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
    void OnHide(PfxDataBase*, PfxInfo&) override { tween_.Complete(); }

    template <class V>
    void Fields(V& v) {
        v("transform", transform_);
        v("minRange", minRange_);
        v("maxRange", maxRange_);
        v("time", time_);
        v("delayTime", delayTime_);
        v("ease", ease_);
    }

private:
    Handle<Node> transform_;
    float minRange_ = 0, maxRange_ = 0;
    float time_ = 0, delayTime_ = 0;
    Engine::Ease ease_ = Engine::Ease::InOutSine;
    Engine::Tween tween_;
};

// Wanders about a point until the effect ends.
class MagicStarPfx : public WithClip {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
    void OnHide(PfxDataBase*, PfxInfo&) override { tween_.Kill(); }

    template <class V>
    void Fields(V& v) {
        WithClip::Fields(v);
        v("trans", trans_);
    }

private:
    void OnMove();

    Handle<Node> trans_;
    Engine::Tween tween_;
};

}  // namespace View::Effect::Pfx::Actions
