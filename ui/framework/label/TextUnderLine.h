#pragma once

#include <vector>

#include "engine/ui/MeshEffect.h"

namespace Engine {
class Label;
}

namespace Utils {

// Underlines the label on its node: every line of it, or some of its characters, as for
// a link. The lines have a colour of their own and follow whatever the label says.
class TextUnderLine : public Engine::MeshEffect {
public:
    float LineHeight() const { return lineHeight_; }
    void SetLineHeight(float height);

    void ModifyMesh(Engine::Mesh& mesh, Engine::Graphic& graphic) override;

    template <class V>
    void Fields(V& v) {
        v("ignoreBreakSign", ignoreBreakSign_);
        v("lineHeight", lineHeight_);
        v("lineOffset", lineOffset_);
        v("lineColor", lineColor_);
        v("useRanges", useCustomLineIndexArray_);
        v("ranges", customLineIndexArray_);
    }

private:
    void Underline(Engine::Mesh& mesh, Engine::Label& label, Engine::IntPair range) const;

    bool ignoreBreakSign_ = true;  // the break at the end of a line gets no line
    float lineHeight_ = 1.5f;      // canvas units
    float lineOffset_ = 0;         // down from the lower edge of the text's line
    Engine::Color lineColor_;
    bool useCustomLineIndexArray_ = false;
    std::vector<Engine::IntPair> customLineIndexArray_;  // first and last character, in either order
};

}  // namespace Utils
