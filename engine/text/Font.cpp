/*
 * Turns the letters of a typeface into glyphs on shared textures and measures them in parts of the
 * font size. Get answers from the font's own cache; a new letter is drawn from its FreeType
 * outline by DrawGlyph and packed on a page that all fonts share. Letters the face lacks are
 * copied from the first fallback that has them, so the fallbacks have to be set before such
 * letters are asked for: what is cached isn't looked up again. Kerning caches pairs in the same
 * way and measures against the advance that Get gives.
 */
#include "engine/text/Font.h"

#include <hb-ft.h>
#include <hb.h>

#include <algorithm>
#include <stdexcept>

#include "engine/resource/Resources.h"
#include "engine/text/GlyphPicture.h"

namespace Engine {
namespace {

constexpr int PageSize = 1024;
constexpr int Gap = 1;  // between letters, against bleeding

// Letters of all fonts side by side on shared textures, in rows.
class GlyphPages {
public:
    // Never destroyed: textures may not outlast the graphics context at the end of the program.
    static GlyphPages& Get() {
        static auto* pages = new GlyphPages;
        return *pages;
    }

    void Add(const GlyphPicture& picture, Glyph& glyph) {
        // With x_ at 1000, a picture 40 wide would end at 1040, so it opens a new row below the
        // tallest picture of this one.
        if (x_ + picture.width > PageSize) {
            x_ = 0;
            y_ += rowHeight_ + Gap;
            rowHeight_ = 0;
        }
        // Checked after the row change, because that may have moved y_ past the end of the page.
        if (!page_ || y_ + picture.height > PageSize) StartPage();

        for (int row = 0; row < picture.height; ++row) {
            std::copy_n(picture.distances.begin() + row * picture.width, picture.width,
                        pixels_->begin() + (y_ + row) * PageSize + x_);
        }
        page_->Refresh();
        constexpr float Part = 1.0f / PageSize;
        glyph.texture = page_;
        glyph.area = {static_cast<float>(x_) * Part, static_cast<float>(y_) * Part, static_cast<float>(picture.width) * Part,
                      static_cast<float>(picture.height) * Part};
        x_ += picture.width + Gap;
        rowHeight_ = std::max(rowHeight_, picture.height);
    }

private:
    void StartPage() {
        // Zero means farthest outside, so gaps and unused parts of a page are empty.
        pixels_ = std::make_shared<std::vector<std::byte>>(std::size_t{PageSize} * PageSize);
        // A full page is let go here, but lives on through the glyphs that hold its texture.
        page_ = std::make_shared<Texture>(Pixels{PageSize, PageSize, *pixels_, pixels_, 1});
        x_ = y_ = rowHeight_ = 0;
    }

    std::shared_ptr<std::vector<std::byte>> pixels_;
    TextureRef page_;
    int x_ = 0, y_ = 0, rowHeight_ = 0;
};

std::vector<std::string> fallbackPaths;

FT_Library Library() {
    // Made at the first call. When this throws, the next call tries again.
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType doesn't start");
        return made;
    }();
    return library;
}

}  // namespace

struct Font::Face {
    // FreeType reads from these bytes without copying them, so they must stay for as long as the
    // face does.
    std::shared_ptr<const void> owner;  // of the file's bytes
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* pair = nullptr;

    // Read may throw halfway, hence the checks. The body runs before the members go, so the bytes
    // are still there when the face is closed.
    ~Face() {
        if (pair) hb_buffer_destroy(pair);
        if (shaper) hb_font_destroy(shaper);
        if (face) FT_Done_Face(face);
    }
};

std::shared_ptr<Font> Font::Read(const AssetBytes& source) {
    auto face = std::make_unique<Face>();
    face->owner = source.owner;
    auto* bytes = reinterpret_cast<const FT_Byte*>(source.bytes.data());
    if (FT_New_Memory_Face(Library(), bytes, static_cast<FT_Long>(source.bytes.size()), 0, &face->face) != 0) {
        throw std::runtime_error("it is no font");
    }
    if (!FT_IS_SCALABLE(face->face)) throw std::runtime_error("its letters have no outlines");
    // Has to come before the shaper is made, which takes its scale from the size set on the face.
    FT_Set_Pixel_Sizes(face->face, 0, GlyphPixels);
    face->shaper = hb_ft_font_create_referenced(face->face);
    // The same choice as in Draw, or Kerning would compare hinted advances with unhinted ones.
    hb_ft_font_set_load_flags(face->shaper, FT_LOAD_NO_HINTING);
    face->pair = hb_buffer_create();
    return std::shared_ptr<Font>(new Font(std::move(face)));
}

