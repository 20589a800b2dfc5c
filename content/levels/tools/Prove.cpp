#include <fmt/core.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <span>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "autoplay/BoardFaults.h"
#include "content/compiler/Package.h"
#include "content/compiler/Steps.h"
#include "content/compiler/Workshop.h"
#include "content/compiler/Xml.h"
#include "content/compiler/level/LevelTables.h"
#include "content/compiler/level/LevelText.h"
#include "content/levels/tools/Hang.h"
#include "content/levels/tools/LevelTrial.h"
#include "content/tools/LevelChoice.h"
#include "play/model/PlayStageLoader.h"

// Proves levels: simulated players play them as long as they like, and how many shots each
// game took tells how many would have won with any number of moves.
namespace {

using namespace LevelTrial;
using Content::Level;
using Data::Play::PlayDataManager;
using Logic::HeadlessGame;
using Logic::SimulatedPlayer;

constexpr int Games = 100;    // of each player in each level
constexpr int Processes = 3;  // a game has its process to itself
// Levels are proved with other games than they were fitted with.
constexpr int FirstProofSeed = 1, FirstFitSeed = 1001;

enum Grade { Beginner, Average, Expert, Grades };
constexpr const SimulatedPlayer::Skill* Players[Grades] = {&SimulatedPlayer::Beginner, &SimulatedPlayer::Average,
                                                           &SimulatedPlayer::Expert};

// Some games of one level.
struct Sample {
    std::span<const Outcome> games;

    // The shots that are enough for this share of the games.
    int ShotsFor(float share) const {
        std::vector<int> shots;
        for (const Outcome& game : games) shots.push_back(game.shots);
        std::ranges::sort(shots);
        return shots[static_cast<std::size_t>(share * static_cast<float>(shots.size() - 1) + 0.5f)];
    }
    // The moves with which about this share of the games is won: one shot more or less may decide many.
    int MovesFor(float share) const {
        int enough = ShotsFor(share);
        if (enough > Patience) return enough;
        auto distance = [&](int moves) {
            auto wins = std::ranges::count_if(games, [&](const Outcome& game) { return game.shots <= moves; });
            return std::abs(static_cast<float>(wins) / static_cast<float>(games.size()) - share);
        };
        return distance(enough - 1) < distance(enough) ? enough - 1 : enough;
    }
    // The games that are won with so many moves, with their whole scores, the lowest first.
    std::vector<Outcome> Wins(int moves) const {
        std::vector<Outcome> wins;
        for (const Outcome& game : games) {
            if (game.shots <= moves)
                wins.push_back({game.shots, game.score + (moves - game.shots) * Config::ConfCommon::Get(0)->ScoreMove});
        }
        std::ranges::sort(wins, {}, &Outcome::score);
        return wins;
    }
};

struct Proof {
    std::array<Outcome, Grades * Games> games;

