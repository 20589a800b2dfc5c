#pragma once

#include "engine/scene/Component.h"

namespace UI::Booster {

// Marks the slot of a booster in the dialog before a level.
class BoosterItem : public Engine::Component {};

}  // namespace UI::Booster
