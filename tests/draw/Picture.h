#pragma once

#include <string>

#include "engine/app/Window.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"
#include "tests/engine/EngineTest.h"

// Tests that look at real pixels: the scene is drawn without a display, and asked
// for its colour at places of the world.
class PictureTest : public EngineTest {
protected:
    static constexpr int Width = 270, Height = 480;

    PictureTest() { Engine::Window::Open({.title = "Test"}); }

    void Draw() {
        Frames(1);
        picture_ = Engine::Window::Picture({Width, Height});
    }
    // Red, green and blue from 0 to 255 at a place of the world.
    Engine::Color32 At(float x, float y) const {
        auto column = static_cast<std::size_t>((x / 10.8f + 0.5f) * Width), row = static_cast<std::size_t>((0.5f - y / 19.2f) * Height);
        const std::byte* pixel = &picture_.bytes[(row * Width + column) * 4];
        return {static_cast<int>(pixel[0]), static_cast<int>(pixel[1]), static_cast<int>(pixel[2])};
    }

    // A square of one colour, 1 world unit wide.
    static Engine::SpriteRef Square(Engine::Color color = {}) {
        std::vector<std::byte> bytes;
        for (int i = 0; i < 100 * 100; ++i) {
            Engine::Color32 pixel = Engine::Color{color.r * color.a, color.g * color.a, color.b * color.a, color.a};
            for (std::uint8_t part : {pixel.r, pixel.g, pixel.b, pixel.a}) bytes.push_back(static_cast<std::byte>(part));
        }
        return Engine::MakeSprite(std::make_shared<Engine::Texture>(Engine::Pixels::Own(100, 100, std::move(bytes))));
    }

private:
    Engine::Pixels picture_;
};
