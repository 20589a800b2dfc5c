#pragma once

#include <span>
#include <string>
#include <vector>

// Scripts that run from right to left. Texts are kept as they are read; only the
// layout knows in which order a line is drawn, for it alone knows the lines.
namespace Engine {

struct Directions {
    std::vector<signed char> levels;  // of each letter: odd ones run to the left. Empty: everything runs to the right
    bool startsRight = false;         // the text as a whole begins at the right
};

// Gives letters the forms in which they join their neighbours. One that melts into
// another becomes a blank without width, so that there are as many as before.
Directions JoinLetters(std::u32string& letters);

// The letters of one line as they stand from left to right.
std::vector<int> DrawingOrder(std::span<const signed char> levels);

}  // namespace Engine
