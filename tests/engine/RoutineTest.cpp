/*
 * Checks routines, the coroutines that a component runs across frames: when they go on, what ends
 * them and where their errors go. Say writes a word with the number of the current frame, so a
 * result such as "next1 later4" tells the order and the time at once. Frames last 0.1 s, which
 * makes a wait of 0.3 s three frames long. Said empties the record, so each check sees just what
 * is new.
 */
#include <gmock/gmock.h>

#include "engine/motion/Tween.h"
#include "engine/scene/Routine.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class Doer : public Component {};

class RoutineTest : public EngineTest {
protected:
    RoutineTest() : Host(Node::Create("host")->Add<Doer>()) {}
    // What was said, and in which frame since the last call.
    std::string Said() { return std::exchange(said_, {}); }
    void Say(const std::string& what) { said_ += what + std::to_string(Clock::Frame()) + " "; }

    // The name is taken by value, because the routine still needs it after the caller's text may
    // be gone.
    Routine Wait(std::string name, float seconds) {
        co_await Seconds(seconds);
        Say(name);
    }

    Doer* Host;

private:
    std::string said_;
};

TEST_F(RoutineTest, GoesOnWhenItsWaitIsOver) {
    bool isReady = false;
    // Kept in a variable, since the captures live in the lambda and not in the routine; the lambda
    // must outlast the routine.
    auto routine = [&]() -> Routine {
        Say("start");
        co_await NextFrame();
        Say("next");
        co_await Seconds(0.3f);
        Say("later");
        co_await Seconds(0);
        Say("soon");
        co_await Until([&] { return isReady; });
        Say("ready");
        co_await EndOfFrame();
        Say("end");
    };
    RoutineHandle handle = Host->StartRoutine(routine());
    EXPECT_EQ(Said(), "start0 ");
    Frames(7);
    // A wait of 0 s still takes a frame: "later" in 4, "soon" in 5.
    EXPECT_EQ(Said(), "next1 later4 soon5 ");
    isReady = true;
    EXPECT_TRUE(handle.IsRunning());
    Frames(1);
    EXPECT_EQ(Said(), "ready8 end8 ");
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, WaitsForAnotherUntilTheFrameAfter) {
    auto atOnce = [&]() -> Routine {
        Say("inner");
        co_return;
    };
    auto outer = [&]() -> Routine {
        co_await Host->StartRoutine(atOnce());
        Say("a");
        co_await Host->StartRoutine(Wait("inner", 0.2f));
        Say("b");
    };
    Host->StartRoutine(outer());
    Frames(5);
    // The first inner routine is over before the outer one waits for it, yet "a" comes a frame
    // later, just as "b" follows "inner3" in frame 4.
    EXPECT_EQ(Said(), "inner0 a1 inner3 b4 ");
}

TEST_F(RoutineTest, AMoveAndAWaitOfEqualLengthEndTogetherTheMoveFirst) {
    float place = 0;
    auto routine = [&]() -> Routine {
        co_await Seconds(0.7f);
        // Demands exactly 1. The routine was started before the move, so the order of starting
        // does not decide who goes first.
        Say(place == 1 ? "there" : "short");
    };
    Host->StartRoutine(routine());
    Engine::Run([&] { return place; }, [&](float value) { place = value; }, 1, 0.7f);
    Frames(8);
    EXPECT_EQ(Said(), "there7 ");
}

TEST_F(RoutineTest, EndsWithItsNodeButNotWithItsComponentSwitchedOff) {
    Host->StartRoutine(Wait("kept", 0.1f));
    Host->SetEnabled(false);
    Frames(1);
    EXPECT_EQ(Said(), "kept1 ");
    RoutineHandle hidden = Host->StartRoutine(Wait("hidden", 0.1f));
    Host->GetNode().SetActive(false);
    EXPECT_FALSE(hidden.IsRunning());
    // A routine cannot start on an inactive node. It is refused with one line in the log, which
    // has to be taken here or the fixture fails.
    EXPECT_FALSE(Host->StartRoutine(Wait("refused", 0.1f)).IsRunning());
    EXPECT_EQ(TakeLines().size(), 1u);
    Host->GetNode().SetActive(true);
    auto suicide = [&]() -> Routine {
        Host->GetNode().Destroy();
        // Destroying the node does not break off the running code; the routine goes as far as its
        // next wait and is dropped there.
        Say("still");
        co_await NextFrame();
        Say("never");
    };
    Host->StartRoutine(suicide());
    Frames(3);
    EXPECT_EQ(Said(), "still1 ");
}

TEST_F(RoutineTest, StoppingOneStopsWhatItWaitsFor) {
    auto outer = [&]() -> Routine { co_await Host->StartRoutine(Wait("inner", 0.1f)); };
    RoutineHandle handle = Host->StartRoutine(outer());
    handle.Stop();
    // Stopping a routine that is no longer running does nothing.
    handle.Stop();
    auto stopsItself = [&]() -> Routine {
        // Without this wait the routine would run before StartRoutine returns, and handle would
        // still name the old one.
        co_await NextFrame();
        handle.Stop();
        // Started after the stop, inside a routine that is already ended, and still must not say a
        // word.
        co_await Host->StartRoutine(Wait("inner", 0.1f));
    };
    handle = Host->StartRoutine(stopsItself());
    Frames(3);
    EXPECT_EQ(Said(), "");
}

TEST_F(RoutineTest, TheWaitOfAStoppedOneWakesNobodyElse) {
    RoutineHandle slow = Host->StartRoutine(Wait("slow", 0.5f));
    // Its wait would be over in frame 2. Nothing may wake then, least of all the routine waiting
    // for "slow".
    Host->StartRoutine(Wait("stopped", 0.2f)).Stop();
    auto patient = [&]() -> Routine {
        co_await slow;
        Say("after");
    };
    Host->StartRoutine(patient());
    Frames(7);
    EXPECT_EQ(Said(), "slow5 after6 ");
}

TEST_F(RoutineTest, ErrorsReachWhoeverWaitsOrTheLog) {
    auto fails = [&](float after) -> Routine {
        if (after > 0) co_await Seconds(after);
        throw std::runtime_error("broken");
    };
    auto catches = [&](float after) -> Routine {
        try {
            co_await Host->StartRoutine(fails(after));
        } catch (const std::runtime_error&) {
            Say("caught");
        }
    };
    Host->StartRoutine(catches(0));
    Host->StartRoutine(catches(0.1f));
    Frames(3);
    // The error arrives a frame after it was thrown, as a normal end would: thrown in frames 0 and
    // 1, caught in 1 and 2.
    EXPECT_EQ(Said(), "caught1 caught2 ");
    // Nobody waits for these two. Even the one that fails at once does not throw out of
    // StartRoutine; both errors go to the log.
    Host->StartRoutine(fails(0));
    Host->StartRoutine(fails(0.1f));
    Frames(2);
    EXPECT_THAT(TakeLines(), ElementsAre("Routine: broken", "Routine: broken"));
}

}  // namespace
