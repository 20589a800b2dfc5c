/*
 * Remembers the camera enabled last and converts between world units and pixels. The conversions
 * depend on the screen profile alone; the place of the camera's node does not enter into them.
 */
#include "engine/draw/Camera.h"

#include "engine/app/Screen.h"

namespace Engine {
namespace {

Handle<Camera> main;

float PixelsPerUnit() { return static_cast<float>(Screen::Profile().height) / Camera::Height; }
Vec2 ScreenMiddle() {
    return {static_cast<float>(Screen::Profile().width) / 2, static_cast<float>(Screen::Profile().height) / 2};
}

}  // namespace

Camera* Camera::Main() { return main.Get(); }

void Camera::OnEnable() { main = this; }

void Camera::OnDisable() {
    // Another camera may have been enabled since; that one stays.
    if (main.Get() == this) main = nullptr;
}

Rect Camera::View() {
    // A profile of 1080 x 1920 has 100 pixels per unit, so the view is 10.8 wide.
    float width = Screen::Profile().width / PixelsPerUnit();
    return {-width / 2, -Height / 2, width, Height};
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
    Vec2 middle = ScreenMiddle();
    return {middle.x + world.x * PixelsPerUnit(), middle.y + world.y * PixelsPerUnit(), world.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const {
    Vec2 middle = ScreenMiddle();
    return {(screen.x - middle.x) / PixelsPerUnit(), (screen.y - middle.y) / PixelsPerUnit(), screen.z};
}

}  // namespace Engine
