/*
 * Opens the game's screen without a visible window, sets up the board of a text file, plays shots
 * and boosters on it and writes PNG pictures at the wanted seconds. Draw keeps the order: screen,
 * page, board, shots, pictures. Before each shot it steps until the game is at rest, but not after
 * the last one, so the seconds of the pictures count from that shot and can show it in flight.
 * Once the screen is open, time passes only through Step.
 */
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <span>
#include <sstream>

#include "autoplay/ShownBoard.h"
#include "content/tools/GameScreen.h"
#include "engine/base/Enum.h"
#include "engine/scene/Template.h"
#include "play/flow/AddCmd.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/level/GameStartEffectCmd.h"
#include "play/model/BoardText.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/label/LangText.h"

// Draws a board as the game shows it, from a text as play/model/BoardText.h describes it.
namespace {

using namespace Engine;
using Booster = Data::Booster::BoosterDataDefine::GameStartEffect;
using Data::Play::BoardText;
using Data::Play::PlayDataManager;
using Data::Play::WaitType;
using Data::Play::Panel::PanelData;
using Logic::LogicManager;
using Logic::Play::PlayManager;
using Logic::Play::PlayState::PlayStateMachine;

// The board hangs above the launcher of the level's page.
void ShowPage() {
    // Needs the UIManager and its canvas, so OpenGameScreen has to run first.
    UI::UIManager& pages = *UI::UIManager::Instance();
    auto& page = *Template::Make("Prefab/UI/GamePlayUI", &pages.UICanvas()->GetNode())->Get<UI::GamePlayUI>();
    page.MoveNumText->SetText("24");
    page.MovesTextText->SetText("Moves");
    page.ScoreCountText->SetText("1250");
    page.GoalCountText->SetText("7");
    pages.AddTransform("GamePlayRoundGoTrans", *page.RoundGo);
    pages.AddTransform("GamePlayShootStartPos", *page.RoundGo);
    pages.AddTransform("JigsawPos", *page.NormalIconGo);
}

// One frame of a sixtieth of a second: first the engine moves on, then the rules are updated by
// hand.
void Step() {
    Application::Step(1.0f / 60);
    PlayManager::Instance()->OnUpdate();
}

// A single open matter is enough: a state that is not resting, a logic or view command still
// there, or a player who cannot operate yet. Draw waits for all of them to clear, so that shots do
// not run into each other.
bool IsBusy() {
    auto& rules = *PlayManager::Instance();
    return !PlayStateMachine::Instance()->IsResting() || rules.HasLogicCmd() || rules.HasViewCmd() ||
           !LogicManager::Instance()->CanOperate();
}

// A bullet, and where the touch lies from the launcher: R@0.5,2
void Shoot(const std::string& shot) {
    std::size_t mark = std::min(shot.find('@'), shot.size());
    Vec3 touch;
    if (std::sscanf(shot.c_str() + mark, "@%f,%f", &touch.x, &touch.y) != 2)
        throw std::runtime_error("shots are written like R@0.5,2");
    for (WaitType place : {WaitType::Pre, WaitType::Use}) {
        PanelData::Instance()->AddRararaData(BoardText::ReadElement(shot.substr(0, mark)), place);
    }
    PlayDataManager::Instance()->IsGameEnd = false;
    PlayDataManager::Instance()->MoveNum = 30;
    PlayStateMachine::Instance()->ReloadMachine();
    LogicManager::Instance()->SetCanShoot(true);
    auto& player = *LogicManager::Instance();
    bool isAim = shot.ends_with('?');
    if (isAim ? !player.ShootOnScreen(touch, {}) : !player.OnShoot(touch, {}))
        throw std::runtime_error("nothing can be shot now");
}

// As a level starts with it, for a red bubble in the launcher.
void UseBooster(Booster booster) {
    PanelData::Instance()->AddRararaData(BoardText::ReadElement("R"), WaitType::Use);
    Data::Play::Game::GameDataManager::Instance()->GameStartEffect.Set(booster, {});
    Logic::Play::AddCmd<Logic::Play::PlayCmd::GameStartEffectCmd>();
}

// Steps on from frame to frame, and draws the screen at these seconds: "0.4,0.6" gives
// FILE.0.4.png and FILE.0.6.png, a single moment the file itself.
void SaveMoments(const std::string& picture, const std::string& moments) {
    using Engine::Screen;
    std::istringstream list(moments);
    int frame = 0;
    for (std::string seconds; std::getline(list, seconds, ',');) {
        // The frame count goes on from one moment to the next, so moments should rise: "0.5,0.6"
        // takes frames 0 to 30, then 31 to 36. An earlier moment after a later one steps nothing
        // and shows the same screen again.
        for (; frame <= std::stof(seconds) * 60; ++frame) Step();
        std::string name =
            seconds == moments ? picture : std::filesystem::path(picture).replace_extension(seconds + ".png").string();
        Engine::Window::SavePicture(name, {Screen::Profile().width, Screen::Profile().height});
    }
}

void Draw(const std::string& board, const std::string& picture, const std::string& moments, std::span<char* const> shots) {
    std::ifstream file(board);
    std::stringstream text;
    text << file.rdbuf();
    // A failed opening is still remembered here after the copy. An empty file passes this check.
    if (!file) throw std::runtime_error("there is no such board");

    OpenGameScreen("Board");
    ShowPage();
    ShownBoard shown(text.str());
    for (const char* shot : shots) {
        while (IsBusy()) Step();
        // A word that gives None is read as a shot, any other as a booster.
        Booster booster = EnumValue<Booster>(shot);
        booster == Booster::None ? Shoot(shot) : UseBooster(booster);
    }
    SaveMoments(picture, moments);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "usage: content/board BOARD.txt FILE.png [SECONDS [SHOT...]]\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    try {
        std::span all(arguments, count);
        // Without seconds there is one picture at 0.5. Shots begin at the fourth argument; the
        // minimum keeps the start within the span when there are fewer, which leaves an empty
        // list.
        Draw(all[1], all[2], count > 3 ? all[3] : "0.5", all.subspan(std::min(count, 4)));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
    Application::Close();
}
