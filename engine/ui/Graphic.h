#pragma once

#include "engine/base/Math.h"
#include "engine/draw/Renderer.h"

// Something a page shows inside the rectangle of its node: a picture, a text, or
// nothing at all while it still catches the finger. Graphics are drawn in tree
// order; the last one drawn is the first one hit.
namespace Engine {

class Graphic : public Renderer {
public:
    // Touches end here instead of reaching what lies behind.
    bool CatchesTouches() const { return catchesTouches_; }
    void SetCatchesTouches(bool catches) { catchesTouches_ = catches; }

    // The size at which it shows all it has, without stretching.
    virtual Vec2 ContentSize() const { return {}; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    bool catchesTouches_ = true;
};

}  // namespace Engine
