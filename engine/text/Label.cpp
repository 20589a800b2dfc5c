/*
 * Lays out a text in the rectangle of its node and fills a mesh with one quad per visible letter
 * and pass: shadow, outline, then the letters themselves. Changes of text or settings outdate
 * layout and mesh, changes of look just the mesh. The vertices stand pass by pass with the same
 * letters in each, so FollowLetters can find the letters at the end and give the passes behind
 * them their place and transparency. Whoever moves or colours letters in the mesh calls Upload
 * afterwards to do this again.
 */
#include "engine/text/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Node.h"
#include "engine/text/GlyphPicture.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

std::uint8_t Byte(float part) { return static_cast<std::uint8_t>(std::lround(Clamp01(part) * 255)); }

// Every letter is drawn once in each pass, so that no outline covers the letter before it.
struct Pass {
    float thicker = 0;
    float softness = 0;
    Vec2 offset;
    Color32 color;
};

struct Passes {
    // In drawing order, back to front. Shadow and outline are there only when they can be seen;
    // the last entry always is.
    std::array<Pass, 3> all;
    std::size_t count = 0;

    Passes(const TextLook& look, float size) {
        if (look.shadowColor.a > 0) {
            // As thick as the outlined letter, so that the shadow belongs to the whole shape.
            all[count++] = {look.weight + look.outline, look.shadowSoftness, look.shadowOffset * size, look.shadowColor};
        }
        if (look.outline > 0 && look.outlineColor.a > 0) all[count++] = {look.weight + look.outline, 0, {}, look.outlineColor};
        // Offset and colour stay empty because FollowLetters leaves this pass alone.
        all[count++] = {look.weight, 0, {}, {}};  // the letters themselves, last
    }
};

}  // namespace

void Label::MarkLayoutChanged() {
    layoutChanged_ = true;
    MarkMeshChanged();
}

void Label::SetText(std::string_view text) {
    if (text_ == text) return;
    text_ = text;
    MarkLayoutChanged();
    GetNode().Rect()->ContentChanged();
}

void Label::SetSettings(const TextSettings& settings) {
    settings_ = settings;
    MarkLayoutChanged();
    GetNode().Rect()->ContentChanged();
}

void Label::SetFont(FontRef font) {
    if (settings_.font == font) return;
    TextSettings changed = settings_;
    changed.font = std::move(font);
    SetSettings(changed);
}

void Label::SetFontSize(float size) {
    if (settings_.size == size) return;
    TextSettings changed = settings_;
    changed.size = size;
    SetSettings(changed);
}

// Look has no part in Layout or ContentSize, so neither the layout nor the parent rectangle needs
// to hear of it.
void Label::SetLook(const TextLook& look) {
    if (look_ == look) return;
    look_ = look;
    MarkMeshChanged();
}

void Label::SetOutlineColor(Color color) {
    TextLook changed = look_;
    changed.outlineColor = color;
    SetLook(changed);
}

TextSettings Label::SettingsFor(Vec2 box) const {
    TextSettings settings = settings_;
    settings.box = box;
    return settings;
}

const TextLayout& Label::Layout() {
    if (!layoutChanged_) return layout_;
    layoutChanged_ = false;
    Rect box = LocalRect();
    layout_.Arrange(text_, SettingsFor({box.width, box.height}));
    return layout_;
}

// Arranges twice in a layout of its own, so the shown one stays as it is. The height is that of
// the text wrapped at the present width, the width that of the text unwrapped: 300 units of text
// in a box of 200, on two lines of 20, give 300 by 40.
Vec2 Label::ContentSize() const {
    Rect box = LocalRect();
    TextSettings settings = SettingsFor({box.width, box.height});
    // Either would fit the text to the box, and the result would no longer tell what the text
    // needs.
    settings.bestFit = settings.cut = false;
    TextLayout layout;
    layout.Arrange(text_, settings);
    float height = layout.Size().y;
    settings.wrap = false;
    layout.Arrange(text_, settings);
    return {layout.Size().x, height};
}

