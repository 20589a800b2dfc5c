/*
 * Checks how music fades between tracks, how soon an effect may repeat, and how runs of notes
 * climb. The music tests tick a player in steps of 0.05 seconds and read clip and volume from its
 * channel. A fade moves at a steady rate, the fade time being what the whole way from 0 to 1
 * takes, so a quieter track reaches its volume sooner. A new track begins once the old one has
 * faded out.
 */
#include <cmath>

#include "core/sound/MusicPlayer.h"
#include "core/sound/NoteRun.h"
#include "core/sound/SoundRepeatHelper.h"
#include "engine/sound/SoundDevice.h"
#include "tests/engine/EngineTest.h"

using namespace Sound;

namespace {

// A steady tone, so that what is heard tells the volume.
Engine::SoundRef Tone(std::int16_t height) {
    auto samples = std::make_shared<std::vector<std::int16_t>>(44100, height);
    return std::make_shared<Engine::Sound>(Engine::SoundFile{44100, 1, *samples, samples});
}

class MusicTest : public EngineTest {
protected:
    static void SetUpTestSuite() { Engine::SoundDevice::BeSilent(); }

    void Play(const Engine::SoundRef& clip, float volume = 1) { music.Play({clip, volume, 1}); }
    void Wait(float seconds) {
        // The slack of 0.001 keeps rounding in the sum from adding a tick: 0.2 seconds give four.
        for (float time = 0; time < seconds - 0.001f; time += 0.05f) music.Tick(0.05f);
    }
    float Volume() const { return music.Channel().Volume(); }

    Engine::SoundRef a = Tone(1000), b = Tone(2000), c = Tone(3000);
    MusicPlayer music;
};

}  // namespace

TEST_F(MusicTest, FadesFromTrackToTrack) {
    Play(a, 0.8f);
    Wait(0.2f);
    // The default rate is 2 per second: 0.4 after 0.2 seconds, and 0.8 is reached after 0.4.
    EXPECT_NEAR(Volume(), 0.4f, 0.01f);
    Wait(0.3f);
    EXPECT_NEAR(Volume(), 0.8f, 0.01f);

    Play(a, 0.1f);  // on already: plays on as it is
    Wait(1);
    EXPECT_NEAR(Volume(), 0.8f, 0.01f);

    Play(b, 0.5f);
    Wait(0.35f);
    // Falling from 0.8 takes 0.4 seconds, so a is still on at 0.35 and b has taken over at 0.45.
    EXPECT_EQ(music.Channel().Clip(), a);
    Wait(0.1f);
    EXPECT_EQ(music.Channel().Clip(), b);
    Wait(0.3f);
    EXPECT_NEAR(Volume(), 0.5f, 0.01f);
}

TEST_F(MusicTest, AFadeKeepsTheTimeThatItBeganWith) {
    music.SetFadeTime(1);
    Play(a);
    music.SetFadeTime(0.1f);
    Wait(0.5f);
    // With the new time of 0.1 the volume would be 1 by now; the running fade keeps its one
    // second.
    EXPECT_NEAR(Volume(), 0.5f, 0.01f);

    music.SetVolume(0, 2);
    Wait(0.5f);
    // Two seconds for the whole way make 0.25 in half a second, so 0.5 comes down to 0.25.
    EXPECT_NEAR(Volume(), 0.25f, 0.01f);
}

TEST_F(MusicTest, AMuteThatEndsWhileNothingPlaysIsOver) {
    Play(a);
    music.SetMuted(true);
    Wait(1);
    music.Stop();
    music.SetMuted(false);
    Play(b);
    Wait(1);
    EXPECT_FALSE(music.Channel().IsMuted());
}

