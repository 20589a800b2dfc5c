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

float Clamped(float volume) { return std::clamp(volume, 0.0f, 1.0f); }

}  // namespace

Engine::SoundRef SoundManager::Clips::Load(int index) {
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
    MusicVolume = value;
    SetMusicVolume(value);
}

Engine::RoutineHandle SoundManager::PlaySound(SoundIndex index, PitchLevel pitchLevel, float delay) {
    return PlaySound(index, SoundVolume, pitchLevel, delay);
}

Engine::RoutineHandle SoundManager::PlaySound(SoundIndex index, float volume, PitchLevel pitchLevel, float delay) {
    if (!IsSoundOn) return {};
    if (delay > 0) return StartRoutine(DelayPlaySound(index, volume, pitchLevel, delay));
    PlayNow(index, volume, pitchLevel);
    return {};
}

void SoundManager::PlayPop() { Sound::PlaySound(pops_.Next(Engine::Clock::Time())); }

Engine::Routine SoundManager::DelayPlaySound(SoundIndex index, float volume, PitchLevel pitchLevel, float delay) {
    co_await Engine::Seconds(delay);
    PlayNow(index, volume, pitchLevel);
}

void SoundManager::PlayNow(SoundIndex index, float volume, PitchLevel pitchLevel) {
    if (isSoundMuted_ || !repeats_.CanRepeat(static_cast<int>(index), pitchLevel)) return;
    Engine::SoundRef clip = soundClips_.Load(static_cast<int>(index));
    if (!clip) return;
    effects_.SetRate(RateOf(pitchLevel));
    effects_.SetVolume(Clamped(volume));
    effects_.PlayOnce(clip);
}

void SoundManager::PlayMusic(MusicIndex index, PitchLevel pitchLevel) { PlayMusic(index, MusicVolume, pitchLevel); }

void SoundManager::PlayMusic(MusicIndex index, float volume, PitchLevel pitchLevel) {
    if (!IsMusicOn) return;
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

void SoundManager::SetMusicFadeTime(float seconds) { music_.SetFadeTime(std::max(seconds, ShortestFade)); }

void PlaySound(SoundIndex sound, float delay) {
    auto* sounds = SoundManager::Instance();
    if (sounds && sound != SoundIndex::None) sounds->PlaySound(sound, PitchLevel::Level5, delay);
}

void SoundDefine::PlayBallBounceIndex() {
    constexpr SoundIndex Drops[] = {SoundIndex::ElementDrop, SoundIndex::ElementDrop2, SoundIndex::ElementDrop3};
    PlaySound(Drops[Engine::RandomInt(0, 150) % 3]);
}

}  // namespace Sound
