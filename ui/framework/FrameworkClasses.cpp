/*
 * Binds strings to component classes, one RegisterComponent call for each, so that a template can
 * ask for a component by a word. The code itself finds these components by their type, as
 * BaseUI::Create does, and never needs the strings. A new label or widget needs its header
 * included above and a line in the function below. The classes lie in several namespaces, but the
 * strings carry none, so each string has to differ from the others.
 */
#include "ui/framework/FrameworkClasses.h"

#include "core/utils/InputListener.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/ui/Image.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/GlyfenCurve.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/label/LangTextPro.h"
#include "ui/framework/label/TextUnderLine.h"
#include "ui/framework/widget/ButtonEx.h"
#include "ui/framework/widget/ButtonScaleAnim.h"
#include "ui/framework/widget/ItemToastView.h"
#include "ui/framework/widget/LockedShake.h"
#include "ui/framework/widget/LoopView.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/framework/widget/RewardSlot.h"
#include "ui/framework/widget/SectorLayoutGroup.h"
#include "ui/framework/widget/StateInputField.h"
#include "ui/framework/widget/TweenGroup.h"
#include "ui/framework/widget/UIGradientColorful.h"
#include "ui/framework/widget/UIToggle.h"

namespace UI {

void RegisterFrameworkClasses() {
    using namespace Extension;
    using Engine::RegisterComponent;
    // The string need not be the class name: BaseUIRes goes by "UIRes" here, so renaming the class
    // leaves templates as they are.
    RegisterComponent<Core::BaseUIRes>("UIRes");
    // BaseUI::Create looks for this class on the child "Raycast"; a GamePage that has it blocks
    // touches by itself instead of through the manager.
    RegisterComponent<UIRaycast>("UIRaycast");

    RegisterComponent<CountdownText>("CountdownText");
    RegisterComponent<LangText>("LangText");
    RegisterComponent<LangTextPro>("LangTextPro");
    RegisterComponent<ResizeText>("ResizeText");
    RegisterComponent<Glyfen::GlyfenCurve>("GlyfenCurve");
    RegisterComponent<Glyfen::GlyfenVertexAnim>("GlyfenVertexAnim");
    RegisterComponent<Utils::TextUnderLine>("TextUnderLine");

    RegisterComponent<ButtonEx>("ButtonEx");
    RegisterComponent<ButtonScaleAnim>("ButtonScaleAnim");
    RegisterComponent<ButtonUniformScaleAnim>("ButtonUniformScaleAnim");
    RegisterComponent<FixTouchInput>("FixTouchInput");
    // This one comes from core/utils, not from the widget folder.
    RegisterComponent<Utils::InputListener>("InputListener");
    RegisterComponent<ItemToastView>("ItemToastView");
    RegisterComponent<LockedShake>("LockedShake");
    // Each direction is a class of its own with its own string.
    RegisterComponent<LoopView::HorizontalLoopView>("HorizontalLoopView");
    RegisterComponent<LoopView::VerticalLoopView>("VerticalLoopView");
    RegisterComponent<NewButtonScaleAnim>("NewButtonScaleAnim");
    RegisterComponent<PelixSlider>("PelixSlider");
    RegisterComponent<RewardSlot>("RewardSlot");
    RegisterComponent<StateInputField>("StateInputField");
    RegisterComponent<UIGradientColorful>("UIGradientColorful");
    RegisterComponent<UIToggle>("UIToggle");

    // For templates to come: none has one of these today.
    RegisterComponent<SectorLayoutGroup::SectorLayoutGroup>("SectorLayoutGroup");
    RegisterComponent<TextEx>("TextEx");
    RegisterComponent<Utils::TweenAnimation>("TweenAnimation");
    RegisterComponent<Utils::TweenGroup>("TweenGroup");
}

}  // namespace UI
