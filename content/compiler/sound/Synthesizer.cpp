/*
 * Renders a score by adding up voices, each an oscillator, noise or plucked string that runs
 * through filters and an envelope. Every note adds its voices to three mixes: one heard directly,
 * one sent to the echo and one sent to the room. The echo is worked out before the room because it
 * feeds the room as well, and both add their answer to the direct mix. At the end a loop has its
 * tail folded back into its beginning, while other sounds are trimmed and faded out. Random
 * numbers come from fixed seeds, so the same score and rate give the same samples.
 */
#include "content/compiler/sound/Synthesizer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <memory>
#include <numbers>

namespace Content {
namespace {

using Source = SoundLayer::Source;

constexpr float Pi = std::numbers::pi_v<float>;
// About 70 decibels below full level. It ends voices as well as the finished sound.
constexpr float Silence = 0.0003f;
constexpr float LongestNote = 12;  // seconds
// Exponentials, sines and tangents are too dear for every sample. At 32000 Hz this looks every
// half millisecond.
constexpr int Stride = 16;         // samples between two looks at pitch and filter

// The factor per sample that lets a sound fade by 60 decibels within the time.
float FadeFactor(float seconds, int rate) { return seconds > 0 ? std::exp(-6.908f / (seconds * static_cast<float>(rate))) : 1; }
// 20 gives a factor of 10, 0 gives 1 and -6 about 0.5.
float Decibels(float db) { return std::pow(10.0f, db / 20); }

class Noise {
public:
    // The 1 keeps seed 0 from starting in state 0, which the shifts in Next() would never leave.
    explicit Noise(std::uint32_t seed) : state_(seed * 2654435761u + 1) {}
    float Next() {  // -1 to 1
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return static_cast<float>(state_) / 2147483648.0f - 1;
    }

private:
    std::uint32_t state_;
};

// Keeps what lies below, around or above a frequency. Stays calm when that moves.
class Filter {
public:
    // Only the factors change here, not the two stored values, so a new frequency in the middle of
    // a note does not restart the filter. The upper limit stays below half the rate, where the
    // tangent runs to infinity. Resonance 0 gives a damping k_ of 2, resonance 1 gives 0.04, just
    // short of ringing on by itself.
    void Set(float frequency, float resonance, int rate) {
        g_ = std::tan(Pi * std::clamp(frequency / static_cast<float>(rate), 0.0002f, 0.48f));
        k_ = 2 - 1.96f * std::clamp(resonance, 0.0f, 1.0f);
        a_ = 1 / (1 + g_ * (g_ + k_));
    }
    struct Bands {
        float low, band, high;
    };
    // Solves both integrators for this sample at once, which a_ makes possible without a delay in
    // the feedback. The three bands add up to the input again.
    Bands Run(float in) {
        float v3 = in - second_;
        float v1 = a_ * first_ + a_ * g_ * v3;
        float v2 = second_ + g_ * v1;
        first_ = 2 * v1 - first_;
        second_ = 2 * v2 - second_;
        return {v2, k_ * v1, in - k_ * v1 - v2};
    }

private:
    float g_ = 0, k_ = 1, a_ = 1;
    float first_ = 0, second_ = 0;
};

// Rounds off the steps of saw and square waves, which would ring false otherwise.
float StepCorrection(float phase, float advance) {
    // The correction runs from -1 at the step to 0 one sample later, and in the last sample before
    // the step from 0 up to 1. A saw, which falls from 1 to -1 there, thus passes through 0. The
    // two zones must not overlap, so advance has to stay below 0.5.
    if (phase < advance) {
        float t = phase / advance;
        return t + t - t * t - 1;
    }
    if (phase > 1 - advance) {
        float t = (phase - 1) / advance;
        return t * t + t + t + 1;
    }
    return 0;
}

float Wave(Source source, float phase, float advance) {
    switch (source) {
        case Source::Triangle: return 1 - 4 * std::abs(phase - 0.5f);
        case Source::Saw: return 2 * phase - 1 - StepCorrection(phase, advance);
        case Source::Square: {
            // A square has a second step half a period later. Shifting the phase brings that step
            // to 0, where StepCorrection expects it: at phase 0.5 the sum is -1 + 0 + 1 = 0.
            float other = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
            return (phase < 0.5f ? 1.0f : -1.0f) + StepCorrection(phase, advance) - StepCorrection(other, advance);
        }
        default: return std::sin(2 * Pi * phase);
    }
}

// A plucked string: a burst of noise runs around in a loop and loses its edges.
class String {
public:
    String(float frequency, const SoundLayer& layer, int rate, Noise& noise) {
        // The averaging in Next() delays by half a sample, which is taken off here. At 44100 Hz a
        // tone of 440 Hz needs 99.73 samples: 99 lie in the loop, and the remaining 0.73 come from
        // the all-pass that tuning_ sets, here about 0.16. Without it high notes would be audibly
        // out of tune.
        float period = static_cast<float>(rate) / frequency - 0.5f;
        loop_.resize(static_cast<std::size_t>(std::max(2.0f, std::floor(period))));
        float rest = period - static_cast<float>(loop_.size());
        tuning_ = (1 - rest) / (1 + rest);
        // Applied once per round, and there are frequency * decay rounds in the decay time, which
        // makes 60 decibels. For 440 Hz and one second it is about 0.984.
        fade_ = std::pow(0.001f, 1 / (frequency * std::max(layer.decay, 0.05f)));
        Filter softness;
        softness.Set(frequency * (layer.bright > 0 ? layer.bright : 8), 0, rate);
        // The first round only settles the filter; the second overwrites its samples with the ones
        // that are kept.
        for (int warmUp = 0; warmUp < 2; ++warmUp) {
            for (float& sample : loop_) sample = softness.Run(noise.Next()).low;
        }
        // The averaging does not wear down a constant offset, which would go round as long as the
        // tone itself, so it is taken out beforehand.
        float middle = 0;
        for (float sample : loop_) middle += sample / static_cast<float>(loop_.size());
        for (float& sample : loop_) sample -= middle;
    }
    float Next() {
        float out = loop_[at_];
        float soft = 0.5f * (out + before_);
        before_ = out;
        float tuned = tuning_ * soft + tunedIn_ - tuning_ * tunedOut_;
        tunedIn_ = soft;
        tunedOut_ = tuned;
        // Written back to the place just read, so it is heard again one round later, a little
        // softer and duller.
        loop_[at_] = tuned * fade_;
        at_ = (at_ + 1) % loop_.size();
        return out * 2;
    }

private:
    std::vector<float> loop_;
    std::size_t at_ = 0;
    float fade_, tuning_, before_ = 0, tunedIn_ = 0, tunedOut_ = 0;
};

// Loudness over the life of a note. Without a sustained part it rings out, however short the note is.
class Envelope {
public:
    Envelope(const SoundLayer& layer, float length, int rate)
        : rise_(1 / std::max(1.0f, layer.attack * static_cast<float>(rate))),
          decay_(FadeFactor(layer.decay, rate)),
          sustain_(layer.decay > 0 ? layer.sustain : 1),
          release_(FadeFactor(layer.release > 0 ? layer.release : 0.08f, rate)) {
        bool ringsOut = sustain_ <= 0 && layer.release <= 0;
        // Stays at -1 for a sound that rings out, which means that no release ever comes.
        // Otherwise the release waits for the attack time, even if the note is shorter.
        if (!ringsOut) releaseAt_ = static_cast<int>(std::max(length, layer.attack) * static_cast<float>(rate));
    }
    float Next() {
        if (releaseAt_ >= 0 && time_ >= releaseAt_) {
            value_ *= release_;
        } else if (risen_ < 1) {
            risen_ = std::min(1.0f, risen_ + rise_);
            // A curve that is flat at both ends, so that neither start nor peak has a corner: a
            // quarter of the way gives 0.16, half gives 0.5.
            value_ = risen_ * risen_ * (3 - 2 * risen_);
        } else {
            // The distance to the sustained level shrinks by the same factor with each sample.
            value_ = sustain_ + (value_ - sustain_) * decay_;
        }
        ++time_;
        return value_;
    }
    // The value is also 0 before the first sample, so without the look at risen_ a voice would be
    // over before it began.
    bool IsOver() const { return risen_ >= 1 && value_ < Silence; }

private:
    float rise_, decay_, sustain_, release_;
    float value_ = 0, risen_ = 0;
    int releaseAt_ = -1, time_ = 0;
};

// One voice of one layer of a note, from its first to its last audible sample.
class Voice {
public:
    // Keeps a reference to the layer, which must outlive the voice. The members are set up in the
    // order of their declaration, so noise_ has to stand before phase_, which draws from it.
    // Several voices start at random phases, as they would otherwise begin as one loud wave.
    Voice(const SoundLayer& layer, float frequency, float cents, float length, int rate, std::uint32_t seed)
        : layer_(layer),
          rate_(rate),
          frequency_(frequency * layer.ratio * std::exp2((layer.detune + cents) / 1200)),
          noise_(seed),
          envelope_(layer, length, rate),
          phase_(layer.voices > 1 ? 0.5f + 0.5f * noise_.Next() : 0) {
        if (layer.low > 0) below_.Set(layer.low, 0, rate);
        if (layer.source == Source::Pluck) string_ = std::make_unique<String>(frequency_, layer, rate, noise_);
    }

