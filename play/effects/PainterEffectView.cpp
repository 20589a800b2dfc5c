/*
 * Shows the painter's brush and then the colour spreading outwards from it. Each result starts
 * later the farther its element is from the painter, and the turn waits for the last one.
 */
#include "play/effects/EffectView.h"
#include "play/effects/PainterEffect.h"
#include "play/model/ElementKinds.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

namespace {

// Seconds, at any speed of the view.
constexpr float BrushTime = 1.15f, SecondsPerCell = 0.2f;

PfxType BrushOf(ItemColor color) {
    switch (color) {
        case ItemColor::Red: return PfxType::PainterBrushRedPfx;
        case ItemColor::Yellow: return PfxType::PainterBrushYellowPfx;
        case ItemColor::Blue: return PfxType::PainterBrushBluePfx;
        case ItemColor::Green: return PfxType::PainterBrushGreenPfx;
        // A colour outside these four gets no brush, but the painted elements are still shown.
        default: return PfxType::None;
    }
}

}  // namespace

float PainterEffect::ExecuteView(float delay) {
    if (!own_) return delay;
    GridView& board = *GridView::Instance();
    // The cast relies on own_ being a PainterData, which Execute checks before it removes the
    // painter.
    ItemColor color = static_cast<const Data::Play::Element::PainterData&>(*own_).PaintColor;
    PfxType brush = BrushOf(color);
    if (brush != PfxType::None && IsOwnGone() && board.GetElement(*own_)) {
        ShowPfx(brush, board.GetWorldPos(*own_),
                {.Parent = &board.GetHolder(View::Play::HolderId::Effect), .Duration = BrushTime, .DelayTime = delay});
    }
    ShowOwn(delay);

    float end = delay;
    for (const auto& [element, result] : results_) {
        // With a delay of 1, an element three cells away starts at 1.6.
        float start = delay + SecondsPerCell * element->HexPos.DistanceTo(own_->HexPos);
        // Captured by copy, since the callback may run after the loop has ended. The cell is the
        // one Execute kept, or the present one if none was kept.
        auto settle = [element, cell = cells_.Get(element, element->HexPos)] { SettleIn(cell, *element); };
        end = std::max(end, ShowResult(*element, result, start, AddScoreReason::Destroy, color, -1, settle));
    }
    return end;
}

}  // namespace Logic::Play::PlayEffect
