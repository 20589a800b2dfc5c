/*
 * Recolours one of two diagonal strokes in the data first, and shows it afterwards. Execute
 * settles the colour, collects the bubbles of both strokes and paints the longer one, then has the
 * groups formed again. ExecuteView relies on what Execute stored in painted_, color_, isLeft_ and
 * lowestRow_, so it has to come second. Its delayed steps hold their own copies of what they need.
 */
#include "play/effects/GameStartBrushEffect.h"

#include <algorithm>
#include <array>

#include "core/random/RandomDefine.h"
#include "play/effects/EffectView.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Data::Random::RandomDefine;
using Utils::Hex;
using Utils::HexDirPreset;

namespace {

using Columns = std::array<int, 3>;  // where the stroke starts
// The middle entry is the column at which ExecuteView places the brush: 3, 4 or 6. A change here
// has to be made there too.
constexpr Columns LeftOfOddRow{4, 3, 2}, LeftOfEvenRow{5, 4, 3}, Right{5, 6, 7};

// Seconds, at any speed of the view.
constexpr float SweepTime = 1.7f, FirstRow = 1.4f, RowPause = 0.05f, PulseTime = 0.15f;
constexpr float PulseScale = 1.2f;

// Red stands in when the game has no colours, since an index cannot be drawn from an empty list.
ItemColor RandomGameColor() {
    const auto& colors = GameDataManager::Instance()->ColorsInThisGame;
    if (colors.empty()) return ItemColor::Red;
    return colors[RandomDefine::GetPlayIndex("", static_cast<int>(colors.size()))];
}

// Three diagonals, side by side from the row up. Each ends where it leaves the board.
ElementList FindStroke(int row, const Columns& columns, Hex step) {
    const GridData& grid = *GridData::Instance();
    ElementList bubbles;
    std::array<bool, 3> hasEnded{};
    for (int i = 0; i < PlayDefine::MaxLineVisible; ++i) {
        for (std::size_t side = 0; side < columns.size(); ++side) {
            Hex cell = Hex::VecToHex(columns[side], row) + step * i;
            // The flag is kept once set, so a diagonal that has left the board cannot come back
            // in. A cell that is merely empty does not end it: the stroke passes over gaps and
            // over elements that are not colour bubbles.
            hasEnded[side] |= GridData::IsCellKeyNull(grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z));
            ElementData* element = hasEnded[side] ? nullptr : grid.ElementAt(cell);
            if (element && element->IsSameElementType(ElementType::Color)) bubbles.push_back(element);
        }
    }
    return bubbles;
}

}  // namespace

void GameStartBrushEffect::Execute(ElementData*) {
    const ElementData* bullet = Data::Play::Panel::PanelData::Instance()->GetUseRarara();
    bool isDouble = bullet && bullet->IsDoubleColor;
    // With no bullet, or one without a colour, the colour is drawn by chance.
    color_ = bullet ? bullet->Color : ItemColor::None;
    if (color_ == ItemColor::None) color_ = RandomGameColor();

    lowestRow_ = GridData::Instance()->CurMinLine;
    bool isOdd = lowestRow_ & 1;
    ElementList left = FindStroke(lowestRow_, isOdd ? LeftOfOddRow : LeftOfEvenRow, HexDirPreset::UpLeft);
    ElementList right = FindStroke(lowestRow_, Right, HexDirPreset::UpRight);
    // The side with more bubbles wins. A random number is drawn just for a tie, which includes two
    // empty strokes.
    isLeft_ = left.size() == right.size() ? RandomDefine::GetPlayRandom("", 0, 100) < 51 : left.size() > right.size();

    painted_ = isLeft_ ? left : right;
    for (const ElementRef& bubble : painted_) {
        bubble->Color = color_;
        bubble->IsDoubleColor = isDouble;
    }
    // The groups were formed by the old colours, so they are handed over once the last bubble has
    // its new one.
    PlayManager::ReGroup(PlayManager::GetCellGroupIds(painted_));
}

void GameStartBrushEffect::Reset() {
    GameStartEffect::Reset();
    painted_.clear();
}

// The brush sweeps along, then the bubbles turn row by row.
float GameStartBrushEffect::ExecuteView(float delay) {
    int column = !isLeft_ ? 6 : lowestRow_ & 1 ? 3 : 4;
    auto look = PfxDataFactory::Pop<PfxData::GameStartBrushPfxData>();
    look->PfxColor = color_;
    look->IsLeft = isLeft_;
    Keep(ShowPfx(PfxType::GameStartBrushPfx, PlaceOf(Hex::VecToHex(column, lowestRow_)),
                 {.Duration = SweepTime, .DelayTime = delay}, look));

    int highest = 0;
    for (const ElementRef& bubble : painted_) {
        highest = std::max(highest, bubble->PosY);
        // Rows change from the bottom up: with delay 0, row 4 turns at 1.4 + 0.05 * 4 = 1.6
        // seconds. Bubble and colour are captured by value because the step runs after this method
        // has returned, and the view is looked up then because it may be gone.
        After(delay + FirstRow + RowPause * bubble->PosY, [bubble, color = color_] {
            ElementView* view = GridView::Instance()->GetElement(*bubble);
            if (!view) return;
            ShowPfx(PfxType::CloneColorPfx, view->GetNode().Position());
            view->ChangeColor(color);
            // The pulse is relative to the present scale, so a view that is not at scale 1 grows
            // in proportion.
            Engine::Vec2 scale = view->GetNode().LocalScale().XY() * PulseScale;
            view->SetTween(Engine::ScaleXYTo(view->GetNode(), scale, PulseTime).SetLoops(2, true));
        });
    }
    // The time at which the highest row turns, without its pulse. If nothing was painted, it is
    // delay + FirstRow.
    return delay + FirstRow + RowPause * highest;
}

}  // namespace Logic::Play::PlayEffect
