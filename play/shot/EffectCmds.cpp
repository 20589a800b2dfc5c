/*
 * Runs the effects of hit elements, fallen elements and buffs, each in a command with a logic
 * phase and a view phase. In the logic phase a command takes over its list of due work, finds an
 * effect for each entry, and Run executes it and keeps it in running_. EndLogic then records the
 * goal count and whether further effects are waiting. The view phase plays the same effect objects
 * and sets during_, after which TimedCmd ends the command; Clear gives the effects back to the
 * pool.
 */
#include "play/shot/EffectCmds.h"

#include <algorithm>

#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "play/effects/AimedEffects.h"
#include "play/effects/BlockHoleEffect.h"
#include "play/effects/BombEffects.h"
#include "play/effects/ChainBombEffect.h"
#include "play/effects/CollectEffects.h"
#include "play/effects/CreatureEffects.h"
#include "play/effects/ElfBombEffect.h"
#include "play/effects/FlyEffect.h"
#include "play/effects/HexPainterEffect.h"
#include "play/effects/IceEffect.h"
#include "play/effects/KillMeEffect.h"
#include "play/effects/LineEffects.h"
#include "play/effects/MatchEffect.h"
#include "play/effects/PainterEffect.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/effects/RainbowEffects.h"
#include "play/effects/RandomHexEffect.h"
#include "play/effects/ScholarSheepEffects.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using namespace PlayEffect;
using Grid::GridData;
using Message::MessageCmd;
using Message::Messager;
using View::Play::GridView;

namespace {

using EffectRef = ::Pool::Ref<PlayEffectBase>;

constexpr float ShortTime = 0.03f;

// Shrinks as the view speeds up: at a ViewSpeed of 2 it is 0.015 seconds.
float Short() { return ShortTime / View::Play::PlayViewDefine::ViewSpeed; }

struct KindEffect {
    ElementType kind;
    PlayEffectFactory::Maker make;
};
template <class Effect>
constexpr KindEffect Of(ElementType kind) {
    return {kind, PlayEffectFactory::Make<Effect>};
}

// Also answers HasEffect, so a new row changes both what counts as having an effect and what runs.
// A kind without a row finds null, which Run ignores.
constexpr KindEffect Effects[] = {
    Of<BoomEffect>(ElementType::Boom),
    Of<RainbowEffect>(ElementType::RainBow),
    Of<BlockHoleEffect>(ElementType::BlackHole),
    Of<HorLineEffect>(ElementType::HorLine),
    Of<ArrowEffect>(ElementType::Arrow),
    Of<ChainBombEffect>(ElementType::ChainBomb),
    Of<ElfBombEffect>(ElementType::ElfBomb),
    Of<HorLineEffect>(ElementType::BulletLaserBomb),
    Of<ShootRainbowEffect>(ElementType::BulletRainbowBomb),
    Of<SuperBoomEffect>(ElementType::BulletBlackHoleBomb),
    Of<ChainBombEffect>(ElementType::BulletChainBomb),
    Of<CoinEffect>(ElementType::Coin),
    Of<PainterEffect>(ElementType::Painter),
    Of<KillMeEffect>(ElementType::Pot),
    Of<KillMeEffect>(ElementType::BigPot),
    Of<RainbowEffect>(ElementType::SameBomb),
    Of<HexBombEffect>(ElementType::HexBomb),
    Of<KillMeEffect>(ElementType::SmokeBar),
    Of<IceEffect>(ElementType::Ice),
    Of<DirectChainEffect>(ElementType::DirectChain),
    Of<SevenCellCoinEffect>(ElementType::SevenCellCoin),
    Of<KillMeEffect>(ElementType::PacMan),
    Of<OctopusEffect>(ElementType::Octopus),
    Of<FrogDeadEffect>(ElementType::Frog),
    Of<ScholarSheepEffect>(ElementType::ScholarSheep),
    Of<PuzzleEffect>(ElementType::Puzzle),
    Of<RabbitEffect>(ElementType::Rabbit),
    Of<KillMeEffect>(ElementType::Peacock),
};

// What still happens when an element falls instead of being hit. Other kinds have no fall effect
// of their own.
constexpr KindEffect FallEffects[] = {
    Of<SevenCellCoinEffect>(ElementType::SevenCellCoin),
    Of<ScholarSheepEffect>(ElementType::ScholarSheep),
    Of<PuzzleEffect>(ElementType::Puzzle),
};

// None for a kind without one. An owl flies on, whatever it sits on.
template <std::size_t count>
EffectRef Find(const KindEffect (&effects)[count], const ElementData& element) {
    // Tested before the table, so the owl's effect replaces that of the element and also works on
    // kinds without a row.
    if (element.MonsterType == MonsterType::RandomPaint) return PlayEffectFactory::Pop<KillMeEffect>();
    for (const KindEffect& effect : effects) {
        if (effect.kind == element.GetElementType()) return effect.make();
    }
    return nullptr;
}

// A devil flies off in place of whatever its element would have done; the table is not asked.
EffectRef FindFallEffect(const ElementData& element, int minLine) {
    if (element.MonsterType != MonsterType::Devil) return Find(FallEffects, element);
    auto fly = PlayEffectFactory::Pop<FlyEffect>();
    fly->SetMinLine(minLine);
    return fly;
}

template <class Effect>
EffectRef MakeIndexed(int index) {
    auto effect = PlayEffectFactory::Pop<Effect>();
    // Effects without a SetIndex simply get no index. Renaming that method in an effect class
    // would still compile here, and the index would quietly be lost.
    if constexpr (requires { effect->SetIndex(index); }) effect->SetIndex(index);
    return effect;
}

EffectRef FindBuffEffect(BuffEffect buff, int index) {
    switch (buff) {
        case BuffEffect::Elf: return MakeIndexed<RandomOneEffect>(index);
        case BuffEffect::ElfBomb: return MakeIndexed<RandomHexEffect>(index);
        case BuffEffect::RandomPaint: return MakeIndexed<HexPainterEffect>(index);
        case BuffEffect::ScholarSheep: return MakeIndexed<ScholarSheepSmokeEffect>(index);
        default: return nullptr;
    }
}

// Pots and rabbits answer before anything explodes, black holes swallow what is left.
int Turn(const ElementData& element) {
    switch (element.GetElementType()) {
        case ElementType::Pot:
        case ElementType::BigPot:
        case ElementType::Rabbit: return 0;
        case ElementType::BlackHole: return 2;
        default: return 1;
    }
}

}  // namespace

