#include "platform/abtest/AbTestMgr.h"

#include "core/start/EnvDataManager.h"
#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/files/JsonFields.h"
#include "platform/PlatformDefine.h"

namespace Platform::AbTest {
namespace {

constexpr const char* Library = "com.varnholt.orvik.abtest.AbTestBridge";

}  // namespace

Engine::Routine AbTestMgr::ShowDebugTool() { co_await Engine::NextFrame(); }

void AbTestMgr::Init() {
    ::Device::Listener::Create("ABTestManager").On("OnInitResult", [this](const std::string&) { isInited_ = true; });
    Engine::Json settings;
    settings.Set("productionId", PlatformDefine::ProductionId);
    ::Device::Call(Library, "init", settings.Text());
}

Engine::Routine AbTestMgr::InitSuccess() {
    co_await Engine::Until([this] { return isInited_; });
    Engine::ReadJson(::Device::Call<std::string>(Library, "getAbTestData"), Values);
}

const std::string& AbTestMgr::GetGroupId() {
    static std::string id;
    if (id.empty()) id = ::Device::Call<std::string>(Library, "getGroupId");
    return id;
}

void AbTestMgr::StainAttExperiment() {
    const Engine::Version firstWithGuide{1, 3, 0};
    const auto& env = *Data::EnvDataManager::Instance();
    if (env.IsFirstSession() && env.InstallVersion() >= firstWithGuide) ::Device::Call(Library, "dyeingTag", "new_att_guide");
}

}  // namespace Platform::AbTest
