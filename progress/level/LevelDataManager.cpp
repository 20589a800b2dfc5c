/*
 * Keeps the player's progress on the map in the save and works out from it which levels exist,
 * which table row each plays and how many stars it has. SetEnterLevel comes before a level is
 * played, because it decides whether CompleteLevel moves the player on or only improves the stars.
 * Only exceptions are stored for stars: a passed level without an entry has three.
 */
#include "progress/level/LevelDataManager.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/config/LevelTables.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "platform/abtest/AbTestMgr.h"

namespace Data::Level {

using Config::ConfStage;
using Unlock::UnlockState;

namespace {

constexpr int MaxStar = 3;
constexpr int LevelsAhead = 500, FewestAhead = 20, LevelsInARow = 6;  // on the map
constexpr int LastLevelWithoutBonus = 9, LastLevelWithoutWord = 39;
constexpr int DiffTestLevel = 24;
constexpr int LockLoop = 10;

}  // namespace

void LevelDataManager::Init() {
    MeasureMap();
    if (Saved().LastSeeLevel < 1) Saved().CheckSkipStage = true;
    UnlockBonusLevel(CurLevelId());
    UnlockWordLevel(CurLevelId());
}

// Rounds down to whole rows of six: with no level won, 500 becomes 498. CompleteLevel measures
// again once fewer than 20 levels lie beyond the next one, here when level 478 is won, and the map
// then ends at 978.
void LevelDataManager::MeasureMap() { MaxLevelId = (CurLevelId() + LevelsAhead) / LevelsInARow * LevelsInARow; }

const ConfStage* LevelDataManager::GetConfig(int levelId) const {
    int count = ConfStage::Data.Count();
    int row = levelId;
    const auto* common = Config::ConfCommon::Get(0);
    if (levelId > count && common && common->RepeatLevel.size() == 2) {
        int first = common->RepeatLevel[0], last = common->RepeatLevel[1];
        // With 100 rows and a range from 41 to 100, level 101 plays row 41, level 160 row 100, and
        // level 161 row 41 again. Without a usable range the row stays the level number, and the
        // lookup below finds nothing.
        if (first <= last) row = first + (levelId - count - 1) % (last - first + 1);
    }
    const ConfStage* stage = ConfStage::Get(row);
    if (!stage) Log::D::Error("[LevelDataManager] Config is null, Id {0}", levelId);
    return stage;
}

int LevelDataManager::GetConfigScoreLv(int levelId) const {
    const ConfStage* stage = GetConfig(levelId);
    return stage ? stage->ScoreLv : 0;
}

std::vector<int> LevelDataManager::GetConfigScoreStar(int levelId) const {
    const ConfStage* stage = GetConfig(levelId);
    return stage ? stage->ScoreStar : std::vector<int>();
}

// --- the level being played

void LevelDataManager::SetEnterLevel(int levelId) {
    // Stays as it is until the next call. After the next level is won, GetIndexLevelView therefore
    // already names the one behind it.
    isEnterOld_ = levelId != NextLevelId();
    LastEnterLevelId = levelId;
}

int LevelDataManager::GetIndexLevelView() const { return isEnterOld_ ? LastEnterLevelId : NextLevelId(); }

int LevelDataManager::GetIndexLevel(bool isFix) const {
    return isEnterOld_ ? LastEnterLevelId : GetFixLevelId(isFix, NextLevelId());
}

int LevelDataManager::GetFixLevelId(bool isDailyExpTest, int levelId) const {
    const Store::LevelStageData& saved = Saved();
    if (!isDailyExpTest || saved.LastSeeLevel < 1 || levelId < saved.LastSeeLevel) return levelId;
    if (levelId == saved.LastSeeLevel) return saved.LastTrueLevel;
    // Keeps the distance to the next level: if that is 51 and NextTrueLevel is 81, level 53 plays
    // 83.
    return saved.NextTrueLevel + levelId - NextLevelId();
}

// --- stars

int LevelDataManager::GetStarNum(int levelId) const {
    return Saved().StarNum.Get(levelId, levelId < NextLevelId() ? MaxStar : 0);
}

int LevelDataManager::GetNowStarNum(int levelId, int score) const {
    const ConfStage* stage = GetConfig(levelId);
    if (!stage) return MaxStar;
    // One star for each threshold reached: with 100, 200 and 300, a score of 250 gives two.
    return static_cast<int>(std::ranges::count_if(stage->ScoreStar, [=](int needed) { return needed <= score; }));
}

void LevelDataManager::CompleteLevel(int levelId, int score, bool isFix, int viewLevelId) {
    Store::LevelStageData& saved = Saved();
    LastScore = score;
    // Must be read before CurLevel goes up; afterwards a first win without an entry would already
    // count as three stars, and nothing would be added. The stars belong to the number the player
    // sees, the thresholds to the level played.
    int oldStar = GetStarNum(viewLevelId);
    int newStar = oldStar == MaxStar ? MaxStar : GetNowStarNum(levelId, score);
    if (newStar >= oldStar) {  // none at all must be noted too
        saved.TotalStar += newStar - oldStar;
        if (newStar == MaxStar) {
            saved.StarNum.Remove(viewLevelId);  // levels that were passed have three unless it says otherwise
        } else {
            saved.StarNum.Set(viewLevelId, newStar);
        }
    }
    if (isEnterOld_) return;

    ++saved.CurLevel;
    if (NextLevelId() + FewestAhead > MaxLevelId) MeasureMap();
    // CurLevel has already gone up here. With isFix, NextTrueLevel stands still until the player
    // is past LastSeeLevel, unless the two are equal.
    bool isBeforeSkip = saved.NextTrueLevel != saved.LastSeeLevel && saved.CurLevel <= saved.LastSeeLevel;
    if (!isFix || !isBeforeSkip) ++saved.NextTrueLevel;
    UnlockBonusLevel(levelId);
    UnlockWordLevel(levelId);
    UnlockLevelDiffTest8();
}

Engine::Routine LevelDataManager::OptimizeStarNumSave() {
    constexpr int WalkedPerFrame = 5000, RemovedPerFrame = 2000;
    if (Saved().OptimizeStarNum) co_return;
    auto& stars = Saved().StarNum;
    // Collected first and removed afterwards, since removing during the walk would disturb it. The
    // flag is set only at the end, so a run that was broken off starts over.
    std::vector<int> full;
    int steps = 0;
    for (const auto& [levelId, star] : stars) {
        if (star == MaxStar) full.push_back(levelId);
        if (++steps % WalkedPerFrame == 0) co_await Engine::NextFrame();
    }
    for (std::size_t i = 0; i < full.size(); ++i) {
        stars.Remove(full[i]);
        if ((i + 1) % RemovedPerFrame == 0) co_await Engine::NextFrame();
    }
    Saved().OptimizeStarNum = true;
}

// --- what opens with the levels won

void LevelDataManager::UnlockBonusLevel(int levelId) {
    UnlockState& state = Saved().DailyQuestSpecialLevelState;
    // Only a locked state changes, so one that has moved further is kept when this runs again
    // after each win.
    if (levelId > LastLevelWithoutBonus && state == UnlockState::Lock) state = UnlockState::Unlock;
}

void LevelDataManager::UnlockWordLevel(int levelId) {
    UnlockState& state = Saved().WordSpecialLevelState;
    if (levelId > LastLevelWithoutWord && state == UnlockState::Lock) state = UnlockState::Unlock;
}

void LevelDataManager::UnlockLevelDiffTest8() {
    if (NextLevelId() >= DiffTestLevel) Platform::AbTest::AbTestMgr::StainDefaultExperimentByKey("LevelDiffTest8");
}

// --- in one country every tenth level waits for an ad

bool LevelDataManager::IsLevelLock(int levelId, bool isRemoveAd) const {
    const Store::LevelStageData& saved = Saved();
    // With level 17 won, the start at 0 and the lock armed, 20 and 30 are locked but 25 is not.
    return Locale::LocaleManager::IsInIndia() && !isRemoveAd && levelId > CurLevelId() && levelId % LockLoop == 0 &&
           saved.InterUnlockLevelStart < levelId && saved.NeedRewardAd;
}

void LevelDataManager::UpdateForAppStart(bool isNewPlayer) {
    Store::LevelStageData& saved = Saved();
    // A negative start means it was never set. A player who is then at level 34 meets the first
    // lock at 40, not at levels already behind.
    if (!isNewPlayer && saved.InterUnlockLevelStart >= 0) return;
    saved.InterUnlockLevelStart = isNewPlayer ? 0 : CurLevelId();
    saved.NeedRewardAd = false;
}

void LevelDataManager::OnCrossDay() {
    Saved().LastDayLevel = CurLevelId();
    Saved().HasOpenDailySpecialLevel = false;
}

}  // namespace Data::Level
