/*
 * Plays effects and music by their ids. A request for an effect passes the switch, waits out its
 * delay if it has one, then meets the mute and the repeat check, and after that its clip is
 * fetched and given to the shared channel. Music passes its own switch and goes to the player,
 * which OnLateUpdate moves on by the frame time. OnCreate has to run before the first request,
 * since it fills the tables of paths; it leaves everything muted until SetMute(false).
 */
#include "core/sound/SoundManager.h"

#include <algorithm>

#include "core/config/DeviceTables.h"
#include "core/resource/ResManager.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"

namespace Sound {
namespace {

constexpr float ShortestFade = 0.01f;
constexpr float MusicReturn = 8;  // seconds over the full range of volume

// What is over in a moment comes again and again, and is never struck twice alike. Melodies stay in tune.
constexpr float Moment = 0.7f;                      // seconds
constexpr float Softest = 0.7f, Detuning = 0.012f;  // a fifth of a semitone

float Clamped(float volume) { return std::clamp(volume, 0.0f, 1.0f); }

}  // namespace

Engine::SoundRef SoundManager::Clips::Load(int index) {
    // The index makes an empty entry on first use. A failed load leaves it empty, so the next
    // request tries again and logs again.
    Engine::SoundRef& clip = loaded[index];
    if (clip) return clip;
    auto path = paths.find(index);
    if (path == paths.end()) {
        Engine::LogError("[AbstractSoundManager] {} {} asset path is null", kind, index);
        return nullptr;
    }
    clip = Resource::ResManager::Load<Engine::Sound>(path->second);
    if (!clip) Engine::LogError("[AbstractSoundManager] {} {} loading failed", kind, index);
    return clip;
}

void SoundManager::OnCreate() {
    for (const auto& [id, row] : Config::ConfSound::Data) soundClips_.paths.emplace(id, row.Clip);
    for (const auto& [id, row] : Config::ConfMusic::Data) musicClips_.paths.emplace(id, row.Clip);
    SetMute(true);
}

void SoundManager::OnLateUpdate() { music_.Tick(Engine::Clock::FrameTime()); }

void SoundManager::SetMusicVol(float value) {
    // Kept as given; it is clamped to 0..1 wherever it is handed to the player.
    MusicVolume = value;
    SetMusicVolume(value);
}

void SoundManager::ReturnMusic() { music_.SetVolume(Clamped(MusicVolume), MusicReturn); }

Engine::RoutineHandle SoundManager::PlaySound(SoundIndex index, PitchLevel pitchLevel, float delay, float strength) {
    return PlaySound(index, SoundVolume, pitchLevel, delay, strength);
}

Engine::RoutineHandle SoundManager::PlaySound(SoundIndex index, float volume, PitchLevel pitchLevel, float delay,
                                              float strength) {
    if (!IsSoundOn) return {};
    if (delay > 0) return StartRoutine(DelayPlaySound(index, volume, pitchLevel, delay, strength));
    PlayNow(index, volume, pitchLevel, strength);
    return {};
}

// Goes through the free function, which drops the None of a pop that comes too close. The
// namespace is needed, because the members of the same name would hide it. The scale moves on even
// while sound is switched off.
void SoundManager::PlayPop(float strength) { Sound::PlaySound(pops_.Next(Engine::Clock::Time()), 0, strength); }

Engine::Routine SoundManager::DelayPlaySound(SoundIndex index, float volume, PitchLevel pitchLevel, float delay, float strength) {
    co_await Engine::Seconds(delay);
    PlayNow(index, volume, pitchLevel, strength);
}

void SoundManager::PlayNow(SoundIndex index, float volume, PitchLevel pitchLevel, float strength) {
    // The mute is asked first, because CanRepeat records the play as it answers, and a muted sound
    // must not block a later one.
    if (isSoundMuted_ || !repeats_.CanRepeat(static_cast<int>(index), pitchLevel)) return;
    Engine::SoundRef clip = soundClips_.Load(static_cast<int>(index));
    if (!clip) return;
    effects_.SetRate(RateOf(pitchLevel));
    effects_.SetVolume(Clamped(volume));
    // Longer clips count as melodies and keep strength and pitch. For a short one, strength 0.6
    // comes out between 0.42 and 0.6, and the rate between 0.988 and 1.012.
    if (clip->Seconds() > Moment) return effects_.PlayOnce(clip, strength);
    effects_.PlayOnce(clip, strength * Engine::RandomFloat(Softest, 1), 1 + Engine::RandomFloat(-Detuning, Detuning));
}

void SoundManager::PlayMusic(MusicIndex index, PitchLevel pitchLevel) { PlayMusic(index, MusicVolume, pitchLevel); }

void SoundManager::PlayMusic(MusicIndex index, float volume, PitchLevel pitchLevel) {
    if (!IsMusicOn) return;
    // When the clip can't be loaded, the player isn't told, and what it plays goes on.
    if (auto clip = musicClips_.Load(static_cast<int>(index))) music_.Play({clip, Clamped(volume), RateOf(pitchLevel)});
}

void SoundManager::MuteSound(bool muted) {
    isSoundMuted_ = muted;
    effects_.SetMuted(muted);
}

void SoundManager::SetMute(bool muted) {
    MuteSound(muted);
    MuteMusic(muted);
}

// Zero or less becomes 0.01 seconds.
void SoundManager::SetMusicFadeTime(float seconds) { music_.SetFadeTime(std::max(seconds, ShortestFade)); }

void PlaySound(SoundIndex sound, float delay, float strength) {
    auto* sounds = SoundManager::Instance();
    if (sounds && sound != SoundIndex::None) sounds->PlaySound(sound, PitchLevel::Level5, delay, strength);
}

void SoundDefine::PlayBallBounceIndex(float strength) {
    if (auto* sounds = SoundManager::Instance()) PlaySound(sounds->drops_.Next(Engine::Clock::Time()), 0, strength);
}

}  // namespace Sound
