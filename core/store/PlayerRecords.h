/*
 * Holds the values of the player's save as plain structs, one for each topic, with FIELDS naming
 * the members of each. Start values come in two sets: the declared initializers stand where a
 * stored record lacks a member, and Reset gives those of a new player. A record without a Reset of
 * its own takes the one of Record, which assigns a default-built object, so there both sets are
 * equal. A Reset declared here hides that one and is not virtual, so it must be called on the
 * concrete type. StoreManager encodes these values for each save and carries open purchases over
 * when one save replaces another.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/config/TableEnums.h"
#include "core/pool/Pool.h"
#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

// The records of what the player owns, has reached and has chosen.
namespace Store {

using Engine::OrderedMap;

// Counters for reports.
struct AnalyzeData : Record<AnalyzeData> {
    bool IsNewPlayer = true;
    // Reset clears the counters of the day and the totals alike, so it cannot serve to begin a new
    // day.
    int PlayCountDay = 0, PlayWinCountDay = 0, TotalCount = 0, TotalWinCount = 0, Total3StarWinCount = 0,
        TotalCombo15WinCount = 0, TotalReboundRound = 0, TotalBombCount = 0, TotalLaserCount = 0, TotalTime10Count = 0,
        TotalCoinCost = 0, TotalSignCount = 0, TotalDailyTask = 0, TotalInter = 0, TodayTotalInter = 0;
    bool SendReview = false, CanInterAd = false;
    int TotalRoundCount = 0, TotalSwitchRounds = 0, TotalUnComboCount = 0, TotalDropCount = 0, TotalElement = 0, TotalMove = 0,
        TotalLimitMove = 0, TotalPetActivityCount = 0, PlayDcCountDay = 0, PlayDcWinCountDay = 0, PlayMainCountDay = 0,
        PlayMainWinCountDay = 0, PlayBonusLevelCountDay = 0, PlayBonusLevelWinCountDay = 0, PlayWordLevelCountDay = 0,
        PlayWordLevelWinCountDay = 0, AverageCount = 0;
    // In 32 bits this sum would overflow at 2,147,483,647 ms, which is less than 25 days of added
    // averages.
    std::int64_t TotalPerRoundTime = 0;  // the sum of each game's average, in milliseconds
    Engine::DateTime LastLogin;
    OrderedMap<int, int> PlayTimes, PlayTimes3Star, WinTimes;  // by level
    int NewUserRankCount = 0, NewUserRankTag = 0;
    FIELDS(IsNewPlayer, PlayCountDay, PlayWinCountDay, TotalCount, TotalWinCount, Total3StarWinCount, TotalCombo15WinCount,
           TotalReboundRound, TotalBombCount, TotalLaserCount, TotalTime10Count, TotalCoinCost, TotalSignCount, TotalDailyTask,
           TotalInter, TodayTotalInter, SendReview, CanInterAd, TotalRoundCount, TotalSwitchRounds, TotalUnComboCount,
           TotalDropCount, TotalElement, TotalMove, TotalLimitMove, TotalPerRoundTime, TotalPetActivityCount, PlayDcCountDay,
           PlayDcWinCountDay, PlayMainCountDay, PlayMainWinCountDay, PlayBonusLevelCountDay, PlayBonusLevelWinCountDay,
           PlayWordLevelCountDay, PlayWordLevelWinCountDay, AverageCount, LastLogin, PlayTimes, PlayTimes3Star, WinTimes,
           NewUserRankCount, NewUserRankTag)

    void Reset() {
        // Has to be copied before the assignment below, which clears the date with all the rest.
        Engine::DateTime kept = LastLogin;
        *this = {};
        LastLogin = kept;
    }
};

// Both a new player and a stored record without these members start at 0.
struct BulletData : Record<BulletData> {
    int LaserBombCount = 0, ElfBombCount = 0, SmallBombCount = 0, ChainBombCount = 0;
    FIELDS(LaserBombCount, ElfBombCount, SmallBombCount, ChainBombCount)
};

// The installation, its days and sessions.
struct CommonData : Record<CommonData> {
    Engine::DateTime InstallTime, LastOpenAIHelpTime;
    std::string InstallVersion, GameVersion;
    int DataVersionCode = 0;
    std::string BigVersion;
    bool IsFirstSession = true;
    int LastDayTime = 0, PlayDays = 0, LiveDays = 0;
    bool IsLiveDay = false, IsShowBanner = false, HasSendResolution = false;
    int AbTestGroupId = 0;
    std::string AbTestPlayerId;
    bool MigratedPushComplete = false;
    int SessionCountToday = 0;
    FIELDS(InstallTime, LastOpenAIHelpTime, InstallVersion, GameVersion, DataVersionCode, BigVersion, IsFirstSession, LastDayTime,
           PlayDays, LiveDays, IsLiveDay, IsShowBanner, HasSendResolution, AbTestGroupId, AbTestPlayerId, MigratedPushComplete,
           SessionCountToday)

    void Reset();  // made now, by this version
};

// The coins have a number of their own; the two bags are maps with int keys.
struct CurrencyData : Record<CurrencyData> {
    // The declared 0 means that a stored record without this member does not count as a new
    // player; the -1 comes from Reset.
    int CoinNum = 0;  // below 0: the player never got the first coins
    // Empty until a stored record or Reset fills it, so test it before use: no bag is not the same
    // as a bag with nothing in it.
    std::optional<OrderedMap<int, int>> CurrencyBag;
    std::optional<OrderedMap<int, Engine::DateTime>> CurrencyTimeBag;
    FIELDS(CoinNum, CurrencyBag, CurrencyTimeBag)

    void Reset() {
        // Each of the three members is set here, so no assignment of a whole fresh object is
        // needed; a new member would need its own line. The emplace calls also drop what the bags
        // held.
        CoinNum = -1;
        CurrencyBag.emplace();
        CurrencyTimeBag.emplace();
    }
};

// Many start values differ between an old record and a new player, so a new member needs a
// decision for both: its initializer and, where that does not fit, a line in Reset.
struct LevelStageData : Record<LevelStageData> {
    // StoreManager takes CurLevel into the same snapshot as the encoded save and also notes it in
    // the preferences, under "maxLv".
    int CurLevel = 0, LastDayLevel = 0, TotalStar = 0;
    OrderedMap<int, int> StarNum;  // levels won with fewer than three stars
    bool OptimizeStarNum = false;
    int NextTrueLevel = 0, LastSeeLevel = 0, LastTrueLevel = 0;
    bool CheckSkipStage = false;
    int DailyQuestSpecialLevel = 0;
    bool DailyQuestSpecialLevelSkip = false;
    Data::Unlock::UnlockState DailyQuestSpecialLevelState{};
    int TotalDailyQuestSpecialLevel = 0, LastDailyQuestSpecialLevelLoop = -1, WordSpecialLevel = 0, LastWordSpecialLevel = 0;
    Data::Unlock::UnlockState WordSpecialLevelState{};
    bool CanPlayWord = false, FirstWordDone = false;
    // No value tells a record stored without this map from a new player, who gets an empty one.
    std::optional<OrderedMap<int, int>> HasFinishInsertDict;
    int TotalWordSpecialLevel = 0, LastWordSpecialLevelLoop = -1, ExtraUnlockLevel = 0, LastUnlockDay = 0, LastUnlockCount = 0;
    bool NeedPopUnlockUI = false;
    int InterUnlockLevelStart = -1;
    bool NeedRewardAd = false;
    int InterCountFor100 = 0;
    Data::Unlock::UnlockState DailyExpTest3State{};
    bool HasOpenDailySpecialLevel = false;
    FIELDS(CurLevel, LastDayLevel, TotalStar, StarNum, OptimizeStarNum, NextTrueLevel, LastSeeLevel, LastTrueLevel,
           CheckSkipStage, DailyQuestSpecialLevel, DailyQuestSpecialLevelSkip, DailyQuestSpecialLevelState,
           TotalDailyQuestSpecialLevel, LastDailyQuestSpecialLevelLoop, WordSpecialLevel, LastWordSpecialLevel,
           WordSpecialLevelState, CanPlayWord, FirstWordDone, HasFinishInsertDict, TotalWordSpecialLevel,
           LastWordSpecialLevelLoop, ExtraUnlockLevel, LastUnlockDay, LastUnlockCount, NeedPopUnlockUI, InterUnlockLevelStart,
           NeedRewardAd, InterCountFor100, DailyExpTest3State, HasOpenDailySpecialLevel)

    void Reset() {
        // Built aside, because the old object must still be readable when the two kept members are
        // copied; assigning first would lose them.
        LevelStageData fresh;
        // Here -1 marks a new player, while a stored record that lacks these numbers reads as 0.
        fresh.NextTrueLevel = fresh.LastSeeLevel = fresh.LastTrueLevel = -1;
        fresh.CheckSkipStage = true;
        // The other way round: -1 is what a stored record without these members gets, and a new
        // player begins at 0.
        fresh.LastDailyQuestSpecialLevelLoop = fresh.LastWordSpecialLevelLoop = fresh.InterUnlockLevelStart = 0;
        fresh.HasFinishInsertDict.emplace();
        // This state and the flag below outlive a Reset. The other unlock states of this record go
        // back to Lock.
        fresh.DailyQuestSpecialLevelState = DailyQuestSpecialLevelState;
        fresh.HasOpenDailySpecialLevel = HasOpenDailySpecialLevel;
        *this = std::move(fresh);
    }
};

// The daily sign-in, the name in the weekly contest, the tip of the loading screen.
struct OtherData : Record<OtherData> {
    int SignDay = 0;
    bool CanSign = false;
    std::optional<std::vector<int>> SignCoinCountList;
    // A vector<bool> packs its elements, so a loop that changes them cannot bind them to bool&.
    std::optional<std::vector<bool>> SignCoinReachMax;
    std::string UserName;
    int CurLoadingTipID = 0;
    FIELDS(SignDay, CanSign, SignCoinCountList, SignCoinReachMax, UserName, CurLoadingTipID)

    void Reset() {
        *this = {};
        // These lines must follow the assignment, which would otherwise put back 0, false and two
        // missing lists.
        SignDay = -1;
        CanSign = true;
        SignCoinCountList.emplace();
        SignCoinReachMax.emplace();
    }
};

// The answers start at 0 for everybody; only the flag differs.
struct QuestionData : Record<QuestionData> {
    int Gender = 0, Age = 0, IsPlay = 0;
    // False for a record stored without it, so that an existing player is not taken for a new one;
    // Reset turns it on.
    bool IsNewPlayer = false;
    FIELDS(Gender, Age, IsPlay, IsNewPlayer)

    void Reset() {
        *this = {};
        IsNewPlayer = true;
    }
};

// Kept in the save, used by nothing.
struct RandomData : Record<RandomData> {
    int PlayRandomSeed = 0, GameStartSeed = 0;
    FIELDS(PlayRandomSeed, GameStartSeed)

    void Reset() { PlayRandomSeed = GameStartSeed = -1; }
};

struct RateUsData : Record<RateUsData> {
    bool HasCommitRateUs = false;
    int ShowRateUsCount = 0;
    FIELDS(HasCommitRateUs, ShowRateUsCount)
};

// The switches and the volumes are separate values: turning sound off leaves SoundVolume as it
// was.
struct SettingsData : Record<SettingsData> {
    bool IsSoundOn = true, IsVibrate = true, IsNotifyOn = true, IsMusicOn = true, HasSetOldMusicVersion = false,
         IsCheckPermissionLauncher = false, IsCheckPermission = false;
    float MusicVolume = 0.5f, SoundVolume = 0.5f;
    FIELDS(IsSoundOn, IsVibrate, IsNotifyOn, IsMusicOn, HasSetOldMusicVersion, IsCheckPermissionLauncher, IsCheckPermission,
           MusicVolume, SoundVolume)
};

// What a product of the store stood for when the player chose it.
struct ChosenOffer {
    int OfferType = 0;  // Data::Shop::OfferType
    int BuyScene = 0;   // Data::Shop::BuyScene
    FIELDS(OfferType, BuyScene)
};

// Paid for, and not handed out yet.
struct PaidProduct {
    std::string ProductId, TransactionId, OrderId;
    // A copy of its own, so it stays right when the entry in ChosenOffers changes or goes.
    ChosenOffer Chosen;
    FIELDS(ProductId, TransactionId, OrderId, Chosen)
};

// When another save takes over, CarryPurchases merges just the last three members into it. The buy
// counts, the ad removal and the other values are those of the incoming save.
struct ShopData : Record<ShopData> {
    OrderedMap<std::string, int> ProductBuyCount;
    int AdRemoveStartLevels = 0, AdRemoveDay = 0;
    bool AdRemoveDiscountRights = false, AdRemoveDialogHasPop = false;
    int ShowSpecialOfferDay = 0, LastShowSpecialOfferDay = 0;
    bool BuyProductToday = false;
    int CurBuyScene = 0, CurOfferType = 0;
    // One entry for each product. On a merge the entry of the outgoing save is set over one for
    // the same product.
    OrderedMap<std::string, ChosenOffer> ChosenOffers;  // by product: of purchases that the store has not answered
    // A merge compares TransactionId alone and skips a purchase that the incoming save has
    // already, be it here or in GrantedTransactions.
    std::vector<PaidProduct> PaidProducts;
    // Guards against handing out twice. If the old save has T1 and T2 as paid and T1 stands here,
    // a merge adds only T2.
    std::vector<std::string> GrantedTransactions;  // the latest ones: the store may report them again
    FIELDS(ProductBuyCount, AdRemoveStartLevels, AdRemoveDay, AdRemoveDiscountRights, AdRemoveDialogHasPop, ShowSpecialOfferDay,
           LastShowSpecialOfferDay, BuyProductToday, CurBuyScene, CurOfferType, ChosenOffers, PaidProducts, GrantedTransactions)
};

struct SurveyData : Record<SurveyData> {
    bool HasSeenSurvey = false, HasOpenChest = false;
    std::vector<int> QuestionIdList;
    FIELDS(HasSeenSurvey, HasOpenChest, QuestionIdList)
};

// One slot of a daily task.
struct OneTaskData : Pool::PoolInfo {
    int Id = 0, Count = 0;
    Data::Task::TaskState State{};
    Data::Task::TaskFinishType FinishType{};
    FIELDS(Id, Count, State, FinishType)

    void Reset() {
        // Sets the members one by one, so the PoolInfo part stays untouched; assigning a whole
        // fresh object would overwrite that, too. The two states go back to None.
        Id = Count = -1;
        State = {};
        FinishType = {};
    }
};

struct TaskData : Record<TaskData> {
    // The slots are held through pool references, and Reset lets go of them by emptying the lists;
    // it does not reset the slots themselves.
    std::vector<std::vector<Pool::Ref<OneTaskData>>> AllTask;
    int DailyTaskGroup = 0;
    Data::Unlock::UnlockState DailyTaskUnlock{};
    int DailyTaskIndex = 0;
    bool FirstDailyTaskFinish = false, DailyTaskDone = false;
    int DailyTaskGroupTotal = 0, DailyTaskPlayCount = 0, DailyGroupPlayCount = 0;
    bool IsDailyTaskRewardUnlock = false, NeedCheckDaily = false;
    int PlayDays = 0;
    bool DailyTaskNeedCheck = false;
    std::optional<OrderedMap<Data::Task::TaskListener, int>> DailyTaskLeftDict;
    bool HasDailyTaskReward = false, HasAllDailyTaskReward = false, DailyTaskDayFirst = true;
    int RefreshCount = 0;
    FIELDS(AllTask, DailyTaskGroup, DailyTaskUnlock, DailyTaskIndex, FirstDailyTaskFinish, DailyTaskDone, DailyTaskGroupTotal,
           DailyTaskPlayCount, DailyGroupPlayCount, IsDailyTaskRewardUnlock, NeedCheckDaily, PlayDays, DailyTaskNeedCheck,
           DailyTaskLeftDict, HasDailyTaskReward, HasAllDailyTaskReward, DailyTaskDayFirst, RefreshCount)

    void Reset() {
        *this = {};
        // With -1 a new player is not mistaken for one who is at group or index 0, which is what a
        // stored record without these members gives.
        DailyTaskGroup = DailyTaskIndex = PlayDays = -1;
        DailyTaskLeftDict.emplace();
    }
};

struct TimerData : Record<TimerData> {
    std::int64_t GameTimer = 0, TodayTimer = 0, Timer = 0;
    int GameTimeS = 0, TodayTimeS = 0, LastTodayTimeS = 0, LastTodayTotalTimeS = 0;
    bool IsDayOver = false;  // midnight came during play; the next start closes the day
    FIELDS(GameTimer, TodayTimer, Timer, GameTimeS, TodayTimeS, LastTodayTimeS, LastTodayTotalTimeS, IsDayOver)

    void Reset() {
        *this = {};
        // GameTimer stays at 0. For these two, 0 is an ordinary value, also given to a stored
        // record without them, so test for below 0.
        TodayTimer = Timer = -1;  // never started
    }
};

struct UnlockData : Record<UnlockData> {
    // All begin as Lock, the enumerator with value 0. PreUnlock is 3 and so lies above Unlock,
    // which is 2: compare for equality, since ">= Unlock" would take PreUnlock as well.
    Data::Unlock::UnlockState BombUnlockState{}, LaserUnlockState{}, BulletFuncUnlockState{}, SmallBombUnlockState{},
        ChainBombUnlockState{}, ElfBombUnlockState{}, LaserBombUnlockState{}, MeteorShowerUnlockState{}, ColorBrushUnlockState{},
        SignUnlockState{}, DcUnlockState{};
    FIELDS(BombUnlockState, LaserUnlockState, BulletFuncUnlockState, SmallBombUnlockState, ChainBombUnlockState,
           ElfBombUnlockState, LaserBombUnlockState, MeteorShowerUnlockState, ColorBrushUnlockState, SignUnlockState,
           DcUnlockState)
};

struct VersionUpdateData : Record<VersionUpdateData> {
    std::string MinAppVersion;
    std::optional<std::vector<std::string>> ForceVersions;
    bool CanGuideNewUpdate = false;
    float MinRAM = 0, MinSystemVersion = 0, MinIPadSystemVersion = 0, MinIPodSystemVersion = 0;
    FIELDS(MinAppVersion, ForceVersions, CanGuideNewUpdate, MinRAM, MinSystemVersion, MinIPadSystemVersion, MinIPodSystemVersion)

    // What the device must have does not depend on the player.
    void Reset() {
        // Assigning a whole fresh object here would set the four minimums below ForceVersions back
        // to 0.
        MinAppVersion.clear();
        ForceVersions.emplace();
        CanGuideNewUpdate = true;
    }
};

struct WebViewData : Record<WebViewData> {
    // The enumerators are part of the saved data: renaming or moving one could part a stored count
    // from its view.
    OrderedMap<Data::WebView::WebViewType, int> WebViewShowCountDict;
    FIELDS(WebViewShowCountDict)
};

}  // namespace Store
