/*
 * Checks the arithmetic of a strip of five tabs: where each rests, which is nearest, and how a
 * drag is damped past the ends.
 */
#include "ui/home/TabStrip.h"

#include <gtest/gtest.h>

using UI::GameNavigation::TabStrip;

namespace {

constexpr float Width = 1000;
const TabStrip Strip(5, Width, -Width / 2);  // hangs on the left edge of the screen

TEST(TabStrip, KnowsTheTabThatIsNearest) {
    for (int tab = 0; tab < 5; ++tab) {
        float rest = Strip.RestPosition(tab);
        EXPECT_FLOAT_EQ(rest, -1200 * (static_cast<float>(tab) + 1.5f));
        // Tabs lie 1200 apart, so 590 stays just inside the halfway mark of 600.
        for (float off : {-590.0f, 0.0f, 590.0f}) EXPECT_EQ(Strip.NearestTab(rest + off), tab);
    }
    EXPECT_LT(Strip.NearestTab(Strip.RestPosition(0) + 700), 0);
}

TEST(TabStrip, FollowsTheFingerAndGivesWayAtTheEnds) {
    EXPECT_FLOAT_EQ(Strip.Follow(-4000), -4000);
    float before = Strip.Follow(-1700), step = 100;
    for (float x = -1600; x < -1300; x += 100) {  // ever less for each move
        float now = Strip.Follow(x);
        EXPECT_GT(now, before);
        EXPECT_LT(now - before, step);
        step = now - before;
        before = now;
    }
    // However far the finger goes, the strip yields at most 300 beyond -1700.
    EXPECT_FLOAT_EQ(Strip.Follow(5000), -1700 + 300);
    EXPECT_FLOAT_EQ(Strip.Follow(-20000), -500 - 1200 * 5.2f - 300);
}

}  // namespace
