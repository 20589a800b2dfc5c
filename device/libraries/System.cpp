#include <SDL_gamecontroller.h>
#include <SDL.h>

#include "device/Calls.h"
#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

namespace Device {
namespace {

// A game pad stands in for the motor of the phone, when there is one.
void Vibrate(std::int64_t milliseconds, int strength) {
    Engine::LogInfo("Vibrates {} ms at {}", milliseconds, strength);
    if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) != 0) return;
    static SDL_GameController* pad = nullptr;
    for (int i = 0; !pad && i < SDL_NumJoysticks(); ++i) pad = SDL_IsGameController(i) ? SDL_GameControllerOpen(i) : nullptr;
    auto rumble = static_cast<Uint16>(std::clamp(strength, 0, 255) * 257);
    if (pad) SDL_GameControllerRumble(pad, rumble, rumble, static_cast<Uint32>(std::clamp<std::int64_t>(milliseconds, 0, 5000)));
}

// In the background the game saves itself; on a desktop nobody would bring it back.
bool LeaveTheGame(bool) {
    Engine::Application::Pause();
    Engine::Application::Quit();
    return true;
}

void ReviewAnswered(int id, const std::string& outcome) {
    Engine::Json answer;
    answer.Set("NativeUtils_id", id);
    answer.Set("NativeUtils_method", "OnReviewComplete");
    answer.Set("NativeUtils_content", outcome == "fail" ? "1" : "0");
    Send("NativeUtilsQuenlit", "Callback", answer.Text());
}

std::string Upper(std::string text) {
    for (char& letter : text) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return text;
}

}  // namespace

void AddSystem() {
    auto activity = std::make_shared<PhoneObject>("activity");
    auto application = std::make_shared<PhoneObject>("application");
    activity->On("getApplication", [application] { return application; }).On("moveTaskToBack", LeaveTheGame);
    Calls::AddClass("Activity").On("current", [activity] { return activity; });

    Calls::AddClass("android.os.Build$VERSION").On("SDK_INT", [] { return Profile::Current().androidLevel; });
    Calls::AddClass("com.zandor.pelixlib.util.NotchUtils")
        .On("isNotch", [](ObjectRef) { return Profile::Current().notchHeight > 0; })
        .On("getNotchSize", [] { return Profile::Current().notchHeight; });

    auto vibrator = std::make_shared<PhoneObject>("vibrator");
    vibrator->On("hasAmplitudeControl", [] { return Profile::Current().hasAmplitudeControl; }).On("oneVibrate", Vibrate);
    Calls::AddClass("com.zandor.brastel.vibration.Vibrate").On("newInstance", [vibrator](ObjectRef) { return vibrator; });

    Calls::AddClass("com.varnholt.orvik.nativeutil.NativeUtils")
        .On("getDeviceCountry", [] { return Upper(Profile::Current().country); })
        .On("getDeviceLanguage", [] { return Upper(Profile::Current().language); })
        .On("showRateActivity", [](int id) {
            Dialog dialog{"Do you like the game?",
                          "Tell others in the store.",
                          {{"reviewed", "Five stars"}, {"fail", "Not now"}}};
            Ask(dialog, Profile::Current().review, [id](const std::string& outcome) { ReviewAnswered(id, outcome); });
        });
}

}  // namespace Device
