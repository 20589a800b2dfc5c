#include <fmt/core.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "content/compiler/Package.h"
#include "content/compiler/Steps.h"
#include "content/compiler/Workshop.h"
#include "content/compiler/level/LevelTables.h"
#include "content/compiler/level/LevelText.h"
#include "content/tools/LevelChoice.h"
#include "content/tools/LevelTrial.h"
#include "play/model/PlayStageLoader.h"

// Proves levels: simulated players play them as long as they like, and how many shots each
// game took tells how many would have won with any number of moves.
namespace {

using namespace LevelTrial;
using Content::Level;
using Data::Play::PlayDataManager;
using Logic::HeadlessGame;
using Logic::SimulatedPlayer;

constexpr int Games = 100;  // of each player in each level
constexpr int Processes = 3;   // a game has its process to itself
constexpr const SimulatedPlayer::Skill* Players[] = {&SimulatedPlayer::Beginner, &SimulatedPlayer::Average, &SimulatedPlayer::Expert};
constexpr int AverageOne = 1;  // by whom levels are measured

struct Proof {
    std::array<std::array<Outcome, Games>, std::size(Players)> games;

    // How many of a hundred win with so many moves.
    int Wins(int player, int moves) const {
        return static_cast<int>(std::ranges::count_if(games[player], [=](const Outcome& game) { return game.shots <= moves; })) * 100 / Games;
    }
    // The shots that are enough for this share of the games.
    int ShotsFor(int player, float share) const {
        std::array<int, Games> shots;
        std::ranges::transform(games[player], shots.begin(), &Outcome::shots);
        std::ranges::sort(shots);
        return shots[std::clamp(static_cast<int>(share * Games + 0.5f) - 1, 0, Games - 1)];
    }
    // The score that this share of those who win does not reach.
    int Score(int player, int moves, float share) const {
        std::vector<int> scores;
        for (const Outcome& game : games[player]) {
            if (game.shots <= moves) scores.push_back(game.score + (moves - game.shots) * Config::ConfCommon::Get(0)->ScoreMove);
        }
        std::ranges::sort(scores);
        return scores.empty() ? 0 : scores[static_cast<std::size_t>(share * static_cast<float>(scores.size() - 1))];
    }
};

Proof Prove(HeadlessGame& game, const Kind& kind, int number) {
    Proof proof;
    for (int player = 0; player < static_cast<int>(std::size(Players)); ++player) {
        for (int seed = 0; seed < Games; ++seed) proof.games[player][seed] = Play(game, kind, number, *Players[player], seed + 1);
    }
    return proof;
}

// Each process takes every third level and writes what it saw into a file of its own.
std::vector<Proof> ProveAll(const Kind& kind, const std::vector<int>& numbers, const Content::Bytes& levelFile) {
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
                Proof proof = Prove(game, kind, numbers[i]);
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

constexpr int LeastForThreeStars = 250;
constexpr int BeginnersUpTo = 21;  // the first levels have moves to spare

// The share of average players who win. It falls along the map, and more in hard levels.
float WantedShare(const Kind& kind, const Level& level) {
    if (kind.name != "main") return 0.8f;
    float share = std::max(0.6f, 1 - 0.0035f * static_cast<float>(level.number));
    if (level.difficulty == "Hard") return share - 0.15f;
    return level.difficulty == "SuperHard" ? share - 0.25f : share;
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

void Fit(const std::filesystem::path& content, const Kind& kind, const Level& level, const Proof& proof) {
    int moves = proof.ShotsFor(AverageOne, WantedShare(kind, level));
    if (kind.name == "main") moves += std::max(0, (BeginnersUpTo - level.number) / 3);
    std::ifstream in(content / level.file);
    std::string text(std::istreambuf_iterator<char>(in), {});
    SetLine(text, level.number, "moves", std::to_string(moves));
    if (kind.name == "main") {
        // The stars keep their distance on the score bar, however alike good games score.
        auto rounded = [](int score) { return std::max(score / 50 * 50, 50); };
        int three = std::max(rounded(proof.Score(AverageOne, moves, 0.8f)), LeastForThreeStars);
        int two = std::min(rounded(proof.Score(AverageOne, moves, 0.4f)), rounded(three * 4 / 5));
        int one = std::min(rounded(proof.Score(AverageOne, moves, 0) * 2 / 3), rounded(three / 2));
        SetLine(text, level.number, "stars", fmt::format("{} {} {}", one, two, three));
    }
    std::ofstream(content / level.file) << text;
}

void Print(const Kind& kind, const Level& level, const Proof& proof) {
    std::string line = fmt::format("{} {:<4} {:5} moves  wins", kind.name, level.number, level.moves);
    for (int player = 0; player < static_cast<int>(std::size(Players)); ++player) line += fmt::format(" {:3}", proof.Wins(player, level.moves));
    line += "  shots";
    for (float share : {0.1f, 0.5f, 0.9f}) line += fmt::format(" {:3}", proof.ShotsFor(AverageOne, share));
    std::puts(line.c_str());
}

std::vector<Level> ReadKind(Content::Workshop& workshop, const Kind& kind, LevelChoice choice) {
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

void Run(const std::filesystem::path& content, std::vector<std::string_view> words) {
    bool isFit = !words.empty() && words.front() == "fit";
    if (isFit) words.erase(words.begin());
    std::string_view wanted = words.empty() ? "" : words[0];
    LevelChoice choice = words.size() > 1 ? LevelChoice::Read(words[1]) : LevelChoice{};

    // The tables stay in memory as they are packed.
    Content::Workshop workshop(content, {});
    Content::Package package;
    Content::PackTables(workshop, package);
    Content::Bytes file = Content::ReadLevelContent(workshop).file;
    if (!workshop.Problems().empty()) throw std::runtime_error(workshop.Problems().front());

    for (const Kind& kind : Kinds) {
        if (!wanted.empty() && wanted != kind.name) continue;
        std::vector<Level> levels = ReadKind(workshop, kind, choice);
        std::vector<int> numbers;
        for (const Level& level : levels) numbers.push_back(level.number);
        std::vector<Proof> proofs = ProveAll(kind, numbers, file);
        for (std::size_t i = 0; i < levels.size(); ++i) {
            Print(kind, levels[i], proofs[i]);
            if (isFit) Fit(content, kind, levels[i], proofs[i]);
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    try {
        Run(arguments[1], {arguments + 2, arguments + count});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
