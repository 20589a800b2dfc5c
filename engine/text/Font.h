#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Texture.h"
#include "engine/resource/PackFile.h"

namespace Engine {

// One letter as a font draws it. Lengths are parts of the font size, so one
// glyph serves every size.
struct Glyph {
    float advance = 0;
    Rect place;          // of the quad, from the cursor on the base line, y up; has a margin for outline and shadow
    Rect area;           // of the quad in the texture
    TextureRef texture;  // none for blanks
};

// A typeface. Letters are drawn once, when first needed, as distances to their
// outline: one small picture stays sharp at any size and carries outlines and
// soft shadows too. Letters that the typeface lacks come from the fallback fonts.
class Font {
public:
    static constexpr std::string_view Ending = ".font";
    static std::shared_ptr<Font> Read(const AssetBytes& source);  // a TrueType or OpenType file; throws with the reason
    ~Font();

    const Glyph& Get(char32_t letter);
    float Kerning(char32_t left, char32_t right);
    // Parts of the font size. Both together are one line at spacing 1.
    float Ascent() const { return ascent_; }
    float Descent() const { return descent_; }  // positive

    // Built-in fonts that all others ask, one after another, for what they lack; each read when it is first needed.
    static void SetFallbacks(std::vector<std::string> paths);

private:
    struct Face;
    explicit Font(std::unique_ptr<Face> face);
    bool Has(char32_t letter) const;
    Glyph Draw(unsigned index);

    std::unique_ptr<Face> face_;
    std::unordered_map<char32_t, Glyph> glyphs_;
    std::unordered_map<std::uint64_t, float> kerning_;
    float ascent_ = 0;
    float descent_ = 0;
};

using FontRef = std::shared_ptr<Font>;

}  // namespace Engine
