/*
 * Checks the hexagon arithmetic that turns cells into keys, columns and rows, directions and view
 * positions. Several tests convert one way and back, so an error in either direction shows. The
 * three coordinates of a cell must sum to zero, and Z is its row.
 */
#include <gmock/gmock.h>

#include "play/model/Hex.h"

namespace Utils {
namespace {

using testing::ElementsAre;

TEST(Hex, KeysNameEveryCellOnceAndLeadBack) {
    // Each coordinate takes four decimal digits of the key: -1 gives 0001, 1 gives 1001 and 0
    // gives 0000, so (-1, 1, 0) reads 0001'1001'0000.
    EXPECT_EQ(Hex(-1, 1, 0).GetKey(), 1'1001'0000);
    EXPECT_EQ(Hex(1, 0, -1).GetKey(), 1001'0000'0001);
    std::set<std::int64_t> keys;
    for (const Hex& cell : Hex(40, -30, -10).GetRange(60, true, false)) {
        EXPECT_EQ(Hex::GetHexByKey(cell.GetKey()), cell);
        keys.insert(cell.GetKey());
    }
    // A full range of radius n has 3n(n + 1) + 1 cells, here 10981. A smaller set would mean that
    // two cells share a key.
    EXPECT_EQ(keys.size(), 3u * 60 * 61 + 1);
    EXPECT_THROW(Hex(1, 1, 1), std::invalid_argument);
}

TEST(Hex, ColumnsAndRowsHoldBelowTheBoardToo) {
    // Half the row is rounded down, also below zero: row -1 gives -1, so column 0 has X = 0 + 1.
    // Rounding towards zero would shift the odd rows there by one column.
    EXPECT_EQ(Hex::VecToHex(0, -1), Hex(1, 0, -1));
    EXPECT_EQ(Hex::HexToVec(0, 1, -1), (Engine::IntPair{-1, -1}));
    for (int y = -5; y < 6; ++y) {
        Hex cell = Hex::VecToHex(3, y);
        EXPECT_EQ(Hex::HexToVec(cell.X, cell.Y, cell.Z), (Engine::IntPair{3, y}));
    }
}

TEST(Hex, RangesComeInTheOrderThatDrawsRelyOn) {
    EXPECT_THAT(Hex().GetRange(1, false, false),
                ElementsAre(Hex(-1, 0, 1), Hex(-1, 1, 0), Hex(0, -1, 1), Hex(0, 1, -1), Hex(1, -1, 0), Hex(1, 0, -1)));
    // The last flag keeps only the outer ring, 6 * 2 cells.
    EXPECT_EQ(Hex().GetRange(2, false, true).size(), 12u);
    EXPECT_THAT(Hex().GetRange(0, true, false), ElementsAre(Hex()));
    EXPECT_TRUE(Hex().GetRange(0, false, false).empty());
}

TEST(Hex, DirectionsTurnAndReflect) {
    for (int i = 0; i < 6; ++i) {
        auto dir = static_cast<HexDir>(i);
        Hex step = Hex::GetDir(dir);
        EXPECT_EQ(Hex::GetDir(step), dir);
        EXPECT_EQ(Hex::GetDir(HexDirPreset::GetOppositeDir(dir)), step * -1);
        EXPECT_EQ(step.RotateRight(), Hex::GetDir(static_cast<HexDir>((i + 1) % 6)));
        EXPECT_EQ(step.RotateLeft().RotateRight(), step);
    }
    EXPECT_EQ(HexDirPreset::GetReflexHexByX(HexDir::LeftUp), HexDir::LeftDown);
    EXPECT_EQ(HexDirPreset::GetReflexHexByY(HexDir::RightDown), HexDir::LeftDown);
    EXPECT_EQ(Hex::GetDir(Hex(2, -2, 0)), HexDir::None);
    EXPECT_EQ(HexDirPreset::GetOppositeDir(HexDir::None), HexDir::None);
}

TEST(Hex, FindsTheCellUnderAPoint) {
    for (const Hex& cell : Hex(4, -9, 5).GetRange(4, true, false)) {
        Engine::Vec2 place = Hex::GetViewPosByHex(cell.X, cell.Y, cell.Z);
        EXPECT_EQ(Hex::GetHexX(place.x + 0.3f, cell.Z), cell.X);
        EXPECT_EQ(Hex::GetHexZByViewY(place.y), cell.Z);
    }
    EXPECT_EQ(Hex::GetHexX(0, 1), 0);
    EXPECT_EQ(Hex::GetHexZByViewY(-1), 0);
}

}  // namespace
}  // namespace Utils
