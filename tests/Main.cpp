#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/scene/Scene.h"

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
    Engine::Files::SetDataDirectory(folder + "/player");
    int result = RUN_ALL_TESTS();
    Engine::Scene::Clear();
    std::error_code stillWritten;  // by the phone's log of events: no fault of a test
    std::filesystem::remove_all(folder, stillWritten);
    return result;
}
