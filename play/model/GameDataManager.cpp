/*
 * Changes the counters of the running game and keeps them consistent: scores and energies stay
 * within their limits, the best combos follow the current ones, and the piece total follows the
 * counts by kind. Limits and score values come from row 0 of the common table, looked up at each
 * use. Reload clears the last game, after which the start of a level chooses the type, the word
 * and the colours that later calls rely on.
 */
#include "play/model/GameDataManager.h"

#include <algorithm>
#include <cstdint>

#include "core/config/CommonTable.h"
#include "core/utils/Guid.h"
#include "play/model/PlayDataDefine.h"

namespace Data::Play::Game {

namespace {

// Without the row a default one stands in, so callers need no null check. It is static because a
// reference to it is returned.
const ::Config::ConfCommon& Common() {
    static const ::Config::ConfCommon none;
    const auto* common = ::Config::ConfCommon::Get(0);
    return common ? *common : none;
}

// Callers add or multiply in 64 bits first: 1,999,999,990 plus 50 is cut to 2,000,000,000 instead
// of overflowing an int.
int NotOver(std::int64_t score) { return static_cast<int>(std::clamp<std::int64_t>(score, 0, 2'000'000'000)); }

}  // namespace

// AddColorWeight changes only colours already in the map, so they must be entered before its first
// use.
GameDataManager::GameDataManager() { ClearColorWeightOffset(); }

// What is not named here, the start of the level sets.
void GameDataManager::Reload() {
    Round = RealMove = Score = AddMoveCount = Coins = PotCount = PuzzleJigsaw = 0;
    ComboCount = MaxComboCount = UnComboCount = MaxUnComboCount = BombEnergy = LaserEnergy = 0;
    IsHelpShoot = IsMustEliminate = EliminateRound = CoinBomb = CoinLaser = CanRecord = false;
    GameId = Utils::NewGuid();
    GameType = GameType::None;
    GamePlayMode = GamePlayMode::Normal;
    WordId = -1;
    ClearColorWeightOffset();
    GameStartEffect.Clear();
    WordList.clear();
    HasWordList.Clear();
    AddBulletType.clear();
    PuzzleDict.Clear();
    EventPieces.clear();
    ExtraMoves = 0;
}

// CanAddScore follows the type; where it is false, AddScore drops its value without a word.
void GameDataManager::SetGameType(Game::GameType type) {
    GameType = type;
    CanAddScore = type != GameType::Sign && type != GameType::Dc && type != GameType::Special;
}

int GameDataManager::CalcScore(int count, AddScoreReason reason) const {
    auto worth = [count](int each) { return NotOver(std::int64_t{count} * each); };
    switch (reason) {
        case AddScoreReason::Match: return worth(Common().ScoreMatch);
        case AddScoreReason::Destroy: return worth(Common().ScoreDestroy);
        case AddScoreReason::Fall: return worth(Common().ScoreDrop);
        case AddScoreReason::Move: return worth(Common().ScoreMove);
        case AddScoreReason::BlackHole: return worth(Common().ScoreBlackHole);
        default: return 0;
    }
}

void GameDataManager::AddScore(int value) {
    if (CanAddScore) Score = NotOver(std::int64_t{Score} + value);
}

void GameDataManager::SetComboCount(int value) {
    ComboCount = value;
    // The maximum never falls here: a combo of 4 that is reset to 0 leaves it at 4.
    MaxComboCount = std::max(MaxComboCount, value);
}

void GameDataManager::SetUnComboCount(int value) {
    UnComboCount = value;
    MaxUnComboCount = std::max(MaxUnComboCount, value);
}

void GameDataManager::SetBombEnergy(int value) { BombEnergy = std::clamp(value, 0, Common().BombCharge); }

bool GameDataManager::IsBombEnergyMax() const { return BombEnergy >= Common().BombCharge; }

void GameDataManager::SetLaserEnergy(int value) {
    // Stored before the change, so callers can tell the moment of filling: with a charge of 5,
    // going from 4 to 5 makes only IsLaserEnergyMax true, and one more point makes both true.
    LastLaserEnergy = LaserEnergy;
    LaserEnergy = std::clamp(value, 0, Common().RocketCharge);
}

bool GameDataManager::IsLaserEnergyMax() const { return LaserEnergy >= Common().RocketCharge; }

bool GameDataManager::IsLastLaserEnergyMax() const { return LastLaserEnergy >= Common().RocketCharge; }

void GameDataManager::AddColor(ItemColor color) {
    auto& colors = ColorsInThisGame;
    if (std::find(colors.begin(), colors.end(), color) == colors.end()) colors.push_back(color);
}

void GameDataManager::ClearColorWeightOffset() {
    for (ItemColor color : PlayDataDefine::RandomColor) WeightOffset.Set(color, 0);
}

void GameDataManager::AddColorWeight(ItemColor color, int weight) {
    if (int* offset = WeightOffset.Find(color)) *offset += weight;
}

void GameDataManager::InitWord(int count) { WordList.assign(count, false); }

// Places outside the word are ignored.
void GameDataManager::SetWord(int index, bool found) {
    if (index >= 0 && index < static_cast<int>(WordList.size())) WordList[index] = found;
}

bool GameDataManager::GetWordIsTrue(int index) const {
    // DealWord passes -1 for a letter that the word lacks and depends on the answer true.
    return index < 0 || index >= static_cast<int>(WordList.size()) || WordList[index];
}

// An empty list counts as complete, since 0 equals 0.
bool GameDataManager::IsWordAllTrue() const { return GetWordNum() == static_cast<int>(WordList.size()); }

int GameDataManager::GetWordNum() const { return static_cast<int>(std::count(WordList.begin(), WordList.end(), true)); }

void GameDataManager::AddPuzzle(PuzzleType type, int count) {
    PuzzleDict[type] += count;
    PuzzleJigsaw += count;
}

}  // namespace Data::Play::Game
