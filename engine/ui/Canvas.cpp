/*
 * Settles the layer and order in which graphics are drawn, and fits the root canvas to the screen.
 * Enter writes its results into the DrawContext, while Order and GetLayer climb through the
 * canvases outside to answer the same kind of question at other times. The setters mark the scope
 * as changed only when a value really differs.
 */
#include "engine/ui/Canvas.h"

#include "engine/app/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

// Starts at the parent: Above counts the node itself, so starting there would find this canvas
// again and Order would recurse without end.
const Canvas* Outer(const Canvas& canvas) {
    const Node* parent = canvas.GetNode().Parent();
    return parent ? Canvas::Above(*parent) : nullptr;
}

}  // namespace

void Canvas::SetSortOrder(SortOrder order) {
    if (order_ == order) return;
    order_ = order;
    MarkScopeChanged();
}

void Canvas::SetLayer(Layer layer) {
    if (layer_ == layer) return;
    layer_ = layer;
    MarkScopeChanged();
}

int Canvas::Order() const {
    if (order_.kind == SortOrder::Kind::Absolute) return order_.value;
    const Canvas* outer = Outer(*this);
    return order_.From(outer ? outer->Order() : 0);
}

Layer Canvas::GetLayer() const {
    if (layer_) return *layer_;
    // An absolute order also cuts the tie to the layer outside, so such a canvas falls back to
    // Layer::UI.
    const Canvas* outer = order_.kind == SortOrder::Kind::Absolute ? nullptr : Outer(*this);
    return outer ? outer->GetLayer() : Layer::UI;
}

Canvas* Canvas::Above(const Node& node) {
    for (const Node* at = &node; at; at = at->Parent()) {
        if (auto* canvas = at->Get<Canvas>()) return canvas;
    }
    return nullptr;
}

void Canvas::Enter(DrawContext& context) {
    if (!IsEnabled()) context.hidden = true;
    // A nested canvas with neither a layer nor an order of its own leaves the block around it in
    // charge.
    bool sorts = !context.canvas || layer_ || order_.kind != SortOrder::Kind::InCanvas;
    if (sorts) {
        context.layer = GetLayer();
        context.order = order_.From(context.order);
        context.block = this;
    }
    context.canvas = this;
}

void CanvasGroup::SetAlpha(float alpha) {
    if (alpha_ == alpha) return;
    alpha_ = alpha;
    MarkScopeChanged();
}

void CanvasGroup::Enter(DrawContext& context) {
    if (IsEnabled()) context.alpha *= alpha_;
}

void CanvasScaler::SetMatchesHeight(bool matches) {
    if (matchesHeight_ == matches) return;
    matchesHeight_ = matches;
    Fit();
}

void CanvasScaler::Fit() {
    const ScreenProfile& screen = Screen::Profile();
    float shape = static_cast<float>(screen.width) / screen.height;
    // On a screen of 1080 by 2160 the shape is 0.5: matching the width gives 1080 by 2160 units,
    // matching the height 960 by 1920.
    Vec2 size = matchesHeight_ ? Vec2{Reference.y * shape, Reference.y} : Vec2{Reference.x, Reference.x / shape};
    GetNode().MakeRect().SetSizeDelta(size);
    GetNode().SetLocalScale(Camera::Height / size.y);
}

}  // namespace Engine
