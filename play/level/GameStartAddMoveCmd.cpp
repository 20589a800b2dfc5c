/*
 * Adds the extra moves to the game at once in the logic, while the view presents them first and
 * counts them up later. OnExecute stores the number in moves_, which the whole view half then
 * reads. The view shows an effect after the banner, then a timer calls Fly, which sends a second
 * effect to the move counter and hands over to CountUp. Each effect is kept in effects_ so that
 * Break can end it. Where the counter or the effect's node can't be found, counting starts
 * straight away.
 */
#include "play/level/GameStartAddMoveCmd.h"

#include "core/config/ItemIds.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/Tween.h"
#include "play/flow/LogicManager.h"
#include "play/level/BoardEntry.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/PlayViewDefine.h"
#include "progress/currency/CurrencyDataManager.h"
#include "tools/GameRecord.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Play::PlayCmd {

using Data::Currency::CurrencyDataManager;
using Data::Play::PlayDataManager;
using Engine::Vec3;
using Message::MessageCmd;
using Message::Messager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::GameAddMovePfxData;
using View::Play::PlayViewDefine;

namespace {

// Five moves already switch to the shared second: 1 / 5 gives the same 0.2 s step, and 10 moves
// give 0.1 s.
constexpr int FewMoves = 4;  // that are counted one by one at leisure

// Seconds, at a view speed of 1.
constexpr float ShowTime = 3;
constexpr float CountTime = 0.2f, LongestCount = 1;

constexpr float FlightDelay = 1, FlyTime = 0.4f;  // seconds at any speed
constexpr Vec3 ShowPlace{0, 3.5f}, FlyPlace{0, 4};
constexpr float FlyScale = 0.4f;

// The counter goes up by one for each.
void CountUp(int moves, Vec3 counter) {
    float interval = moves > FewMoves ? LongestCount / moves : CountTime;
    for (int i = 0; i < moves; ++i) {
        // The first step has no delay, so four moves are counted at 0, 0.2, 0.4 and 0.6 s.
        Delay::DelayViewManager::Instance()->Delay(i * interval, [] {
            Messager::Dispatch(MessageCmd::OnMoveChangedAdd, 1);
            PlaySound(Sound::SoundIndex::FrogThrow);
        });
    }
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::RingAddMove, counter));
}

}  // namespace

void GameStartAddMoveCmd::OnExecute() {
    auto& play = *PlayDataManager::Instance();
    moves_ = Data::Play::Game::GameDataManager::Instance()->ExtraMoves;
    play.ChangeMove(play.IsPreShow, moves_, false);
    // One item pays for the level, however many moves it brought. A replay takes nothing, as it
    // would charge the player for a game that is only shown again.
    if (!GameRecord::Replays()) CurrencyDataManager::Instance()->SubCurrency(Config::Items::ExtraMoves, 1);
    LogicDone();
}

void GameStartAddMoveCmd::OnViewExecute() {
    constexpr float banner = BoardEntry::BannerTime;
    // The speed is multiplied in here because the next line divides by it: a long count lasts one
    // second at any speed. At speed 1, three moves give 3 + 0.6 s after the banner and ten give 3
    // + 1 s.
    float count = moves_ > FewMoves ? LongestCount * PlayViewDefine::ViewSpeed : moves_ * CountTime;
    during_ = banner + (ShowTime + count) / PlayViewDefine::ViewSpeed;
    ShowMoves(ShowPlace, false, banner);
    // The callback holds a pool reference, not a bare pointer, to the command whose Fly it calls.
    flight_ = {banner + FlightDelay, [self = ::Pool::Ref(this)] { self->Fly(); }};
}

GameStartAddMoveCmd::PfxRef GameStartAddMoveCmd::ShowMoves(Vec3 place, bool isFlying, float delay) {
    auto data = PfxDataFactory::Pop<GameAddMovePfxData>();
    data->AddMoveNum = moves_;
    data->IsPlayParc = !isFlying;
    data->IsFly = isFlying;
    PfxRef info = PfxInfoFactory::Pop(PfxType::GameAddMovePfx, place, {.DelayTime = delay});
    info->Data = data;
    effects_.push_back(info);
    PfxManager::Instance()->ShowEffect(info);
    return info;
}

void GameStartAddMoveCmd::Fly() {
    // Another save closes the pages before it takes the level off the board.
    if (!UI::UIManager::Instance()->CheckPageIsOpening(UI::UIType::GamePlay)) return;
    auto* counter = UI::UIManager::Instance()->QueryTransform("GamePlayMoveNumPos");
    if (!counter) return CountUp(moves_, FlyPlace);
    PfxRef info = ShowMoves(FlyPlace, true);
    Vec3 target = counter->Position();
    Engine::Node* node = PfxManager::Instance()->GetEffect(info);
    if (!node) return CountUp(moves_, target);
    node->SetLocalScale({FlyScale, FlyScale, 1});
    Engine::MoveXTo(*node, target.x, FlyTime).SetEase(Engine::Ease::InBack);
    // Everything needed at landing is captured by value, so the callback doesn't read moves_ from
    // the command. InBack on x first draws the effect a little away from the counter.
    Engine::MoveYTo(*node, target.y, FlyTime).OnComplete([info, target, moves = moves_] {
        PfxManager::Instance()->RemoveEffect(info);
        CountUp(moves, target);
    });
}

void GameStartAddMoveCmd::Break() {
    for (const PfxRef& info : effects_) PfxManager::Instance()->BreakEffect(info);
    // Without this a flight that hasn't begun would still start after the break.
    flight_.Kill();
    LogicManager::Instance()->RemoveForbidOperate(ForbidOperateReason::GameStart, 0.0001f, false, true);
}

void GameStartAddMoveCmd::Clear() {
    TimedCmd::Clear();
    flight_.Kill();
    effects_.clear();
}

}  // namespace Logic::Play::PlayCmd
