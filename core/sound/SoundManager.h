#pragma once

#include <algorithm>
#include <string>
#include <unordered_map>

#include "core/sound/MusicPlayer.h"
#include "core/sound/NoteRun.h"
#include "core/sound/PitchLevel.h"
#include "core/sound/SoundIndex.h"
#include "core/sound/SoundRepeatHelper.h"
#include "core/utils/ComponentSingleton.h"

// The game's sounds and music, by the ids of the tables `sound` and `music`. Both
// play only while switched on, and are muted until the game is set up. Effects
// share one channel: the latest one's volume and pitch count for all that sound.
// Its strength, from 0 to 1, is an effect's own.
namespace Sound {

class SoundManager : public Utils::ComponentSingleton<SoundManager> {
public:
    bool IsSoundOn = false, IsMusicOn = false;
    float SoundVolume = 0, MusicVolume = 0;  // for what is played without a volume

    // Neither stops nor starts anything.
    void SwitchSound(bool on) { IsSoundOn = on; }
    void SwitchMusic(bool on) { IsMusicOn = on; }
    void SetSoundVol(float value) { SoundVolume = value; }
    void SetMusicVol(float value);                                                           // heard at once
    void SetMusicVolume(float volume) { music_.SetVolume(std::clamp(volume, 0.0f, 1.0f)); }  // of what plays, for a while
    void ReturnMusic();                                                                      // gently, after it

    // With a delay, in seconds of game time, the running wait comes back and may be
    // stopped. The switch counts when the sound is asked for, not when it is heard.
    Engine::RoutineHandle PlaySound(SoundIndex index, PitchLevel pitchLevel = PitchLevel::Level5, float delay = 0,
                                    float strength = 1);
    Engine::RoutineHandle PlaySound(SoundIndex index, float volume, PitchLevel pitchLevel, float delay = 0, float strength = 1);
    void PlayPop(float strength = 1);  // of a bubble, a note higher than the one just before
    void PlayMusic(MusicIndex index, PitchLevel pitchLevel = PitchLevel::Level5);
    void PlayMusic(MusicIndex index, float volume, PitchLevel pitchLevel);

    void StopSound() { effects_.Stop(); }
    void HushSound(SoundIndex index) { effects_.Hush(soundClips_.Load(static_cast<int>(index))); }
    void StopMusic() { music_.Stop(); }
    void SetSoundCheckRepeat(bool isEnable) { repeats_.SetCheckRepeat(isEnable); }
    void MuteSound(bool muted);
    void MuteMusic(bool muted) { music_.SetMuted(muted); }
    void SetMute(bool muted);              // both
    void SetMusicFadeTime(float seconds);  // over the full range of volume

protected:
    void OnCreate() override;
    void OnLateUpdate() override;

private:
    friend struct SoundDefine;

    // The clips of one table, loaded on first use and kept.
    struct Clips {
        const char* kind;
        std::unordered_map<int, std::string> paths;
        std::unordered_map<int, Engine::SoundRef> loaded;

        Engine::SoundRef Load(int index);
    };
    void PlayNow(SoundIndex index, float volume, PitchLevel pitchLevel, float strength);
    Engine::Routine DelayPlaySound(SoundIndex index, float volume, PitchLevel pitchLevel, float delay, float strength);

    Clips soundClips_{"Sound", {}, {}}, musicClips_{"Music", {}, {}};
    Engine::SoundChannel effects_;
    MusicPlayer music_;
    SoundRepeatHelper repeats_;
    NoteRun pops_{PopNotes, 4}, drops_{DropNotes, 0};
    bool isSoundMuted_ = false;
};

// For what is also shown where there is no sound, as in tests.
void PlaySound(SoundIndex sound, float delay = 0, float strength = 1);

struct SoundDefine {
    static constexpr float OneBall = 0.6f;

    // The next of the three drop sounds, for a ball that falls. Those of a great fall are stronger, up to 1.
    static void PlayBallBounceIndex(float strength = OneBall);
};

}  // namespace Sound
