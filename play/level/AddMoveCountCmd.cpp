/*
 * Grants extra moves in two halves: the data gets them all at once in OnExecute, and the counters
 * then catch up one by one in a routine. AddMoves leaves the count in added_ and a purchase sets
 * hasBomb_ and hasLaser_; ShowMoves reads all three, so the logic has to run before the view. The
 * sign-in variant shares AddMoves and ShowMoves but counts no purchase and plays no sound.
 */
#include "play/level/AddMoveCountCmd.h"

#include "core/config/CommonTable.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play::PlayCmd {

using Config::ConfCommon;
using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Message::MessageCmd;
using Message::Messager;
using PlayState::StateData::AddMoveType;
using View::Play::PlayViewDefine;

namespace {

constexpr float MoveTime = 0.3f;                     // seconds for each move, at a view speed of 1
constexpr float BombTime = 0.75f, LastTime = 0.15f;  // at any speed

}  // namespace

void AddMoveCountCmd::Clear() {
    TimedCmd::Clear();
    added_ = 0;
    hasBomb_ = hasLaser_ = false;
    type_ = AddMoveType::None;
}

void AddMoveCountCmd::AddMoves(int count) {
    auto& play = *PlayDataManager::Instance();
    ++GameDataManager::Instance()->AddMoveCount;
    added_ = count;
    play.ChangeMove(play.IsPreShow, count, false);
    LogicDone();
}

void AddMoveCountCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    const auto& common = *ConfCommon::Get(0);
    // Every type but Coin, None included, gets the number of moves for an ad and leaves the
    // purchase count alone.
    if (type_ != AddMoveType::Coin) return AddMoves(common.MovesByAds);
    AddMoves(common.MovesByCoin);
    // Counted before the tests, so the second purchase already sees 2 and fills the bomb; the
    // third sees 3 and fills both, each unless it is locked.
    int purchases = ++game.AddMoveCountByCoin;
    hasBomb_ = purchases >= 2 && !game.BombLock;
    hasLaser_ = purchases >= 3 && !game.LaserLock;
    if (hasBomb_) game.SetBombEnergy(common.BombCharge);
    if (hasLaser_) game.SetLaserEnergy(common.RocketCharge);
}

void AddMoveCountCmd::OnViewExecute() {
    if (auto* sound = Sound::SoundManager::Instance()) {
        sound->SetMusicVolume(sound->MusicVolume);  // the offer had lowered it
        sound->PlaySound(Sound::SoundIndex::GamePlayRevival);
    }
    ShowMoves();
}

void AddMoveCountCmd::ShowMoves() {
    auto& player = *LogicManager::Instance();
    PlayViewManager::Instance()->ClearWordInfo();
    PlayViewManager::Instance()->ClearErrorWordInfo();
    // The routine is static and takes its values as arguments, so a Clear does not alter a count
    // that is under way.
    counting_ = player.StartRoutine(CountUp(added_, hasBomb_, hasLaser_));
    // With 5 moves, a bomb and a view speed of 1 this gives 5 * 0.3 + 0.15 = 1.65 seconds.
    during_ = MoveTime * added_ / PlayViewDefine::ViewSpeed + (hasBomb_ ? LastTime : 0);
    player.ForbidOperateFor(ForbidOperateReason::Effect, during_);
}

Engine::Routine AddMoveCountCmd::CountUp(int moves, bool hasBomb, bool hasLaser) {
    for (int i = 0; i < moves; ++i) {
        Messager::Dispatch(MessageCmd::OnMoveChangedAdd, 1);
        co_await Engine::Seconds(MoveTime / PlayViewDefine::ViewSpeed);
    }
    if (hasBomb) Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyAddMany, ConfCommon::Get(0)->BombCharge);
    if (hasLaser) {
        co_await Engine::Seconds(BombTime);
        Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyAddMany, ConfCommon::Get(0)->RocketCharge);
    }
    if (hasBomb || hasLaser) co_await Engine::Seconds(LastTime);
}

void AddMoveCountCmd::OnViewUpdate() {
    TimedCmd::OnViewUpdate();
    // The wait of BombTime before the laser is not part of during_, so the running routine keeps
    // the command from being done.
    if (counting_.IsRunning()) IsDone = false;
}

void SignAddMoveCountCmd::OnExecute() { AddMoves(ConfCommon::Get(0)->MovesByAds); }

void SignAddMoveCountCmd::OnViewExecute() { ShowMoves(); }

}  // namespace Logic::Play::PlayCmd
