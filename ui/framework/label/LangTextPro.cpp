/*
 * Hands one text to every label named in the template, and refreshes all such labels together with
 * the curves and animations on them.
 */
#include "ui/framework/label/LangTextPro.h"

#include "engine/text/Label.h"
#include "ui/framework/label/GlyfenCurve.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/RefreshSlowly.h"

using Engine::Scene;

namespace UI::Extension {

std::vector<LangTextPro*> LangTextPro::GetAllLangText() { return Scene::All<LangTextPro>(); }
std::vector<Glyfen::GlyfenCurve*> LangTextPro::GetAllCurve() { return Scene::All<Glyfen::GlyfenCurve>(false); }
std::vector<Glyfen::GlyfenVertexAnim*> LangTextPro::GetAllVertexAnim() { return Scene::All<Glyfen::GlyfenVertexAnim>(); }

void LangTextPro::RefreshAllLang() {
    // Texts come first, so that curves bend the new letters and animations time themselves by the
    // new letter count.
    for (LangTextPro* label : GetAllLangText()) label->RefreshLang();
    for (Glyfen::GlyfenCurve* curve : GetAllCurve()) curve->WarpText();
    for (Glyfen::GlyfenVertexAnim* animation : GetAllVertexAnim()) animation->PlayAnimation();
}

Engine::Routine LangTextPro::RefreshAllLang(int intervalNum) { return RefreshSlowly<LangTextPro>(intervalNum); }

void LangTextPro::Show(const std::string& text) {
    for (const auto& label : {text_, uiMeshText_, worldMeshText_}) {
        // A template may leave labels unnamed; those handles are empty.
        if (label) label->SetText(text);
    }
}

}  // namespace UI::Extension
