#include "analytics/OvexMgr.h"

#include "analytics/GameAnalytics.h"
#include "device/Calls.h"
#include "device/Listener.h"

namespace Platform::Ovex {

void OvexMgr::Init() {
    constexpr const char* Library = "com.varnholt.orvik.ovex.OvexHelper";
    constexpr const char* Receiver = "OvexCallbackListener";
    ::Device::Listener::Create(Receiver).On("OnGenerate", [this](const std::string& id) { id_ = id; });
    auto application = ::Device::CurrentActivity()->Call<::Device::ObjectRef>("getApplication");
    ::Device::Call(Library, "init", application, false, Varnholt::Orvik::Analytics::Runtime::GameAnalytics::GetUUID());
    ::Device::Call(Library, "generate", Receiver);
}

}  // namespace Platform::Ovex
