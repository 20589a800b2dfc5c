/*
 * Goes through the sounds of the package, writes each as a wave file and prints its length,
 * loudness, peak and seam. If names are given, only those are taken, and each also gets a picture
 * of its notes and, where a music text of that name exists, the level of each instrument.
 * WriteWave uses the stored samples as they are, while the measures and the picture use the
 * separate channels that ToSamples makes. Names that were not found are reported at the end and
 * make the exit code 1.
 */
#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <numbers>
#include <set>
#include <string>

#include "content/compiler/sound/Loudness.h"
#include "engine/files/Files.h"
#include "engine/resource/ByteStream.h"
#include "engine/resource/SoundFile.h"

// Takes sounds out of the package as wave files, with the numbers that tell whether they suit each other.
namespace {

using Engine::SoundFile;

void WriteWave(const std::string& file, const SoundFile& sound) {
    auto size = static_cast<std::uint32_t>(sound.samples.size_bytes());
    Engine::ByteWriter out;
    auto tag = [&](std::string_view text) { out.Put(std::as_bytes(std::span(text))); };
    tag("RIFF");
    // This size leaves out the tag and itself: the whole header has 44 bytes, so 36 of them count
    // besides the samples. 1000 bytes of samples give 1036.
    out.Write<std::uint32_t>(36 + size);
    // The blank belongs to the tag, which must have four letters.
    tag("WAVEfmt ");
    out.Write<std::uint32_t>(16);
    out.Write<std::uint16_t>(1);
    out.Write<std::uint16_t>(static_cast<std::uint16_t>(sound.channels));
    out.Write<std::uint32_t>(static_cast<std::uint32_t>(sound.rate));
    // Bytes for a second, then bytes for one moment of all channels: 32000 in stereo gives 128000
    // and 4.
    out.Write<std::uint32_t>(static_cast<std::uint32_t>(sound.rate * sound.channels * 2));
    out.Write<std::uint16_t>(static_cast<std::uint16_t>(sound.channels * 2));
    out.Write<std::uint16_t>(16);
    tag("data");
    out.Write<std::uint32_t>(size);
    out.Put(std::as_bytes(sound.samples));
    std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(out.Bytes().data()), std::ssize(out.Bytes()));
}

Content::Samples ToSamples(const SoundFile& sound) {
    Content::Samples samples{sound.rate, {}, {}};
    // Samples lie in pairs of left and right, so this expects stereo; a single one left over at
    // the end is dropped. Dividing by 32768 brings 16384 to 0.5 and the lowest value to exactly
    // -1.
    for (std::size_t i = 0; i + 1 < sound.samples.size(); i += 2) {
        samples.left.push_back(static_cast<float>(sound.samples[i]) / 32768);
        samples.right.push_back(static_cast<float>(sound.samples[i + 1]) / 32768);
    }
    return samples;
}

// How far the wave jumps from the last sample to the first, against its largest jump inside: above 1 is a click.
float SeamJump(const std::vector<float>& channel) {
    // Starts just above zero so that a silent channel does not divide by zero. The channel must
    // not be empty, since its first and last samples are read.
    float largest = 1e-6f;
    for (std::size_t i = 1; i < channel.size(); ++i) largest = std::max(largest, std::abs(channel[i] - channel[i - 1]));
    return std::abs(channel.front() - channel.back()) / largest;
}

// How strongly a tone rings that turns so far with each sample.
double Ringing(const std::vector<float>& samples, double turn) {
    // Goertzel's method: a recursion over the last two values gathers the strength of one
    // frequency, without a whole Fourier transform. Rounding can push the final sum slightly below
    // zero, hence the lower bound before the root.
    double twice = 2 * std::cos(turn), last = 0, before = 0;
    for (float sample : samples) {
        double now = sample + twice * last - before;
        before = last;
        last = now;
    }
    return std::sqrt(std::max(0.0, last * last + before * before - twice * last * before));
}

