#include "device/Calls.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/libraries/Libraries.h"

// Both libraries answer a while later, to the node whose name they are given.
namespace Device {

void AddIds() {
    Calls::AddClass("com.varnholt.orvik.ovex.OvexHelper")
        .On("init", [](ObjectRef, bool, std::string) {})
        .On("generate", [](std::string node) { Send(node, "OnGenerate", Memory::Get().playerId); });

    Calls::AddClass("com.zandor.pelixlib.OrvikDevices.OrvikDeviceSDK").On("generateDevicesId", [](ObjectRef, std::string node) {
        const Memory& memory = Memory::Get();
        Send(node, "OnGenerateDevicesId", memory.deviceId + "//" + memory.advertisingId);  // there is no subscriber
    });
}

}  // namespace Device
