#pragma once

#include <deque>
#include <span>

#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "play/flow/PlayStateType.h"
#include "play/model/BasePlayCmd.h"
#include "play/model/ElementData.h"

namespace Logic::Play {

using Data::Play::EliminateResult;
using Data::Play::Element::ElementData;
// What became of each element that a command or effect touched.
using ResultMap = Engine::OrderedMap<::Pool::Ref<ElementData>, EliminateResult>;
using GroupIds = Engine::OrderedSet<int>;

// Runs a level: one queue of commands for their logic, one for their views, each
// one step a frame, then the current play state. It also holds what every rule
// shares: one hit on one element and the bookkeeping around it.
class PlayManager : public Utils::Singleton<PlayManager> {
public:
    void Init();
    void Release();

    void AddCmd(::Pool::Ref<PlayCmd::BasePlayCmd> cmd);
    bool HasLogicCmd() const { return !logicCmd_.empty(); }
    bool HasViewCmd() const { return !viewCmd_.empty(); }
    void OnUpdate();   // every frame
    void UpdateCmd();  // one step of both queues
    void BreakCmd();   // drops what is still to be shown
    void ReloadCmd();  // ... and what is still to be done
    void Reload();     // ... and leaves the play state
    void AddActionOnState(PlayStateOnAction action);

    // --- one hit on one element, by the shot bullet, another element or itself.
    // canEliminateEffect: an element whose effect is due may go. ignoreBuff: covers do
    // not protect. dealBuff: a buff of the removed element is set off.
    EliminateResult EliminateElement(ElementData& element, ElementData* killer, bool canEliminateEffect = false,
                                     bool ignoreBuff = false, bool dealBuff = true);
    // The neighbours of removed elements lose a smoke cover or slime, once each.
    void AfterEliminateElement(std::span<const ::Pool::Ref<ElementData>> elements, ResultMap& results);
    void AfterEliminateElement(const ElementData& element, ResultMap& results);
    EliminateResult DealBlackHole(ElementData& element);  // swallowed: no combo, no energy
    void UpdateBeforeEliminate(ElementData& element);     // before it leaves the board
    void AddBuffEffect(ElementData& element);
    void DealPuzzleByEliminateNoEffect(const ElementData* element);
    // The letter under the element's smoke, if there is one, goes to the word.
    void DealWord(ElementData& element);

    // --- colour groups to build anew after colours or places changed. For several
    // elements: with every group that a two-colour member joins to theirs.
    static GroupIds GetCellGroupIds(const ElementData& element);
    static GroupIds GetCellGroupIds(std::span<const ::Pool::Ref<ElementData>> elements);
    static void ReGroup(const GroupIds& ids);

private:
    using Queue = std::deque<::Pool::Ref<PlayCmd::BasePlayCmd>>;

    void UpdateView();
    void UpdateLogic();

    Queue logicCmd_, viewCmd_;
};

}  // namespace Logic::Play
