/*
 * Runs a simulated life with the game, in one process for each start of the game. Live starts the
 * game and alternates between a sitting of the person and the time that passes until the next one.
 * When the game has ended but life goes on, main keeps the diary and replaces the process with a
 * new one, which a fifth word tells to continue in the same folder.
 */
#include <fmt/format.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <random>

#include "app/Game.h"
#include "autoplay/life/Diary.h"
#include "autoplay/life/Person.h"
#include "autoplay/life/World.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"

// A simulated person installs the game and lives with it. See tests/life.
namespace {

using namespace Engine;

const DateTime FirstDay(2026, 3, 2, 10);

// Until the game is ended, by whom ever. Answers whether the life goes on, with a new game.
bool Live(Game::Diary& diary, const std::string& folder) {
    auto& life = diary.Life;
    Game::World world(diary, folder);
    // A copy, since life refers to the diary and its phone can change during the loop; the
    // comparison below needs the old one.
    std::string phone = life.Phone;
    Clock::Step(0);
    world.Arrange();
    // Each start draws other numbers, yet repeatably: seed 7 after 3 sittings gives 10.
    SetRandomSource(std::mt19937(static_cast<unsigned>(life.Seed + life.Sittings)));
    Game::Start({.dataFolder = folder + "/" + phone, .isHeadless = true});
    Game::Person person(diary);
    using enum Game::Person::Farewell;
    while (true) {
        auto farewell = person.Sit();
        // A game put away is paused before the time passes and resumed only after the world is
        // arranged again.
        if (farewell == PutAway) {
            Application::Pause();
            Application::Step();
        }
        bool goesOn = world.PassTime(farewell == LeftOpen);
        if (farewell == Ended || life.Phone != phone) {
            person.Close();
            return goesOn;
        }
        if (!goesOn) return false;
        if (farewell == LeftOpen) person.StayAway(world.PhoneTime());
        world.Arrange();
        if (farewell == PutAway) Application::Resume();
    }
}

}  // namespace

int main(int count, char** words) {
    if (count < 4) {
        fmt::print(stderr, "usage: tests/life DAYS SEED [OUTDIR]\n");
        return 2;
    }
    try {
        std::string folder = words[3];
        bool isNew = count == 4;
        if (isNew) std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        SetLogFilter(LogKind::Exception);
        setenv("TZ", "UTC", 1);                    // or else the same life differs from place to place
        setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // who breaks off the program doesn't mean the game
        Game::Diary diary(folder);
        // A continued life takes these values from the diary, not from the words.
        if (isNew) {
            diary.Life.Days = std::atoi(words[1]);
            diary.Life.Seed = std::atoi(words[2]);
            diary.Life.Born = diary.Life.Now = FirstDay;
        }
        if (!Live(diary, folder)) {
            Application::Close();
            diary.Look();
            diary.Keep();
            return diary.Close();
        }
        // Must come before execl, which runs no destructors and returns only when it fails.
        diary.Keep();
        execl("/proc/self/exe", "life", words[1], words[2], words[3], "on", nullptr);
        throw std::runtime_error("the game cannot be started again");
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
