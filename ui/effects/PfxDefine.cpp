#include "ui/effects/PfxDefine.h"

namespace View::Effect::Pfx {
namespace {

using enum PfxType;

// Templates that are not called like their effect.
const std::unordered_map<PfxType, const char*> OtherNames{
    {RainbowFlyPfx, "RainbowFly"}, {ElfActive, "ElfActivePfx"}, {ElfFly, "ElfFlyPfx"},
    {SmallBombPfx, "SmallBombBoomPfx"}, {FeedPetFoodPfx, "FeedPetFood"}, {MinerBombPfx, "MineBombBlock"},
    {GameStartBrushPfx, "BrushAppear"}, {GameStartStarBoomPfx, "StarAppear"}, {GameStartStarFlyPfx, "StarTrails"},
    {GameStartStarArrivePfx, "StarTrailBomb"}, {DcCoinStay, "DailyChallengeCoinFlyPfx1"},
    {DcCoinExhibit, "DailyChallengeCoinFlyPfx2"}, {DcCoinStamp, "DailyChallengeCoinFlyPfx3"},
    {PacManBrokenPfx, "PacManBoomPfx"}, {RandomPaintFlyPfx, "RandomPaintPfx"},
    {CommonCollectionPfx, "CommonUIPfx/CommonCollectionPfx"}, {WordSingleBox, "WordSingleBoxPfx"},
    {WordErrorPfx, "GetWrongWord"}, {FavoriteItemPfx, "JigsawPfx/FavoriteItemPfx"},
    {JigsawCollectAllPfx, "JigsawPfx/JigsawCollectAllPfx"},
    {JigsawCollectSinglePfx, "JigsawPfx/JigsawCollectSinglePfx"},
    {JigsawItemDuplicate, "JigsawPfx/JigsawItemDuplicate"}, {JigsawItemNew, "JigsawPfx/JigsawItemNew"},
    {JigsawItemFly, "JigsawPfx/JigsawItemFly"}, {MagicRainbowFly, "MagicGiftPfx/MagicRainbowFly"},
    {MagicRainbowFlyRed, "MagicGiftPfx/MagicRainbowFlyRed"},
    {MagicRainbowFlyBlue, "MagicGiftPfx/MagicRainbowFlyBlue"},
    {MagicRainbowFlyYellow, "MagicGiftPfx/MagicRainbowFlyYellow"},
    {MagicRainbowFlyGreen, "MagicGiftPfx/MagicRainbowFlyGreen"},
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
};

struct Kept {
    PfxType kind;
    int count;
};

constexpr Kept KeptUsually[] = {
    {MatchRed, 32}, {MatchYellow, 32}, {MatchBlue, 32}, {MatchGreen, 32}, {GetScorePfx, 32}, {CoverBrokenPfx, 32},
    {CloneColorPfx, 16}, {RararaBoomPfx, 16}, {BombBoomPfx, 16}, {FallEndPfx, 32}, {OverRararaPfx, 32},
    {CloudBrokenPfx, 32}, {RainbowFlyPfx, 32}, {ElfActive, 8}, {ElfFly, 8}, {ElfBombBrokenPfx, 32},
    {ChainBombBrokenPfx, 16}, {ChainBombFlyPfx, 16}, {CoinPfx, 16}, {CoinArrivePfx, 8}, {SmokeBrokenPfx, 32},
    {CoinBrokenPfx, 32}, {PotBrokenPfx, 4}, {PotBrokenFeatherPfx, 4}, {PotFlyPfx, 4}, {GhostFlyPfx, 8},
    {ItemArrivePfx, 8}, {IceBrokenPfx, 16}, {DevilFlyPfx, 4}, {HexPaintBoomPfx, 4}, {RandomPaintFlyPfx, 4},
    {PacManEatsBallPfx, 4}, {PotLightPfx, 4}, {SmokeBarShakePfx, 4},
};
constexpr Kept KeptBeforeAd[] = {
    {MatchRed, 0}, {MatchYellow, 0}, {MatchBlue, 0}, {MatchGreen, 0}, {GetScorePfx, 32}, {CoverBrokenPfx, 0},
    {CloneColorPfx, 0}, {RararaBoomPfx, 0}, {BombBoomPfx, 1}, {FallEndPfx, 32}, {OverRararaPfx, 32},
    {CloudBrokenPfx, 8}, {RainbowFlyPfx, 32}, {ElfActive, 8}, {ElfFly, 8}, {ElfBombBrokenPfx, 4},
    {ChainBombBrokenPfx, 4}, {ChainBombFlyPfx, 4}, {CoinPfx, 0}, {CoinArrivePfx, 12}, {SmokeBrokenPfx, 32},
    {CoinBrokenPfx, 0}, {PotBrokenPfx, 8}, {PotBrokenFeatherPfx, 8}, {PotFlyPfx, 8}, {GhostFlyPfx, 12},
    {ItemArrivePfx, 12}, {IceBrokenPfx, 16}, {DevilFlyPfx, 8}, {HexPaintBoomPfx, 8}, {RandomPaintFlyPfx, 8},
    {PacManEatsBallPfx, 8}, {PotLightPfx, 8}, {SmokeBarShakePfx, 8},
};

template <std::size_t Size>
PfxDefine::Counts CountsOf(const Kept (&list)[Size]) {
    PfxDefine::Counts counts;
    for (const Kept& kept : list) counts[static_cast<int>(kept.kind)] = kept.count;
    return counts;
}

}  // namespace

using Data::Play::ItemColor;

const PfxDefine::Counts PfxDefine::PfxCacheCount = CountsOf(KeptUsually);
const PfxDefine::Counts PfxDefine::PfxCacheCountBeforeAd = CountsOf(KeptBeforeAd);

std::string PfxDefine::PfxPath(PfxType kind) {
    if (kind <= Normal || kind == GetBoosterElfPfx || kind == GetBoosterBrushPfx) return {};
    auto other = OtherNames.find(kind);
    return "Prefab/View/Pfx/" + std::string(other == OtherNames.end() ? Engine::EnumName(kind) : other->second);
}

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
