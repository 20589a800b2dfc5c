#pragma once

#include <memory>
#include <vector>

#include "core/config/TableEnums.h"
#include "play/level/BoardBuilder.h"
#include "play/model/BasePlayCmd.h"
#include "play/model/PlayLevelConfig.h"

namespace Logic::Play {
class BoardEntry;
}

namespace Logic::Play::PlayCmd {

// Starts a level from its definition, or a run of the daily challenge, whose levels
// stand one above the other: a new game with its seed, its moves and the boosters
// chosen for it, then the board, the launcher and the pieces of running events, one
// step a frame. Its view lets the board scroll in, see BoardEntry.
class GameStartByConfigCmd2 : public BasePlayCmd {
public:
    using GameFrom = Data::Play::Game::GameFrom;
    using GameType = Data::Play::Game::GameType;
    using PlayLevelConfig = Data::Play::Config::PlayLevelConfig;

    GameStartByConfigCmd2();
    ~GameStartByConfigCmd2() override;

    // The seed counts for recorded games only.
    void Init(PlayLevelConfig config, int random, GameFrom from, GameType type);
    void Init(std::vector<int> ids, std::vector<PlayLevelConfig> configs, int random, GameFrom from, GameType type);

    void OnExecute() override;
    void OnLogicUpdate() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Break() override;
    void Clear() override;

private:
    // --- the new game
    void StartGame();
    void SetLevel();
    void SetWord();
    int CountMoves() const;
    bool IsRun() const { return type_ == GameType::Dc; }

    // --- the steps after it; each is done when it answers true
    bool BuildRows() { return board_.BuildRows(); }
    bool CompleteBoard();
    bool FillLauncher();
    bool PlacePieces();
    bool FinishLogic();
    void Report() const;

    std::vector<int> ids_;  // of the stages of a run
    std::vector<PlayLevelConfig> levels_;
    int random_ = 0;
    GameFrom from_ = GameFrom::None;
    GameType type_ = GameType::None;
    Data::Level::LevelMode mode_{};

    BoardBuilder board_;
    Data::Play::Grid::ElementList pieces_;  // of events
    int step_ = 0;
    std::unique_ptr<BoardEntry> entry_;
};

}  // namespace Logic::Play::PlayCmd
