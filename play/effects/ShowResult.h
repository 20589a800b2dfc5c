#pragma once

#include <functional>

#include "play/model/PlayManager.h"

namespace Logic::Play {

// Plays what a hit did to an element, after so many seconds, and the points that a
// removal brings; calls back when it has played. Returns when the next result of the
// same element may begin. A removal ends what its picture was doing, at once.
float ShowResult(ElementData& element, EliminateResult result, float delay, Data::Play::Game::AddScoreReason reason,
                 Data::Play::ItemColor color = Data::Play::ItemColor::None, float smokeDelay = -1,
                 std::function<void()> then = {});
// The points for one element, and after so many seconds their number at its view.
void ShowScore(const ElementData& element, Data::Play::Game::AddScoreReason reason, float delay = 0.2f);
// Back into the cell beside which something has pushed the picture, unless the element has moved on since.
void SettleIn(Utils::Hex cell, const ElementData& element);

// What a hit does spreads outwards like a wave: the seconds until it has come so far.
float WaveDelay(Utils::Hex center, Utils::Hex cell);

}  // namespace Logic::Play
