/*
 * Keeps one Memory object for the whole program and mirrors it in a JSON file. Load fills it and
 * has to come before its first use; later changes reach the disk only through Save. A file that
 * cannot be read or written is logged, and the game goes on.
 */
#include "device/Memory.h"

#include <filesystem>
#include <random>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/time/Clock.h"

namespace Device {
namespace {

std::string File() { return Engine::Files::InData("Phone/Memory.json"); }

Memory NewMemory() {
    Memory memory;
    for (std::string* id : {&memory.uuid, &memory.playerId, &memory.deviceId, &memory.advertisingId, &memory.supportId}) {
        *id = NewId();
    }
    memory.firstStart = Engine::Clock::Now();
    return memory;
}

}  // namespace

std::string NewId() {
    std::random_device random;
    std::string id;
    for (int group = 0; group < 4; ++group) id += fmt::format("{:08x}", random());
    // From the back, so that no dash shifts the places still to come: all four are counted in the
    // bare digits.
    for (std::size_t dash : {20, 16, 12, 8}) id.insert(dash, "-");
    return id;
}

Memory& Memory::Get() {
    static Memory memory;
    return memory;
}

void Memory::Load() {
    Get() = NewMemory();
    try {
        if (std::filesystem::exists(File())) Engine::ReadJson(Engine::Files::Read(File()), Get());
    } catch (const std::exception& error) {
        Engine::LogError("{}: {}; the phone starts with a fresh memory", File(), error.what());
        // Reading may have failed halfway, with some members already changed.
        Get() = NewMemory();
    }
    // Ids made just now must be the same at the next start.
    Save();
}

void Memory::Save() {
    try {
        Engine::Files::Write(File(), Engine::WriteJson(Get()));
    } catch (const std::exception& error) {
        Engine::LogError("The phone forgets: {}", error.what());
    }
}

}  // namespace Device
