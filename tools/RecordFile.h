#pragma once

#include <string>
#include <vector>

#include "tools/RoundMsg.h"

// Files of recorded games, as JSON: the turns of any number of players and games, in any
// order. A turn is a list of keys and whole numbers; fractions are kept ten thousand times
// as large.
namespace Logic {

struct RecordedPlayer {
    std::string UserId;
    std::vector<RecordedGame> Games;  // in the order in which they were played
};

class RecordFile {
public:
    static std::vector<std::string> Find();  // those that come with the project, by their paths
    // Who stands first in the file comes first. Throws std::runtime_error when it is no record.
    static std::vector<RecordedPlayer> Read(const std::string& path);
    static void Write(const std::string& path, const std::vector<RecordedPlayer>& players);
};

}  // namespace Logic
