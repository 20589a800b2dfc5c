/*
 * Sorts the phone into strong or weak and passes vibration and leaving on to Android. Init has to
 * run first: until then the level is None and there is no vibrator object to call.
 */
#include "platform/device/DeviceDefine.h"

#include <algorithm>

#include "device/Calls.h"
#include "engine/app/Screen.h"

namespace Platform::Device {
namespace {

constexpr int FirstStrongLevel = 28;
constexpr float SmallestTablet = 7;  // inches

DeviceLevel level = DeviceLevel::None;
::Device::ObjectRef vibrator;

bool IsTablet() {
    const Engine::ScreenProfile& screen = Engine::Screen::Profile();
    Engine::Vec2 size{static_cast<float>(screen.width), static_cast<float>(screen.height)};
    // Diagonal in inches: 1080 x 2400 pixels at 400 dots per inch give about 6.6, which is still a
    // phone.
    return size.Length() / screen.dotsPerInch >= SmallestTablet;
}

}  // namespace

void DeviceDefine::Init() {
    bool isStrong = GetSDKVersion() >= FirstStrongLevel && !IsTablet();
    level = isStrong ? DeviceLevel::Height : DeviceLevel::Low;
    // A second Init works out the level again but keeps the vibrator it has.
    if (vibrator) return;
    vibrator =
        ::Device::Call<::Device::ObjectRef>("com.zandor.brastel.vibration.Vibrate", "newInstance", ::Device::CurrentActivity());
}

DeviceLevel DeviceDefine::GetDeviceLevel() { return level; }

int DeviceDefine::GetSDKVersion() { return ::Device::Field<int>("android.os.Build$VERSION", "SDK_INT"); }

bool DeviceDefine::IsLowAspectRatio() {
    const Engine::ScreenProfile& screen = Engine::Screen::Profile();
    // Longer side against shorter, so rotation doesn't matter: 2048 x 1536 is low, 1920 x 1080 is
    // not.
    return std::max(screen.width, screen.height) < 1.58f * std::min(screen.width, screen.height);
}

int DeviceDefine::GetNotchHeight() {
    const Engine::ScreenProfile& screen = Engine::Screen::Profile();
    return static_cast<int>(screen.height - (screen.safeArea.y + screen.safeArea.height));
}

void DeviceDefine::QuitApp() { ::Device::CurrentActivity()->Call("moveTaskToBack", true); }

void DeviceDefine::Vibrate(std::int64_t milliseconds, int amplitude) {
    bool hasControl = vibrator->Call<bool>("hasAmplitudeControl");
    // Without amplitude control 1 is passed whatever was asked for.
    vibrator->Call("oneVibrate", milliseconds, hasControl ? std::clamp(amplitude, 1, 255) : 1);
}

}  // namespace Platform::Device
