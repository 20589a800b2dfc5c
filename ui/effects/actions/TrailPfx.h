#pragma once

#include <string>
#include <vector>

#include "ui/effects/actions/PfxParts.h"

// Things that fly while the request moves the whole effect.
namespace View::Effect::Pfx::Actions {

// A head with a trail. The head is gone as it arrives, the trail lives on for a while.
class TrailPfx : public WithIcon {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        WithIcon::Fields(v);
        v("main", main_);
        v("trail", trail_);
        v("trailTime", trailTime_);
    }

private:
    Engine::Routine DealTrail(float arrival);

    Handle<Node> main_, trail_;
    float trailTime_ = 0.5f;
};

// ... whose head plays a clip.
class AnimationTrailPfx : public TrailPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// ... whose head is the icon of an item (IntPfxData). Nothing is shown for an unknown one.
class ChangeIconPfx : public TrailPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// ... in the mine, where one that is given an item stays as it is.
class MinerChangeIconPfx : public TrailPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// A coin, turning unless AnimationPfxData says no. With the id of an item (IntPfxData)
// it is that item's icon instead.
class CoinPfx : public WithIcon {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// A sprite out of any atlas.
class ChangeSpritePfx : public PfxFor<ChangeSpritePfxData, WithIcon> {
    void Dress(const ChangeSpritePfxData& sprite, const PfxInfo& info) override;
};

// A creature that does one thing after the other on its way.
class KelvorFlyPfx : public WithPuppet {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        WithPuppet::Fields(v);
        v("animation", animation_);
        v("finalLoop", finalLoop_);
    }

private:
    std::vector<std::string> animation_;
    bool finalLoop_ = false;  // the last one goes on for ever
};

}  // namespace View::Effect::Pfx::Actions