    bool IsOver() const { return envelope_.IsOver(); }

    float Next() {
        // True for the very first sample too, so pitch and filters are set before Raw() needs
        // them.
        if (time_ % Stride == 0) Look();
        ++time_;
        float sample = Raw();
        if (filters_) sample = tone_.Run(sample).low;
        if (layer_.low > 0) sample = below_.Run(sample).high;
        return sample * envelope_.Next() * layer_.level;
    }

private:
    // Pitch and tone as they are now.
    void Look() {
        float seconds = static_cast<float>(time_) / static_cast<float>(rate_);
        // After glideTime less than one per cent of the glide is left: 12 semitones have shrunk to
        // 0.08.
        float semitones = layer_.glide * std::exp(-5 * seconds / std::max(layer_.glideTime, 0.001f));
        // Vibrato is given in cents and swells over the first quarter of a second.
        float swing = std::min(1.0f, seconds * 4) * layer_.vibrato / 100 * std::sin(2 * Pi * layer_.vibratoRate * seconds);
        float frequency = frequency_ * std::exp2((semitones + swing) / 12);
        // The limit keeps the zones of StepCorrection apart and lets a single subtraction in Raw()
        // bring the phase back below 1.
        advance_ = std::min(frequency / static_cast<float>(rate_), 0.45f);
        if (layer_.source == Source::Wind) wind_.Set(frequency, 0.7f + 0.3f * layer_.resonance, rate_);

        float cutoff = layer_.cutoff > 0 ? layer_.cutoff : 1e6f;
        if (layer_.bright > 0 && layer_.source != Source::Pluck) cutoff = std::min(cutoff, frequency * layer_.bright);
        // Decided before the sweep, so a sweep without cutoff or bright does not switch the filter
        // on. 1e6 stands for no filter.
        filters_ = cutoff < 1e6f;
        cutoff *= std::exp2(layer_.sweep * std::exp(-5 * seconds / std::max(layer_.sweepTime, 0.001f)));
        // Wind has already spent its resonance on its own band filter.
        if (filters_) tone_.Set(cutoff, layer_.source == Source::Wind ? 0 : layer_.resonance, rate_);
    }

