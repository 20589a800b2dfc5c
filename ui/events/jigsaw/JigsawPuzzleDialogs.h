#pragma once

#include "analytics/AnalyzeMgr.h"
#include "ui/bindings/JigsawInfoUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/RulesPage.h"

namespace UI {

class JigsawEnterUI;

namespace JigsawPuzzle {

// Announces a picture. Opened with the EnterType, and what Play and the way out do.
class JigsawEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Leave(Platform::Analyze::BtnClick::BtnNameEnum button, const Action& then);

    JigsawEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action ok_, close_;
};

class JigsawPuzzleInfoPage : public RulesPage<JigsawInfoUI> {
public:
    JigsawPuzzleInfoPage() : RulesPage({"558", "559", "560"}) {}
};

}  // namespace JigsawPuzzle
}  // namespace UI
