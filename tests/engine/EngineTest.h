#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

// An empty scene on a clock stepped by hand, on a Sunday in May whenever it runs. Lines
// written to the log are kept, and a test that does not look at them expects none.
class EngineTest : public testing::Test {
protected:
    EngineTest() {
        Engine::Clock::Reset();
        Engine::Clock::SetNow({2026, 5, 10, 12});
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) { Lines.push_back(line.text); });
    }
    ~EngineTest() override {
        Engine::Application::Close();
        Engine::RemoveLogListener(listener_);
        EXPECT_EQ(Lines, std::vector<std::string>{});
    }

    static void Frames(int count, float seconds = 0.1f) {
        for (int i = 0; i < count; ++i) Engine::Application::Step(seconds);
    }
    std::vector<std::string> TakeLines() { return std::exchange(Lines, {}); }

    std::vector<std::string> Lines;

private:
    int listener_;
};