    float Raw() {
        switch (layer_.source) {
            case Source::Noise: return noise_.Next();
            case Source::Wind: return wind_.Run(noise_.Next()).band * 3;
            // The string took its pitch when it was made, so glide and vibrato do not reach it.
            case Source::Pluck: return string_->Next();
            default: break;
        }
        float sample = Wave(layer_.source, phase_, advance_);
        phase_ += advance_;
        if (phase_ >= 1) phase_ -= 1;
        return sample;
    }

    const SoundLayer& layer_;
    int rate_;
    float frequency_;
    Noise noise_;
    Envelope envelope_;
    std::unique_ptr<String> string_;
    Filter tone_, below_, wind_;
    bool filters_ = false;
    float phase_, advance_ = 0;
    int time_ = 0;
};

struct Mix {
    std::vector<float> left, right;
    // Adds to what is there, so notes may overlap and come in any order. Both channels grow
    // together and ahead of need, which leaves silence at the end. A mix that nothing was sent to
    // stays empty, and AddEcho and AddRoom rely on that.
    void Add(std::size_t at, float l, float r) {
        if (at >= left.size()) {
            left.resize(at + 4096);
            right.resize(at + 4096);
        }
        left[at] += l;
        right[at] += r;
    }
};

// Sends that the room and the echo answer, beside what is heard at once.
struct Desk {
    Mix direct, room, echo;
};

void PlayNote(Desk& desk, const Note& note, int rate, std::uint32_t seed) {
    const Instrument& instrument = *note.instrument;
    for (const SoundLayer& layer : instrument.layers) {
        auto begin = static_cast<std::size_t>((note.start + layer.delay) * static_cast<float>(rate));
        for (int i = 0; i < layer.voices; ++i) {
            // From -1 to 1 across the voices: three of them get -1, 0 and 1. It sets both detuning
            // and place. A single voice stays in the middle, where the formula would divide by
            // zero.
            float side = layer.voices > 1 ? 2 * static_cast<float>(i) / static_cast<float>(layer.voices - 1) - 1 : 0;
            Voice voice(layer, note.frequency, side * layer.spread, note.length, rate, ++seed * 7919u);
            float pan = std::clamp(instrument.pan + 0.7f * side, -1.0f, 1.0f);
            // Voices that are out of step add up in power, not in height, hence the root: each of
            // four plays at half level.
            float level = note.strength * Decibels(instrument.volume) / std::sqrt(static_cast<float>(layer.voices));
            // The squares of both sides add up to the square of the level, so a sound keeps its
            // loudness wherever it is placed. In the middle each side gets 0.71.
            float left = level * std::cos((pan + 1) * Pi / 4), right = level * std::sin((pan + 1) * Pi / 4);
            // A bound for voices that fade very slowly or not at all.
            auto longest = static_cast<std::size_t>((LongestNote + note.length) * static_cast<float>(rate));
            for (std::size_t t = 0; t < longest && !voice.IsOver(); ++t) {
                float sample = voice.Next();
                desk.direct.Add(begin + t, sample * left, sample * right);
                if (instrument.reverb > 0)
                    desk.room.Add(begin + t, sample * left * instrument.reverb, sample * right * instrument.reverb);
                if (instrument.echo > 0)
                    desk.echo.Add(begin + t, sample * left * instrument.echo, sample * right * instrument.echo);
            }
        }
    }
}

// Smears a sound over a few milliseconds without colouring it.
class Smear {
public:
    Smear(float seconds, int rate) : delay_(static_cast<std::size_t>(seconds * static_cast<float>(rate))) {}
    float Run(float in) {
        // Each place is read one full delay after it was written. The delay must be at least one
        // sample long, as its size is the divisor.
        float& place = delay_[at_++ % delay_.size()];
        float out = place - 0.65f * in;
        place = in + 0.65f * out;
        return out;
    }

private:
    std::vector<float> delay_;
    std::size_t at_ = 0;
};

// Eight delays that feed each other: a room without a shape.
class Room {
public:
    Room(float seconds, int rate) {
        // The right side has slightly longer delays, so the two sides differ and the room sounds
        // wide.
        for (float length : {0.0047f, 0.0083f, 0.0127f, 0.0179f})
            smears_.push_back({Smear(length, rate), Smear(length * 1.07f, rate)});
        constexpr std::array<float, Lines> Lengths = {0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0617f, 0.0683f, 0.0797f};
        for (std::size_t i = 0; i < Lines; ++i) {
            delays_[i].resize(static_cast<std::size_t>(Lengths[i] * static_cast<float>(rate)));
            // Longer lines lose more per pass, so all fall by 60 decibels in the same time. At 1.6
            // seconds the longest line keeps 0.71 per pass.
            fade_[i] = std::pow(0.001f, Lengths[i] / seconds);
        }
        damping_ = std::exp(-2 * Pi * 5200 / static_cast<float>(rate));
    }

