#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/pool/NodePool.h"
#include "engine/motion/Tween.h"
#include "ui/home/GameLevelItem.h"
#include "ui/home/MapScenery.h"
#include "ui/home/SideGroups.h"
#include "ui/level/GamePlayDefine.h"

namespace UI {

class GameLevelUI;

namespace GameLevel {

// The levels of the map, one above the other along their path, with the sky and all that
// floats in it. The list stands on its head, so that its first row is the lowest; whoever
// gives it a velocity sends it up with a positive one.
class LevelMap {
public:
    static inline float DragSpeed = 0.06f;  // how soon the list takes over the speed of the finger, in seconds

    explicit LevelMap(GameLevelUI& ui) : ui_(ui), scenery_(ui), sides_(ui) {}
    void Init(GameLevelItem::OnClick onClickLevel);

    void Open(float slideTime);  // with the next level in the middle; it slides in from above
    void Close();
    void Sink();  // clouds are closing over it
    void Rise();  // ... and no level came

    // It can be dragged while neither the page nor a swipe of the tabs forbids it.
    void SetCanDragInPage(bool can);
    void SetCanDragInTabs(bool can);

    // For testers' messages: GameLevelMoveFloor and GameLevelSetDragSpeed.
    void MoveToRow(int row);
    void SetDragSpeed(float speed);
    void GlideBy(int levels);  // so many come down, within two seconds or so
    void PauseDrag();
    void ResumeDrag();

private:
    void ReadPattern();
    void MakeClouds();
    void MakeItems();
    void MakeList();
    void SpanScreen();
    Engine::Vec2 PlaceOf(int row) const;
    void MoveSky(Engine::Vec2 content);

    GameLevelUI& ui_;
    MapScenery scenery_;
    SideGroups sides_;
    GameLevelItem::OnClick onClickLevel_;
    std::vector<Engine::Vec2> pattern_;  // where levels stand, from level 1 on, over and over
    std::unique_ptr<Utils::ItemCache<GameLevelItem>> items_;
    std::vector<GamePlay::GamePlayDefine::CloudMove> clouds_;
    Engine::Tween slide_;
    bool canDragInPage_ = false, canDragInTabs_ = true;
};

}  // namespace GameLevel
}  // namespace UI
