#pragma once

#include "engine/base/Math.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// The shot of the bullet in use.
class ShootCmd : public PendingCmd {
public:
    void Init(Engine::Vec3 /*startPos*/, Engine::Vec3 /*touchPos*/, bool /*isHelpShoot*/) {}
};

// A shot of a recorded game.
class ShootRecordCmd : public PendingCmd {
public:
    void Init(Engine::Vec3 /*startPos*/, Engine::Vec3 /*touchPos*/, Engine::Vec3 /*endPos*/) {}
};

}  // namespace Logic::Play::PlayCmd
