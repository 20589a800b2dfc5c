/*
 * Turns the part of the grid on the screen into bit masks and scores possible shots on them. Look
 * reads the grid into one mask for each property and a list of specials; Judge and JudgeBlast only
 * read these, so Look must run again once the board has changed. A shot is followed from its match
 * through the specials it sets off to what loses its hold, and the cells that go are added up by
 * their worth.
 */
#include "autoplay/BoardSight.h"

#include <algorithm>
#include <bit>

#include "play/effects/Reach.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDefine.h"
#include "play/shot/Match.h"

namespace Logic {

using namespace Data::Play;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::GameType;
using Element::ElementData;
using Grid::GridData;
using Play::LeastMatch;
using Play::PlayDefine;
using Utils::HexDirPreset;

namespace {

// What things are worth when they go, in bubbles.
constexpr float OtherWorth = 0.3f, PrizeWorth = 5, AnswerWorth = 1, UncoverWorth = 0.6f;
constexpr float PairWorth = 0.4f, SwallowedWorth = 0.3f;  // of a shot that removes nothing

// What counts depends on the mode: a pot only in SavePot, and a Coin only outside the main levels
// and in neither SavePot nor Word.
bool IsPrize(const ElementData& element) {
    const auto& game = *GameDataManager::Instance();
    auto isAny = [&](std::initializer_list<ElementType> kinds) {
        return std::ranges::any_of(kinds, [&](ElementType kind) { return element.IsSameElementType(kind); });
    };
    if (isAny({ElementType::SevenCellCoin})) return true;
    if (game.GamePlayMode == GamePlayMode::SavePot) return isAny({ElementType::Pot, ElementType::BigPot});
    if (game.GamePlayMode == GamePlayMode::Word) {
        return isAny({ElementType::ScholarSheep}) || element.ObstacleType == ObstacleType::Smoke;
    }
    return game.GameType != GameType::Main && isAny({ElementType::Coin});
}

// A colour is a single bit, and the zeros below it give its index in colors_: 4 becomes 2. Callers
// keep None out, as it has no mask.
int PlaceOf(ItemColor color) { return std::countr_zero(static_cast<unsigned>(color)); }

// What a hit on it brings besides the cells that one can see it reach.
float WorthOfEffect(ElementType kind) {
    switch (kind) {
        case ElementType::ElfBomb: return 10;
        case ElementType::ChainBomb: return 5;
        case ElementType::Rabbit: return 3;
        case ElementType::Painter:
        case ElementType::Octopus: return 2;
        case ElementType::Frog:
        case ElementType::PacMan:
        case ElementType::Peacock:
        case ElementType::SmokeBar: return 1.5f;
        default: return 0.5f;
    }
}

}  // namespace

int BoardSight::Rows::Count() const {
    int count = 0;
    for (std::uint32_t row : *this) count += std::popcount(row);
    return count;
}

void BoardSight::Mark(Rows& rows, Hex cell) const {
    // Adding half the row number straightens the slanted hex coordinate into a column: -1 in row 6
    // is column 2.
    int row = cell.Z - firstRow_, column = cell.X + (cell.Z >> 1);
    // Odd rows have one cell less. Look keeps topRow_ within MostRows and width_ within 32, so
    // neither the index nor the shift can run over.
    bool isOnScreen = row >= 0 && cell.Z <= topRow_ && column >= 0 && column < width_ - (cell.Z & 1);
    if (isOnScreen) rows[row] |= 1u << column;
}

BoardSight::Rows BoardSight::At(Hex cell) const {
    Rows rows{};
    Mark(rows, cell);
    return rows;
}

// Handles a whole row at once. The parity of the index must be that of the grid row, which holds
// because firstRow_ is even. Column 3 of an even row touches columns 2 and 3 of the rows next to
// it, column 3 of an odd row touches 3 and 4.
BoardSight::Rows BoardSight::Beside(const Rows& rows) const {
    Rows result{};
    for (int i = 0; i < MostRows; ++i) {
        std::uint32_t row = rows[i], around = (i > 0 ? rows[i - 1] : 0) | (i + 1 < MostRows ? rows[i + 1] : 0);
        // The cells of odd rows lie half a cell to the right.
        result[i] = row | row << 1 | row >> 1 | around | (i % 2 ? around >> 1 : around << 1);
    }
    return result;
}

// Grows by one ring of neighbours in each pass until nothing is added. The first cells stay in
// even if through lacks them; so the empty cell of a shot counts in its own match.
BoardSight::Rows BoardSight::Spread(Rows from, const Rows& through) const {
    for (Rows next; (next = (Beside(from) & through) | from) != from;) from = next;
    return from;
}

void BoardSight::Look() {
    const GridData& grid = *GridData::Instance();
    // Even, and at least one row under the lowest line, so that a bubble hanging below it still
    // has a bit: MinLine 7 and 8 both give 6.
    firstRow_ = (grid.MinLine - 1) & ~1;
    topRow_ = std::min({grid.MinLine + PlayDefine::MaxLineVisible - 1, grid.MaxLine, firstRow_ + MostRows - 1});
    width_ = std::min(grid.XSpan, 32);
    colors_ = {};
    all_ = anchors_ = covered_ = firm_ = answering_ = holes_ = goals_ = prizes_ = {};
    specials_.clear();
    for (int row = grid.MinLine; row <= topRow_; ++row) {
        for (int column = 0; column < width_ - (row & 1); ++column) {
            const ElementData* element = grid.ElementAt(column, row);
            if (!element) continue;
            // A thing of several cells is seen in each of them.
            Hex cell = Hex::VecToHex(column, row);
            Mark(all_, cell);
            // What hangs above the screen is not seen, so the top row counts as held.
            if (row == topRow_ || element->LinkSelf) Mark(anchors_, cell);
            // A big element is described from its own cell alone, or else its special would be
            // listed once for each cell.
            if (!element->IsBigElement() || cell == element->HexPos) See(*element);
        }
    }
}

void BoardSight::See(const ElementData& element) {
    Hex cell = element.HexPos;
    if (element.HasColor()) {
        for (ItemColor color : PlayDataDefine::GetColors(element.Color)) Mark(colors_[PlaceOf(color)], cell);
    }
    bool isCovered = element.ObstacleType == ObstacleType::Cover || element.ObstacleType == ObstacleType::Cover2 ||
                     element.MonsterType == MonsterType::Slime;
    if (isCovered) Mark(covered_, cell);
    if (!element.CanDestroy) Mark(firm_, cell);

    ElementType kind = element.GetElementType();
    // Never both, because Worth subtracts the two counts from the total.
    if (IsPrize(element)) Mark(prizes_, cell);
    else if (Element::KindOf(kind).Is(Element::Kind::Goal)) Mark(goals_, cell);
    bool answers = kind == ElementType::Clone || kind == ElementType::Ice || kind == ElementType::Pot ||
                   kind == ElementType::Rabbit || kind == ElementType::Coin || element.ObstacleType == ObstacleType::Smoke ||
                   element.MonsterType == MonsterType::Slime;
    if (answers) Mark(answering_, cell);
    if (kind == ElementType::BlackHole) Mark(holes_, cell);
    if (element.CanOpenEffectInHit() && !element.Forbid) SeeSpecial(element);
}

void BoardSight::SeeSpecial(const ElementData& element) {
    Special& special = specials_.emplace_back();
    Hex own = element.HexPos;
    special.place = At(own);
    special.worth = WorthOfEffect(element.GetElementType());
    Play::PlayEffect::EffectStart start = Play::PlayEffect::StartOf(element);
    if (start.Kind == ElementType::DirectChain) start.Step = HexDirPreset::UpLeft;  // mostly shot from below
    // Sets bits even where nothing hangs; the judging methods cut the hit down to all_ afterwards.
    if (start.Kind == ElementType::SevenCellCoin) special.reach.fill(~0u);
    special.isOneColor = start.Kind == ElementType::SameBomb;
    if (start.Kind == ElementType::Octopus) return;  // it only paints
    for (Hex cell : Play::PlayEffect::ReachOf(start).Cells) Mark(special.reach, cell);
}

// Goes through the list until a pass sets off nothing new, since a late special may arm an earlier
// one. Each goes off once, by way of done, so two that reach each other cannot keep the loop
// running.
BoardSight::Rows BoardSight::Explode(Rows hit, Rows armed, ItemColor color, float& worth) const {
    Rows done{};
    for (bool goesOn = true; goesOn;) {
        goesOn = false;
        for (const Special& special : specials_) {
            if ((special.place & armed).IsEmpty() || !(special.place & done).IsEmpty()) continue;
            done = done | special.place;
            worth += special.worth;
            hit = hit | special.place | special.reach;
            if (special.isOneColor && color != ItemColor::None) hit = hit | colors_[PlaceOf(color)];
            armed = armed | hit;
            goesOn = true;
        }
    }
    return hit;
}

// Two goals, one prize and four other cells give 2 + 5 + 4 * 0.3 = 8.2.
float BoardSight::Worth(const Rows& gone) const {
    int goals = (gone & goals_).Count(), prizes = (gone & prizes_).Count();
    return goals + PrizeWorth * prizes + OtherWorth * (gone.Count() - goals - prizes);
}

// Whatever the anchors no longer reach through the remaining cells falls, and is worth as much as
// what was hit. The added cells can hold others up.
float BoardSight::WorthWithFalls(const Rows& gone, const Rows& added) const {
    Rows left = (all_ | added) - gone;
    Rows fallen = left - Spread(anchors_ & left, left);
    return Worth(gone | fallen);
}

float BoardSight::Judge(Hex cell, ItemColor color, Foresight foresight) const {
    Rows own = At(cell), match{};
    if (color != ItemColor::None) match = Spread(own, colors_[PlaceOf(color)]);
    // Counts the shot's own cell too, so 1 means that no neighbour has its colour.
    int size = match.Count();

    float worth = 0;
    Rows hit{};
    if (size >= LeastMatch) hit = match - own;
    if (foresight.Effects) hit = Explode(hit, Beside(own), color, worth);
    hit = hit & all_;
    if (hit.IsEmpty()) {
        if (!(Beside(own) & holes_).IsEmpty()) return SwallowedWorth;
        return size > 1 ? PairWorth : 0;
    }
    // Covered things only lose their cover and firm ones stay, so both go on holding what hangs
    // from them.
    Rows gone = hit - covered_ - firm_;
    // Without taking away the hit, a neighbour that goes anyway would be paid twice.
    if (size >= LeastMatch) worth += AnswerWorth * ((Beside(match) & answering_) - hit).Count();
    worth += UncoverWorth * (hit & covered_).Count();
    return worth + (foresight.Falls ? WorthWithFalls(gone, size >= LeastMatch ? Rows{} : own) : Worth(gone));
}

float BoardSight::JudgeBlast(std::span<const Hex> cells) const {
    Rows hit{};
    for (Hex cell : cells) Mark(hit, cell);
    float worth = 0;
    // All blasted cells are armed at once, and without a colour a one-colour special reaches no
    // further bubbles by it.
    hit = Explode(hit, hit, ItemColor::None, worth) & all_;
    return worth + UncoverWorth * (hit & covered_).Count() + WorthWithFalls(hit - covered_ - firm_, {});
}

}  // namespace Logic
