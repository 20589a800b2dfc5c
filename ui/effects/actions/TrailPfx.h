#pragma once

#include <string>
#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "ui/effects/PfxBase.h"

// Things that fly while the request moves the whole effect.
namespace View::Effect::Pfx::Actions {

using Base::PfxDataBase;
using Base::PfxInfo;
using Engine::Handle;

// A head with a trail. The head is gone as it arrives, the trail lives on for a while.
class TrailPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("main", main_);
        v("trail", trail_);
        v("trailTime", trailTime_);
    }

private:
    Engine::Routine DealTrail(float arrival);

    Handle<Engine::Node> main_, trail_;
    float trailTime_ = 0.5f;
};

class AnimationTrailPfx : public TrailPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        TrailPfx::Fields(v);
        v("animation", animation_);
    }

private:
    Handle<Engine::ClipPlayer> animation_;
};

// ... whose head is the icon of an item (IntPfxData). Nothing is shown for an unknown one.
class ChangeIconPfx : public TrailPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        TrailPfx::Fields(v);
        v("icon", icon_);
    }

private:
    Handle<Engine::Image> icon_;
};

// A coin, turning unless AnimationPfxData says no. With the id of an item (IntPfxData)
// it is that item's icon instead.
class CoinPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
        v("icon", icon_);
    }

private:
    Handle<Engine::ClipPlayer> animation_;
    Handle<Engine::Image> icon_;
};

// A sprite out of any atlas (ChangeSpritePfxData).
class ChangeSpritePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
    }

private:
    Handle<Engine::Image> icon_;
};

// A creature that does one thing after the other on its way.
class KelvorFlyPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("kelvor", kelvor_);
        v("animation", animation_);
        v("finalLoop", finalLoop_);
    }

private:
    Handle<Engine::SkeletonPlayer> kelvor_;
    std::vector<std::string> animation_;
    bool finalLoop_ = false;  // the last one goes on for ever
};

}  // namespace View::Effect::Pfx::Actions
