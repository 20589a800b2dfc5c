#pragma once

#include "play/model/PlayTypes.h"
#include "play/view/overlay/OverlayView.h"

namespace View::Play::Monster {

// A creature on an element. Also the lock, which keeps still.
class MonsterView : public OverlayView<Data::Play::MonsterType> {};

class GhostView : public MonsterView {
public:
    void ChangeView() {}
    float PlayDead() { return 1.5f; }  // how long it takes
};

class DevilView : public MonsterView {
public:
    void PlayFly() {}
    void EndFly() {}
};

class RandomPaintView : public MonsterView {
public:
    void PlayFly() {}
    void EndFly() {}
};

class SlimeView : public MonsterView {
public:
    void PlayBirth() {}
    void EndFly() {}
};

class SpiderView : public MonsterView {
public:
    void PlayBirth() {}
    void EndFly() {}
};

class PufferFishView : public MonsterView {
public:
    void SetPufferFishActive(bool /*isOpen*/, bool /*isInit*/) {}
};

}  // namespace View::Play::Monster
