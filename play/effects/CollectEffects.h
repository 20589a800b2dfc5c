#pragma once

#include "play/effects/ElementEffect.h"

// Elements from which the player gains something.
namespace Logic::Play::PlayEffect {

class CoinEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

private:
    int coins_ = 0;  // granted
};

// The coin of seven cells clears the whole board above the lowest row in play, seen or
// not, and grants every coin on it.
class SevenCellCoinEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
};

// A piece for one of the events.
class PuzzleEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

private:
    void ShowFlight(Engine::Vec3 place, float delay) const;

    Data::Play::PuzzleType type_ = Data::Play::PuzzleType::None;
    int pieces_ = 0;  // collected in this game, this one included
};

}  // namespace Logic::Play::PlayEffect
