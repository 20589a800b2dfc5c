/*
 * Lets each patch of slime grow by one element at most. The logic marks the prey in the data and
 * keeps it in slimed_, and the view then adds the missing slime pictures and lengthens its phase
 * if there were any.
 */
#include "play/level/AllSlimeEffectCmd.h"

#include "play/effects/Targets.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Element::ElementData;
using Grid::GridData;
using Utils::Hex;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

constexpr float BaseTime = 0.1f;
constexpr float BirthTime = 0.1f;  // more when there is new slime

// Returns the first neighbour that fits, in the order of the patch's cells, not a random one; null
// if the patch has nowhere to grow.
ElementData* FindPrey(const Grid::SlimeGroupData& patch) {
    for (const auto& [cell, slime] : patch.GetElements()) {
        for (Hex next : cell.GetNeighbor()) {
            ElementData* element = PlayEffect::ElementIn(next);
            if (element && element->MonsterType == MonsterType::None && !element->IsBigElement()) return element;
        }
    }
    return nullptr;
}

}  // namespace

void AllSlimeEffectCmd::Clear() {
    TimedCmd::Clear();
    slimed_.clear();
}

void AllSlimeEffectCmd::OnExecute() {
    auto& grid = *GridData::Instance();
    // The patches have to match the present board before they are walked through.
    grid.UpdateSlimeGroup();
    for (const auto& [id, patch] : grid.SlimeCellGroup) {
        ElementData* prey = FindPrey(*patch);
        if (!prey) continue;
        // Marked at once, so that a later patch bordering on the same element passes it over and
        // looks for another.
        prey->SetMonsterType(MonsterType::Slime);
        grid.SlimeRararas.Add(prey);
        slimed_.push_back(prey);
    }
    LogicDone();
}

void AllSlimeEffectCmd::OnViewExecute() {
    during_ = BaseTime / PlayViewDefine::ViewSpeed;
    bool hasNew = false;
    for (const auto& element : slimed_) {
        auto* view = GridView::Instance()->GetElement(*element);
        // A picture that already has its monster gets no second one and costs no extra time.
        if (!view || view->MonsterObj) continue;
        GridView::Instance()->AddMonster(MonsterType::Slime, *view);
        hasNew = true;
    }
    // At a view speed of 2 this makes 0.05 + 0.1 = 0.15 seconds, as only the base time is scaled.
    if (hasNew) during_ += BirthTime;
}

}  // namespace Logic::Play::PlayCmd
