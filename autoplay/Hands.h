#pragma once

#include "engine/base/Math.h"
#include "play/model/PlayTypes.h"

namespace Logic {

// How somebody acts in a level who knows what to do next: through the rules alone
// (HeadlessGame), or with a finger on the screen (tests/drive). Each call plays on
// until the player is asked again; false when the game does not allow it now.
class Hands {
public:
    virtual ~Hands() = default;
    virtual bool IsWaiting() const = 0;          // for a shot
    virtual bool Shoot(Engine::Vec2 touch) = 0;  // where it lies from the launcher
    virtual bool Switch() = 0;
    virtual bool ChooseItem(Data::Play::Panel::PanelDataType type) = 0;
};

}  // namespace Logic