bool HasEffect(ElementType kind) { return std::ranges::find(Effects, kind, &KindEffect::kind) != std::end(Effects); }

// --- what all have in common

void EffectCmd::Run(ElementData& element, EffectRef effect) {
    if (!effect) return;
    // Kept beyond Execute because the view phase, Break and Clear all work on this list.
    running_.push_back({&element, effect});
    effect->Execute(&element);
}

void EffectCmd::EndLogic() {
    const GridData& grid = *GridData::Instance();
    // The count is stored now, so the view later shows it as this command left it, whatever has
    // changed on the board by then.
    goalCount_ = grid.GetGoalCount(Game::GameDataManager::Instance()->GamePlayMode);
    hasEffect_ = !grid.ListEffect.empty();
    LogicDone();
}

float EffectCmd::ShowEffects(bool withHitDelays) {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    auto& board = *GridView::Instance();
    // This must be a copy: the delays are cleared on the next line, and the effects below write
    // new ones while these are still being read.
    auto delays = board.DictEffectDelay;  // the effects note new ones
    if (withHitDelays) board.ClearEffectElementDelay();
    float longest = 0;
    for (const Running& one : running_) {
        // A black hole starts at once, without the delay noted for its hit. The views run side by
        // side, so the result is the longest and not the sum: 0.4 and 0.9 seconds give 0.9. It is
        // 0 when nothing ran.
        bool waits = withHitDelays && !one.element->IsSameElementType(ElementType::BlackHole);
        longest = std::max(longest, one.effect->ExecuteView(waits ? delays.Get(one.element) : 0));
    }
    return longest;
}

void EffectCmd::Break() {
    // The count is sent here too, so that the panel is right even if the views never played.
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    for (const Running& one : running_) one.effect->Break();
}

void EffectCmd::Clear() {
    TimedCmd::Clear();
    for (Running& one : running_) PlayEffectFactory::Push(std::move(one.effect));
    running_.clear();
}

// --- elements

void RararaEffectCmd::OnExecute() {
    // The list is emptied before anything runs. Effects armed meanwhile land in the fresh list,
    // where EndLogic finds them, and the loop below never walks a list that is growing.
    Grid::ElementList due = std::exchange(GridData::Instance()->ListEffect, {});
    Engine::OrderedSet<ElementRef> done;
    for (int turn = 0; turn <= 2; ++turn) {
        for (const ElementRef& element : due) {
            // Since it was armed an owl may have painted over it.
            bool isThere = !element->IsDead;
            // The order of the tests matters: Add comes last, so an element is marked as done only
            // in its own turn. Marked earlier, a black hole would be used up in turn 0 and never
            // run. A due list of black hole, boom, pot and the same boom again runs as pot, boom,
            // black hole.
            if (Turn(*element) == turn && isThere && done.Add(element)) Run(*element, Find(Effects, *element));
        }
    }
    EndLogic();
}

