#pragma once

#include "engine/scene/Component.h"

namespace UI::UnicornRace {

// Marks a racer's row on the board below the dialog before a level.
class UnicornBoardItem : public Engine::Component {};

}  // namespace UI::UnicornRace
