/*
 * Chooses the colour of the next bullet and puts it into the launcher. OnExecute either deals at
 * once or starts a sweep of traced shots that CheckColor carries on from one logic update to the
 * next. LookAround gathers in reach_ what the shots touch, DealWeight turns that into weights, and
 * the generator draws from them. Each way ends in AddToLauncher, which finishes the logic and
 * keeps a copy of the queue for the view.
 */
#include "play/flow/GeneratePreRararaCmd.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "play/effects/Targets.h"
#include "play/flow/AimRange.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataManager.h"
#include "play/model/RararaGenerator.h"
#include "play/shot/ShotTracer.h"
#include "play/view/PlayViewDefine.h"
#include "progress/record/AnalyzeDataManager.h"
#include "ui/level/GamePlayDefine.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Data::Random::RandomDefine;
using Element::ElementData;
using Game::GameDataManager;
using Generator::RararaGenerator;
using Grid::GridData;
using Panel::PanelData;

namespace {

constexpr float ViewTime = 0.05f;
constexpr float FirstAngle = 10, LastAngle = 169;  // degrees; none of them is aimed at itself
constexpr float FineStep = 1, CoarseStep = 2.5f;   // coarse after a round that removed nothing

bool RoundRemovedNothing() {
    const auto& round = Data::Analyze::AnalyzeDataManager::Instance()->Local;
    return round.MatchCountRound <= 0 && round.DestroyCountRound <= 0 && round.FallCountRound <= 0;
}

}  // namespace

void GeneratePreRararaCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    auto& generator = *RararaGenerator::Instance();
    const auto& visible = GridData::Instance()->GetHasColors();
    bool isPreShow = PlayDataManager::Instance()->IsPreShow;
    int rate = game.BoardIdentifyRate;

    // The board is not read when there is no choice of colour, the rate is 0, a bullet already
    // waits in the generator's queue, or the level is only being shown.
    if (visible.size() < 2 || rate == 0 || generator.HasBulletInQueue() || isPreShow) {
        AddToLauncher(generator.Generate(game.Round, visible, isPreShow));
        game.IsMustEliminate = false;
    } else if (rate == 100 || RandomDefine::GetPlayRandom("generate", 0, 100) < rate) {
        // At a rate of 100 no random number is drawn. At 30, draws below 30 lead here.
        angle_ = FirstAngle;
        addAngle_ = RoundRemovedNothing() ? CoarseStep : FineStep;
        // Groups left from an earlier sweep would count as reachable on a board that has changed.
        reach_ = {};
        CheckColor();
    } else {
        AddToLauncher(generator.Generate(game.Round, visible));
        // Dealt without looking at the board, so the next sweep is told to prefer colours that can
        // match.
        game.IsMustEliminate = true;
    }
}

// The end is tested after every shot, so all phones trace the same ones, however many fit into a frame.
void GeneratePreRararaCmd::CheckColor() {
    ShotPath path;
    Engine::Vec3 launcher = BoardPlace::Launcher(false);
    for (int i = 0; i < UI::GamePlay::GamePlayDefine::AngleNum && angle_ < LastAngle; ++i) {
        // The step comes before the shot, so 10 itself is not traced. Fine steps run from 11 to
        // 169, 159 shots; coarse ones from 12.5 to 170, 64 shots.
        angle_ += addAngle_;
        ShotTracer::Trace(launcher, launcher + AimRange::TouchAt(angle_), path, true, true);
        if (path.Target) LookAround(*path.Target);
    }
    // Returning without LogicDone keeps the command running, and the next update goes on from
    // angle_.
    if (angle_ < LastAngle) return;

    auto& game = *GameDataManager::Instance();
    // DealWeight reads IsMustEliminate as the previous bullet left it, so it must run before the
    // flag is set anew.
    auto bullet = RararaGenerator::Instance()->Generate(game.Round, DealWeight());
    const Reach* own = reach_.Find(bullet->Color);
    // Set when the colour reached only single bubbles, which this bullet cannot match. A colour
    // that no shot reached clears it.
    game.IsMustEliminate = own && own->count < 2;
    AddToLauncher(std::move(bullet));
}

void GeneratePreRararaCmd::AddToLauncher(Grid::ElementRef bullet) {
    auto& panel = *PanelData::Instance();
    panel.AddRararaData(std::move(bullet), panel.PreRararaCanUse() ? WaitType::Queue : WaitType::Pre);
    oldNum_ = panel.GetCount();
    // A copy, as the view shows the queue as it was at this moment.
    queue_.assign(panel.GetQueue().begin(), panel.GetQueue().end());
    LogicDone();
}

void GeneratePreRararaCmd::LookAround(Utils::Hex cell) {
    const GridData& grid = *GridData::Instance();
    for (Utils::Hex near : cell.GetNeighbor()) {
        const ElementData* element = PlayEffect::ElementIn(near);
        if (!element || !element->HasColor() || grid.IsOutOfVisible(near)) continue;
        // A bubble of several colours counts for each of them, with a group of its own per colour.
        for (ItemColor color : PlayDataDefine::GetColors(element->Color)) {
            int id = element->GetEliminateGroupId(color);
            const auto* group = grid.GetCellGroup(id);
            if (!group) {
                Log::D::Error("error group id : {0}, pos : {1}, {2}, color : {3} level : {4}", id, element->PosX, element->PosY,
                              static_cast<int>(color), GameDataManager::Instance()->LevelId);
                continue;
            }
            // The count is that of the largest group, but a lock in any group sticks: groups of 3
            // and 1, with the lock in the smaller, give a count of 3 and hasLock.
            Reach& own = reach_[color];
            own.count = std::max(own.count, group->GetCount());
            own.hasLock |= group->HasLock();
        }
    }
}

// Weights come from reached groups first, then from the level's offsets, and only if both give
// nothing from the visible rows.
GeneratePreRararaCmd::WeightMap GeneratePreRararaCmd::DealWeight() const {
    auto& game = *GameDataManager::Instance();
    WeightMap weights;
    auto weigh = [&](int leastCount) {
        for (const auto& [color, own] : reach_) {
            if (own.count >= leastCount) weights.Set(color, own.hasLock ? 2 : 1);
        }
    };
    if (game.IsMustEliminate) weigh(2);
    // Also the way out when a match is demanded but no group of 2 was reached: every reached
    // colour is let in.
    if (weights.IsEmpty()) weigh(0);
    for (const auto& [color, offset] : game.WeightOffset) {
        // Adds to the weight: a reached colour with a lock and an offset of 3 gets 2 + 3 = 5. An
        // unreached one comes in with its offset alone.
        if (offset > 0) weights[color] += offset;
    }
    if (!weights.IsEmpty()) return weights;

    const GridData& grid = *GridData::Instance();
    for (int z = grid.MinLine; z < grid.MinLine + PlayDefine::MaxLineVisible; ++z) {
        const auto* row = grid.GetElementsDict(z);
        if (!row) continue;
        for (const auto& [key, element] : *row) {
            if (!element->HasColor()) continue;
            // Set, not added: a colour weighs 1 however many bubbles show it.
            for (ItemColor color : PlayDataDefine::GetColors(element->Color)) weights.Set(color, 1);
        }
    }
    return weights;
}

void GeneratePreRararaCmd::OnViewExecute() {
    during_ = ViewTime / View::Play::PlayViewDefine::ViewSpeed;
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGenerate, oldNum_, queue_);
}

}  // namespace Logic::Play::PlayCmd