Font::Font(std::unique_ptr<Face> face) : face_(std::move(face)) {
    const FT_Face font = face_->face;
    // Font units become parts of the size: of 1000 units, an ascender of 800 gives 0.8, a
    // descender of -200 gives 0.2.
    auto perSize = 1 / static_cast<float>(font->units_per_EM);
    ascent_ = static_cast<float>(font->ascender) * perSize;
    descent_ = static_cast<float>(-font->descender) * perSize;
}

Font::~Font() = default;

void Font::SetFallbacks(std::vector<std::string> paths) { fallbackPaths = std::move(paths); }

bool Font::Has(char32_t letter) const { return FT_Get_Char_Index(face_->face, letter) != 0; }

// References stay valid while the map grows. The call on a fallback goes no deeper, since Has was
// asked first; if no font has the letter, glyph 0 of this one stands for it.
const Glyph& Font::Get(char32_t letter) {
    auto [found, isNew] = glyphs_.try_emplace(letter);
    if (!isNew) return found->second;
    const unsigned index = FT_Get_Char_Index(face_->face, letter);
    if (index != 0) return found->second = Draw(index);
    for (const std::string& path : fallbackPaths) {
        auto fallback = Resources::Need<Font>(path);
        if (fallback && fallback->Has(letter)) return found->second = fallback->Get(letter);
    }
    return found->second = Draw(index);
}

Glyph Font::Draw(unsigned index) {
    Glyph glyph;
    if (FT_Load_Glyph(face_->face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return glyph;
    FT_GlyphSlot slot = face_->face->glyph;
    constexpr float PerSize = 1.0f / GlyphPixels;
    // The advance is in 65536ths of a pixel: 2097152 is 32 pixels, or 0.5 of the size.
    glyph.advance = static_cast<float>(slot->linearHoriAdvance) / 65536 * PerSize;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return glyph;
    GlyphPicture picture = DrawGlyph(slot->outline);
    // A blank, such as a space, keeps its advance but gets no texture.
    if (picture.distances.empty()) return glyph;

    GlyphPages::Get().Add(picture, glyph);
    glyph.place = {picture.left * PerSize, (picture.top - static_cast<float>(picture.height)) * PerSize,
                   static_cast<float>(picture.width) * PerSize, static_cast<float>(picture.height) * PerSize};
    return glyph;
}

float Font::Kerning(char32_t left, char32_t right) {
    // The order counts: left fills the upper 32 bits, right the lower. The new entry is 0, so the
    // early returns below are remembered too.
    auto [found, isNew] = kerning_.try_emplace(static_cast<std::uint64_t>(left) << 32 | right);
    if (!isNew) return found->second;
    if (!Has(left) || !Has(right)) return 0;

    // A ligature would join both letters into one glyph and leave no advance to compare.
    constexpr hb_feature_t NoLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    const std::uint32_t letters[] = {left, right};
    hb_buffer_clear_contents(face_->pair);
    hb_buffer_add_utf32(face_->pair, letters, 2, 0, 2);
    hb_buffer_guess_segment_properties(face_->pair);
    hb_buffer_set_direction(face_->pair, HB_DIRECTION_LTR);
    hb_shape(face_->shaper, face_->pair, &NoLigatures, 1);
    unsigned count = 0;
    const hb_glyph_position_t* shaped = hb_buffer_get_glyph_positions(face_->pair, &count);
    if (count != 2) return 0;
    // Positions come in 64ths of a pixel: 1920 is 30 pixels, or 0.46875. If the left letter alone
    // advances 0.5, the kerning is -0.03125.
    float advance = static_cast<float>(shaped[0].x_advance) / 64 / GlyphPixels;
    return found->second = advance - Get(left).advance;
}

}  // namespace Engine
