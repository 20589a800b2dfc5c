/*
 * Turns a woven board into the text of a level and puts that text into the file of ten levels
 * where its number belongs. The constructor fills the signs that levels share. Write draws the
 * board first, since drawing is what finds out which signs the level needs of its own, and sets
 * the lines above the drawing afterwards. Store needs none of this state: it reads the whole file,
 * swaps one level and writes all of them back.
 */
#include "content/levels/tools/LevelWriter.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "content/compiler/Lines.h"
#include "engine/base/FromText.h"

namespace Sketch {

LevelWriter::LevelWriter(const std::filesystem::path& legend) {
    std::string text = ReadFile(legend);
    for (const auto& [number, line] : Content::ContentLines(text)) {
        std::size_t sign = line.find(" = ");
        // The map goes from meaning to sign, the other way round than the line. If two signs mean
        // the same, the first one stays.
        common_.emplace(Engine::Trim(line.substr(sign + 3)), line.substr(0, sign));
    }
}

std::string LevelWriter::Write(const Idea& idea, const Board& board) {
    // One writer serves many boards, and signs left from the last one would get legend lines here.
    own_.clear();
    std::string drawn, text;
    for (const auto& row : board) {
        // A cell takes two characters, so the one space more shifts a row by half a cell.
        drawn += row.size() % 2 == 0 ? "   " : "  ";
        for (const Cell& cell : row) drawn += Sign(cell) + ' ';
        drawn.back() = '\n';
    }
    for (const std::string& remark : idea.remarks) text += "# " + remark + '\n';
    // These lines must stand here even with makeshift values: fitting replaces lines that it finds
    // and adds none.
    text += fmt::format("level {}\nmoves 30\nstars 1000 2000 3000\n", idea.number);
    if (!idea.difficulty.empty()) text += "difficulty " + idea.difficulty + '\n';
    if (!idea.reward.empty()) text += "reward " + idea.reward + '\n';
    if (!idea.bullets.empty()) text += "bullets" + Bullets(idea) + '\n';
    for (const auto& [words, sign] : own_) text += sign + " = " + words + '\n';
    return text + '\n' + drawn;
}

std::string LevelWriter::Sign(const Cell& cell) {
    if (cell.what.empty()) return ".";
    std::string words = cell.with.empty() ? cell.what : cell.what + " with " + cell.with;
    if (auto found = common_.find(words); found != common_.end()) return found->second;
    if (auto found = own_.find(words); found != own_.end()) return found->second;
    return own_[words] = FreeSign(words);
}

// A small letter of its own name, if one is left.
std::string LevelWriter::FreeSign(const std::string& words) const {
    std::string signs;
    for (unsigned char letter : words) {
        if (std::isalpha(letter)) signs += static_cast<char>(std::tolower(letter));
    }
    // The letters of the words come first: "Boom" tries b, o and m before a.
    signs += "abcdefghijklmnopqrstuvwxyz0123456789+@!<>^~/|";
    for (char sign : signs) {
        auto uses = [&](const auto& entry) { return entry.second == std::string(1, sign); };
        if (std::ranges::none_of(common_, uses) && std::ranges::none_of(own_, uses)) return std::string(1, sign);
    }
    throw std::runtime_error(fmt::format("no sign is left for {}", words));
}

std::string LevelWriter::Bullets(const Idea& idea) const {
    std::string signs;
    for (const std::string& role : Content::WordsOf(idea.bullets)) {
        // Role a is the first colour, c the third. A role without a colour, or a colour without a
        // shared sign, throws.
        signs += ' ' + common_.at(idea.colors.at(static_cast<std::size_t>(role[0] - 'a')));
    }
    return signs;
}

void LevelWriter::Store(const std::filesystem::path& folder, int number, const std::string& level) {
    // Levels 11 to 20 give 11, and so the file 011-020.txt.
    int first = (number - 1) / 10 * 10 + 1;
    std::filesystem::path path = folder / fmt::format("{:03}-{:03}.txt", first, first + 9);
    std::map<int, std::string> levels;  // 0: what stands above the first
    std::istringstream text(ReadFile(path));
    std::string line, remarks;  // they belong to the level behind them
    int current = 0;
    while (std::getline(text, line)) {
        if (line.starts_with("#")) {
            remarks += line + '\n';
            continue;
        }
        if (line.starts_with("level ")) current = std::stoi(line.substr(6));
        // Remarks wait for the next line that is none, so those above a "level" line move with
        // that level and not with the one before.
        levels[current] += std::exchange(remarks, "") + line + '\n';
    }
    levels[number] = level;

    std::filesystem::create_directories(folder);
    std::ofstream file(path);
    bool isFirst = true;
    for (auto& [id, one] : levels) {
        // Blank lines at the end go, so that exactly one stands between two levels however often
        // the file is rewritten.
        one.erase(one.find_last_not_of('\n') + 1);
        if (!std::exchange(isFirst, false)) file << '\n';
        file << one << '\n';
    }
}

}  // namespace Sketch
