/*
 * Checks when delayed calls fire, in which order, and which of them a kill affects, by letting
 * each append a letter to a string while the test steps frames of chosen length.
 */
#include <gtest/gtest.h>

#include "core/delay/DelayViewManager.h"
#include "tests/engine/EngineTest.h"

namespace Delay {
namespace {

class DelayTest : public EngineTest {
protected:
    DelayTest() { DelayViewManager::Create(*Engine::Node::Create("Launcher")); }
    ::Pool::Ref<DelayEntity> After(float seconds, char name) {
        return DelayViewManager::Instance()->Delay(seconds, [this, name] { fired += name; });
    }
    std::string fired;
};

TEST_F(DelayTest, FiresTheSoonestFirstAndEqualsInOrder) {
    After(1, 'c');
    After(0.5f, 'a');
    After(2, 'd');
    Frames(1, 0.25f);
    // After 0.25 s 'a' has 0.25 s left, so a, b and B all fall due at 0.5 s and fire in the order
    // in which they were scheduled.
    After(0.25f, 'b');
    After(0.25f, 'B');
    EXPECT_EQ(fired, "");
    Frames(1, 3);
    EXPECT_EQ(fired, "abBcd");
}

TEST_F(DelayTest, NothingFiresInTheFrameThatScheduledIt) {
    DelayViewManager::Instance()->Delay(0, [this] { After(0, 'x'); });
    Frames(1, 0.1f);
    EXPECT_EQ(fired, "");
    Frames(1, 0.1f);
    EXPECT_EQ(fired, "x");

    // Touches come before the scheduler's turn.
    Engine::Application::Post([this] { After(0, 'y'); });
    Frames(1, 0.1f);
    EXPECT_EQ(fired, "x");
    Frames(1, 0.1f);
    EXPECT_EQ(fired, "xy");
}

TEST_F(DelayTest, AHolderKillsOnlyItsOwn) {
    auto first = After(0.1f, 'a');
    int uid = first->Uid;
    EXPECT_TRUE(first->IsValid(uid));
    first->Kill();
    auto second = DelayViewManager::Instance()->Delay(
        0.1f, [this] { fired += 'b'; }, 7);
    EXPECT_EQ(second->Uid, 7);
    Frames(1, 1);
    EXPECT_EQ(fired, "b");
    EXPECT_FALSE(first->IsValid(uid));
    // The delay that was given Uid 7 used up a number as well: first has uid, so this third one
    // gets uid + 2.
    EXPECT_EQ(After(0.1f, 'c')->Uid, uid + 2);
}

}  // namespace
}  // namespace Delay
