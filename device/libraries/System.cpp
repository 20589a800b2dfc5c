#include <SDL.h>
#include <SDL_gamecontroller.h>

#include "device/Calls.h"
#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"
#include "engine/text/Format.h"

namespace Device {
namespace {

// A game pad stands in for the motor of the phone, when there is one. Looking for pads
// takes longer than a frame, so it is done when the game asks for the motor.
SDL_GameController* FindPad() {
    static const bool hasPads = SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0;
    static SDL_GameController* pad = nullptr;
    for (int i = 0; hasPads && !pad && i < SDL_NumJoysticks(); ++i)
        pad = SDL_IsGameController(i) ? SDL_GameControllerOpen(i) : nullptr;
    return pad;
}

void Vibrate(std::int64_t milliseconds, int strength) {
    Engine::LogInfo("Vibrates {} ms at {}", milliseconds, strength);
    auto rumble = static_cast<Uint16>(std::clamp(strength, 0, 255) * 257);
    auto time = static_cast<Uint32>(std::clamp<std::int64_t>(milliseconds, 0, 5000));
    if (SDL_GameController* pad = FindPad()) SDL_GameControllerRumble(pad, rumble, rumble, time);
}

// In the background the game saves itself; on a desktop nobody would bring it back.
bool LeaveTheGame(bool) {
    Engine::Application::Pause();
    Engine::Application::Quit();
    return true;
}

// The other games of the house are not in any store yet.
void ShowAddress(const std::string& address) {
    Ask({"3900", Engine::FormatText(Say("3918"), {address}), {{"back", "3919"}}}, {0.2f, "back"}, [](const std::string&) {});
}

void ReviewAnswered(int id, const std::string& outcome) {
    Engine::Json answer;
    answer.Set("NativeUtils_id", id);
    answer.Set("NativeUtils_method", "OnReviewComplete");
    answer.Set("NativeUtils_content", outcome == "fail" ? "1" : "0");
    Send("NativeUtilsQuenlit", "Callback", answer.Text());
}

}  // namespace

void AddSystem() {
    auto activity = std::make_shared<PhoneObject>("activity");
    auto application = std::make_shared<PhoneObject>("application");
    activity->On("getApplication", [application] { return application; })
        .On("moveTaskToBack", LeaveTheGame)
        .On("startActivity", [](std::string, std::string address) { ShowAddress(address); });
    Calls::AddClass("Activity").On("current", [activity] { return activity; });

    Calls::AddClass("android.os.Build$VERSION").On("SDK_INT", [] { return Profile::Current().androidLevel; });
    Calls::AddClass("com.zandor.pelixlib.util.NotchUtils")
        .On("isNotch", [](ObjectRef) { return Profile::Current().notchHeight > 0; })
        .On("getNotchSize", [] { return Profile::Current().notchHeight; });

    auto vibrator = std::make_shared<PhoneObject>("vibrator");
    vibrator->On("hasAmplitudeControl", [] { return Profile::Current().hasAmplitudeControl; }).On("oneVibrate", Vibrate);
    Calls::AddClass("com.zandor.brastel.vibration.Vibrate").On("newInstance", [vibrator](ObjectRef) {
        FindPad();
        return vibrator;
    });

    Calls::AddClass("com.varnholt.orvik.nativeutil.NativeUtils")
        .On("getDeviceCountry", [] { return Profile::Current().country; })
        .On("getDeviceLanguage", [] { return Profile::Current().language; })
        .On("showRateActivity", [](int id) {
            Dialog dialog{"3915", "3916", {{"reviewed", "3917"}, {"fail", "514"}}};
            Ask(dialog, Profile::Current().review, [id](const std::string& outcome) { ReviewAnswered(id, outcome); });
        });
}

}  // namespace Device
