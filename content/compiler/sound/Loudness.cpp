/*
 * Measures how loud samples sound and scales them to a common level. Each channel runs through its
 * own pair of filters, and the filtered power is gathered in blocks of a tenth of a second, which
 * yield the average and the loudest moment. The peak comes from the unfiltered samples, because it
 * has to keep them below the ceiling.
 */
#include "content/compiler/sound/Loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Content {
namespace {

constexpr float EffectLoudness = -16, MusicLoudness = -23;  // decibels; even the softest pop stands in front
constexpr float Ceiling = -3;                               // leaves room for several sounds at once

float ToDecibels(double power) { return power > 1e-12 ? static_cast<float>(10 * std::log10(power)) : -120; }

// How the ear and the head around it weigh tones: highs count more, the lowest less.
class Ear {
public:
    // Both filters are computed for this rate. The first leaves the lowest tones as they are and
    // lifts the highest by the factor v, about 4 dB; the second takes away what lies well below 38
    // Hz.
    explicit Ear(double rate) {
        double k = std::tan(std::numbers::pi * 1681.97 / rate);
        double v = 1.58486, b = 1.25872, q = 0.70718;
        double a = 1 + k / q + k * k;
        head_ = {(v + b * k / q + k * k) / a, 2 * (k * k - v) / a, (v - b * k / q + k * k) / a, 2 * (k * k - 1) / a,
                 (1 - k / q + k * k) / a};
        k = std::tan(std::numbers::pi * 38.1355 / rate);
        q = 0.50033;
        a = 1 + k / q + k * k;
        low_ = {1, -2, 1, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a};
    }
    // The filters remember earlier samples, so each channel needs its own Ear and must be fed in
    // order.
    double Power(double sample) {
        double heard = low_.Run(head_.Run(sample));
        return heard * heard;
    }

private:
    struct Stage {
        double b0, b1, b2, a1, a2;
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        double Run(double x) {
            double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = x1, x1 = x, y2 = y1, y1 = y;
            return y;
        }
    };
    Stage head_{}, low_{};
};

// The weighed power of each tenth of a second.
std::vector<double> Powers(const Samples& samples) {
    Ear left(samples.rate), right(samples.rate);
    auto block = static_cast<std::size_t>(samples.rate / 10);
    // One block more for the remainder: 10000 samples at a rate of 44100 make blocks of 4410 and
    // need 3.
    std::vector<double> powers(samples.left.size() / block + 1);
    for (std::size_t i = 0; i < samples.left.size(); ++i) {
        powers[i / block] += (left.Power(samples.left[i]) + right.Power(samples.right[i])) / static_cast<double>(block);
    }
    return powers;
}

}  // namespace

Loudness Loudness::Of(const Samples& samples) {
    std::vector<double> powers = Powers(samples);
    double loudest = 0;
    for (std::size_t i = 0; i < powers.size(); ++i) loudest = std::max(loudest, (powers[i] + (i > 0 ? powers[i - 1] : 0)) / 2);

    double sum = 0;
    int count = 0;
    for (double power : powers) {
        // Leaves out blocks more than 30 dB below the loudest moment, so that pauses do not make
        // the whole seem quieter.
        if (power < loudest / 1000) continue;
        sum += power;
        ++count;
    }
    float peak = 0;
    for (const auto* channel : {&samples.left, &samples.right}) {
        for (float sample : *channel) peak = std::max(peak, std::abs(sample));
    }
    return {ToDecibels(count > 0 ? sum / count : 0), ToDecibels(loudest), ToDecibels(static_cast<double>(peak) * peak)};
}

void Level(Samples& samples, float volume, bool isMusic) {
    Loudness now = Loudness::Of(samples);
    float gain = (isMusic ? MusicLoudness - now.whole : EffectLoudness - now.loudestMoment) + volume;
    // With volume 0, an effect at -30 asks for 14 dB; if its peak is at -10 it gets only 7, a
    // factor of about 2.24.
    gain = std::min(gain, Ceiling - now.peak);
    float factor = std::pow(10.0f, gain / 20);
    for (auto* channel : {&samples.left, &samples.right}) {
        for (float& sample : *channel) sample *= factor;
    }
}

}  // namespace Content
