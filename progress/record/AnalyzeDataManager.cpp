/*
 * Counts play in two places: Local holds the current round and game, the save holds totals, daily
 * counters and plays per level. UpdateForGameStart clears Local, and the calls for matches, falls,
 * shots and round ends then add to it. The calls at the end of a game write results to the save.
 * When the day changes, OnCrossDay renews the average by which the daily quest picks its groups,
 * and lets CheckReview report again.
 */
#include "progress/record/AnalyzeDataManager.h"

#include "analytics/AnalyzeMgr.h"
#include "analytics/Milestones.h"
#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "core/store/records/CommonData.h"
#include "engine/time/Clock.h"

namespace Data::Analyze {

using Play::Game::ShootType;

void AnalyzeLocalData::ReloadRound() {
    // ReBoundCount is left alone, since it belongs to the last shot and SetRebound replaces it.
    MatchCountRound = DestroyCountRound = FallCountRound = SwitchCountRound = PanelRararasRound = 0;
}

// Whole milliseconds: 10000 over 3 rounds give 3333.
std::int64_t AnalyzeLocalData::AverageRoundMs(int rounds) const { return rounds > 0 ? PerRoundTimeGame / rounds : 0; }

void AnalyzeDataManager::Init() {
    Message::Messager::Add(Message::MessageCmd::OnCrossDay, this, &AnalyzeDataManager::OnCrossDay);
}

void AnalyzeDataManager::Release() {
    // Must name the same command, object and method as Init.
    Message::Messager::Remove(Message::MessageCmd::OnCrossDay, this, &AnalyzeDataManager::OnCrossDay);
}

void AnalyzeDataManager::OnCrossDay(int) {
    Store::AnalyzeData& saved = Saved();
    saved.SendReview = false;
    saved.TodayTotalInter = 0;
    // The current day is left out: with LiveDays 4, 60 games give 60 / 3 = 20. With LiveDays 1
    // nothing is divided and the old average stays.
    int fullDays = Store::StoreRoot::Inst->Common.LiveDays - 1;
    if (fullDays > 0) saved.AverageCount = saved.TotalCount / fullDays;
}

void AnalyzeDataManager::CheckReview() {
    // A new daily counter must be added here too, or it would run on into the next day.
    constexpr int Store::AnalyzeData::*Counters[] = {
        &Store::AnalyzeData::PlayCountDay,           &Store::AnalyzeData::PlayWinCountDay,
        &Store::AnalyzeData::PlayDcCountDay,         &Store::AnalyzeData::PlayDcWinCountDay,
        &Store::AnalyzeData::PlayMainCountDay,       &Store::AnalyzeData::PlayMainWinCountDay,
        &Store::AnalyzeData::PlayBonusLevelCountDay, &Store::AnalyzeData::PlayBonusLevelWinCountDay,
        &Store::AnalyzeData::PlayWordLevelCountDay,  &Store::AnalyzeData::PlayWordLevelWinCountDay,
    };
    Store::AnalyzeData& saved = Saved();
    // The flag is not set here: FinishReview has to follow, or the next call reports and clears
    // once more.
    if (saved.SendReview) return;
    Platform::Analyze::AnalyzeMgr::SendReview();
    for (auto counter : Counters) saved.*counter = 0;
    saved.LastLogin = Engine::Clock::Now();
}

void AnalyzeDataManager::UpdateForGameStart(int id, bool hasMaxStar, GameType type, GamePlayMode mode) {
    // What a round that was given up had removed is forgotten too: the choice of the next bullet reads it.
    Local = {};

    Store::AnalyzeData& saved = Saved();
    ++saved.PlayCountDay;
    ++saved.TotalCount;
    if (type == GameType::Dc) ++saved.PlayDcCountDay;
    if (type == GameType::Special && mode == GamePlayMode::SavePot) ++saved.PlayBonusLevelCountDay;
    if (type == GameType::Special && mode == GamePlayMode::Word) ++saved.PlayWordLevelCountDay;
    if (type == GameType::Main) {
        ++saved.PlayMainCountDay;
        ++saved.PlayTimes[id];
        if (hasMaxStar) ++saved.PlayTimes3Star[id];
    }
    // Must come after Local was cleared, which would wipe it.
    Local.TotalWinCountGameStart = saved.TotalWinCount;
}

void AnalyzeDataManager::UpdateForGameEnd(bool isWin, int star, int maxCombo, std::int64_t preRoundMs, GameType type,
                                          GamePlayMode mode) {
    Store::AnalyzeData& saved = Saved();
    saved.TotalPerRoundTime += preRoundMs;
    if (type == GameType::Dc && isWin) ++saved.PlayDcWinCountDay;
    if (type == GameType::Special && mode == GamePlayMode::Word) ++saved.PlayWordLevelWinCountDay;
    if (type == GameType::Special && mode == GamePlayMode::SavePot) ++saved.PlayBonusLevelWinCountDay;
    // The wins, stars and combos below count for won main levels only.
    if (type != GameType::Main || !isWin) return;
    ++saved.PlayMainWinCountDay;
    ++saved.PlayWinCountDay;
    ++saved.TotalWinCount;
    if (star > 2) ++saved.Total3StarWinCount;
    // A combo of 15 counts, one of 14 does not.
    if (maxCombo > 14) ++saved.TotalCombo15WinCount;
}

void AnalyzeDataManager::UpdateForRoundEnd(PanelDataType type, bool isSwitchRound, float roundTime, ShootType shootType) {
    if (shootType == ShootType::BlackHoleBomb) ++Local.BlackHoleFireGame;
    if (shootType == ShootType::LaserBomb) ++Local.LaserBombFireGame;
    if (shootType == ShootType::RainbowBomb) ++Local.RainbowBombFireGame;
    // The fraction is dropped in each round: 850.7 adds 850.
    Local.PerRoundTimeGame += static_cast<std::int64_t>(roundTime);

    Store::AnalyzeData& saved = Saved();
    ++saved.TotalRoundCount;
    if (isSwitchRound) ++saved.TotalSwitchRounds;
    if (type == PanelDataType::Bomb) ++saved.TotalBombCount;
    if (type == PanelDataType::Laser) ++saved.TotalLaserCount;
    // Reads the last shot's bounces, so SetRebound has to be called before the round ends.
    if (Local.ReBoundCount > 0) ++saved.TotalReboundRound;
}

// Only the first plays of the first ten levels count. Who needs few moves gets a higher tag, once and for all.
void AnalyzeDataManager::UpdateForMainEnd(int viewLevelId, int realMoves, bool isWin) {
    constexpr int LastLevel = 10, FewestForTag = 5;
    Store::AnalyzeData& saved = Saved();
    // UpdateForGameStart has counted this play already, so 1 is a first play and 2 a replay. Once
    // level 10 has been played twice, no level counts any more.
    bool isReplay = saved.PlayTimes.Get(LastLevel) > 1 || saved.PlayTimes.Get(viewLevelId) > 1;
    if (saved.NewUserRankTag > 0 || viewLevelId > LastLevel || isReplay) return;
    const auto* level = Config::ConfStageAnalyze::Get(viewLevelId);
    // Only a win needs the row for its move limit; a loss goes on, as level 10 settles the tag
    // even when lost.
    if (isWin && !level) return;
    if (isWin && realMoves <= level->Move) ++saved.NewUserRankCount;
    int count = saved.NewUserRankCount;
    // Counts of 5 and 6 give tag 1, 7 and 8 give 2, 9 and 10 give 3. Fewer than 5 leave it at 0.
    if (viewLevelId == LastLevel && count >= FewestForTag) saved.NewUserRankTag = 1 + (count - FewestForTag) / 2;
}

void AnalyzeDataManager::AddTotalInter(int count) {
    Store::AnalyzeData& saved = Saved();
    // Kept from before the addition, so that the milestones get both ends of the step.
    int before = saved.TotalInter;
    saved.TotalInter += count;
    saved.TodayTotalInter += count;
    Platform::Analyze::Milestones::SendInterZqtEvent(before, saved.TotalInter);
}

void AnalyzeDataManager::SetRebound(int rebound) {
    // Replaced with each shot, while the game's sum grows: shots with 2 and 1 bounces leave 1 here
    // and 3 there.
    Local.ReBoundCount = rebound;
    Local.ReBoundCountGame += rebound;
}

// Shared by matches, destroyed elements and falls, so the colours are summed over the game
// whatever removed them.
void AnalyzeDataManager::AddColors(int red, int yellow, int blue, int green) {
    Local.PopRedGame += red;
    Local.PopYellowGame += yellow;
    Local.PopBlueGame += blue;
    Local.PopGreenGame += green;
}

void AnalyzeDataManager::UpdateForMatch(int count, int red, int yellow, int blue, int green) {
    Local.MatchCountRound += count;
    Local.MatchCountGame += count;
    AddColors(red, yellow, blue, green);
}

void AnalyzeDataManager::UpdateForDestroy(int count, int red, int yellow, int blue, int green) {
    Local.DestroyCountRound += count;
    Local.DestroyCountGame += count;
    AddColors(red, yellow, blue, green);
}

void AnalyzeDataManager::UpdateForFall(int count, int red, int yellow, int blue, int green) {
    Local.FallCountRound += count;
    Local.FallCountGame += count;
    // Falls also go into a saved total at once, even if the game is given up later.
    Saved().TotalDropCount += count;
    AddColors(red, yellow, blue, green);
}

void AnalyzeDataManager::UpdateForSwitch(int rararaSum, int count) {
    // A state and not a sum, so it is replaced, while the swaps add up until ReloadRound.
    Local.PanelRararasRound = rararaSum;
    Local.SwitchCountRound += count;
}

void AnalyzeDataManager::UpdateForUseProp(PanelDataType type) {
    // Other types are not counted.
    if (type == PanelDataType::Bomb) ++Local.BombFireCountGame;
    if (type == PanelDataType::Laser) ++Local.LaserFireCountGame;
}

}  // namespace Data::Analyze
