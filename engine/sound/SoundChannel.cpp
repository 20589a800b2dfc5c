#include "engine/sound/SoundChannel.h"

#include <AL/al.h>

#include <algorithm>

#include "engine/sound/SoundDevice.h"

namespace Engine {
namespace {

constexpr std::size_t MostVoices = 64;  // more at once are noise; the oldest gives way

bool Sounds(unsigned source) {
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

}  // namespace

Sound::~Sound() {
    if (buffer_) alDeleteBuffers(1, &buffer_);
}

unsigned Sound::Buffer() {
    if (buffer_) return buffer_;
    alGenBuffers(1, &buffer_);
    alBufferData(buffer_, file_.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, file_.samples.data(),
                 static_cast<ALsizei>(file_.samples.size_bytes()), file_.rate);
    return buffer_;
}

SoundChannel::SoundChannel() {
    SoundDevice::Open();
    clip_ = MakeVoice();
}

SoundChannel::~SoundChannel() {
    voices_.push_back(clip_);
    for (Voice& voice : voices_) alDeleteSources(1, &voice.source);
}

SoundChannel::Voice SoundChannel::MakeVoice() const {
    Voice voice;
    alGenSources(1, &voice.source);
    alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);  // always in the middle
    Tune(voice);
    return voice;
}

void SoundChannel::Tune(const Voice& voice) const {
    alSourcef(voice.source, AL_GAIN, isMuted_ ? 0 : volume_);
    alSourcef(voice.source, AL_PITCH, rate_);
}

void SoundChannel::TuneAll() {
    Tune(clip_);
    for (const Voice& voice : voices_) Tune(voice);
}

SoundChannel::Voice& SoundChannel::FreeVoice() {
    auto free = std::ranges::find_if(voices_, [](const Voice& voice) { return !Sounds(voice.source); });
    if (free == voices_.end() && voices_.size() < MostVoices) return voices_.emplace_back(MakeVoice());
    if (free == voices_.end()) free = voices_.begin();
    std::rotate(free, free + 1, voices_.end());
    return voices_.back();
}

void SoundChannel::PlayOnce(const SoundRef& sound) {
    if (!sound) return;
    Voice& voice = FreeVoice();
    alSourceStop(voice.source);
    alSourcei(voice.source, AL_BUFFER, static_cast<ALint>(sound->Buffer()));
    voice.sound = sound;
    alSourcePlay(voice.source);
}

void SoundChannel::SetClip(SoundRef sound) {
    alSourceStop(clip_.source);
    alSourcei(clip_.source, AL_BUFFER, sound ? static_cast<ALint>(sound->Buffer()) : 0);
    clip_.sound = std::move(sound);
}

void SoundChannel::Play() { alSourcePlay(clip_.source); }

void SoundChannel::Pause() { alSourcePause(clip_.source); }

void SoundChannel::Stop() {
    alSourceStop(clip_.source);
    for (Voice& voice : voices_) alSourceStop(voice.source);
}

bool SoundChannel::IsSounding() const {
    return Sounds(clip_.source) || std::ranges::any_of(voices_, [](const Voice& voice) { return Sounds(voice.source); });
}

void SoundChannel::SetLoop(bool loops) { alSourcei(clip_.source, AL_LOOPING, loops ? AL_TRUE : AL_FALSE); }

void SoundChannel::SetVolume(float volume) {
    volume_ = volume;
    TuneAll();
}

void SoundChannel::SetRate(float rate) {
    rate_ = rate;
    TuneAll();
}

void SoundChannel::SetMuted(bool muted) {
    isMuted_ = muted;
    TuneAll();
}

}  // namespace Engine
