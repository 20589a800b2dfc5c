/*
 * Checks the shot tracer in three ways: against a slow second tracer, against rules that any path
 * must keep, and on small boards with known results. PlainTracer follows the ray row by row,
 * turning it at the walls and the ceiling, and fills a ShotPath that can be compared point by
 * point. Random boards come from seeded generators, so a failure can be repeated. Paths carry two
 * lists of equal length in the plain tracer, one for the ball and one for the aiming line, which
 * differ where the shot comes to rest.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <random>

#include "core/utils/MathUtils.h"
#include "play/effects/Targets.h"
#include "play/shot/ShotTracer.h"
#include "tests/play/Board.h"

namespace Logic::Play {
namespace {

using Engine::Vec2;
using Engine::Vec3;
using PlayTest::Board;
using Utils::Hex;
using Utils::MathUtils;

ShotPath Shoot(Vec2 touch, bool canReflect = true, bool canPass = true) {
    ShotPath path;
    ShotTracer::GetTargetCell(touch, {}, path, canReflect, canPass);
    return path;
}

// Turns the slanted hex X into a column by adding half the row: X 4 in row 2 gives "5,2".
std::string At(const std::optional<Hex>& cell) {
    return cell ? std::to_string(cell->X + (cell->Z >> 1)) + "," + std::to_string(cell->Z) : "none";
}

// The slow way: every cell of a row, each against the ray, with lines through two points.
class PlainTracer {
public:
    // The path must already hold the starting point in both lists, since Land looks at their last
    // entries.
    explicit PlainTracer(ShotPath& path) : path_(path) {}

    // Follows the ray through the band of one row, half a cell to either side of its middle, and
    // calls itself for the next row or after a bounce. In the top row the band ends at the middle,
    // where the ceiling is.
    void Up(Vec2 start, Vec2 touch, int row) {
        // Ends a nearly level shot that would go from wall to wall for a very long time.
        if (path_.BallPoints.size() > 20) return;
        float middle = Hex::GetPosY(row), bottom = middle - 0.5f, top = row == topLine_ ? middle : middle + 0.5f;
        // If the ray starts inside the band, as after a bounce, it enters where it starts; drawn
        // back to the bottom edge, it would lie beyond the wall.
        float entry = bottom < start.y ? start.x : XAt(start, touch, bottom), exit = XAt(start, touch, top);
        bool isRight = start.x - touch.x <= 0;
        float wall = isRight ? 10 : 0;
        // A wall reached before this band turns the ray first, so that no cell is tried on a line
        // the shot never flies. A wall inside the band comes after Scan, because the cells before
        // it may stop the shot.
        if (isRight ? entry > wall : entry < wall) return Up(Bounce(start, touch, wall), mirrored_, row);
        if (Scan(start, touch, row, entry, exit, true)) return;
        if (isRight ? exit > wall : exit < wall) return Up(Bounce(start, touch, wall), mirrored_, row);
        if (row < topLine_) return Up(start, touch, row + 1);
        Vec2 ceiling{exit, middle};
        Add(ceiling);
        lineEnd_ = ceiling;
        // The start is mirrored at the ceiling, so the line keeps its sideways direction: start
        // (5, 0) and ceiling (8, 6) give (5, 12) to (8, 6), down and to the right.
        Down({start.x, 2 * middle - start.y}, ceiling, row);
    }

    // The same walk downwards. It ends without a target once the lowest row is passed, whatever
    // cells were crossed before.
    void Down(Vec2 start, Vec2 touch, int row) {
        if (path_.BallPoints.size() > 20) return;
        float middle = Hex::GetPosY(row), bottom = middle - 0.5f, top = row == topLine_ ? middle : middle + 0.5f;
        float entry = XAt(start, touch, top), exit = XAt(start, touch, bottom);
        bool isRight = start.x - touch.x <= 0;
        float wall = isRight ? 10 : 0;
        if (isRight ? entry > wall : entry < wall) return Down(Bounce(start, touch, wall), mirrored_, row);
        if (Scan(start, touch, row, entry, exit, false)) return;
        if (isRight ? exit > wall : exit < wall) return Down(Bounce(start, touch, wall), mirrored_, row);
        if (row > grid_.MinLine) return Down(start, touch, row - 1);
        path_.Target.reset();
    }

private:
    static float XAt(Vec2 start, Vec2 touch, float y) {
        return MathUtils::GetThreeXByTwoPoint(start.x, start.y, touch.x, touch.y, y);
    }
    void Add(Vec2 point) {
        path_.BallPoints.push_back(point);
        path_.LinePoints.push_back(point);
    }
    // The line goes on through the start mirrored at the height of the bounce: from (5, 0) to the
    // wall at (10, 4), the second point becomes (5, 8).
    Vec2 Bounce(Vec2 start, Vec2 touch, float wall) {
        Vec2 point{wall, MathUtils::GetThreeYByTwoPoint(start.x, start.y, touch.x, touch.y, wall)};
        Add(point);
        mirrored_ = {start.x, 2 * point.y - start.y};
        return point;
    }
    bool Blocks(int column, int row) const {
        const ElementData* element = grid_.ElementAt(column, row);
        return element && !element->CanPass;
    }

    // Tries the cells of one row in the order of flight and returns true if the shot landed. False
    // only means that this row did not stop it, and the caller goes on.
    bool Scan(Vec2 start, Vec2 touch, int row, float entry, float exit, bool isUp) {
        bool isRight = start.x - touch.x <= 0;
        int width = grid_.XSpan - (row & 1), shift = row >> 1;
        int first = Hex::GetHexX(entry, row) + shift, last = Hex::GetHexX(exit, row) + shift;
        for (int i = -20; i <= 40; ++i) {
            // Runs from -20 up to 40 or from 40 down to -20, depending on the direction; the next
            // line cuts this to the cells between entry and exit.
            int column = first <= last ? i : 20 - i;
            if (column < std::min(first, last) || column > std::max(first, last)) continue;
            if (column < 0 || column >= width) {
                // Beyond the side the shot comes from there is nothing to meet. Beyond the side it
                // flies to, the cell at the edge stands in, and the wall is left to the caller.
                if ((column < 0) == isRight) continue;
                int edge = column < 0 ? 0 : width - 1;
                if (Blocks(edge, row)) return false;
                Pass(edge, row);
                lineEnd_ = Hex::GetViewPosByVector2(edge, row);
                return false;
            }
            Vec2 center = Hex::GetViewPosByVector2(column, row);
            if (!MathUtils::IsCircleIntersectLine(start, touch, center, 0.5f)) continue;
            if (Blocks(column, row)) return Land(column, row, isUp);
            Pass(column, row);
            lineEnd_ = MathUtils::LineInterCircle(start, touch, center, 0.5f, !isUp);
            // The line stops at the middle of the top row and may not touch the neighbours there,
            // although the ball would. So both sides are tried: the one ahead at once, the one
            // behind only within one cell of the exit.
            if (!isUp || row != topLine_) continue;
            int ahead = isRight ? 1 : -1;
            float behind = Hex::GetViewPosByVector2(column - ahead, row).x;
            bool isClose = isRight ? exit - behind <= 1 : behind - exit <= 1;
            if (Blocks(column + ahead, row)) return Land(column + ahead, row, isUp);
            if (Blocks(column - ahead, row) && isClose) return Land(column - ahead, row, isUp);
        }
        return false;
    }

    // Each call replaces the target, so on landing it is the last cell crossed. A row may be
    // scanned again after a bounce, so elements are entered once.
    void Pass(int column, int row) {
        path_.Target = Hex::VecToHex(column, row);
        ElementData* element = grid_.ElementAt(column, row);
        auto& passed = path_.Passed;
        if (element && std::find(passed.begin(), passed.end(), element) == passed.end()) passed.push_back(element);
    }

    bool Land(int column, int row, bool isUp) {
        path_.FinalElementPos = grid_.ElementAt(column, row)->HexPos;
        // Turns heights round for the way down, so that "further along" is a larger number in both
        // directions.
        float sign = isUp ? 1 : -1;
        if (Hex::GetPosY(row) * sign <= path_.BallPoints.back().y * sign) return true;
        // The line would end before its last corner, for example at height 4.0 after a bounce at
        // 4.2, so that corner is taken out of both lists.
        if (lineEnd_.y * sign <= path_.LinePoints.back().y * sign) {
            path_.BallPoints.pop_back();
            path_.LinePoints.pop_back();
        }
        path_.BallPoints.push_back(Hex::GetViewPosByHex(path_.Target->X, path_.Target->Y, path_.Target->Z));
        path_.LinePoints.push_back(lineEnd_);
        return true;
    }

    const Data::Play::Grid::GridData& grid_ = *Data::Play::Grid::GridData::Instance();
    // The top row in view, or the top of the board if that is lower. It is read when the tracer is
    // made, so the board must exist by then.
    const int topLine_ = std::min(grid_.MinLine + PlayDefine::MaxLineVisible - 1, grid_.MaxLine);
    ShotPath& path_;
    Vec2 mirrored_, lineEnd_;
};

std::string RandomBoard(std::mt19937& random, int rows, int holes) {
    std::string text;
    for (int row = rows - 1; row >= 0; --row) {
        for (int x = 0; x < 11 - row % 2; ++x) {
            int what = random() % 100;
            // Out of 100, holes are empty, the next 10 are ghosts and the rest B. With 90 or 99
            // holes no B is left at all.
            text += what < holes ? ". " : what < holes + 10 ? "R+Ghost! " : "B ";
        }
        text += '\n';
    }
    return text;
}

TEST(ShotTracer, FindsWhatATestOfEveryCellFinds) {
    std::mt19937 random(7);
    for (int holes : {0, 30, 60, 90, 99}) {
        for (int rows : {3, 11, 16}) {
            Board board(RandomBoard(random, rows, holes));
            Vec2 launcher = BoardPlace::Launcher().XY();
            for (int shot = 0; shot < 200; ++shot) {
                // From 12 up to 167.99 degrees, in steps of a hundredth.
                float angle = (12 + random() % 15600 / 100.0f) * 3.14159265f / 180;
                Vec2 touch{std::cos(angle), std::sin(angle)};
                ShotPath path = Shoot(touch), plain;
                plain.BallPoints = plain.LinePoints = {launcher};
                // Begins in the row below the lowest one, so that the way from the launcher to the
                // board is covered too.
                PlainTracer(plain).Up(launcher, launcher + touch, board.Grid.MinLine - 1);

                SCOPED_TRACE(std::to_string(angle * 180 / 3.14159265f) + " degrees, " + std::to_string(rows) + " rows");
                ASSERT_EQ(At(path.Target), At(plain.Target));
                ASSERT_EQ(At(path.FinalElementPos), At(plain.FinalElementPos));
                ASSERT_EQ(path.Passed, plain.Passed);
                // The plain way does not follow a lost shot below the board.
                ASSERT_GE(path.BallPoints.size(), plain.BallPoints.size());
                // Only a lost shot may have more points than the plain one; with a target the
                // numbers must match.
                ASSERT_TRUE(!path.Target || path.BallPoints.size() == plain.BallPoints.size());
                for (std::size_t i = 0; i < plain.BallPoints.size(); ++i) {
                    ASSERT_LT((path.BallPoints[i] - plain.BallPoints[i]).Length(), 0.01f);
                    ASSERT_LT((path.LinePoints[i] - plain.LinePoints[i]).Length(), 0.01f);
                }
            }
        }
    }
}

float Distance(Vec2 point, Vec2 from, Vec2 to) {
    Vec2 way = to - from, there = point - from;
    // Clamped to the stretch, so a bubble beyond either end is measured to that end and not to the
    // endless line.
    float along = std::clamp((there.x * way.x + there.y * way.y) / (way.x * way.x + way.y * way.y), 0.0f, 1.0f);
    return (there - way * along).Length();
}

std::string BoardWithMirrors(std::mt19937& random, int width) {
    constexpr const char* Mirrors[] = {"Board1:Left ", "Board1:LeftUp ", "Board1:RightUp "};
    std::string text;
    for (int row = 10; row >= 0; --row) {
        for (int x = 0; x < width - row % 2; ++x) {
            int what = random() % 100;
            // 80 of 100 are empty, 17 are B, and 80, 81 and 82 pick the mirrors 2, 0 and 1.
            text += what < 80 ? ". " : what < 83 ? Mirrors[what % 3] : "B ";
        }
        text += '\n';
    }
    return text;
}

// Knows nothing of rows: each stretch against each bubble.
TEST(ShotTracer, NeverGoesThroughABubbleAndFliesAllTheWayToItsCell) {
    constexpr float Grazing = 0.3f;  // of a cell, from its middle
    std::mt19937 random(11);
    for (int round = 0; round < 150; ++round) {
        // Widths of 9, 11 and 13 in turn, so the walls are not always in the same place.
        Board board(BoardWithMirrors(random, 9 + round % 3 * 2));
        auto bubbles = PlayEffect::ElementsIn(RowsInReach());
        // A big element covers several cells, so the distance to a single centre would say nothing
        // about it.
        std::erase_if(bubbles, [](const auto& element) { return element->IsBigElement(); });
        for (float angle = 0.21f; angle < 2.93f; angle += 0.03f) {
            SCOPED_TRACE("board " + std::to_string(round) + ", angle " + std::to_string(angle));
            ShotPath path = Shoot({std::cos(angle), std::sin(angle)});
            for (const auto& bubble : bubbles) {
                Vec2 center = Hex::GetViewPosByVector2(bubble->PosX, bubble->PosY);
                for (std::size_t i = 1; i < path.LinePoints.size(); ++i) {
                    ASSERT_GT(Distance(center, path.LinePoints[i - 1].XY(), path.LinePoints[i].XY()),
                              Grazing * PlayDefine::RararaScale);
                }
            }
            if (!path.Target) continue;
            Hex cell = *path.Target;
            ASSERT_FALSE(board.Grid.ElementAt(cell));
            // A bubble may rest only at the ceiling or beside something; anywhere else it would
            // hang in the air.
            ASSERT_TRUE(cell.Z == board.Grid.MaxLine || !PlayEffect::ElementsAt(cell.GetNeighbor()).empty());
            ASSERT_EQ(path.BallPoints.back().XY(), Hex::GetViewPosByHex(cell.X, cell.Y, cell.Z));
        }
    }
}

TEST(ShotTracer, StraightUpRestsBelowWhatItMeets) {
    Board board(R"(
        B B B B B B B B B B B
         . . . . . . . . . .
        . . . . . . . . . . .
         . . . . . B . . . .
        R . . . . . . . . . R)");
    ShotPath path = Shoot({0, 1});
    EXPECT_EQ(At(path.Target), "5,0");
    EXPECT_EQ(At(path.FinalElementPos), "5,1");
    ASSERT_EQ(path.BallPoints.size(), 2u);
    EXPECT_NEAR(path.LinePoints.back().y, 0.5f, 0.01f);  // where it leaves the cell
}

TEST(ShotTracer, WhatMeetsNothingFallsOut) {
    Board board("R . . . . . . . . . .\n . . . . . . . . . .\n. . . . . . . . . . R");
    ShotPath path = Shoot({0, 1});
    EXPECT_EQ(path.Target, std::nullopt);
    ASSERT_EQ(path.BallPoints.size(), 3u);
    // The three points are the launcher, the turn at the ceiling and the end of the fall.
    EXPECT_FLOAT_EQ(path.BallPoints[1].y - path.BallPoints[2].y, 23);
}

TEST(ShotTracer, BoardsAreMirrors) {
    struct Case {
        const char* board;
        Vec2 touch;
        Vec2 turned;  // the way it goes on
    };
    constexpr const char* Level = ". . . . Board1:Left Board1:Left Board1:Left . . . .";
    // Each board lies half a cell further left than the one above, which makes a slope of 60
    // degrees. A shot at 90 degrees leaves it at 2 * 60 - 90 = 30, the direction (0.866, 0.5).
    constexpr const char* Slanted = R"(. . . . . . Board1:RightUp . . . .
         . . . . . Board1:RightUp . . . .
        . . . . . Board1:RightUp . . . . .
         . . . . Board1:RightUp . . . . .)";
    for (auto [text, touch, turned] : {
             Case{Level, {0.05f, 1}, {0.05f, -1}},
             {Level, {-0.05f, 1}, {-0.05f, -1}},
             {Slanted, {0, 1}, {0.866f, 0.5f}},
             {". . . . . Board1:Left . . . . .", {0, 1}, {0, -1}},
         }) {
        // Two rows are put on top, so each text has to begin with a row of 11.
        Board board(std::string("B B B B B B B B B B B\n . . . . . . . . . .\n") + text);
        ShotPath path = Shoot(touch);
        ASSERT_GE(path.LinePoints.size(), 3u) << text;
        // The stretch after the first turn; its length depends on the board, so only the direction
        // is compared.
        Vec3 way = path.LinePoints[2] - path.LinePoints[1];
        EXPECT_NEAR(way.x / way.Length(), turned.x / turned.Length(), 0.01f) << text;
        EXPECT_NEAR(way.y / way.Length(), turned.y / turned.Length(), 0.01f) << text;
    }
}

TEST(ShotTracer, TheLaserCoversWhatIsCloseToItsLine) {
    Board board(R"(
        B B B B B B B B B B B
         B B B B B B B B B B
        B . . . . . . . . . B)");
    std::string cells;
    // The line leans slightly to the right, so in row 2 column 6 counts beside column 5, and
    // column 4 does not. In row 1 the line runs between columns 4 and 5 and takes both.
    for (Hex cell : ShotTracer::GetTargetCellForLaser({0.01f, 1}, {})) cells += At(cell) + " ";
    EXPECT_EQ(cells, "4,1 5,1 5,2 6,2 ");
}

}  // namespace
}  // namespace Logic::Play
