#pragma once

#include <array>
#include <climits>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace UI {

class GameLevelUI;

namespace GameLevel {

// What the path leads past. The picture of the map is made of ten chapters, each as high as
// one run of the levels' pattern, that come again after a hundred levels. What is far away in
// a chapter lags behind, which gives the sky its depth. Every two chapters have a sky of their
// own: dusk, night, dawn, sea and garden.
class MapScenery {
public:
    explicit MapScenery(GameLevelUI& ui) : ui_(ui) {}
    void Init(int levels, int firstRow, float rowHeight);  // of a chapter, and where level 1 stands
    void Move(float scrolled);

private:
    void ShowSky(float chapter);

    static constexpr int Count = 10;
    struct Chapter {
        Engine::Handle<Engine::Node> node, far;
        int shown = INT_MIN;  // which one of the whole map it is now
    };

    GameLevelUI& ui_;
    std::array<Chapter, Count> chapters_;
    std::vector<Engine::Image*> skies_;  // over the dusk, from the night on
    float begin_ = 0, height_ = 1;
};

}  // namespace GameLevel
}  // namespace UI
