/*
 * Checks how long input stays locked when several reasons and waits compete. A reason is added
 * first and later given a wait after which it ends; input is free once no reason is left. The
 * clock runs on from check to check, so the steps add up.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "play/flow/LogicManager.h"
#include "tests/play/Board.h"

namespace Logic {
namespace {

using Reason = Play::ForbidOperateReason;

TEST(InputLock, TheLongerWaitStandsUnlessForced) {
    PlayTest::Board board("R");
    LogicManager& logic = *LogicManager::Instance();
    auto isFreeAfter = [&](float seconds) {
        Engine::Application::Step(seconds);
        return logic.CanOperate();
    };

    logic.AddForbidOperate(Reason::Fall);
    EXPECT_FALSE(isFreeAfter(100));  // nobody has asked for its end
    logic.RemoveForbidOperate(Reason::Fall, 1);
    logic.RemoveForbidOperate(Reason::Fall, 0.2f);
    EXPECT_FALSE(isFreeAfter(0.5f));
    // Half a second of the first wait is left, and the forced one comes on top: 0.5 + 1 = 1.5,
    // between the 1.4 and 1.6 checked.
    logic.RemoveForbidOperate(Reason::Fall, 1, true);
    EXPECT_FALSE(isFreeAfter(1.4f));
    EXPECT_TRUE(isFreeAfter(0.2f));

    logic.AddForbidOperate(Reason::Fall);
    logic.AddForbidOperate(Reason::GameStart);
    logic.RemoveForbidOperate(Reason::Fall, 0);
    logic.RemoveForbidOperate(Reason::GameStart, 5);
    // The last flag lets a shorter wait replace the 5 seconds.
    logic.RemoveForbidOperate(Reason::GameStart, 0.1f, false, true);
    EXPECT_FALSE(isFreeAfter(0.05f));
    EXPECT_TRUE(isFreeAfter(0.1f));
}

}  // namespace
}  // namespace Logic
