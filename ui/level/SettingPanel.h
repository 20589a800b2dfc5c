#pragma once

namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
}  // namespace UI

namespace UI::GamePlay {

class AimInput;
class ScoreBar;

// What slides over a level when its settings are opened: sound, vibration and music,
// who is who among the bubbles, starting again, and the way home.
class SettingPanel {
public:
    SettingPanel(GamePlayUI& ui, AimInput& aim, ScoreBar& score);
    void Listen(Core::PageEvents& events);

    void Refresh();  // closed, and as the settings are now

private:
    void Open();
    void Close();
    void Replay();
    void Restart();
    void GoHome();
    void ShowHints();
    void PlayLocked(const char* clip, bool isShownAfter);

    GamePlayUI& ui_;
    AimInput& aim_;
    ScoreBar& score_;
    bool hasReplay_ = false;  // starting again was chosen, or the panel closes
};

}  // namespace UI::GamePlay
