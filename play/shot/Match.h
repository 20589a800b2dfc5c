#pragma once

#include <vector>

#include "play/model/GridData.h"

// What counts as a match: neighbours of one colour, enough of them within reach.
namespace Logic::Play {

constexpr int LeastMatch = 3;

// The rows in which matches are counted and removed: two screens from the lowest up.
struct MatchRows {
    int min, max;
    MatchRows();
};

// The matches that the bullet completes where it has landed, one for each of its colours.
std::vector<Data::Play::Grid::ElementList> FindMatches(const Data::Play::Element::ElementData& bullet);

}  // namespace Logic::Play
