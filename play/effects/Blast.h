#pragma once

#include "play/model/PlayManager.h"

namespace Logic::Play {

// Notes what a hit did. Nothing happened: no entry. An element that was hit twice
// shows its removal, or else what came last.
void Record(ResultMap& results, ElementData& element, EliminateResult result);

// Removed bubbles by colour; one of two colours counts twice.
struct PoppedColors {
    int Red = 0, Yellow = 0, Blue = 0, Green = 0;

    void Add(const ElementData& element);  // only plain bubbles count
};

// Points and counters for so many elements that an effect or an item has destroyed.
void ScoreDestroyed(int count, const PoppedColors& colors = {});

// Takes an element off the board because its own effect is due. One that a cover saves
// waits for the next hit.
EliminateResult UseUp(ElementData& element, bool ignoreBuff, bool dealBuff);

// Hits that belong together, and what follows once all have landed:
//
//   Blast blast;
//   for (auto& target : targets) Record(results, *target, blast.Hit(*target, &bomb));
//   blast.Settle(results);
//   ScoreDestroyed(blast.Removed + 1, blast.Colors);
class Blast {
public:
    int Removed = 0;
    PoppedColors Colors;

    EliminateResult Hit(ElementData& element, ElementData* killer, bool ignoreBuff = false, bool dealBuff = true);
    // Removed before the blast, yet the smoke beside it goes too.
    void StripAround(ElementData& element) { removed_.push_back(&element); }
    // Colour groups to build anew, besides those of removed elements.
    void Regroup(const GroupIds& ids);
    // Smoke and slime beside the removed elements go, and colour groups are built anew.
    void Settle(ResultMap& results);
    void RegroupOnly() { PlayManager::ReGroup(groups_); }  // in its place: smoke and slime stay

private:
    std::vector<::Pool::Ref<ElementData>> removed_;
    GroupIds groups_;
};

}  // namespace Logic::Play
