/*
 * Brings up the engine, the window, the package and the game's services one after another, and
 * returns once the bundles are ready and the download of the remote atlases has reported back.
 * Tools call it once, before they show a page or a board. The order matters: the managers are put
 * on a node that needs the running engine, and their instances are used only after Create.
 */
#pragma once

#include <string>

#include "autoplay/HeadlessGame.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/resource/BundleManager.h"
#include "device/Phone.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "start/GameClasses.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangContent.h"

// A window with everything that the game's pictures need: package, pages and effects,
// but no game. Returns the node of the services.
inline Engine::Node& OpenGameScreen(const std::string& title) {
    using namespace Engine;
    using Bundle::Runtime::BundleManager;
    Files::SetDataDirectory(Files::InPackage("../tools"));  // pictures that were fetched once stay there
    Device::StartPhone();
    StartEngine();
    Logic::RegisterGameClasses();
    Window::Open({.title = title});
    Resources::Open(Files::InPackage("BuiltIn.pack"));
    Logic::HeadlessGame::LoadTables();
    Log::D::IsDebug = true;

    Node* canvas = Node::Create("Canvas");
    canvas->MakeRect();
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>();
    Node& services = *Node::Create("Services");
    services.Add<EventSystem>();
    Delay::DelayViewManager::Create(services);
    BundleManager::Create(services);
    // Init is a routine that goes on from frame to frame, so the frames have to be stepped here
    // until it is through.
    RoutineHandle opening = BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
    while (opening.IsRunning()) Application::Step(1.0f / 60);
    // The callback holds this local by reference, which works because the function waits below
    // until it is set. Its own argument is ignored, so the wait ends whatever result is reported.
    bool hasDownloaded = false;
    BundleManager::Instance()->ManualDownloadBundle(BundleManager::Instance()->GetAssetPathsByFolder("AtlasRemote/"),
                                                    [&](bool) { hasDownloaded = true; });
    while (!hasDownloaded) Application::Step(1.0f / 60);
    Locale::LocaleManager::Create();
    // Connected before the UIManager is created, so that translation is in place when pages begin
    // to appear.
    UI::Extension::LangContent::TranslateEvent.Add(&Locale::LocaleManager::Translate);
    UI::UIManager::Create(services);
    View::Effect::Pfx::PfxManager::Create(services);
    View::Effect::Pfx::PfxManager::Instance()->CreateUi();
    return services;
}
