#pragma once

#include <string>

#include "play/model/PlayTypes.h"
#include "play/view/overlay/OverlayView.h"

namespace Engine {
class SkeletonPlayer;
}

namespace View::Play::Monster {

// A creature on an element. Also the lock, which has no will of its own.
class MonsterView : public OverlayView<Data::Play::MonsterType> {};

// A creature that lives: it idles from the moment it is put on its element.
class AnimalView : public MonsterView {
public:
    void Init() override;
    void PlayFly() { Play(fly_, true); }
    void EndFly() { Play(idle_, true); }
    void SetFade(float alpha, bool isAnimated) override;

    template <class V>
    void Fields(V& v) {
        MonsterView::Fields(v);
        v("idle", idle_);
        v("fly", fly_);
    }

protected:
    void OnCreate() override;
    void Play(std::string_view animation, bool loops);
    void PlayAct(std::string_view animation);  // once, and idles on
    void ClearPose();

    std::string idle_;

private:
    std::string fly_;
    Engine::SkeletonPlayer* puppet_ = nullptr;
};

class GhostView : public AnimalView {
public:
    void ChangeView() { PlayAct("change"); }  // it hides, or comes out
    float PlayDead();                         // how long it takes
};

class DevilView : public AnimalView {};
class RandomPaintView : public AnimalView {};

class SlimeView : public AnimalView {
public:
    void Init() override { PlayBirth(); }
    void PlayBirth();
};

class SpiderView : public AnimalView {
public:
    void Init() override { PlayBirth(); }
    void PlayBirth();
};

class PufferFishView : public AnimalView {
public:
    void SetPufferFishActive(bool isOpen, bool isInit);
};

}  // namespace View::Play::Monster
