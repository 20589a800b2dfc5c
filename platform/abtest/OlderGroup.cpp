#include "platform/abtest/OlderGroup.h"

#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/files/Preferences.h"

namespace Varnholt::Orvik::ABTest::Runtime {
namespace {

constexpr const char* Group = "abtest-v4-groupId";
constexpr const char* Cache = "abtest_cache_config_v4";

int TakeGroup() {
    if (!Engine::Preferences::Has(Group)) return -1;
    int group = Engine::Preferences::GetInt(Group);
    try {
        Engine::Preferences::Remove(Group);
    } catch (const Engine::FileError&) {  // it is taken again next time, which changes nothing
    }
    return group;
}

// One that can't be read stays where it is and counts as missing.
Engine::Json TakeCache() {
    std::string path = Engine::Files::InData(Cache);
    std::error_code error;
    if (!std::filesystem::exists(path, error)) return {};
    try {
        Engine::Json cache = Engine::Json::Parse(Engine::Files::Read(path));
        if (!cache.Is<Engine::Json::Members>()) return {};
        std::filesystem::remove(path, error);
        return cache;
    } catch (const std::exception&) {
        return {};
    }
}

}  // namespace

std::string TakeOlderGroup() {
    int group = TakeGroup();
    Engine::Json data = TakeCache();
    if (group >= 0) data.Set("groupId", std::to_string(group));
    return data.IsNull() ? "" : data.Text();
}

}  // namespace Varnholt::Orvik::ABTest::Runtime
