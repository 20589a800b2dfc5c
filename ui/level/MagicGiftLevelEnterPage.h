#pragma once

#include <optional>
#include <string>

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/level/EventPanel.h"
#include "ui/level/SalesBoard.h"

namespace UI {

class MagicGiftLevelEnterUI;

namespace MagicGift {

// The one way into a main level, and what a lost one ends with. Opened with where from, the
// number of the level and, if wanted, what to do when the player enters and when the player
// stays away:
//
//   OpenPage(UIType::MagicGiftLevelEnter, {"playBtn", level, [] { ... }, [] { ... }});
//
// Before a level it shows the stars won there, and below it a running event or the offer to
// save the progress. After a loss, which comes from "gameFail", it tells how little was
// missing, and offers another try and what is for sale.
class MagicGiftLevelEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ReportOpening(const std::string& source) const;
    void ShowStars();
    void ShowWords();
    void ShowDifficulty();
    void ShowBottom();
    bool ShowSaveProgressBoard();

    void OnClickPlay();
    void Retry();
    void OnClickClose();
    void OnClickSave();
    void Enter();  // the player goes into the level or, from here, into an event

    MagicGiftLevelEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::optional<LevelEnter::EventPanel> event_;
    Level::SalesBoard sales_;
    Action enterCallBack_, quitCallBack_;  // each called once at most
    int viewLevelId_ = 0, levelId_ = 0;
    bool isFail_ = false;
    bool isClicked_ = false;  // play or close
};

}  // namespace MagicGift
}  // namespace UI
