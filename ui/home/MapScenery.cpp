#include "ui/home/MapScenery.h"

#include <cmath>
#include <string>

#include "core/resource/ResManager.h"
#include "engine/ui/UiRect.h"
#include "ui/bindings/GameLevelUI.h"

namespace UI::GameLevel {

void MapScenery::Init(int levels, int firstRow, float rowHeight) {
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
    int lowest = static_cast<int>(std::floor((scrolled - begin_) / height_));
    for (int number = lowest; number < lowest + Count; ++number) {
        Chapter& chapter = chapters_[static_cast<std::size_t>((number % Count + Count) % Count)];
        if (!chapter.node) continue;
        float foot = begin_ + static_cast<float>(number) * height_;
        if (chapter.shown != number) chapter.node->Rect()->SetAnchoredPosition({0, -foot});
        chapter.shown = number;
        if (chapter.far) chapter.far->SetLocalPosition({0, height_ / 2 + Lag * (middle - foot - height_ / 2), 0});
    }
}

}  // namespace UI::GameLevel
