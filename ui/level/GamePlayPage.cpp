#include "ui/level/GamePlayPage.h"

#include "engine/ui/UiRect.h"
#include "ui/bindings/GamePlayUI.h"

namespace UI::GamePlay {

void GamePlayPage::Init() {
    ui_ = Get<GamePlayUI>();
    ui_->Content->GetNode().SetActive(false);
}

void GamePlayPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
}

}  // namespace UI::GamePlay
