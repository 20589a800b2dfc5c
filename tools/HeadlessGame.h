#pragma once

#include <functional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "play/model/PlayLevelConfig.h"
#include "play/model/PlayTypes.h"
#include "tools/Hands.h"

namespace Engine {
class Node;
}

namespace Logic {

// Levels played without a window, as fast as the rules go: for simulated players,
// tests and measurements. It does what the player could do, through LogicManager:
//
//   HeadlessGame game;
//   game.Start(levelId, seed);
//   while (game.IsWaiting()) game.Shoot({1, 5});
//   bool won = game.IsWon();
//
// The same seed and the same calls give the same game. One at a time: it makes the
// services of a level, and ends them.
class HeadlessGame : public Hands {
public:
    static void LoadTables();  // the shipped levels and numbers, once, before the first game

    HeadlessGame();
    ~HeadlessGame() override;

    // A main level by its number on the map. False when there is no such level.
    bool Start(int levelId, int seed);
    bool StartSpecial(int levelId, int seed);                 // bonus and word levels
    bool StartDaily(const std::vector<int>& rows, int seed);  // a run of the daily challenge
    bool StartStage(int stageId, Data::Play::Game::GameType type, int seed);  // anything, by its id in the level file

    // Where the touch lies from the launcher. Each call plays on until the player is asked
    // again; false when the game does not allow it now.
    bool Shoot(Engine::Vec2 touch) override;
    bool Switch() override;
    bool ChooseItem(Data::Play::Panel::PanelDataType type) override;
    bool ChargeItem(Data::Play::Panel::PanelDataType type);
    bool AddBullet(Data::Play::BulletRararaType type);
    bool DeclineMoves();  // the offer of more moves

    double LongestStepMs = 0;  // that the rules have taken in one frame; may be set back

    bool IsWaiting() const override;
    bool IsOffer() const;    // out of moves: more are offered
    bool IsWon() const;

private:
    bool Begin(const std::function<void()>& start);
    bool Run(bool isAllowed);
    static bool IsResting();

    Engine::Handle<Engine::Node> node_;
};

}  // namespace Logic
