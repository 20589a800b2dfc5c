/*
 * Turns written instruments, sounds and music into scores: lists of notes with a start, a length
 * and a strength. Each line is split into words, and the first word decides how the others are
 * read, as settings or as steps. Steps gather in tracks, one for each instrument of a pattern, and
 * become timed notes only after the whole text is read. Instruments must be read first, as sounds
 * and music look them up by name and point at them. A mistake in a line ends the reading with a
 * Problem that names the line.
 */
#include "content/compiler/sound/Score.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "engine/base/FromText.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

constexpr float SoftNote = 0.55f, LoudNote = 1.4f;

using WordList = std::vector<std::string>;

// "level 0.5 decay 0.3": names and numbers in any order.
class SettingsReader {
public:
    SettingsReader(const WordList& words, std::size_t first) : words_(words), used_(first) {}

    // Goes through pairs of a name and a value. For each pair the settings offer their fields to
    // operator(), and the one with that name takes the value; if none does, known_ stays false and
    // the name is refused.
    template <class Settings>
    void ReadInto(Settings& settings) {
        for (; used_ < words_.size(); used_ += 2) {
            known_ = false;
            settings.Fields(*this);
            if (!known_) throw std::runtime_error(fmt::format("\"{}\" cannot be set here", words_[used_]));
        }
    }

    template <class T>
    void operator()(std::string_view name, T& value) {
        if (words_[used_] != name) return;
        known_ = true;
        std::string_view text = used_ + 1 < words_.size() ? words_[used_ + 1] : std::string_view{};
        if (!Engine::FromText(text, value)) throw std::runtime_error(fmt::format("\"{}\" is no value for {}", text, name));
    }

private:
    const WordList& words_;
    std::size_t used_;
    bool known_ = false;
};

// One step of a track: nothing, the notes before going on, or new ones.
struct Step {
    struct Tone {
        float frequency, strength;
    };
    // Set by "-": the step lengthens the notes before it and starts none. A step with neither this
    // nor tones is a rest.
    bool goesOn = false;
    std::vector<Tone> tones;
};
using Track = std::vector<Step>;

// Sorts by name and not by address, so that the notes come in the same order in each run;
// PlayLoosely deals out its random numbers in that order.
struct ByName {
    bool operator()(const Instrument* a, const Instrument* b) const { return a->name < b->name; }
};
using Pattern = std::map<const Instrument*, Track, ByName>;

// "F#4" as it is, "f#4" softly, "F#4!" loudly.
Step::Tone ReadTone(std::string_view text) {
    // The place of a letter is its distance from C in semitones: D is at 2, F at 5, A at 9. The
    // blanks keep the places of the black keys.
    constexpr std::string_view Letters = "C D EF G A B";
    std::string_view rest = text;
    bool isLoud = rest.ends_with('!');
    if (isLoud) rest.remove_suffix(1);
    char letter = rest.empty() ? ' ' : rest[0];
    bool isSoft = letter >= 'a' && letter <= 'g';
    std::size_t key = letter == ' ' ? Letters.npos : Letters.find(isSoft ? static_cast<char>(letter - 'a' + 'A') : letter);
    if (key != Letters.npos) rest.remove_prefix(1);
    // After the letter a "b" means flat, so "bb3" is a soft B flat.
    int shift = rest.starts_with('#') ? 1 : rest.starts_with('b') ? -1 : 0;
    if (shift != 0) rest.remove_prefix(1);
    int octave = 0;
    if (key == Letters.npos || !Engine::FromText(rest, octave)) throw std::runtime_error(fmt::format("\"{}\" is no note", text));
    // Counts semitones from A4, and A lies 9 above C. For "F#4" that is 0 + 5 + 1 - 9 = -3, and
    // 440 * 2^(-3/12) is about 370 Hz.
    float fromA4 = static_cast<float>(octave - 4) * 12 + static_cast<float>(key) + static_cast<float>(shift) - 9;
    return {440 * std::exp2(fromA4 / 12), isLoud ? LoudNote : isSoft ? SoftNote : 1};
}

