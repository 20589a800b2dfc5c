/*
 * Each peacock in turn draws a pattern and two colourings and changes the elements around it in
 * the data; the view then shows the results together. Both halves meet in outcomes_, which holds
 * one entry for each element, so where peacocks overlap the later one updates the entry of the
 * earlier. The groups of repainted bubbles are gathered in ids_ and regrouped once, after the last
 * peacock.
 */
#include "play/level/AllPeacockEffectCmd.h"

#include "core/random/RandomDefine.h"
#include "core/utils/TakeAt.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"
#include "play/view/element/CreatureViews.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using namespace PlayEffect;
using Data::Random::RandomDefine;
using Game::GameDataManager;
using Utils::Hex;
using View::Effect::Pfx::PfxManager;
using View::Play::Element::PeacockView;

namespace {

constexpr int Reach = 3;  // cells

// Seconds; the speed of the view does not count.
constexpr float PaintTime = 0.5f;  // until colours change; the phase ends then, the tail later
constexpr float ActTime = 1.333f;
constexpr float DyeDelay = 0.3f, DyeTime = 2;

// Where a bubble takes the first of the two colourings.
constexpr bool (*Patterns[])(Hex bubble, Hex peacock) = {
    [](Hex b, Hex p) { return b.X <= p.X && b.Y <= p.Y; },
    [](Hex b, Hex p) { return b.X == p.X || b.Y == p.Y || b.Z == p.Z; },
    [](Hex b, Hex p) { return Hex::Distance(b, p) % 2 == 1; },
    [](Hex b, Hex p) { return (b.Z - p.Z) % 2 == 0; },
};

// Two different pairs of the game's colours; all of them together when there are only two.
std::pair<ItemColor, ItemColor> DrawColorings() {
    const auto& colors = GameDataManager::Instance()->ColorsInThisGame;
    // One or two colours make no two different pairs. Both colourings are then the same, and the
    // pattern makes no difference.
    if (colors.size() < 3) {
        ItemColor all = ItemColor::None;
        for (ItemColor color : colors) all |= color;
        return {all, all};
    }
    std::vector<ItemColor> pairs;
    for (std::size_t i = 0; i < colors.size(); ++i) {
        // Starting j after i gives each pair once: 3 colours make 3 pairs, 4 make 6. So there is
        // still a pair left for the second draw.
        for (std::size_t j = i + 1; j < colors.size(); ++j) pairs.push_back(colors[i] | colors[j]);
    }
    auto take = [&] { return Utils::TakeAt(pairs, RandomDefine::GetPlayRandom("", 0, static_cast<int>(pairs.size()))); };
    ItemColor first = take();
    return {first, take()};
}

void ShowDye(PeacockView& peacock) {
    // The effect outlives the view, which may be used again by then.
    auto letGo = [](Engine::Node& effect) { effect.SetParent(PfxManager::Instance()->PlayParent()); };
    ShowPfx(PfxType::PeacockDyePfx, {0, 0.5f},
            {.Parent = &peacock.GetNode(), .Duration = DyeTime, .DelayTime = DyeDelay, .Callback = letGo, .IsLocalMove = true});
}

}  // namespace

void AllPeacockEffectCmd::Clear() {
    CreatureCmd::Clear();
    outcomes_.Clear();
    ids_.Clear();
}

void AllPeacockEffectCmd::OnExecute() {
    for (const KindRef& peacock : creatures_) Act(*peacock);
    PlayManager::ReGroup(ids_);
    LogicDone();
}

void AllPeacockEffectCmd::Act(ElementData& peacock) {
    // Smoke on the peacock itself goes first and is recorded as an outcome of its own, which the
    // view shows without delay.
    if (peacock.ObstacleType == ObstacleType::Smoke) {
        peacock.SetObstacleType(ObstacleType::None);
        outcomes_.Set(&peacock, {EliminateResult::SmokeObstacleType, ItemColor::None, peacock.HexPos});
    }
    // Drawn once for each peacock, outside the loop, so that all bubbles around it follow the same
    // pattern.
    auto isFirst = Patterns[RandomDefine::GetPlayIndex("", std::size(Patterns))];
    auto [first, second] = DrawColorings();
    for (Hex offset : Hex().GetRange(Reach, false, false)) {
        Hex cell = peacock.HexPos + offset;
        // Rows below the peacock are left out; its own row and up to three above it remain.
        if (offset.Z < 0) continue;
        ElementData* element = ElementIn(cell);
        if (!element || element->Forbid) continue;
        if (element->GetElementType() == ElementType::Color) Repaint(*element, isFirst(cell, peacock.HexPos) ? first : second);
        else if (element->CanEliminateByPaint()) Hit(*element, peacock);
    }
}

void AllPeacockEffectCmd::Repaint(ElementData& bubble, ItemColor color) {
    // The ids must be read before the colour changes, because a bubble's groups go by colour and
    // the old ones need regrouping.
    for (int id : PlayManager::GetCellGroupIds(bubble)) ids_.Add(id);
    bubble.Color = color;
    // A pair sets the flag; in a game with a single colour it stays false.
    bubble.IsDoubleColor = PlayDataDefine::GetColors(color).Count() > 1;
    // A bubble painted by two peacocks ends up with the later colour and is shown changing once,
    // straight to it.
    if (Outcome* earlier = outcomes_.Find(&bubble)) earlier->Color = color;
    else outcomes_.Set(&bubble, {EliminateResult::ChangeColor, color, bubble.HexPos});
}

void AllPeacockEffectCmd::Hit(ElementData& element, ElementData& peacock) {
    EliminateResult result = PlayManager::Instance()->EliminateElement(element, &peacock);
    // A hit without effect must not overwrite what an earlier peacock achieved.
    if (result == EliminateResult::None) return;
    Outcome* earlier = outcomes_.Find(&element);
    if (!earlier) outcomes_.Set(&element, {result, ItemColor::None, element.HexPos});
    else earlier->Result = result;
}

void AllPeacockEffectCmd::OnViewExecute() {
    during_ = PaintTime;
    for (const KindRef& peacock : creatures_) {
        auto* view = GridView::Instance()->GetElement<PeacockView>(*peacock);
        if (!view) continue;
        view->PlayActive();
        view->After(ActTime, [view] { view->PlayActiveEnd(); });
        ShowDye(*view);
    }
    for (const auto& [element, outcome] : outcomes_) ShowOutcome(*element, outcome);
}

void AllPeacockEffectCmd::ShowOutcome(ElementData& element, const Outcome& outcome) const {
    // Smoke vanishes at once; all else waits half a second, until the peacock's paint takes
    // effect.
    float delay = outcome.Result == EliminateResult::SmokeObstacleType ? 0 : PaintTime;
    // A repainted bubble is shown in the recorded colour, other elements in their own.
    ItemColor color = outcome.Color == ItemColor::None ? element.Color : outcome.Color;
    ShowResult(element, outcome.Result, delay, AddScoreReason::Destroy, color, -1,
               [element = ElementRef(&element), cell = outcome.Cell] { SettleIn(cell, *element); });
}

}  // namespace Logic::Play::PlayCmd
