/*
 * Drives the vertical list of levels on the home map and everything that moves with it. Init runs
 * once and builds the path pattern, the clouds, the scenery, the pooled items and finally the
 * list, whose callbacks fetch, fill and give back items. Each scroll change goes through MoveSky,
 * which shifts and tints the clouds and passes the position on to the scenery. Open centres the
 * next level and can slide the map in; Sink and Rise move the whole view through the same tween,
 * so each of them kills the running one first.
 */
#include "ui/home/LevelMap.h"

#include <algorithm>
#include <cmath>

#include "core/resource/ResManager.h"
#include "engine/draw/Camera.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/UiRect.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/LoopView.h"
#include "ui/home/GameLevelCloudItem.h"
#include "ui/home/LoadingCloudPage.h"

using Data::Level::LevelDataManager;
using Engine::Vec2;
using UI::Extension::LoopView::LoopViewItem;

namespace UI::GameLevel {
namespace {

constexpr int FillEmptyItemCount = 6;  // rows without a level at either end
constexpr int SpareRows = 10;          // beyond the window, so that a fast list has no gaps
constexpr float HighSpeed = 300;       // canvas units a second

// Row 6 holds level 1 and row 5 gives 0; the empty rows give numbers below 1 or above the last
// level.
constexpr int LevelOf(int row) { return row - FillEmptyItemCount + 1; }
// With 100 levels there are 112 rows. The total can change while the game runs, so Open compares
// it with the count of the list.
int RowCount() { return LevelDataManager::Instance()->TotalLevelNum() + 2 * FillEmptyItemCount; }

}  // namespace

// --- Set-up

void LevelMap::Init(GameLevelItem::OnClick onClickLevel) {
    // The order matters: the scenery needs the size of the pattern, and MakeList needs all the
    // rest, because its callbacks use the items and the click handler and it ends by moving clouds
    // and scenery.
    ReadPattern();
    MakeClouds();
    scenery_.Init(static_cast<int>(pattern_.size()), FillEmptyItemCount, ui_.TemplateGridGroup->CellSize.y);
    onClickLevel_ = std::move(onClickLevel);
    MakeItems();
    MakeList();
}

void LevelMap::ReadPattern() {
    ui_.TemplateGo->SetActive(false);
    auto cells = ui_.TemplateGo->Children();
    // Reversed, so that index 0 is where level 1 stands. The pattern must not be empty, since
    // PlaceOf divides by its size.
    for (auto cell = cells.rbegin(); cell != cells.rend(); ++cell)  // the lowest is the last
        pattern_.push_back((*cell)->Children()[0]->LocalPosition().XY());
}

void LevelMap::MakeClouds() {
    constexpr int Cycles[] = {60000, 75000, 55000, 45000, 220000, 170000, 150000};  // the far ones take long
    GameLevelCloudItem* clouds[] = {ui_.CloudBgCloudItem,  ui_.CloudBg2CloudItem, ui_.CloudBg3CloudItem, ui_.CloudBg4CloudItem,
                                    ui_.CloudBg5CloudItem, ui_.CloudBg6CloudItem, ui_.CloudBg7CloudItem};
    for (std::size_t i = 0; i < std::size(clouds); ++i) {
        auto& cloud = clouds_.emplace_back();
        // The scroll distance, in canvas units, after which the layer has run through one cycle.
        // MoveSky takes a remainder by it, so it must not be zero.
        cloud.MoveSmooth = Cycles[i];
        cloud.CloudList = {clouds[i]};
        cloud.CalcOffsetY();
    }
}

void LevelMap::MakeItems() {
    constexpr int Preloaded = 20;
    auto load = [](Engine::Node* parent) {
        return Resource::ResManager::Load<Engine::Node>("Prefab/UI/GameLevel/GameLevelItem", parent);
    };
    items_ = std::make_unique<Utils::ItemCache<GameLevelItem>>(load, ui_.LoopViewVerLoop->Content.Get(), Preloaded);
    items_->Preload();
}

void LevelMap::MakeList() {
    auto& list = *ui_.LoopViewVerLoop;
    list.ItemSize = ui_.TemplateGridGroup->CellSize;
    // The list gets a bare item when it needs one and fills it in UpdateItem, so an item can serve
    // many rows in turn. Param carries the item through the list, which is why the casts below are
    // valid.
    list.Initialize({
        .TotalCount = RowCount(),
        .CreateItem = [this](int) -> LoopViewItem {
            GameLevelItem* item = items_->Pop();
            item->Enter(onClickLevel_);
            return {&item->GetNode(), item};
        },
        .DeleteItem =
            [this](const LoopViewItem& cell) {
                auto* item = static_cast<GameLevelItem*>(cell.Param);
                // Exit comes before Push, so that an item is out of use when the pool can hand it
                // out again.
                item->Exit();
                items_->Push(item);
            },
        .UpdateItem =
            [this](int row, const LoopViewItem& cell) {
                static_cast<GameLevelItem*>(cell.Param)->Refresh(LevelOf(row), PlaceOf(row));
            },
        .ViewCountOffset = SpareRows,
        .HighSpeedLimit = HighSpeed,
        .GotoHighSpeed =
            [this](bool isDragging) {
                if (isDragging) sides_.MoveOut();
            },
        .GotoLowSpeed = [this](bool) { sides_.MoveIn(); },
        .RubberMultiple = 0.5f,
        .OnPositionChange = [this](Vec2 position) { MoveSky(position); },
    });
    list.SetSpeed(DragSpeed);
    // Puts clouds and scenery in place before anyone scrolls.
    MoveSky(list.Content->Rect()->AnchoredPosition());
}

Vec2 LevelMap::PlaceOf(int row) const {
    int count = static_cast<int>(pattern_.size());
    // In C++ the remainder keeps the sign of the row: with ten places row 5 gives -1, which
    // becomes place 9. So the empty rows below level 1 continue the path downwards.
    int place = (row - FillEmptyItemCount) % count;
    return pattern_[static_cast<std::size_t>(place < 0 ? place + count : place)];
}

// --- Opening

void LevelMap::Open(float slideTime) {
    auto& list = *ui_.LoopViewVerLoop;
    if (list.TotalCount != RowCount()) {  // another save has come, or the player has won them all
        // The list takes its row count only in Initialize, so it is set up again, and ResumeDrag
        // then applies both drag permissions to it.
        MakeList();
        ResumeDrag();
    }
    SpanScreen();
    int half = (list.ViewItemCount() - SpareRows) / 2;
    // Level n stands in row n + 5. With 18 items, 10 of them spare, half is 4; for level 20 the
    // lowest row is 22 and the level's row 25 is near the middle. Near the start the result can
    // fall below zero and is held at row 0.
    int lowest = std::max(0, LevelDataManager::Instance()->NextLevelId() - half + FillEmptyItemCount);
    // Motion left over from the last visit would carry the list away from the row chosen here.
    list.StopMotion();
    list.SetCurrentIndex(lowest);
    list.SetContentAnchoredPosition({0, static_cast<float>(lowest) * list.ItemSize.y});  // the spare rows held it back at the end
    slide_.Kill();
    ui_.LoopViewTrans->SetAnchoredPosition({});
    if (slideTime > 0) {
        constexpr float Above = 300;
        ui_.LoopViewTrans->SetAnchoredPosition({0, Above});
        // The slide leaves the scroll position alone, but the tint of a cloud depends on its
        // height on the screen, so MoveSky runs at each step.
        slide_ = MoveAnchoredYTo(*ui_.LoopViewGo, 0, slideTime).OnStep([this, &list] {
            MoveSky(list.Content->Rect()->AnchoredPosition());
        });
    }
    sides_.MoveIn();
    for (const auto& cloud : clouds_) cloud.CloudList[0]->PlayCloudFlyAnim();
}

// The clouds at both ends of the way reach over the whole page, however wide it is.
void LevelMap::SpanScreen() {
    float width = ui_.GetNode().Rect()->Width();
    for (Engine::UiRect* clouds : {ui_.TopBgTrans, ui_.BottomBgTrans}) clouds->SetSizeDelta({width, clouds->SizeDelta().y});
}

void LevelMap::Close() {
    sides_.Reset();
    for (const auto& cloud : clouds_) cloud.CloudList[0]->StopCloudFlyAnim();
}

void LevelMap::Sink() {
    // It takes as long as the clouds need to cover the screen, so the map gets there just as it is
    // hidden.
    constexpr float Below = -300;
    slide_.Kill();
    slide_ = MoveAnchoredYTo(*ui_.LoopViewGo, Below, Loading::LoadingCloudPage::CoverTime);
}

void LevelMap::Rise() {
    // Only a map that has sunk comes back; one that is sliding in from above keeps its tween.
    if (ui_.LoopViewTrans->AnchoredPosition().y >= 0) return;
    slide_.Kill();
    slide_ = MoveAnchoredYTo(*ui_.LoopViewGo, 0, Loading::LoadingCloudPage::CoverTime);
}

// --- Moving

void LevelMap::SetCanDragInPage(bool can) {
    // Both flags are kept apart, so that one side's permission cannot undo the other's ban.
    // PauseDrag touches neither, and ResumeDrag goes back to what they say.
    canDragInPage_ = can;
    ResumeDrag();
}

void LevelMap::SetCanDragInTabs(bool can) {
    canDragInTabs_ = can;
    ResumeDrag();
}

void LevelMap::PauseDrag() { ui_.LoopViewVerLoop->SetCanDrag(false); }
void LevelMap::ResumeDrag() { ui_.LoopViewVerLoop->SetCanDrag(canDragInPage_ && canDragInTabs_); }

void LevelMap::MoveToRow(int row) { ui_.LoopViewVerLoop->SetCurrentIndex(row); }

void LevelMap::SetDragSpeed(float speed) {
    DragSpeed = speed;
    ui_.LoopViewVerLoop->SetSpeed(speed);
}

void LevelMap::GlideBy(int levels) {
    constexpr float SlowsDown = 2;  // the speed of the list halves often enough to get so far for one unit a second
    auto& list = *ui_.LoopViewVerLoop;
    // The list coasts half a unit for each unit of starting speed. Five levels of 200 units are
    // 1000 units away, so it starts with 2000 a second.
    list.SetVelocity({0, static_cast<float>(levels) * list.ItemSize.y * SlowsDown}, DragSpeed);
}

// Clouds move with the levels, each at a rate of its own, and come in again at the top. High
// on the screen they are as violet as the sky.
void LevelMap::MoveSky(Vec2 content) {
    constexpr float Cycle = 3200;  // canvas units
    constexpr Engine::Color High{85 / 255.0f, 70 / 255.0f, 140 / 255.0f, 1}, Low{1, 1, 1, 1};
    int scrolled = static_cast<int>(content.y);
    for (const auto& layer : clouds_) {
        // Runs from 1 down towards 0 over a cycle: after 15000 of 60000 units it is 0.75. With an
        // offset of 0.25 that leaves 0.5, so the cloud hangs 1600 units down. Taking off content.y
        // as well cancels the scrolling of the list.
        float begin = 1 - static_cast<float>(scrolled % layer.MoveSmooth) / static_cast<float>(layer.MoveSmooth);
        Engine::Node& cloud = layer.CloudList[0]->GetNode();
        cloud.SetLocalPosition({cloud.LocalPosition().x, -Cycle * std::fmod(begin - layer.OffsetY[0], 1.0f) - content.y, 0});
        // 0 at the lower edge and 1 at the upper. A quarter of a screen above the middle gives
        // 0.75, so the cloud keeps a quarter of the white; beyond the edges the clamp holds the
        // end colours.
        float height = 0.5f + cloud.Position().y / Engine::Camera::Height;  // on the screen
        layer.CloudList[0]->SetImgColor(Mix(High, Low, Engine::Clamp01(1 - height)));
    }
    scenery_.Move(content.y);
}

}  // namespace UI::GameLevel