// "F4 . A4+C5 - | ...": a step each. Bars only help the eye, and must be equally long.
void AddSteps(Track& track, const WordList& words, std::size_t first) {
    if (first >= words.size()) throw std::runtime_error("there are no notes");
    std::optional<std::size_t> barLength;
    // The track may hold steps from an earlier line, which these continue, so the first bar begins
    // at its end and not at 0.
    std::size_t barStart = track.size();
    for (std::size_t i = first; i < words.size(); ++i) {
        if (words[i] == "|") {
            std::size_t length = track.size() - barStart;
            if (barLength && *barLength != length) {
                throw std::runtime_error(fmt::format("a bar has {} steps, the one before {}", length, *barLength));
            }
            barLength = length;
            barStart = track.size();
            continue;
        }
        Step& step = track.emplace_back();
        if (words[i] == "-") step.goesOn = true;
        if (words[i] == "-" || words[i] == ".") continue;
        for (std::string_view tone : Engine::Split(words[i], '+')) step.tones.push_back(ReadTone(tone));
    }
}

// The steps from `begin` on as notes, the track over and over until `count` steps are full.
void AddNotes(Score& score, const Pattern& pattern, std::size_t begin, std::size_t count, float stepTime) {
    for (const auto& [instrument, track] : pattern) {
        for (std::size_t i = 0; i < count; ++i) {
            // A track shorter than `count` repeats: one of 4 steps plays four times in a section
            // of 16.
            const Step& step = track[i % track.size()];
            // Counts the steps that go on: "F4 - - ." lasts 3 steps, or 0.3 seconds at 0.1 a step.
            // The search runs on into the repeat of the track but stops at `count`, so no note is
            // held beyond its section.
            std::size_t length = 1;
            while (i + length < count && track[(i + length) % track.size()].goesOn) ++length;
            for (const Step::Tone& tone : step.tones) {
                score.notes.push_back({instrument, tone.frequency, static_cast<float>(begin + i) * stepTime,
                                       static_cast<float>(length) * stepTime, tone.strength});
            }
        }
    }
}

std::size_t LengthOf(const Pattern& pattern) {
    std::size_t length = 0;
    for (const auto& [instrument, track] : pattern) length = std::max(length, track.size());
    return length;
}

// Reads line by line and says where a mistake stands.
template <class ReadLine>
void ForEachLine(const fs::path& file, std::string_view text, ReadLine readLine) {
    for (const Line& line : ContentLines(text)) {
        try {
            readLine(line, WordsOf(line.text));
        } catch (const std::exception& problem) {
            throw Problem(file, line.number, problem.what());
        }
    }
}

// Patterns and notes take this pointer, so the instruments must stay in place as long as the
// scores are in use.
const Instrument* FindInstrument(const Instruments& instruments, const std::string& name) {
    auto found = instruments.find(name);
    if (found == instruments.end()) throw std::runtime_error(fmt::format("there is no instrument {}", name));
    return &found->second;
}

struct SoundSettings {
    float volume = 0, step = 0.1f, room = 1.2f, echo = 0.18f;
    FIELDS(volume, step, room, echo)
};

struct MusicSettings {
    float tempo = 100, step = 0.5f, volume = 0, room = 2.2f, echo = 0.75f;  // step and echo in beats
    float loose = 0.006f;                                                   // seconds by which notes miss the beat, as hands do
    FIELDS(tempo, step, volume, room, echo, loose)
};

void PlayLoosely(Score& score, float looseness) {
    // The fixed seed loosens the same score in the same way each time. Each note takes two
    // numbers, so one note more or less changes those after it.
    std::uint32_t seed = 1;
    auto random = [&] {  // -1 to 1
        seed = seed * 1664525u + 1013904223u;
        // The upper 24 bits, which a float holds exactly, divided by 2^23 give 0 to just under 2.
        return static_cast<float>(seed >> 8) / static_cast<float>(1 << 23) - 1;
    };
    for (Note& note : score.notes) {
        // No note may start before 0: the first number is about -0.53, so at a looseness of 0.006
        // a first note at 0 would come 3 ms too early.
        note.start = std::max(0.0f, note.start + random() * looseness);
        note.strength *= 1 + 0.08f * random();
    }
}

}  // namespace

Instruments ReadInstruments(const fs::path& file, std::string_view text) {
    Instruments instruments;
    Instrument* instrument = nullptr;
    ForEachLine(file, text, [&](const Line& line, const WordList& words) {
        if (words[0] == "instrument") {
            if (words.size() < 2) throw std::runtime_error("an instrument needs a name");
            instrument = &instruments[words[1]];
            instrument->name = words[1];
            instrument->text = line.text;
            return SettingsReader(words, 2).ReadInto(*instrument);
        }
        if (!instrument) throw std::runtime_error("expected \"instrument\" and its name");
        // The lines of the layers belong to the text too, so that it changes when one of them
        // does.
        instrument->text.append("\n").append(line.text);
        SoundLayer& layer = instrument->layers.emplace_back();
        if (!Engine::FromText(words[0], layer.source))
            throw std::runtime_error(fmt::format("nothing sounds like \"{}\"", words[0]));
        SettingsReader(words, 1).ReadInto(layer);
    });
    return instruments;
}