// A picture of the sound: time to the right, each row a semitone from C2 up to B8, bright where it rings.
// Octaves begin at a line, so wrong notes and dull stretches can be seen.
void DrawNotes(const std::string& file, const Content::Samples& samples) {
    constexpr int Columns = 800, Rows = 84, RowHeight = 5, Window = 4096;
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_RGB24, Columns, Rows * RowHeight);
    cairo_t* painter = cairo_create(surface);
    std::vector<float> window(Window);
    for (int column = 0; column < Columns; ++column) {
        // The window is centred on the moment of its column, so at the first column it begins at
        // -2048. What lies outside the sound counts as silence.
        std::ptrdiff_t first = std::ssize(samples.left) * column / Columns - Window / 2;
        for (int i = 0; i < Window; ++i) {
            std::ptrdiff_t t = first + i;
            bool isInside = t >= 0 && t < std::ssize(samples.left);
            float sample = isInside ? samples.left[static_cast<std::size_t>(t)] + samples.right[static_cast<std::size_t>(t)] : 0;
            float part = static_cast<float>(i) / Window;
            // A Hann window: it fades to nothing at both edges, so that the cut itself does not
            // ring in rows where no note is.
            window[static_cast<std::size_t>(i)] = sample * (0.5f - 0.5f * std::cos(2 * std::numbers::pi_v<float> * part));
        }
        for (int row = 0; row < Rows; ++row) {
            // Twelve rows double the frequency: row 0 is 65.4 Hz, row 12 is 130.8 Hz. Divided by
            // the rate, this is the angle that Ringing expects for each sample.
            double turn = 2 * std::numbers::pi * 65.406 * std::exp2(row / 12.0) / samples.rate;
            // Maps decibels to brightness: -75 and below is 0, -20 and above is 1. The tiny addend
            // keeps silence from reaching the logarithm of zero.
            double level = std::clamp((20 * std::log10(Ringing(window, turn) / Window + 1e-9) + 75) / 55, 0.0, 1.0);
            cairo_set_source_rgb(painter, level, level * level, 0.25 + 0.5 * level * (1 - level));
            // Row 0 is at the bottom. Each twelfth row is painted one pixel shorter, and the black
            // left below it is the line of the octave.
            cairo_rectangle(painter, column, (Rows - 1 - row) * RowHeight, 1, row % 12 == 0 ? RowHeight - 1 : RowHeight);
            cairo_fill(painter);
        }
    }
    cairo_surface_write_to_png(surface, file.c_str());
    cairo_destroy(painter);
    cairo_surface_destroy(surface);
}

std::string ReadFile(const std::string& file) {
    std::ifstream in(file);
    return {std::istreambuf_iterator<char>(in), {}};
}

// How loud each instrument stands in the mix of a piece of music.
void PrintMix(const std::string& source, const std::string& name) {
    std::string file = source + "/music/" + name + ".txt";
    std::string text = ReadFile(file);
    // Sounds without a music text, or with an empty one, have no mix to show and are passed over.
    if (text.empty()) return;
    auto instruments = Content::ReadInstruments("instruments.txt", ReadFile(source + "/instruments.txt"));
    Content::Score score = Content::ReadMusic(instruments, file, text);
    float whole = Content::Loudness::Of(Content::Play(score, 32000)).whole;
    for (const auto& [instrument, settings] : instruments) {
        Content::Score alone = score;
        // Notes point to the settings of their instrument, so addresses are compared. This needs
        // the loop to take references into the map, and the map to live as long as the scores.
        std::erase_if(alone.notes, [&](const Content::Note& note) { return note.instrument != &settings; });
        if (alone.notes.empty()) continue;
        // Relative to the whole piece: an instrument at -20 in a piece at -14 shows -6.
        std::printf("    %-22s %6.1f dB\n", instrument.c_str(), Content::Loudness::Of(Content::Play(alone, 32000)).whole - whole);
    }
}

}  // namespace

int main(int count, char** arguments) {
    std::string folder = arguments[1], source = arguments[2];
    const std::set<std::string> wanted(arguments + 3, arguments + count);
    // Begins with all the wanted names and loses each one that is found, so what remains is what
    // the package does not have.
    std::set<std::string> unheard = wanted;
    auto pack = Engine::PackFile::Open(Engine::Files::InPackage("BuiltIn.pack"));
    std::printf("%-26s %7s %9s %9s %6s %6s\n", "", "seconds", "loudest", "whole", "peak", "seam");
    for (std::string_view path : pack->Paths()) {
        if (!path.ends_with(SoundFile::Ending)) continue;
        // Cuts off the path up to the first slash. Without a slash the search gives npos, and
        // adding 1 wraps to 0, which keeps the whole name.
        std::string name(path.substr(path.find('/') + 1));
        name.resize(name.size() - SoundFile::Ending.size());
        if (!wanted.empty() && !wanted.contains(name)) continue;
        SoundFile sound = SoundFile::Read(pack->Read(path));
        WriteWave(folder + "/" + name + ".wav", sound);
        Content::Samples samples = ToSamples(sound);
        if (!wanted.empty()) DrawNotes(folder + "/" + name + ".png", samples);
        auto loudness = Content::Loudness::Of(samples);
        std::printf("%-26s %7.2f %6.1f dB %6.1f dB %6.1f %6.2f\n", name.c_str(), sound.Seconds(), loudness.loudestMoment,
                    loudness.whole, loudness.peak, std::max(SeamJump(samples.left), SeamJump(samples.right)));
        if (!wanted.empty()) PrintMix(source, name);
        unheard.erase(name);
    }
    for (const std::string& name : unheard) std::fprintf(stderr, "there is no sound %s\n", name.c_str());
    return unheard.empty() ? 0 : 1;
}
