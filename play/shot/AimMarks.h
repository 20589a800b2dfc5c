#pragma once

#include <vector>

#include "play/shot/ShotTracer.h"

namespace Logic::Play {

// The cells that the aim marks: those that the special elements beside the landing cell and the bullet
// itself would reach. What these set off in their turn is left for the player to see.
std::vector<Utils::Hex> CellsAimedAt(const ShotPath& path, const Data::Play::Element::ElementData* bullet);

// What the launcher's bomb destroys around the cell where it lands. The cell itself is free.
std::vector<Utils::Hex> CellsAroundBomb(Utils::Hex target);

}  // namespace Logic::Play
