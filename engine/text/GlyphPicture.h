#pragma once

#include <cstddef>
#include <vector>

struct FT_Outline_;

namespace Engine {

// Letters are kept at this size, with a margin for outlines and shadows around them.
constexpr int GlyphPixels = 64;
constexpr int GlyphMargin = 12;
// From a length in parts of the font size to a step in the distances below.
constexpr float EdgeStep = 0.5f * GlyphPixels / GlyphMargin;

// A letter as distances to its outline: 0.5 lies on it, 1 is the margin's width
// inside, 0 as far outside.
struct GlyphPicture {
    int width = 0, height = 0;
    float left = 0, top = 0;           // pixels from the cursor on the base line, y up
    std::vector<std::byte> distances;  // rows from the top
};

// The outline of a letter that is GlyphPixels high.
GlyphPicture DrawGlyph(FT_Outline_& outline);

}  // namespace Engine
