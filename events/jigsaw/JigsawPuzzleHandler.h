#pragma once

#include <string>

namespace Handler {

// The rules of the jigsaw. A picture is called a round.
class JigsawPuzzleHandler {
public:
    // Where the picture and its pieces lie. Empty, after a log line, for what is not there.
    static std::string GetJigsawAtlasName(int round);
    static std::string GetJigsawPieceName(int round, int pieceId);
};

}  // namespace Handler
