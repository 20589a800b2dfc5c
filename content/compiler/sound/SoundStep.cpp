/*
 * Reads the instruments, then all scores, renders each score to 16 bit stereo and adds it to the
 * package. A music or sound file that fails to read is reported and the others go on, whereas a
 * problem with the instruments or a name used twice leaves as an exception. Rendering goes through
 * the workshop's cache, under a key made from the score's text and the instruments that its notes
 * use.
 */
#include <algorithm>
#include <cmath>
#include <set>

#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "content/compiler/sound/Loudness.h"
#include "content/compiler/sound/Score.h"
#include "engine/resource/SoundFile.h"

namespace fs = std::filesystem;

// sounds/*.txt hold short sounds, music/*.txt one loop each. All become
// "Sound/<Name>", rendered once and kept until their notes or instruments change.
namespace Content {
namespace {

constexpr std::uint64_t SoundVersion = 4;  // raise it when the same notes would sound different
// Neither rate is part of the cache key, so a change to one of them needs a higher SoundVersion
// too.
constexpr int EffectRate = 44100;
constexpr int MusicRate = 32000;  // soft instruments have nothing above 16 kHz

std::vector<Score> ReadScores(Workshop& workshop, const Instruments& instruments) {
    std::vector<Score> scores;
    auto read = [&](const char* folder, auto readFile) {
        for (const fs::path& file : workshop.Files(folder, ".txt")) {
            try {
                readFile(file, workshop.Read(file));
            } catch (const std::exception& problem) {
                workshop.Report(problem);
            }
        }
    };
    read("music", [&](const fs::path& file, const std::string& text) { scores.push_back(ReadMusic(instruments, file, text)); });
    read("sounds", [&](const fs::path& file, const std::string& text) {
        std::ranges::move(ReadSounds(instruments, file, text), std::back_inserter(scores));
    });
    return scores;
}

Hash KeyOf(const Score& score) {
    // The set drops repeats and sorts by text, so the key does not depend on which note comes
    // first. Changing an instrument that this score does not use leaves its key as it was.
    std::set<std::string_view> instruments;
    for (const Note& note : score.notes) instruments.insert(note.instrument->text);
    Hash key = Hash().Add("sound").Add(SoundVersion).Add(score.text);
    for (std::string_view text : instruments) key.Add(text);
    return key;
}

Bytes Render(const Score& score) {
    Samples samples = Play(score, score.IsLoop() ? MusicRate : EffectRate);
    Level(samples, score.volume, score.IsLoop());
    std::vector<std::int16_t> interleaved;
    interleaved.reserve(2 * samples.left.size());
    // Clamped first, because a sample beyond 1 would not fit: 1.2 * 32767 is 39320. Within the
    // range, 0.5 becomes 16384 and -1 becomes -32767.
    auto whole = [](float sample) { return static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)); };
    for (std::size_t i = 0; i < samples.left.size(); ++i) {
        interleaved.push_back(whole(samples.left[i]));
        interleaved.push_back(whole(samples.right[i]));
    }
    return Engine::SoundFile{samples.rate, 2, interleaved, nullptr}.Write();
}

}  // namespace

void PackSounds(Workshop& workshop, Package& package) {
    const fs::path instrumentFile = "instruments.txt";
    Instruments instruments = ReadInstruments(instrumentFile, workshop.Read(instrumentFile));
    std::vector<Score> scores = ReadScores(workshop, instruments);
    std::set<std::string_view> names;
    for (const Score& score : scores) {
        if (!names.insert(score.name).second)
            throw Problem(score.file, score.line, fmt::format("there are two sounds {}", score.name));
    }
    // Each score fills its own slot, so the package gets them in the order of the scores,
    // whichever rendering is done first.
    std::vector<Stored> rendered(scores.size());
    workshop.ForEach(scores.size(), [&](std::size_t i) {
        // Plain: the game plays them from the pack, with nothing to unpack and keep.
        rendered[i] = workshop.Cached(KeyOf(scores[i]), Workshop::Keep::Plain, [&] { return Render(scores[i]); });
    });
    for (std::size_t i = 0; i < scores.size(); ++i) {
        package.Add("Sound/" + scores[i].name + std::string(Engine::SoundFile::Ending), std::move(rendered[i]));
    }
}

}  // namespace Content
