/*
 * Closes a round step by step, each state naming its successor with GoOnTo and adding commands, or
 * switching at once when it has nothing to add. BeforeNextRoundState comes back after each phase
 * until all have had a turn, then passes to PreToUseState. From there control runs through the
 * bullet states and RoundEndState to GameEndState, which returns to None for another shot, waits
 * for the player's answer, or ends the level. The board comes from the shared GridData, and the
 * level's type and mode from GameDataManager.
 */
#include "play/flow/RoundEndStates.h"

#include <algorithm>

#include "play/flow/AddBulletCmd.h"
#include "play/flow/AddCmd.h"
#include "play/flow/GeneratePreRararaCmd.h"
#include "play/flow/PreToUseCmd.h"
#include "play/level/AllFrogEffectCmd.h"
#include "play/level/AllPacMoveCmd.h"
#include "play/level/AllPeacockEffectCmd.h"
#include "play/level/AllSlimeEffectCmd.h"
#include "play/level/AllSpiderEffectCmd.h"
#include "play/level/GameEndDcCmd.h"
#include "play/level/GameEndFailCmd.h"
#include "play/level/GameEndSignCmd.h"
#include "play/level/GameEndSpecialCmd.h"
#include "play/level/GameEndWinCmd.h"
#include "play/level/GearCircleCmd.h"
#include "play/level/RoundEndCmd.h"
#include "play/level/RoundEndRararaCmd.h"
#include "play/level/ShowLevelOutCmd.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/EffectCmds.h"
#include "play/shot/RararaFallCmd.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayState::State {

using namespace PlayCmd;
using namespace PlayState::StateData;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Grid::ElementList;
using Data::Play::Grid::ElementRef;
using Data::Play::Grid::ElementSet;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;

namespace {

GridData& Grid() { return *GridData::Instance(); }

// A single lock in view is enough to hold all spiders still.
bool IsLockInView() {
    const ElementList& locks = Grid().LockRararas;
    return std::any_of(locks.begin(), locks.end(), [](const ElementRef& lock) { return !Grid().IsOutOfVisible(*lock); });
}

// An empty result tells the callers that the phase has no work, so they add no command.
ElementList ThoseThatCanAct(const ElementSet& creatures) {
    ElementList acting;
    for (const ElementRef& creature : creatures) {
        if (!creature->Forbid && !Grid().IsOutOfVisible(*creature)) acting.push_back(creature);
    }
    return acting;
}

// They do so together. False when there are none.
template <class Cmd, ElementSet GridData::*Creatures>
bool Act() {
    ElementList acting = ThoseThatCanAct(Grid().*Creatures);
    if (acting.empty()) return false;
    AddCmd<Cmd>(std::move(acting));
    return true;
}

bool MoveSpiders() { return !IsLockInView() && Act<AllSpiderEffectCmd, &GridData::SpiderRararas>(); }

// Each gear gets its own command, and only the last one carries true: three gears give false,
// false, true.
bool TurnGears() {
    ElementList gears = ThoseThatCanAct(Grid().GearRararas);
    int count = static_cast<int>(gears.size());
    for (int i = 0; i < count; ++i) AddCmd<GearCircleCmd>(gears[i], i + 1 == count);
    return count > 0;
}

// The order here is the order of play, since phase_ is an index into this table. A new row needs
// no other change, because PhaseCount follows the table's size.
constexpr bool (*Phases[])() = {
    TurnGears,
    Act<AllPacMoveCmd, &GridData::PacRararas>,
    Act<AllFrogEffectCmd, &GridData::FrogRararas>,
    Act<AllSlimeEffectCmd, &GridData::SlimeRararas>,
    MoveSpiders,
    Act<AllPeacockEffectCmd, &GridData::PeacockRararas>,
};
constexpr int PhaseCount = std::size(Phases);

}  // namespace

// phase_ outlives the visit. With only frogs on the board, gears and pacs return false and the
// state re-enters itself; the frogs act at index 2, phase_ is already 3, and the cascade's return
// finds the slimes next. At 6 it starts again from 0 and the round is closed.
void BeforeNextRoundState::OnEnter() {
    if (phase_ == PhaseCount) {
        phase_ = 0;
        return EndRound();
    }
    // The index moves on before the state is left, otherwise the same kind would act again on the
    // next entry.
    bool hasWork = Phases[phase_++]();
    GoOnTo(hasWork ? PlayStateType::RararaEffect : PlayStateType::BeforeNextRound);
}

void BeforeNextRoundState::EndRound() {
    GoOnTo(PlayStateType::PreToUse);
    const ElementRef& ghost = Grid().GhostElementData;
    // The ghost may be null, and its cell may be empty by now; either way no removal is added.
    if (ghost && Grid().ElementAt(ghost->HexPos)) AddCmd<GhostRemoveCmd>();
    AddCmd<RoundEndRararaCmd>();
}

// Colours are counted again first, so the choices below start from the board as the creatures left
// it.
void PreToUseState::OnEnter() {
    Grid().UpdateColorCount();
    // Only this type moves the next bullet up. After the others the launcher may just change
    // colours, and GenerateRararaState is passed over.
    if (PanelData::Instance()->IsRararaType()) {
        GoOnTo(PlayStateType::GenerateRarara);
        return AddCmd<PreToUseCmd>();
    }
    if (!PreUseChangeColorCmd::IsNeeded()) return SwitchTo(PlayStateType::AddBullet);
    GoOnTo(PlayStateType::AddBullet);
    AddCmd<PreUseChangeColorCmd>();
}

