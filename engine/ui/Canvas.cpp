#include "engine/ui/Canvas.h"

#include "engine/app/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {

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
    const Node* parent = GetNode().Parent();
    const Canvas* outer = parent ? Above(*parent) : nullptr;
    return order_.From(outer ? outer->Order() : 0);
}

Canvas* Canvas::Above(const Node& node) {
    for (const Node* at = &node; at; at = at->Parent()) {
        if (auto* canvas = at->Get<Canvas>()) return canvas;
    }
    return nullptr;
}

void Canvas::Enter(DrawContext& context) {
    if (!IsEnabled()) context.hidden = true;
    bool sorts = !context.canvas || order_.kind != SortOrder::Kind::InCanvas;
    if (sorts) {
        if (!context.canvas || order_.kind == SortOrder::Kind::Absolute) context.layer = layer_;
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
    Vec2 size = matchesHeight_ ? Vec2{Reference.y * shape, Reference.y} : Vec2{Reference.x, Reference.x / shape};
    GetNode().MakeRect().SetSizeDelta(size);
    GetNode().SetLocalScale(Camera::Height / size.y);
}

}  // namespace Engine