    Sample Of(Grade grade) const { return {std::span(games).subspan(grade * Games, Games)}; }
    // Those for whom the game is made: as many beginners as average players.
    Sample Casual() const { return {std::span(games).first(Expert * Games)}; }
};

Proof Prove(HeadlessGame& game, const Kind& kind, int number, int firstSeed) {
    Proof proof;
    for (int i = 0; i < Grades * Games; ++i) proof.games[i] = Play(game, kind, number, *Players[i / Games], firstSeed + i);
    return proof;
}

// Each process takes every third level and writes what it saw into a file of its own.
std::vector<Proof> ProveAll(const Kind& kind, const std::vector<int>& numbers, const Content::Bytes& levelFile, int firstSeed) {
    std::array<std::FILE*, Processes> files;
    std::array<pid_t, Processes> children;
    for (int process = 0; process < Processes; ++process) {
        files[process] = std::tmpfile();
        children[process] = fork();
        if (children[process] != 0) continue;
        try {
            HeadlessGame game;
            PlayDataManager::Instance()->SetStageLoader(std::make_unique<Data::Play::Config::PlayStageBinLoader>(levelFile));
            for (std::size_t i = process; i < numbers.size(); i += Processes) {
                Proof proof = Prove(game, kind, numbers[i], firstSeed);
                std::fwrite(&proof, sizeof proof, 1, files[process]);
            }
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            std::fflush(files[process]);
            _exit(1);
        }
        std::fflush(files[process]);
        _exit(0);
    }

    std::vector<Proof> proofs(numbers.size());
    for (int process = 0; process < Processes; ++process) {
        int status = 0;
        waitpid(children[process], &status, 0);
        if (status != 0) throw std::runtime_error("a game went wrong");
        std::rewind(files[process]);
        for (std::size_t i = process; i < numbers.size(); i += Processes) {
            if (std::fread(&proofs[i], sizeof(Proof), 1, files[process]) != 1) throw std::runtime_error("a result is missing");
        }
        std::fclose(files[process]);
    }
    return proofs;
}

// --- what a level should be like

// Shares of casual players who win: they fall fast at first, and slowly once everybody knows the game.
constexpr float FirstShare = 0.98f, LossPerLevel = 0.0015f, SlowLossPerLevel = 0.0003f;
constexpr int SlowFrom = 100;
constexpr float HardLoss = 0.22f, SuperHardLoss = 0.3f, BreatherGain = 0.06f;
constexpr float SideShare = 0.85f;  // of bonus and word levels
constexpr float GiftShare = 0.95f;  // of the sign-in
constexpr float PartShare = 0.3f;   // of a part of a run: there it needn't be cleared to the last bubble

// Shares of those who win that stay below two and three stars.
constexpr float BelowTwoStars = 0.15f, BelowThreeStars = 0.5f, BelowThreeStarsInLessons = 0.25f;
constexpr int LeastForThreeStars = 250;

constexpr int LeastMoves = 15;  // of a main level, or the warning of the last ones would come at once
constexpr int Lessons = 10;     // the first levels: there nobody is even warned of the last moves

// It falls along the map, dips in hard levels and recovers behind them.
float WantedShare(const Kind& kind, const Level& level) {
    if (kind.name == "daily") return PartShare;
    if (kind.name != "main") return kind.isForCoins ? GiftShare : SideShare;
    int fast = std::min(level.number, SlowFrom);
    float share =
        FirstShare - LossPerLevel * static_cast<float>(fast) - SlowLossPerLevel * static_cast<float>(level.number - fast);
    if (level.difficulty != "Easy") return share - (level.difficulty == "Hard" ? HardLoss : SuperHardLoss);
    const auto* before = level.number > 1 ? Config::ConfStage::Get(level.number - 1) : nullptr;
    bool isBreather = before && before->DifficultLv != Data::Level::LevelMode::Easy;
    return isBreather ? std::min(share + BreatherGain, FirstShare) : share;
}

// Whoever wins has a star. They keep their distance on the score bar, however alike good games score.
std::string StarScores(const std::vector<Outcome>& wins, bool isLesson) {
    auto above = [&](float share) { return wins[static_cast<std::size_t>(share * static_cast<float>(wins.size() - 1))].score; };
    auto rounded = [](int score) { return std::max(score / 50 * 50, 100); };
    int three = std::max(rounded(above(isLesson ? BelowThreeStarsInLessons : BelowThreeStars)), LeastForThreeStars);
    int two = rounded(std::min(above(BelowTwoStars), three * 4 / 5));
    int one = rounded(std::min(above(0) * 2 / 3, three / 2));
    return fmt::format("{} {} {}", one, two, three);
}

// Replaces the line that begins with the word in the level of this number.
void SetLine(std::string& text, int number, std::string_view word, const std::string& value) {
    std::istringstream lines(text);
    std::string result, line;
    bool isInLevel = false;
    while (std::getline(lines, line)) {
        if (line.starts_with("level ")) isInLevel = line == fmt::format("level {}", number);
        if (isInLevel && line.starts_with(fmt::format("{} ", word))) line = fmt::format("{} {}", word, value);
        result += line + '\n';
    }
    text = result;
}

void Fit(const std::filesystem::path& content, const Kind& kind, Level& level, const Proof& proof) {
    bool isMain = kind.name == "main", isLesson = isMain && level.number <= Lessons;
    level.moves = proof.Casual().MovesFor(WantedShare(kind, level));
    if (level.moves > Patience)
        throw std::runtime_error(fmt::format("{} {} is won too seldom with any number of moves", kind.name, level.number));
    if (isLesson) level.moves += Config::ConfCommon::Get(0)->LastMovesWarning;
    if (isMain) level.moves = std::max(level.moves, LeastMoves);

    std::ifstream in(content / level.file);
    std::string text(std::istreambuf_iterator<char>(in), {});
    SetLine(text, level.number, "moves", std::to_string(level.moves));
    if (isMain) {
        level.stars = StarScores(proof.Casual().Wins(level.moves), isLesson);
        SetLine(text, level.number, "stars", level.stars);
    }
    std::ofstream(content / level.file) << text;
}

// --- the table

constexpr const char* Heading = "level                moves   wins of 100   moves left  stars         shots   top  cut";

// Moves left and stars are the means of casual players who win.
void Print(const Kind& kind, const Level& level, const Proof& proof) {
    fmt::print("{:<5} {:<4} {:<9} {:5}  ", kind.name, level.number, level.difficulty == "Easy" ? "" : level.difficulty,
               level.moves);
    for (Grade grade : {Beginner, Average, Expert}) fmt::print("{:4}", proof.Of(grade).Wins(level.moves).size() * 100 / Games);

    std::vector<Outcome> wins = proof.Casual().Wins(level.moves);
    std::vector<float> marks = Content::Numbers(level.stars);
    double left = 0, stars = 0;
    for (const Outcome& win : wins) {
        left += level.moves - win.shots;
        stars +=
            static_cast<double>(std::ranges::count_if(marks, [&](float mark) { return mark <= static_cast<float>(win.score); }));
    }
    double count = std::max(1.0, static_cast<double>(wins.size()));
    fmt::print("{:13.1f}{:>7}  ", left / count, kind.name == "main" ? fmt::format("{:.1f}", stars / count) : "-");
    for (float share : {0.1f, 0.5f, 0.9f}) fmt::print("{:4}", proof.Casual().ShotsFor(share));
    if (Hang hang(level.rows); hang.top > 0) fmt::print("{:6}{:5}", hang.top, hang.cut);  // a run isn't drawn
    fmt::print("\n");
}

// Below the line of each main level: what is wrong with its board as it begins.
void PrintFaults(HeadlessGame& game, const Kind& kind, int number) {
    if (kind.name != "main" || !kind.start(game, number, FirstProofSeed)) return;
    for (const std::string& fault : Logic::BoardFaults(number)) fmt::print("           {}\n", fault);
}

// A run has no file, and the moves of its four parts.
std::vector<Level> Runs(LevelChoice choice) {
    std::vector<Level> runs;
    for (const auto& [id, row] : Config::ConfDcStage::Data) {
        if (!choice.Has(id)) continue;
        Level& run = runs.emplace_back();
        run.number = id;
        run.moves = row.Move1 + row.Move2 + row.Move3 + row.Move4;
    }
    return runs;
}

std::vector<Level> ReadKind(Content::Workshop& workshop, const Kind& kind, LevelChoice choice) {
    if (kind.name == "run") return Runs(choice);
    Content::Legend legend;
    ReadLegend(legend, "levels/legend.txt", workshop.Read("levels/legend.txt"));
    std::vector<Level> levels;
    for (const auto& file : workshop.Files(fmt::format("levels/{}", kind.name), ".txt")) {
        for (Level& level : ReadLevels(legend, file, workshop.Read(file))) {
            if (choice.Has(level.number)) levels.push_back(std::move(level));
        }
    }
    return levels;
}

int Run(const std::filesystem::path& content, std::vector<std::string_view> words) {
    bool isFit = !words.empty() && words.front() == "fit";
    if (isFit) words.erase(words.begin());
    std::string_view wanted = words.empty() ? "" : words[0];
    LevelChoice choice = words.size() > 1 ? LevelChoice::Read(words[1]) : LevelChoice{};

    // The tables stay in memory as they are packed.
    Content::Workshop workshop(content, {});
    Content::Package package;
    Content::PackTables(workshop, package);
    if (!workshop.Problems().empty()) return 1;  // they are told
    Content::Bytes file = Content::ReadLevelContent(workshop).file;

    std::puts(Heading);
    bool hasLevel = false;
    for (const Kind& kind : Kinds) {
        if ((!wanted.empty() && wanted != kind.name) || (isFit && kind.name == "run")) continue;
        std::vector<Level> levels = ReadKind(workshop, kind, choice);
        hasLevel |= !levels.empty();
        std::vector<int> numbers;
        for (const Level& level : levels) numbers.push_back(level.number);
        std::vector<Proof> proofs = ProveAll(kind, numbers, file, isFit ? FirstFitSeed : FirstProofSeed);
        HeadlessGame game;
        PlayDataManager::Instance()->SetStageLoader(std::make_unique<Data::Play::Config::PlayStageBinLoader>(file));
        for (std::size_t i = 0; i < levels.size(); ++i) {
            if (isFit) Fit(content, kind, levels[i], proofs[i]);
            Print(kind, levels[i], proofs[i]);
            PrintFaults(game, kind, levels[i].number);
        }
    }
    if (!hasLevel) throw std::runtime_error("there is no such level");
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    try {
        return Run(arguments[1], {arguments + 2, arguments + count});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
