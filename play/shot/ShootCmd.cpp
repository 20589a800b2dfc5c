/*
 * Carries out a shot in the model: traces the path, hits what lies on it, attaches the bullet or
 * marks it dead, and counts the move. The order in OnExecute matters, since hits can free the cell
 * that Attach needs, and LookAround needs the bullet in place. LookAround gathers what the view
 * must know about the landing. ShootRecordCmd runs the same steps but overrides RecordTurn,
 * through which it dictates the landing cell.
 */
#include "play/shot/ShootCmd.h"

#include "core/log/Log.h"
#include "play/effects/Blast.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/Match.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Game::GameDataManager;
using Game::ShootType;
using Grid::GridData;
using Panel::PanelData;
using Utils::Hex;

namespace {

ShootType ShootTypeOf(ElementType bullet) {
    switch (bullet) {
        case ElementType::Color: return ShootType::Color;
        case ElementType::BulletChainBomb: return ShootType::ChainBomb;
        case ElementType::BulletRainbowBomb: return ShootType::RainbowBomb;
        case ElementType::BulletLaserBomb: return ShootType::LaserBomb;
        case ElementType::BulletBlackHoleBomb: return ShootType::BlackHoleBomb;
        // Any other kind leaves the type as it was.
        default: return GameDataManager::Instance()->ShootType;
    }
}

}  // namespace

void ShootCmd::Init(Engine::Vec3 startPos, Engine::Vec3 touchPos, bool isHelpShoot) {
    startPos_ = startPos;
    touchPos_ = touchPos;
    isHelpShoot_ = isHelpShoot;
}

void ShootCmd::OnExecute() {
    LogicDone();
    auto& game = *GameDataManager::Instance();
    auto& panel = *PanelData::Instance();
    bullet_ = panel.GetUseRarara();
    if (!bullet_) {
        // The view would dereference the bullet, so without one it must not run.
        HasView = false;
        return Log::D::Error("UseData is Null");
    }
    game.IsHelpShoot = isHelpShoot_;
    ShotTracer::GetTargetCell(touchPos_, startPos_, path_, true, true);
    // The cell used from here on is the one returned, which in a replay may differ from
    // path_.Target.
    std::optional<Hex> target = RecordTurn(path_.Target);
    if (target) game.CenterHex = *target;
    HitPassed();
    if (target && Attach(*target)) target_ = target;
    game.ShootType = ShootTypeOf(bullet_->GetElementType());
    if (game.ShootType == ShootType::RainbowBomb) TakeRainbowColor();
    panel.RararaDone(WaitType::Use);
    if (target_) {
        LookAround();
    } else {
        bullet_->IsDead = true;
    }
    CountMove();
    CountRebounds();
    auto& play = *PlayDataManager::Instance();
    moveNum_ = play.IsMoveWarning() ? play.MoveNum : -1;
}

std::optional<Hex> ShootCmd::RecordTurn(std::optional<Hex> target) {
    GameRecord::Instance()->AddShot(TurnType::Rarara, startPos_, touchPos_, target);
    return target;
}

void ShootCmd::HitPassed() {
    Blast blast;
    for (const ElementRef& element : path_.Passed) {
        // An active ghost is flown through: it is noted with None and the blast never touches it.
        bool isGhost = element->GhostActive && element->MonsterType == MonsterType::Ghost;
        bool isInTheWay = element->HexPos == path_.Target;  // no cover saves it: the bullet comes to rest there
        // Noted even when nothing happens: then it also keeps its smoke.
        passed_.Set(element, isGhost ? EliminateResult::None : blast.Hit(*element, bullet_, isInTheWay));
    }
    blast.Settle(passed_);
}

