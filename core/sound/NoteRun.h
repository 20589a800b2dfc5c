#pragma once

#include <span>

#include "core/sound/SoundIndex.h"

namespace Sound {

// Bubbles that pop or land one after another play a run of notes, not a smear: one that
// comes together with the last stays silent. After a pause the run starts at its first
// note, or a step higher than before when shot follows shot. Each note is a sound of its
// own, because the pitch of the channel would bend everything else that rings.
class NoteRun {
public:
    // From the last note it goes on at the one with the number `turn`.
    NoteRun(std::span<const SoundIndex> notes, std::size_t turn) : notes_(notes), turn_(turn) {}

    // The note at this time, in seconds; none for one that is to stay silent.
    SoundIndex Next(double now);

private:
    std::span<const SoundIndex> notes_;
    std::size_t turn_, beginning_ = 0, step_ = 0;
    double last_ = -60;  // seconds; long ago
};

constexpr SoundIndex PopNotes[] = {SoundIndex::ElementPop1, SoundIndex::ElementPop2, SoundIndex::ElementPop3,
                                   SoundIndex::ElementPop4, SoundIndex::ElementPop5, SoundIndex::ElementPop6,
                                   SoundIndex::ElementPop7, SoundIndex::ElementPop8};
constexpr SoundIndex DropNotes[] = {SoundIndex::ElementDrop, SoundIndex::ElementDrop2, SoundIndex::ElementDrop3};

}  // namespace Sound
