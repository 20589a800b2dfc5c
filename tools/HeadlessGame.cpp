#include "tools/HeadlessGame.h"

#include <stdexcept>

#include "core/data/DataManager.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ConfigManager.h"
#include "core/store/StoreRoot.h"
#include "engine/app/Application.h"
#include "engine/scene/Scene.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/handler/PlayHandler.h"
#include "tools/GameRecord.h"

namespace Logic {

using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Play::PlayManager;
using Play::PlayState::PlayStateMachine;

namespace {

constexpr int TooManyFrames = 100'000;  // no turn takes so long: the rules hang

// In the order in which the game makes them.
template <class... Services>
struct ServiceList {
    static void Create() { (Services::Create(), ...); }
    static void Destroy() { (Services::Destroy(), ...); }
};
using Services = ServiceList<Data::DataManager, Cmd::CmdManager, PlayManager, GameRecord>;

}  // namespace

void HeadlessGame::LoadTables() {
    using Bundle::Runtime::BundleManager;
    BundleManager::Create(*Engine::Node::Create("Bundles"));
    BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
    while (!BundleManager::Instance()->HasInit()) Engine::Application::Step();
    Config::ConfigManager::Create(true);
}

HeadlessGame::HeadlessGame() {
    Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
    if (auto* tables = Config::ConfigManager::Instance()) tables->ReloadStageBin();  // the last game has taken the levels
    Services::Create();
    node_ = Engine::Node::Create("HeadlessGame");
    LogicManager::Create(*node_);
}

HeadlessGame::~HeadlessGame() {
    LogicManager::Destroy();
    if (node_) node_->Destroy();
    Engine::Scene::FreeDestroyed();  // no frame does it
    Services::Destroy();
    Store::StoreRoot::Inst = nullptr;
}

bool HeadlessGame::Start(int levelId, int seed) {
    // Recorded games are the ones that are given a seed; the turns are played as new ones.
    GameRecord::Instance()->IsInRecord = true;
    Handler::PlayHandler::RecordLevel(levelId, seed, levelId);
    Run(true);
    GameRecord::Instance()->IsInRecord = false;
    return !PlayDataManager::Instance()->IsGameEnd;
}

bool HeadlessGame::Shoot(Engine::Vec2 touch) {
    return Run(LogicManager::Instance()->OnShoot(touch, {}));
}

bool HeadlessGame::Switch() {
    return Run(LogicManager::Instance()->OnSwitchRarara());
}

bool HeadlessGame::ChooseItem(Data::Play::Panel::PanelDataType type) {
    return Run(LogicManager::Instance()->OnClickItem(type));
}

bool HeadlessGame::ChargeItem(Data::Play::Panel::PanelDataType type) {
    return Run(LogicManager::Instance()->ChargePanelItem(type));
}

bool HeadlessGame::AddBullet(Data::Play::BulletRararaType type) {
    return Run(LogicManager::Instance()->OnAddItemRarara(type) == Data::Bullet::UseBulletResultType::Success);
}

bool HeadlessGame::DeclineMoves() {
    return Run(IsOffer() && LogicManager::Instance()->ForgiveAddMove());
}

bool HeadlessGame::Run(bool isAllowed) {
    for (int frame = 0; isAllowed && !IsResting(); ++frame) {
        if (frame == TooManyFrames) throw std::runtime_error("the rules never come to rest");
        PlayManager::Instance()->OnUpdate();
    }
    return isAllowed;
}

bool HeadlessGame::IsResting() {
    return !PlayManager::Instance()->HasLogicCmd() && PlayStateMachine::Instance()->IsResting();
}

bool HeadlessGame::IsWaiting() const {
    return LogicManager::Instance()->IsCanOperate();
}

bool HeadlessGame::IsOffer() const {
    return PlayStateMachine::Instance()->IsState(PlayStateType::GameEnd) && !PlayDataManager::Instance()->IsGameEnd;
}

bool HeadlessGame::IsWon() const {
    return PlayDataManager::Instance()->IsGameEnd &&
           Data::Play::Grid::GridData::Instance()->IsGoalClear(GameDataManager::Instance()->GamePlayMode);
}

}  // namespace Logic
