/*
 * Turns the hand-drawn levels of five folders into the packed level file, the table rows and the
 * moves by id. The legend is read first, as it gives the signs their meaning; then each kind is
 * read, checked and numbered in the order of Kinds. A mistake in a level file is reported to the
 * workshop and the reading goes on, so one run can name several. The numbered levels only point at
 * Level objects, which a local vector owns until the level file is written.
 */
#include "content/compiler/level/LevelTables.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <set>

#include "content/compiler/Problem.h"
#include "content/compiler/Xml.h"
#include "content/compiler/level/LevelFile.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

// Where the levels of each kind lie, how their numbers become the ids by which
// the tables `sign` and `dcstage` name them, and the table that lists them.
struct LevelKind {
    const char* folder;
    // Added to a level's number: bonus level 7 gets the id 20007. A 0 also marks the main levels.
    int firstId;
    const char* table;
    int specialType;  // as in the table `specialstage`
};
// The order matters: the main levels stand first and the daily ones last, since the checks pick
// them by position.
constexpr LevelKind Kinds[] = {
    {"levels/main", 0, "stage", 0},     {"levels/bonus", 20000, "specialstage", 2}, {"levels/word", 30000, "specialstage", 3},
    {"levels/sign", 40000, nullptr, 0}, {"levels/daily", 50000, nullptr, 0},
};

using Cells = std::map<std::string, std::string, std::less<>>;

void Check(const Level& level, bool isMain) {
    if (level.moves < 1) throw Problem(level.file, level.line, "the level needs moves");
    std::vector<float> stars = Numbers(level.stars);
    // Lets only whole numbers without a sign pass, so "0.5" or "1e3" is refused even if Numbers
    // can read it.
    const bool isList = level.stars.find_first_not_of("0123456789, ") == level.stars.npos;
    bool rising = isList && stars.size() == 3 && stars[0] > 0 && stars[0] < stars[1] && stars[1] < stars[2];
    if (isMain && !rising) throw Problem(level.file, level.line, "a main level needs three rising scores for its stars");
}

// Needs a level that passed Check as a main one, since back() must not meet an empty list. Stars
// "100, 200, 300" give the ScoreStar "100,200,300" and the ScoreLv "300".
Cells MainRow(const Level& level, int id) {
    const std::vector<float> stars = Numbers(level.stars);
    return {{"ID", std::to_string(level.number)},
            {"StageID", std::to_string(id)},
            {"DifficultLv", level.difficulty},
            {"Move", std::to_string(level.moves)},
            {"ScoreStar", fmt::format("{}", fmt::join(stars, ","))},
            {"ScoreLv", fmt::format("{}", stars.back())}};
}

Cells SpecialRow(const Level& level, int id, int type) {
    return {{"ID", std::to_string(level.number)},
            {"StageID", std::to_string(id)},
            {"Move", std::to_string(level.moves)},
            {"Type", std::to_string(type)},
            {"Reward", level.reward}};
}

// The game counts main levels from 1 and knows no gaps.
void CheckMainLevels(Workshop& workshop, const std::vector<const Level*>& levels) {
    std::set<int> numbers;
    for (const Level* level : levels) numbers.insert(level->number);
    // The set is sorted, so the first mismatch is the lowest gap: with levels 1, 2 and 4, the 4
    // meets an expected 3, and only level 3 is reported.
    int expected = 1;
    for (int number : numbers) {
        if (number != expected) return workshop.Report(Problem(Kinds[0].folder, 0, fmt::format("level {} is missing", expected)));
        ++expected;
    }
}

// A run stacks any of them on each other.
void CheckDailyLevels(Workshop& workshop, const std::vector<Level>& levels) {
    for (const Level& level : levels) {
        const auto& rows = level.rows;
        bool stacks = !rows.empty() && rows.size() % 2 == 0 && rows.back().size() > rows.front().size();
        // The first daily level sets the width: if its lowest row has 11 cells, so must that of
        // each other one.
        if (stacks && !levels.front().rows.empty() && rows.back().size() == levels.front().rows.back().size()) continue;
        workshop.Report(
            Problem(level.file, level.line, "daily levels are equally wide, with an even number of rows and a full one lowest"));
    }
}

std::vector<Level> ReadKind(Workshop& workshop, const Legend& legend, const LevelKind& kind) {
    std::vector<Level> levels;
    for (const fs::path& file : workshop.Files(kind.folder, ".txt")) {
        // One try for each file: a bad level drops all levels of its file, while the other files
        // are still read.
        try {
            std::vector<Level> read = ReadLevels(legend, file, workshop.Read(file));
            for (const Level& level : read) Check(level, kind.firstId == 0);
            std::ranges::move(read, std::back_inserter(levels));
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
    return levels;
}

}  // namespace

LevelContent ReadLevelContent(Workshop& workshop) {
    Legend legend;
    const fs::path legendFile = "levels/legend.txt";
    if (workshop.Has(legendFile)) ReadLegend(legend, legendFile, workshop.Read(legendFile));

    LevelContent content;
    // When this grows, the inner vectors are moved but their elements stay where they are, so the
    // pointers taken below remain valid.
    std::vector<std::vector<Level>> levels;
    std::vector<NumberedLevel> numbered;
    std::vector<const Level*> mainLevels;
    std::map<int, const Level*> known;
    for (const LevelKind& kind : Kinds) {
        levels.push_back(ReadKind(workshop, legend, kind));
        for (const Level& level : levels.back()) {
            int id = kind.firstId + level.number;
            // Compares ids, not numbers, so a main level 20005 would clash with bonus level 5 too.
            // The first one found keeps the id.
            if (auto [other, isNew] = known.emplace(id, &level); !isNew) {
                workshop.Report(Problem(level.file, level.line,
                                        fmt::format("there are two levels {}, the other one in {}:{}", level.number,
                                                    other->second->file.string(), other->second->line)));
                continue;
            }
            numbered.push_back({id, &level});
            // Stands before the test for a table, so that sign and daily levels have their moves
            // listed too.
            content.moves[std::to_string(id)] = level.moves;
            bool isMain = kind.firstId == 0;
            if (isMain) mainLevels.push_back(&level);
            if (!kind.table) continue;
            Cells cells = isMain ? MainRow(level, id) : SpecialRow(level, id, kind.specialType);
            content.tables[kind.table].rows.push_back({level.file, level.line, std::move(cells)});
            if (isMain) {
                Cells moves = {{"ID", std::to_string(level.number)}, {"Move", std::to_string(level.moves)}};
                content.tables["stageanalyze"].rows.push_back({level.file, level.line, std::move(moves)});
            }
        }
    }
    if (workshop.Problems().empty()) CheckMainLevels(workshop, mainLevels);  // else one may only seem to be missing
    CheckDailyLevels(workshop, levels.back());
    content.file = WriteLevelFile(numbered);
    return content;
}

}  // namespace Content
