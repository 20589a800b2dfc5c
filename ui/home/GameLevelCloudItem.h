#pragma once

#include "engine/scene/Component.h"

namespace UI::GameLevel {

// Marks a cloud behind the level map.
class GameLevelCloudItem : public Engine::Component {};

}  // namespace UI::GameLevel
