/*
 * Plays one particle effect in eight fields of the same window and writes the top of that window
 * as a PNG. The eight systems share one run of frames, and what sets them apart is the frame at
 * which each is started. When the run ends they have different ages, the youngest in the upper
 * left field and the oldest in the lower right.
 */
#include <cstdio>
#include <cstdlib>

#include "content/PackageFolder.h"
#include "engine/app/Application.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Png.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Node.h"

// Draws a particle effect with the game's own renderer, at eight moments from its
// start to its last particle, each in a field of 6.7 world units, drawn smaller.
namespace {

using namespace Engine;

constexpr int Columns = 4, Rows = 2;
// A field of 2.7 shows 2.7 / 0.4, so 6.75 units of the shrunken effect.
constexpr float Field = 2.7f, Shrink = 0.4f;
constexpr float Frame = 1.0f / 60;

// The middle of a field, with the columns centred on zero and the rows going down from 9.6: the
// first field lies at -4.05, 8.25.
Vec2 PlaceOf(int column, int row) {
    return {(static_cast<float>(column) + 0.5f - Columns / 2.0f) * Field, 9.6f - (static_cast<float>(row) + 0.5f) * Field};
}

void AddField(Vec2 place, bool isDark) {
    Node* node = Node::Create("Field");
    node->SetLocalPosition({place.x, place.y, 10});
    auto* field = node->Add<SpriteRenderer>();
    // One white pixel, stretched to the field, so that the colour set below appears unchanged.
    field->SetSprite(MakeSprite(std::make_shared<Texture>(Pixels::Own(1, 1, std::vector(4, std::byte{255})))));
    field->SetColor(isDark ? Color::Bytes(96, 72, 176) : Color::Bytes(124, 100, 204));
    field->SetDrawSize({Field, Field});
}

// With a steady rate particles may start until the effect ends. Otherwise the last burst in the
// list counts, which relies on the bursts being in order of time.
float LastStart(const ParticleEffect& effect) {
    if (effect.rate > 0) return effect.seconds;
    return effect.bursts.empty() ? 0 : effect.bursts.back().time;
}

void DrawEffect(const std::string& name, const std::string& file) {
    StartEngine();
    Window::Open({.title = name});
    Resources::Open(std::string(PackageFolder) + "/BuiltIn.pack");
    auto effect = Resources::Load<ParticleEffect>("Particles/" + name);
    if (!effect) throw std::runtime_error("there is no such effect, or it cannot be read");

    std::vector<ParticleSystem*> systems;
    for (int i = 0; i < Columns * Rows; ++i) {
        Vec2 place = PlaceOf(i % Columns, i / Columns);
        AddField(place, (i % Columns + i / Columns) % 2 == 0);
        Node* node = Node::Create("Effect");
        node->SetLocalPosition(place);
        node->SetLocalScale(Shrink);
        systems.push_back(node->Add<ParticleSystem>());
        systems.back()->SetEffect(effect);
    }
    // All are looked at together, so each starts as much earlier as it shall be older.
    const float length = effect->delay + (effect->loop ? effect->seconds : LastStart(*effect) + effect->life.to);
    const int frames = static_cast<int>(length / Frame);
    for (int frame = 0; frame <= frames; ++frame) {
        for (int i = 0; i < Columns * Rows; ++i) {
            // Of 90 frames the first system gets the last 10 and the eighth the last 80. The
            // frames left pass through each whole number down to zero, so each system is started
            // exactly once.
            if (frames - frame == frames * (i + 1) / (Columns * Rows + 1)) systems[static_cast<std::size_t>(i)]->Play();
        }
        Application::Step(Frame);
    }

    constexpr int Width = 1440;
    Pixels picture = Window::Picture({Width, Width * 16 / 9});
    // Four fields across 1440 pixels are 360 each, so two rows take 720 of the 2560 lines.
    // Shortening the height and the view of the bytes cuts off the rest without copying.
    picture.height = Width * Rows / Columns;
    picture.bytes = picture.bytes.first(static_cast<std::size_t>(Width * picture.height) * 4);
    WritePng(file, picture);
    std::printf("%s: %.1f seconds\n", file.c_str(), length);
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: content/effect NAME FILE.png\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    try {
        DrawEffect(arguments[1], arguments[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
    Application::Close();
}
