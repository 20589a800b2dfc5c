#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "content/PackageFolder.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "core/start/GameClasses.h"
#include "device/Phone.h"
#include "engine/app/Application.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Png.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "tools/HeadlessGame.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"

// Plays one effect the way the game does, with data as callers give it, and draws
// moments of it side by side.
namespace {

using namespace Engine;
using namespace View::Effect::Pfx;
using namespace View::Effect::Pfx::PfxData;
using Base::PfxInfo;
using enum PfxType;
using Data::Play::ItemColor;

constexpr int Columns = 6, Rows = 2;
constexpr int Cell = 300;  // pixels
constexpr float Frame = 1.0f / 60;

// What callers say beyond the kind.
struct Sample {
    std::vector<PfxType> kinds;
    void (*fill)(PfxInfo&);
};

template <class T>
T& Data(PfxInfo& info) {
    auto data = Base::PfxDataFactory::Pop<T>();
    info.Data = data;
    return *data;
}

void Fly(PfxInfo& info, float seconds) {
    info.OriginPos = {-2, -2};
    info.TargetPos = {2, 2};
    info.Duration = seconds;
}

const Sample Samples[] = {
    {{GetScorePfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 120; }},
};

void MakeScreen() {
    Files::SetDataDirectory(std::filesystem::temp_directory_path() / "dusk-bubbles-effect");
    Device::StartPhone();
    StartEngine();
    Logic::RegisterGameClasses();
    Window::Open({.title = "Effect"});
    Files::SetPackageDirectory(PackageFolder);
    Resources::Open(Files::InPackage("BuiltIn.pack"));
    Locale::LocaleManager::Create();
    Logic::HeadlessGame::LoadTables();
    Log::D::IsDebug = true;

    Node* canvas = Node::Create("Canvas");
    canvas->MakeRect();
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>();
    Node& services = *Node::Create("Services");
    services.Add<EventSystem>();
    Delay::DelayViewManager::Create(services);
    UI::UIManager::Create(services);
    PfxManager::Create(services);
    PfxManager::Instance()->CreateUi();
}

void AddPicture(const SpriteRef& sprite, Vec3 place, Vec2 size, Color color) {
    Node* node = Node::Create("Picture");
    node->SetLocalPosition(place);
    auto* picture = node->Add<SpriteRenderer>();
    picture->SetSprite(sprite);
    picture->SetDrawSize(size);
    picture->SetColor(color);
}

// A board with a hole in the middle.
void AddBubbles() {
    AddPicture(MakeSprite(std::make_shared<Texture>(Pixels::Own(1, 1, std::vector(4, std::byte{255})))), {0, 0, 60}, {10.8f, 19.2f},
               Color::Bytes(112, 88, 190));
    constexpr const char* Colors[] = {"Red", "Yellow", "Blue", "Green"};
    for (int row = -6; row <= 6; ++row) {
        for (int column = -5; column <= 5; ++column) {
            if (row == 0 && column == 0) continue;
            Vec3 place{static_cast<float>(column) + (row % 2 ? 0.5f : 0.0f), static_cast<float>(row) * 0.866f, 50};
            auto sprite = Resource::ResManager::LoadPlaySprite(std::string("Element") + Colors[static_cast<unsigned>(row * 5 + column * 3) % 4]);
            AddPicture(sprite, place, {}, {1, 1, 1, 0.45f});
        }
    }
}

void ShowEffect(PfxType kind) {
    auto info = Base::PfxInfoFactory::Pop(kind, {}, {.IsPlayEffect = true});
    for (const Sample& sample : Samples) {
        if (std::ranges::find(sample.kinds, kind) != sample.kinds.end()) sample.fill(*info);
    }
    PfxManager::Instance()->ShowEffect(info);
}

// Cuts the middle out of the screen and puts it into its cell.
void Paste(std::vector<std::byte>& strip, int cell, float width) {
    int screenWidth = static_cast<int>(Cell * 10.8f / width);
    Pixels screen = Window::Picture({screenWidth, screenWidth * 16 / 9});
    int left = (screen.width - Cell) / 2, top = (screen.height - Cell) / 2;
    for (int y = 0; y < Cell; ++y) {
        std::size_t to = static_cast<std::size_t>((cell / Columns * Cell + y) * Columns * Cell + cell % Columns * Cell) * 4;
        std::size_t from = static_cast<std::size_t>((top + y) * screen.width + left) * 4;
        std::memcpy(&strip[to], &screen.bytes[from], Cell * 4);
    }
}

void Draw(const std::string& name, const std::string& file, float seconds, float width) {
    PfxType kind = EnumValue<PfxType>(name);
    if (kind == None) throw std::runtime_error("there is no such effect");
    MakeScreen();
    AddBubbles();
    Application::Step(Frame);
    ShowEffect(kind);
    std::vector<std::byte> strip(static_cast<std::size_t>(Columns * Rows * Cell * Cell) * 4);
    float time = 0;
    for (int cell = 0; cell < Columns * Rows; ++cell) {
        for (; time <= seconds * static_cast<float>(cell + 1) / (Columns * Rows); time += Frame) Application::Step(Frame);
        Paste(strip, cell, width);
    }
    WritePng(file, Pixels::Own(Columns * Cell, Rows * Cell, std::move(strip)));
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || count > 5) {
        std::fprintf(stderr, "usage: content/pfx KIND FILE.png [SECONDS [WIDTH]]\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    auto number = [&](int index, float otherwise) { return count > index ? std::strtof(arguments[index], nullptr) : otherwise; };
    try {
        Draw(arguments[1], arguments[2], number(3, 1), number(4, 4));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
    Application::Close();
}
