/*
 * Two pages for replaying recorded games. The first reads a file, lets the tester narrow it down
 * by level and player, hands the choice to GameReplay and opens the second. That one steers the
 * running replay and shows its progress, which it asks of GameReplay whenever a message reports a
 * change. Closing it ends the replay and sets the speed of the game back, as the time scale
 * belongs to the engine and not to the page.
 */
#include "tools/RecordPages.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/time/Clock.h"
#include "engine/ui/Dropdown.h"
#include "progress/level/LevelDataManager.h"
#include "tools/GameReplay.h"
#include "ui/bindings/GameRecordCheatUI.h"
#include "ui/bindings/GameRecordSettingUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

namespace UI::Record {

using Data::Level::LevelDataManager;
using Logic::GameReplay;
using Message::MessageCmd;

namespace {

// It takes place 0 in both lists, so real entries start at 1 and Play has to subtract 1.
constexpr const char* All = "All";  // the first option of levels and players
constexpr float FastestSpeed = 4;

}  // namespace

// --- which ones

void GameRecordSettingPage::Init() {
    ui_ = Get<GameRecordSettingUI>();
    ui_->TitleText->SetText("Recorded games");
}

void GameRecordSettingPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    files_ = Logic::RecordFile::Find();
    std::vector<std::string> names, levels{All};
    for (const std::string& file : files_) names.push_back(std::filesystem::path(file).stem().string());
    for (int level = LevelDataManager::MinLevelId; level <= LevelDataManager::Instance()->MaxLevelId; ++level)
        levels.push_back(std::to_string(level));
    ui_->FileDropdown->SetOptions(names);
    ui_->LevelDropdown->SetOptions(levels);
    // Reads the first file right away, so that the players, the message and the button fit what is
    // shown.
    ChooseFile(0);
}

void GameRecordSettingPage::AddEvent() {
    events_.On(*ui_->FileDropdown, ui_->FileDropdown->Changed, [this](int file) { ChooseFile(file); });
    events_.Click(ui_->SureBtn, [this] { Play(); });
    events_.Click(ui_->ClearBtn, [this] {
        // Back to the first option in both lists; the chosen file stays.
        ui_->LevelDropdown->SetValueSilently(0);
        ui_->UserDropdown->SetValueSilently(0);
    });
    events_.Click(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
}

void GameRecordSettingPage::ChooseFile(int file) {
    // Emptied first: if reading throws, no players of the file before remain, and the button below
    // is switched off.
    players_.clear();
    std::string message;
    try {
        // Without files there is no entry 0 to read, so this has to be asked before indexing.
        if (files_.empty()) message = "There are no recorded games";
        else players_ = Logic::RecordFile::Read(files_[file]);
    } catch (const std::exception& error) {
        message = fmt::format("This is no record: {}", error.what());
    }
    std::vector<std::string> users{All};
    // The size of the list is the number of the next option, as "All" is already in it: the first
    // player gets "1:" and the second "2:".
    for (const auto& player : players_) users.push_back(fmt::format("{}:{}", users.size(), player.UserId));
    ui_->UserDropdown->SetOptions(std::move(users));
    ui_->MessageText->SetText(message);
    ui_->SureBtn->SetInteractable(!players_.empty());
}

void GameRecordSettingPage::Play() {
    int level = ui_->LevelDropdown->Value(), user = ui_->UserDropdown->Value();
    // Option 1 is MinLevelId, so option 3 means MinLevelId + 2. Option 0 stands for every level,
    // and an empty id for no particular player.
    GameReplay::Instance()->StartRecord(players_, level > 0 ? LevelDataManager::MinLevelId + level - 1 : GameReplay::EveryLevel,
                                        user > 0 ? players_[user - 1].UserId : "");
    auto& pages = *UIManager::Instance();
    pages.ClosePage(UIType);
    // The second page may still be open from an earlier choice; it is not opened twice.
    if (!pages.CheckPageIsOpening(UIType::GameRecordCheat)) pages.OpenPage(UIType::GameRecordCheat);
}

// --- while they are played

void GameRecordCheatPage::Init() { ui_ = Get<GameRecordCheatUI>(); }

void GameRecordCheatPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // Each replay begins at normal speed. The texts are filled here as well, since the messages
    // report only later changes.
    SetSpeed(1);
    ShowGame();
    ShowTime();
}

void GameRecordCheatPage::AddEvent() {
    events_.Hear(MessageCmd::RefreshUser, this, &GameRecordCheatPage::ShowGame);
    events_.Hear(MessageCmd::RefreshPlayCount, this, &GameRecordCheatPage::ShowGame);
    events_.Hear(MessageCmd::OnUpdate, this, &GameRecordCheatPage::ShowTime);
    events_.Click(ui_->LastGameBtn, [] { GameReplay::Instance()->LastPlayCount(); });
    events_.Click(ui_->NextGameBtn, [] { GameReplay::Instance()->NextPlayCount(); });
    events_.Click(ui_->LastUserBtn, [] { GameReplay::Instance()->LastUser(); });
    events_.Click(ui_->NextUserBtn, [] { GameReplay::Instance()->NextUser(); });
    events_.Click(ui_->SpeedBtn, [this] {
        // Doubles what the clock runs at now, so the button goes from 1 to 2 to 4; 8 would be over
        // the limit and becomes 1 again.
        float speed = Engine::Clock::TimeScale() * 2;
        SetSpeed(speed > FastestSpeed ? 1 : speed);
    });
    events_.Click(ui_->LeaveBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
}

void GameRecordCheatPage::Clear() {
    GamePage::Clear();
    // Leaving by any way that clears the page also ends the replay and returns to normal speed.
    GameReplay::Instance()->ExitRecord();
    SetSpeed(1);
}

void GameRecordCheatPage::SetSpeed(float speed) {
    Engine::Clock::SetTimeScale(speed);
    ui_->SpeedTextText->SetText(fmt::format("X{}", speed));
}

void GameRecordCheatPage::ShowGame() {
    const GameReplay& replay = *GameReplay::Instance();
    ui_->GameText->SetText(fmt::format("Game {}", replay.GetPlayCountProgress()));
    ui_->UserText->SetText(fmt::format("Player {}", replay.GetUserProgress()));
    // A message from the replay comes before the notice that all is over, and that before the id
    // of the player.
    ui_->UserIdText->SetText(!replay.Message().empty() ? replay.Message()
                             : replay.IsEnd()          ? "All have been played"
                                                       : replay.GetUserId());
}

void GameRecordCheatPage::ShowTime() {
    const GameReplay& replay = *GameReplay::Instance();
    // At the end there is no turn to count down, so the text is emptied.
    ui_->TimeText->SetText(replay.IsEnd() ? "" : fmt::format("{:.2f}/{:.2f}", replay.GetTimeLeft(), replay.GetTurnTime()));
}

}  // namespace UI::Record