void Label::FillMesh(Mesh& mesh) {
    const TextLayout& layout = Layout();
    const auto& characters = layout.Characters();
    // Hidden characters get an entry too, so that indices match those of the layout.
    letters_.assign(characters.size(), {});
    shownCount_ = 0;
    if (!settings_.font) return;

    const float size = layout.FontSize();
    const Rect box = LocalRect();
    const Color32 color = DrawnColor();
    const Passes passes(look_, size);
    for (std::size_t i = 0; i < characters.size(); ++i) {
        const TextLayout::Line& line = layout.Lines()[static_cast<std::size_t>(characters[i].line)];
        // A whole unit keeps the feet of the letters on one row of pixels.
        letters_[i] = {.visible = characters[i].visible, .baseline = std::round(box.y + box.height + line.baseline)};
        shownCount_ += characters[i].visible ? 1 : 0;
    }
    for (std::size_t p = 0; p < passes.count; ++p) {
        const Pass& pass = passes.all[p];
        for (std::size_t i = 0; i < characters.size(); ++i) {
            Letter& letter = letters_[i];
            if (!letter.visible) continue;
            const Glyph& glyph = settings_.font->Get(characters[i].letter);
            // Comes before part is read below, which names the last part of the mesh.
            mesh.Use(glyph.texture, GetMaterial());
            // Overwritten in each pass, so in the end it points to the letter itself and not to
            // its shadow or outline.
            letter.firstVertex = static_cast<int>(mesh.vertices.size());
            letter.part = static_cast<int>(mesh.parts.size()) - 1;
            Rect place{box.x + characters[i].x + glyph.place.x * size, letter.baseline + glyph.place.y * size,
                       glyph.place.width * size, glyph.place.height * size};
            Vertex* corners = mesh.AddQuad(place, glyph.area, color);
            for (int corner = 0; corner < 4; ++corner) {
                // The distance at which the letter ends. A thickness of 0.06 moves it from 0.5 to
                // 0.34, stored as 87, which lies farther outside.
                corners[corner].edge = Byte(0.5f - pass.thicker * EdgeStep);
                corners[corner].softness = Byte(pass.softness * EdgeStep);
            }
        }
    }
    // So far all passes lie in the same place and have the letters' colour; this sets them apart.
    FollowLetters(mesh);
}

void Label::FollowLetters(Mesh& mesh) const {
    const Passes passes(look_, layout_.FontSize());
    // Vertices in one pass: 10 visible letters make 40, and with three passes the letters
    // themselves begin at 80.
    const auto count = static_cast<std::size_t>(shownCount_) * 4;
    const Vertex* letters = mesh.vertices.data() + (passes.count - 1) * count;
    for (std::size_t p = 0; p + 1 < passes.count; ++p) {
        const Pass& pass = passes.all[p];
        for (std::size_t i = 0; i < count; ++i) {
            Vertex& behind = mesh.vertices[p * count + i];
            behind.position = letters[i].position + pass.offset;
            behind.color = pass.color;
            // Shadow and outline fade with their letter: 128 behind a letter of 128 gives 64.
            behind.color.a = static_cast<std::uint8_t>(pass.color.a * letters[i].color.a / 255);
        }
    }
}

void Label::Upload() { FollowLetters(GetMesh()); }

const std::vector<Label::Letter>& Label::Letters() {
    // Asked for first, so that letters_ belongs to the present text.
    GetMesh();
    return letters_;
}

Rect Label::MeshBounds() {
    const std::vector<Vertex>& vertices = GetMesh().vertices;
    // Read after GetMesh, which may have changed the font size. Each quad has this empty border: 6
    // units at size 32.
    const float margin = layout_.FontSize() * GlyphMargin / GlyphPixels;
    Rect bounds;
    bool isFirst = true;
    for (const Letter& letter : letters_) {
        if (!letter.visible) continue;
        Vec2 low = vertices[static_cast<std::size_t>(letter.firstVertex)].position + Vec2{margin, margin};
        // Two vertices on from the lower left is the upper right corner.
        Vec2 high = vertices[static_cast<std::size_t>(letter.firstVertex) + 2].position - Vec2{margin, margin};
        // The first letter sets the bounds, or the empty rectangle would pull them to the origin.
        // Without visible letters they stay empty.
        if (isFirst) bounds = {low.x, low.y, high.x - low.x, high.y - low.y};
        isFirst = false;
        // Both far edges are taken before x and y move, as they are counted from the old ones.
        float right = std::max(bounds.x + bounds.width, high.x), top = std::max(bounds.y + bounds.height, high.y);
        bounds.x = std::min(bounds.x, low.x);
        bounds.y = std::min(bounds.y, low.y);
        bounds.width = right - bounds.x;
        bounds.height = top - bounds.y;
    }
    return bounds;
}

void Label::RebuildNow() {
    // Marks everything as outdated even when nothing changed, so that GetMesh has to build anew.
    MarkLayoutChanged();
    GetMesh();
}

}  // namespace Engine
