/*
 * Ends the running game and puts a new level, a replay or the way out in its place. Starts by
 * level id turn the ids into configs first, so a missing level is refused while the old game still
 * stands. The configs then travel in a data object from StateDataFactory through StartLevel to the
 * state ReplayGame. Leaving goes through Leave, for some kinds of game after a question, and leads
 * to the state GameEnd. IsGameEnd steers both ways: a finished game may be repeated without force,
 * but is no longer left.
 */
#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "ui/effects/PfxManager.h"

// Starting, repeating and leaving levels.
namespace Logic {

using namespace Platform::Analyze;
using namespace Play::PlayState::StateData;
using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Message::MessageCmd;
using Message::Messager;
using Play::PlayManager;
using Play::PlayState::PlayStateMachine;
using UI::UIType;
using View::Effect::Pfx::PfxManager;

namespace {

constexpr float SecondTap = 0.4f;  // seconds that it may take to come

PlayStateMachine& Machine() { return *PlayStateMachine::Instance(); }

void ClosePage(UIType page) {
    if (auto* pages = UI::UIManager::Instance()) pages->ClosePage(page);
}

// Books a game given up halfway as a quit that was not won. The game timer ends before the
// counters are updated and the report is sent. The average is asked for Round - 1, so in round 8
// for 7.
void ReportRestart() {
    const auto& game = *GameDataManager::Instance();
    auto& counters = *Data::Analyze::AnalyzeDataManager::Instance();
    if (auto* timer = Data::Timer::TimerDataManager::Instance()) timer->EndGameTimer();
    counters.UpdateForGameEnd(false, 0, game.MaxComboCount, counters.Local.AverageRoundMs(game.Round - 1), game.GameType,
                              game.GamePlayMode);
    AnalyzeMgr::SendGameEnd(GameEnd::TypeEnum::TypeQuit, false, 0, game.GameType);
}

// Then its page is on its way, or there already.
bool IsWon() {
    const auto& game = *GameDataManager::Instance();
    if (!PlayDataManager::Instance()->IsGameEnd) return false;
    // Word games are won by their words, the other modes by the goal on the grid. An ended game
    // that fails its test was lost.
    bool isWord = game.GamePlayMode == GamePlayMode::Word;
    return isWord ? game.IsWordAllTrue() : Data::Play::Grid::GridData::Instance()->IsGoalClear(game.GamePlayMode);
}

}  // namespace

// Goes straight to GameStart, with no data and without the clearing that StartLevel does.
void LogicManager::StartGameOnFirst() { Machine().SwitchState(PlayStateType::GameStart); }

// Returns the config even when it is missing, after logging the id, so callers have to test
// IsMissing before they use it.
LogicManager::PlayLevelConfig LogicManager::FindLevel(int id) {
    PlayLevelConfig config = PlayDataManager::Instance()->GetPlayLevelConfig(id);
    if (config.IsMissing()) Log::D::Error("error stageId : {0}", id);
    return config;
}

// The last step of the starts by config. The old game is ended, its view hidden and PlayManager
// reloaded before the switch, because SwitchState enters the new state within the call, and that
// state must not meet remains of the old game.
void LogicManager::StartLevel(StateBase::DataRef data) {
    Handler::PlayHandler::DoGameEnd();
    Messager::Dispatch(MessageCmd::GamePlayHide);
    ClosePage(UIType::DailyPuzzleGamePlay);
    ClosePage(UIType::LevelOutMove);  // the last shot may have come to rest under the clouds
    PlayManager::Instance()->Reload();
    Machine().SwitchState(PlayStateType::ReplayGame, std::move(data));
}

bool LogicManager::PlayByConfig(GameType type, GameFrom from, int id) {
    PlayLevelConfig config = FindLevel(id);
    if (config.IsMissing()) return false;
    PlayByConfig(std::move(config), from, type);
    return true;
}

void LogicManager::PlayByConfig(PlayLevelConfig config, GameFrom from, GameType type, int random) {
    auto data = StateDataFactory::Pop<GameStartStateData>();
    data->Config = std::move(config);
    data->From = from;
    data->Type = type;
    data->Random = random;
    StartLevel(data);
}

// Looks up the whole list before it touches the running game, so one unknown stage, missing level
// or differing Col refuses all of it with nothing changed.
bool LogicManager::PlayByConfigList(GameType type, GameFrom from, std::vector<int> ids, int random) {
    constexpr int Config::ConfDcStage::*StageIds[] = {&Config::ConfDcStage::StageID1, &Config::ConfDcStage::StageID2,
                                                      &Config::ConfDcStage::StageID3, &Config::ConfDcStage::StageID4};
    std::vector<PlayLevelConfig> configs;
    for (std::size_t i = 0; i < ids.size(); ++i) {
        const auto* stage = Config::ConfDcStage::Get(ids[i]);
        if (!stage) {
            Log::D::Error("error dcConfig : {0}", ids[i]);
            return false;
        }
        // The place in the list chooses the field: the first id takes StageID1, the second
        // StageID2, and from the fourth on it stays StageID4. For a fifth id i is 4, and min(4, 3)
        // gives index 3.
        configs.push_back(FindLevel(stage->*StageIds[std::min(i, std::size(StageIds) - 1)]));
        if (configs.back().IsMissing()) return false;
        if (configs.back().Col != configs.front().Col) {  // they share one board
            Log::D::Error("error level id : {0}", configs.back().Id);
            return false;
        }
    }
    auto data = StateDataFactory::Pop<GameStartListStateData>();
    data->Configs = std::move(configs);
    data->Ids = std::move(ids);
    data->From = from;
    data->Type = type;
    data->Random = random;
    StartLevel(data);
    return true;
}

bool LogicManager::RecordByConfig(int id, int random) {
    PlayLevelConfig config = FindLevel(id);
    if (config.IsMissing()) return false;
    PlayByConfig(std::move(config), GameFrom::None, GameType::Main, random);
    return true;
}

// Without force only a game that has ended is repeated. Switches happen within the call, so the
// machine's state right afterwards tells whether the replay began.
bool LogicManager::ReplayGame(GameFrom from, bool force) {
    if (!force && !PlayDataManager::Instance()->IsGameEnd) return false;
    ClosePage(UIType::MagicGiftLevelEnter);
    ClosePage(UIType::LevelVictoryTest);
    Handler::PlayHandler::ReplayLevel(from);
    return Machine().IsState(PlayStateType::ReplayGame);  // the level may have been refused
}

// A running game needs force; it is reported as quit and starts anew. A lost one starts anew
// without that report. A won one is refused even with force.
bool LogicManager::ReplayGameInGame(GameFrom from, bool force) {
    bool isOver = PlayDataManager::Instance()->IsGameEnd;
    if ((!force && !isOver) || IsWon()) return false;
    if (!isOver) ReportRestart();  // the last shot may have won or lost it under the clouds, and that is reported
    if (auto* effects = PfxManager::Instance()) effects->ClearAllPfx();
    // The checks are done by now, and a game given up still has IsGameEnd false, so ReplayGame
    // would refuse it without force.
    return ReplayGame(from, true);
}

// Sign games, and Special ones in a mode other than Normal, ask before they are left; false then
// means that the level still runs. With no UIManager nobody can be asked, so it leaves at once.
bool LogicManager::GoHome() {
    const auto& game = *GameDataManager::Instance();
    bool isSpecial = game.GameType == GameType::Special && game.GamePlayMode != GamePlayMode::Normal;
    if (UI::UIManager::Instance() && (game.GameType == GameType::Sign || isSpecial)) {
        AskToLeave(isSpecial ? "403" : "85");
        return false;
    }
    Leave();
    return true;
}

void LogicManager::AskToLeave(const std::string& question) {
    if (PlayDataManager::Instance()->IsGameEnd) return;
    // The level may end while the question stands open. Leave tests IsGameEnd again and then does
    // nothing more.
    std::function<void()> leave = [this] {
        ClosePage(UIType::CommonTwoMsg);
        Leave();
    };
    std::function<void()> stay = [] {
        // The question goes at once, and a second tap on its button must not shoot.
        UI::UIManager::Instance()->RemoveForbidOperate(UI::ForbidInputReason::ButtonScale, SecondTap);
        ClosePage(UIType::CommonTwoMsg);
        Messager::Dispatch(MessageCmd::GamePlayCloseSetting);
    };
    UI::UIManager::Instance()->ShowTwoCommonMsg(question, "404", "408", leave, stay);
}

void LogicManager::Leave() {
    if (PlayDataManager::Instance()->IsGameEnd) return;  // the page that shows how it ended is on its way
    if (auto* effects = PfxManager::Instance()) effects->ClearAllPfx();
    // When the level already rests in GameEnd, SwitchState would ignore a switch to the same
    // state, so the wish to leave is handed to that state as an action.
    if (Machine().IsState(PlayStateType::GameEnd)) {
        PlayManager::Instance()->AddActionOnState(PlayStateOnAction::Leave);
    } else {
        Machine().SwitchState(PlayStateType::GameEnd, StateDataFactory::Pop<GameEndStateData>());
    }
}

void LogicManager::SkipOverRarara(UI::PageArgs victory) {
    auto& game = *GameDataManager::Instance();
    // exchange sets the flag and gives back its old value: the first call goes on, later ones
    // return here. The flag is set even when there is no view.
    if (std::exchange(game.IsSkipGameEnd, true)) return;
    if (auto* view = Play::PlayViewManager::Instance()) view->SkipOverRarara(std::move(victory));
}

}  // namespace Logic
