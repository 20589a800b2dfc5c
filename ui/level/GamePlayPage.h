#pragma once

#include <memory>

#include "play/model/PlayTypes.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class GamePlayUI;

namespace GamePlay {

class AimInput;
class BulletBar;
class ItemSlots;
class LauncherRing;
class ScoreBar;
class SettingPanel;
class TopBar;

// What stands over the board of every level, and the surface that turns touches
// into shots. Opened once, when the game starts, and never closed: between levels
// only its content is hidden. It decides nothing. The rules post messages and it
// shows them; every touch goes to Logic::LogicManager.
//
// Each part of the display is a class of its own; here is what they have in common:
// the way of a game from its first frame to its last.
class GamePlayPage : public GamePage {
public:
    GamePlayPage();
    ~GamePlayPage() override;

    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    using PanelDataType = Data::Play::Panel::PanelDataType;

    void ShowEditorButtons();
    void AddPlaces();

    // --- a game: it is built, the launcher comes in, it ends
    void OnShow();
    void OnGameStart();
    void OnReload();
    void OnEnd(bool isWon);
    void Hide();

    void OnSwitchItem(PanelDataType type);
    void ShowMoves(int moves);
    void AddMoves(int moves);
    void OnStateRest();
    void SlideIn(Engine::Node& node, float seconds, std::function<void()> then = {});

    GamePlayUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::unique_ptr<LauncherRing> ring_;
    std::unique_ptr<AimInput> aim_;
    std::unique_ptr<ItemSlots> items_;
    std::unique_ptr<BulletBar> bullets_;
    std::unique_ptr<ScoreBar> score_;
    std::unique_ptr<TopBar> top_;
    std::unique_ptr<SettingPanel> settings_;
    int moves_ = 0;  // as shown
};

}  // namespace GamePlay
}  // namespace UI
