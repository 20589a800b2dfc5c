/*
 * Short scores in the text format of the content are read with a small set of instruments, played
 * into samples and measured. The tests look at the notes that were read, the frequencies that
 * sound, the joint of a loop, the loudness after levelling and the messages for mistakes.
 * ReadInstruments always comes first, because the sounds and the music refer to instruments by
 * name.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

#include "content/compiler/sound/Loudness.h"
#include "content/compiler/sound/Score.h"

using namespace Content;
using testing::HasSubstr;

namespace {

constexpr const char* Instruments_ = R"(
instrument Bell
Sine decay 0.5
Sine ratio 3 level 0.3 decay 0.2
instrument Organ reverb 0.4 echo 0.2
Saw voices 3 spread 8 attack 0.05 release 0.3 bright 4
)";

// How strongly a frequency rings in the samples.
float Ringing(const Samples& samples, float frequency) {
    // The samples are compared with a sine and a cosine, so the phase of the tone does not matter.
    // Only the left side is used. The sum grows with the number of samples, so results can be
    // compared only within the same samples.
    double sine = 0, cosine = 0;
    for (std::size_t i = 0; i < samples.left.size(); ++i) {
        double turn = 2 * M_PI * frequency * static_cast<double>(i) / samples.rate;
        sine += samples.left[i] * std::sin(turn);
        cosine += samples.left[i] * std::cos(turn);
    }
    return static_cast<float>(std::hypot(sine, cosine));
}

std::string ProblemOf(const char* sounds) {
    try {
        ReadSounds(ReadInstruments("i.txt", Instruments_), "s.txt", sounds);
    } catch (const std::exception& problem) {
        return problem.what();
    }
    return "none";
}

}  // namespace

TEST(Sound, PlaysTheWrittenNotes) {
    Instruments instruments = ReadInstruments("i.txt", Instruments_);
    // Each sign takes one step of 0.1. A4 and the dot fill the first two, so f#4 starts at 0.2,
    // and the dash after it stretches it to two steps, 0.2 long.
    Score score = ReadSounds(instruments, "s.txt", "sound Test step 0.1\nBell A4 . f#4! -\n").at(0);
    ASSERT_EQ(score.notes.size(), 2u);
    EXPECT_FLOAT_EQ(score.notes[1].start, 0.2f);
    EXPECT_FLOAT_EQ(score.notes[1].length, 0.2f);
    EXPECT_NEAR(score.notes[1].frequency, 369.99f, 0.01f);

    Samples samples = Play(score, 44100);
    // 466 and 392 are the next semitones above the two notes, so a pitch that is off by one fails.
    EXPECT_GT(Ringing(samples, 440), 5 * Ringing(samples, 466));
    EXPECT_GT(Ringing(samples, 370), 5 * Ringing(samples, 392));
}

// Joined end to beginning, a loop is as smooth as anywhere inside it, and as long as its bars.
TEST(Sound, ALoopHasNoSeam) {
    Instruments instruments = ReadInstruments("i.txt", Instruments_);
    Score score = ReadMusic(instruments, "m.txt", "music tempo 120 step 0.5\npattern A\nOrgan F4+A4 - - - C5 - - -\nsong A A\n");
    Samples samples = Play(score, 32000);
    // At tempo 120 a beat lasts 0.5 seconds and a step of half a beat 0.25. The pattern has 8
    // steps, which is 2 seconds, and the song plays it twice.
    ASSERT_EQ(samples.left.size(), 32000u * 4);
    float largest = 0;
    for (std::size_t i = 1; i < samples.left.size(); ++i)
        largest = std::max(largest, std::abs(samples.left[i] - samples.left[i - 1]));
    EXPECT_LT(std::abs(samples.left.front() - samples.left.back()), largest);
    EXPECT_GT(std::abs(samples.left.front()) + std::abs(samples.left[50]), 0);  // the end rings on into the beginning
}

TEST(Sound, AllAreEquallyLoudAndNoneClips) {
    Instruments instruments = ReadInstruments("i.txt", Instruments_);
    for (const char* notes : {"sound A\nBell C6\n", "sound B volume 0\nOrgan F2+C3+F3 - - - - -\nBell F5! F5! F5!\n"}) {
        Samples samples = Play(ReadSounds(instruments, "s.txt", notes).at(0), 44100);
        // Level changes the samples in place, so the loudness has to be measured afterwards.
        Level(samples, 0, false);
        Loudness loudness = Loudness::Of(samples);
        EXPECT_NEAR(loudness.loudestMoment, -16, 0.1);
        EXPECT_LE(loudness.peak, -2.9);
    }
}

TEST(Sound, AMistakeNamesItsLine) {
    EXPECT_THAT(ProblemOf("sound A\nBell H4"), HasSubstr("s.txt:2: error: \"H4\" is no note"));
    EXPECT_THAT(ProblemOf("sound A\nBel C4"), HasSubstr("there is no instrument Bel"));
    EXPECT_THAT(ProblemOf("sound A stp 3\n"), HasSubstr("s.txt:1: error: \"stp\" cannot be set here"));
    // The line told is that of the empty sound, not that of the next one, where the lack is
    // noticed.
    EXPECT_THAT(ProblemOf("sound A\nsound B\nBell C4"), HasSubstr("s.txt:1: error: the sound has no notes"));
    EXPECT_THAT(ProblemOf("sound A\nBell C4 . | C4 | . ."), HasSubstr("a bar has 1 steps, the one before 2"));
}
