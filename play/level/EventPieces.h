#pragma once

#include "play/model/GridData.h"

namespace Logic::Play {

// While a collecting event runs, a main level carries some of its pieces: on free
// cells beside the bubbles, drawn from the play stream. They are no goals.
class EventPieces {
public:
    using ElementList = Data::Play::Grid::ElementList;

    using Pieces = std::vector<Data::Play::PuzzleType>;

    static Pieces Wanted();  // by the events that run now, in the game that starts
    static ElementList Place(const Pieces& pieces);
};

}  // namespace Logic::Play
