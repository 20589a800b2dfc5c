#pragma once

#include "engine/time/Clock.h"
#include "play/model/BasePlayCmd.h"

namespace Logic::Play::PlayCmd {

// A command whose view phase lasts a set time.
class TimedCmd : public BasePlayCmd {
public:
    void OnViewUpdate() override {
        timer_ += Engine::Clock::FrameTime();
        if (timer_ >= during_) Done();
    }
    void Clear() override { timer_ = 0; }

protected:
    float during_ = 0;  // seconds
    float timer_ = 0;   // since the view phase began
};

}  // namespace Logic::Play::PlayCmd
