#pragma once

#include "autoplay/DirectHands.h"
#include "engine/scene/Object.h"

namespace Engine {
class Node;
}

namespace Logic {

// Levels played without a window, as fast as the rules go: for simulated players,
// tests and measurements.
//
//   HeadlessGame game;
//   game.Start(levelId, seed);
//   while (game.IsWaiting()) game.Shoot({1, 5});
//   bool won = game.IsWon();
//
// The same seed and the same calls give the same game. One at a time: it makes the
// services of a level, and ends them.
class HeadlessGame : public DirectHands {
public:
    static void LoadTables();  // the shipped levels and numbers, once, before the first game

    HeadlessGame();
    ~HeadlessGame() override;

    double LongestStepMs = 0;  // that the rules have taken in one frame; may be set back

private:
    void PlayOn() override;

    Engine::Handle<Engine::Node> node_;
};

}  // namespace Logic
