/*
 * Turns a kind or a colour into fixed data, with tables and switches that do not change while the
 * game runs. A path comes from the enumerator's own name unless the table of exceptions holds
 * another one. Both maps of counts are filled once, at program start, from a single list of rows.
 * The colour functions differ in how they treat a colour they do not list: two answer None, while
 * the tint falls back to red's. So a new kind needs a row here only if its template has another
 * name or it wants counts of its own.
 */
#include "ui/effects/PfxDefine.h"

namespace View::Effect::Pfx {
namespace {

using enum PfxType;

// Templates that are not called like their effect.
const std::unordered_map<PfxType, const char*> OtherNames{
    // clang-format off
    {RainbowFlyPfx, "RainbowFly"}, {ElfActive, "ElfActivePfx"}, {ElfFly, "ElfFlyPfx"},
    {SmallBombPfx, "SmallBombBoomPfx"}, {FeedPetFoodPfx, "FeedPetFood"}, {MinerBombPfx, "MineBombBlock"},
    {GameStartBrushPfx, "BrushAppear"}, {GameStartStarBoomPfx, "StarAppear"}, {GameStartStarFlyPfx, "StarTrails"},
    {GameStartStarArrivePfx, "StarTrailBomb"}, {DcCoinStay, "DailyChallengeCoinFlyPfx1"},
    {DcCoinExhibit, "DailyChallengeCoinFlyPfx2"}, {DcCoinStamp, "DailyChallengeCoinFlyPfx3"},
    {PacManBrokenPfx, "PacManBoomPfx"}, {RandomPaintFlyPfx, "RandomPaintPfx"},
    {CommonCollectionPfx, "CommonUIPfx/CommonCollectionPfx"}, {WordSingleBox, "WordSingleBoxPfx"},
    {WordErrorPfx, "GetWrongWord"}, {FavoriteItemPfx, "JigsawPfx/FavoriteItemPfx"},
    // clang-format on
    {JigsawCollectAllPfx, "JigsawPfx/JigsawCollectAllPfx"},
    {JigsawCollectSinglePfx, "JigsawPfx/JigsawCollectSinglePfx"},
    {JigsawItemDuplicate, "JigsawPfx/JigsawItemDuplicate"},
    {JigsawItemNew, "JigsawPfx/JigsawItemNew"},
    {JigsawItemFly, "JigsawPfx/JigsawItemFly"},
    {MagicRainbowFly, "MagicGiftPfx/MagicRainbowFly"},
    {MagicRainbowFlyRed, "MagicGiftPfx/MagicRainbowFlyRed"},
    {MagicRainbowFlyBlue, "MagicGiftPfx/MagicRainbowFlyBlue"},
    {MagicRainbowFlyYellow, "MagicGiftPfx/MagicRainbowFlyYellow"},
    {MagicRainbowFlyGreen, "MagicGiftPfx/MagicRainbowFlyGreen"},
    // clang-format off
    {MagicStarsEffectPfx, "MagicGiftPfx/MagicStarsEffectPfx"}, {MagicStarsPfx, "MagicGiftPfx/MagicStarsPfx"},
    {RainbowElfCapPfx, "MagicGiftPfx/RainbowElfCapPfx"}, {MagicGiftPfx, "MagicGiftPfx/MagicGiftPfx"},
    {FlowerLevelUp, "FortuneFlowerPfx/FlowerLevelUp"}, {GuideFlowerPress, "GuideFlowerPressItem"},
    {AirBrokenPfx, "FortuneFlowerPfx/AirBrokenPfx"}, {CollectCoinPfx, "FortuneFlowerPfx/CollectCoinPfx"},
    {BlackMaskPfx, "JigsawPfx/UniversalMask"}, {WeeklyRefreshPfx, "WeeklyContest/WeeklyRenovatePfx"},
    {WeeklyTopEffect, "WeeklyContest/RankingListPfx"}, {SimpleGetAwardPfx, "WeeklyContest/GetAwardPfx"},
    {MainGameSparvalePfx, "Sparvale/MainGameSparvalePfx"}, {GameFireworksPfx, "Sparvale/GameFireworksPfx"},
    {GameRibbonPfx, "Sparvale/GameRibbonPfx"}, {NoInternetPfx, "NoInternet/NoInternetPfx"},
    {PeacockFlyPfx, "Element/Peacock/PeacockFlyPfx"}, {PeacockDyePfx, "Element/Peacock/PeacockDyePfx"},
    {RabbitFireworkPfx, "Element/Rabbit/RabbitFireworks"}, {RabbitBullet, "Element/Rabbit/RabbitBullet"},
    {RabbitBulletFly, "Element/Rabbit/RabbitBulletFly"}, {RabbitBulletEndPfx, "Element/Rabbit/RabbitBulletEndPfx"},
    {CommonToastPfx, "CommonUIPfx/CommonToastPfx"}, {WeeklyContestItemPfx, "WeeklyContest/WeeklyContestItemPfx"},
    // clang-format on
};

// One row feeds both maps, so a kind has an entry in both or in neither. A zero is stored like
// other numbers: a lookup finds it, which is not the same as finding no entry.
struct Kept {
    PfxType kind;
    int usually, beforeAd;
};

// The two numbers of a row are independent, and the second need not be lower: MatchRed has 32 and
// 0, GetScorePfx 32 twice, CoinArrivePfx 8 and 12. If a kind had two rows, the later one would
// win, since the map is filled by assignment.
constexpr Kept KeptCounts[] = {
    {MatchRed, 32, 0},         {MatchYellow, 32, 0},        {MatchBlue, 32, 0},
    {MatchGreen, 32, 0},       {GetScorePfx, 32, 32},       {CoverBrokenPfx, 32, 0},
    {CloneColorPfx, 16, 0},    {RararaBoomPfx, 16, 0},      {BombBoomPfx, 16, 1},
    {FallEndPfx, 32, 32},      {OverRararaPfx, 32, 32},     {CloudBrokenPfx, 32, 8},
    {RainbowFlyPfx, 32, 32},   {ElfActive, 8, 8},           {ElfFly, 8, 8},
    {ElfBombBrokenPfx, 32, 4}, {ChainBombBrokenPfx, 16, 4}, {ChainBombFlyPfx, 16, 4},
    {CoinPfx, 16, 0},          {CoinArrivePfx, 8, 12},      {SmokeBrokenPfx, 32, 32},
    {CoinBrokenPfx, 32, 0},    {PotBrokenPfx, 4, 8},        {PotBrokenFeatherPfx, 4, 8},
    {PotFlyPfx, 4, 8},         {GhostFlyPfx, 8, 12},        {ItemArrivePfx, 8, 12},
    {IceBrokenPfx, 16, 16},    {DevilFlyPfx, 4, 8},         {HexPaintBoomPfx, 4, 8},
    {RandomPaintFlyPfx, 4, 8}, {PacManEatsBallPfx, 4, 8},   {PotLightPfx, 4, 8},
    {SmokeBarShakePfx, 4, 8},
};

// The pointer to member picks the column, so one loop serves both maps. For BombBoomPfx,
// &Kept::usually stores 16 and &Kept::beforeAd stores 1.
PfxDefine::Counts CountsOf(int Kept::*column) {
    PfxDefine::Counts counts;
    for (const Kept& kept : KeptCounts) counts[static_cast<int>(kept.kind)] = kept.*column;
    return counts;
}

}  // namespace

using Data::Play::ItemColor;

// Filled when the program starts. The rows are constexpr and therefore ready by then, but the
// initializer of a static in another source file must not read these maps, as it may run before
// them.
const PfxDefine::Counts PfxDefine::PfxCacheCount = CountsOf(&Kept::usually);
const PfxDefine::Counts PfxDefine::PfxCacheCountBeforeAd = CountsOf(&Kept::beforeAd);

std::string PfxDefine::PfxPath(PfxType kind) {
    // The comparison goes by the order of the enumerators: a kind placed at or before Normal gets
    // no path, whatever its name. The two booster kinds lie outside that range and are named one
    // by one.
    if (kind <= Normal || kind == GetBoosterElfPfx || kind == GetBoosterBrushPfx) return {};
    auto other = OtherNames.find(kind);
    // RainbowFlyPfx is in the table and gives Prefab/View/Pfx/RainbowFly; BombBoomPfx is not and
    // gives Prefab/View/Pfx/BombBoomPfx. Renaming an enumerator without a row therefore changes
    // where its template is looked for.
    return "Prefab/View/Pfx/" + std::string(other == OtherNames.end() ? Engine::EnumName(kind) : other->second);
}

// A caller must be ready for None, which comes back for every value outside the eight cases.
PfxType PfxDefine::GetPfxByColor(ItemColor color) {
    switch (color) {
        case ItemColor::Red: return PfxType::MatchRed;
        case ItemColor::Yellow: return PfxType::MatchYellow;
        case ItemColor::Blue: return PfxType::MatchBlue;
        case ItemColor::Green: return PfxType::MatchGreen;
        case ItemColor::Indigo: return PfxType::MatchIndigo;
        case ItemColor::Purple: return PfxType::MatchPurple;
        case ItemColor::Pink: return PfxType::MatchPink;
        case ItemColor::Orange: return PfxType::MatchOrange;
        default: return PfxType::None;
    }
}

// Red has no case of its own: it shares the default with values that are no colour of a bubble, so
// the caller gets a visible tint whatever it passes.
Engine::Color PfxDefine::GetTint(ItemColor color) {
    switch (color) {
        case ItemColor::Yellow: return Engine::Color::Bytes(255, 198, 31);
        case ItemColor::Blue: return Engine::Color::Bytes(42, 163, 247);
        case ItemColor::Green: return Engine::Color::Bytes(69, 194, 75);
        case ItemColor::Indigo: return Engine::Color::Bytes(76, 88, 224);
        case ItemColor::Purple: return Engine::Color::Bytes(169, 79, 234);
        case ItemColor::Pink: return Engine::Color::Bytes(255, 132, 195);
        case ItemColor::Orange: return Engine::Color::Bytes(255, 132, 32);
        default: return Engine::Color::Bytes(245, 56, 79);
    }
}

// A colour can have a burst above and still none here: Indigo gives MatchIndigo there and None in
// this switch.
PfxType PfxDefine::GetRainbowPfxByColor(ItemColor color) {
    switch (color) {
        case ItemColor::Red: return PfxType::RainbowMatchRed;
        case ItemColor::Yellow: return PfxType::RainbowMatchYellow;
        case ItemColor::Blue: return PfxType::RainbowMatchBlue;
        case ItemColor::Green: return PfxType::RainbowMatchGreen;
        default: return PfxType::None;
    }
}

}  // namespace View::Effect::Pfx
