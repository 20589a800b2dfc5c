/*
 * Works out the walks of all pac-men on the data and records them for the view. In each round
 * every walk that is not over gets one TakeStep, which moves, bites, waits or turns. A walk ends
 * after two moves, at a big element or head-on with another pac-man; the limit on rounds stops
 * those that never get so far. Groups and score are settled once, after the last round.
 */
#include "play/level/AllPacMoveCmd.h"

#include <algorithm>

#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Element::PacManData;
using Game::AddScoreReason;
using Game::GameDataManager;
using Grid::GridData;
using Utils::Hex;
using Utils::HexDir;
using Utils::HexDirPreset;

namespace {

constexpr int MovesInATurn = 2;
constexpr int MaxRounds = 10;  // turning and biting cost no move

GridData& Grid() { return *GridData::Instance(); }

}  // namespace

void AllPacMoveCmd::Clear() {
    CreatureCmd::Clear();
    walks_.clear();
    meals_.clear();
    ids_.Clear();
}

void AllPacMoveCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    oldPuzzle_ = game.PuzzleJigsaw;
    for (const KindRef& pacMan : creatures_) {
        // The path begins with the pac-man's own cell, so the index of a later entry is the number
        // of its step.
        walks_.push_back({.PacMan = pacMan, .StartDir = pacMan->Dir, .EndDir = pacMan->Dir, .Path = {pacMan->HexPos}});
    }
    for (int round = 0; round < MaxRounds; ++round) {
        for (Walk& walk : walks_) {
            if (!walk.IsOver) TakeStep(walk);
        }
    }
    for (Walk& walk : walks_) walk.EndDir = walk.PacMan->Dir;
    PlayManager::ReGroup(ids_);
    game.AddScore(game.CalcScore(static_cast<int>(meals_.size()), AddScoreReason::BlackHole));
    LogicDone();
}

void AllPacMoveCmd::TakeStep(Walk& walk) {
    Hex next = walk.PacMan->HexPos + Hex::GetDir(walk.PacMan->Dir);
    std::int64_t key = Grid().GetHexCellKeyAt(next.X, next.Y, next.Z);
    if (GridData::IsCellKeyNull(key)) return Turn(walk, next);

    ElementData* element = Grid().GetCellElement(key, false);
    if (!element) return MoveTo(walk, next);
    if (auto* other = dynamic_cast<PacManData*>(element)) {
        // Two that face each other would block each other for good, so this walk ends. Otherwise
        // it spends a step in place, as the other may move out of the way.
        walk.IsOver = other->Dir == HexDirPreset::GetOppositeDir(walk.PacMan->Dir);
        if (!walk.IsOver) walk.Path.push_back(walk.PacMan->HexPos);
    } else if (element->IsBigElement()) {
        walk.IsOver = true;
    } else if (Eat(walk, *element)) {
        MoveTo(walk, next);
    } else {
        // The bite did not clear the cell; the repeated cell makes the view wait for one step.
        walk.Path.push_back(walk.PacMan->HexPos);
    }
}

void AllPacMoveCmd::MoveTo(Walk& walk, Hex cell) {
    Grid().MoveElement(*walk.PacMan, cell);
    walk.Path.push_back(cell);
    walk.IsOver = ++walk.Moves == MovesInATurn;
}

void AllPacMoveCmd::Turn(Walk& walk, Hex outside) {
    // Row CurMinLine - 1 still belongs to the board. With CurMinLine 4, a missing cell in row 3
    // lies past a side, one in row 2 below. Turning uses up a round but adds nothing to the path.
    bool isAboveOrBelow = outside.Z > Grid().MaxLine || outside.Z < Grid().CurMinLine - 1;
    HexDir dir = walk.PacMan->Dir;
    walk.PacMan->SetDir(isAboveOrBelow ? HexDirPreset::GetReflexHexByX(dir) : HexDirPreset::GetReflexHexByY(dir));
}

bool AllPacMoveCmd::Eat(Walk& walk, ElementData& element) {
    // Read before the element is hit, since that may change its groups; they are regrouped only if
    // it was eaten.
    GroupIds ids = PlayManager::GetCellGroupIds(element);
    element.CanDestroy = true;
    if (element.CanOpenEffectInHit() || element.CanOpenEffectInEliminate()) element.ElementState = ElementState::CanEliminate;
    EliminateResult result = PlayManager::Instance()->EliminateElement(element, walk.PacMan, false, false, false);
    if (!PlayDataDefine::IsEliminateResult(result)) return false;
    // MoveTo has not added the new cell yet, so the size is the number of the coming step: 1 for a
    // meal on the first.
    meals_.push_back({.Element = &element, .Step = static_cast<int>(walk.Path.size())});
    for (int id : ids) ids_.Add(id);
    return true;
}

}  // namespace Logic::Play::PlayCmd
