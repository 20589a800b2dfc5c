/*
 * Measures, for the cell each aim leads to, how many degrees of aim reach it, and writes that
 * number on the cell. A sweep over the angles traces one shot per step and gathers neighbouring
 * hits into spans, grouped by cell key in spans_. The labels are then drawn from those spans.
 * Messages repeat the sweep, store the touched point or ask for the label beside the aim's target.
 * That label reads spans_ and touchPos_ as they stand, so it reflects the latest sweep and the
 * latest stored point.
 */
#include "tools/TargetAnglePage.h"

#include <fmt/format.h>

#include <cmath>
#include <numbers>
#include <optional>

#include "engine/scene/Template.h"
#include "play/effects/EffectView.h"
#include "play/flow/AimRange.h"
#include "play/view/GridView.h"
#include "ui/bindings/TargetAngleUI.h"

namespace UI::Protractor {

using Engine::Vec3;
using Logic::Play::AimRange;
using Message::MessageCmd;
using Utils::Hex;
using View::Play::GridView;

namespace {

constexpr float FirstAngle = 10.9f, LastAngle = 169, Step = 0.1f;  // degrees; the first is not aimed at itself

}  // namespace

// Hides the second number each time, so ShowNow has to come after Show, as in ShowTarget. The node
// keeps its own z; only x and y come from the place.
void TargetAngleItem::Show(Vec3 place, float all) {
    GetNode().SetActive(true);
    GetNode().SetPosition({place.XY(), GetNode().Position().z});
    all_->SetText(fmt::format("{:.1f}", all));
    now_->GetNode().SetActive(false);
}

void TargetAngleItem::ShowNow(float now) {
    now_->GetNode().SetActive(true);
    now_->SetText(fmt::format("{:.1f}", now));
}

void TargetAnglePage::Init() {
    ui_ = Get<TargetAngleUI>();
    targetItem_ = &MakeItem();
}

void TargetAnglePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    CalcShootAngle();
}

void TargetAnglePage::AddEvent() {
    for (auto news : {MessageCmd::CalcAngle, MessageCmd::GamePlayHide}) events_.Hear(news, this, &TargetAnglePage::CalcShootAngle);
    events_.Hear(MessageCmd::ShowTargetAngleInfo, this, &TargetAnglePage::ShowTarget);
    // Only stores the point. GetNowAngle reads it at the next ShowTargetAngleInfo, so a new point
    // alone changes no label.
    events_.Hear(MessageCmd::SaveTouchPos, [this](Vec3 point) { touchPos_ = point; });
}

TargetAngleItem& TargetAnglePage::MakeItem() {
    return *Engine::Template::Make("Prefab/UI/Protractor/TargetAngleItem", ui_->ContentGo)->Get<TargetAngleItem>();
}

void TargetAnglePage::CalcShootAngle() {
    spans_.Clear();
    std::optional<Hex> before;  // where the last angle led
    // Without a visible board the loop does not run, spans_ stays empty and ShowAllTarget hides
    // the labels.
    bool hasBoard = GridView::Instance()->GetNode().IsActiveInTree();
    for (float angle = FirstAngle; hasBoard && angle < LastAngle;) {
        // Stepping comes before tracing, so the first angle tried is about 11.0.
        angle += Step;
        Logic::Play::ShotTracer::GetTargetCell(AimRange::TouchAt(angle), {}, path_, true, true);
        if (path_.Target) {
            std::vector<Span>& spans = spans_[path_.Target->GetKey()];
            // A miss leaves no value in before, so a cell hit again after a gap starts a second
            // span. Hits at 40.0, 40.1 and 40.2 give one span with start 40.0 and width 0.3. A
            // cell's first hit differs from before, so back() has a span to work on.
            if (path_.Target != before) spans.push_back({angle, 0});
            spans.back().width += Step;
        }
        before = path_.Target;
    }
    ShowAllTarget();
}

void TargetAnglePage::ShowAllTarget() {
    const auto* board = GridView::Instance();
    std::size_t shown = 0;
    for (const auto& [key, spans] : spans_) {
        // Labels are made only when there are more cells than ever before; those left over are
        // hidden below and used again.
        if (shown == items_.size()) items_.push_back(&MakeItem());
        Hex cell = Hex::GetHexByKey(key);
        items_[shown++]->Show(board->GetWorldPos(Hex::GetViewPos3ByHex(cell.X, cell.Y, cell.Z, 0)), SumAngle(spans));
    }
    for (; shown < items_.size(); ++shown) items_[shown]->GetNode().SetActive(false);
    targetItem_->GetNode().SetActive(false);
}

void TargetAnglePage::ShowTarget(Hex cell, Vec3 position) {
    const std::vector<Span>* spans = spans_.Find(cell.GetKey());
    targetItem_->GetNode().SetLast();
    targetItem_->Show(position, spans ? SumAngle(*spans) : 0);
    targetItem_->ShowNow(spans ? GetNowAngle(*spans) : 0);
}

float TargetAnglePage::SumAngle(const std::vector<Span>& spans) {
    float sum = 0;
    for (const Span& span : spans) sum += span.width;
    return sum;
}

// The width of the span in which the aim lies.
float TargetAnglePage::GetNowAngle(const std::vector<Span>& spans) const {
    Vec3 way = touchPos_ - Logic::Play::PlayEffect::LauncherPlace();
    float angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    // Spans were added by rising angle, so walking backwards finds the last one that starts below
    // the aim. With starts at 30 and 80, an aim of 50 passes over 80 and takes 30.
    for (auto span = spans.rbegin(); span != spans.rend(); ++span) {
        if (span->start < angle) return span->width;
    }
    return 0;
}

}  // namespace UI::Protractor
