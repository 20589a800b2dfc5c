#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/text/Font.h"
#include "engine/text/RightToLeft.h"

namespace Engine {

enum class TextAlign {
    // clang-format off
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
    // clang-format on
};

// All that decides where letters go. Lengths are canvas units.
struct TextSettings {
    FontRef font;
    float size = 40;
    TextAlign align = TextAlign::MiddleCenter;
    float lineSpacing = 1;    // lines are this many font heights apart
    float letterSpacing = 0;  // parts of the size
    bool wrap = true;         // lines break at the width of the box
    bool cut = false;         // lines beyond the height of the box are not shown
    bool bestFit = false;     // the largest whole size from minSize to maxSize that fits the box
    int minSize = 10;
    int maxSize = 40;
    Vec2 box;
};

// The one way text is laid out, for every kind of label. Positions are measured
// from the upper left corner of the box, y up, so lines go down to negative y.
// Everything is counted in 16-bit units of the text, as its length is; the
// second unit of a pair is a character without width. Characters come as they are
// read; in scripts that run to the left the next one lies left of the one before.
class TextLayout {
public:
    struct Character {
        char32_t letter = 0;
        float x = 0;      // of the cursor
        float width = 0;  // to the next cursor
        int line = 0;
        bool visible = false;  // has a picture, and is not cut off
        bool runsLeft = false;
    };
    struct Line {
        int first = 0;   // character
        float left = 0;  // where it begins, also when it is empty
        float top = 0;
        float height = 0;
        float baseline = 0;
        float width = 0;  // without blanks at its end
    };

    void Arrange(std::string_view text, const TextSettings& settings);

    const std::vector<Character>& Characters() const { return characters_; }
    const std::vector<Line>& Lines() const { return lines_; }  // one empty line when there is no text
    int VisibleCount() const { return visibleCount_; }         // characters on lines that are shown
    float FontSize() const { return size_; }                   // the one that best fit chose
    Vec2 Size() const { return textSize_; }                    // what the text covers

private:
    void Read(std::string_view text, const TextSettings& settings);
    void Break(const TextSettings& settings, float size);
    void EndLine(int first, int end, float size);
    void Balance(TextSettings settings);
    bool Fits(Vec2 box) const;
    void TurnLines();
    void Align(const TextSettings& settings);

    std::vector<Character> characters_;
    std::vector<float> advances_;  // parts of the size, the distance to the next letter counted in
    Directions directions_;
    bool isJapanese_ = false;
    std::vector<Line> lines_;
    int visibleCount_ = 0;
    float size_ = 0;
    Vec2 textSize_;
    bool brokeWord_ = false;
};

}  // namespace Engine
