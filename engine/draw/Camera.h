#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// The one eye on the world: 19.2 units high, centred on the origin. Screen
// points are pixels of the screen profile from the lower left.
class Camera : public Component {
public:
    static constexpr float Height = 19.2f;

    static Camera* Main();  // none when no active node carries one
    static Rect View();     // what is seen of the world

    Vec3 WorldToScreen(Vec3 world) const;  // keeps z
    Vec3 ScreenToWorld(Vec3 screen) const;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Engine
