/*
 * Draws strokes under a label by adding quads to its mesh. ModifyMesh picks the character ranges,
 * the whole text or the custom ones, and Underline splits each range by the rows of the layout, so
 * wrapped text gets a stroke per row.
 */
#include "ui/framework/label/TextUnderLine.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "engine/ui/UiRect.h"

namespace Utils {

void TextUnderLine::SetLineHeight(float height) {
    lineHeight_ = height;
    Redraw();
}

void TextUnderLine::ModifyMesh(Engine::Mesh& mesh, Engine::Graphic& graphic) {
    auto* label = dynamic_cast<Engine::Label*>(&graphic);
    Engine::Vec2 box = GetNode().Rect()->Size();
    if (!label || box.x <= 0 || box.y <= 0) return;
    // Ranges include their last index, so this one reaches a character too far, and Underline cuts
    // it off.
    if (!useCustomLineIndexArray_) return Underline(mesh, *label, {0, label->Layout().VisibleCount()});
    for (Engine::IntPair range : customLineIndexArray_) Underline(mesh, *label, range);
}

// One stroke for each line of the text that the range touches.
void TextUnderLine::Underline(Engine::Mesh& mesh, Engine::Label& label, Engine::IntPair range) const {
    const Engine::TextLayout& layout = label.Layout();
    const auto& characters = layout.Characters();
    const Engine::Rect box = GetNode().Rect()->LocalRect();
    // The two ends may come in either order: 7 and 3 cover characters 3 to 7.
    const int end = std::min(std::max(range.x, range.y) + 1, layout.VisibleCount());

    for (int next = std::max(std::min(range.x, range.y), 0); next < end;) {
        const int first = next, row = characters[first].line;
        while (next < end && characters[next].line == row) ++next;
        // Leaves out a closing line break. If the row holds nothing else, last falls before first
        // and no stroke is drawn.
        const int last = next - (ignoreBreakSign_ && characters[next - 1].letter == '\n' ? 2 : 1);
        if (last < first) continue;

        const Engine::TextLayout::Line& line = layout.Lines()[row];
        // In text that runs to the left, the first character stands at the right end.
        const bool runsLeft = characters[first].runsLeft;
        const auto& leftmost = characters[runsLeft ? last : first];
        const auto& rightmost = characters[runsLeft ? first : last];
        const float left = leftmost.x, right = rightmost.x + rightmost.width;
        const float middle = box.y + box.height + line.top - line.height - lineOffset_;
        mesh.Use(nullptr);
        // The stroke is centred: a height of 4 reaches 2 above and 2 below the middle.
        mesh.AddQuad({box.x + left, middle - lineHeight_ / 2, right - left, lineHeight_}, {}, lineColor_);
    }
}

}  // namespace Utils
