/*
 * Keeps the wishes (on or off, muted, next track, volume) apart from the channel, which Tick moves
 * towards them step by step. When a fade reaches zero, EndFadeOut carries out what had to wait for
 * silence.
 */
#include "core/sound/MusicPlayer.h"

#include <algorithm>
#include <cmath>

namespace Sound {

void MusicPlayer::Play(Track track) {
    if (!isOn_) {
        Start(std::move(track));
        return;
    }
    // Asking for the clip that is on cancels a waiting track: Play(B) and then Play(A) during A's
    // fade-out brings A back up.
    next_ = track.clip == channel_.Clip() ? Track() : std::move(track);
    BeginFade();
}

void MusicPlayer::Start(Track track) {
    isOn_ = true;
    next_ = {};
    maxVolume_ = track.volume;
    channel_.SetVolume(0);
    channel_.SetMuted(isMuted_);  // that may have changed while the music was off
    channel_.SetRate(track.rate);
    channel_.SetClip(std::move(track.clip));
    if (!isMuted_) channel_.Play();
    BeginFade();
}

void MusicPlayer::Stop() {
    if (!isOn_) return;
    isOn_ = false;
    next_ = {};
    BeginFade();
}

void MusicPlayer::SetVolume(float volume, float fadeTime) {
    // The waiting track gets the volume too, since Start takes the maximum from it.
    maxVolume_ = next_.volume = volume;
    BeginFade();
    // Has to follow BeginFade, which resets the fade time.
    fadeOfNow_ = fadeTime;
}

void MusicPlayer::SetMuted(bool muted) {
    if (isMuted_ == muted) return;
    isMuted_ = muted;
    if (!isOn_) return;
    BeginFade();
    if (muted) return;
    channel_.SetMuted(false);
    if (!channel_.IsSounding()) channel_.Play();
}

// Another fade time is for the next one.
void MusicPlayer::BeginFade() {
    isFading_ = true;
    fadeOfNow_ = fadeTime_;
}

void MusicPlayer::Tick(float seconds) {
    if (!isFading_) return;
    float target = TargetVolume();
    // With a fade time of 0.5, a tick of 0.1 seconds moves the volume by 0.2.
    float step = seconds / fadeOfNow_;
    float distance = target - channel_.Volume();
    isFading_ = std::abs(distance) > step;
    channel_.SetVolume(isFading_ ? channel_.Volume() + std::copysign(step, distance) : target);
    if (!isFading_ && target == 0) EndFadeOut();
}

// The order decides: a stop beats a waiting track, and a waiting track is set up even while muted;
// its own fade then ends in the pause below.
void MusicPlayer::EndFadeOut() {
    if (!isOn_) {
        channel_.Stop();
        channel_.SetClip(nullptr);
    } else if (next_.clip) {
        Start(std::exchange(next_, {}));
    } else if (isMuted_) {
        channel_.SetMuted(true);
        channel_.Pause();
    }
}

}  // namespace Sound
