/*
 * Lays out one skeleton many times in a single scene and writes that one frame as a PNG.
 * DrawPuppet loads the skeleton, works out one scale for all cells and places a separate player
 * for each skin and each moment, with a line of text above each group. It counts the rows as it
 * goes: the count tells where the next group belongs and, at the end, where the picture is cut
 * off.
 */
#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "content/PackageFolder.h"
#include "engine/app/Application.h"
#include "engine/app/Window.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Png.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animated.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "engine/ui/UiRect.h"

// Draws a puppet with the game's own renderer: its skins in the first row, then
// every animation as a row of moments.
namespace {

using namespace Engine;

constexpr int Columns = 9;
constexpr float CellWidth = 10.8f / Columns;
constexpr float LabelHeight = 0.2f;
constexpr float Top = Camera::Height / 2;

float RowHeight() { return CellWidth + LabelHeight; }

void AddDusk() {
    Node* node = Node::Create("Dusk");
    node->SetLocalPosition({0, 0, 10});
    auto* dusk = node->Add<SpriteRenderer>();
    dusk->SetSprite(MakeSprite(std::make_shared<Texture>(Pixels::Own(1, 1, std::vector(4, std::byte{255})))));
    dusk->SetColor(Color::Bytes(120, 96, 196));
    dusk->SetDrawSize({10.8f, Camera::Height});
}

void AddLabel(int row, const std::string& text) {
    Node* node = Node::Create("Label");
    // At the scale of 0.01 below, 1060 by 20 becomes 10.6 by 0.2 units, which is just LabelHeight.
    node->MakeRect().SetSize({1060, 20});
    node->SetLocalScale(0.01f);
    node->SetPosition({0, Top - RowHeight() * static_cast<float>(row) - LabelHeight / 2});
    auto* label = node->Add<Label>();
    label->SetFont(Resources::Load<Font>("Font/Text"));
    label->SetFontSize(16);
    label->SetText(text);
}

SkeletonPlayer& AddPuppet(const std::shared_ptr<Skeleton>& skeleton, int row, int column, float scale) {
    Node* node = Node::Create("Puppet");
    node->SetLocalScale(scale);
    node->SetPosition({-5.4f + CellWidth * (static_cast<float>(column) + 0.5f),
                       Top - RowHeight() * static_cast<float>(row) - LabelHeight - CellWidth / 2});
    auto* player = node->Add<SkeletonPlayer>();
    player->SetSkeleton(skeleton);
    return *player;
}

// The largest picture fills the cell up to a margin for jumps.
float FittingScale(const Skeleton& skeleton) {
    // Starting at 1 keeps the division below valid when the first skin has no pictures.
    float largest = 1;
    for (const SpriteRef& picture : skeleton.Skins()[0].pictures) {
        if (picture) largest = std::max({largest, picture->size.x, picture->size.y});
    }
    // Takes 100 picture units to one world unit and leaves a tenth free: a largest side of 216
    // gives 120 / 216 * 0.9 = 0.5. Sides of 90 or less stop at 1.2.
    return std::min(1.2f, CellWidth * 100 / largest * 0.9f);
}

int AddSkins(const std::shared_ptr<Skeleton>& skeleton, float scale) {
    const auto& skins = skeleton->Skins();
    std::string names = "at rest:";
    for (std::size_t i = 0; i < skins.size(); ++i) {
        // Only the first nine skins have a place in the row, but the label names them all.
        if (i < Columns) AddPuppet(skeleton, 0, static_cast<int>(i), scale).SetSkin(skins[i].name);
        names += " " + skins[i].name;
    }
    AddLabel(0, names);
    return 1;
}

void DrawPuppet(const std::string& name, const std::string& file, const std::string& only, const std::string& skin) {
    Window::Open({.title = name});
    Resources::Open(std::string(PackageFolder) + "/BuiltIn.pack");
    auto skeleton = Resources::Load<Skeleton>("Motion/" + name);
    if (!skeleton) throw std::runtime_error("there is no such puppet, or it cannot be read");

    Node::Create("Camera")->Add<Camera>();
    AddDusk();
    float scale = FittingScale(*skeleton);
    int rows = AddSkins(skeleton, scale);
    for (const Skeleton::Animation& animation : skeleton->Animations()) {
        if (!only.empty() && animation.name != only) continue;
        // An animation asked for by name gets 72 moments in 8 rows instead of 9 in one.
        int moments = only.empty() ? Columns : Columns * 8;
        AddLabel(rows, fmt::format("{}  {:.2f} s", animation.name, animation.length));
        for (int i = 0; i < moments; ++i) {
            SkeletonPlayer& player = AddPuppet(skeleton, rows + i / Columns, i % Columns, scale);
            player.SetSkin(skin);
            // Dividing by moments - 1 puts the first picture at the start and the last at the very
            // end: 9 moments of 1.6 s lie 0.2 s apart.
            player.Play(0, animation.name).SetTime(animation.length * static_cast<float>(i) / static_cast<float>(moments - 1));
            player.SetTimeScale(0);
        }
        rows += (moments + Columns - 1) / Columns;
    }
    // The poses are all set by now, so the step takes no time and does not move them on.
    Application::Step(0);

    constexpr int Width = 1440;
    Pixels picture = Window::Picture({Width, Width * 16 / 9});
    // Keeps only the rows in use: two are 2.8 units high, which makes 2.8 / 10.8 * 1440 = 373
    // pixels. The bytes are shortened to match, and rows below the screen's lower edge are not in
    // the file.
    picture.height = std::min(picture.height, static_cast<int>(RowHeight() * static_cast<float>(rows) / 10.8f * Width));
    picture.bytes = picture.bytes.first(static_cast<std::size_t>(Width * picture.height) * 4);
    WritePng(file, picture);
    std::printf("%s: %d rows\n", file.c_str(), rows);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "usage: content/puppet NAME FILE.png [ANIMATION [SKIN]]\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    try {
        DrawPuppet(arguments[1], arguments[2], count > 3 ? arguments[3] : "", count > 4 ? arguments[4] : "");
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
    Application::Close();
}