TEST_F(MusicTest, TheLastWishWins) {
    Play(a);
    Wait(1);
    Play(b);
    Wait(0.2f);
    Play(a);  // back before the other began
    Wait(1);
    EXPECT_EQ(music.Channel().Clip(), a);
    EXPECT_NEAR(Volume(), 1, 0.01f);

    Play(b);
    Wait(0.1f);
    Play(c);
    Wait(2);
    EXPECT_EQ(music.Channel().Clip(), c);

    music.Stop();
    Wait(0.2f);
    Play(b);
    Wait(1);
    EXPECT_EQ(music.Channel().Clip(), b);
    EXPECT_NEAR(Volume(), 1, 0.01f);
}

TEST_F(MusicTest, WaitsWhileMuted) {
    music.SetMuted(true);
    Play(a);
    Wait(1);
    EXPECT_FALSE(music.Channel().IsSounding());
    music.SetMuted(false);
    Wait(0.25f);
    EXPECT_TRUE(music.Channel().IsSounding());
    EXPECT_NEAR(Volume(), 0.5f, 0.01f);
    music.SetMuted(true);
    Wait(0.1f);
    // The volume has come down from 0.5 to 0.3 by now, and the sound stops only when it is at 0.
    EXPECT_TRUE(music.Channel().IsSounding());
    Wait(0.2f);
    EXPECT_FALSE(music.Channel().IsSounding());

    Play(b);  // still muted: takes its place, unheard
    Wait(0.2f);
    EXPECT_EQ(music.Channel().Clip(), b);
    EXPECT_FALSE(music.Channel().IsSounding());
    music.SetMuted(false);
    music.SetVolume(0.3f);
    Wait(1);
    EXPECT_NEAR(Volume(), 0.3f, 0.01f);
}

TEST_F(EngineTest, ManyBubblesSoundOnce) {
    SoundRepeatHelper repeats;
    Frames(1);
    EXPECT_TRUE(repeats.CanRepeat(18, PitchLevel::Level5));
    EXPECT_FALSE(repeats.CanRepeat(18, PitchLevel::Level5));
    // A higher level gets through at the same moment, and another sound is counted by itself.
    EXPECT_TRUE(repeats.CanRepeat(18, PitchLevel::Level6));
    EXPECT_TRUE(repeats.CanRepeat(19, PitchLevel::Level6));
    Frames(1, 0.05f);
    EXPECT_FALSE(repeats.CanRepeat(18, PitchLevel::Level6));
    Frames(1, 0.05f);
    EXPECT_TRUE(repeats.CanRepeat(18, PitchLevel::Level6));
}

TEST(NoteRun, RisesAlongAWaveAndBeginsHigherWhenTheNextShotFollows) {
    NoteRun scale(PopNotes, 4);
    EXPECT_EQ(scale.Next(0), SoundIndex::ElementPop1);
    EXPECT_EQ(scale.Next(0.03), SoundIndex::None);
    EXPECT_EQ(scale.Next(0.06), SoundIndex::ElementPop2);
    for (int pop = 1; pop < 8; ++pop) scale.Next(pop * 0.1);
    EXPECT_EQ(scale.Next(0.8), SoundIndex::ElementPop5);  // over the top
    // After a pause of about two seconds the run starts over one note up; after 17 seconds it
    // starts at the bottom.
    EXPECT_EQ(scale.Next(3), SoundIndex::ElementPop2);
    EXPECT_EQ(scale.Next(20), SoundIndex::ElementPop1);
}

TEST(NoteRun, FourteenBubblesThatFallTogetherAreSevenNotes) {
    NoteRun fall(DropNotes, 0);
    std::vector<SoundIndex> heard;
    // Bubbles come 1/30 second apart, too close for the one right after a note, so every second
    // one is None. The seven left go round three notes.
    for (int bubble = 0; bubble < 14; ++bubble) heard.push_back(fall.Next(bubble / 30.0));
    std::erase(heard, SoundIndex::None);
    using enum SoundIndex;
    EXPECT_EQ(heard,
              (std::vector{ElementDrop, ElementDrop2, ElementDrop3, ElementDrop, ElementDrop2, ElementDrop3, ElementDrop}));
}
