#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

// How a note sounds: a few layers that start together. Written by hand, see
// content/SOUND.md for what each number does to the ear.
namespace Content {

struct SoundLayer {
    enum class Source { Sine, Triangle, Saw, Square, Noise, Wind, Pluck };

    Source source = Source::Sine;
    float level = 1;
    float ratio = 1;   // pitch, in parts of the note's
    float detune = 0;  // cents
    float delay = 0;

    // Loudness over time. Seconds until it has died away; a decay of 0 holds while the note lasts.
    float attack = 0.002f, decay = 0, sustain = 0, release = 0;

    // Pitch: begins so many semitones off and arrives within the time.
    float glide = 0, glideTime = 0.06f;
    float vibrato = 0, vibratoRate = 5;  // cents, swings a second

    // Tone: nothing above the cutoff (Hz) or above so many times the note's pitch.
    float cutoff = 0, bright = 0;
    float sweep = 0, sweepTime = 0.2f;  // octaves that it opens wider at the start
    float resonance = 0;                // 0 to 1
    float low = 0;                      // Hz: takes away what lies below

    int voices = 1;
    float spread = 0;  // cents between them; they spread to both sides as well

    FIELDS(level, ratio, detune, delay, attack, decay, sustain, release, glide, glideTime, vibrato, vibratoRate, cutoff, bright,
           sweep, sweepTime, resonance, low, voices, spread)
};

struct Instrument {
    std::string name;
    std::string text;                // as written: what the cache asks for
    float volume = 0;                // decibels
    float pan = 0;                   // -1 left, 1 right
    float reverb = 0.15f, echo = 0;  // how much of it the room answers
    std::vector<SoundLayer> layers;
    FIELDS(volume, pan, reverb, echo)
};

}  // namespace Content
