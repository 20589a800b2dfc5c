#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/compiler/sound/Instrument.h"

// Notes in time. A sound effect is a very short score, music is a long one that
// loops. Written by hand, see content/SOUND.md.
namespace Content {

struct Note {
    const Instrument* instrument;
    float frequency;      // Hz
    float start, length;  // seconds
    float strength;       // 1 is normal
};

struct Score {
    std::string name;
    std::filesystem::path file;
    int line = 0;
    std::string text;   // as written: what the cache asks for
    float volume = 0;   // decibels against all others
    float room = 1.6f;  // seconds that the reverb lasts
    float echoTime = 0.25f;
    float length = 0;  // of a loop; 0: ends when all has died away
    std::vector<Note> notes;

    bool IsLoop() const { return length > 0; }
};

using Instruments = std::map<std::string, Instrument, std::less<>>;

Instruments ReadInstruments(const std::filesystem::path& file, std::string_view text);
std::vector<Score> ReadSounds(const Instruments& instruments, const std::filesystem::path& file, std::string_view text);
Score ReadMusic(const Instruments& instruments, const std::filesystem::path& file, std::string_view text);

}  // namespace Content
