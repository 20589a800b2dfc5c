#pragma once

#include "engine/sound/SoundChannel.h"

// The music: one looping track whose volume only ever changes by fading. Another
// track, a stop or a mute first fades out what is playing; whatever was asked for
// last wins, also while a fade is on its way.
namespace Sound {

class MusicPlayer {
public:
    MusicPlayer() { channel_.SetLoop(true); }

    struct Track {
        Engine::SoundRef clip;
        float volume = 1;
        float rate = 1;
    };
    void Play(Track track);  // the track that is on already plays on as it is
    void Stop();
    void SetVolume(float volume) { SetVolume(volume, fadeTime_); }
    void SetVolume(float volume, float fadeTime);
    void SetMuted(bool muted);                                // music asked for meanwhile waits
    void SetFadeTime(float seconds) { fadeTime_ = seconds; }  // for the full range of volume

    void Tick(float seconds);
    const Engine::SoundChannel& Channel() const { return channel_; }

private:
    void Start(Track track);
    void BeginFade();
    void EndFadeOut();
    float TargetVolume() const { return isOn_ && !isMuted_ && !next_.clip ? maxVolume_ : 0; }

    Engine::SoundChannel channel_;
    Track next_;  // starts when the present one has faded out
    bool isOn_ = false;
    bool isMuted_ = false;
    bool isFading_ = false;
    float maxVolume_ = 1;
    float fadeTime_ = 0.5f, fadeOfNow_ = 0.5f;
};

}  // namespace Sound
