#pragma once

#include <array>
#include <climits>

#include "engine/scene/Node.h"

namespace UI {

class GameLevelUI;

namespace GameLevel {

// What the path leads past. The picture of the map is made of a few chapters, each as high as
// one run of the levels' pattern, that come again and again. Only those in sight have a place;
// what is far away in a chapter lags behind, which gives the sky its depth.
class MapScenery {
public:
    explicit MapScenery(GameLevelUI& ui) : ui_(ui) {}
    void Init(int levels, int firstRow, float rowHeight);  // of a chapter, and where level 1 stands
    void Move(float scrolled);

private:
    static constexpr int Count = 4;
    struct Chapter {
        Engine::Handle<Engine::Node> node, far;
        int shown = INT_MIN;  // which one of the whole map it is now
    };

    GameLevelUI& ui_;
    std::array<Chapter, Count> chapters_;
    float begin_ = 0, height_ = 1;
};

}  // namespace GameLevel
}  // namespace UI
