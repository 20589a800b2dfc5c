/*
 * Starts levels with a seed and passes a player's actions straight to the rules. The ways to start
 * a level meet in Begin, and the actions and Begin alike end in Run, which lets PlayOn carry the
 * game to the next decision if the rules accepted the call. The questions at the end only read the
 * state of the game.
 */
#include "autoplay/DirectHands.h"

#include "core/config/LevelTables.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/LevelStageData.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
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

bool DirectHands::Start(int levelId, int seed) {
    return Begin([=] { Handler::PlayHandler::RecordLevel(levelId, seed, levelId); });
}

bool DirectHands::StartSpecial(int levelId, int seed) {
    const auto* stage = Config::ConfSpecialStage::Get(levelId);
    // Leaves before anything is changed in the store or the level manager.
    if (!stage) return false;
    Store::StoreRoot::Inst->LevelStage.FirstWordDone = true;  // the first word gives letters away
    bool isWord = stage->Type == static_cast<int>(GamePlayMode::Word);
    SpecialLevelType type = isWord ? SpecialLevelType::WordSheep : SpecialLevelType::DailyQuest;
    Data::Level::SpecialLevelDataMgr::Instance()->SetEnterSpecialLevel(levelId, type, 0);
    return StartStage(stage->StageID, GameType::Special, seed);
}

bool DirectHands::StartStage(int stageId, GameType type, int seed) {
    auto level = PlayDataManager::Instance()->GetPlayLevelConfig(stageId);
    if (level.IsMissing()) return false;
    // Capturing by reference is fine as Begin calls this before it returns. It can run only once,
    // because the level is moved out.
    return Begin([&] { LogicManager::Instance()->PlayByConfig(std::move(level), GameFrom::None, type, seed); });
}

bool DirectHands::StartDaily(const std::vector<int>& rows, int seed) {
    return Begin([&] { LogicManager::Instance()->PlayByConfigList(GameType::Dc, GameFrom::None, rows, seed); });
}

// Recorded games are the ones that are given a seed; the turns are played as new ones.
bool DirectHands::Begin(const std::function<void()>& start) {
    // Stays set while the opening plays too, and is taken back before the first turn.
    GameRecord::Instance()->IsInRecord = true;
    start();
    // Starting gives no answer of its own, so the state ReplayGame tells whether it worked.
    bool isStarted = Run(PlayStateMachine::Instance()->IsState(PlayStateType::ReplayGame));
    GameRecord::Instance()->IsInRecord = false;
    // A level that is over before the first turn counts as not started.
    return isStarted && !PlayDataManager::Instance()->IsGameEnd;
}

// The rules have taken the shot by the time Run is entered; Run only decides whether time goes on.
bool DirectHands::Shoot(Engine::Vec2 touch) { return Run(LogicManager::Instance()->OnShoot(touch, {})); }

bool DirectHands::Switch() { return Run(LogicManager::Instance()->OnSwitchRarara()); }

bool DirectHands::ChooseItem(Data::Play::Panel::PanelDataType type) { return Run(LogicManager::Instance()->OnClickItem(type)); }

bool DirectHands::ChargeItem(Data::Play::Panel::PanelDataType type) {
    return Run(LogicManager::Instance()->ChargePanelItem(type));
}

bool DirectHands::AddBullet(Data::Play::BulletRararaType type) {
    return Run(LogicManager::Instance()->OnAddItemRarara(type) == Data::Bullet::UseBulletResultType::Success);
}

bool DirectHands::BuyMoves() { return Run(LogicManager::Instance()->OnClickAddMoveByCoin()); }

// IsOffer comes first, so that without an open offer ForgiveAddMove is not even called.
bool DirectHands::DeclineMoves() { return Run(IsOffer() && LogicManager::Instance()->ForgiveAddMove()); }

// A refused action lets no time pass and leaves the caller where it was.
bool DirectHands::Run(bool isAllowed) {
    if (isAllowed) PlayOn();
    return isAllowed;
}

bool DirectHands::IsResting() { return !PlayManager::Instance()->HasLogicCmd() && PlayStateMachine::Instance()->IsResting(); }

bool DirectHands::IsWaiting() const { return LogicManager::Instance()->IsCanOperate(); }

// The state machine has reached the end while the game itself is still undecided.
bool DirectHands::IsOffer() const {
    return PlayStateMachine::Instance()->IsState(PlayStateType::GameEnd) && !PlayDataManager::Instance()->IsGameEnd;
}

bool DirectHands::IsWon() const {
    const auto& game = *GameDataManager::Instance();
    // Goals that are clear before the game has ended are not a win yet.
    if (!PlayDataManager::Instance()->IsGameEnd) return false;
    if (game.GamePlayMode == GamePlayMode::Word) return game.IsWordAllTrue();
    return Data::Play::Grid::GridData::Instance()->IsGoalClear(game.GamePlayMode);
}

}  // namespace Logic
