#pragma once

#include <map>

#include "device/Messages.h"
#include "engine/scene/Component.h"
#include "platform/ad/ZandorAd.h"

namespace ADSDKv3 {

// Questions that are answered once, by the numbers that they were given.
template <class Answer>
class Questions {
public:
    using Call = std::function<void(const Answer&)>;

    int Add(Call call) {
        waiting_[++last_] = std::move(call);
        return last_;
    }
    void Reply(int number, const Answer& answer) {
        if (auto asked = waiting_.extract(number)) asked.mapped()(answer);
    }

private:
    std::map<int, Call> waiting_;
    int last_ = 0;
};

// The node to which the library sends its answers: one for each placement, and one for what
// belongs to none. What nobody listens to is ignored.
class EventCallback : public Engine::Component, public Device::Receiver {
public:
    static constexpr const char* Shared = "EventCallback_Listener";
    static std::string NameOf(const std::string& placementId) { return "EventCallback_" + placementId; }
    static EventCallback& Get(const std::string& name);  // made when it is first needed

    EventCallback();

    ADListener Listener;
    ZandorAdSettings Settings;
    std::function<void(const AdFilledData&)> OnAdImpression;
    Questions<bool> IsValid, IsReady;
    Questions<AdUnitInfo> ValidAdInfo;
};

}  // namespace ADSDKv3
