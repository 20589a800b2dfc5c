#pragma once

#include <string>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/OtherData.h"
#include "core/store/records/WeeklyRankData.h"
#include "core/utils/Singleton.h"
#include "engine/time/DateTime.h"

namespace Data::WeeklyRank {

struct WeeklyRankDefine {
    // The start of the contest's first week, from which reports count.
    static Engine::DateTime FirstRoundTime() { return {2023, 6, 26}; }
};

// One line of the board.
struct ProgressCompareInfo {
    int Index = 0;  // -1: the player
    int Progress = 0, Minutes = 0;
    std::string UserName;
};

// The contest of the week: who wins the most levels. The player meets nine simulated
// players, who play on with the clock and so also while the game is closed.
class WeeklyRankDataManager : public Utils::Singleton<WeeklyRankDataManager> {
public:
    using RankList = std::vector<ProgressCompareInfo>;
    static constexpr int Player = -1;

    bool AutoOpenEnterNamePage = false;  // the board asks for a name when it opens

    void Init();

    // --- the week
    void ResetOnStart(std::int64_t startTime);  // a new one begins
    void OpenActivity();                        // the player takes part: opponents come
    void UpdateForEnd();                        // it is over: its medal is counted
    void UpdateRobot();                         // brings the opponents up to now
    void AddProcess(int wins);                  // none counts once the week is over

    // --- the board
    const RankList& GetRankList();
    int GetSelfRank();                   // the player's place, from 1
    int PredictRank(int minutes) const;  // ... if only the others play on for so long
    void FirstSetLastSeeRank() { Saved().LastSeeRank = GetSelfRank(); }

    // --- the record
    bool IsOpening() const { return Saved().IsOpening; }  // the player takes part in this week
    int Process() const { return Saved().Process; }
    std::int64_t StartTime() const { return Saved().StartTime; }
    bool& WaitEnd() { return Saved().WaitEnd; }  // the week is over, and its page was not closed
    bool& NeedShowRedPoint() { return Saved().NeedShowRedPoint; }
    bool& HasAutoShowChangeName() { return Saved().HasAutoShowChangeName; }
    int& LastSeeRank() { return Saved().LastSeeRank; }
    int EventCount() const { return Saved().EventCount; }
    int GoldTotal() const { return Saved().GoldTotal; }
    int SilverTotal() const { return Saved().SilverTotal; }
    int BronzeTotal() const { return Saved().BronzeTotal; }
    static const std::string& UserName() { return Store::StoreRoot::Inst->Other.UserName; }  // lives on when a week ends
    static bool HasUserName();
    static std::string ShownName();  // for who has given none, "you" in the player's language
    void SetUserName(const std::string& name);

private:
    using AiRef = Pool::Ref<WeeklyRankAi>;

    static Store::WeeklyRankData& Saved() { return Store::StoreRoot::Inst->WeeklyRank; }
    static std::vector<AiRef>& Opponents();
    static std::string NameOf(int infoId);
    void CreateNewAi();
    void CreateNewAiWithType(int type, int count);
    void Rank();

    int lastProgressMinutes_ = 0;  // from the start of the week to the player's last win
    bool isRankDirty_ = true;
    int selfRank_ = 0;
    RankList rankList_;
};

}  // namespace Data::WeeklyRank
