#pragma once

#include <cstdlib>

#include "engine/app/Window.h"
#include "engine/draw/SpriteRenderer.h"
#include "tests/engine/EngineTest.h"

// Tests that look at real pixels: the scene is drawn without a display, and asked
// for its colour at places of the world.
class PictureTest : public EngineTest {
protected:
    static constexpr int Width = 270, Height = 480;
    static constexpr Engine::Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, White{1, 1, 1, 1};

    PictureTest() { Engine::Window::Open({.title = "Test"}); }

    void Draw() {
        Frames(1);
        picture_ = Engine::Window::Picture({Width, Height});
    }
    // Red, green and blue from 0 to 255 at a place of the world.
    Engine::Color32 At(float x, float y) const {
        auto column = static_cast<std::size_t>((x / 10.8f + 0.5f) * Width);
        auto row = static_cast<std::size_t>((0.5f - y / 19.2f) * Height);
        const std::byte* pixel = &picture_.bytes[(row * Width + column) * 4];
        return {static_cast<int>(pixel[0]), static_cast<int>(pixel[1]), static_cast<int>(pixel[2])};
    }

    // 1 world unit wide. Its left part, from 0 to 1, is empty.
    static Engine::SpriteRef Square(float empty = 0) {
        std::vector<std::byte> bytes(100 * 100 * 4);
        for (std::size_t i = 0; i < bytes.size(); ++i) {
            if (static_cast<float>(i / 4 % 100) >= empty * 100) bytes[i] = std::byte{255};
        }
        return Engine::MakeSprite(std::make_shared<Engine::Texture>(Engine::Pixels::Own(100, 100, std::move(bytes))));
    }
    static Engine::SpriteRenderer& Show(Engine::Color color, Engine::Vec3 position, Engine::Node* parent = nullptr) {
        Engine::Node* node = Engine::Node::Create("Sprite", parent);
        node->SetLocalPosition(position);
        auto* sprite = node->Add<Engine::SpriteRenderer>();
        sprite->SetSprite(Square());
        sprite->SetColor(color);
        return *sprite;
    }

private:
    Engine::Pixels picture_;
};

// Equal but for what a mix of colours may round.
inline bool IsNear(Engine::Color32 a, Engine::Color32 b) {
    return std::abs(a.r - b.r) < 4 && std::abs(a.g - b.g) < 4 && std::abs(a.b - b.b) < 4;
}
