#pragma once

#include "content/levels/tools/Idea.h"

namespace Sketch {

// Writes woven boards as levels and puts them into the files of the folder levels/.
// Moves and stars are left for the proof to find.
class LevelWriter {
public:
    explicit LevelWriter(const std::filesystem::path& legend);  // signs that every level knows

    std::string Write(const Idea& idea, const Board& board);
    // Into the file of ten levels where it belongs; the old level of that number goes.
    static void Store(const std::filesystem::path& folder, int number, const std::string& level);

private:
    std::string Sign(const Cell& cell);
    std::string FreeSign(const std::string& words) const;
    std::string Bullets(const Idea& idea) const;

    std::map<std::string, std::string> common_, own_;  // signs by what they mean
};

}  // namespace Sketch
