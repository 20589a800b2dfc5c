/*
 * Sets up a silent, offscreen game screen and takes pictures of it as time is stepped forward.
 * Game time moves here only through Wait, which Film calls between its pictures. Picture renders
 * the screen at the scale the wanted width needs and cuts a square tile from it. Things are added
 * as nodes in front of a coloured backdrop made by the constructor.
 */
#include "content/tools/sheet/Stage.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "content/tools/GameScreen.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreRoot.h"
#include "engine/app/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/SoundDevice.h"
#include "progress/currency/CurrencyDataManager.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/label/LangText.h"

using namespace Engine;

namespace {

constexpr int TileSide = 240;  // pixels
constexpr float Frame = 1.0f / 60;

Node& AddPicture(const SpriteRef& sprite, Vec3 place, Vec2 size = {}, Color color = {}) {
    Node* node = Node::Create("Picture");
    node->SetLocalPosition(place);
    auto* picture = node->Add<SpriteRenderer>();
    picture->SetSprite(sprite);
    picture->SetDrawSize(size);
    picture->SetColor(color);
    return *node;
}

// The square is pushed back inside the screen near an edge: a middle at x = 50 would start at -70
// and starts at 0 instead. The screen must measure at least TileSide both ways, or the limits of
// the clamp would cross.
Pixels CutTile(const Pixels& screen, Vec2 middle) {
    int left = std::clamp(static_cast<int>(middle.x) - TileSide / 2, 0, screen.width - TileSide);
    int top = std::clamp(static_cast<int>(middle.y) - TileSide / 2, 0, screen.height - TileSide);
    std::vector<std::byte> tile;
    for (int y = top; y < top + TileSide; ++y) {
        // A pixel takes four bytes, so offset and length are both multiplied by 4.
        auto row = screen.bytes.subspan(static_cast<std::size_t>(y * screen.width + left) * 4, TileSide * 4);
        tile.insert(tile.end(), row.begin(), row.end());
    }
    return Pixels::Own(TileSide, TileSide, std::move(tile));
}

}  // namespace

// The video driver, the silent sound device and the screen profile are set before the game screen
// opens. The services node it returns is kept for ShowHome.
Stage::Stage(IntPair screen) : screen_(screen) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    SoundDevice::BeSilent();
    Screen::SetProfile({screen.x, screen.y, {0, 0, static_cast<float>(screen.x), static_cast<float>(screen.y)}});
    services_ = &OpenGameScreen("Sheet");
    auto white = std::make_shared<Texture>(Pixels::Own(1, 1, std::vector(4, std::byte{255})));
    AddPicture(MakeSprite(white), {0, 0, 60}, {30, 30}, Color::Bytes(116, 92, 194));
    Wait(Frame);
}

Node& Stage::Show(const std::string& templatePath) {
    auto original = Load<Template>(templatePath);
    Node& made = *original->Make(original->Root().Rect() ? &UI::UIManager::Instance()->UICanvas()->GetNode() : nullptr);
    for (auto* label : made.AllBelow<UI::Extension::LangText>()) {
        if (label->Text().empty()) label->SetText(label->GetNode().Name());  // the game has not said anything yet
    }
    return made;
}

void Stage::ShowBubbles() {
    constexpr const char* Bubbles[] = {"ElementRed", "ElementYellow", "ElementBlue", "ElementGreen"};
    // Odd rows are shifted by half a unit and rows lie 0.866 apart, so neighbours in adjoining
    // rows are one unit apart too: 0.5² + 0.866² is about 1.
    for (int row = -6; row <= 6; ++row) {
        for (int column = -5; column <= 5; ++column) {
            if (row == 0 && column == 0) continue;
            Vec3 place{static_cast<float>(column) + (row % 2 ? 0.5f : 0.0f), static_cast<float>(row) * 0.866f, 50};
            // The sum can be negative, and the cast keeps the index in range: -5 wraps to
            // 4294967291, which leaves 3 when divided by 4.
            const char* bubble = Bubbles[static_cast<unsigned>(row * 5 + column * 3) % std::size(Bubbles)];
            AddPicture(Resource::ResManager::LoadPlaySprite(bubble), place, {}, {1, 1, 1, 0.3f});
        }
    }
}

void Stage::ShowHome() {
    using namespace Logic::FlyPfx;
    ::Sound::SoundManager::Create(*services_);
    Logic::VibrateManager::Create();
    Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
    Data::Currency::CurrencyDataManager::Create();  // coins that land are counted
    // The manager must be created before the two places can be added to its instance.
    FlyPfxManager::Create();
    auto add = [](FlyPos target, const char* sprite, Vec3 place) {
        Node& picture = AddPicture(Resource::ResManager::GetSpriteFromPool("Atlas/CommonUI", sprite, false), place);
        FlyPfxManager::Instance()->AddTransform(target, FlyPage::GameLevel, picture);
    };
    add(FlyPos::Coin, "IconCoin", {2.3f, 8.8f, 50});
    add(FlyPos::Item, "RoundGreen", {0, -6.5f, 50});
}

void Stage::Wait(float seconds) {
    int frames = std::max(1, static_cast<int>(std::ceil(seconds / Frame)));
    for (int i = 0; i < frames; ++i) Application::Step(seconds / static_cast<float>(frames));
}

Pixels Stage::Picture(float width, Vec2 middle) const {
    // The wanted width is to cover 240 pixels: 4 units give 60 pixels each, so the whole screen is
    // rendered 648 wide before the cut. A width beyond the screen counts as the screen's own.
    float pixelsPerUnit = TileSide / std::min(width, Width);
    IntPair size{static_cast<int>(std::lround(Width * pixelsPerUnit)),
                 static_cast<int>(std::lround(Camera::Height * pixelsPerUnit))};
    Pixels screen = Window::Picture(size);
    if (width > Width) return screen;
    // The middle is measured from the centre of the screen with y upwards, while pixel rows run
    // downwards, so y is subtracted.
    return CutTile(screen, Vec2{Width / 2 + middle.x, Camera::Height / 2 - middle.y} * pixelsPerUnit);
}

Pixels Stage::WholePicture() const { return Window::Picture(screen_); }

// Half a step early, so that the first picture shows the start and the last is not of the empty end.
void Stage::Film(ContactSheet& sheet, float seconds, float width, Vec2 middle) {
    // Over 4 s a step is 0.5 s, and the pictures show 0.25 s, 0.75 s and so on up to 3.75 s.
    float step = seconds / Moments;
    for (int i = 0; i < Moments; ++i) {
        Wait(i == 0 ? step / 2 : step);
        sheet.Add(Picture(width, middle), fmt::format("{:.2f} s", step * (static_cast<float>(i) + 0.5f)));
    }
}
