#pragma once

#include <random>

#include "content/levels/tools/Idea.h"

namespace Sketch {

// Makes a board of an idea: hangs its motifs below each other, weaves small patches of
// colour into them, and puts in what the idea asks for, everything in mirrored pairs.
// Another seed gives another board.
class Weaver {
public:
    Weaver(const Motifs& motifs, const Idea& idea, int seed) : idea_(idea), random_(seed) {
        for (const std::string& name : idea.motifs) Hang(motifs, name);
        for (auto& row : board_) {
            for (Cell& cell : row) Resolve(cell);
        }
        Weave();
        for (const Put& put : idea.puts) Place(put);
        CheckHold();
    }
    Board Take() { return std::move(board_); }

private:
    struct Spot {
        int row, column;
        auto operator<=>(const Spot&) const = default;
    };

    int Draw(int count) { return static_cast<int>(random_() % static_cast<unsigned>(count)); }
    int Height() const { return static_cast<int>(board_.size()); }
    int Width(int row) const { return static_cast<int>(board_[row].size()); }
    Cell& At(Spot spot) { return board_[spot.row][spot.column]; }
    Spot Mirror(Spot spot) const { return {spot.row, Width(spot.row) - 1 - spot.column}; }
    std::vector<Spot> Beside(Spot spot) const;
    int CountEmptyBeside(Spot spot);
    std::vector<Spot> All() const;

    void Hang(const Motifs& motifs, const std::string& name);
    void Resolve(Cell& cell) const;
    const std::string& Color(char role) const { return idea_.colors[static_cast<std::size_t>(role - 'a') % idea_.colors.size()]; }
    std::vector<std::string> ColorsOf(const std::string& role) const;
    static bool IsWoven(const Cell& cell) { return cell.what.size() == 1; }
    void Weave();
    void GrowPatch(Spot from);
    std::string ChooseColor(Spot spot, const std::vector<std::string>& colors);
    void Place(const Put& put);
    bool Suits(Spot spot, const Put& put);
    void PutIn(Spot spot, const Put& put, bool isMirrored);
    void CheckHold();

    const Idea& idea_;
    std::minstd_rand random_;
    Board board_;
    std::set<Spot> taken_;  // by what was put in
};

}  // namespace Sketch
