#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "device/Phone.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"

// Every test process keeps its files in a new folder of its own, the player's data among them: tests run
// side by side, none may find what a crashed one has left, nor touch the save of whoever runs them.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    std::string folder = testing::TempDir() + "bubblesXXXXXX";
    if (!mkdtemp(folder.data())) {
        std::perror(folder.c_str());
        return 1;
    }
    setenv("TEST_TMPDIR", (folder + "/").c_str(), 1);
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine::Files::SetDataDirectory(folder + "/player");
    Engine::Clock::SetNow({2026, 5, 10, 12});  // events, offers and days come with the date: a test has always the same
    int result = RUN_ALL_TESTS();
    Engine::Scene::Clear();
    Device::StopPhone();  // its log of events would write into the folder again
    std::filesystem::remove_all(folder);
    return result;
}