bool ShootCmd::Attach(Hex cell) {
    auto& grid = *GridData::Instance();
    // A ghost gives up its cell to the bullet but is kept in GhostElementData, from where
    // RararaFallCmd can drop it together with its cover.
    ElementRef there = grid.ElementAt(cell);
    if (there && there->MonsterType == MonsterType::Ghost) {
        grid.RemoveElement(*there);
        grid.GhostElementData = there;
    }
    // On a refusal target_ stays empty, and OnExecute treats the shot as lost.
    if (!grid.AddElement(*bullet_, cell.X, cell.Y, cell.Z, false, false, false)) return false;
    if (grid.IsLinkSelfCell(cell.Z)) bullet_->LinkSelf = true;
    // A special bullet is queued as an effect at once; a plain bubble has none and depends on its
    // matches.
    if (!bullet_->IsSameElementType(ElementType::Color)) {
        bullet_->ElementState = ElementState::CanEffect;
        grid.AddEffectElement(*bullet_);
    }
    return true;
}

void ShootCmd::TakeRainbowColor() {
    const ElementData* stop = path_.ColoredStop();
    // Without a coloured stop the bomb gets None, so no colour is left over from before.
    bullet_->Color = stop ? stop->Color : ItemColor::None;
    bullet_->IsDoubleColor = stop && stop->IsDoubleColor;
}

void ShootCmd::LookAround() {
    const GridData& grid = *GridData::Instance();
    obstacleType_ = bullet_->ObstacleType;

    bool isBubble = bullet_->IsSameElementType(ElementType::Color);
    // One element can be part of several matches; the set holds it once.
    Engine::OrderedSet<ElementRef> matched;
    for (const Grid::ElementList& match : FindMatches(*bullet_)) {
        for (const ElementRef& element : match) matched.Add(element);
    }
    isMatch_ = !matched.IsEmpty();
    // A special bullet counts as eliminating even without a match.
    hasEliminate_ = isMatch_ || !isBubble;

    FindAimed(bullet_->HexPos);
    for (Hex cell : bullet_->HexPos.GetRange(ShakeRange, false, false)) {
        ElementData* element = grid.ElementAt(cell);
        if (!element) continue;
        ElementType kind = element->GetElementType();
        int cells = Hex::Distance(cell, bullet_->HexPos);
        // These kinds matter just in the six cells around the bullet: a black hole one cell away
        // sets hasEliminate_, while at two cells this rule ignores it. The test for openable
        // elements below applies to the whole range.
        bool isUsedUp = PlayDataDefine::IsKillSelfElementByEffect(kind) || kind == ElementType::BlackHole;
        if (isUsedUp && cells == 1) hasEliminate_ = true;
        if (element->CanOpenEffectInHit() || element->CanOpenEffectNearby()) {
            hasEliminate_ = true;
        } else if (isBubble && !matched.Has(element)) {
            shaken_.push_back({element, cells});
        }
    }
}

void ShootCmd::Clear() {
    // OnExecute sets target_ only on success and LookAround only appends to shaken_, so leftovers
    // would pass for results of the next shot.
    ShotCmd::Clear();
    bullet_ = nullptr;
    target_.reset();
    hasEliminate_ = isMatch_ = false;
    shaken_.clear();
}

void ShootRecordCmd::Init(Engine::Vec3 startPos, Engine::Vec3 touchPos, Engine::Vec3 endPos) {
    ShootCmd::Init(startPos, touchPos, false);
    // Rounding absorbs float error, and the third coordinate follows because cube coordinates sum
    // to zero: 1.9999 and -3 give (2, -3, 1).
    int x = static_cast<int>(std::lround(endPos.x)), y = static_cast<int>(std::lround(endPos.y));
    cell_ = {x, y, -x - y};
}

std::optional<Hex> ShootRecordCmd::RecordTurn(std::optional<Hex> target) {
    // A mismatch is logged, but the recorded cell wins, so the replay stays on the recorded
    // course. The base method is not called, hence a replay records no new shot.
    if (target.value_or(GameRecord::NoCell) != cell_) Log::D::Error("回放计算出错了");
    if (cell_ == GameRecord::NoCell) return std::nullopt;
    return cell_;
}

}  // namespace Logic::Play::PlayCmd
