#pragma once

#include "autoplay/ShownBoard.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/app/StartEngine.h"
#include "tests/engine/EngineTest.h"

// A running engine for boards on the screen. Errors of the game count as lines of the log.
class ViewTest : public EngineTest {
protected:
    ViewTest() {
        Engine::StartEngine();
        Log::D::IsDebug = true;
    }
    ~ViewTest() override {
        Log::D::IsDebug = false;
        Message::Messager::Clear();
    }
};
