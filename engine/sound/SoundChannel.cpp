/*
 * Plays sounds through OpenAL sources. A Voice pairs a source with its sound and a shared hold on
 * that sound's device buffer; PlayOnce picks one, fills it with Take, tunes it and starts it,
 * while clip_ is a voice apart that is not picked for short sounds. Sources and buffers belong to
 * one device, so when that changes LeaveDevice gives them up and ReturnToDevice rebuilds the clip
 * from the channel's own fields.
 */
#include "engine/sound/SoundChannel.h"

#include <AL/al.h>

#include <algorithm>

#include "engine/resource/LetGo.h"
#include "engine/sound/SoundDevice.h"

namespace Engine {
namespace {

constexpr std::size_t MostVoices = 64;  // more at once are noise; the oldest gives way

// A paused source does not count. Should the query fail, the state stays stopped.
bool Sounds(unsigned source) {
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

}  // namespace

struct Sound::Buffer {
    explicit Buffer(const SoundFile& file) {
        alGenBuffers(1, &name);
        alBufferData(name, file.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, file.samples.data(),
                     static_cast<ALsizei>(file.samples.size_bytes()), file.rate);
    }
    ~Buffer() { alDeleteBuffers(1, &name); }
    Buffer(const Buffer&) = delete;
    Buffer& operator=(const Buffer&) = delete;

    ALuint name = 0;
};

std::shared_ptr<Sound::Buffer> Sound::GetBuffer() {
    std::shared_ptr<Buffer> buffer = buffer_.lock();
    if (buffer) return buffer;
    // buffer_ is weak, so the local must hold the new buffer. The samples are let go only once the
    // device has its copy.
    buffer_ = buffer = std::make_shared<Buffer>(file_);
    LetGo(std::as_bytes(file_.samples), file_.owner);
    return buffer;
}

void SoundChannel::Voice::Take(SoundRef next) {
    // Fetched while the old buffer is still held, so taking the same sound again uploads nothing.
    // The stop comes next because a playing source accepts no other buffer.
    auto nextBuffer = next ? next->GetBuffer() : nullptr;
    alSourceStop(source);
    alSourcei(source, AL_BUFFER, nextBuffer ? static_cast<ALint>(nextBuffer->name) : 0);
    buffer = std::move(nextBuffer);  // only now the device lets go of the old one
    sound = std::move(next);
}

SoundChannel::SoundChannel() {
    SoundDevice::Open();
    clip_ = MakeVoice();
    SoundDevice::OnLeave.Add({this, &SoundChannel::LeaveDevice});
    SoundDevice::OnReturn.Add({this, &SoundChannel::ReturnToDevice});
}

SoundChannel::~SoundChannel() {
    SoundDevice::OnLeave.Remove({this, &SoundChannel::LeaveDevice});
    SoundDevice::OnReturn.Remove({this, &SoundChannel::ReturnToDevice});
    LeaveDevice();
}

// Only the clip is kept: short sounds are over before anybody misses them.
void SoundChannel::LeaveDevice() {
    SoundRef clip = clip_.sound;
    // The clip joins the others so that one loop frees everything; afterwards clip_ keeps just the
    // sound, with no source.
    voices_.push_back(std::exchange(clip_, {}));
    for (Voice& voice : voices_) {
        voice.Take(nullptr);
        alDeleteSources(1, &voice.source);
    }
    voices_.clear();
    clip_.sound = std::move(clip);
}

void SoundChannel::ReturnToDevice() {
    SoundRef clip = std::exchange(clip_, MakeVoice()).sound;
    clip_.Take(std::move(clip));
    SetLoop(loops_);
    // A clip without loop may have ended long ago with isPlaying_ still true, so it is not started
    // again.
    if (loops_ && isPlaying_) Play();
}

SoundChannel::Voice SoundChannel::MakeVoice() const {
    Voice voice;
    alGenSources(1, &voice.source);
    alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);  // always in the middle
    Tune(voice);
    return voice;
}

void SoundChannel::Tune(const Voice& voice) const {
    // Mute leaves volume_ alone, so unmuting brings it back. Channel 0.5 times voice 0.5 gives a
    // gain of 0.25.
    alSourcef(voice.source, AL_GAIN, isMuted_ ? 0 : volume_ * voice.volume);
    alSourcef(voice.source, AL_PITCH, rate_ * voice.rate);
}

void SoundChannel::TuneAll() {
    Tune(clip_);
    for (const Voice& voice : voices_) Tune(voice);
}

SoundChannel::Voice& SoundChannel::FreeVoice() {
    auto free = std::ranges::find_if(voices_, [](const Voice& voice) { return !Sounds(voice.source); });
    if (free == voices_.end() && voices_.size() < MostVoices) return voices_.emplace_back(MakeVoice());
    if (free == voices_.end()) free = voices_.begin();
    // The chosen voice moves to the back, which keeps the one started longest ago in front: A, B,
    // C with B silent becomes A, C, B.
    std::rotate(free, free + 1, voices_.end());
    return voices_.back();
}

void SoundChannel::PlayOnce(const SoundRef& sound, float volume, float rate) {
    if (!sound) return;
    Voice& voice = FreeVoice();
    voice.Take(sound);
    voice.volume = volume;
    voice.rate = rate;
    Tune(voice);
    alSourcePlay(voice.source);
    // Finished voices drop their sounds here, which frees the buffers that no other voice holds.
    // Until the next call they keep them.
    for (Voice& other : voices_) {
        if (other.sound && !Sounds(other.source)) other.Take(nullptr);
    }
}

// The device glides to silence; a stop would click.
void SoundChannel::Hush(const SoundRef& sound) {
    // The voice stays busy at volume 0 until its sound runs out, and later changes of the
    // channel's volume leave it at 0.
    for (Voice& voice : voices_) {
        if (voice.sound != sound) continue;
        voice.volume = 0;
        Tune(voice);
    }
}

void SoundChannel::SetClip(SoundRef sound) {
    isPlaying_ = false;
    clip_.Take(std::move(sound));
}

void SoundChannel::Play() {
    isPlaying_ = true;
    alSourcePlay(clip_.source);
}

void SoundChannel::Pause() {
    isPlaying_ = false;
    alSourcePause(clip_.source);
}

void SoundChannel::Stop() {
    isPlaying_ = false;
    alSourceStop(clip_.source);
    for (Voice& voice : voices_) alSourceStop(voice.source);
}

bool SoundChannel::IsSounding() const {
    return Sounds(clip_.source) || std::ranges::any_of(voices_, [](const Voice& voice) { return Sounds(voice.source); });
}

void SoundChannel::SetLoop(bool loops) {
    loops_ = loops;
    alSourcei(clip_.source, AL_LOOPING, loops ? AL_TRUE : AL_FALSE);
}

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
