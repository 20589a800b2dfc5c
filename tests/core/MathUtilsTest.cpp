/*
 * Checks plane geometry on points worked out by hand: distances to a line, steps along it,
 * crossings and angles, to within 1e-4 where roots are involved.
 */
#include <gtest/gtest.h>

#include "core/utils/MathUtils.h"

namespace Utils {
namespace {

using Engine::Vec2;

void ExpectNear(Vec2 point, Vec2 expected) {
    EXPECT_NEAR(point.x, expected.x, 1e-4f);
    EXPECT_NEAR(point.y, expected.y, 1e-4f);
}

TEST(MathUtils, MeasuresToSlantedAndUprightLines) {
    EXPECT_FLOAT_EQ(MathUtils::GetMinDistance({1, 0}, {1, 10}, {0, 5}), 1);
    // The line is y = x + 1, whose distance from the origin is 1 / sqrt(2).
    EXPECT_NEAR(MathUtils::GetMinDistance({0, 1}, {1, 2}, {0, 0}), 0.7071f, 1e-4f);
    ExpectNear(MathUtils::GetMinDistancePoint({0, 0}, {1, 1}, {2, 0}), {1, 1});
    ExpectNear(MathUtils::GetMinDistancePoint({3, 0}, {3, 1}, {2, 7}), {3, 7});
    EXPECT_TRUE(MathUtils::IsCircleIntersectLine({1, 0}, {1, 10}, {0, 5}, 1));
}

TEST(MathUtils, WalksAlongALine) {
    ExpectNear(MathUtils::GetNewPointByDis({0, 0}, {3, -4}, {0, 0}, 5), {3, -4});
    ExpectNear(MathUtils::GetNewPointByDis({0, 2}, {3, 2}, {1, 2}, 5), {6, 2});
    // Swapping the two line points turns the direction round: 1 - 5 = -4 instead of 1 + 5 = 6.
    ExpectNear(MathUtils::GetNewPointByDis({3, 2}, {0, 2}, {1, 2}, 5), {-4, 2});
    ExpectNear(MathUtils::GetBigYPointByDis({0, 0}, {3, -4}, {3, -4}, 5), {0, 0});
}

TEST(MathUtils, FindsWhereLinesAndCirclesMeet) {
    // The centre is 1 away from the line, so the crossings lie sqrt(4 - 1) from y = 5; true takes
    // the lower one here.
    ExpectNear(MathUtils::LineInterCircle({0, 0}, {0, 10}, {1, 5}, 2, true), {0, 5 - std::sqrt(3.0f)});
    ExpectNear(MathUtils::LineInterCircle({0, 0}, {1, 1}, {2, 2}, std::sqrt(2.0f), false), {3, 3});
    ExpectNear(MathUtils::GetPointByTwoLine({0, 0}, {2, 2}, {0, 4}, {4, 0}), {2, 2});
    // Parallel lines have no crossing, and 1000000 in both coordinates stands for that.
    ExpectNear(MathUtils::GetPointByTwoLine({0, 0}, {2, 2}, {0, 1}, {2, 3}), {1000000, 1000000});
    EXPECT_FLOAT_EQ(MathUtils::GetAngle({0, 0}, {1, 0}, {5, 5}, {5, 9}), 90);
    EXPECT_FLOAT_EQ(MathUtils::GetAngle({0, 0}, {0.1f, 0.3f}, {0, 0}, {0.1f, 0.3f}), 0);
}

}  // namespace
}  // namespace Utils
