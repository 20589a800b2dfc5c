#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace Engine {

// What letters look like besides their colour. Lengths are parts of the font size.
struct TextLook {
    float weight = 0;  // thickens the letters, up to about 0.06
    float outline = 0; // width, up to about 0.15
    Color outlineColor{0, 0, 0, 1};
    Vec2 shadowOffset;
    float shadowSoftness = 0;  // 0 sharp, 0.15 very soft
    Color shadowColor{0, 0, 0, 0};  // clear: no shadow

    template <class V>
    void Fields(V& v) {
        v("weight", weight);
        v("outline", outline);
        v("outlineColor", outlineColor);
        v("shadowOffset", shadowOffset);
        v("shadowSoftness", shadowSoftness);
        v("shadowColor", shadowColor);
    }
};

// Text in the rectangle of its node, on a page or in the world. Laid out again
// only when text, font, size or box really changes; until then single letters
// may be moved and coloured through Letters and Upload.
class Label : public Graphic {
public:
    const std::string& Text() const { return text_; }
    void SetText(std::string_view text);

    const TextSettings& Settings() const { return settings_; }  // the box aside, which follows the rectangle
    void SetSettings(const TextSettings& settings);
    void SetFont(FontRef font);
    void SetFontSize(float size);
    const TextLook& Look() const { return look_; }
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
    const std::vector<Letter>& Letters();
    Rect MeshBounds();  // around all letters
    void RebuildNow();
    // Letters were moved or coloured: outline and shadow follow them.
    void Upload();

    // Called after any label was rebuilt; a listener may change its letters, or have it rebuilt again.
    static int AddRebuildListener(std::function<void(Label&)> listener);
    static void RemoveRebuildListener(int listener);

    Vec2 ContentSize() const override;

protected:
    // For labels that lay out differently, for example with another smallest size.
    virtual TextSettings SettingsFor(Vec2 box) const;
    void FillMesh(Mesh& mesh) override;

private:
    std::string text_;
    TextSettings settings_;
    TextLook look_;
    TextLayout layout_;
    std::vector<Letter> letters_;
    bool layoutChanged_ = true;
};

}  // namespace Engine
