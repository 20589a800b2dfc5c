#pragma once

#include <memory>

#include "core/store/EventRecords.h"
#include "core/store/PlayerRecords.h"

// All that the player owns and has reached: one record per feature. Data managers
// read and write their record in place:
//
//   Store::StoreRoot::Inst->Currency.CoinNum += 10;
//
// Names of records and members are the keys of the save file. Lists and maps that
// are optional may be absent in an older save; their manager makes them then.
namespace Store {

class StoreRoot {
public:
    StoreRoot() { Reset(); }

    // Replaced whole when a save comes from elsewhere.
    static std::unique_ptr<StoreRoot> Inst;

    // Every record as a new player has it, in place.
    void Reset();

    int Version = 0;
    ActivityData Activity;
    AnalyzeData Analyze;
    BulletData Bullet;
    CommonData Common;
    CurrencyData Currency;
    DailyChallengeData DailyChallenge;
    DreamAlbumData DreamAlbum;
    DreamMinerData DreamMiner;
    FortuneFlowerData FortuneFlower;
    FriendsTreasureData FriendsTreasure;
    JigsawPuzzleData JigsawPuzzle;
    LevelChestData LevelChest;
    LevelStageData LevelStage;
    MagicGiftData MagicGift;
    MinerData Miner;
    OtherData Other;
    QuestionData Question;
    RandomData Random;
    RateUsData RateUs;
    SettingsData Settings;
    ShopData Shop;
    SurveyData Survey;
    TaskData Task;
    TimerData Timer;
    UnicornRaceData UnicornRace;
    UnlockData Unlock;
    VersionUpdateData VersionUpdate;
    WebViewData WebView;
    WeeklyRankData WeeklyRank;
    FIELDS(Version, Activity, Analyze, Bullet, Common, Currency, DailyChallenge, DreamAlbum, DreamMiner, FortuneFlower,
           FriendsTreasure, JigsawPuzzle, LevelChest, LevelStage, MagicGift, Miner, Other, Question, Random, RateUs, Settings,
           Shop, Survey, Task, Timer, UnicornRace, Unlock, VersionUpdate, WebView, WeeklyRank)
};

}  // namespace Store
