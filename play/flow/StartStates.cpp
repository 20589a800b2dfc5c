/*
 * Starts a level and answers short actions at the launcher. A start runs from ReplayGameState
 * through GameStartState and GameStartEffectState to None, with the start record handed along. The
 * launcher states go back to None too, and those that lack what they need do so without a command.
 */
#include "play/flow/StartStates.h"

#include "play/flow/AddBulletCmd.h"
#include "play/flow/AddCmd.h"
#include "play/flow/ItemCmd.h"
#include "play/flow/PreToUseCmd.h"
#include "play/level/AddMoveCountCmd.h"
#include "play/level/GameStartAddMoveCmd.h"
#include "play/level/GameStartByConfigCmd2.h"
#include "play/level/GameStartCmd.h"
#include "play/level/GameStartEffectCmd.h"
#include "play/level/ReadCardCmd.h"
#include "play/level/ReplayGameCmd.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayState::State {

using namespace PlayCmd;
using namespace PlayState::StateData;

void ReplayGameState::OnEnter() {
    bool isStart = Data<GameStartStateData>() || Data<GameStartListStateData>();
    // A record of another kind is not handed on, and GameStartState then uses the plain start
    // command.
    GoOnTo(PlayStateType::GameStart, isStart ? GetData() : nullptr);
    AddCmd<ReplayGameCmd>();
}

// One configuration, a list of them, or no record at all: each has its own way to start.
void GameStartState::OnEnter() {
    GoOnTo(PlayStateType::GameStartEffect);
    if (auto* one = Data<GameStartStateData>()) {
        AddCmd<GameStartByConfigCmd2>(one->Config, one->Random, one->From, one->Type);
    } else if (auto* list = Data<GameStartListStateData>()) {
        AddCmd<GameStartByConfigCmd2>(list->Ids, list->Configs, list->Random, list->From, list->Type);
    } else {
        AddCmd<GameStartCmd>();
    }
}

void GameStartEffectState::OnEnter() {
    GoOnTo(PlayStateType::None);
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    // Extra moves or start effects each call for the card, but it is read only once. With 3 extra
    // moves and no effects the order is card, moves, effect; with neither, only the effect command
    // is added.
    if (game.ExtraMoves > 0 || !game.GameStartEffect.IsEmpty()) AddCmd<ReadCardCmd>();
    if (game.ExtraMoves > 0) AddCmd<GameStartAddMoveCmd>();
    AddCmd<GameStartEffectCmd>();
}

void SwitchPanelState::OnEnter() {
    auto& panel = *Data::Play::Panel::PanelData::Instance();
    // A swap needs two usable bullets, so one missing bullet ends it here.
    if (!panel.UseRararaCanUse() || !panel.PreRararaCanUse()) return SwitchTo(PlayStateType::None);
    GoOnTo(PlayStateType::None);
    AddCmd<PreUseSwitchCmd>();
}

void SwitchItemState::OnEnter() {
    auto* data = Data<SwitchItemStateData>();
    if (!data) return SwitchTo(PlayStateType::None);
    GoOnTo(PlayStateType::None);
    AddCmd<SwitchItemCmd>(data->Type);
}

void ChargeItemState::OnEnter() {
    auto* data = Data<ChargeItemStateData>();
    if (!data) return SwitchTo(PlayStateType::None);
    // The type is copied to a new record, because SwitchItemState accepts only its own class and
    // would otherwise do nothing.
    auto next = StateDataFactory::Pop<SwitchItemStateData>();
    next->Type = data->Type;
    GoOnTo(PlayStateType::SwitchItem, next);
    AddCmd<ChargeItemCmd>(data->Type);
}

void AddBulletState::OnEnter() {
    GoOnTo(PlayStateType::None);
    if (auto* data = Data<AddBulletStateData>()) AddCmd<AddBulletCmd>(data->BulletRararaType, false);
}

void AddMoveCountState::OnEnter() {
    GoOnTo(PlayStateType::None);
    auto* data = Data<AddMoveStateData>();
    bool isSign = Data::Play::Game::GameDataManager::Instance()->GameType == GameType::Sign;
    // A Sign level is recorded as Ad whatever type it was entered with, and its command takes no
    // type.
    GameRecord::Instance()->AddAddMoveMsg(TurnType::AddMoves, data && !isSign ? data->Type : AddMoveType::Ad);
    if (isSign) return AddCmd<SignAddMoveCountCmd>();
    AddCmd<AddMoveCountCmd>(data ? data->Type : AddMoveType::None);
}

}  // namespace Logic::Play::PlayState::State