    std::pair<float, float> Run(float left, float right) {
        for (auto& [smearLeft, smearRight] : smears_) {
            left = smearLeft.Run(left);
            right = smearRight.Run(right);
        }
        std::array<float, Lines> out;
        float sum = 0;
        for (std::size_t i = 0; i < Lines; ++i) {
            float wet = delays_[i][at_ % delays_[i].size()] * fade_[i];
            // A low-pass at 5200 Hz within the feedback, so high tones die away sooner.
            soft_[i] = wet + damping_ * (soft_[i] - wet);
            out[i] = soft_[i];
            sum += out[i];
        }
        for (std::size_t i = 0; i < Lines; ++i) {
            // This mixing spreads the energy without changing it: a lone 1 in the first line
            // returns as 0.75 there and -0.25 in the seven others, whose squares add up to 1. Only
            // fade_ and damping_ take energy out. The sum must be complete before the first line
            // is written.
            delays_[i][at_ % delays_[i].size()] = (i % 2 == 0 ? left : right) + out[i] - 2 * sum / Lines;
        }
        ++at_;
        return {Level * (out[0] + out[2] - out[4] + out[6]), Level * (out[1] + out[3] - out[5] + out[7])};
    }

private:
    static constexpr std::size_t Lines = 8;
    static constexpr float Level = 0.45f;  // a send of 1 comes back about as loud as it went in
    std::vector<std::pair<Smear, Smear>> smears_;
    std::array<std::vector<float>, Lines> delays_;
    std::array<float, Lines> fade_{}, soft_{};
    float damping_;
    std::size_t at_ = 0;
};

// Echoes jump from one side to the other and grow dull.
void AddEcho(Desk& desk, float seconds, int rate) {
    Mix& echo = desk.echo;
    auto delay = static_cast<std::size_t>(seconds * static_cast<float>(rate));
    // A delay of 0 would feed each sample into itself.
    if (echo.left.empty() || delay == 0) return;
    // Each repeat has at most 0.45 of the one before, so after eight little is left.
    std::size_t tail = delay * 8;
    echo.left.resize(echo.left.size() + tail);
    echo.right.resize(echo.right.size() + tail);
    Filter dullLeft, dullRight;
    dullLeft.Set(2600, 0, rate);
    dullRight.Set(2600, 0, rate);
    // Has to run forwards: the mix is both input and feedback, and each sample reads a place that
    // has already received its own repeats.
    for (std::size_t t = delay; t < echo.left.size(); ++t) {
        float left = dullLeft.Run(echo.right[t - delay]).low, right = dullRight.Run(echo.left[t - delay]).low;
        echo.left[t] += 0.45f * left;
        echo.right[t] += 0.45f * right;
        desk.direct.Add(t, left, right);
        desk.room.Add(t, left * 0.3f, right * 0.3f);
    }
}

void AddRoom(Desk& desk, float seconds, int rate) {
    if (desk.room.left.empty()) return;
    Room room(seconds, rate);
    // The room runs on with silent input for as long as its reverb lasts.
    std::size_t length = desk.room.left.size() + static_cast<std::size_t>(seconds * static_cast<float>(rate));
    for (std::size_t t = 0; t < length; ++t) {
        bool isPlaying = t < desk.room.left.size();
        auto [left, right] = room.Run(isPlaying ? desk.room.left[t] : 0, isPlaying ? desk.room.right[t] : 0);
        desk.direct.Add(t, left, right);
    }
}

// What still sounds behind the end of a loop sounds into its beginning, so that the seam cannot be heard.
void CloseLoop(std::vector<float>& channel, std::size_t length) {
    // Needs a length above 0 and a channel at least that long. With a length of 100, sample 250 is
    // added to sample 50, so tails longer than the loop wrap several times.
    for (std::size_t t = length; t < channel.size(); ++t) channel[t % length] += channel[t];
    channel.resize(length);
}

void CutSilence(Samples& samples) {
    std::size_t end = samples.left.size();
    while (end > 1 && std::abs(samples.left[end - 1]) < Silence && std::abs(samples.right[end - 1]) < Silence) --end;
    samples.left.resize(end);
    samples.right.resize(end);
    // The last hundredth of a second, or less if the sound is shorter, goes down to exactly 0, so
    // that the cut does not click.
    std::size_t fade = std::min<std::size_t>(end, static_cast<std::size_t>(samples.rate / 100));
    for (std::size_t i = 0; i < fade; ++i) {
        float level = static_cast<float>(i) / static_cast<float>(fade);
        samples.left[end - 1 - i] *= level;
        samples.right[end - 1 - i] *= level;
    }
}

}  // namespace

Samples Play(const Score& score, int rate) {
    Desk desk;
    std::uint32_t seed = 0;
    // Each voice adds 1 to the seed of its note, so steps of 100 give up to 100 voices per note
    // seeds that no other note uses.
    for (const Note& note : score.notes) PlayNote(desk, note, rate, seed += 100);
    AddEcho(desk, score.echoTime, rate);
    AddRoom(desk, score.room, rate);

    Samples samples{rate, std::move(desk.direct.left), std::move(desk.direct.right)};
    if (score.IsLoop()) {
        auto length = static_cast<std::size_t>(score.length * static_cast<float>(rate));
        // A loop that falls silent early is filled up, as CloseLoop would otherwise fold nothing
        // and return too little.
        samples.left.resize(std::max(samples.left.size(), length));
        samples.right.resize(std::max(samples.right.size(), length));
        CloseLoop(samples.left, length);
        CloseLoop(samples.right, length);
    } else {
        CutSilence(samples);
    }
    return samples;
}

}  // namespace Content
