/*
 * Builds one template from the built-in pack, lets it run for some seconds and writes the last
 * state as a PNG. DrawTemplate starts the engine, registers the game's classes, opens the window
 * and the pack, and only then loads the template. The copy stands before a coloured backdrop,
 * under a canvas if its root is a rect.
 */
#include <cstdio>
#include <cstdlib>

#include "content/PackageFolder.h"
#include "core/start/GameClasses.h"
#include "device/libraries/Libraries.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/draw/Png.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "play/view/PlayViewDefine.h"
#include "ui/framework/label/LangText.h"

// Draws a copy of a template with the game's own renderer: pages on the whole
// screen, everything else in the middle of it.
namespace {

using namespace Engine;

// The texture is a single white pixel, so the colour set on the renderer is the colour seen, and
// the draw size alone decides how much it covers.
void AddDusk() {
    Node* node = Node::Create("Dusk");
    node->SetLocalPosition({0, 0, 50});
    auto* dusk = node->Add<SpriteRenderer>();
    dusk->SetSprite(MakeSprite(std::make_shared<Texture>(Pixels::Own(1, 1, std::vector(4, std::byte{255})))));
    dusk->SetColor(Color::Bytes(120, 96, 196));
    dusk->SetDrawSize({30, 30});
}

Node* MakeCanvas() {
    Node* canvas = Node::Create("Canvas");
    canvas->MakeRect();
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>()->SetMatchesHeight(View::Play::PlayViewDefine::GetViewTablet() == View::Play::ViewTablet::Pad);
    return canvas;
}

void DrawTemplate(const std::string& path, const std::string& file, float seconds, IntPair size) {
    Screen::SetProfile({.width = size.x, .height = size.y});
    StartEngine();
    Device::AddExperiments();  // the loading screen asks which ones the player is in
    Logic::RegisterGameClasses();
    Window::Open({.title = path});
    Files::SetPackageDirectory(PackageFolder);
    Resources::Open(Files::InPackage("BuiltIn.pack"));
    auto original = Resources::Load<Template>(path);
    if (!original) throw std::runtime_error("there is no such template, or it cannot be read");

    AddDusk();
    // A root with a rect needs a canvas as its parent; any other root is made without a parent.
    Node* made = original->Make(original->Root().Rect() ? MakeCanvas() : nullptr);
    for (auto* label : made->AllBelow<UI::Extension::LangText>()) {
        if (label->Text().empty()) label->SetText(label->GetNode().Name());  // the game has not said anything yet
    }
    constexpr float Frame = 1.0f / 60;
    // The test includes the end, so even 0 seconds gives one step before the picture is taken.
    for (float time = 0; time <= seconds; time += Frame) Application::Step(Frame);
    WritePng(file, Window::Picture(size));
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || count > 5) {
        std::fprintf(stderr, "usage: content/template PATH FILE.png [SECONDS [WIDTHxHEIGHT]]\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    try {
        // Text that is no number reads as 0, which still leaves that single step.
        float seconds = count > 3 ? std::strtof(arguments[3], nullptr) : 1;
        IntPair size{1080, 1920};
        // A part that cannot be read keeps its default: "800" alone gives 800 by 1920.
        if (count > 4) std::sscanf(arguments[4], "%dx%d", &size.x, &size.y);
        DrawTemplate(arguments[1], arguments[2], seconds, size);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
    Application::Close();
}
