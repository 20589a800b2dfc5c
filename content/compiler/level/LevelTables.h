#pragma once

#include <map>
#include <string>

#include "content/compiler/TableText.h"
#include "content/compiler/Workshop.h"

// All levels of the folder levels/, packed, and the tables that list them, so
// that moves, stars and rewards stand in one place: beside the drawn board.
namespace Content {

struct LevelContent {
    Bytes file;
    Tables tables;
    std::map<std::string, int> moves;  // by id, for tables that name levels
};

LevelContent ReadLevelContent(Workshop& workshop);

}  // namespace Content
