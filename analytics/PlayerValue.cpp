#include "analytics/PlayerValue.h"

#include "device/Calls.h"
#include "platform/PlatformDefine.h"

namespace Platform {
namespace {

void StartLibrary(const std::string& package, const char* bridge, Engine::DateTime installTime) {
    ::Device::PhoneObject& settings = ::Device::Calls::Class(package + ".BridgeSettings");
    settings.Call("setProductionId", PlatformDefine::ProductionId);
    settings.Call("setInstallTime", installTime.UnixMs());
    ::Device::Call(package + "." + bridge, "init");
}

}  // namespace

void Zqt::ZqtMgr::Create(Engine::DateTime installTime) {
    StartLibrary("com.varnholt.orvik.zqt", "VarnholtZqtBridge", installTime);
}

void UserTag::UserTagMgr::Create(Engine::DateTime installTime) {
    StartLibrary("com.varnholt.orvik.usertag", "VarnholtUserTagBridge", installTime);
}

}  // namespace Platform
