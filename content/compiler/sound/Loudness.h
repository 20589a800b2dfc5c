#pragma once

#include "content/compiler/sound/Synthesizer.h"

// Loudness as an ear weighs it, in decibels below full scale, and the way to an
// even one.
namespace Content {

struct Loudness {
    float whole = 0;          // over the whole length, quiet stretches left out
    float loudestMoment = 0;  // of any fifth of a second
    float peak = 0;           // largest sample
    static Loudness Of(const Samples& samples);
};

// Music is levelled by its whole, a short sound by its loudest moment. No sample passes the ceiling.
void Level(Samples& samples, float volume, bool isMusic);

}  // namespace Content
