#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace Engine {

// Sorting layers, back to front.
enum class Layer { Play, UI, UITop };
bool FromText(std::string_view text, std::optional<Layer>& layer);  // "" is none

// A rectangle in the space of a node. Nothing below is drawn or hit outside it
// and outside the ones around it. Kept by a mask component, read every frame.
struct ClipArea {
    const Node* node = nullptr;
    Rect rect;
    const ClipArea* outer = nullptr;

    bool Contains(Vec2 world) const;
    Rect InWorld() const;  // cut by the outer ones; size 0 when nothing is left
};

// Everything below shows only inside the alpha of this sprite.
struct MaskShape {
    const Node* node = nullptr;
    Rect rect;  // where the sprite lies, in the space of the node
    SpriteRef sprite;
};

// What a node takes over from those above it.
struct DrawContext {
    Layer layer = Layer::Play;
    int order = 0;                // relative orders count from it
    Component* block = nullptr;   // the nearest canvas that sorts for itself: layer and order are its own
    Component* canvas = nullptr;  // the nearest one of all
    float alpha = 1;
    const ClipArea* clip = nullptr;
    const MaskShape* mask = nullptr;
    bool hidden = false;  // nothing below is drawn or hit, though it stays active
};

// A component that changes how everything below its node is drawn, other
// components of the same node included: canvas, canvas group, masks.
class DrawScope : public Component {
public:
    // Also asked while disabled: a canvas that is off hides what lies below.
    virtual void Enter(DrawContext& context) = 0;
    DrawScope* AsDrawScope() final { return this; }

protected:
    // Call after a change that Enter would answer differently to: alpha, order, switched off.
    // The numbers inside a ClipArea or MaskShape may change without it.
    void MarkScopeChanged();
};

}  // namespace Engine
