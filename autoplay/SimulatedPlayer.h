#pragma once

#include <optional>
#include <random>
#include <string_view>
#include <vector>

#include "autoplay/BoardSight.h"
#include "autoplay/Hands.h"
#include "play/shot/ShotTracer.h"

namespace Logic {

// Plays levels with what a person has: the board on the screen, the bullets in the
// launcher, and the aim line, which tells where a shot would land. Before each shot it
// tries some aims, likes one best and lets go more or less there. It buys nothing.
//
//   SimulatedPlayer player(game, SimulatedPlayer::Average, seed);
//   game.Start(levelId, seed);
//   player.Play();
//   bool won = game.IsWon();
class SimulatedPlayer {
public:
    struct Skill {
        int Aims;             // tried before each shot, from one side to the other
        int Bounces;          // of a shot that they dare to take
        float Slip;           // degrees by which they usually miss their aim
        float Mood;           // share of their judgement that has no reason
        float Attention;      // chance, in each turn, to think of each of: walls, falls, effects, the next bullet, bomb and laser
        bool Spoils = false;  // likes best what clears least
    };
    static const Skill Beginner, Average, Expert, Spoiler;

    // What the tracer logs of an aim that slanted boards turn flat, or throw to and fro: the player's mistake, not the game's.
    static bool IsLostAim(std::string_view logged);

    SimulatedPlayer(Hands& hands, const Skill& skill, int seed) : hands_(hands), skill_(skill), random_(seed) {}

    void Play();  // until the level is won or out of moves
    void TakeTurn();

private:
    // Neighbouring aims that land in the same cell.
    struct Aim {
        float angle, width;  // its middle, degrees
        Utils::Hex target;
    };
    struct Choice {
        float angle = 90, worth = -1;
        void Consider(float otherAngle, float otherWorth);
    };

    bool Remembers();
    void LookAround(int mostBounces);
    Choice ChooseFor(const Data::Play::Element::ElementData& bullet, BoardSight::Foresight foresight);
    std::optional<Choice> ChooseBomb() const;
    std::optional<Choice> ChooseLaser() const;
    void Shoot(float angle);
    float Draw();  // from -1 to 1, mostly near 0

    Hands& hands_;
    const Skill& skill_;
    std::minstd_rand random_;
    BoardSight sight_;
    std::vector<Aim> aims_;
    Play::ShotPath path_;
};

}  // namespace Logic
