#pragma once

#include <vector>

#include "content/compiler/Workshop.h"
#include "content/compiler/level/LevelText.h"

// Writes the level file that Data::Play::Config::PlayStageBinLoader reads.
namespace Content {

struct NumberedLevel {
    int id;  // by which tables name it
    const Level* level;
};

Bytes WriteLevelFile(const std::vector<NumberedLevel>& levels);  // throws the first Problem

}  // namespace Content
