#pragma once

#include <cstdint>

// What the game asks the phone itself: how strong it is, to vibrate, to leave.
namespace Platform::Device {

enum class DeviceLevel { None, Low, Height };

class DeviceDefine {
public:
    static void Init();  // before anything else here
    static DeviceLevel GetDeviceLevel();
    static bool IsHighLevelDevice() { return GetDeviceLevel() == DeviceLevel::Height; }
    static int GetSDKVersion();                                     // of its system
    static bool IsLowAspectRatio();                                 // a tablet's
    static int GetNotchHeight();                                    // pixels at the top of the screen that pages keep free
    static void QuitApp();                                          // to the background
    static void Vibrate(std::int64_t milliseconds, int amplitude);  // 1 to 255
};

}  // namespace Platform::Device
