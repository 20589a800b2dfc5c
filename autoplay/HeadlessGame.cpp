/*
 * Plays levels by updating the rules directly, with no window. LoadTables comes first and steps
 * the application until the bundles are open. Each game then builds the store, the services and
 * the logic in its constructor and takes them down in its destructor. In between, PlayOn runs
 * updates until the rules come to rest.
 */
#include "autoplay/HeadlessGame.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "core/resource/BundleManager.h"
#include "core/resource/ConfigManager.h"
#include "core/store/StoreRoot.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Scene.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayManager.h"
#include "play/model/PlayStageLoader.h"
#include "progress/cmd/CmdManager.h"
#include "start/DataManager.h"
#include "tools/GameRecord.h"

namespace Logic {

using Play::PlayManager;

namespace {

using Clock = std::chrono::steady_clock;

constexpr int TooManyFrames = 100'000;  // no turn takes so long: the rules hang

// In the order in which the game makes them.
template <class... Services>
struct ServiceList {
    // The fold over the comma runs from left to right, in Destroy too: DataManager is the first to
    // be made and also the first to go.
    static void Create() { (Services::Create(), ...); }
    static void Destroy() { (Services::Destroy(), ...); }
};
using Services = ServiceList<Data::DataManager, Cmd::CmdManager, PlayManager, GameRecord>;

}  // namespace

void HeadlessGame::LoadTables() {
    using Bundle::Runtime::BundleManager;
    if (!Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack")))  // whose settings are read once
        throw std::runtime_error("The content of the game is missing");
    BundleManager::Create(*Engine::Node::Create("Bundles"));
    Engine::RoutineHandle opening = BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
    while (opening.IsRunning()) Engine::Application::Step();
    // That the routine has ended doesn't prove that it succeeded, so the result is asked for
    // separately.
    if (!BundleManager::Instance()->HasInit()) throw std::runtime_error("The game's bundles can't be opened");
    Config::ConfigManager::Create(true, Data::Play::Config::PlayStageBinLoader::HasAllStages);
}

HeadlessGame::HeadlessGame() {
    Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
    if (auto* tables = Config::ConfigManager::Instance()) tables->ReloadStageBin();  // the last game has taken the levels
    Services::Create();
    node_ = Engine::Node::Create("HeadlessGame");
    LogicManager::Create(*node_);
}

// The logic and its node go while the services and the store still exist; the store was made first
// and goes last.
HeadlessGame::~HeadlessGame() {
    LogicManager::Destroy();
    if (node_) node_->Destroy();
    Engine::Scene::FreeDestroyed();  // no frame does it
    Services::Destroy();
    Store::StoreRoot::Inst = nullptr;
}

void HeadlessGame::PlayOn() {
    // A game already at rest gets no update at all.
    for (int frame = 0; !IsResting(); ++frame) {
        if (frame == TooManyFrames) throw std::runtime_error("the rules never come to rest");
        auto start = Clock::now();
        PlayManager::Instance()->OnUpdate();
        // Only the update is timed, and only the maximum is kept: steps of 2, 9 and 4 ms leave 9.
        LongestStepMs = std::max(LongestStepMs, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    }
}

}  // namespace Logic
