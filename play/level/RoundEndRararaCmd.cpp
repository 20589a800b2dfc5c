/*
 * Lets the elements registered for the end of a round change: some turn their direction or colour,
 * smoke bars spread, and puffer fish and ghosts switch state. One pass over the grid's list makes
 * the changes and fills turned_, haunted_ and effects_, then the groups concerned are rebuilt. The
 * view step plays those three lists, so they must survive until it has run; Clear empties them and
 * returns the effects to their factory.
 */
#include "play/level/RoundEndRararaCmd.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/effects/SmokeBarEffect.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/element/ChangingViews.h"
#include "play/view/element/TurningViews.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using namespace View::Play::Element;
using Element::ColorData;
using Element::PainterData;
using Element::TurningData;
using Game::GameDataManager;
using Grid::GridData;
using Monster::PufferFishMonsterData;
using PlayEffect::PlayEffectFactory;
using PlayEffect::SmokeBarEffect;
using View::Play::ColorView;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

constexpr float TurnTime = 0.5f;

// The first matching kind decides, and a view of no listed kind stays still.
void ShowTurn(ElementView& view, float time) {
    if (auto* arrow = dynamic_cast<ArrowView*>(&view)) {
        arrow->RotateDir(time);
        PlaySound(Sound::SoundIndex::ElementPlaneTurn);
    } else if (auto* pacMan = dynamic_cast<PacManView*>(&view)) {
        pacMan->RotateDir(time);
    } else if (auto* bubble = dynamic_cast<ColorView*>(&view)) {
        bubble->RotateColor(time);
    } else if (auto* painter = dynamic_cast<PainterView*>(&view)) {
        painter->RotateColor(time);
    }
}

// Only displays the state that Haunt has already set. The fish is tested first, as it is there, so
// an element with a fish never reaches the ghost branches.
void ShowHaunt(ElementView& view, const Element::ElementData& element) {
    if (auto* fish = dynamic_cast<const PufferFishMonsterData*>(element.MonsterData.Get())) {
        view.SetPufferFishActive(fish->Opening, false);
    } else if (element.GhostActive) {
        view.ShowGhost(true);
    } else {
        view.HideGhost(true);
    }
}

}  // namespace

void RoundEndRararaCmd::Clear() {
    TimedCmd::Clear();
    turned_.clear();
    haunted_.clear();
    for (auto& effect : effects_) PlayEffectFactory::Push(std::move(effect));
    effects_.clear();
}

void RoundEndRararaCmd::OnExecute() {
    auto& grid = *GridData::Instance();
    GroupIds ids;
    for (const auto& element : grid.RoundEndElements) {
        // Elements out of view miss their turn for good. Fish and ghosts lose nothing, since Haunt
        // works from the round number and not from the last state.
        if (grid.IsOutOfVisible(*element)) continue;
        // Taken before the element changes, because these are the groups it may be about to leave.
        GroupIds own = PlayManager::GetCellGroupIds(*element);
        if (Turn(*element)) turned_.push_back(element);
        SpreadSmoke(*element);
        if (Haunt(*element)) haunted_.push_back(element);
        for (int id : own) ids.Add(id);
    }
    // A living ghost returns to the grid before the groups are rebuilt, so that they are formed
    // with it in place; a dead one is dropped.
    if (auto ghost = std::exchange(grid.GhostElementData, nullptr); ghost && !ghost->IsDead) grid.AddElement(*ghost, false);
    PlayManager::ReGroup(ids);
    for (const auto& element : haunted_) grid.DealGroup(*element, false);  // who comes back may have been in none
    LogicDone();
}

// Tells whether something changed, which decides if the view plays a turn. An element of a listed
// kind that is not set to rotate falls through to false.
bool RoundEndRararaCmd::Turn(ElementData& element) {
    const auto& colors = GameDataManager::Instance()->ColorsInThisGame;
    if (auto* arrow = dynamic_cast<TurningData*>(&element); arrow && arrow->IsRotate) {
        arrow->RotateData();
    } else if (auto* bubble = dynamic_cast<ColorData*>(&element); bubble && bubble->IsRotate()) {
        bubble->RotateData(colors);
    } else if (auto* painter = dynamic_cast<PainterData*>(&element); painter && painter->IsRotate()) {
        painter->RotateData(colors);
    } else {
        return false;
    }
    return true;
}

void RoundEndRararaCmd::SpreadSmoke(ElementData& element) {
    if (element.GetElementType() != ElementType::SmokeBar) return;
    auto effect = PlayEffectFactory::Pop<SmokeBarEffect>();
    effect->Execute(&element);
    effects_.push_back(effect);
}

bool RoundEndRararaCmd::Haunt(ElementData& element) {
    // The state alternates from the round of birth. A fish born open in round 3 has a difference
    // of 0 and is open, in round 4 it is closed, and in round 5 open again. Comparing with 0 also
    // holds for a negative difference, whose remainder is -1.
    bool isOddRound = (GameDataManager::Instance()->Round - element.BirthRound) % 2 != 0;
    if (auto* fish = dynamic_cast<PufferFishMonsterData*>(element.MonsterData.Get())) {
        element.SetPufferFishActive(fish->InitOpen != isOddRound);
    } else if (element.MonsterType == MonsterType::Ghost) {
        element.SetGhost(element.InitGhost != isOddRound);
    } else {
        return false;
    }
    return true;
}

void RoundEndRararaCmd::OnViewExecute() {
    // With nothing turned or haunted the command takes no time, unless an effect below needs some.
    during_ = turned_.empty() && haunted_.empty() ? 0 : TurnTime / PlayViewDefine::ViewSpeed;
    auto show = [](const auto& elements, auto call) {
        for (const auto& element : elements) {
            if (auto* view = GridView::Instance()->GetElement(*element)) call(*view, *element);
        }
    };
    // Must come before the effects, which may lengthen during_; the turns are to take the plain
    // turning time.
    show(turned_, [this](ElementView& view, const ElementData&) { ShowTurn(view, during_); });
    show(haunted_, ShowHaunt);
    // The longest animation counts: a turn of 0.5 seconds beside an effect of 0.8 gives 0.8.
    for (const auto& effect : effects_) during_ = std::max(during_, effect->ExecuteView(0));
}

}  // namespace Logic::Play::PlayCmd
