#pragma once

#include <functional>
#include <string>
#include <vector>

#include "device/Messages.h"
#include "engine/scene/Component.h"

// The phone's country and language, and the store's review dialog. What the phone
// answers later arrives as a message at a receiver that keeps who is waiting.
namespace NativeUtil {

enum class EReviewResult { Success, Fail, Exception, NoCallback };

class NativeUtils {
public:
    static std::string GetDeviceCountry();                                 // "US"
    static std::string GetDeviceLanguage();                                // "EN"
    static void ReviewInApp(std::function<void(EReviewResult)> callback);  // may be empty
};

class NativeUtilsQuenlit : public Engine::Component, public Device::Receiver {
public:
    using NativeCall = std::function<void(const std::string& content)>;

    NativeUtilsQuenlit();

    // Waits for one answer of that name and returns the id that the answer must carry.
    static int Register(std::string method, NativeCall callback);
    static void UnRegister(int id);

private:
    struct NativeCallback {
        int Id = 0;
        std::string Method;
        NativeCall Callback;
    };
    static void CheckInit();
    void Callback(const std::string& message);

    static Engine::Handle<NativeUtilsQuenlit> instance_;
    static std::vector<NativeCallback> waiting_;
    static int lastId_;
};

}  // namespace NativeUtil
