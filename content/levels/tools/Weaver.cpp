/*
 * Builds a board out of motifs and colours it. Motifs are hung below each other, their signs are
 * resolved to words, colours or roles, and the roles are then woven into patches of colour.
 * Special things are put in afterwards, because they only go where a bubble already has one of the
 * idea's colours. Patches and puts both work on a spot and its mirror image, which keeps the board
 * near to symmetric. The steps share the board, the random numbers and the set of spots that are
 * taken.
 */
#include "content/levels/tools/Weaver.h"

#include <algorithm>
#include <cstring>

#include "content/compiler/Problem.h"

namespace Sketch {

namespace {

constexpr int RowsSeen = 11;  // when the level starts: the lowest

}  // namespace

// Motifs begin with a long row; one that ends with a long row loses it when another follows.
void Weaver::Hang(const Motifs& motifs, const std::string& name) {
    auto motif = motifs.find(name);
    if (motif == motifs.end()) throw Content::Problem(idea_.file, idea_.line, fmt::format("there is no motif {}", name));
    // Rows with even index are long, so an odd height means that the last row is a long one. After
    // a motif of 5 rows, the next begins at row 4 and takes the place of its last row.
    if (Height() % 2 == 1) board_.pop_back();
    board_.insert(board_.end(), motif->second.begin(), motif->second.end());
}

// Signs of the idea's own legend become words, letters their colours. Digits and ? are woven later.
void Weaver::Resolve(Cell& cell) const {
    if (cell.what.empty()) return;
    // A meaning such as "Boom with Lock" is split into the thing and what sits on it.
    if (auto meaning = idea_.legend.find(cell.what); meaning != idea_.legend.end()) {
        std::size_t with = meaning->second.find(" with ");
        cell.what = meaning->second.substr(0, with);
        if (with != std::string::npos) cell.with = meaning->second.substr(with + 6);
        if (cell.what == "nothing") cell.what.clear();
    }
    // Longer words are finished. A meaning of a single sign goes on, so the legend can also put
    // something on a colour letter or a role.
    if (cell.what.size() != 1) return;
    char sign = cell.what[0];
    if (sign >= 'a' && sign <= 'f') cell.what = Color(sign);
    else if (sign < '1' || sign > '9') cell.what = "?";
}

// 1 is woven of the first two colours, 2 of the next two, 3 of the first three; anything else of all.
std::vector<std::string> Weaver::ColorsOf(const std::string& role) const {
    switch (role[0]) {
        case '1': return {Color('a'), Color('b')};
        case '2': return {Color('c'), Color('d')};
        case '3': return {Color('a'), Color('b'), Color('c')};
        // The second to the fourth colour. The digits 5 to 9 and ? get all of them.
        case '4': return {Color('b'), Color('c'), Color('d')};
        default: return idea_.colors;
    }
}

std::vector<Weaver::Spot> Weaver::Beside(Spot spot) const {
    auto [row, column] = spot;
    std::vector<Spot> spots;
    auto add = [&](int otherRow, int otherColumn) {
        if (otherRow >= 0 && otherRow < Height() && otherColumn >= 0 && otherColumn < Width(otherRow))
            spots.push_back({otherRow, otherColumn});
    };
    // Short rows are shifted by half a bubble: column 3 touches columns 2 and 3 of the next rows
    // if its own row is long, and 3 and 4 if it is short.
    int left = row % 2 == 0 ? column - 1 : column;  // of the two in the rows above and below
    add(row, column - 1);
    add(row, column + 1);
    for (int other : {row - 1, row + 1}) {
        add(other, left);
        add(other, left + 1);
    }
    return spots;
}

// Places outside the board are not among the neighbours, so a wall doesn't count as empty.
int Weaver::CountEmptyBeside(Spot spot) {
    auto spots = Beside(spot);
    return static_cast<int>(std::ranges::count_if(spots, [&](Spot other) { return At(other).what.empty(); }));
}

std::vector<Weaver::Spot> Weaver::All() const {
    std::vector<Spot> spots;
    for (int row = 0; row < Height(); ++row) {
        for (int column = 0; column < Width(row); ++column) spots.push_back({row, column});
    }
    return spots;
}

void Weaver::Weave() {
    std::vector<Spot> spots = All();
    std::ranges::shuffle(spots, random_);
    for (Spot spot : spots) {
        // An earlier patch may have coloured the spot by now, so this is asked only when its turn
        // comes.
        if (IsWoven(At(spot))) GrowPatch(spot);
    }
}

// A few neighbours take one colour, and so does their mirror image.
void Weaver::GrowPatch(Spot from) {
    // The role is kept aside because the first step overwrites it in the cell, and the patch may
    // only grow over cells of the same role.
    std::string role = At(from).what, color = ChooseColor(from, ColorsOf(role));
    std::vector<Spot> patch, edge = {from};
    // With a patch of 3 this gives 2 or 3 cells, and never less than 2 for smaller values.
    // Mirrored cells come on top.
    int size = 2 + Draw(std::max(1, idea_.patch - 1));
    while (!edge.empty() && static_cast<int>(patch.size()) < size) {
        std::size_t pick = static_cast<std::size_t>(Draw(static_cast<int>(edge.size())));
        Spot spot = edge[pick];
        edge.erase(edge.begin() + static_cast<std::ptrdiff_t>(pick));
        // The edge may hold a spot twice, or one that is coloured or has another role. They are
        // dropped here and don't count for the size.
        if (At(spot).what != role) continue;
        At(spot).what = color;
        if (Cell& other = At(Mirror(spot)); other.what == role) other.what = color;
        patch.push_back(spot);
        for (Spot next : Beside(spot)) edge.push_back(next);
    }
}

// The one that fewest neighbours have.
std::string Weaver::ChooseColor(Spot spot, const std::vector<std::string>& colors) {
    std::vector<std::string> best;
    // More than the six neighbours that a spot can have, so the first colour is always taken up.
    long fewest = 100;
    for (const std::string& color : colors) {
        auto beside = Beside(spot);
        long count = std::ranges::count_if(beside, [&](Spot other) { return At(other).what == color; });
        // Counts of 2, 0 and 0 leave the second and third colour, and a draw decides between them.
        // Neighbours that aren't woven yet still hold their role and count for no colour.
        if (count < fewest) best.clear();
        if (count <= fewest) best.push_back(color);
        fewest = std::min(fewest, count);
    }
    return best[static_cast<std::size_t>(Draw(static_cast<int>(best.size())))];
}

bool Weaver::Suits(Spot spot, const Put& put) {
    const Cell& cell = At(spot);
    bool isBubble = std::ranges::find(idea_.colors, cell.what) != idea_.colors.end();
    // Whatever was put in before is left alone, be it in place of a bubble or on one.
    if (!isBubble || !cell.with.empty() || taken_.contains(spot)) return false;
    int height = Height(), width = Width(spot.row), empty = CountEmptyBeside(spot);
    int fromSide = std::min(spot.column, width - 1 - spot.column);
    // All the words must hold, and without any word every free bubble suits.
    for (const std::string& where : put.where) {
        // Of 20 rows, 0 to 5 are high, 6 to 12 middle and 13 to 19 low. A bubble with exactly one
        // empty neighbour is neither at the edge nor deep. A word that isn't listed gets the last
        // case, at least three cells from both sides.
        bool isThere = where == "seen"     ? spot.row >= height - RowsSeen
                       : where == "high"   ? spot.row < height / 3
                       : where == "middle" ? spot.row >= height / 3 && spot.row < height * 2 / 3
                       : where == "low"    ? spot.row >= height * 2 / 3
                       : where == "edge"   ? empty >= 2
                       : where == "deep"   ? empty == 0
                       : where == "side"   ? fromSide < 3
                                           : fromSide >= 3;
        if (!isThere) return false;
    }
    return true;
}

// As far apart from each other as a few draws can tell, in mirrored pairs.
void Weaver::Place(const Put& put) {
    constexpr int Draws = 12;
    std::vector<Spot> spots = All();
    // Only the left half and the middle stay, as the right half is filled through the mirror.
    std::erase_if(spots, [&](Spot spot) { return !Suits(spot, put) || spot.column > Mirror(spot).column; });
    for (int left = put.count; left > 0 && !spots.empty();) {
        Spot best{};
        int farthest = -1;
        for (int draw = 0; draw < Draws; ++draw) {
            Spot spot = spots[static_cast<std::size_t>(Draw(static_cast<int>(spots.size())))];
            bool isMiddle = spot == Mirror(spot);
            // A middle spot is its own mirror and uses up one, so it is wanted when the number
            // left is odd: 3 is best split into one in the middle and a pair. The last draw counts
            // either way, so that some spot is found.
            if (isMiddle != (left % 2 == 1) && draw < Draws - 1) continue;
            int nearest = 100;
            // The larger of the distances in rows and columns counts, to things of earlier puts as
            // well. While nothing is taken, each spot has 100 and the first fitting draw wins.
            for (Spot other : taken_)
                nearest = std::min(nearest, std::max(std::abs(other.row - spot.row), std::abs(other.column - spot.column)));
            if (nearest <= farthest) continue;
            farthest = nearest;
            best = spot;
        }
        if (farthest < 0) break;
        PutIn(best, put, false);
        --left;
        // The other side may differ, so the mirror has to suit by itself. If it doesn't, the rest
        // is placed in later rounds.
        if (left > 0 && best != Mirror(best) && Suits(Mirror(best), put)) {
            PutIn(Mirror(best), put, true);
            --left;
        }
        // The list shrinks in each round, which ends the loop. If it runs out, fewer than the
        // wanted number are placed.
        std::erase(spots, best);
    }
}

std::string MirrorWords(std::string words) {
    // NoClockwise must be tried before Clockwise, which it contains, or it would become
    // NoNoClockwise. Only the first match is swapped, so a Left that became Right isn't turned
    // back.
    for (auto [one, other] : {std::pair{"Left", "Right"}, std::pair{"Right", "Left"}, std::pair{"NoClockwise", "Clockwise"},
                              std::pair{"Clockwise", "NoClockwise"}}) {
        std::size_t place = words.find(one);
        if (place != std::string::npos) return words.replace(place, std::strlen(one), other);
    }
    return words;
}

void Weaver::PutIn(Spot spot, const Put& put, bool isMirrored) {
    std::string what = isMirrored ? MirrorWords(put.what) : put.what;
    // "with Lock" leaves the bubble its colour and sets Lock on it, anything else replaces the
    // bubble.
    if (what.starts_with("with ")) At(spot).with = what.substr(5);
    else At(spot).what = what;
    taken_.insert(spot);
}

// What hangs on nothing would fall as the level starts.
void Weaver::CheckHold() {
    std::set<Spot> held;
    std::vector<Spot> edge;
    for (int column = 0; column < Width(0); ++column) edge.push_back({0, column});
    while (!edge.empty()) {
        Spot spot = edge.back();
        edge.pop_back();
        // Empty cells pass no hold on, and a cell that is already held isn't followed again, so
        // the search ends.
        if (At(spot).what.empty() || !held.insert(spot).second) continue;
        for (Spot next : Beside(spot)) edge.push_back(next);
    }
    for (Spot spot : All()) {
        if (At(spot).what.empty() || held.contains(spot)) continue;
        // The first loose cell from the top is told, with row and column counted from 1.
        throw Content::Problem(idea_.file, idea_.line,
                               fmt::format("cell {} of row {} hangs on nothing", spot.column + 1, spot.row + 1));
    }
}

}  // namespace Sketch
