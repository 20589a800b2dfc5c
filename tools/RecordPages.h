#pragma once

#include <string>
#include <vector>

#include "tools/RecordFile.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {
class GameRecordCheatUI;
class GameRecordSettingUI;
}  // namespace UI

// Recorded games, to be played again by testers.
namespace UI::Record {

// Offers the games that come with the project, by file, level and player.
class GameRecordSettingPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ChooseFile(int file);
    void Play();

    GameRecordSettingUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::vector<std::string> files_;
    std::vector<Logic::RecordedPlayer> players_;  // in the chosen file
};

// Beside the game that is played again: how fast, and which one.
class GameRecordCheatPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

private:
    void SetSpeed(float speed);
    void ShowGame();
    void ShowTime();

    GameRecordCheatUI* ui_ = nullptr;
    Core::PageEvents events_;
};

}  // namespace UI::Record
