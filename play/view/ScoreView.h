#pragma once

#include "play/model/ElementData.h"

namespace View::Play {

// The points for one element that has just gone: they count up on the level's page
// and, while the element still has a view, pop up there. Nothing in games without a score.
void ShowScore(const Data::Play::Element::ElementData& element, Data::Play::Game::AddScoreReason reason);

}  // namespace View::Play