std::vector<Score> ReadSounds(const Instruments& instruments, const fs::path& file, std::string_view text) {
    // The pattern waits here until the file is read, as a later line can still lengthen a track.
    struct Written {
        Score score;
        SoundSettings settings;
        Pattern pattern;
    };
    std::vector<Written> sounds;
    ForEachLine(file, text, [&](const Line& line, const WordList& words) {
        if (words[0] == "sound") {
            if (words.size() < 2) throw std::runtime_error("a sound needs a name");
            Written& sound = sounds.emplace_back();
            sound.score.file = file;
            sound.score.line = line.number;
            sound.score.name = words[1];
            SettingsReader(words, 2).ReadInto(sound.settings);
        } else {
            if (sounds.empty()) throw std::runtime_error("expected \"sound\" and its name");
            AddSteps(sounds.back().pattern[FindInstrument(instruments, words[0])], words, 1);
        }
        sounds.back().score.text.append(line.text).append("\n");
    });

    std::vector<Score> scores;
    for (Written& sound : sounds) {
        if (sound.pattern.empty()) throw Problem(file, sound.score.line, "the sound has no notes");
        Score& score = scores.emplace_back(std::move(sound.score));
        score.volume = sound.settings.volume;
        score.room = sound.settings.room;
        score.echoTime = sound.settings.echo;
        // Each track goes in alone and with its own length, so that a short one ends instead of
        // repeating beside a longer one.
        for (const auto& [instrument, track] : sound.pattern) {
            AddNotes(score, {{instrument, track}}, 0, track.size(), sound.settings.step);
        }
    }
    return scores;
}

Score ReadMusic(const Instruments& instruments, const fs::path& file, std::string_view text) {
    MusicSettings settings;
    std::map<std::string, Pattern, std::less<>> patterns;
    Pattern* pattern = nullptr;
    // The patterns lie in a map, whose entries stay in place when others join them, so these
    // pointers remain valid.
    std::vector<std::vector<const Pattern*>> song;  // what plays together, one section after the other
    ForEachLine(file, text, [&](const Line&, const WordList& words) {
        if (words[0] == "music") return SettingsReader(words, 1).ReadInto(settings);
        if (words[0] == "pattern") {
            if (words.size() != 2) throw std::runtime_error("a pattern has a name");
            pattern = &patterns[words[1]];
            return;
        }
        if (words[0] == "song") {
            // "song a a+b" makes two sections: a alone, then a and b together. Further song lines
            // add to the end.
            for (std::size_t i = 1; i < words.size(); ++i) {
                auto& section = song.emplace_back();
                for (std::string_view name : Engine::Split(words[i], '+')) {
                    auto found = patterns.find(name);
                    if (found == patterns.end()) throw std::runtime_error(fmt::format("there is no pattern {}", name));
                    section.push_back(&found->second);
                }
            }
            return;
        }
        if (!pattern) throw std::runtime_error("notes stand below a pattern");
        AddSteps((*pattern)[FindInstrument(instruments, words[0])], words, 1);
    });
    if (song.empty()) throw Problem(file, 0, "the line \"song\" is missing");

    Score score;
    score.name = file.stem().string();
    score.file = file;
    score.text = text;
    score.volume = settings.volume;
    score.room = settings.room;
    // At a tempo of 120 a beat takes 0.5 seconds, and a step of 0.5 beats 0.25.
    float beat = 60 / settings.tempo;
    score.echoTime = settings.echo * beat;
    std::size_t steps = 0;
    for (const auto& section : song) {
        std::size_t length = 0;
        // The longest track of all parts sets the length of the section, and AddNotes repeats the
        // shorter ones until it is full.
        for (const Pattern* part : section) length = std::max(length, LengthOf(*part));
        for (const Pattern* part : section) AddNotes(score, *part, steps, length, settings.step * beat);
        steps += length;
    }
    // Taken from the steps and not from the last note, so that rests at the end count.
    score.length = static_cast<float>(steps) * settings.step * beat;
    PlayLoosely(score, settings.loose);
    return score;
}

}  // namespace Content
