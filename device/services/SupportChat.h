#pragma once

#include <functional>
#include <string>

namespace Device {

// The support chat of an outside company. Its callbacks come on threads of its own.
class SupportChat {
public:
    struct Callbacks {
        std::function<void()> initialised, sessionOpened, sessionClosed;
    };

    static SupportChat& Instance();
    virtual ~SupportChat() = default;

    virtual void Start(const std::string& appKey, const std::string& domain, const std::string& appId) = 0;
    virtual void SetLogging(bool on) = 0;
    virtual void SetCallbacks(Callbacks callbacks) = 0;  // right after Start
    virtual void CountUnread(std::function<void(int)> changed) = 0;
    virtual void UpdateUser(const std::string& id, const std::string& facts) = 0;
    virtual void Show(const std::string& entrance) = 0;
};

}  // namespace Device
