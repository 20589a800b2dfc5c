#pragma once

#include <memory>
#include <vector>

#include "engine/base/Fields.h"

namespace Store {

struct ActivityData;
struct AnalyzeData;
struct BulletData;
struct CommonData;
struct CurrencyData;
struct DailyChallengeData;
struct DreamAlbumData;
struct DreamMinerData;
struct FortuneFlowerData;
struct FriendsTreasureData;
struct JigsawPuzzleData;
struct LevelChestData;
struct LevelStageData;
struct MagicGiftData;
struct MinerData;
struct OtherData;
struct QuestionData;
struct RandomData;
struct RateUsData;
struct SettingsData;
struct ShopData;
struct SurveyData;
struct TaskData;
struct TimerData;
struct UnicornRaceData;
struct UnlockData;
struct VersionUpdateData;
struct WebViewData;
struct WeeklyRankData;

// All that the player owns and has reached: one record per feature, in core/store/records.
// Its data manager reads and writes it in place, and everybody else asks the manager:
//
//   void RateUsDataManager::FinishRateUs() { Store::StoreRoot::Inst->RateUs.HasCommitRateUs = true; }
//
// Names of records and members are the keys of the save file. Lists and maps that
// are optional may be absent in an older save; their manager makes them then.
class StoreRoot {
    std::vector<std::shared_ptr<void>> records_;
    template <class T>
    T& Make();

public:
    StoreRoot();
    StoreRoot(const StoreRoot&) = delete;

    // Replaced whole when a save comes from elsewhere.
    static std::unique_ptr<StoreRoot> Inst;

    // Every record as a new player has it, in place.
    void Reset();

    int Version = 0;
    ActivityData& Activity = Make<ActivityData>();
    AnalyzeData& Analyze = Make<AnalyzeData>();
    BulletData& Bullet = Make<BulletData>();
    CommonData& Common = Make<CommonData>();
    CurrencyData& Currency = Make<CurrencyData>();
    DailyChallengeData& DailyChallenge = Make<DailyChallengeData>();
    DreamAlbumData& DreamAlbum = Make<DreamAlbumData>();
    DreamMinerData& DreamMiner = Make<DreamMinerData>();
    FortuneFlowerData& FortuneFlower = Make<FortuneFlowerData>();
    FriendsTreasureData& FriendsTreasure = Make<FriendsTreasureData>();
    JigsawPuzzleData& JigsawPuzzle = Make<JigsawPuzzleData>();
    LevelChestData& LevelChest = Make<LevelChestData>();
    LevelStageData& LevelStage = Make<LevelStageData>();
    MagicGiftData& MagicGift = Make<MagicGiftData>();
    MinerData& Miner = Make<MinerData>();
    OtherData& Other = Make<OtherData>();
    QuestionData& Question = Make<QuestionData>();
    RandomData& Random = Make<RandomData>();
    RateUsData& RateUs = Make<RateUsData>();
    SettingsData& Settings = Make<SettingsData>();
    ShopData& Shop = Make<ShopData>();
    SurveyData& Survey = Make<SurveyData>();
    TaskData& Task = Make<TaskData>();
    TimerData& Timer = Make<TimerData>();
    UnicornRaceData& UnicornRace = Make<UnicornRaceData>();
    UnlockData& Unlock = Make<UnlockData>();
    VersionUpdateData& VersionUpdate = Make<VersionUpdateData>();
    WebViewData& WebView = Make<WebViewData>();
    WeeklyRankData& WeeklyRank = Make<WeeklyRankData>();
    FIELDS(Version, Activity, Analyze, Bullet, Common, Currency, DailyChallenge, DreamAlbum, DreamMiner, FortuneFlower,
           FriendsTreasure, JigsawPuzzle, LevelChest, LevelStage, MagicGift, Miner, Other, Question, Random, RateUs, Settings,
           Shop, Survey, Task, Timer, UnicornRace, Unlock, VersionUpdate, WebView, WeeklyRank)
};

}  // namespace Store
