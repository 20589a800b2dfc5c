/*
 * Plays out a shot until the board is at rest. ShootState prepares the bullet, bomb or laser,
 * EliminateState turns the hit into commands, and RararaEffectState works off Grid().ListEffect
 * before loose groups fall and the grid moves. AfterMoveGridState and BuffEffectState can send
 * control back to RararaEffectState, so the chain repeats until neither finds work; then
 * BeforeNextRoundState takes over. The states share the board in GridData and pass details of the
 * shot on in pooled records.
 */
#include "play/flow/TurnStates.h"

#include <algorithm>

#include "play/effects/Targets.h"
#include "play/flow/AddCmd.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/AimMarks.h"
#include "play/shot/EffectCmds.h"
#include "play/shot/EliminateColorCmd.h"
#include "play/shot/EliminateItemCmd.h"
#include "play/shot/Locks.h"
#include "play/shot/Match.h"
#include "play/shot/MoveGridCmd.h"
#include "play/shot/OpenEffectCmd.h"
#include "play/shot/RararaFallCmd.h"
#include "play/shot/ShootCmd.h"
#include "play/shot/ShotTracer.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayState::State {

using namespace PlayCmd;
using namespace PlayState::StateData;
using Data::Play::ElementType;
using Data::Play::ItemColor;
using Data::Play::Grid::ElementList;
using Data::Play::Grid::ElementSet;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using PlayEffect::ElementIn;

namespace {

GridData& Grid() { return *GridData::Instance(); }

// Empty cells and elements that can't be destroyed drop out, so the result may be empty.
ElementSet DestroyableIn(const std::vector<Utils::Hex>& cells) {
    ElementSet elements;
    for (Utils::Hex cell : cells) {
        ElementData* element = ElementIn(cell);
        if (element && element->CanDestroy) elements.Add(element);
    }
    return elements;
}

}  // namespace

void ShootState::OnEnter() {
    auto* shot = Data<ShootStateData>();
    // Without a shot there is nothing to wait for, so the launcher is free again.
    if (!shot) return SwitchTo(PlayStateType::None);
    auto& panel = *PanelData::Instance();
    if (panel.IsBombType()) return ShootBomb(*shot);
    // The laser has no flight of its own here: the same shot record goes on, and EliminateState
    // works out the line.
    if (panel.IsLaserType()) return SwitchTo(PlayStateType::Eliminate, shot);

    auto next = StateDataFactory::Pop<EliminateStateData>();
    // The bullet is taken from the panel before the shot is added, so EliminateState gets this
    // very element, wherever it has landed by then.
    next->UseData = panel.GetUseRarara();
    GoOnTo(PlayStateType::Eliminate, next);
    if (GameRecord::Instance()->IsInRecord) {
        AddCmd<ShootRecordCmd>(shot->StartPos, shot->TouchPos, shot->EndPos);
    } else {
        AddCmd<ShootCmd>(shot->StartPos, shot->TouchPos, shot->IsHelpShoot);
    }
}

void ShootState::ShootBomb(const ShootStateData& shot) {
    ShotPath path;
    ShotTracer::GetTargetCell(shot.TouchPos, shot.StartPos, path, true, true);
    auto& record = *GameRecord::Instance();
    // A replay must not record its own shots again. The target is read here, before the path is
    // moved into the record below.
    if (!record.IsInRecord) record.AddShot(TurnType::Bomb, shot.StartPos, shot.TouchPos, path.Target);

    auto bomb = StateDataFactory::Pop<EliminateBombData>();
    bomb->Path = std::move(path);
    SwitchTo(PlayStateType::Eliminate, bomb);
}

void EliminateState::OnEnter() {
    // Named before the cases, so a shot that hits nothing still goes on. A bullet that died on the
    // way fits no case and adds no command.
    GoOnTo(PlayStateType::RararaEffect);
    auto& panel = *PanelData::Instance();
    if (auto* one = Data<EliminateStateData>(); one && one->UseData && !one->UseData->IsDead) {
        DealRoundEffect(*one->UseData);
        DealEliminateColor(*one->UseData);
    } else if (auto* many = Data<EliminateStateManyData>()) {
        DealEliminateColor(*many);
    } else if (auto* bomb = Data<EliminateBombData>(); bomb && panel.IsBombType()) {
        DealEliminateBomb(*bomb);
    } else if (auto* laser = Data<ShootStateData>(); laser && panel.IsLaserType()) {
        DealEliminateLaser(*laser);
    }
}

// Looks only at the cells next to the bullet. A forbidden neighbour is not opened, but a black
// hole takes the bullet as its target even then.
void EliminateState::DealRoundEffect(ElementData& bullet) {
    ElementSet opened;
    for (Utils::Hex cell : bullet.HexPos.GetNeighbor()) {
        ElementData* element = ElementIn(cell);
        if (!element) continue;
        if ((element->CanOpenEffectInHit() || element->CanOpenEffectNearby()) && !element->Forbid) opened.Add(element);
        if (element->IsSameElementType(ElementType::BlackHole)) Grid().BlackHoleTarget = &bullet;
    }
    if (!opened.IsEmpty()) AddCmd<OpenEffectCmd>(std::move(opened), &bullet);
}

