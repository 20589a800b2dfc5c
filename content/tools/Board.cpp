#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "content/PackageFolder.h"
#include "core/delay/DelayViewManager.h"
#include "core/sound/SoundManager.h"
#include "engine/app/Application.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Canvas.h"
#include "play/model/BoardText.h"
#include "play/model/GridData.h"
#include "play/view/GameViewFactory.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "play/view/ViewClasses.h"
#include "tools/HeadlessGame.h"
#include "ui/effects/PfxManager.h"

// Draws a board as the game shows it, from a text as play/model/BoardText.h describes it.
namespace {

using namespace Engine;
using Data::Play::Grid::GridData;
using Logic::Play::PlayDefine;
using Logic::Play::PlayViewManager;
using View::Play::GridView;
using View::Play::PlayViewDefine;

void StartGame() {
    StartEngine();
    View::Play::RegisterViewClasses();
    SoundDevice::BeSilent();
    Window::Open({.title = "Board"});
    Files::SetPackageDirectory(PackageFolder);
    Resources::Open(Files::InPackage("BuiltIn.pack"));
    Logic::HeadlessGame::LoadTables();

    Node& services = *Node::Create("Services");
    Delay::DelayViewManager::Create(services);
    Sound::SoundManager::Create(services);
    View::Effect::Pfx::PfxManager::Create(services);

    // Where the page of a level has its marker.
    Node& canvas = *Node::Create("Canvas");
    canvas.Add<Canvas>();
    canvas.Add<CanvasScaler>();
    UI::UIManager::Create(services);
    Node& marker = *Node::Create("RoundGo");
    marker.SetLocalPosition({0, -4.1f});
    UI::UIManager::Instance()->AddTransform("GamePlayRoundGoTrans", marker);
}

void ShowBoard(const std::string& text) {
    Data::Play::BoardText::Read(text);
    PlayViewDefine::Init(1.5f);
    PlayViewDefine::ChangeData(PlayDefine::RararaScale);
    View::GameViewFactory::CreatePlayViewManager();
    PlayViewManager::Instance()->StartGame();

    GridData& board = *GridData::Instance();
    GridView& view = *GridView::Instance();
    view.InitDisToRoundGo();
    view.MoveGrid(static_cast<float>(std::max(0, board.CurMinLine)), 0);
    view.ShowTopLine();
    view.SetVisibleLine(board.CurMinLine + PlayDefine::MaxLineVisible + 1);
    for (const auto& [z, row] : board.GridElems()) {
        for (const auto& [key, element] : row) view.AddElement(*element);
    }
}

void Draw(const std::string& board, const std::string& picture, float seconds) {
    std::ifstream file(board);
    std::stringstream text;
    text << file.rdbuf();
    if (!file) throw std::runtime_error("there is no such board");

    StartGame();
    Logic::HeadlessGame rules;
    ShowBoard(text.str());
    constexpr float Frame = 1.0f / 60;
    for (float time = 0; time <= seconds; time += Frame) Application::Step(Frame);
    Window::SavePicture(picture, {1080, 1920});
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || count > 4) {
        std::fprintf(stderr, "usage: content/board BOARD.txt FILE.png [SECONDS]\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    try {
        Draw(arguments[1], arguments[2], count == 4 ? std::strtof(arguments[3], nullptr) : 0.5f);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
    Application::Close();
}
