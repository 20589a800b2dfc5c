#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "core/utils/MathUtils.h"
#include "play/effects/ShowResult.h"
#include "play/flow/LogicManager.h"
#include "play/shot/EliminateItemCmd.h"
#include "play/view/GridView.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayCmd {

using Data::Play::Game::AddScoreReason;
using Engine::Vec3;
using Message::MessageCmd;
using Message::Messager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataBase;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::AnglePfxData;
using View::Play::GridView;

namespace {

constexpr float BeamLength = 20;  // beyond the second point of its line
constexpr float FadeTime = 0.5f;

}  // namespace

void EliminateItemCmd::ShowDestroyed(float flight, ForbidOperateReason reason) {
    EndAim();
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    Messager::Dispatch(MessageCmd::OnMoveChanged, 0);

    float longest = 0;
    for (const auto& [element, result] : results_) {
        float wave = path_.Target ? WaveDelay(*path_.Target, element->HexPos) : 0;
        float start = result == EliminateResult::Effect ? 0 : flight;
        ShowResult(*element, result, start + wave, AddScoreReason::Destroy, Data::Play::ItemColor::None, start + wave / 2);
        longest = std::max(longest, wave);
    }
    LogicManager::Instance()->ForbidOperateFor(reason, flight + longest);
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
    auto place = [](Vec3 point) { return GridView::Instance()->GetWorldPos(point); };
    auto bomb = PfxInfoFactory::Pop(PfxType::BombItemPfx, place(path_.BallPoints.front()),
                                    {.Duration = flight, .DelayDestroy = FadeTime, .IsPlayEffect = true});
    bomb->Data = PfxDataFactory::Pop<PfxDataBase>();
    bomb->Data->PfxTime = flight;
    bomb->Callback = [end = place(path_.BallPoints.back())](Engine::Node&) {
        PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::BombBoomPfx, end, {.Duration = 0.5f}));
    };
    PfxManager::Instance()->ShowEffect(bomb);
    Engine::Node* node = PfxManager::Instance()->GetEffect(bomb);
    if (!node) return;
    ForEachStretch([&](Vec3 to, float start, float time) { Engine::MoveTo(*node, place(to), time).SetDelay(start); });
}

void EliminateLaserCmd::OnViewExecute() {
    const GridView& board = *GridView::Instance();
    PlaySound(Sound::SoundIndex::GamePlayItemRocket);
    Messager::Dispatch(MessageCmd::PanelViewOnLaserDone);
    Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyUpdate);

    const auto& line = path_.LinePoints;
    Vec3 from = board.GetWorldPos(line.front());
    Vec3 to = line.size() > 1 ? board.GetWorldPos(line[1]) : from + Vec3(0, 1);
    Vec3 end = Utils::MathUtils::GetBigYPointByDis(from.XY(), to.XY(), to.XY(), BeamLength);
    float time = FlightTime(from, end) + FlightTime({}, {BeamLength, 0});
    auto angle = PfxDataFactory::Pop<AnglePfxData>();
    angle->Z = -std::atan((end.x - from.x) / (end.y - from.y)) * 180 / std::numbers::pi_v<float>;
    angle->PfxTime = time;
    auto beam = PfxInfoFactory::Pop(
        PfxType::LaserItemPfx, from,
        {.TargetPos = end, .Duration = time - FadeTime, .DelayDestroy = FadeTime, .IsPlayEffect = true});
    beam->Data = angle;
    PfxManager::Instance()->ShowEffect(beam);

    float flight = 0;
    if (path_.Target) {
        Utils::Hex center = *path_.Target;
        flight = FlightTime(from, board.GetWorldPos(Utils::Hex::GetViewPosByHex(center.X, center.Y, center.Z)));
    }
    ShowDestroyed(flight, ForbidOperateReason::LaserEliminate);
}

}  // namespace Logic::Play::PlayCmd
