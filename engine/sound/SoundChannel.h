#pragma once

#include <vector>

#include "engine/sound/Sound.h"

// One of the game's audio channels. Short sounds are started on it as often as
// one likes and overlap; beside them it holds one clip, for music, that can loop
// and pause. Volume, rate and mute are the channel's and act at once on all that
// sounds there. Muted sounds play on unheard.
namespace Engine {

class SoundChannel {
public:
    SoundChannel();
    ~SoundChannel();
    SoundChannel(const SoundChannel&) = delete;
    SoundChannel& operator=(const SoundChannel&) = delete;

    void PlayOnce(const SoundRef& sound, float volume = 1, float rate = 1);  // its own, times the channel's
    void Hush(const SoundRef& sound);                                        // wherever it rings; the others ring on

    const SoundRef& Clip() const { return clip_.sound; }
    void SetClip(SoundRef sound);  // silent until played; none takes it out
    void Play();                   // from the beginning, or on after a pause
    void Pause();                  // the clip
    void Stop();                   // everything
    bool IsSounding() const;       // the clip or anything else
    void SetLoop(bool loops);      // the clip

    float Volume() const { return volume_; }
    void SetVolume(float volume);
    void SetRate(float rate);  // 1 as recorded, 2 an octave higher and twice as fast
    bool IsMuted() const { return isMuted_; }
    void SetMuted(bool muted);

private:
    struct Voice {
        unsigned source = 0;
        SoundRef sound;
        std::shared_ptr<Sound::Buffer> buffer;
        float volume = 1, rate = 1;

        void Take(SoundRef next);  // falls silent; none empties it
    };
    void LeaveDevice();
    void ReturnToDevice();
    Voice MakeVoice() const;
    void Tune(const Voice& voice) const;
    void TuneAll();
    Voice& FreeVoice();

    Voice clip_;
    std::vector<Voice> voices_;  // the one started longest ago first
    float volume_ = 1;
    float rate_ = 1;
    bool isMuted_ = false;
    bool loops_ = false, isPlaying_ = false;  // the clip; one that does not loop may have ended
};

}  // namespace Engine
