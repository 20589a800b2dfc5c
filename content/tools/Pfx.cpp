/*
 * Renders one visual effect offscreen and writes eight moments of it as a PNG strip. Draw opens
 * the game screen, sets up a board and calls ShowEffect, which looks the kind up in the Samples
 * table and lets the matching fill functions complete the info. Draw then steps the game frame by
 * frame, and at each moment Paste copies the middle of the screen into one shared buffer. The info
 * must be complete before it goes to PfxManager.
 */
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "content/tools/GameScreen.h"
#include "core/resource/ResManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Png.h"
#include "engine/draw/SpriteRenderer.h"

// Plays one effect the way the game does, with data as callers give it, and draws
// moments of it side by side.
namespace {

using namespace Engine;
using namespace View::Effect::Pfx;
using namespace View::Effect::Pfx::PfxData;
using Base::PfxInfo;
using enum PfxType;
using Data::Play::ItemColor;

// The file is 8 * 240 = 1920 pixels wide and 240 high. A larger Rows gives more moments and a
// taller file.
constexpr int Columns = 8, Rows = 1;
constexpr int Cell = 240;  // pixels
constexpr float Frame = 1.0f / 60;

// What callers say beyond the kind.
struct Sample {
    // A kind may stand in several samples. ShowEffect then runs each fill in table order, and a
    // later one overwrites what an earlier one set.
    std::vector<PfxType> kinds;
    void (*fill)(PfxInfo&);
};

// Takes data of type T from the factory, hangs it on the info and returns a reference to that same
// object, so a fill writes straight into what the effect will get. A second call on one info
// replaces the data of the first.
template <class T>
T& Data(PfxInfo& info) {
    auto data = Base::PfxDataFactory::Pop<T>();
    info.Data = data;
    return *data;
}

void Fly(PfxInfo& info) {
    info.OriginPos = {-2, -1.5f};
    info.TargetPos = {2, 1.5f};
}

const Sample Samples[] = {
    {{ElfFly, RandomBombFlyPfx, RainbowFlyPfx},
     [](PfxInfo& info) {
         info.OriginPos = {-2, -1};
         auto& flight = Data<TargetPfxData>(info);
         flight.Target = {2, 1};
         flight.CircleStrength = 1;
         flight.RotateStrength = 1;
     }},
    {{GameStartStarFlyPfx, MagicRainbowFly, MagicRainbowFlyRed, MagicRainbowFlyYellow, MagicRainbowFlyBlue, MagicRainbowFlyGreen},
     [](PfxInfo& info) {
         Fly(info);
         // Dir is the way from origin to target as Fly sets them: 2 - -2 = 4 across and 1.5 - -1.5
         // = 3 up. Change it along with Fly.
         Data<RandomPosPfxData>(info).Dir = {4, 3};
     }},
    {{LaserItemPfx, ArrowLaserPfx, ChainBombFlyPfx, DirectChainFlyPfx, DirectChainBrokenPfx},
     [](PfxInfo& info) {
         if (info.AssetPath != ChainBombFlyPfx && info.AssetPath != DirectChainBrokenPfx) Fly(info);
         auto& beam = Data<AnglePfxData>(info);
         beam.Z = -53;
         beam.PfxTime = info.Duration;
     }},
    {{OctopusFlyPfx, OctopusBrokenPfx, OctopusFallPfx},
     [](PfxInfo& info) {
         // OctopusFallPfx gets no path here, but it also stands in the long list further down
         // whose fill is Fly, so both fills run and it ends up with a path.
         if (info.AssetPath == OctopusFlyPfx) Fly(info);
         auto& ink = Data<OctopusPfxData>(info);
         ink.Color = ItemColor::Green;
         ink.Z = -53;
         ink.PfxTime = info.Duration;
     }},
    {{BombItemPfx},
     [](PfxInfo& info) {
         Fly(info);
         Data<Base::PfxDataBase>(info).PfxTime = info.Duration;
     }},
    {{PotFlyPfx, BigPotFlyPfx, PacManPfx, FrogFallPfx, SmokeBarFlyPfx, ScholarSheepFlyPfx, RabbitFallPfx, PeacockFlyPfx, PufferFishPfx, DevilFlyPfx,
      RandomPaintFlyPfx, OctopusFallPfx, DirectChainFallPfx, SmokeBarMovePfx, SmokeMovePfx, GetBulletSmallBombPfx, GetBulletChainPfx, GetBulletElfPfx,
      GetBulletLaserPfx, CoinPfx, CoinFlyWithoutAnim, MagicStarsPfx, RabbitBulletFly},
     Fly},
    {{BlackHolePfx},
     [](PfxInfo& info) {
         auto& prey = Data<BlackHolePfxData>(info);
         prey.ColorPath = "ElementRed";
         prey.Vec3 = {-1.5f, 1};
     }},
    {{OverRararaPfx},
     [](PfxInfo& info) {
         Fly(info);
         Data<MsgPfxData>(info).Msg = "ElementBlue";
     }},
    {{GameStartBrushPfx}, [](PfxInfo& info) { Data<GameStartBrushPfxData>(info).PfxColor = ItemColor::Blue; }},
    {{PuzzleJumpPfx, GetPuzzlePfx},
     [](PfxInfo& info) {
         if (info.AssetPath == GetPuzzlePfx) Fly(info);
         auto& piece = Data<PuzzlePfxData>(info);
         piece.IsPlayAnim = true;
         piece.PuzzleType = Data::Play::PuzzleType::Jigsaw;
     }},
    {{GetScorePfx, LastMoveWarningPfx, LastMoveAlarmingPfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 5; }},
    {{MagicGiftPfx, WordErrorPfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 3; }},
    {{FeedPetFoodPfx},
     [](PfxInfo& info) {
         Fly(info);
         Data<IntPfxData>(info).value = 4;
     }},
    {{NoInternetPfx, CommonToastPfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 548; }},
    {{MinerGetScorePfx},
     [](PfxInfo& info) {
         auto& score = Data<ScorePfxData>(info);
         score.Score = 5;
         score.FontColor = {1, 0.882353f, 0, 1};
         score.OutlineColor = {0.670588f, 0.34902f, 0.098039f, 1};
     }},
    {{GoalPfx},
     [](PfxInfo& info) {
         info.IgnoreScale = true;
         Data<GoalPfxData>(info).Text = "4";
     }},
    {{NewElementPfx},
     [](PfxInfo& info) {
         auto& element = Data<NewElementPfxData>(info);
         element.ElementIcon = "HintFrog";
         element.ElementNameKey = "77";
     }},
    {{GameAddMovePfx},
     [](PfxInfo& info) {
         auto& moves = Data<GameAddMovePfxData>(info);
         moves.AddMoveNum = 9;
         moves.IsPlayParc = true;
     }},
    {{GetPropsPfx},
     [](PfxInfo& info) {
         auto& reward = Data<SimpleRewardPfxData>(info);
         reward.RewardId = 3;
         reward.RewardNum = 3;
     }},
    {{MessagePfx}, [](PfxInfo& info) { Data<MsgPfxData>(info).Msg = "Tap to use the Rainbow bomb"; }},
    {{TipPfx}, [](PfxInfo& info) { Data<MsgPfxData>(info).Msg = "548"; }},
    {{GetStarPfx}, [](PfxInfo& info) { Data<GetStarPfxData>(info).endPos = {-2, 2}; }},
    {{RabbitBullet},
     [](PfxInfo& info) {
         auto& icon = Data<ChangeSpritePfxData>(info);
         icon.AtlasPath = "Atlas/CommonUI";
         icon.SpriteName = "IconBulletElf";
     }},
    {{GuideFingerPress}, [](PfxInfo& info) { Data<GuideFingerPfxData>(info).ScaleX = 1.2f; }},
};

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
            // Odd rows are shifted by half a unit and rows lie 0.866 apart, about half the root of
            // 3, so touching neighbors are one unit apart in every direction. For row -1 the
            // remainder is -1, which counts as true as well.
            Vec3 place{static_cast<float>(column) + (row % 2 ? 0.5f : 0.0f), static_cast<float>(row) * 0.866f, 50};
            // The cast keeps the index within 0 to 3 when the sum is negative: row -1, column 0
            // gives -5, which wraps to 4294967291 and leaves 3, Green. A signed remainder would be
            // -1.
            auto sprite = Resource::ResManager::LoadPlaySprite(std::string("Element") + Colors[static_cast<unsigned>(row * 5 + column * 3) % 4]);
            AddPicture(sprite, place, {}, {1, 1, 1, 0.3f});
        }
    }
}