void EliminateState::DealEliminateColor(const ElementData& bullet) {
    if (!bullet.IsSameElementType(ElementType::Color)) return;
    // Each match gets its own command, all with the bullet's cell as centre; a bullet without a
    // match adds none.
    for (ElementList& match : FindMatches(bullet)) AddCmd<EliminateColorCmd>(std::move(match), bullet.HexPos, bullet.Color);
}

// The three lists run in parallel: entry i of each belongs to the same match. If the first bullet
// has two matches and the second one, the centres are first, first, second. Unlike for a single
// bullet, the command is added even when the lists are empty.
void EliminateState::DealEliminateColor(const EliminateStateManyData& data) {
    std::vector<ElementList> matches;
    std::vector<Utils::Hex> centers;
    std::vector<ItemColor> colors;
    for (const auto& bullet : data.UseData) {
        if (bullet->IsDead) continue;
        for (ElementList& match : FindMatches(*bullet)) {
            matches.push_back(std::move(match));
            centers.push_back(bullet->HexPos);
            colors.push_back(bullet->Color);
        }
    }
    AddCmd<EliminateManyColorCmd>(std::move(matches), std::move(centers), std::move(colors));
}

void EliminateState::DealEliminateBomb(const EliminateBombData& data) {
    ElementSet elements;
    // Without a target cell the set stays empty, but the command still gets the path.
    if (data.Path.Target) elements = DestroyableIn(CellsAroundBomb(*data.Path.Target));
    AddCmd<EliminateBombCmd>(std::move(elements), data.Path);
}

void EliminateState::DealEliminateLaser(const ShootStateData& shot) {
    ShotPath path;
    ShotTracer::GetTargetCell(shot.TouchPos, shot.StartPos, path, false, false);
    auto& record = *GameRecord::Instance();
    // A laser has no single cell where it lands, so a default one is recorded.
    if (!record.IsInRecord) record.AddShot(TurnType::Laser, shot.StartPos, shot.TouchPos, Utils::Hex{});
    // What is hit comes from this separate trace; the path above is only handed to the command.
    ElementSet elements = DestroyableIn(ShotTracer::GetTargetCellForLaser(shot.TouchPos, shot.StartPos));
    AddCmd<EliminateLaserCmd>(std::move(elements), std::move(path));
}

// Effects run until the list is empty, then one after-pass follows. If that pass leaves new
// effects, isAfter_ drops to false and they run first, followed by another after-pass. Only an
// after-pass that leaves the list empty lets the groups fall, and the flag is cleared for the next
// visit.
void RararaEffectState::OnEnter() {
    bool hasEffects = !Grid().ListEffect.empty();
    if (isAfter_ && !hasEffects) {
        isAfter_ = false;
        return SwitchTo(PlayStateType::RararaFall);
    }
    isAfter_ = !hasEffects;
    GoOnTo(PlayStateType::RararaEffect);
    if (hasEffects) {
        AddCmd<RararaEffectCmd>();
    } else {
        AddCmd<AfterRararaEffectCmd>();
    }
}

// The work is spread over updates in a fixed order: groups are linked again in the first, colours
// counted in the second, and the third needs those fresh groups to see what hangs loose. From the
// fourth on, the base waits for the commands.
void RararaFallState::OnUpdate() {
    switch (++step_) {
        case 1: return Grid().UpdateLinkGroup();
        case 2: return Grid().UpdateColorCount();
        case 3: return Fall();
        default: return StateBase::OnUpdate();
    }
}

void RararaFallState::Fall() {
    std::vector<int> loose;
    for (const auto& [id, group] : Grid().LinkCellGroup) {
        // A group with no fixed point has nothing to hold it; groups without elements are skipped.
        if (group->GetCount() > 0 && !group->HasFixedPoint()) loose.push_back(id);
    }
    if (loose.empty()) return SwitchTo(PlayStateType::FallEffect);
    GoOnTo(PlayStateType::FallEffect);
    AddCmd<RararaFallCmd>(std::move(loose), false);
}

void FallEffectState::OnEnter() {
    if (Grid().FallEffectElements.empty()) return SwitchTo(PlayStateType::MoveGrid);
    GoOnTo(PlayStateType::MoveGrid);
    AddCmd<FallEffectCmd>();
}

void MoveGridState::OnEnter() {
    GoOnTo(PlayStateType::AfterMoveGrid);
    // MinLine is read on entry, once the falling elements have been dealt with.
    AddCmd<MoveGridCmd>(Grid().MinLine);
}

void AfterMoveGridState::OnEnter() {
    ElementList alone = FindLonelyLocks();
    if (alone.empty()) return SwitchTo(PlayStateType::BuffEffect);
    // Dealing with lonely locks can change the board, so effects, falling and the grid move all
    // run again before any buff.
    GoOnTo(PlayStateType::RararaEffect);
    AddCmd<AfterMoveGridCmd>(std::move(alone));
}

// Each buff pass goes back through the whole cascade, and the round moves on only when the effect
// list is found empty here.
void BuffEffectState::OnEnter() {
    if (Data::Play::PlayDataManager::Instance()->GetEffectList().IsEmpty()) return SwitchTo(PlayStateType::BeforeNextRound);
    GoOnTo(PlayStateType::RararaEffect);
    AddCmd<BuffEffectCmd>();
}

}  // namespace Logic::Play::PlayState::State
