#pragma once

#include "engine/scene/Node.h"
#include "ui/framework/label/LangContent.h"

namespace Engine {
class Label;
}
namespace Glyfen {
class GlyfenCurve;
class GlyfenVertexAnim;
}  // namespace Glyfen

namespace UI::Extension {

// Says the same (see LangContent) on up to three labels named in its template: one
// that is plain, one with letters that move, one in the world.
class LangTextPro : public Engine::Component, public LangContent {
public:
    static std::vector<LangTextPro*> GetAllLangText();       // hidden ones too
    static std::vector<Glyfen::GlyfenCurve*> GetAllCurve();  // shown ones only
    static std::vector<Glyfen::GlyfenVertexAnim*> GetAllVertexAnim();
    static void RefreshAllLang();                            // bends curved texts again, and starts animated ones
    static Engine::Routine RefreshAllLang(int intervalNum);  // the labels alone, so many a frame

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("uiMeshText", uiMeshText_);
        v("worldMeshText", worldMeshText_);
    }

protected:
    void Show(const std::string& text) override;

private:
    Engine::Handle<Engine::Label> text_, uiMeshText_, worldMeshText_;
};

}  // namespace UI::Extension
