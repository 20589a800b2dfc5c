#pragma once

#include <string>
#include <vector>

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "ui/effects/actions/TrailPfx.h"

// Items and creatures that shoot: a beam that points somewhere, and a hand that is seen
// only as long as it shoots (PfxTime of the data).
namespace View::Effect::Pfx::Actions {

class BombPfx : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("hand", hand_);
    }

protected:
    Handle<Node> hand_;

private:
    Engine::Routine HideBomb(float time);
};

// Its beam is turned by AnglePfxData.
class LaserPfx : public BombPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        BombPfx::Fields(v);
        v("laser", laser_);
        v("trail", trail_);
    }

protected:
    void Aim(Engine::Vec3 angles);

    Handle<Node> laser_, trail_;  // the trail may be missing
};

// The hand is a creature: it gets ready, shoots, and is gone. It may be missing.
class DirectChainPfx : public LaserPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        LaserPfx::Fields(v);
        v("kelvor", kelvor_);
        v("ready", ready_);
        v("fire", fire_);
    }

protected:
    void Shoot(float time, float stayTime);

    Handle<Engine::SkeletonPlayer> kelvor_;

private:
    Engine::Routine HideLaser(float time, float stayTime);
    void Act(const std::string& animation);

    std::string ready_, fire_;  // what it plays
};

// Shoots the colour of OctopusPfxData.
class OctopusPfx : public DirectChainPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        DirectChainPfx::Fields(v);
        v("ink", ink_);
        v("splash", splash_);
    }

private:
    Handle<Engine::Trail> ink_;
    std::vector<Handle<Engine::ParticleSystem>> splash_;
};

// An octopus of some colour, after its shot.
class OctopusFallPfx : public KelvorFlyPfx {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

}  // namespace View::Effect::Pfx::Actions
