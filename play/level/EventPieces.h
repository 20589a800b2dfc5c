#pragma once

#include "play/model/GridData.h"

namespace Logic::Play {

// While a collecting event runs, a main level carries some of its pieces: on free
// cells beside the bubbles, drawn from the play stream. They are no goals.
class EventPieces {
public:
    using ElementList = Data::Play::Grid::ElementList;

    static ElementList Place();  // for the events that run now
    static ElementList Place(const std::vector<Data::Play::PuzzleType>& pieces);
};

}  // namespace Logic::Play
