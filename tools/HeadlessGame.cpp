/*
 * Plays levels by stepping the rules in a plain loop instead of waiting for frames. A process
 * first loads the tables; each game then builds the store, the services and the LogicManager, and
 * takes them down again when it ends. The start methods all lead through Begin, and the player's
 * actions hand the answer of LogicManager to Run, which updates PlayManager until the rules rest.
 * A caller can therefore act again, or ask how the game stands, as soon as a call returns.
 */
#include "tools/HeadlessGame.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "core/config/LevelTables.h"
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
#include "progress/level/SpecialLevelDataMgr.h"
#include "tools/GameRecord.h"

namespace Logic {

using Data::Level::SpecialLevelType;
using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GameFrom;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::GameType;
using Play::PlayManager;
using Play::PlayState::PlayStateMachine;

namespace {

using Clock = std::chrono::steady_clock;

constexpr int TooManyFrames = 100'000;  // no turn takes so long: the rules hang

// In the order in which the game makes them.
template <class... Services>
struct ServiceList {
    // The fold over the comma runs from left to right, so the order of the list is the order of
    // creation. Destroy goes through the list in that same order.
    static void Create() { (Services::Create(), ...); }
    static void Destroy() { (Services::Destroy(), ...); }
};
using Services = ServiceList<Data::DataManager, Cmd::CmdManager, PlayManager, GameRecord>;

}  // namespace

void HeadlessGame::LoadTables() {
    using Bundle::Runtime::BundleManager;
    BundleManager::Create(*Engine::Node::Create("Bundles"));
    // Opening the bundles is a routine that goes on only while the application steps, so the loop
    // below has to drive it to its end. Whether it worked is asked afterwards.
    Engine::RoutineHandle opening = BundleManager::Instance()->StartRoutine(BundleManager::Instance()->Init());
    while (opening.IsRunning()) Engine::Application::Step();
    if (!BundleManager::Instance()->HasInit()) throw std::runtime_error("The game's bundles can't be opened");
    Config::ConfigManager::Create(true);
}

HeadlessGame::HeadlessGame() {
    Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
    // Without LoadTables there may be no ConfigManager; then there is nothing to reload.
    if (auto* tables = Config::ConfigManager::Instance()) tables->ReloadStageBin();  // the last game has taken the levels
    Services::Create();
    node_ = Engine::Node::Create("HeadlessGame");
    LogicManager::Create(*node_);
}

HeadlessGame::~HeadlessGame() {
    // LogicManager was made last and goes first, while the services and its node still exist. The
    // store was made before everything else and is given up after everything else.
    LogicManager::Destroy();
    if (node_) node_->Destroy();
    Engine::Scene::FreeDestroyed();  // no frame does it
    Services::Destroy();
    Store::StoreRoot::Inst = nullptr;
}

// The level is started inside Begin, so that its opening has already been played when this
// returns.
bool HeadlessGame::Start(int levelId, int seed) {
    return Begin([=] { Handler::PlayHandler::RecordLevel(levelId, seed, levelId); });
}

bool HeadlessGame::StartSpecial(int levelId, int seed) {
    const auto* stage = Config::ConfSpecialStage::Get(levelId);
    if (!stage) return false;
    Store::StoreRoot::Inst->LevelStage.FirstWordDone = true;  // the first word gives letters away
    // The type in the table decides how the level is entered: Word becomes WordSheep, and every
    // other type becomes DailyQuest. This has to be set before the stage starts.
    bool isWord = stage->Type == static_cast<int>(GamePlayMode::Word);
    SpecialLevelType type = isWord ? SpecialLevelType::WordSheep : SpecialLevelType::DailyQuest;
    Data::Level::SpecialLevelDataMgr::Instance()->SetEnterSpecialLevel(levelId, type, 0);
    return StartStage(stage->StageID, GameType::Special, seed);
}

bool HeadlessGame::StartStage(int stageId, GameType type, int seed) {
    auto level = PlayDataManager::Instance()->GetPlayLevelConfig(stageId);
    // An unknown stage is turned down here, before Begin touches the record flag or starts a game.
    if (level.IsMissing()) return false;
    // Capturing by reference is enough, because Begin calls the function before it returns. The
    // level is moved out, so the function can be called only once.
    return Begin([&] { LogicManager::Instance()->PlayByConfig(std::move(level), GameFrom::None, type, seed); });
}

bool HeadlessGame::StartDaily(const std::vector<int>& rows, int seed) {
    return Begin([&] { LogicManager::Instance()->PlayByConfigList(GameType::Dc, GameFrom::None, rows, seed); });
}

// Recorded games are the ones that are given a seed; the turns are played as new ones.
bool HeadlessGame::Begin(const std::function<void()>& start) {
    // The flag covers the start and the opening frames, and is taken back before the first turn.
    GameRecord::Instance()->IsInRecord = true;
    start();
    Run(true);
    GameRecord::Instance()->IsInRecord = false;
    // A game that is already over after its opening counts as not started.
    return !PlayDataManager::Instance()->IsGameEnd;
}

bool HeadlessGame::Shoot(Engine::Vec2 touch) {
    // The action happens first, as the argument; Run then plays out what follows from it. The
    // other actions below work the same way.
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
    // The offer is checked first, so ForgiveAddMove is not called at any other time.
    return Run(IsOffer() && LogicManager::Instance()->ForgiveAddMove());
}

// Hands back what it was given. A refused action costs no frame, and neither does one that leaves
// the rules at rest, since rest is checked before each update. After 100,000 updates without rest
// it throws instead of looping on.
bool HeadlessGame::Run(bool isAllowed) {
    for (int frame = 0; isAllowed && !IsResting(); ++frame) {
        if (frame == TooManyFrames) throw std::runtime_error("the rules never come to rest");
        auto start = Clock::now();
        PlayManager::Instance()->OnUpdate();
        // Only the update itself is timed, and the longest one is kept over all calls until the
        // caller sets it back.
        LongestStepMs = std::max(LongestStepMs, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    }
    return isAllowed;
}

bool HeadlessGame::IsResting() {
    // Both are needed: commands may still be queued while the state rests, and a state may still
    // be busy when the queue is empty.
    return !PlayManager::Instance()->HasLogicCmd() && PlayStateMachine::Instance()->IsResting();
}

bool HeadlessGame::IsWaiting() const {
    return LogicManager::Instance()->IsCanOperate();
}

bool HeadlessGame::IsOffer() const {
    // The end state is reached before the game is marked as ended; in between, the player can
    // still take or decline more moves.
    return PlayStateMachine::Instance()->IsState(PlayStateType::GameEnd) && !PlayDataManager::Instance()->IsGameEnd;
}

bool HeadlessGame::IsWon() const {
    const auto& game = *GameDataManager::Instance();
    // An unfinished game is never won, even if its goal is already clear. After that, word levels
    // go by their letters and the others by the goal of their mode.
    if (!PlayDataManager::Instance()->IsGameEnd) return false;
    if (game.GamePlayMode == GamePlayMode::Word) return game.IsWordAllTrue();
    return Data::Play::Grid::GridData::Instance()->IsGoalClear(game.GamePlayMode);
}

}  // namespace Logic
