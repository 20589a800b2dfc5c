/*
 * Stretches a rectangle over its parent, with anchors in opposite corners and no offset.
 */
#include "ui/framework/UIDefine.h"

#include "engine/ui/UiRect.h"

namespace UI::Core {

void UIDefine::NormalizeTransform(Engine::UiRect& rect) {
    rect.SetSizeDelta({});
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetAnchoredPosition({});
}

}  // namespace UI::Core
