#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "engine/files/Files.h"
#include "engine/scene/Scene.h"

// Every test process keeps the player's data in a folder of its own: tests run
// side by side, and none may touch the save of whoever runs them.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    std::string folder = testing::TempDir() + "bubbles" + std::to_string(getpid());
    Engine::Files::SetDataDirectory(folder);
    int result = RUN_ALL_TESTS();
    Engine::Scene::Clear();
    std::filesystem::remove_all(folder);
    return result;
}
