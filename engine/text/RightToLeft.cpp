/*
 * Finds which letters run to the left with FriBidi, gives Arabic letters their joined forms, and
 * turns levels into a drawing order. JoinLetters takes the whole text, paragraph by paragraph, and
 * changes it in place. DrawingOrder takes the levels of a single line, since the order depends on
 * where that line ends. Levels left empty mean that no letter runs to the left.
 */
#include "engine/text/RightToLeft.h"

#include <fribidi.h>

#include <algorithm>
#include <numeric>

namespace Engine {
namespace {

constexpr char32_t FirstLetterToTheLeft = 0x590;
constexpr char32_t NoWidth = 0x200B;

bool RunsLeft(char32_t letter) {
    return letter >= FirstLetterToTheLeft && FRIBIDI_IS_RTL(fribidi_get_bidi_type(static_cast<FriBidiChar>(letter)));
}

// A paragraph has one main direction: that of its first word. True: to the left.
bool JoinParagraph(std::span<char32_t> letters, std::span<signed char> levels) {
    const auto size = letters.size();
    const auto count = static_cast<FriBidiStrIndex>(size);
    std::vector<FriBidiChar> text(letters.begin(), letters.end());
    std::vector<FriBidiCharType> types(size);
    std::vector<FriBidiBracketType> brackets(size);
    std::vector<FriBidiJoiningType> joins(size);
    FriBidiParType direction = FRIBIDI_PAR_ON;
    fribidi_get_bidi_types(text.data(), count, types.data());
    fribidi_get_bracket_types(text.data(), count, types.data(), brackets.data());
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data())) return false;

    // Shaping reads the joining types that fribidi_join_arabic has settled from the neighbours, so
    // these three calls must keep their order.
    fribidi_get_joining_types(text.data(), count, joins.data());
    fribidi_join_arabic(types.data(), count, levels.data(), joins.data());
    fribidi_shape(FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, levels.data(), count, joins.data(), text.data());
    std::ranges::transform(text, letters.begin(), [](FriBidiChar letter) {
        return letter == FRIBIDI_CHAR_FILL ? NoWidth : static_cast<char32_t>(letter);
    });
    return FRIBIDI_IS_RTL(direction);
}

}  // namespace

Directions JoinLetters(std::u32string& letters) {
    Directions directions;
    if (std::ranges::none_of(letters, RunsLeft)) return directions;
    directions.levels.resize(letters.size());
    // A line feed belongs to no paragraph and keeps level 0: in "ab\ncd" the first pass takes two
    // letters and the next begins at 3.
    for (std::size_t first = 0; first < letters.size();) {
        std::size_t size = std::min(letters.find('\n', first), letters.size()) - first;
        bool startsRight =
            size > 0 && JoinParagraph(std::span(letters).subspan(first, size), std::span(directions.levels).subspan(first, size));
        directions.startsRight |= startsRight;
        first += size + 1;
    }
    return directions;
}

// From the deepest level to the first, each run of letters that lie so deep is turned around.
std::vector<int> DrawingOrder(std::span<const signed char> levels) {
    std::vector<int> order(levels.size());
    std::iota(order.begin(), order.end(), 0);
    int deepest = levels.empty() ? 0 : std::ranges::max(levels);
    for (int level = deepest; level > 0; --level) {
        // Asks for the level of the letter that now stands at a place, not of the place: levels 0
        // 1 1 2 2 give 0 1 2 4 3 after level 2 and 0 3 4 2 1 after level 1.
        auto isDeep = [&](int at) { return levels[static_cast<std::size_t>(at)] >= level; };
        for (auto run = std::ranges::find_if(order, isDeep); run != order.end();) {
            auto end = std::find_if_not(run, order.end(), isDeep);
            std::reverse(run, end);
            run = std::find_if(end, order.end(), isDeep);
        }
    }
    return order;
}

}  // namespace Engine