void GenerateRararaState::OnEnter() {
    // A count of two or more needs nothing; zero or one adds the command before going on.
    if (PanelData::Instance()->GetColorCount() >= 2) return SwitchTo(PlayStateType::AddBullet);
    GoOnTo(PlayStateType::AddBullet);
    AddCmd<GeneratePreRararaCmd>();
}

void GameAddBulletState::OnEnter() {
    GoOnTo(PlayStateType::RoundEnd);
    const auto& won = GameDataManager::Instance()->AddBulletType;
    // Each won bullet gets its own command with its place in the list, 0 for the first. An empty
    // list adds none and the state simply goes on.
    for (int i = 0; i < static_cast<int>(won.size()); ++i) AddCmd<RandomAddBulletCmd>(false, won[i], i);
}

void RoundEndState::OnEnter() {
    GoOnTo(PlayStateType::GameEnd);
    AddCmd<RoundEndCmd>();
}

// The order of the tests decides the result: a goal reached with the last move is a win, because
// moves are looked at last.
void GameEndState::OnEnter() {
    auto& game = *GameDataManager::Instance();
    if (Data<GameEndStateData>()) return Leave();
    if (Grid().IsGoalClear(game.GamePlayMode)) return Win();
    if (game.GamePlayMode == GamePlayMode::Word && game.IsWordAllTrue()) return End<GameEndWordSpecialCmd>();
    if (!Data::Play::PlayDataManager::Instance()->IsMoveUseUp()) {
        outcome_ = Outcome::GoesOn;
        GoOnTo(PlayStateType::None);
        return AddCmd<NoGameEndCmd>();
    }
    // No next state is named here, so the state stays until the player acts or something else
    // switches it.
    outcome_ = Outcome::Offer;
    if (game.GameType == GameType::Sign) return AddCmd<ShowSignLevelOutCmd>();
    AddCmd<ShowLevelOutCmd>(true);
}

// Once the outcome is Over both acts are ignored, so the level can't be ended a second time from
// here.
void GameEndState::ExecutionOnAct(PlayStateOnAction act) {
    if (act == PlayStateOnAction::ForgiveAddMove && outcome_ == Outcome::Offer) Lose();
    if (act == PlayStateOnAction::Leave && outcome_ != Outcome::Over) Leave();
}

// NoTo keeps the state from moving on by itself when the ending command is done.
template <class Cmd>
void GameEndState::End() {
    outcome_ = Outcome::Over;
    GoOnTo(PlayStateType::NoTo);
    AddCmd<Cmd>();
}

// In a Special level of Word mode a cleared goal isn't enough: the words must all be true too, or
// the level ends as failed. That board isn't dropped.
void GameEndState::Win() {
    auto& game = *GameDataManager::Instance();
    bool isWord = game.GameType == GameType::Special && game.GamePlayMode == GamePlayMode::Word;
    if (!isWord) DropBoard();
    switch (game.GameType) {
        case GameType::Sign: End<GameEndSignCmd>(); break;
        case GameType::Dc: End<GameEndDcCmd>(); break;
        case GameType::Special:
            if (!isWord) End<GameEndSpecialCmd>();
            else if (game.IsWordAllTrue()) End<GameEndWordSpecialCmd>();
            else End<GameEndWordSpecialFailCmd>();
            break;
        default: End<GameEndWinCmd>(); break;
    }
    GameRecord::Instance()->EndNowGame();
}

// Whatever is left on a board that is won.
void GameEndState::DropBoard() {
    // Takes every group that still has elements, even one with a fixed point, which
    // RararaFallState would leave hanging.
    std::vector<int> groups;
    for (const auto& [id, group] : Grid().LinkCellGroup) {
        if (group->GetCount() > 0) groups.push_back(id);
    }
    if (groups.empty()) return;
    AddCmd<RararaFallCmd>(std::move(groups), true);
    AddCmd<FallEffectCmd>();
}

// Sign ends with the same command as a win. Types with their own ending return early, so only the
// default case writes the no-more-moves entry, and it does so before closing the game record.
void GameEndState::Lose() {
    auto& game = *GameDataManager::Instance();
    switch (game.GameType) {
        case GameType::Sign: return End<GameEndSignCmd>();
        case GameType::Dc: return End<GameEndDcFailCmd>();
        case GameType::Special:
            if (game.GamePlayMode == GamePlayMode::Word) return End<GameEndWordSpecialFailCmd>();
            return End<GameEndSpecialFailCmd>();
        default: break;
    }
    GameRecord::Instance()->AddAddMoveMsg(TurnType::NoMoreMoves, AddMoveType::None);
    GameRecord::Instance()->EndNowGame();
    End<GameEndFailCmd>();
}

void GameEndState::Leave() {
    // Breaking comes first, so that the ending command added below isn't broken along with the
    // rest.
    PlayManager::Instance()->BreakCmd();
    if (GameDataManager::Instance()->GameType == GameType::Sign) return End<GameEndSignCmd>();
    End<GameEndForceFailCmd>();
}

}  // namespace Logic::Play::PlayState::State
