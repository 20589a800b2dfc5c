/*
 * Compares two ways to draw the same 5000 moving sprites: through nodes and the engine's draw
 * list, and by writing the vertices directly. Both take places and angles from the same functions
 * of index and frame and end in the same painter, so the ratio shows what the engine adds. A
 * result of 2 means that the engine takes twice as long.
 */
#include <epoxy/gl.h>

#include <cmath>
#include <vector>

#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/app/Window.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Node.h"

using namespace Engine;

namespace {

constexpr int Count = 5000;
constexpr float Size = 0.3f;
constexpr Rect Screen{0, 0, 540, 960};

Vec2 PlaceOf(int i, int frame) {
    float time = static_cast<float>(frame) * 0.02f + static_cast<float>(i);
    return {std::sin(time) * 5, std::sin(time * 0.7f) * 9};
}
// In degrees: sprite 100 at frame 10 gives 730 % 360 = 10.
float AngleOf(int i, int frame) { return static_cast<float>((i * 7 + frame * 3) % 360); }

SpriteRef Dot() {
    std::vector<std::byte> bytes(16 * 16 * 4, std::byte{255});
    return MakeSprite(std::make_shared<Texture>(Engine::Pixels::Own(16, 16, std::move(bytes))));
}

// Each sprite hangs below five parents.
std::vector<Node*> MakeNodes(const SpriteRef& dot) {
    std::vector<Node*> nodes;
    Node* parent = nullptr;
    for (int i = 0; i < Count; ++i) {
        // Fifty sprites share one chain of five parents, so 5000 sprites hang below 100 chains.
        if (i % 50 == 0) {
            parent = nullptr;
            for (int level = 0; level < 5; ++level) parent = Node::Create("Parent", parent);
        }
        Node* node = Node::Create("Sprite", parent);
        auto* sprite = node->Add<SpriteRenderer>();
        sprite->SetSprite(dot);
        sprite->SetDrawSize({Size, Size});
        nodes.push_back(node);
    }
    return nodes;
}

void FillByHand(DrawFrame& frame, const TextureRef& texture, int time) {
    frame.Clear();
    for (int i = 0; i < Count; ++i) {
        Vec2 middle = PlaceOf(i, time);
        // Degrees to radians, pi / 180.
        float radians = AngleOf(i, time) * 0.0174532925f;
        // (x, y) is half the turned width and (-y, x) half the turned height; each corner adds or
        // subtracts both. At angle 0 they are (0.15, 0) and (0, 0.15), so the first corner lies
        // 0.15 left and 0.15 down.
        float x = std::cos(radians) * Size / 2, y = std::sin(radians) * Size / 2;
        auto first = static_cast<std::uint32_t>(frame.vertices.size());
        frame.vertices.push_back({.position = {middle.x - x + y, middle.y - y - x}, .uv = {0, 1}, .color = {}});
        frame.vertices.push_back({.position = {middle.x - x - y, middle.y - y + x}, .uv = {0, 0}, .color = {}});
        frame.vertices.push_back({.position = {middle.x + x - y, middle.y + y + x}, .uv = {1, 0}, .color = {}});
        frame.vertices.push_back({.position = {middle.x + x + y, middle.y + y - x}, .uv = {1, 1}, .color = {}});
        // Two triangles that share the diagonal from corner 0 to corner 2.
        for (std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) frame.indices.push_back(first + corner);
    }
    DrawBatch batch;
    batch.texture = texture;
    batch.indexCount = Count * 6;
    frame.batches.push_back(batch);
}

}  // namespace

double Bench::SpritesRatio() {
    Window::Open({.title = "Sprites"});
    SpriteRef dot = Dot();
    std::vector<Node*> nodes = MakeNodes(dot);
    Painter painter;
    DrawFrame engineFrame, handFrame;
    int time = 0;
    auto show = [&painter](const DrawFrame& frame) {
        painter.Paint(frame, Camera::View(), Screen);
        // Waits until the drawing is done; otherwise the clock could stop while commands are still
        // queued.
        glFinish();
    };
    auto byEngine = [&] {
        for (int i = 0; i < Count; ++i) {
            nodes[i]->SetLocalPosition(PlaceOf(i, time));
            nodes[i]->SetLocalAngles({0, 0, AngleOf(i, time)});
        }
        DrawList::Get().Build(Camera::View(), engineFrame);
        show(engineFrame);
    };
    auto byHand = [&] {
        FillByHand(handFrame, dot->texture, time);
        show(handFrame);
    };
    std::vector<double> ratios;
    // Both ways draw the same moment right after each other, so a slow spell of the machine tends
    // to touch both. The time moves on only after the pair.
    for (int i = 0; i < 200; ++i, ++time) ratios.push_back(MiddleMs(1, byEngine) / MiddleMs(1, byHand));
    // Puts in place just the element at index 100, which is all that the median needs.
    std::nth_element(ratios.begin(), ratios.begin() + 100, ratios.end());
    Application::Close();
    return ratios[100];
}
