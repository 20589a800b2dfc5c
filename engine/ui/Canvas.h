#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/draw/SortOrder.h"

namespace Engine {

// Holds the graphics below its node together: they are drawn as one block, in
// tree order. A canvas with an order of its own is a block of its own, wherever
// it stands in the tree. Switched off it hides all below it, while nodes stay
// active and time goes on.
class Canvas : public DrawScope {
public:
    // From code the order is absolute.
    int Order() const;  // as it comes out, relative ones counted in
    void SetOrder(int order) { SetSortOrder(SortOrder::Absolute(order)); }
    void SetSortOrder(SortOrder order);
    // Unless told otherwise a nested canvas without an absolute order stays in the layer above; all others are pages.
    Layer GetLayer() const;
    void SetLayer(Layer layer);

    static Canvas* Above(const Node& node);  // the nearest one, its own included

    void Enter(DrawContext& context) override;

    template <class V>
    void Fields(V& v) {
        v("layer", layer_);
        v("order", order_);
    }

protected:
    void OnEnable() override { MarkScopeChanged(); }
    void OnDisable() override { MarkScopeChanged(); }

private:
    std::optional<Layer> layer_;
    SortOrder order_;
};

// Lets the graphics of its canvas be touched. A canvas without one, or with one
// switched off, lets every finger pass.
class Raycaster : public Component {};

// Fades everything below its node.
class CanvasGroup : public DrawScope {
public:
    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha);
    void Enter(DrawContext& context) override;

    template <class V>
    void Fields(V& v) {
        v("alpha", alpha_);
    }

private:
    float alpha_ = 1;
};

// On the root canvas: gives it the size of the screen, 1080 units wide or 1920
// units high, and scales it to fill the view of the camera.
class CanvasScaler : public Component {
public:
    static constexpr Vec2 Reference{1080, 1920};

    void SetMatchesHeight(bool matches);

    template <class V>
    void Fields(V& v) {
        v("matchHeight", matchesHeight_);
    }

protected:
    void OnCreate() override { Fit(); }

private:
    void Fit();
    bool matchesHeight_ = false;
};

}  // namespace Engine
