#include "platform/push/PushMgr.h"

#include "device/Calls.h"
#include "platform/device/DeviceDefine.h"

namespace Platform::Push {
namespace {

constexpr const char* Library = "com.varnholt.orvik.push.PushOrvikHelper";
constexpr int FirstLevelThatAsks = 33;

bool isCreated = false;

}  // namespace

void PushMgr::Create(bool isActive) {
    ::Device::Call(Library, "init");
    isCreated = true;
    SetPushActive(isActive);
}

void PushMgr::SetPushActive(bool isActive) {
    if (isCreated) ::Device::Call(Library, "enablePush", isActive);
}

void PushMgr::CheckPermission(RequestPermissionType type, std::string_view position, bool checkSDKLimit) {
    if (!isCreated || ::Device::Call<bool>(Library, "isPermissionEnabled")) return;
    if (checkSDKLimit && Device::DeviceDefine::GetSdkLevel() < FirstLevelThatAsks) return;
    ::Device::Call(Library, "requestPushPermission", static_cast<int>(type), position);
}

}  // namespace Platform::Push
