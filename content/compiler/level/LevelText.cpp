/*
 * Turns the text of a level file into Level objects, line by line. A line with "level" opens a new
 * one; the lines below it belong to that one and give a value, a sign of its own, the bullets or a
 * row of the board. Signs are looked up in the legend as it stands at that line, so a sign must be
 * explained above its first use. A mistake leaves as a Problem with file and line, and then no
 * level of the file is returned.
 */
#include "content/compiler/level/LevelText.h"

#include <algorithm>
#include <set>

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "engine/base/FromText.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

constexpr std::string_view EmptyCell = ".";

// The signs of a line, blanks left out. One sign may be several bytes long.
std::vector<std::string_view> Signs(std::string_view text) {
    std::vector<std::string_view> signs;
    while (!text.empty()) {
        // A byte of the form 10xxxxxx continues a UTF-8 sign: "é" is C3 A9, and A9 & C0 is 80, so
        // both bytes make one sign.
        std::size_t size = 1;
        while (size < text.size() && (static_cast<unsigned char>(text[size]) & 0xC0) == 0x80) ++size;
        if (text[0] != ' ' && text[0] != '\t') signs.push_back(text.substr(0, size));
        text.remove_prefix(size);
    }
    return signs;
}

class LevelReader {
public:
    LevelReader(const Legend& common, const fs::path& file) : common_(common), file_(file) {}

    std::vector<Level> Read(std::string_view text) {
        for (const Line& line : ContentLines(text)) {
            line_ = line.number;
            try {
                ReadLine(line.text);
            } catch (const Problem&) {
                // A Problem already tells its place, so it must be caught ahead of the general
                // case, which would wrap it again.
                throw;
            } catch (const std::exception& problem) {
                throw Problem(file_, line_, problem.what());
            }
        }
        return std::move(levels_);
    }

private:
    void ReadLine(std::string_view text) {
        std::size_t end = std::min(text.find_first_of(" \t"), text.size());
        std::string_view word = text.substr(0, end);
        std::string_view rest = Engine::Trim(text.substr(end));
        if (word == "level") return Begin(rest);
        if (levels_.empty()) throw std::runtime_error("expected \"level\" and its number");
        const bool isSign = Signs(word).size() == 1;
        // "x = ..." explains a sign for this level alone, while "x y x" is a row although its
        // first word is a single sign too.
        if (isSign && rest.starts_with("= ")) return legend_.Add(std::string(word), Engine::Trim(rest.substr(1)));

        Level& level = levels_.back();
        if (word == "moves") return Read(rest, level.moves);
        if (word == "difficulty") return Read(rest, level.difficulty);
        if (word == "stars") return Read(rest, level.stars);
        if (word == "reward") return Read(rest, level.reward);
        if (word == "bullets") {
            level.bullets = ReadCells(rest);
            return;
        }
        // A single unknown sign is let through, so that ReadCells can complain that no legend
        // explains it.
        if (!isSign && !IsDrawn(word))
            throw std::runtime_error(fmt::format("no line begins with \"{}\", and it is no row of a board", word));
        // Takes the whole line and not `rest`, since the first word holds cells as well.
        level.rows.push_back(ReadCells(text));
        level.rowLines.push_back(line_);
    }

    void Begin(std::string_view number) {
        Level& level = levels_.emplace_back();
        level.file = file_;
        level.line = line_;
        // Starts again from the shared legend, so that the signs of one level do not reach the
        // next.
        legend_ = common_;
        // The set holds addresses inside levels_, which may have moved when the vector grew.
        given_.clear();
        Read(number, level.number);
    }

    template <class T>
    void Read(std::string_view text, T& value) {
        // The address of the value stands for its name. A second "moves" often means that a line
        // "level" was forgotten.
        if (!given_.insert(&value).second) throw std::runtime_error("the level has this already: does another one begin here?");
        if (text.empty()) throw std::runtime_error("the value is missing");
        if (!Engine::FromText(text, value)) throw std::runtime_error(fmt::format("\"{}\" cannot be used here", text));
    }

    bool IsDrawn(std::string_view signs) const {
        return std::ranges::all_of(Signs(signs), [&](auto sign) { return sign == EmptyCell || legend_.Find(sign); });
    }

    std::vector<CellDesc> ReadCells(std::string_view text) {
        std::vector<CellDesc> cells;
        for (std::string_view sign : Signs(text)) cells.push_back(Cell(sign));
        return cells;
    }

    CellDesc Cell(std::string_view sign) const {
        if (sign == EmptyCell) return {};
        const CellDesc* cell = legend_.Find(sign);
        if (!cell) throw std::runtime_error(fmt::format("no legend says what \"{}\" is", sign));
        return *cell;
    }

    const Legend& common_;
    const fs::path& file_;
    Legend legend_;
    std::vector<Level> levels_;
    std::set<const void*> given_;  // what the last of them was told
    int line_ = 0;
};

}  // namespace

void ReadLegend(Legend& legend, const fs::path& file, std::string_view text) {
    for (const Line& line : ContentLines(text)) {
        // The first " = " divides the line, so "x = a = b" explains x as "a = b".
        std::size_t sign = line.text.find(" = ");
        if (sign == line.text.npos) throw Problem(file, line.number, "expected a sign, = and what it is");
        try {
            legend.Add(std::string(Engine::Trim(line.text.substr(0, sign))), Engine::Trim(line.text.substr(sign + 3)));
        } catch (const std::exception& problem) {
            throw Problem(file, line.number, problem.what());
        }
    }
}

std::vector<Level> ReadLevels(const Legend& common, const fs::path& file, std::string_view text) {
    return LevelReader(common, file).Read(text);
}

}  // namespace Content
