#pragma once

#include "core/config/Conf.h"

// Tables of the timed events. Those named "...Common" have a single row with id 0.
namespace Config {

// The asset bundles that an event needs before it can open.
template <class Row>
struct BundleTable : Conf<Row> {
    int ID = 0;
    std::string Res;
    FIELDS(ID, Res)
};

struct ConfDreamMinerBundle : BundleTable<ConfDreamMinerBundle> {};
struct ConfFortuneFlowerBundle : BundleTable<ConfFortuneFlowerBundle> {};
struct ConfJigsawBundle : BundleTable<ConfJigsawBundle> {};
struct ConfMagicGiftBundle : BundleTable<ConfMagicGiftBundle> {};
struct ConfUnicornRaceBundle : BundleTable<ConfUnicornRaceBundle> {};

// One scheduled round of an event; times are dates as text.
struct ConfNormalCDActivity : Conf<ConfNormalCDActivity> {
    int ID = 0, Type = 0, Round = 0;
    std::string StartTime, EndTime;
    std::string IconTime;  // until then the end of the round is announced
    std::string DeadLine;  // after it a waiting round no longer opens
    int Theme = 0;
    FIELDS(ID, Type, Round, StartTime, EndTime, IconTime, DeadLine, Theme)
};

// --- the album

struct ConfDreamAlbumCommon : Conf<ConfDreamAlbumCommon> {
    int ID = 0, UnlockLevel = 0;
    int GoldCost = 0;                                // points for one gold card
    int Normal2Money = 0, Gold2Money = 0;            // points that a second copy of a card gives
    int GoldItemGroupId = 0, NormalItemGroupId = 0;  // reward groups of the card packs
    std::string LockCover;
    FIELDS(ID, UnlockLevel, GoldCost, Normal2Money, Gold2Money, GoldItemGroupId, NormalItemGroupId, LockCover)
};

struct ConfDreamAlbumItem : Conf<ConfDreamAlbumItem> {
    int ID = 0;
    std::string CardName;
    int GroupId = 0;
    std::string Res;
    int GroupIndex = 0;
    int Quality = 0;  // 1: gold
    int Riddle = 0;
    FIELDS(ID, CardName, GroupId, Res, GroupIndex, Quality, Riddle)
};

struct ConfDreamAlbumGroup : Conf<ConfDreamAlbumGroup> {
    int ID = 0;
    std::string GroupName;
    int GroupIndex = 0;
    std::string CoverRes, Res;  // Res is the atlas or bundle of the cards
    ConfigIdCount Reward;
    std::string ConfigName;  // settings of its look
    FIELDS(ID, GroupName, GroupIndex, CoverRes, Res, Reward, ConfigName)
};

// Levels after the start of the album at which each group opens.
struct ConfDreamAlbumGroupUnlock : Conf<ConfDreamAlbumGroupUnlock> {
    int ID = 0, UnlockLv = 0;
    FIELDS(ID, UnlockLv)
};

// The groups that a kind of card pack draws from.
struct ConfDreamAlbumPool : Conf<ConfDreamAlbumPool> {
    int ID = 0;
    std::vector<int> GroupList;
    int NormalItmeID = 0, GoldItmeID = 0;
    FIELDS(ID, GroupList, NormalItmeID, GoldItmeID)
};

// --- the mine

struct ConfDreamMinerCommon : Conf<ConfDreamMinerCommon> {
    int ID = 0, FuelMax = 0, StartFuel = 0;
    int SoilWeight = 0, BrickWeight = 0, BrickBrokenWeight = 0, GraniteWeight = 0;  // of the kinds of tile
    int GoldValue = 0, SilverValue = 0, CopperValue = 0;
    int ChestLoopDepth = 0;  // below the last row of ConfDreamMinerChest a chest comes every so many lines
    int TreasureLoopWeight = 0, RewardLoopWeight = 0, RewardLoopCount = 0;
    int LinesPerFuel = 0, UnlockLevel = 0;
    std::vector<int> RewardProgress;  // marks of the gift bar, and what each gives:
    std::vector<ConfigIdCount> Reward;
    FIELDS(ID, FuelMax, StartFuel, SoilWeight, BrickWeight, BrickBrokenWeight, GraniteWeight, GoldValue, SilverValue, CopperValue,
           ChestLoopDepth, TreasureLoopWeight, RewardLoopWeight, RewardLoopCount, LinesPerFuel, UnlockLevel, RewardProgress,
           Reward)
};

struct ConfDreamMinerChest : Conf<ConfDreamMinerChest> {
    int ID = 0, Depth = 0, TreasureWeight = 0, RewardWeight = 0, RewardCount = 0;
    FIELDS(ID, Depth, TreasureWeight, RewardWeight, RewardCount)
};

// How often each ore lies in a tile.
struct ConfDreamMinerPool : Conf<ConfDreamMinerPool> {
    int ID = 0, GoldWeight = 0, SilverWeight = 0, CopperWeight = 0, EmptyWeight = 0;
    FIELDS(ID, GoldWeight, SilverWeight, CopperWeight, EmptyWeight)
};

// Five treasures make a set.
struct ConfDreamMinerTreasure : Conf<ConfDreamMinerTreasure> {
    int ID = 0;
    std::string Icon;
    int ChestCount = 0;  // which gift chest holds it
    ConfigIdCount Reward;
    FIELDS(ID, Icon, ChestCount, Reward)
};

// --- the flower

struct ConfFortuneFlowerCommon : Conf<ConfFortuneFlowerCommon> {
    int ID = 0, UnlockLevel = 0;
    std::vector<int> ThemeRound;
    FIELDS(ID, UnlockLevel, ThemeRound)
};

// One row per size of the flower.
struct ConfFortuneFlower : Conf<ConfFortuneFlower> {
    int ID = 0, TargetLevel = 0;
    int ProduceCoinTime = 0;                       // minutes for one coin
    int Coin1Pro = 0, Coin2Pro = 0, Coin3Pro = 0;  // weights of the three coin rewards
    int MaxCoinNum = 0;
    ConfigIdCount ChestId;
    FIELDS(ID, TargetLevel, ProduceCoinTime, Coin1Pro, Coin2Pro, Coin3Pro, MaxCoinNum, ChestId)
};

struct ConfFortuneFlowerRes : Conf<ConfFortuneFlowerRes> {
    int ID = 0;
    std::string ProgressIconName;
    std::vector<std::string> AnimName, MainPrefabName;
    FIELDS(ID, ProgressIconName, AnimName, MainPrefabName)
};

// --- the jigsaw

struct ConfJigsawCommon : Conf<ConfJigsawCommon> {
    int ID = 0, UnlockLevel = 0;
    std::vector<int> ThemeRound;
    int RewardProgress = 0;  // pieces that earn the reward
    ConfigIdCount Reward;
    FIELDS(ID, UnlockLevel, ThemeRound, RewardProgress, Reward)
};

// One picture: its pieces, and the order in which they are given.
struct ConfJigsawRound : Conf<ConfJigsawRound> {
    int ID = 0;
    std::string Atlas;
    int StartIndex = 0, EndIndex = 0;
    std::vector<int> OrderList;
    float Scale = 0;
    FIELDS(ID, Atlas, StartIndex, EndIndex, OrderList, Scale)
};

struct ConfJigsawIcon : Conf<ConfJigsawIcon> {
    int ID = 0;
    std::string PieceIcon;
    FIELDS(ID, PieceIcon)
};

// Read by nothing.
struct ConfJigsawPieces : Conf<ConfJigsawPieces> {
    int ID = 0, PieceId = 0;
    FIELDS(ID, PieceId)
};

// Read by nothing.
struct ConfJigsawRate : Conf<ConfJigsawRate> {
    int ID = 0, MinCount = 0, MaxCount = 0, Rate = 0, PuzzleCount = 0;
    FIELDS(ID, MinCount, MaxCount, Rate, PuzzleCount)
};

// --- the magic gift

struct ConfMagicGiftCommon : Conf<ConfMagicGiftCommon> {
    int ID = 0, UnlockLevel = 0;
    std::vector<int> DayOfWeekGroup;  // the days on which it runs
    int StartTime = 0, EndTime = 0;
    FIELDS(ID, UnlockLevel, DayOfWeekGroup, StartTime, EndTime)
};

// The steps, from id 0 on: wins that each takes after the one before.
struct ConfMagicGift : Conf<ConfMagicGift> {
    int ID = 0, Level = 0;
    std::string Icon;
    FIELDS(ID, Level, Icon)
};

// --- the friends' treasure

struct ConfFriendsTreasureCommon : Conf<ConfFriendsTreasureCommon> {
    int ID = 0, UnlockLevel = 0;
    int Duration = 0;  // days
    FIELDS(ID, UnlockLevel, Duration)
};

// A step of the chain: free, or a product of ConfAndroidShop.
template <class Row>
struct TreasureSteps : Conf<Row> {
    int ID = 0;
    std::vector<ConfigIdCount> Reward;
    int ShopConfigID = 0;
    FIELDS(ID, Reward, ShopConfigID)
};

struct ConfFriendsTreasureFixed : TreasureSteps<ConfFriendsTreasureFixed> {};  // the first steps
struct ConfFriendsTreasureLoop : TreasureSteps<ConfFriendsTreasureLoop> {};    // repeat behind them

// Its notifications; title and content are text keys.
struct ConfFriendsTreasurePush : Conf<ConfFriendsTreasurePush> {
    int ID = 0, Day = 0, Title = 0, Content = 0;
    FIELDS(ID, Day, Title, Content)
};

// --- the unicorn race

struct ConfUnicornCommon : Conf<ConfUnicornCommon> {
    int ID = 0, UnlockLevel = 0;
    FIELDS(ID, UnlockLevel)
};

struct ConfUnicornRace : Conf<ConfUnicornRace> {
    int ID = 0, Level = 0, LevelB = 0;  // wins that finish the race
    std::vector<int> AI, AIB;           // opponents: rows of ConfUnicornRaceAI
    std::vector<ConfigIdCount> Reward;  // by place
    FIELDS(ID, Level, LevelB, AI, AIB, Reward)
};

// Bounds of an opponent's progress.
struct ConfUnicornRaceAI : Conf<ConfUnicornRaceAI> {
    int ID = 0, StartValue = 0, EndValue = 0;
    FIELDS(ID, StartValue, EndValue)
};

struct ConfAIInfo : Conf<ConfAIInfo> {
    int ID = 0;
    std::string Name;
    FIELDS(ID, Name)
};

// --- the weekly contest

struct ConfWeeklyRankCommon : Conf<ConfWeeklyRankCommon> {
    int ID = 0, UnlockLevel = 0;
    FIELDS(ID, UnlockLevel)
};

// Opponents of a kind: always the smaller number, and up to the larger one by chance.
struct ConfWeeklyAICreate : Conf<ConfWeeklyAICreate> {
    int ID = 0, Type = 0, MinNumer = 0, MaxNumer = 0;
    FIELDS(ID, Type, MinNumer, MaxNumer)
};

struct ConfNewAIInfo : Conf<ConfNewAIInfo> {
    int ID = 0;
    std::string Name;
    int Type = 0;
    int LoginTime = 0;  // hour of the day at which the opponent plays
    FIELDS(ID, Name, Type, LoginTime)
};

// Kinds of opponents: progress per day, and on how many days.
struct ConfAIType : Conf<ConfAIType> {
    int ID = 0, StartValue = 0, EndValue = 0, DayMin = 0, DayMax = 0;
    FIELDS(ID, StartValue, EndValue, DayMin, DayMax)
};

struct ConfRankReward : Conf<ConfRankReward> {
    int ID = 0, Ranking = 0;
    ConfigIdCount Reward;
    FIELDS(ID, Ranking, Reward)
};

// The notification at the end of the week; title and content are text keys.
struct ConfRankEnd : Conf<ConfRankEnd> {
    int ID = 0, Title = 0, Content = 0;
    std::string Icon, ContentImage;
    FIELDS(ID, Title, Content, Icon, ContentImage)
};

// Notifications during the week: text keys by rank and by day of the week.
struct ConfRankNormal : Conf<ConfRankNormal> {
    int ID = 0, RankText = 0;
    std::vector<int> WeekText;
    std::string Icon, ContentImage;
    FIELDS(ID, RankText, WeekText, Icon, ContentImage)
};

}  // namespace Config
