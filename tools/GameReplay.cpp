/*
 * Feeds recorded turns to the live game. StartRecord copies the wanted games and sets the
 * position, which is user_, playCount_ and index_; from then on Tick, run by the OnUpdate message,
 * waits until a turn is due and the level can take it, and NextTurn moves the index on and passes
 * the turn to Play. After the last turn of a game, Next goes to the next game or player, or ends
 * the replay. GameRecord is shared with the rest of the game: its IsInRecord tells that a replay
 * runs, and its Pieces and Moves are set before a level is entered. Init must have been called, or
 * nothing moves.
 */
#include "tools/GameReplay.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/base/Enum.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "play/effects/EffectView.h"
#include "play/flow/AddBulletCmd.h"
#include "play/flow/AddCmd.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "tools/GameRecord.h"
#include "ui/effects/actions/BoardPfx.h"
#include "ui/framework/UIManager.h"

namespace Logic {

using namespace Play::PlayState::StateData;
using Data::Booster::BoosterCurrencyType;
using Data::Play::BulletRararaType;
using Data::Play::Game::GameDataManager;
using Handler::PlayHandler;
using Message::MessageCmd;
using Message::Messager;
using Play::PlayManager;
using Play::PlayEffect::LauncherPlace;
using Play::PlayState::PlayStateMachine;
using UI::UIManager;
using UI::UIType;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Actions::NewElementPfx;

namespace {

constexpr float FirstWait = 2, LastWait = 10;  // before the first game, and after each
constexpr float AddMovesTime = 3;              // until they are counted
constexpr float Patience = 10;                 // with a level that rests, but does not take the turn

PlayStateMachine& Machine() { return *PlayStateMachine::Instance(); }

// A command of the rules is still waiting or running, or the state machine has not come to rest.
// No turn is played during that time.
bool IsBusy() { return PlayManager::Instance()->HasLogicCmd() || !Machine().IsResting(); }

// The machine is in its end state while the data does not count the game as ended yet. Only then
// can moves be added or refused.
bool IsOffer() { return Machine().IsState(PlayStateType::GameEnd) && !Data::Play::PlayDataManager::Instance()->IsGameEnd; }

// Whether the level takes the turn now.
bool IsReady(TurnType type) {
    // Being idle is enough for turns that leave the level. Moves need the offer, and everything
    // else needs a player who may act.
    if (IsBusy()) return false;
    switch (type) {
        case TurnType::Start:
        case TurnType::GoHome:
        case TurnType::Replay: return true;
        case TurnType::AddMoves:
        case TurnType::NoMoreMoves: return IsOffer();
        default: return LogicManager::Instance()->IsCanOperate();
    }
}

// 142: the first, the fourth and the second member.
template <class Enum>
std::vector<Enum> FromDigits(int digits) {
    // The reverse of AddDigit, in the same order. None and digits that name no member are left
    // out, so an odd number in a record gives fewer members and no value from outside the enum.
    std::vector<Enum> members;
    for (char digit : std::to_string(digits)) {
        auto member = static_cast<Enum>(digit - '0');
        if (member != Enum::None && !Engine::EnumName(member).empty()) members.push_back(member);
    }
    return members;
}

void ChooseItem(Data::Play::Panel::PanelDataType type) {
    // It was full then; which events filled it depends on what the player had unlocked.
    auto& game = *GameDataManager::Instance();
    const auto& common = *Config::ConfCommon::Get(0);
    // The energy is filled before the switch, so that the item can be chosen whatever charge this
    // run has reached. Rarara matches neither line, so a cancelled choice only switches back.
    if (type == Data::Play::Panel::PanelDataType::Bomb) game.SetBombEnergy(common.BombCharge);
    if (type == Data::Play::Panel::PanelDataType::Laser) game.SetLaserEnergy(common.RocketCharge);
    auto data = StateDataFactory::Pop<SwitchItemStateData>();
    data->Type = type;
    Machine().SwitchState(PlayStateType::SwitchItem, data);
}

// They were paid for then.
void AddMoves(MovesSource source) {
    if (auto* pages = UIManager::Instance()) pages->ClosePage(UIType::LevelOutMove);
    auto data = StateDataFactory::Pop<AddMoveStateData>();
    // Coins stay coins; every other source, None included, is counted as an ad.
    data->Type = source == MovesSource::Coins ? AddMoveType::Coin : AddMoveType::Ad;
    Machine().SwitchState(PlayStateType::AddMoveCount, data);
}

}  // namespace

void GameReplay::Init() { Messager::Add(MessageCmd::OnUpdate, this, &GameReplay::Tick); }

void GameReplay::Release() {
    // Ends the replay first, which also takes down the finger, and only then stops listening.
    ExitRecord();
    Messager::Remove(MessageCmd::OnUpdate, this, &GameReplay::Tick);
}

// --- what is played

void GameReplay::StartRecord(const std::vector<RecordedPlayer>& players, int level, const std::string& userId) {
    // Ends a running replay, then keeps copies of the games that are wanted and whole. A player
    // left without a game is not kept: Game() and the round trip in ChangePlayCount rely on each
    // player having one.
    ExitRecord();
    players_.clear();
    message_.clear();
    for (const RecordedPlayer& player : players) {
        if (!userId.empty() && player.UserId != userId) continue;
        RecordedPlayer chosen{.UserId = player.UserId, .Games = {}};
        for (std::size_t i = 0; i < player.Games.size(); ++i) {
            const RecordedGame& game = player.Games[i];
            // SY of the start turn holds the level. Comparing floats for equality works here
            // because whole numbers up to 16777216 are exact in a float.
            bool isWanted = level == EveryLevel || game.front().SY == static_cast<float>(level);
            if (isWanted && CheckMsg(player, i)) chosen.Games.push_back(game);
        }
        if (!chosen.Games.empty()) players_.push_back(std::move(chosen));
    }
    // ExitRecord above has already set the end, so stopping here leaves nothing half started.
    if (players_.empty()) return Stop("There is no such game to play");
    isEnd_ = false;
    GameRecord::Instance()->IsInRecord = true;
    GoTo(0, 0);
    time_ = 0;
    turnTime_ = FirstWait;
}

// Whether a game is whole: its start, and then every turn.
bool GameReplay::CheckMsg(const RecordedPlayer& player, std::size_t playCount) {
    // The start holds the seed where other turns hold their number, so counting begins at 1.
    // Numbers 1, 2, 4 fail at the third turn, which has 4 where 3 is due.
    const RecordedGame& game = player.Games[playCount];
    if (game.front().Type != TurnType::Start) {
        Log::D::Error("error data, user : {0}, PlayCountIndex : {1}", game.front().UserId, playCount);
        return false;
    }
    for (int i = 1; i < static_cast<int>(game.size()); ++i) {
        if (game[i].TurnID == i) continue;
        Log::D::Error("error data, user : {0}, turnId : {1}, TrueId : {2}", game[i].UserId, game[i].TurnID, i);
        return false;
    }
    return true;
}

// Can be called again, or with no replay running. The chosen games stay, so progress and user id
// can still be read afterwards.
void GameReplay::ExitRecord() {
    isEnd_ = true;
    if (auto* record = GameRecord::Instance()) record->IsInRecord = false;
    HideShootLine();
}

// The replay is ended and the message stored before RefreshUser goes out, so that listeners find
// both in place.
void GameReplay::Stop(std::string message) {
    ExitRecord();
    message_ = std::move(message);
    Engine::LogInfo("[GameReplay] {}", message_);
    Messager::Dispatch(MessageCmd::RefreshUser);
}

// Leaves time_ and turnTime_ alone: after a change by hand, the new game starts when the current
// wait has run out and the level is idle. The messages come last, so that listeners read the new
// position.
void GameReplay::GoTo(std::size_t user, std::size_t playCount) {
    user_ = user;
    playCount_ = playCount;
    index_ = 0;
    lateness_ = 0;
    HideShootLine();
    Messager::Dispatch(MessageCmd::RefreshPlayCount);
    Messager::Dispatch(MessageCmd::RefreshUser);
}

void GameReplay::ChangePlayCount(int step) {
    if (isEnd_) return;
    std::size_t count = players_[user_].Games.size();
    // The count is added before the step so that going back from the first game wraps round: with
    // 5 games, (0 + 5 - 1) % 5 = 4, the last one.
    GoTo(user_, (playCount_ + count + step) % count);
}

void GameReplay::ChangeUser(int step) {
    // Goes round in the same way, and begins with the first game of that player.
    if (!isEnd_) GoTo((user_ + players_.size() + step) % players_.size(), 0);
}

std::string GameReplay::GetPlayCountProgress() const {
    return players_.empty() ? "" : fmt::format("{}/{}", playCount_ + 1, players_[user_].Games.size());
}

std::string GameReplay::GetUserProgress() const {
    return players_.empty() ? "" : fmt::format("{}/{}", user_ + 1, players_.size());
}

std::string GameReplay::GetUserId() const { return players_.empty() ? "" : players_[user_].UserId; }

// Stays at zero while a turn that is due waits for the level.
float GameReplay::GetTimeLeft() const { return std::max(0.0f, turnTime_ - time_); }

// --- turn by turn

void GameReplay::Tick() {
    if (isEnd_) return;
    time_ += Engine::Clock::FrameTime();
    // All turns are played and only the wait before the next game is left. Such a game then needs
    // what a start needs: an idle level.
    bool isOver = index_ == Game().size();
    // Comes before the check of the time, because the finger has to be seen ahead of the shot and
    // has to stay while the shot waits.
    if (!isOver && Game()[index_].Type == TurnType::Rarara) ShowShootLine(Game()[index_]);
    if (time_ < turnTime_) return;
    if (!IsReady(isOver ? TurnType::Start : Game()[index_].Type)) {
        // Running rules or animations do not count as lateness. It grows only while everything
        // rests and the turn is still refused, and pauses in between do not set it back.
        if (IsBusy() || PlayManager::Instance()->HasViewCmd()) return;
        lateness_ += Engine::Clock::FrameTime();
        if (lateness_ > Patience) Stop(fmt::format("Turn {} can't be played", index_));
        return;
    }
    lateness_ = 0;
    // Next either moves to another game, whose start is then played in this same tick, or ends the
    // replay, in which case there is no turn to take.
    if (isOver) Next();
    if (isEnd_) return;
    time_ = 0;
    NextTurn();
}

void GameReplay::Next() {
    if (playCount_ + 1 < players_[user_].Games.size()) return GoTo(user_, playCount_ + 1);
    if (user_ + 1 < players_.size()) return GoTo(user_ + 1, 0);
    // All has been played. The message stays empty, which tells this end from a stop with a
    // reason.
    ExitRecord();
    Messager::Dispatch(MessageCmd::RefreshUser);
}

void GameReplay::NextTurn() {
    HideShootLine();
    const RoundMsg& turn = Game()[index_++];
    // The time of a turn is the wait before it, so the wait set here comes from the turn that
    // follows. With times 10, 2.1 and 1.5, the second turn comes 2.1 seconds after the start. The
    // start's own time is not used: FirstWait or LastWait precedes it.
    turnTime_ = index_ < Game().size() ? Game()[index_].Time : LastWait;
    if (turn.Type == TurnType::AddMoves) turnTime_ += AddMovesTime;
    Play(turn);
}

void GameReplay::Play(const RoundMsg& turn) {
    using enum Data::Play::Panel::PanelDataType;
    auto addBullet = [](BulletRararaType type) { Play::AddCmd<Play::PlayCmd::AddBulletCmd>(type, true); };
    // Each known kind returns from inside the switch, so only a number outside the enum gets past
    // it and stops the replay. GoHome and Replay do nothing, as the start of the next game enters
    // a level anyway.
    switch (turn.Type) {
        case TurnType::Start: return StartLevel(turn);
        case TurnType::Switch: return Machine().SwitchState(PlayStateType::SwitchPanel);
        case TurnType::ChooseBomb: return ChooseItem(Bomb);
        case TurnType::ChooseLaser: return ChooseItem(Laser);
        case TurnType::Cancel: return ChooseItem(Rarara);
        case TurnType::Rarara:
        case TurnType::Bomb:
        case TurnType::Laser: return Shoot(turn);
        case TurnType::AddMoves: return AddMoves(static_cast<MovesSource>(std::lround(turn.SX)));
        case TurnType::NoMoreMoves: LogicManager::Instance()->ForgiveAddMove(); return;
        case TurnType::BulletSmallBomb: return addBullet(BulletRararaType::BlackHoleBomb);
        case TurnType::BulletLaserBomb: return addBullet(BulletRararaType::LaserBomb);
        case TurnType::BulletElfBomb: return addBullet(BulletRararaType::RainbowBomb);
        case TurnType::BulletChainBomb: return addBullet(BulletRararaType::RararaFiller);
        case TurnType::GoHome:
        case TurnType::Replay: return;
    }
    Stop(fmt::format("Turn {} is of an unknown kind", turn.TurnID));
}

void GameReplay::StartLevel(const RoundMsg& start) {
    int level = static_cast<int>(start.SY);
    if (!Data::Level::LevelDataManager::Instance()->IsValidLevel(level)) return Stop(fmt::format("There is no level {}", level));

    using Booster = PlayHandler::GameStartEffect;
    // Boosters chosen earlier are cleared, so that the ones from the record are added to an empty
    // choice.
    Data::Booster::BoosterDataManager::Instance()->ClearBooster();
    for (Booster booster : FromDigits<Booster>(start.Boosters)) PlayHandler::AddBooster(booster, BoosterCurrencyType::Num);
    // The sign of the mark decides: StartNewGame writes 10000 for a booster that was there and
    // -10000 for one that was not.
    if (start.EX > 0) PlayHandler::AddBooster(Booster::Elf, BoosterCurrencyType::Num);
    if (start.EY > 0) PlayHandler::AddBooster(Booster::Brush, BoosterCurrencyType::Num);
    GameRecord::Instance()->Pieces = FromDigits<Data::Play::PuzzleType>(start.Pieces);
    const auto* moves = Config::ConfItem::Get(Config::Items::ExtraMoves);
    // Held between 0 and the most that the item allows: with a Max of 5, a recorded 9 becomes 5.
    // Without an entry for the item it is 0.
    GameRecord::Instance()->Moves = std::clamp(start.Moves, 0, moves ? moves->Max : 0);

    // Boosters, pieces and moves have to be set by now, since this call enters the level. TurnID
    // of a start is the seed.
    PlayHandler::RecordLevel(level, start.TurnID, level);
    // The state shows whether the level was accepted. Pages are closed only after that, so a
    // refused level leaves them open.
    if (!Machine().IsState(PlayStateType::ReplayGame)) return Stop(fmt::format("Level {} can't be played", level));
    if (auto* pages = UIManager::Instance()) {
        for (UIType page : {UIType::MagicGiftLevelEnter, UIType::GameNavigationBar, UIType::LevelVictoryTest})
            pages->ClosePage(page);
    }
}

void GameReplay::Shoot(const RoundMsg& turn) {
    // An aim that is level or points down is not a shot, so the replay stops here before any state
    // is changed.
    if (turn.Aim().y <= 0) return Stop(fmt::format("Turn {} has no aim", turn.TurnID));
    auto& player = *LogicManager::Instance();
    player.HideLine();
    player.SetCanShoot(false);
    NewElementPfx::SendAway();  // no finger does it here
    auto shot = StateDataFactory::Pop<ShootStateData>();
    shot->StartPos = LauncherPlace();
    // The recorded aim is added to where the launcher stands now, so the direction is kept even if
    // the launcher has another place than it had then.
    shot->TouchPos = shot->StartPos + turn.Aim();
    // These are the X and Y of the cell that was hit and not a point in the world; a lost shot has
    // 10 and 10.
    shot->EndPos = {turn.EX, turn.EY};
    shot->IsHelpShoot = false;
    Machine().SwitchState(PlayStateType::Shoot, shot);
}

// --- the finger that aimed then. It waits with the shot until the level is ready.

void GameReplay::ShowShootLine(const RoundMsg& turn) {
    auto* board = View::Play::GridView::Instance();
    // The finger appears TouchTime seconds before the turn is due. With a wait of 5 and a touch of
    // 2 it starts at second 3, and at second 4 it is halfway. Below zero it is too early.
    float held = time_ - (turnTime_ - turn.TouchTime);
    if (!board || held < 0 || turn.TouchTime <= 0 || !LogicManager::Instance()->IsCanOperate()) return;
    // The touch is taken relative to the launcher of that time and moved to the present one, as
    // the aim is.
    Engine::Vec3 launcher = LauncherPlace(), start = launcher + Engine::Vec3{turn.TSX - turn.SX, turn.TSY - turn.SY};
    // The share stops at 1, so a finger whose shot has to wait rests on the target and does not
    // run past it.
    Engine::Vec3 point = Engine::Mix(start, launcher + turn.Aim(), std::min(1.0f, held / turn.TouchTime));
    Engine::Node* finger = finger_.GetNode();
    // The effect is made once for each aim and only moved in later ticks.
    if (!finger) {
        using View::Effect::Pfx::Base::PfxInfoFactory;
        finger = finger_.Show(PfxInfoFactory::Pop(PfxType::GuideFingerHold, point, {.IsLoop = true, .IsPlayEffect = true}));
    }
    if (finger) finger->SetPosition({point.XY(), finger->Position().z});
    // A finger that is not above the launcher draws no line, though it is still shown.
    if (point.y > launcher.y) board->DragOnScreen(point, launcher);
}

void GameReplay::HideShootLine() {
    // Without a finger nothing is taken down and LogicManager is not touched, so ExitRecord and
    // GoTo can call this at any time.
    if (!finger_.GetNode()) return;
    finger_.Remove();
    LogicManager::Instance()->HideLine();
}

}  // namespace Logic
