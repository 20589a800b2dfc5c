/*
 * Parses hand-written keys into tracks and works out a track's value at a given time. ReadKeys
 * cuts the text at commas and each piece at its colon, strips a trailing ease, and hands the
 * remaining value to the caller's reader. The order of keys that it enforces is what KeyTrack::At
 * relies on for its search.
 */
#include "engine/motion/Keys.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/base/FromText.h"

namespace Engine {
namespace {

constexpr float FramesPerSecond = 60;
constexpr std::string_view Blanks = " \t\r\n";

float ReadNumber(std::string_view text) {
    float number = 0;
    if (!FromText(text, number)) throw Slip("'{}' is not a number", text);
    return number;
}

float ReadTime(std::string_view text) {
    // '12f' is 12 / 60 = 0.2 seconds.
    if (text.ends_with('f')) return ReadNumber(text.substr(0, text.size() - 1)) / FramesPerSecond;
    return ReadNumber(text);
}

// Takes the ease off the end of the value, when there is one behind it.
void TakeEase(std::string_view& value, KeyFrame& key) {
    std::size_t blank = value.find_last_of(Blanks);
    // A lone word is the value itself, even with a capital; only a last word behind a blank can be
    // an ease.
    if (blank == std::string_view::npos) return;
    std::string_view word = value.substr(blank + 1);
    if (word.empty() || word[0] < 'A' || word[0] > 'Z') return;
    key.jumps = word == "Jump";
    key.ease = EaseByName(word);
    // The default ease counts as an answer only for the word OutQuad; for another word it is taken
    // to mean an unknown name.
    if (!key.jumps && key.ease == DefaultEase && word != "OutQuad") throw Slip("there is no ease '{}'", word);
    value = Trim(value.substr(0, blank));
}

}  // namespace

float KeyTrack::At(float time) const {
    // Finds the first key later than time. Of several keys at the same time the last one wins, and
    // the two times in the division below always differ.
    auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float at, const KeyFrame& key) { return at < key.time; });
    // Before the first key its value holds already. An empty track would read past its end here.
    if (next == keys.begin()) return next->value;
    const KeyFrame& last = next[-1];
    if (next == keys.end() || next->jumps) return last.value;
    return last.value + (next->value - last.value) * Apply(next->ease, (time - last.time) / (next->time - last.time));
}

std::vector<KeyTrack> ReadKeys(std::string_view text, int count, const ReadValue& readValue) {
    std::vector<KeyTrack> tracks(count);
    std::vector<float> numbers(count);
    for (std::string_view piece : Split(text, ',')) {
        // Only the first colon divides, so the value may contain more of them.
        std::size_t colon = piece.find(':');
        if (colon == std::string_view::npos) throw Slip("'{}' is no key: write 'time: value'", piece);
        KeyFrame key{.time = ReadTime(Trim(piece.substr(0, colon)))};
        std::string_view value = Trim(piece.substr(colon + 1));
        TakeEase(value, key);
        readValue(value, numbers);
        for (int i = 0; i < count; ++i) {
            key.value = numbers[i];
            // Equal times pass, which allows a sudden change of value.
            if (!tracks[i].keys.empty() && key.time < tracks[i].End()) {
                throw Slip("the key '{}' comes before the one in front of it", piece);
            }
            tracks[i].keys.push_back(key);
        }
    }
    if (tracks[0].keys.empty()) throw std::runtime_error("there are no keys");
    return tracks;
}

void ReadNumbers(std::string_view text, std::span<float> numbers) {
    std::vector<std::string_view> words = Split(text, ' ');
    std::erase(words, "");
    if (words.size() != 1 && words.size() != numbers.size()) {
        throw Slip("'{}' should be {}", text, numbers.size() == 1 ? "one number" : "one number for each");
    }
    // For two numbers, '1.2' gives 1.2 twice and '1 2' gives one to each.
    for (std::size_t i = 0; i < numbers.size(); ++i) numbers[i] = ReadNumber(words[words.size() == 1 ? 0 : i]);
}

void ReadTint(std::string_view text, std::span<float> numbers) {
    Color color;
    if (!FromText(text, color)) throw Slip("'{}' is not a colour: write '#ff8000'", text);
    // Needs room for three numbers; the colour's alpha is dropped.
    std::ranges::copy(std::array{color.r, color.g, color.b}, numbers.begin());
}

std::vector<float> ReadTimes(std::string_view text) {
    std::vector<float> times;
    for (std::string_view piece : Split(text, ',')) times.push_back(ReadTime(piece));
    return times;
}

}  // namespace Engine
