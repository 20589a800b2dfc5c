#pragma once

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/level/SalesBoard.h"

namespace UI {

class MagicGiftLevelEnterUI;

namespace MagicGift {

// A main level was lost: how little was missing, and once more or home. Opened with where
// from, which is "gameFail", and the number of the level.
class MagicGiftLevelEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ShowDifficulty();
    void OnClickPlay();
    void OnClickClose();

    MagicGiftLevelEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    Level::SalesBoard sales_;
    int viewLevelId_ = 0;
    bool isClicked_ = false;
};

}  // namespace MagicGift
}  // namespace UI
