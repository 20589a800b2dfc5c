/*
 * Keeps ten chapter pictures and the skies in step with the scrolling map. Init loads the pictures
 * and works out where level 1 begins and how high a chapter is; it must run before Move, which
 * divides by that height. Move reuses the ten pictures in a ring as the map scrolls and then lets
 * ShowSky blend the skies for the middle of the window.
 */
#include "ui/home/MapScenery.h"

#include <cmath>
#include <string>

#include "core/resource/ResManager.h"
#include "engine/ui/UiRect.h"
#include "ui/bindings/GameLevelUI.h"

namespace UI::GameLevel {

void MapScenery::Init(int levels, int firstRow, float rowHeight) {
    for (Engine::Node* sky : ui_.SkiesGo->Children()) skies_.push_back(sky->Get<Engine::Image>());
    // With 6 empty rows, 10 levels and rows of 200 units, chapter 0 begins at 1200 and each is
    // 2000 high.
    begin_ = static_cast<float>(firstRow) * rowHeight;
    height_ = static_cast<float>(levels) * rowHeight;
    for (int i = 0; i < Count; ++i) {
        Chapter& chapter = chapters_[static_cast<std::size_t>(i)];
        std::string path = "Prefab/UI/GameLevel/Chapter" + std::to_string(i);
        chapter.node = Resource::ResManager::Load<Engine::Node>(path, ui_.SceneryGo);
        if (chapter.node) chapter.far = chapter.node->Child("Far");
    }
}

void MapScenery::Move(float scrolled) {
    constexpr float Lag = 0.12f;  // part of the way that far things stay behind
    float middle = scrolled + ui_.LoopViewTrans->Height() / 2;
    // Floor, not a cast, since the empty rows lie below chapter 0: at scroll 0 this gives -0.6 and
    // so chapter -1, which uses picture 9. Ten numbers in a row use each picture once.
    int lowest = static_cast<int>(std::floor((scrolled - begin_) / height_));
    for (int number = lowest; number < lowest + Count; ++number) {
        Chapter& chapter = chapters_[static_cast<std::size_t>((number % Count + Count) % Count)];
        if (!chapter.node) continue;
        float foot = begin_ + static_cast<float>(number) * height_;
        // A picture is placed anew only when it takes over another chapter.
        if (chapter.shown != number) chapter.node->Rect()->SetAnchoredPosition({0, -foot});
        chapter.shown = number;
        // No shift when the window's middle is at the chapter's middle; 1000 units further on it
        // is 120.
        if (chapter.far) chapter.far->SetLocalPosition({0, height_ / 2 + Lag * (middle - foot - height_ / 2), 0});
    }
    ShowSky((middle - begin_) / height_);
}

// One melts into the next on the last levels below it.
void MapScenery::ShowSky(float chapter) {
    constexpr float ChaptersEach = 2, Change = 0.2f;  // part of the way through a sky
    // Held at 0 below level 1, so the dusk stays there.
    const float way = std::max(chapter / ChaptersEach, 0.0f);
    const auto count = skies_.size() + 1;  // and the dusk behind them
    const auto present = static_cast<std::size_t>(way) % count, next = (present + 1) % count;
    // Stays 0 for the first 80 percent of a sky. Chapter 1.9 gives way 0.95 and 0.75 here, so the
    // night covers the dusk by three quarters.
    const float melted = std::max((way - std::floor(way) - (1 - Change)) / Change, 0.0f);
    // Index 0 is the dusk, which has no image in skies_, so image numbers are one lower.
    for (std::size_t sky = 1; sky < count; ++sky) {
        float alpha = sky == present ? 1 : 0;
        if (sky == next) alpha = melted;
        if (sky == present && next == 0) alpha = 1 - melted;  // nothing lies behind the dusk
        Engine::Image& image = *skies_[sky - 1];
        image.GetNode().SetActive(alpha > 0);
        image.SetAlpha(alpha);
    }
}

}  // namespace UI::GameLevel
