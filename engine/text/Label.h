#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace Engine {

// What letters look like besides their colour. Lengths are parts of the font size.
struct TextLook {
    float weight = 0;   // thickens the letters, up to about 0.05
    float outline = 0;  // its width, up to about 0.12
    Color outlineColor{0, 0, 0, 1};
    Vec2 shadowOffset{};
    float shadowSoftness = 0;       // 0 sharp, 0.1 very soft
    Color shadowColor{0, 0, 0, 0};  // clear: no shadow

    friend bool operator==(const TextLook&, const TextLook&) = default;
};

// Text in the rectangle of its node, on a page or in the world. Laid out again
// only when text, font, size or box really changes; until then single letters
// may be moved and coloured through Letters and Upload.
class Label : public Graphic {
public:
    Label() { SetCatchesTouches(false); }  // what lies under the letters is what one wants to touch

    const std::string& Text() const { return text_; }
    void SetText(std::string_view text);

    // The box in here is not used: it follows the rectangle.
    const TextSettings& Settings() const { return settings_; }
    void SetSettings(const TextSettings& settings);
    void SetFont(FontRef font);
    void SetFontSize(float size);
    void SetLook(const TextLook& look);
    void SetOutlineColor(Color color);

    // As shown now; laid out first if needed.
    const TextLayout& Layout();

    // One letter's quad: 4 vertices from `firstVertex` on in GetMesh().vertices, lower
    // left first, then clockwise. Positions count from the node.
    struct Letter {
        bool visible = false;
        int firstVertex = 0;
        int part = 0;  // of the mesh: letters may lie in several textures
        float baseline = 0;
    };
    const std::vector<Letter>& Letters();  // as many as Layout has characters
    Rect MeshBounds();                     // around all letters
    void RebuildNow();
    // Letters were moved or coloured: outline and shadow follow them.
    void Upload();

    // Told after any label was rebuilt. A listener may change its letters, or have it rebuilt again.
    static inline Signal<Label&> Rebuilt;

    Vec2 ContentSize() const override;

    template <class V>
    void Fields(V& v) {
        Graphic::Fields(v);
        v("text", text_);
        v("font", settings_.font);
        v("size", settings_.size);
        v("align", settings_.align);
        v("lineSpacing", settings_.lineSpacing);
        v("letterSpacing", settings_.letterSpacing);
        v("wrap", settings_.wrap);
        v("cut", settings_.cut);
        v("bestFit", settings_.bestFit);
        v("minSize", settings_.minSize);
        v("maxSize", settings_.maxSize);
        v("weight", look_.weight);
        v("outline", look_.outline);
        v("outlineColor", look_.outlineColor);
        v("shadowOffset", look_.shadowOffset);
        v("shadowSoftness", look_.shadowSoftness);
        v("shadowColor", look_.shadowColor);
    }

protected:
    // For labels that lay out differently, for example with another smallest size.
    virtual TextSettings SettingsFor(Vec2 box) const;
    void FillMesh(Mesh& mesh) override;
    void OnMeshBuilt() override { Rebuilt(*this); }
    void OnResize() override { MarkLayoutChanged(); }

private:
    void MarkLayoutChanged();
    void FollowLetters(Mesh& mesh) const;

    std::string text_;
    TextSettings settings_;
    TextLook look_;
    TextLayout layout_;
    std::vector<Letter> letters_;
    int shownCount_ = 0;
    bool layoutChanged_ = true;
};

}  // namespace Engine
