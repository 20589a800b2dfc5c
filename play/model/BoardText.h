#pragma once

#include <string>
#include <string_view>

#include "core/pool/Pool.h"

namespace Data::Play::Element {
class ElementData;
}

namespace Data::Play {

// Boards as text, to write them in tests and to look at one in a debugger
// (print BoardText::Write()). Top row first, one word for each cell, odd rows one
// word shorter:
//
//   R       RB   Steel+Lock  .
//     G+Cover  Arrow:RightUp   Ice(Y)
//   .       .    Painter:R   .
//
// A dot is an empty cell. A bubble is the letter of its colour (Red, Yellow, Blue,
// Green, Indigo, Purple, pinK, Orange), two letters for two colours, ? for none.
// Other kinds stand by their name in ElementType, boards as Board1 and Board2; then
//   :   what the kind has of its own: direction, paint colour, stage, worth, number, event
//   +   each buff, cover and creature by its name; +a to +z is smoke over that letter,
//       a ! behind a creature says that it is at work: ghost hiding, fish blown up
class BoardText {
public:
    // Builds the board, groups and counts included. Throws std::invalid_argument and names the word that is wrong.
    static void Read(std::string_view text);
    static std::string Write();  // without the empty rows at the bottom

    static ::Pool::Ref<Element::ElementData> ReadElement(std::string_view word);  // none for a dot
    static std::string WriteElement(const Element::ElementData& element);
};

}  // namespace Data::Play
