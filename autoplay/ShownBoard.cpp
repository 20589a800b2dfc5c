/*
 * Sets up just enough of the game to show a board written as text. Building a ShownBoard first
 * runs Surroundings, which opens window, content and pages if there is no UIManager yet, and sets
 * up sound and view managers for each board. Then the text is read into GridData, the view is
 * started and moved into place, and each cell gets its element in the view.
 */
#include "autoplay/ShownBoard.h"

#include <stdexcept>
#include <utility>

#include "core/config/CommonTable.h"
#include "core/delay/DelayViewManager.h"
#include "core/sound/SoundManager.h"
#include "engine/app/Window.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Canvas.h"
#include "play/model/BoardText.h"
#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"
#include "play/shot/BoardPlace.h"
#include "play/view/GameViewFactory.h"
#include "play/view/PlayViewDefine.h"
#include "start/GameClasses.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"

using Data::Play::Grid::GridData;
using Logic::Play::PlayDefine;
using Logic::Play::PlayViewManager;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

constexpr float RoundGoY = -4.1f;  // where the page of a level has its marker

void OpenContent() {
    static bool isOpen = false;
    // Once per process, even if the pages are made again later.
    if (std::exchange(isOpen, true)) return;
    Logic::RegisterGameClasses();
    Engine::Files::SetPackageDirectory({});
    Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack"));
    // Row 0 of the table is written by hand here; SimulatedPlayer reads its BombRange from it.
    Config::ConfCommon common;
    common.VisibleLines = 11;
    common.Distance = 1.5f;
    common.BombRange = 1;
    Config::ConfCommon::Data.Set(0, common);
}

void MakePages() {
    Engine::Node& canvas = *Engine::Node::Create("Canvas");
    canvas.Add<Engine::Canvas>();
    canvas.Add<Engine::CanvasScaler>();
    Engine::Node& services = *Engine::Node::Create("Services");
    Delay::DelayViewManager::Create(services);
    UI::UIManager::Create(services);
    View::Effect::Pfx::PfxManager::Create(services);
    View::Effect::Pfx::PfxManager::Instance()->CreateUi();

    // The marker is registered with the UIManager under a name, so the manager has to exist by
    // now.
    Engine::Node& marker = *Engine::Node::Create("RoundGo");
    marker.SetLocalPosition({0, RoundGoY});
    UI::UIManager::Instance()->AddTransform("GamePlayRoundGoTrans", marker);
}

}  // namespace

ShownBoard::Surroundings::Surroundings() {
    if (!UI::UIManager::Instance()) {
        Engine::Window::Open({.title = "Board"});
        OpenContent();
        MakePages();
    }
    Engine::SoundDevice::BeSilent();
    Sound::SoundManager::Create(*Engine::Node::Create("Sound"));
    PlayDefine::Init();
    PlayViewDefine::Init(1.5f);
    View::GameViewFactory::CreatePlayViewManager();
}

// Members are made in the order of the class, so surroundings_ has created the view managers by
// the time View and Hub take their instances.
ShownBoard::ShownBoard(std::string_view text) : View(*GridView::Instance()), Hub(*PlayViewManager::Instance()) {
    // Comes first because the rest of the constructor works on the board that this reads.
    Data::Play::BoardText::Read(text);
    PlayViewDefine::ChangeData(PlayDefine::RararaScale);
    Hub.StartGame();
    View.InitDisToRoundGo();
    View.MoveGrid(static_cast<float>(Logic::Play::BoardPlace::ViewLine()), 0);
    View.ShowTopLine();

    const GridData& board = *GridData::Instance();
    View.SetVisibleLine(board.CurMinLine + PlayDefine::MaxLineVisible + 1);
    for (const auto& [z, row] : board.GridElems()) {
        for (const auto& [key, element] : row) {
            // The view gets the part of a big element that belongs to this key, not the whole.
            auto* big = dynamic_cast<Data::Play::Element::BigElementData*>(element.Get());
            View.AddElement(big ? *big->GetLittleData(key) : *element);
        }
    }
}

Data::Play::Element::ElementData& ShownBoard::At(int x, int y) const {
    auto* element = GridData::Instance()->ElementAt(x, y);
    if (!element) throw std::out_of_range("nothing in column " + std::to_string(x) + " of row " + std::to_string(y));
    return *element;
}