// While more effects follow, their views begin almost at once; the last command waits
// for the slowest of all.
void RararaEffectCmd::OnViewExecute() {
    auto& hub = *PlayViewManager::Instance();
    double now = Engine::Clock::Time();
    float longest = ShowEffects(true);
    // Say the first command starts at 10.0 with views of 0.8 seconds and more to follow: it lasts
    // 0.03 at normal speed and notes the end as 10.8. If the last starts at 10.03 with views of
    // 0.5, it waits 0.77, until the first ones are over too. An end time already past gives a
    // negative rest and loses to the other value.
    if (hasEffect_) {
        during_ = Short();
        hub.SetRararaEffectEnd(std::max(hub.RararaEffectEndTime, now + longest));
    } else {
        during_ = std::max(longest > 0 ? longest : Short(), static_cast<float>(hub.RararaEffectEndTime - now));
    }
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Effect, during_);
}

// --- fallen elements

void FallEffectCmd::OnExecute() {
    // Read before any effect runs, so that all devils of this command get the same line.
    minLine_ = GridData::Instance()->MinLine;
    fallen_ = std::exchange(GridData::Instance()->FallEffectElements, {});
    // Devils look for a place beside what stays: once all others have left theirs.
    std::stable_partition(fallen_.begin(), fallen_.end(),
                          [](const auto& element) { return element->MonsterType != MonsterType::Devil; });
    next_ = 0;
    OnLogicUpdate();
}

// Spreads the work over several frames, at most MostInFrame elements in each. Elements without an
// effect count as well. With nothing fallen the first call goes straight to the closing steps.
void FallEffectCmd::OnLogicUpdate() {
    for (int count = 0; count < MostInFrame && next_ < fallen_.size(); ++count) {
        ElementData& element = *fallen_[next_++];
        Run(element, FindFallEffect(element, minLine_));
    }
    if (next_ < fallen_.size()) return;
    GridData::Instance()->UpdateLinkGroup();  // devils have brought some back
    // Asked after the groups are updated, so the answer takes in the devils that came back.
    needMove_ = GridData::Instance()->NeedMove();
    EndLogic();
}

// When the board scrolls next, that waits in its place.
void FallEffectCmd::OnViewExecute() {
    float longest = ShowEffects(true);
    // With views of 0.6 seconds and a scroll to come, the command ends after the short time and
    // the 0.6 goes to the board view; without a scroll it lasts 0.6 itself and the board view gets
    // 0. Input is held back for the full 0.6 either way.
    during_ = longest > 0 && !needMove_ ? longest : Short();
    GridView::Instance()->SetCombineMoveTime(needMove_ ? longest : 0);
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Fall, longest);
}

// --- buffs

void BuffEffectCmd::OnExecute() {
    auto& play = *PlayDataManager::Instance();
    buffs_.clear();
    for (const auto& [element, effects] : play.GetEffectList()) {
        // The index counts within one element's list and starts again at 0 for the next: two elves
        // on one element and one on another get 0, 1 and 0.
        for (int i = 0; i < std::ssize(effects); ++i) buffs_.push_back({element, effects[i], i});
    }
    // Cleared before the first buff runs, so that anything the buffs add to the list is not wiped
    // with it.
    play.ClearBuffEffect();
    next_ = 0;
    RunNext();
}

// One buff runs per update and the first already in OnExecute, so three buffs end the logic on the
// third update.
void BuffEffectCmd::OnLogicUpdate() { next_ < buffs_.size() ? RunNext() : EndLogic(); }

void BuffEffectCmd::RunNext() {
    // Reached when OnExecute found no buffs; the next update then ends the logic.
    if (next_ == buffs_.size()) return;
    const Buff& buff = buffs_[next_++];
    Run(*buff.element, FindBuffEffect(buff.effect, buff.index));
}

void BuffEffectCmd::OnViewExecute() {
    auto& hub = *PlayViewManager::Instance();
    hub.ClearBuffPfxInfo();
    // Hit delays are neither used nor cleared here. If more effects are waiting, the command does
    // not sit out its own views.
    during_ = ShowEffects(false);
    if (during_ <= 0 || hasEffect_) during_ = Short();
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Effect, during_);
    hub.ClearBuffPfxCache();
}

void BuffEffectCmd::Break() {
    auto& hub = *PlayViewManager::Instance();
    hub.ClearBuffPfxInfo();
    hub.ClearBuffPfxCache();
    EffectCmd::Break();
}

}  // namespace Logic::Play::PlayCmd
