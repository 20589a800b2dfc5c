/*
 * Shows what an item has destroyed, from results that the logic step has stored. Bomb and laser
 * each tell the panel, start their own picture and work out when it reaches the target; the shared
 * step then spreads the results outwards from there and sets the length of the command.
 */
#include <algorithm>

#include "core/message/Messager.h"
#include "core/utils/MathUtils.h"
#include "play/effects/EffectView.h"
#include "play/flow/LogicManager.h"
#include "play/shot/EliminateItemCmd.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayCmd {

using namespace PlayEffect;
using Message::MessageCmd;
using Message::Messager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr float BeamLength = 20;  // beyond the second point of its line
constexpr float FadeTime = 0.5f, BoomTime = 0.5f;

}  // namespace

void EliminateItemCmd::ShowDestroyed(float flight, ForbidOperateReason reason) {
    EndAim();
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    Messager::Dispatch(MessageCmd::OnMoveChanged, 0);

    float longest = 0;
    // With a flight of 0.4 and a wave of 0.2 seconds, a removed element starts at 0.6 and gets 0.5
    // as its last time. One that is merely set off does not wait for the flight: 0.2 and 0.1.
    for (const auto& [element, result] : results_) {
        float wave = path_.Target ? WaveDelay(*path_.Target, element->HexPos) : 0;
        float start = result == EliminateResult::Effect ? 0 : flight;
        ShowResult(*element, result, start + wave, AddScoreReason::Destroy, ItemColor::None, start + wave / 2);
        longest = std::max(longest, wave);
    }
    LogicManager::Instance()->ForbidOperateFor(reason, flight + longest);
    // Waiting effects may begin as soon as the item arrives, while the player stays locked out
    // until the wave has ended as well.
    during_ = hasEffect_ ? flight : flight + longest;
}

void EliminateBombCmd::OnViewExecute() {
    Messager::Dispatch(MessageCmd::PanelViewOnBombDone);
    Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyUpdate);
    float flight = FlightTime();
    ShowFlight(flight);
    ShowPassed();
    TurnAimed();
    ShowDestroyed(flight, ForbidOperateReason::BombEliminate);
}

void EliminateBombCmd::ShowFlight(float flight) {
    const GridView& board = *GridView::Instance();
    auto data = PfxDataFactory::Pop<PfxDataBase>();
    data->PfxTime = flight;
    // Holds the end point by value, since it runs when the flight is over and this method has long
    // returned.
    auto explode = [end = board.GetWorldPos(path_.BallPoints.back())](Engine::Node&) {
        PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::BombBoomPfx, end, {.Duration = BoomTime}));
    };
    PfxRef bomb = ShowPfx(PfxType::BombItemPfx, board.GetWorldPos(path_.BallPoints.front()),
                          {.Duration = flight, .DelayDestroy = FadeTime, .Callback = explode}, data);
    Engine::Node* node = PfxManager::Instance()->GetEffect(bomb);
    // The points of the path are places on the board, but the node moves within its parent, so
    // each is converted.
    if (node) Fly(*node, [&](Vec3 point) { return node->Parent()->ToLocal(board.GetWorldPos(point)); });
}

void EliminateLaserCmd::OnViewExecute() {
    const GridView& board = *GridView::Instance();
    PlaySound(Sound::SoundIndex::GamePlayItemRocket);
    Messager::Dispatch(MessageCmd::PanelViewOnLaserDone);
    Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyUpdate);

    const auto& line = path_.LinePoints;
    Vec3 from = board.GetWorldPos(line.front());
    // A line of a single point has no direction; the beam then goes straight up. An empty line is
    // not allowed here.
    Vec3 to = line.size() > 1 ? board.GetWorldPos(line[1]) : from + Vec3(0, 1);
    Vec3 end = Utils::MathUtils::GetBigYPointByDis(from.XY(), to.XY(), to.XY(), BeamLength);
    float time = FlightTime(from, end) + FlightTime({}, {BeamLength, 0});
    auto angle = PfxDataFactory::Pop<PfxData::AnglePfxData>();
    angle->Z = AngleTo(from, end);
    angle->PfxTime = time;
    // The fade is taken out of the duration and added again as the delay, so both together last
    // for the whole time.
    ShowPfx(PfxType::LaserItemPfx, from, {.TargetPos = end, .Duration = time - FadeTime, .DelayDestroy = FadeTime}, angle);

    float flight = path_.Target ? FlightTime(from, PlaceOf(*path_.Target)) : 0;
    ShowDestroyed(flight, ForbidOperateReason::LaserEliminate);
}

}  // namespace Logic::Play::PlayCmd
