/*
 * Lets a tester pick an effect and two eases and watch the effect fly from one mark to the other.
 * Init fills the lists once, and the buttons lead to Preview, directly or through Step, which
 * first moves the choice on. Each preview takes its own info object from the factory, and that
 * object is what later finds and removes the effect.
 */
#include "tools/PfxPreview.h"

#include <fmt/format.h>

#include "core/delay/DelayViewManager.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Dropdown.h"
#include "tools/EffectSamples.h"
#include "ui/bindings/PfxPreviewUI.h"
#include "ui/effects/PfxDefine.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/label/LangText.h"

namespace View::PfxPreview {

using Effect::Pfx::PfxDefine;
using Effect::Pfx::PfxManager;
using Effect::Pfx::PfxType;
using Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr float WaitTime = 0.2f, FlightTime = 1, StayTime = 0.5f;  // seconds before the move, of it, and after it

template <class Enum>
std::vector<std::string> NamesOf(const std::vector<Enum>& members) {
    std::vector<std::string> names;
    for (Enum member : members) names.emplace_back(Engine::EnumName(member));
    return names;
}

}  // namespace

void PfxPreview::Init() {
    ui_ = Get<UI::PfxPreviewUI>();
    std::vector<Engine::Ease> eases;
    // Runs up from 0 to the first value without a name. The place in the list is thus the value of
    // the ease, which Preview relies on when it casts the choice back.
    for (int i = 0; !Engine::EnumName(Engine::Ease(i)).empty(); ++i) eases.push_back(Engine::Ease(i));
    ui_->XEaseDropdown->SetOptions(NamesOf(eases));
    ui_->YEaseDropdown->SetOptions(NamesOf(eases));
    for (int i = 0; i < Engine::EnumLimit<PfxType>; ++i) {
        std::string path = PfxDefine::PfxPath(PfxType(i));
        // Kinds without a path or a loadable template are left out, so a place in this list is not
        // the enum value; Preview has to look it up in kinds_.
        if (!path.empty() && Engine::Resources::Load<Engine::Template>(path)) kinds_.push_back(PfxType(i));
    }
    ui_->KindDropdown->SetOptions(NamesOf(kinds_));
    ui_->CountText->SetText(fmt::format("{} effects", kinds_.size()));
}

void PfxPreview::Prepare(const UI::PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
}

void PfxPreview::AddEvent() {
    events_.Click(ui_->PreviewBtn, [this] { Preview(); });
    events_.Click(ui_->LastBtn, [this] { Step(-1); });
    events_.Click(ui_->NextBtn, [this] { Step(1); });
    events_.Click(ui_->LeaveBtn, [this] { OnClose({}); });
}

void PfxPreview::Step(int step) {
    int count = static_cast<int>(kinds_.size());
    // Adding the count keeps a step back from going below 0: with 5 kinds, from the first one, (0
    // - 1 + 5) % 5 = 4, the last.
    ui_->KindDropdown->SetValue((ui_->KindDropdown->Value() + step + count) % count);
    Preview();
}

void PfxPreview::Preview() {
    PfxManager& effects = *PfxManager::Instance();
    Engine::Vec3 start = ui_->StartGo->Position(), end = ui_->EndGo->Position();
    auto info = PfxInfoFactory::Pop(kinds_[ui_->KindDropdown->Value()], start);
    FillLikeACaller(*info);
    // Set after the info has been filled, so that the marks of this page win over any sample
    // positions.
    info->OriginPos = start;
    info->TargetPos = {};
    effects.ShowEffect(info, true);
    Engine::Node* effect = effects.GetEffect(info);
    if (!effect) return;
    auto ease = [](const Engine::Dropdown& choice) { return Engine::Ease(choice.Value()); };
    // Two separate moves, since each direction has its own ease. Both take equally long, so the
    // end of the second stands for both; the effect goes after 0.2 + 1 + 0.5 = 1.7 seconds. The
    // callbacks hold the info and not the page.
    MoveXTo(*effect, end.x, FlightTime).SetDelay(WaitTime).SetEase(ease(*ui_->XEaseDropdown));
    MoveYTo(*effect, end.y, FlightTime).SetDelay(WaitTime).SetEase(ease(*ui_->YEaseDropdown)).OnComplete([info] {
        Delay::DelayViewManager::Instance()->Delay(StayTime, [info] { PfxManager::Instance()->RemoveEffect(info); });
    });
}

}  // namespace View::PfxPreview
