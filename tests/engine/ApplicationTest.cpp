/*
 * Checks the main loop: the order of work within a frame, calls posted from other threads,
 * pausing, and the clock. The tests let callbacks write words into Said and compare the list after
 * stepping frames by hand; one test uses the real loop, because it is about real time. Speaker
 * adds the words of a component and of a routine to the same list.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class ApplicationTest : public EngineTest {
protected:
    auto Say(std::string what) {
        return [this, what] { Said.push_back(what); };
    }
    std::vector<std::string> Said;
};

class Speaker : public Component {
public:
    // Has to be set before the first frame, as the callbacks use it unchecked.
    std::vector<std::string>* Said = nullptr;
    Routine Sleep() {
        co_await Seconds(0.1f);
        Said->push_back("routine");
        co_await EndOfFrame();
        Said->push_back("frame end");
    }

protected:
    void OnStart() override { Said->push_back("start"); }
    void OnUpdate() override { Said->push_back("update"); }
    void OnLateUpdate() override { Said->push_back("late"); }
};

TEST_F(ApplicationTest, RunsTheFrameInItsOrder) {
    // Added in another order than they run in, so the result shows that the place decides and not
    // the order of adding.
    const std::pair<FramePlace, const char*> places[] = {{FramePlace::Draw, "draw"},         {FramePlace::Meshes, "meshes"},
                                                         {FramePlace::Layout, "layout"},     {FramePlace::Particles, "particles"},
                                                         {FramePlace::Input, "input"},       {FramePlace::Animation, "animation"},
                                                         {FramePlace::Messages, "messages"}, {FramePlace::Window, "window"},
                                                         {FramePlace::Paused, "paused"},     {FramePlace::Requests, "requests"}};
    for (auto [place, name] : places) Application::AddToFrame(place, Say(name));
    auto* speaker = Node::Create("speaker")->Add<Speaker>();
    speaker->Said = &Said;
    speaker->StartRoutine(speaker->Sleep());
    // The tween and the routine both last 0.1 s, the length of the one frame stepped, so both end
    // in it, the tween first.
    Timer(0.1f, Say("tween"));
    Application::Post(Say("posted"));
    Frames(1);
    EXPECT_THAT(Said, ElementsAre("window", "messages", "posted", "requests", "input", "start", "update", "tween", "routine",
                                  "animation", "late", "frame end", "particles", "layout", "meshes", "draw"));
    Said.clear();
    Application::Pause();
    Frames(1);
    // A paused frame leaves out messages, input and updates; "paused" is heard only now.
    EXPECT_THAT(Said, ElementsAre("window", "paused", "draw"));
}

TEST_F(ApplicationTest, TakesCallsFromOtherThreads) {
    std::thread([this] {
        Application::Post([this] {
            Said.push_back("first");
            Application::Post(Say("made by the first"));
        });
        // An error ends the posted calls of this frame. Those not yet made wait for the next one,
        // where "after the error" still comes before the call that was posted later, from within
        // the first.
        Application::Post([] { throw std::runtime_error("broken"); });
        Application::Post(Say("after the error"));
    }).join();
    EXPECT_TRUE(Said.empty());
    Frames(1);
    EXPECT_THAT(Said, ElementsAre("first"));
    EXPECT_THAT(TakeLines(), ElementsAre("Posted call: broken"));
    Frames(1);
    EXPECT_THAT(Said, ElementsAre("first", "after the error", "made by the first"));
}

TEST_F(ApplicationTest, TimeAsleepIsNotTimePlayed) {
    double woken = 0, next = 0;
    Application::Pause();
    // Window callbacks run in paused frames too, so this one can wake the application.
    Application::AddToFrame(FramePlace::Window, [&, frame = 0]() mutable {
        ++frame;
        if (frame == 2) {  // a minimised window waits until it comes back
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            Application::Resume();
            woken = Clock::RealTime();
        }
        if (frame == 3) next = Clock::RealTime();
        if (frame == 4) Application::Quit();
    });
    Application::Run();
    EXPECT_GT(Clock::Time(), 0);
    // Game time may grow by no more than the real time from waking to the third frame; the 50 ms
    // asleep must not be in it.
    EXPECT_LE(Clock::Time(), next - woken);
}

TEST_F(ApplicationTest, WhoeverPausesMustResume) {
    Application::Pause();
    Application::Pause();
    // Pauses are counted: after two of them, one Resume is not enough.
    Application::Resume();
    Frames(1);
    EXPECT_TRUE(Application::IsPaused());
    Application::Resume();
    Frames(1);
    EXPECT_FALSE(Application::IsPaused());
}

}  // namespace
