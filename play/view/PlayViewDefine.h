#pragma once

#include <string>

#include "core/config/TableEnums.h"
#include "engine/base/Math.h"
#include "play/model/PlayTypes.h"

namespace Data::Play::Element {
class ElementData;
}

namespace View::Play {

enum class ViewTablet { Normal, High, Pad };  // ordinary phone, tall narrow screen, wide screen

// The few numbers that everything shown on the board shares, and the names of the
// pictures for what the rules know only as a value.
class PlayViewDefine {
public:
    using BuffType = Data::Play::BuffType;
    using ItemColor = Data::Play::ItemColor;
    using LevelMode = Data::Level::LevelMode;
    using MonsterType = Data::Play::MonsterType;
    using ObstacleType = Data::Play::ObstacleType;

    static constexpr Engine::Vec3 HidePosition{0, 10000, 0};  // where views wait

    static constexpr float LineLift = 0.7f;  // of the lowest row above the resting height, in the world

    static inline float CellRange = 1;  // width of a cell; ChangeData
    static inline float CellRadius = 0.5f;
    static inline float LeftWall = 0, RightWall = 0;  // in the world
    static inline float ViewSpeed = 1;                // view times are divided by it
    static inline Play::ViewTablet ViewTablet = Play::ViewTablet::Normal;

    static void Init(float speed);  // once, when the game starts
    static Play::ViewTablet GetViewTablet();
    static void SetWorldWall(float min, float max);  // the outer edges of the board's cells
    static void ChangeData(float scale);             // every level, with its size of bubbles
    // Rows that stay free above the board when it is scrolled as far as it goes.
    static int GetMoveGridOffset(Play::ViewTablet tablet = ViewTablet);

    // --- sprites of the atlas "Play". Several colours end in the sum of their bits.
    static std::string GetColorImg(ItemColor color);
    static std::string GetItemImg(const Data::Play::Element::ElementData& element);  // a bullet in the launcher
    static std::string GetSmokeImg();                                                // one of them by chance
    // Empty for what has a view of its own.
    static std::string GetBuffImg(BuffType buff);
    static std::string GetObstacleImg(ObstacleType obstacle);
    static std::string GetMonsterImg(MonsterType monster);

    // --- skins of puppets
    static std::string GetColorSkin(ItemColor color);  // of bubbles and mirrors
    static std::string GetSkinName(ItemColor color);   // "red"
    static std::string GetPainterImg(ItemColor color);

    // Seconds into the clips that colour the aim and its arrow.
    static float GetAimTime(ItemColor color);

    // --- pictures of pages by the difficulty of the level
    static std::string GetDifficultyBg(LevelMode mode);
    static std::string GetDifficultyTitle(LevelMode mode);
    static std::string GetDifficultyStarBg(LevelMode mode);
    static std::string GetTitleBgName(LevelMode mode);
};

}  // namespace View::Play
