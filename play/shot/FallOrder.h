#pragma once

#include <vector>

#include "play/model/GridData.h"

namespace Logic::Play {

// How an element that nothing holds is seen to fall.
struct Falling {
    Data::Play::Grid::ElementRef Element;
    int Column;   // where it comes down
    float Delay;  // seconds until it lets go
};

// The lowest row goes first. Those of a row scatter by chance, but keep their order,
// and none goes far.
std::vector<Falling> OrderFall(const Data::Play::Grid::ElementList& fallen);

}  // namespace Logic::Play
