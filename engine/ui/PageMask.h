#pragma once

#include "engine/draw/DrawScope.h"

namespace Engine {

// Cuts off what lies below its node, as the rectangle of the node changes.
class PageMask : public DrawScope {
protected:
    friend class UiRect;
    virtual void FollowRect() = 0;
    void OnCreate() override;
    void OnEnable() override { MarkScopeChanged(); }
    void OnDisable() override { MarkScopeChanged(); }
    void OnDestroy() override;
    Rect LocalRect() const;
};

// At the edges of the rectangle. Cuts touches too.
class RectMask : public PageMask {
public:
    void Enter(DrawContext& context) override;

private:
    void FollowRect() override { area_.rect = LocalRect(); }
    ClipArea area_;
};

// Inside the alpha of a sprite that fills the rectangle.
class ShapeMask : public PageMask {
public:
    void SetSprite(SpriteRef sprite);  // none: it cuts nothing
    void Enter(DrawContext& context) override;

    template <class V>
    void Fields(V& v) {
        v("sprite", shape_.sprite);
    }

private:
    void FollowRect() override { shape_.rect = LocalRect(); }
    MaskShape shape_;
};

}  // namespace Engine
