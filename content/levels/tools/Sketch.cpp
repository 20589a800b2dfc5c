#include <algorithm>
#include <cmath>
#include <cstdio>

#include "content/compiler/Package.h"
#include "content/compiler/Steps.h"
#include "content/compiler/level/LevelFile.h"
#include "content/levels/tools/LevelTrial.h"
#include "content/levels/tools/LevelWriter.h"
#include "content/levels/tools/Weaver.h"
#include "content/tools/LevelChoice.h"
#include "play/model/PlayStageLoader.h"

// Makes boards from the ideas in levels/ideas: several for each, of which simulated players
// choose one.
namespace {

namespace fs = std::filesystem;
using Data::Play::Game::GamePlayMode;
using LevelTrial::Kind;
using Sketch::Idea;

constexpr int Tries = 16;  // boards of one idea
constexpr int Games = 16;  // that the average player plays on each

// The text is what gets stored, the level is the same text as the game reads it.
struct Try {
    std::string text;
    Content::Level level;
};

std::vector<Try> MakeTries(const fs::path& legendFile, const Sketch::Motifs& motifs, const Idea& idea, bool isPartOfRun) {
    Sketch::LevelWriter writer(legendFile);
    Content::Legend legend;
    ReadLegend(legend, legendFile, Sketch::ReadFile(legendFile));
    std::vector<Try> tries;
    // The seeds are the same in each run of the tool.
    for (int seed = 1; seed <= Tries; ++seed) {
        Sketch::Board board = Sketch::Weaver(motifs, idea, seed).Take();
        if (isPartOfRun) board = {board.begin() + 1, board.end() - 1};  // runs stack levels that end with a long row
        std::string text = writer.Write(idea, board);
        // Reading the text back means that the players try exactly what would be stored.
        Content::Level level = Content::ReadLevels(legend, idea.file, text).front();
        tries.push_back({std::move(text), std::move(level)});
    }
    return tries;
}

// The level of this number is the stage now. Days of the sign-in and the challenge are tried as main levels.
const Kind& SetStage(const Kind& kind, int number, int stage) {
    // These two kinds start from the table of special stages, so their row goes there and they
    // keep their own way to start.
    if (kind.name == "bonus" || kind.name == "word") {
        Config::ConfSpecialStage row;
        row.ID = number;
        row.StageID = stage;
        row.Move = 1;
        row.Type = static_cast<int>(kind.name == "word" ? GamePlayMode::Word : GamePlayMode::SavePot);
        Config::ConfSpecialStage::Data.Set(number, row);
        return kind;
    }
    // Whatever isn't set below stays as in level 1, which therefore must exist.
    Config::ConfStage row = *Config::ConfStage::Get(1);
    row.ID = number;
    row.StageID = stage;
    Config::ConfStage::Data.Set(number, row);
    // The main kind comes back, so Play starts the row just set and asks the game whether it is
    // won, even for a kind that is otherwise won by its coins.
    return LevelTrial::Kinds[0];
}

// How far a board is from what was wanted: its length, and how much of it is luck.
float Distance(std::vector<int> shots, int wanted) {
    std::ranges::sort(shots);
    auto at = [&](float share) {
        // Of 16 games, the shares 0.1, 0.5 and 0.9 pick the places 1, 7 and 13, counted from 0.
        return static_cast<float>(shots[static_cast<std::size_t>(share * static_cast<float>(shots.size() - 1))]);
    };
    float middle = at(0.5f), wish = static_cast<float>(wanted);
    // With 20 shots wanted, a middle of 25 and a spread from 20 to 30, this is 0.25 + 10 / 25 / 2
    // = 0.45. A game that was not won counts with one shot more than Patience, so boards that are
    // often lost fall far behind.
    return std::abs(middle - wish) / wish + (at(0.9f) - at(0.1f)) / middle / 2;
}

// Level 1 should take 12 shots, level 10 should take 16, and from level 45 on it stays at 30.
int UsualShots(int number) { return std::min(12 + number * 2 / 5, 30); }

std::size_t ChooseBest(const Kind& kind, const Idea& idea, const std::vector<Try>& tries) {
    std::vector<Content::NumberedLevel> stages;
    // Stage ids count from 1 in the order of the tries. The stages only point to the levels, so
    // the tries must outlive them.
    for (const Try& one : tries) stages.push_back({static_cast<int>(stages.size()) + 1, &one.level});
    Logic::HeadlessGame game;
    auto file = std::make_unique<Data::Play::Config::PlayStageBinLoader>(Content::WriteLevelFile(stages));
    Data::Play::PlayDataManager::Instance()->SetStageLoader(std::move(file));

    int wanted = idea.shots > 0 ? idea.shots : UsualShots(idea.number);
    std::vector<float> distances;
    for (const auto& stage : stages) {
        // The row of this number is overwritten for each try, so it has to be set before the games
        // of that try start.
        const Kind& played = SetStage(kind, idea.number, stage.id);
        std::vector<int> shots;
        // Each board meets the same seeds, which keeps the comparison fair.
        for (int seed = 1; seed <= Games; ++seed) {
            shots.push_back(LevelTrial::Play(game, played, idea.number, Logic::SimulatedPlayer::Average, seed).shots);
        }
        distances.push_back(Distance(std::move(shots), wanted));
    }
    // Distances stand in the order of the tries, so the place of the smallest is the index of the
    // try. Of equal ones the first wins.
    return static_cast<std::size_t>(std::ranges::min_element(distances) - distances.begin());
}

void Run(const fs::path& content, std::string_view wanted, LevelChoice choice) {
    Content::Workshop workshop(content, {});
    Content::Package package;
    Content::PackTables(workshop, package);

    fs::path folder = content / "levels";
    Sketch::Motifs motifs = Sketch::ReadMotifs(folder / "motifs");
    bool hasIdea = false;
    for (const Kind& kind : LevelTrial::Kinds) {
        // A kind that doesn't exist matches nothing and ends in the error below.
        if (kind.name != wanted) continue;
        for (const Idea& idea : Sketch::ReadIdeas(folder / "ideas" / kind.name)) {
            if (!choice.Has(idea.number)) continue;
            hasIdea = true;
            std::vector<Try> tries = MakeTries(folder / "legend.txt", motifs, idea, kind.name == "daily");
            // Each level is stored as soon as it is chosen, so an error in a later idea leaves the
            // earlier ones written.
            Sketch::LevelWriter::Store(folder / kind.name, idea.number, tries[ChooseBest(kind, idea, tries)].text);
        }
    }
    if (!hasIdea) throw std::runtime_error(fmt::format("levels/ideas/{} has no such level", wanted));
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "usage: content/sketch KIND [FIRST[-LAST]]\n");
        return 2;
    }
    try {
        Run(arguments[1], arguments[2], count > 3 ? LevelChoice::Read(arguments[3]) : LevelChoice{});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
