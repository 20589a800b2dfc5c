#include "platform/push/PushMgr.h"

#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/base/Log.h"
#include "engine/files/JsonFields.h"
#include "platform/device/DeviceDefine.h"

namespace Platform::Push {
namespace {

constexpr const char* Library = "com.varnholt.orvik.push.PushOrvikHelper";
constexpr int FirstLevelThatAsks = 33;

bool isCreated = false;

}  // namespace

void PushMgr::Create(bool isActive) {
    ::Device::Listener::Create("PushOrvikObject").On("ReceiveMsg", [](const std::string& extras) {
        try {
            Engine::ReadJson(extras, pushExtensionDic);
        } catch (const Engine::JsonError& error) {
            Engine::LogError("[PushMgr] {}", error.what());
        }
    });
    ::Device::Call(Library, "init");
    isCreated = true;
    SetPushActive(isActive);
}

void PushMgr::SetPushActive(bool isActive) {
    if (isCreated) ::Device::Call(Library, "enablePush", isActive);
}

void PushMgr::CheckPermission(RequestPermissionType type, std::string_view position, bool checkSDKLimit) {
    if (!isCreated || (checkSDKLimit ? !CanOpenGuide() : IsPermissionEnabled())) return;
    ::Device::Call(Library, "requestPushPermission", static_cast<int>(type), position);
}

bool PushMgr::IsPermissionEnabled() { return isCreated && ::Device::Call<bool>(Library, "isPermissionEnabled"); }

bool PushMgr::CanOpenGuide(bool checkSDKLimit) {
    if (checkSDKLimit && Device::DeviceDefine::GetSdkLevel() < FirstLevelThatAsks) return false;
    return !IsPermissionEnabled();
}

}  // namespace Platform::Push
