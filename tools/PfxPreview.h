#pragma once

#include <vector>

#include "ui/effects/PfxType.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {
class PfxPreviewUI;
}

namespace View::PfxPreview {

// For testers: plays any effect that has a template, as the game would ask for it, and moves it
// from one mark to the other, with an ease for each direction. Effects that play already go on.
class PfxPreview : public UI::GamePage {
protected:
    void Init() override;
    void Prepare(const UI::PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Preview();
    void Step(int step);

    UI::PfxPreviewUI* ui_ = nullptr;
    UI::Core::PageEvents events_;
    std::vector<Effect::Pfx::PfxType> kinds_;
};

}  // namespace View::PfxPreview
