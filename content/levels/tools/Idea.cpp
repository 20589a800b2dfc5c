/*
 * Reads motifs, which are drawn boards, and ideas for levels from the text files of a folder. Both
 * go through the files in sorted order and line by line, where a heading opens a new entry and the
 * lines after it fill that entry. The helpers throw plain errors without a position; the loop over
 * the lines catches them and throws them again with file and line number. The first such error
 * ends the reading.
 */
#include "content/levels/tools/Idea.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <fstream>
#include <iterator>

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "engine/base/FromText.h"

namespace fs = std::filesystem;

namespace Sketch {

using Engine::Trim;

// A file that cannot be opened gives an empty text, not an error.
std::string ReadFile(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

namespace {

std::vector<fs::path> TextFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::directory_iterator(folder)) files.push_back(entry.path());
    // A directory lists its entries in no fixed order; sorting makes the order of the ideas the
    // same everywhere.
    std::ranges::sort(files);
    return files;
}

// Signs that have a left and a right hand.
std::string MirrorSign(const std::string& sign) {
    constexpr std::string_view Pairs = "<>()[]{}/\\";
    std::size_t place = sign.size() == 1 ? Pairs.find(sign[0]) : Pairs.npos;
    // Partners stand side by side, so flipping the lowest bit of the place finds the other one: (
    // at 2 becomes ) at 3.
    return place == Pairs.npos ? sign : std::string(1, Pairs[place ^ 1]);
}

// Half a row is drawn up to the middle of the board; the other half is its mirror image.
std::vector<Cell> ReadRow(std::string_view text, bool isLong) {
    std::vector<Cell> row;
    for (char sign : text) {
        // Spaces only serve the drawing. A dot is an empty cell and keeps its place in the row.
        if (sign != ' ') row.push_back({sign == '.' ? "" : std::string(1, sign), ""});
    }
    std::size_t width = isLong ? 11 : 10, half = isLong ? 6 : 5;
    if (row.size() == half) {
        // Goes backwards from the fifth cell in both cases. In a long row the sixth is the middle
        // and is not repeated, so 6 + 5 makes 11; a short row doubles its 5 to 10.
        for (std::size_t i = width - half; i-- > 0;) row.push_back({MirrorSign(row[i].what), ""});
    }
    if (row.size() != width) throw std::runtime_error(fmt::format("a row of {} cells, or its left half, was expected", width));
    return row;
}

void ReadMotifFile(Motifs& motifs, const fs::path& file) {
    std::string text = ReadFile(file);
    Board* motif = nullptr;
    for (const auto& [number, line] : Content::ContentLines(text)) {
        try {
            // Rows take turns, beginning with a long one, so the number of rows read so far tells
            // which width comes next. Lines before the first motif are ignored.
            if (line.starts_with("motif ")) motif = &motifs[std::string(Trim(line.substr(6)))];
            else if (motif) motif->push_back(ReadRow(line, motif->size() % 2 == 0));
        } catch (const std::exception& problem) {
            throw Content::Problem(file, number, problem.what());
        }
    }
}

Put ReadPut(const std::vector<std::string>& words) {
    constexpr std::string_view Places[] = {"seen", "high", "middle", "low", "edge", "deep", "side", "center"};
    Put put;
    if (words.size() < 3 || !Engine::FromText(words[1], put.count))
        throw std::runtime_error("expected \"put\", how many and what");
    std::vector<std::string> what;
    // Words for places may stand anywhere after the count, and the others are joined in their
    // order: "put 3 big pot low" gives the count 3, "big pot" and the place "low".
    for (std::size_t i = 2; i < words.size(); ++i) {
        if (std::ranges::find(Places, words[i]) != std::end(Places)) put.where.insert(words[i]);
        else what.push_back(words[i]);
    }
    put.what = fmt::format("{}", fmt::join(what, " "));
    return put;
}

void ReadIdeaLine(Idea& idea, std::string_view line) {
    std::vector<std::string> words = Content::WordsOf(line);
    // Cuts by the length of the first word, so the line must begin with that word and must not be
    // empty.
    std::string rest(Trim(line.substr(words[0].size())));
    auto number = [&](int& value) {
        if (!Engine::FromText(rest, value)) throw std::runtime_error("expected a number");
    };
    // Asked first, so a sign that is spelled like one of the keywords below can still have a
    // legend. In "x = red pot" the rest is "= red pot", and without its first character "red pot"
    // remains.
    if (words.size() > 2 && words[1] == "=") idea.legend[words[0]] = Trim(rest.substr(1));
    else if (words[0] == "about") idea.remarks.push_back(rest);
    else if (words[0] == "difficulty") idea.difficulty = rest;
    else if (words[0] == "reward") idea.reward = rest;
    else if (words[0] == "bullets") idea.bullets = rest;
    else if (words[0] == "colors") idea.colors.assign(words.begin() + 1, words.end());
    else if (words[0] == "hang") idea.motifs.insert(idea.motifs.end(), words.begin() + 1, words.end());
    else if (words[0] == "put") idea.puts.push_back(ReadPut(words));
    else if (words[0] == "patch") number(idea.patch);
    else if (words[0] == "shots") number(idea.shots);
    else throw std::runtime_error(fmt::format("\"{}\" means nothing here", words[0]));
}

void ReadIdeaFile(std::vector<Idea>& ideas, const fs::path& file) {
    std::string text = ReadFile(file);
    for (const auto& [number, line] : Content::ContentLines(text)) {
        try {
            if (!line.starts_with("level ")) {
                // Lines before the very first level have no idea to belong to and are skipped.
                if (!ideas.empty()) ReadIdeaLine(ideas.back(), line);
                continue;
            }
            Idea& idea = ideas.emplace_back();
            idea.file = file;
            idea.line = number;
            if (!Engine::FromText(Trim(line.substr(6)), idea.number)) throw std::runtime_error("expected the level's number");
        } catch (const std::exception& problem) {
            throw Content::Problem(file, number, problem.what());
        }
    }
}

}  // namespace

Motifs ReadMotifs(const fs::path& folder) {
    Motifs motifs;
    for (const fs::path& file : TextFiles(folder)) ReadMotifFile(motifs, file);
    return motifs;
}

std::vector<Idea> ReadIdeas(const fs::path& folder) {
    std::vector<Idea> ideas;
    for (const fs::path& file : TextFiles(folder)) ReadIdeaFile(ideas, file);
    return ideas;
}

}  // namespace Sketch
