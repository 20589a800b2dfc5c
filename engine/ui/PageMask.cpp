/*
 * Puts a node's rectangle or sprite shape into the drawing context as a limit for what is drawn.
 * The context receives pointers to members of the mask, so the mask must outlive their use.
 */
#include "engine/ui/PageMask.h"

#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void PageMask::OnCreate() {
    GetNode().MakeRect().mask_ = this;
    FollowRect();
}

void PageMask::OnDestroy() { GetNode().Rect()->mask_ = nullptr; }

Rect PageMask::LocalRect() const { return GetNode().Rect()->LocalRect(); }

void RectMask::Enter(DrawContext& context) {
    if (!IsEnabled()) return;
    area_.node = &GetNode();
    // Linking to the clip already set keeps outer limits reachable from the inner one.
    area_.outer = context.clip;
    context.clip = &area_;
}

void ShapeMask::SetSprite(SpriteRef sprite) {
    shape_.sprite = std::move(sprite);
    MarkScopeChanged();
}

void ShapeMask::Enter(DrawContext& context) {
    if (!IsEnabled() || !shape_.sprite) return;
    shape_.node = &GetNode();
    context.mask = &shape_;
}

}  // namespace Engine
