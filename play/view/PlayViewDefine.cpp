/*
 * Translates rule values into names of sprites and skins and into clip times, and holds measures
 * of the board that views share. Most names come from small tables, with a fallback for values
 * that have no row. The measures are static and set from outside; ChangeData has to come before
 * SetWorldWall, because the walls are reckoned from the current CellRadius.
 */
#include "play/view/PlayViewDefine.h"

#include <bit>
#include <string_view>

#include "core/log/Log.h"
#include "engine/app/Screen.h"
#include "engine/base/Enum.h"
#include "engine/base/Random.h"
#include "play/model/ElementData.h"
#include "play/model/PlayDefine.h"

namespace View::Play {
namespace {

using Data::Level::LevelMode;
using Data::Play::ElementType;
using Data::Play::ItemColor;

constexpr const char* Missing = "hex";
constexpr const char* SmokeImages[] = {"smoke_1", "smoke_2", "smoke_2"};  // the second twice as often

struct ColorNames {
    const char* sprite;
    const char* word;
    int aimFrame;
};
// The row number is the number of the colour's bit: value 4 has bit 2 and gives "ElementBlue".
// Rows can't be moved without changing the enum as well.
constexpr ColorNames Colors[] = {
    {"ElementRed", "red", 1},      {"ElementYellow", "yellow", 5},  {"ElementBlue", "blue", 10},
    {"ElementGreen", "green", 15}, {"ElementIndigo", "indigo", 20}, {"ElementPurple", "purple", 25},
    {"ElementPink", "pink", 30},   {"ElementOrange", "orange", 35},
};
constexpr int OtherAimFrame = 40;  // no colour, or several

// None for no colour and for several.
const ColorNames* FindColor(ItemColor color) {
    auto bits = static_cast<unsigned>(color);
    // Zero and sums such as 6 don't have exactly one bit. The limit of 256 keeps the index within
    // the eight rows.
    return std::has_single_bit(bits) && bits < 256 ? &Colors[std::countr_zero(bits)] : nullptr;
}

struct LevelImages {
    LevelMode mode;
    const char *background, *title, *star, *titleBackground;
};
constexpr LevelImages Levels[] = {
    {LevelMode::Easy, "MainPanelBg", "LevelVictoryTitle", "StarFg1", "MainPanelTitle1"},
    {LevelMode::Hard, "MainPanelHardBg", "LevelVictoryTitle2", "StarFg2", "MainPanelTitle3"},
    {LevelMode::SuperHard, "MainPanelSuperHardBg", "LevelVictoryTitle3", "StarFg3", "MainPanelTitle4"},
};

const LevelImages* FindLevel(LevelMode mode) {
    for (const LevelImages& level : Levels) {
        if (level.mode == mode) return &level;
    }
    return nullptr;
}

// The member pointer picks the column, so one lookup serves three kinds of picture. An unknown
// mode is logged and gives the text "None", not an empty string.
std::string LevelImage(LevelMode mode, const char* LevelImages::*image) {
    if (const LevelImages* level = FindLevel(mode)) return level->*image;
    Log::D::Error("error level mode {0}", Engine::EnumName(mode));
    return "None";
}

template <class Kind>
std::string MissingImage(Kind kind) {
    Log::D::Error("{0} 图片资源缺失", Engine::EnumName(kind));
    return Missing;
}

}  // namespace

void PlayViewDefine::Init(float speed) {
    ViewTablet = GetViewTablet();
    ViewSpeed = speed;
}

// Width over height: 9:16 is 0.5625 and Normal, 9:20 is 0.45 and High, 3:4 is 0.75 and Pad.
ViewTablet PlayViewDefine::GetViewTablet() {
    const Engine::ScreenProfile& screen = Engine::Screen::Profile();
    float ratio = static_cast<float>(screen.width) / static_cast<float>(screen.height);
    if (ratio >= 0.57f) return ViewTablet::Pad;
    return ratio <= 0.545f ? ViewTablet::High : ViewTablet::Normal;
}

void PlayViewDefine::SetWorldWall(float min, float max) {
    LeftWall = min - CellRadius;
    RightWall = max + CellRadius;
}

void PlayViewDefine::ChangeData(float scale) {
    CellRange = scale;
    CellRadius = scale * 0.5f;
}

int PlayViewDefine::GetMoveGridOffset(Play::ViewTablet tablet) {
    if (tablet == Play::ViewTablet::High) return 3;
    if (tablet == Play::ViewTablet::Pad) return 4;
    // Larger bubbles leave fewer rows, one less for each full 0.15 above scale 1: a scale of 1.4
    // gives 2.67, cut to 2, so 2 rows stay.
    return 4 - static_cast<int>((Logic::Play::PlayDefine::RararaScale - 1) / 0.15f);
}

std::string PlayViewDefine::GetColorImg(ItemColor color) {
    // Tested ahead of the table, since FindColor answers null for None as well as for mixes, and
    // None would become "ElementDouble0". A mix of the bits 1 and 4 gives "ElementDouble5".
    if (color == ItemColor::None) return "ElementClone";
    const ColorNames* names = FindColor(color);
    return names ? names->sprite : "ElementDouble" + std::to_string(static_cast<int>(color));
}

std::string PlayViewDefine::GetColorSkin(ItemColor color) {
    if (color == ItemColor::None) return "element_clone";
    const ColorNames* names = FindColor(color);
    return "element_" + (names ? names->word : "double_" + std::to_string(static_cast<int>(color)));
}

// Mixes and None have no skin here; they are logged and shown as red.
std::string PlayViewDefine::GetSkinName(ItemColor color) {
    if (const ColorNames* names = FindColor(color)) return names->word;
    Log::D::Error("GetSkinName error : {0}", static_cast<int>(color));
    return "red";
}

// Turns a frame into seconds at 60 frames each second: green is frame 15, so 0.25.
float PlayViewDefine::GetAimTime(ItemColor color) {
    constexpr float FrameTime = 1 / 60.0f;
    const ColorNames* names = FindColor(color);
    return static_cast<float>(names ? names->aimFrame : OtherAimFrame) * FrameTime;
}

// Three colours go by their own word; the rest, mixes included, become red without a log entry.
std::string PlayViewDefine::GetPainterImg(ItemColor color) {
    switch (color) {
        case ItemColor::Yellow:
        case ItemColor::Blue:
        case ItemColor::Green: return FindColor(color)->word;
        default: return "red";
    }
}

std::string PlayViewDefine::GetItemImg(const Data::Play::Element::ElementData& element) {
    switch (element.GetElementType()) {
        case ElementType::Boom: return "ElementItemBomb";
        case ElementType::HorLine: return "ElementHorLineBall";
        case ElementType::ChainBomb: return "ElementArrow";
        case ElementType::ElfBomb: return "ElementElf";
        default: return Missing;
    }
}

std::string PlayViewDefine::GetSmokeImg() { return SmokeImages[Engine::RandomInt(0, std::size(SmokeImages))]; }

// Goes by the order of the enum: kinds up to Random give an empty name, later ones are logged and
// get "hex". Mucus is tested first, so its picture doesn't depend on that order.
std::string PlayViewDefine::GetBuffImg(BuffType buff) {
    if (buff == BuffType::Mucus) return "BuffMucus";
    return buff <= BuffType::Random ? "" : MissingImage(buff);
}

std::string PlayViewDefine::GetObstacleImg(ObstacleType obstacle) {
    if (obstacle == ObstacleType::Cover) return "ObstacleCover";
    return obstacle <= ObstacleType::Cover2 ? "" : MissingImage(obstacle);
}

std::string PlayViewDefine::GetMonsterImg(MonsterType monster) {
    return monster <= MonsterType::PufferFish ? "" : MissingImage(monster);
}

std::string PlayViewDefine::GetDifficultyBg(LevelMode mode) { return LevelImage(mode, &LevelImages::background); }
std::string PlayViewDefine::GetDifficultyTitle(LevelMode mode) { return LevelImage(mode, &LevelImages::title); }
std::string PlayViewDefine::GetDifficultyStarBg(LevelMode mode) { return LevelImage(mode, &LevelImages::star); }

// Doesn't go through LevelImage, so an unknown mode quietly gets the title of Easy, the first row.
std::string PlayViewDefine::GetTitleBgName(LevelMode mode) {
    const LevelImages* level = FindLevel(mode);
    return level ? level->titleBackground : Levels[0].titleBackground;
}

}  // namespace View::Play
