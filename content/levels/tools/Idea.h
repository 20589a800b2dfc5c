#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// What the levels are sketched from, as content/LEVELS.md tells: motifs, which are pieces
// of boards, and ideas, which hang motifs below each other and say what is special.
namespace Sketch {

// A cell before it is a bubble: a sign of the motif, later the words that a legend has for it.
struct Cell {
    std::string what;  // empty: nothing
    std::string with;  // what sits on it
};
using Board = std::vector<std::vector<Cell>>;  // from the top, long and short rows in turn
using Motifs = std::map<std::string, Board, std::less<>>;

// Something that the weaver puts in place of bubbles, or on them.
struct Put {
    int count = 0;
    std::string what;  // "Boom", or "with Lock"
    std::set<std::string> where;
};

struct Idea {
    std::filesystem::path file;
    int line = 0, number = 0;
    std::string difficulty, reward, bullets;
    std::vector<std::string> remarks, colors, motifs;
    std::map<std::string, std::string> legend;
    std::vector<Put> puts;
    int patch = 3;  // bubbles of one colour that are woven together, at most
    int shots = 0;  // that an average player should need
};

std::string ReadFile(const std::filesystem::path& path);
Motifs ReadMotifs(const std::filesystem::path& folder);
std::vector<Idea> ReadIdeas(const std::filesystem::path& folder);

}  // namespace Sketch
