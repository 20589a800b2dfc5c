/*
 * Declares two popups of the flower event: one announces a flower and runs the action that belongs
 * to the tapped button, the other hands three text keys to RulesPage and adds nothing else.
 */
#pragma once

#include "analytics/AnalyzeMgr.h"
#include "ui/bindings/FortuneFlowerInfoUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/RulesPage.h"

namespace UI {

class FortuneFlowerEnterUI;

namespace FortuneFlower {

// Announces a flower. Opened with what Play and the way out do.
class FortuneFlowerEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Leave(Platform::Analyze::BtnClick::BtnNameEnum button, const Action& then);

    FortuneFlowerEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    // Set anew by each Prepare; either may be empty.
    Action ok_, close_;
};

class FortuneFlowerInfoPage : public RulesPage<FortuneFlowerInfoUI> {
public:
    FortuneFlowerInfoPage() : RulesPage({"310", "599", "600"}) {}
};

}  // namespace FortuneFlower
}  // namespace UI
