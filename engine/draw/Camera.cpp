#include "engine/draw/Camera.h"

#include "engine/app/Screen.h"

namespace Engine {
namespace {

Handle<Camera> main;

float PixelsPerUnit() { return static_cast<float>(Screen::Profile().height) / Camera::Height; }

}  // namespace

Camera* Camera::Main() { return main.Get(); }

void Camera::OnEnable() { main = this; }

void Camera::OnDisable() {
    if (main.Get() == this) main = nullptr;
}

Rect Camera::View() {
    float width = Height * static_cast<float>(Screen::Profile().width) / static_cast<float>(Screen::Profile().height);
    return {-width / 2, -Height / 2, width, Height};
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
    Rect view = View();
    return {(world.x - view.x) * PixelsPerUnit(), (world.y - view.y) * PixelsPerUnit(), world.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const {
    Rect view = View();
    return {screen.x / PixelsPerUnit() + view.x, screen.y / PixelsPerUnit() + view.y, screen.z};
}

}  // namespace Engine
