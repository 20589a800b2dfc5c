/*
 * Measures scrolling on the map of a far advanced player. A first start makes a save, which is
 * changed and written before the game closes; a second start in the same folder then opens the map
 * from it. With the icons in place the list is flung through three times. The time is the smallest
 * of the three longest frames, while the draw calls come from the first pass alone.
 */
#include <algorithm>

#include "app/Game.h"
#include "autoplay/TimedFrame.h"
#include "bench/Bench.h"
#include "core/resource/ResManager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/LevelStageData.h"
#include "engine/app/Application.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/LoopView.h"
#include "ui/home/icon/GameLevelDefine.h"

// The map of a player who has won 1,500 levels, with eight icons, flung from its foot to the far end.
namespace {

using namespace Engine;
using UI::Extension::LoopView::LoopView;
using UI::GameLevel::GameLevelDefine;
using UI::GameLevel::IconPos;
using UI::GameLevel::IconType;

constexpr int LevelsWon = 1500;

struct Fling {
    double ms = 0;  // the longest frame, without what the renderer does with the triangles
    std::size_t calls = 0;
};

// Counts game time, not real time: 14 seconds are about 840 steps, however fast they run.
void Start(float seconds) {
    Game::Start({.dataFolder = (Bench::Folder() / "map").string(), .isHeadless = true});
    for (float time = 0; time < seconds; time += 1.0f / 60) Application::Step();
}

void ShowIcons() {
    constexpr IconType Shown[] = {IconType::FortuneFlower, IconType::Race,      IconType::DreamMiner, IconType::JigsawPuzzle,
                                  IconType::Halloween,     IconType::Christmas, IconType::Easter,     IconType::DoubleCoins};
    for (IconType icon : Shown) {
        // Each icon goes to the column on its own side. The two offers already there are hidden,
        // so that they do not add to the eight.
        Node* column = Node::FindInScene(GameLevelDefine::GetIconPos(icon) == IconPos::Left ? "LeftUI" : "RightUI");
        for (Node* other : column->Children()) {
            if (other->Name() == "SpecialOffer" || other->Name() == "RemoveADS") other->SetActive(false);
        }
        Resource::ResManager::Load<Node>(GameLevelDefine::GetIconRes(icon), column);
    }
}

Fling FlingThrough(LoopView& list) {
    Fling fling;
    Game::TimedFrame frame;
    // Jumps ahead by 100 levels and flings for 60 frames from there. A list of 2,000 takes 20
    // jumps, or 1,200 frames.
    for (int first = 0; first < list.TotalCount; first += 100) {
        list.SetCurrentIndex(first);
        for (int i = 0; i < 60; ++i) {
            // Set again before each frame, so that the fling does not slow down.
            list.SetVelocity({0, 40000}, 1);
            double ms = frame.Step();
            // The first frame after a jump also has to set the list up at its new place, which is
            // not scrolling. Its time is left out, but its draw calls count.
            if (i > 0) fling.ms = std::max(fling.ms, ms);
            fling.calls = std::max(fling.calls, frame.DrawCalls());
        }
    }
    return fling;
}

// The best of three, as other programs disturb single frames.
Fling FlingMap() {
    Start(14);
    Store::StoreRoot::Inst->LevelStage.CurLevel = LevelsWon;
    // Must come before the close, as the second start reads the level from the disk.
    Store::StoreManager::Instance()->Save();
    Application::Close();
    Resource::ResManager::UnloadAtlasFromPool("Atlas/GameLevel");  // that of the game before is another texture
    Start(20);
    UI::UIManager::Instance()->ClosePage(UI::UIType::MagicGiftLevelEnter);  // it comes by itself
    for (int i = 0; i < 60; ++i) Application::Step();
    ShowIcons();

    auto& list = *Node::FindInScene("LoopView")->Get<LoopView>();
    Fling best = FlingThrough(list);
    for (int i = 0; i < 2; ++i) best.ms = std::min(best.ms, FlingThrough(list).ms);
    Application::Close();
    return best;
}

}  // namespace

double Bench::MapFrameMs() { return FlingMap().ms; }

double Bench::MapDrawCalls() { return static_cast<double>(FlingMap().calls); }
