#pragma once

#include <vector>

#include "engine/motion/Tween.h"

namespace UI {

class GameLevelUI;

namespace GameLevel {

// The icons, counters and front clouds around the level map. They make room while the
// player drags fast, and come back.
class SideGroups {
public:
    explicit SideGroups(GameLevelUI& ui);
    void MoveOut();
    void MoveIn();
    void Reset();  // the columns of icons are back at once

private:
    void Move(Engine::Node& node, Engine::Vec2 place, float seconds, Engine::Ease ease);

    GameLevelUI& ui_;
    Engine::Vec2 top_, cloud_, leftCloud_, rightCloud_;  // at rest
    std::vector<Engine::Tween> moves_;
};

}  // namespace GameLevel
}  // namespace UI
