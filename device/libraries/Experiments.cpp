#include "device/Calls.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/JsonFields.h"

// The values come from the profile. Which experiments the player has seen is remembered.
namespace Device {
namespace {

std::string GroupId() {
    const std::string& own = Memory::Get().groupId;
    return own.empty() ? Profile::Current().groupId : own;
}

void SetGroupId(const std::string& id) {
    Memory::Get().groupId = id;
    Memory::Save();
}

void TakeOver(const std::string& olderData) {
    Engine::Json data = Engine::Json::Parse(olderData);
    if (const Engine::Json* id = data.Find("groupId")) SetGroupId(id->ToText());
}

std::string TagOf(const std::string& experiment) {
    return fmt::format("{}_{}", experiment, Profile::Current().experiments.Get(experiment));
}

void NoteSeen(const std::string& experiment) {
    std::string& seen = Memory::Get().seenExperiments;
    std::string tag = TagOf(experiment);
    if (("," + seen + ",").find("," + tag + ",") != std::string::npos) return;
    seen += (seen.empty() ? "" : ",") + tag;
    Memory::Save();
}

std::string AllTags() {
    std::string tags;
    for (const auto& [experiment, value] : Profile::Current().experiments) tags += (tags.empty() ? "" : ",") + TagOf(experiment);
    return tags;
}

}  // namespace

void AddExperiments() {
    auto country = std::make_shared<std::string>(Profile::Current().country);
    Calls::AddClass("com.varnholt.orvik.abtest.AbTestBridge")
        .On("init", [](std::string) { Send("ABTestManager", "OnInitResult", "False"); })
        .On("mergeData", TakeOver)
        .On("setAfParams", [](std::string, std::string, std::string) {})
        .On("getDyeingTag", [] { return Memory::Get().seenExperiments; })
        .On("getAllTag", AllTags)
        .On("dyeingTag", NoteSeen)
        .On("getExperimentValue",
            [](std::string experiment) {
                const std::int64_t* value = Profile::Current().experiments.Find(experiment);
                return value ? Value(*value) : Value();
            })
        .On("getAbTestData", [] { return Engine::WriteJson(Profile::Current().experiments); })
        .On("getGroupId", GroupId)
        .On("setGroupId", SetGroupId)
        .On("setCountry", [country](std::string code) { *country = code; })
        .On("getCountry", [country] { return *country; });
}

}  // namespace Device
