/*
 * Tells from the board whether the level was won, shows it in a word and sends the button on to
 * the next level or a replay.
 */
#include "ui/retired/GameOverPage.h"

#include "play/model/GridData.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/GameOverUI.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Handler::PlayHandler;

namespace UI::GameOver {
namespace {

// One row with anything left means a loss; a grid without rows counts as won.
bool IsBoardEmpty() {
    for (const auto& [line, row] : Data::Play::Grid::GridData::Instance()->GridElems()) {
        if (row.Count() > 0) return false;
    }
    return true;
}

}  // namespace

void GameOverPage::Init() {
    ui_ = Get<GameOverUI>();
    ui_->BtnTextText->SetText("Replay");
    ui_->TipText->SetText("Win");
    Extension::ButtonExtension::AddListener(ui_->ButtonBtn, [this] { OnClick(); });
}

void GameOverPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // Judged once and kept, so that the click does what the button's text promised even if the
    // board changes meanwhile.
    isSuccess_ = IsBoardEmpty();
    ui_->TipText->SetText(isSuccess_ ? "Win" : "Fail");
    ui_->BtnTextText->SetText(isSuccess_ ? "Next" : "Replay");
}

void GameOverPage::OnClick() {
    int next = Data::Level::LevelDataManager::Instance()->NextLevelId();
    if (isSuccess_) PlayHandler::PlayLevel(next, PlayHandler::GameFrom::WinNext, next);
    else PlayHandler::ReplayLevel(PlayHandler::GameFrom::WinRetry);
}

}  // namespace UI::GameOver
