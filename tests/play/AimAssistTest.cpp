#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

#include "engine/time/Clock.h"
#include "play/flow/AimAssist.h"
#include "play/model/BoardText.h"
#include "play/shot/ShotTracer.h"
#include "tests/play/Board.h"

namespace Logic::Play {
namespace {

using PlayTest::Board;

// From the launcher, so far to the right of straight up.
Engine::Vec3 Aim(float degrees) {
    float angle = degrees * std::numbers::pi_v<float> / 180;
    return {std::sin(angle), std::cos(angle)};
}

// Up to 18 degrees a shot lands beside a red bubble, beyond that beside yellow ones only.
TEST(AimAssist, ShootsTheGoodAimOfAMomentAgo) {
    struct Case {
        const char* bullet;
        float good, released;  // degrees
        float seconds;         // between the first move after the good aim and the release
        bool isCorrected;
    };
    for (auto [bullet, good, released, seconds, isCorrected] : {
             Case{"R", 17, 19.9f, 0.39f, true},
             {"R", 17, 20.1f, 0.39f, false},  // too far off
             {"R", 17, 19.9f, 0.41f, false},  // too late
             {"R", 17, 16, 0, false},         // good itself
             {"R", 19, 20, 0, false},         // nothing good before
             {"G", 17, 19, 0, false},         // the bullet matches nothing
         }) {
        Board board("Y Y Y Y Y R R Y Y Y Y");
        PlayTest::FillLauncher(bullet);
        AimAssist assist;
        ShotPath path;
        ShotTracer::GetTargetCell(Aim(good), {}, path, true, true);
        assist.Check({}, Aim(good), *path.Target);
        Engine::Clock::Step(1);  // the finger rests
        assist.BeforeNext();
        Engine::Clock::Step(seconds);
        assist.BeforeNext();

        Engine::Vec3 start, touch = Aim(released);
        EXPECT_EQ(assist.Correct(start, touch), isCorrected) << bullet << " " << released << " " << seconds;
        EXPECT_EQ(touch, Aim(isCorrected ? good : released));
        touch = start;
        EXPECT_FALSE(assist.Correct(start, touch));  // no direction
        assist.Reset();
        touch = Aim(released);
        EXPECT_FALSE(assist.Correct(start, touch));
    }
}

TEST(AimAssist, KnowsNothingOfWhatTookThePlaceOfTheBubble) {
    for (bool isBomb : {false, true}) {
        Board board("Y Y Y Y Y R R Y Y Y Y");
        PlayTest::FillLauncher("RG");
        AimAssist assist;
        ShotPath path;
        ShotTracer::GetTargetCell(Aim(17), {}, path, true, true);
        assist.Check({}, Aim(17), *path.Target);
        assist.BeforeNext();
        if (isBomb) board.Panel.Type = Data::Play::Panel::PanelDataType::Bomb;
        else board.Panel.RararaSwitch();
        Engine::Vec3 start, touch = Aim(19);
        EXPECT_FALSE(assist.Correct(start, touch)) << isBomb;
    }
}

TEST(AimAssist, SomeElementsAreGoodForEveryBubble) {
    struct Case {
        const char* board;
        bool isGood;
        const char* bullet = "R";
    };
    for (auto [board, isGood, bullet] : {
             Case{"R", false},
             {"R R", true},
             {"Boom", true},
             {"Boom", false, "BulletLaserBomb"},
             {"G+Elf", true},
             {"Steel", false},
             {"G G", false},
         }) {
        Board one(board + std::string(" . . . . . . . . ."));  // with room for a shot that finds nothing good
        one.Panel.AddRararaData(Data::Play::BoardText::ReadElement(bullet), Data::Play::WaitType::Use);
        AimAssist assist;
        assist.Check({}, {0, 1}, Utils::Hex::VecToHex(0, -1));
        assist.BeforeNext();
        Engine::Vec3 start(4, 0), touch(4.01f, 1);
        EXPECT_EQ(assist.Correct(start, touch), isGood) << board;
    }
}

}  // namespace
}  // namespace Logic::Play
