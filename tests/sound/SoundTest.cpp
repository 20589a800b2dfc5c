/*
 * Plays tones through SoundChannel and measures how loud the device's output is. The device is
 * silenced first, and the tests move time on themselves with Advance and Heard. A change of volume
 * needs a moment to take effect, so a Heard whose result is dropped often stands before the one
 * that is compared.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <memory>
#include <numbers>

#include "engine/sound/SoundChannel.h"
#include "engine/sound/SoundDevice.h"

using namespace Engine;

namespace {

constexpr double Silence = 1;  // the device adds a touch of noise

// A tone of full loudness and one tenth of a second.
SoundRef Tone(float seconds = 0.1f) {
    // A tenth of a second at 440 Hz is 44 whole waves, so a looped tone meets its own start
    // without a jump.
    auto samples = std::make_shared<std::vector<std::int16_t>>(static_cast<std::size_t>(seconds * SoundDevice::Rate));
    for (std::size_t i = 0; i < samples->size(); ++i) {
        (*samples)[i] =
            static_cast<std::int16_t>(12000 * std::sin(2 * std::numbers::pi * 440 * static_cast<double>(i) / SoundDevice::Rate));
    }
    return std::make_shared<Sound>(SoundFile{SoundDevice::Rate, 1, *samples, samples});
}

// How loud the next moment is.
double Heard() {
    // The root of the mean square over 0.05 s. Each call uses up that much of what is sounding, so
    // the number of calls matters in tests with short tones.
    double sum = 0;
    auto samples = SoundDevice::Render(0.05f);
    for (double sample : samples) sum += sample * sample;
    return std::sqrt(sum / static_cast<double>(samples.size()));
}

class SoundTest : public testing::Test {
protected:
    SoundTest() { SoundDevice::BeSilent(); }
};

}  // namespace

TEST_F(SoundTest, EffectsOverlapAndEndByThemselves) {
    SoundChannel effects;
    SoundRef tone = Tone();
    effects.PlayOnce(tone);
    double one = Heard();
    for (int i = 0; i < 16; ++i) effects.PlayOnce(tone);
    EXPECT_GT(Heard(), one * 1.5);
    SoundDevice::Advance(0.2f);
    EXPECT_FALSE(effects.IsSounding());
    EXPECT_LT(Heard(), Silence);
}

TEST_F(SoundTest, VolumeRateAndMuteActOnWhatSoundsAlready) {
    SoundChannel effects;
    effects.PlayOnce(Tone(1));
    double full = Heard();
    effects.SetVolume(0.5f);
    Heard();  // the device glides to the new volume
    EXPECT_NEAR(Heard(), full / 2, full / 20);
    effects.SetMuted(true);
    Heard();
    EXPECT_NEAR(Heard(), 0, 1);
    EXPECT_TRUE(effects.IsSounding());
    // At this rate 0.3 s cover almost 0.9 s of the tone, which is more than is left. At the usual
    // rate it would still be sounding. Muting it hasn't stopped its time.
    effects.SetRate(2.996f);  // 0.8 s are left of the second
    SoundDevice::Advance(0.3f);
    EXPECT_FALSE(effects.IsSounding());
}

TEST_F(SoundTest, OneEffectIsSoftOrHushedAndTheOthersRingOn) {
    SoundChannel effects;
    SoundRef loud = Tone(1), soft = Tone(1);
    effects.PlayOnce(soft, 0.25f, 2);
    double quarter = Heard();
    effects.PlayOnce(loud);
    Heard();
    effects.Hush(soft);
    Heard();
    // The soft effect played at a quarter, so the loud one alone is 4 times that. The margin is a
    // twentieth of the loud tone.
    EXPECT_NEAR(Heard(), quarter * 4, quarter / 5);
    effects.Hush(loud);
    Heard();
    EXPECT_LT(Heard(), Silence);
}

TEST_F(SoundTest, MusicLoopsPausesAndStops) {
    SoundChannel music;
    music.SetLoop(true);
    music.SetClip(Tone());
    EXPECT_FALSE(music.IsSounding());
    music.Play();
    // Ten times the length of the clip, so only the loop can keep it sounding.
    SoundDevice::Advance(1);
    EXPECT_GT(Heard(), 100);
    music.Pause();
    Heard();
    EXPECT_LT(Heard(), Silence);
    music.Play();
    EXPECT_GT(Heard(), 100);
    SoundDevice::SetPaused(true);
    SoundDevice::Advance(1);
    SoundDevice::SetPaused(false);
    EXPECT_TRUE(music.IsSounding());
    music.Stop();
    music.SetClip(nullptr);
    EXPECT_FALSE(music.IsSounding());
}

TEST_F(SoundTest, MusicMovesToOtherLoudspeakers) {
    SoundChannel music, jingle, paused;
    for (SoundChannel* channel : {&music, &paused}) channel->SetLoop(true);
    for (SoundChannel* channel : {&music, &jingle, &paused}) channel->SetClip(Tone());
    music.SetVolume(0.5f);
    for (SoundChannel* channel : {&music, &jingle, &paused}) channel->Play();
    paused.Pause();
    SoundDevice::Advance(1);
    double before = Heard();
    SoundDevice::OpenOther();
    Heard();
    EXPECT_NEAR(Heard(), before, before / 20);
    // The loop goes on at its half volume. The jingle was over before the change and must not
    // start again. The paused channel stays paused but can still be played, and at full volume it
    // is twice as loud.
    EXPECT_TRUE(music.IsSounding() && !jingle.IsSounding() && !paused.IsSounding());
    music.Stop();
    paused.Play();
    Heard();
    EXPECT_NEAR(Heard(), before * 2, before / 10);
}
