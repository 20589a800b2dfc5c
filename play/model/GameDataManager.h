#pragma once

#include <string>
#include <vector>

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "play/model/Hex.h"
#include "play/model/PlayTypes.h"
#include "progress/booster/BoosterDataDefine.h"

namespace Data::Play::Game {

// The counters of the game in progress: which level it is and where it came from,
// score, combos, energies, moves, rounds, colours, words and collected pieces.
// Nothing of it is saved; after a game the values stay until Reload, because the
// result pages read them.
//
// Plain values are set directly. Where changing one has bounds or changes another,
// there is a function: use it.
class GameDataManager : public Utils::Singleton<GameDataManager> {
public:
    // --- the level
    int LevelId = 0;
    std::string LevelIdStr;                    // for analytics
    int ViewLevelId = 0;                       // the number that the player sees
    int MaxLevelId = 0;                        // the player's next main level when the game started
    std::string GameId = "None";               // a new one for each game
    Game::GameType GameType = GameType::None;  // SetGameType
    GameFrom From = GameFrom::None;
    Game::GamePlayMode GamePlayMode = GamePlayMode::Normal;
    bool BombLock = false, LaserLock = false;  // the item is locked in this level
    int BoardIdentifyRate = 0;                 // how often the next bullet is chosen by reading the board, in percent
    int TotalGoal = 0, TotalRarara = 0, TotalElement = 0, TotalRow = 0, RealRow = 0, TotalMove = 0;  // at the start
    int CoinMax = 0;         // worth of all coins on the board at the start
    bool CanRecord = false;  // the turn recorder may record this game
    Engine::OrderedMap<Booster::BoosterDataDefine::GameStartEffect, Booster::BoosterCurrencyType> GameStartEffect;

    int ExtraMoves = 0;                   // that the player brought along
    std::vector<PuzzleType> EventPieces;  // put on its board

    // --- score and combos
    int Score = 0;  // AddScore
    bool CanAddScore = true;
    int ComboCount = 0, MaxComboCount = 0;      // rounds in a row with an elimination
    int UnComboCount = 0, MaxUnComboCount = 0;  // ... without one
    int Coins = 0;                              // collected in this game

    // --- items
    int BombEnergy = 0, LaserEnergy = 0;
    int LastLaserEnergy = 0;                   // before the last change
    bool CoinBomb = false, CoinLaser = false;  // charged with coins

    // --- moves and rounds
    int Round = 0;
    int RealMove = 0;             // really played
    int AddMoveCount = 0;         // purchases of extra moves ...
    int AddMoveCountByCoin = 0;   // ... paid with coins
    bool EliminateRound = false;  // something was eliminated in this round
    bool IsSkipGameEnd = false;   // the player skipped the end of the game
    Play::Game::ShootType ShootType = ShootType::None;
    bool IsHelpShoot = false;      // aim assist made this shot
    Utils::Hex CenterHex;          // centre of the current shot or item
    bool IsMustEliminate = false;  // the next generated bullet must be able to eliminate

    // --- colours and bullets
    std::vector<ItemColor> ColorsInThisGame;          // AddColor; in order of first appearance
    Engine::OrderedMap<ItemColor, int> WeightOffset;  // makes a colour likelier in this round
    std::vector<BulletRararaType> AddBulletType;      // bullets that the launcher gets this round

    // --- special levels
    int PotCount = 0;                                // pots saved
    int WordId = -1;                                 // the level's word, -1 for none
    std::vector<bool> WordList;                      // InitWord; the letters found, by place in the word
    Engine::OrderedSet<int> HasWordList;             // letters that stand on the board under smoke
    int PuzzleJigsaw = 0;                            // event pieces collected, of all kinds
    Engine::OrderedMap<PuzzleType, int> PuzzleDict;  // AddPuzzle; of each kind
    int DailyQuestId = 0, DailyQuestCount = 0;

    GameDataManager();
    void Reload();  // for a new game

    void SetGameType(Game::GameType type);  // only main and test games count a score
    int CalcScore(int count, AddScoreReason reason) const;
    void AddScore(int value);

    void SetComboCount(int value);
    void AddComboCount(int value) { SetComboCount(ComboCount + value); }
    void SetUnComboCount(int value);
    void AddUnComboCount(int value) { SetUnComboCount(UnComboCount + value); }

    // From 0 to the item's charge.
    void SetBombEnergy(int value);
    void AddBombEnergy(int value) { SetBombEnergy(BombEnergy + value); }
    bool IsBombEnergyMax() const;
    void SetLaserEnergy(int value);
    void AddLaserEnergy(int value) { SetLaserEnergy(LaserEnergy + value); }
    bool IsLaserEnergyMax() const;
    bool IsLastLaserEnergyMax() const;  // it was full before its last change

    void AddRealMove(bool isPre, int value) { RealMove += isPre ? 0 : value; }

    void AddColor(ItemColor color);
    void ClearColorWeightOffset();
    void AddColorWeight(ItemColor color, int weight);  // red, yellow, blue and green only

    void InitWord(int count);
    void SetWord(int index, bool found);
    bool GetWordIsTrue(int index) const;  // also for a place that the word does not have
    bool IsWordAllTrue() const;
    int GetWordNum() const;

    void AddPuzzle(PuzzleType type, int count);
    int GetPuzzleCount(PuzzleType type) const { return PuzzleDict.Get(type); }
};

}  // namespace Data::Play::Game