void ShowEffect(PfxType kind, float seconds) {
    // The duration goes in first because several fills copy info.Duration into their data. A kind
    // that no sample lists is shown with just what is set here.
    auto info = Base::PfxInfoFactory::Pop(kind, {}, {.Duration = seconds, .IsPlayEffect = true});
    for (const Sample& sample : Samples) {
        if (std::ranges::find(sample.kinds, kind) != sample.kinds.end()) sample.fill(*info);
    }
    PfxManager::Instance()->ShowEffect(info);
}

// Cuts the middle out of the screen and puts it into its cell.
void Paste(std::vector<std::byte>& strip, int cell, float width) {
    // The screen is made so large that width units fill one cell: for width 4, 240 * 10.8 / 4 =
    // 648 pixels across and 1152 down. The cut then begins 204 from the left and 456 from the top.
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
    OpenGameScreen("Effect");
    AddBubbles();
    Application::Step(Frame);
    ShowEffect(kind, seconds);
    std::vector<std::byte> strip(static_cast<std::size_t>(Columns * Rows * Cell * Cell) * 4);
    float time = 0;
    for (int cell = 0; cell < Columns * Rows; ++cell) {
        // The clock runs on from cell to cell, so each pass adds only the frames since the last
        // picture. With 1 second the first moment is due at 0.125, and the frames from 0 to 7/60
        // make 8 steps before it.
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
    // This has to come before Draw, because SDL reads the variable when its video starts. The
    // offscreen driver needs no display.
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
