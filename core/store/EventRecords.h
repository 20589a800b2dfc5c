/*
 * Holds the schedule and the progress of the timed events as plain data. ActivityData has the
 * schedule: which event runs, from when to when. The other records of the store hold what the
 * player has reached in one event each. Every member is also named in the FIELDS of its struct, so
 * the two lists have to be changed together. Where a record has a Reset of its own, it goes back
 * to the initializers and then sets what has to differ, so a member that must outlive a round
 * needs a line there.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/pool/Pool.h"
#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

// The records of the timed events, and what they hold.

namespace Data::Activity {

// One event. The save, the live table and the queues of the scheduler share it.
struct OneActivityData : Pool::PoolInfo {
    ActivityState State{};
    ActivityType Type{};
    // Where the clock is eight hours ahead of UTC, these are 28,800 more than the usual Unix time.
    // Compare them only with times made the same way.
    std::int64_t StartTime = 0, EndTime = 0;  // whole seconds of the local clock since 1970
    int Id = 0;                               // the round
    int TableId = 0;                          // the row it came from; below 0: computed
    FIELDS(State, Type, StartTime, EndTime, Id, TableId)
};

// FIELDS names the inherited members again, so a new member of OneActivityData has to be added to
// both lists.
struct PetActivityData : OneActivityData {
    int TotalGetFeed = 0;
    FIELDS(State, Type, StartTime, EndTime, Id, TableId, TotalGetFeed)
};

}  // namespace Data::Activity

namespace Data::UnicornRace {

// A simulated opponent.
struct UnicornRaceAi : Pool::PoolInfo {
    int TypeID = 0, Seed = 0, MaxProgress = 0, Index = 0, CurMinutes = 0, CurProgress = 0, InfoIndex = 0;
    bool HasDash = false;
    FIELDS(TypeID, Seed, MaxProgress, Index, CurMinutes, CurProgress, InfoIndex, HasDash)
};

}  // namespace Data::UnicornRace

namespace Data::WeeklyRank {

// A simulated player of the weekly contest.
struct WeeklyRankAi : Pool::PoolInfo {
    int TypeID = 0, Seed = 0, DaySeed = 0, Index = 0, CurMinutes = 0, CurProgress = 0, AddProgressDay = 0;
    std::int64_t LastAddTime = 0;
    FIELDS(TypeID, Seed, DaySeed, Index, CurMinutes, CurProgress, AddProgressDay, LastAddTime)
};

}  // namespace Data::WeeklyRank

namespace Data::Miner {

// Has no members, so the entries of TileDataList in MinerData carry nothing but their number.
struct MinerTileData {
    FIELDS()
};

}  // namespace Data::Miner

namespace Store {

using Engine::OrderedMap;

// The maps go by type of event, so there is at most one current event of each type.
// FeedActivityData is the exception, with a plain int as its key.
struct ActivityData : Record<ActivityData> {
    // An absent map is not the same as an empty one: test before walking through it, as
    // WeeklyRankUpdateForTime does. The events are held by reference, so a change made through
    // this map is seen by whoever else holds the record.
    std::optional<OrderedMap<Data::Activity::ActivityType, Pool::Ref<Data::Activity::OneActivityData>>> SimpleActivityData;
    std::optional<OrderedMap<Data::Activity::ActivityType, Data::Unlock::UnlockState>> SimpleActivityUnlockState;
    std::optional<OrderedMap<Data::Activity::ActivityType, int>> ActivityLastDay;
    Data::Unlock::UnlockState FeedUnlockState{};
    std::optional<OrderedMap<int, Pool::Ref<Data::Activity::PetActivityData>>> FeedActivityData;
    // The latest that were played: rows of the calendar, or the day on which a computed one began.
    OrderedMap<Data::Activity::ActivityType, std::vector<int>> LastRounds;
    FIELDS(SimpleActivityData, SimpleActivityUnlockState, ActivityLastDay, FeedUnlockState, FeedActivityData, LastRounds)

    void Reset() {
        *this = {};
        // After a reset the maps are there and empty, where a new record has none. LastRounds
        // needs no such line: it is a plain map, and the assignment has already emptied it.
        SimpleActivityData.emplace();
        SimpleActivityUnlockState.emplace();
        ActivityLastDay.emplace();
        FeedActivityData.emplace();
    }
};

struct DailyChallengeData : Record<DailyChallengeData> {
    int CurYear = 0, CurMonth = 0, CurDay = 0, TotalFinishDay = 0, TotalMedalCount = 0, TotalCrownCount = 0, TotalTrophyCount = 0;
    bool HasPopWindowToday = false;
    // Three levels deep: a year leads to its months, a month to its days, a day to the flag. A day
    // without an entry is a state of its own, apart from one stored as false.
    OrderedMap<int, OrderedMap<int, OrderedMap<int, bool>>> DayCompleteData, DayUnlockData;  // by year, month, day
    OrderedMap<int, std::vector<int>> MonthCupData;
    FIELDS(CurYear, CurMonth, CurDay, TotalFinishDay, TotalMedalCount, TotalCrownCount, TotalTrophyCount, HasPopWindowToday,
           DayCompleteData, DayUnlockData, MonthCupData)
};

struct DreamAlbumData : Record<DreamAlbumData> {
    Data::Unlock::UnlockState DreamAlbumUnlock{};
    std::optional<OrderedMap<int, int>> DreamAlbumPhotoBag;
    int StartLevel = 0;
    std::optional<std::vector<Data::DreamAlbum::DreamAlbumGroupState>> DreamAlbumGroup;
    std::optional<OrderedMap<int, Data::DreamAlbum::DreamAlbumGroupState>> DreamAlbumGroupDict;
    std::optional<OrderedMap<int, bool>> DreamAlbumPhotoNew;
    int RandomSeed = 0, TakeCardCountForFree = 0;
    FIELDS(DreamAlbumUnlock, DreamAlbumPhotoBag, StartLevel, DreamAlbumGroup, DreamAlbumGroupDict, DreamAlbumPhotoNew, RandomSeed,
           TakeCardCountForFree)

    // The cards go too: the next player on this device must not own them.
    void Reset() {
        *this = {};
        // A new record has 0 in both of these, one after a reset has -1 and 7, so the two are not
        // equal. The optional lists stay absent here, unlike those of ActivityData.
        StartLevel = -1;
        RandomSeed = 7;
    }
};

struct DreamMinerData : Record<DreamMinerData> {
    bool IsOpening = false;
    int Depth = 0, Fuel = 0, OpenGiftCount = 0;
    std::optional<std::vector<int>> Treasures;
    // Here -1 is the initial value, so a reset brings it back without a line of its own. The same
    // goes for the flags below that begin as true.
    int StartSeed = -1, ThemeId = 0, TodayStartFuel = 0;
    bool NeedPopToday = true;
    int TotalAddCoin = 0, EventCount = 0;
    bool IsOperateOnEnter = true, IsUnlockForDreamAlbum = false;
    FIELDS(IsOpening, Depth, Fuel, OpenGiftCount, Treasures, StartSeed, ThemeId, TodayStartFuel, NeedPopToday, TotalAddCoin,
           EventCount, IsOperateOnEnter, IsUnlockForDreamAlbum)

    void Reset() {
        // Asked before the assignment, which drops the list. A record that had treasures gets an
        // empty list, one that had none stays without.
        bool hadTreasures = Treasures.has_value();
        *this = {};
        // After a reset the depth is 1, while a new record holds 0.
        Depth = 1;
        if (hadTreasures) Treasures.emplace();
    }
};

struct FortuneFlowerData : Record<FortuneFlowerData> {
    // Absent in a new record, present and empty after a reset. Code that reads them has to be
    // ready for both.
    std::optional<std::vector<Data::FortuneFlower::FlowerRewardType>> NewRewards, OldRewards;
    int ChestProgress = 0, Progress = 0, LastShowProgress = 0;
    std::int64_t LastRefreshCoinTime = 0;
    int LastSeeLevel = 0;
    bool IsOpening = false, IsShowNewUserGuide = false, IsPlayNewUserGuide = false;
    Data::FortuneFlower::FlowerType CurFlowerType{};
    int HadCreateDreamAlbumCount = 0, CollectCoinCount = 0, CollectCoinValue = 0, CollectChestTotal = 0;
    bool IsOperateOnEnter = true;
    int EventCount = 0;
    FIELDS(NewRewards, OldRewards, ChestProgress, Progress, LastShowProgress, LastRefreshCoinTime, LastSeeLevel, IsOpening,
           IsShowNewUserGuide, IsPlayNewUserGuide, CurFlowerType, HadCreateDreamAlbumCount, CollectCoinCount, CollectCoinValue,
           CollectChestTotal, IsOperateOnEnter, EventCount)

    void Reset() {
        // This count outlives the round. It is put aside before the assignment clears it: with 3
        // albums counted, Progress and the other numbers go to 0 and this one is 3 again. Another
        // value to be kept needs the same two lines around the assignment.
        int kept = HadCreateDreamAlbumCount;
        *this = {};
        HadCreateDreamAlbumCount = kept;
        NewRewards.emplace();
        OldRewards.emplace();
    }
};

struct FriendsTreasureData : Record<FriendsTreasureData> {
    int Round = 0, HasClaimCount = 0, HasBuyCount = 0;
    bool HasGuideTodayBackHome = false, HasGuideTodayEnterGame = false, HasShowFingerGuide = false;
    FIELDS(Round, HasClaimCount, HasBuyCount, HasGuideTodayBackHome, HasGuideTodayEnterGame, HasShowFingerGuide)
};

struct JigsawPuzzleData : Record<JigsawPuzzleData> {
    bool IsOpening = false;
    int CollectedPieces = 0, MainWinCount = 0;
    bool IsGetReward = false;
    int TruePuzzleCount = 0, EventCount = 0, TotalPuzzleCount = 0;
    bool IsOperateOnEnter = true, IsUnlockForAlbum = false;
    // A plain vector, so there is no absent state to test for; without an order it is empty.
    std::vector<int> OrderList;
    int Picture = 0;  // with which the round began
    FIELDS(IsOpening, CollectedPieces, MainWinCount, IsGetReward, TruePuzzleCount, EventCount, TotalPuzzleCount, IsOperateOnEnter,
           IsUnlockForAlbum, OrderList, Picture)
};

struct LevelChestData : Record<LevelChestData> {
    int lastLevel = 0, nextLevel = 0, lastOpenLevel = 0, RouletteNormalCount = 0, RouletteHotCount = 0;
    bool CanOpenRoulette = false;
    FIELDS(lastLevel, nextLevel, lastOpenLevel, RouletteNormalCount, RouletteHotCount, CanOpenRoulette)
};

struct MagicGiftData : Record<MagicGiftData> {
    int WinCount = 0, ProgressTotal = 0, EventCount = 0;
    // IsOperateOnEnter begins as false here and in WeeklyRankData, but as true in the records of
    // the dream miner, the fortune flower, the jigsaw puzzle and the unicorn race. Code that
    // treats the events alike can't count on one default.
    bool IsOpening = false, IsOperateOnEnter = false;
    FIELDS(WinCount, ProgressTotal, EventCount, IsOpening, IsOperateOnEnter)
};

// Of a retired event: kept in the save, used by nothing.
struct MinerData : Record<MinerData> {
    int CurDepth = 0, GenerateDepth = 0;
    std::optional<std::vector<Data::Miner::MinerTileData>> TileDataList;
    // The index begins at 1, the values at 0. A reset keeps this, because it starts from a new
    // record.
    int CurProgressBarIndex = 1, CurProgressValue = 0, CurProgressMax = 0;
    OrderedMap<int, int> TreasureDict;
    std::vector<int> HasClaimRewardGroup, TreasureGroupRandomList;
    int CurKeyCount = 0, OpenGiftCount = 0, OreGuide = 0, GiftGuide = 0, TreasureGuide = 0, GiftRandomCoinCount = 0,
        GiftRandomPickCount = 0, GiftRandomTreasureCount = 0, TotalPickaxeCount = 0, TotalPickaxeConsume = 0, TotalOreCount = 0,
        TotalPickActionCount = 0, PlayTotal = 0, EventId = 0;
    FIELDS(CurDepth, GenerateDepth, TileDataList, CurProgressBarIndex, CurProgressValue, CurProgressMax, TreasureDict,
           HasClaimRewardGroup, TreasureGroupRandomList, CurKeyCount, OpenGiftCount, OreGuide, GiftGuide, TreasureGuide,
           GiftRandomCoinCount, GiftRandomPickCount, GiftRandomTreasureCount, TotalPickaxeCount, TotalPickaxeConsume,
           TotalOreCount, TotalPickActionCount, PlayTotal, EventId)

    void Reset() {
        // Goes the other way round than the other Resets: a new record is filled first, and the
        // three guide values are copied while the old ones still exist. The move then replaces
        // everything else, so CurProgressBarIndex is 1 again and TreasureDict empty.
        MinerData fresh;
        fresh.TileDataList.emplace();
        fresh.OreGuide = OreGuide;
        fresh.GiftGuide = GiftGuide;
        fresh.TreasureGuide = TreasureGuide;
        *this = std::move(fresh);
    }
};

struct UnicornRaceData : Record<UnicornRaceData> {
    int Turn = 0, Process = 0, RaceId = 0;
    Data::UnicornRace::RaceState State{};
    Data::UnicornRace::RaceType RaceType{};
    std::optional<std::vector<Pool::Ref<Data::UnicornRace::UnicornRaceAi>>> AiList;
    // A DateTime, where the other records keep their times as 64-bit numbers, so the two can't be
    // compared directly.
    Engine::DateTime TurnStartTime;
    bool AutoShowNoReward = false, NeedOpenStartDialog = false;
    int TurnTotal = 0, Top1CountTotal = 0, Top3CountTotal = 0, Top1Count = 0, Top3Count = 0, LiveDays = 0, ActivityCount = 0,
        TarGetLevel = 0;
    bool IsOperateOnEnter = true;
    int Top1CountDay = 0;
    FIELDS(Turn, Process, RaceId, State, RaceType, AiList, TurnStartTime, AutoShowNoReward, NeedOpenStartDialog, TurnTotal,
           Top1CountTotal, Top3CountTotal, Top1Count, Top3Count, LiveDays, ActivityCount, TarGetLevel, IsOperateOnEnter,
           Top1CountDay)

    void Reset() {
        *this = {};
        // The braces of a new record give both enums the value zero, so a reset has to name the
        // ones it wants: the race stands as ended, not as one that is about to start. The totals
        // are cleared as well; nothing is carried over from the old record.
        State = Data::UnicornRace::RaceState::End;
        RaceType = Data::UnicornRace::RaceType::Christmas;
        AiList.emplace();
    }
};

struct WeeklyRankData : Record<WeeklyRankData> {
    int Process = 0;
    // The simulated players are saved with the contest and held by reference, so a copy of the
    // list still points to the same ones.
    std::optional<std::vector<Pool::Ref<Data::WeeklyRank::WeeklyRankAi>>> AiList;
    std::int64_t StartTime = 0;
    bool IsOperateOnEnter = false, IsOpening = false, HasAutoShowChangeName = false;
    int LastSeeRank = 0;
    bool WaitEnd = false, NeedShowRedPoint = false;
    int EventCount = 0, GoldTotal = 0, SilverTotal = 0, BronzeTotal = 0;
    // Tells the start step WeeklyRankUpdateForTime that the saved times have been moved already.
    // It is set at the first check, even if there was no event to move.
    bool UpdateForActivityTime = false;
    FIELDS(Process, AiList, StartTime, IsOperateOnEnter, IsOpening, HasAutoShowChangeName, LastSeeRank, WaitEnd, NeedShowRedPoint,
           EventCount, GoldTotal, SilverTotal, BronzeTotal, UpdateForActivityTime)

    void Reset() {
        *this = {};
        // Leaves a list without players, not an absent one, so new ones can be added at once.
        AiList.emplace();
    }
};

}  // namespace Store
