/*
 * Has the phone's library make an id, keeps it, and calls those who asked before it came in the
 * order of their asking.
 */
#include "analytics/OvexMgr.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "device/Calls.h"
#include "device/Listener.h"

namespace Platform::Ovex {

void OvexMgr::Init() {
    constexpr const char* Library = "com.varnholt.orvik.ovex.OvexHelper";
    // The listener is created under this name before generate passes it on, so the answer finds it
    // however soon it comes.
    constexpr const char* Receiver = "OvexCallbackListener";
    ::Device::Listener::Create(Receiver).On("OnGenerate", [this](const std::string& id) { OnGenerateOvex(id); });
    auto application = ::Device::CurrentActivity()->Call<::Device::ObjectRef>("getApplication");
    ::Device::Call(Library, "init", application, false, Analyze::AnalyzeMgr::GetUuid());
    ::Device::Call(Library, "generate", Receiver);
}

void OvexMgr::GetOvexAsync(Callback callback) {
    if (!callback) return;
    if (id_.empty()) waiting_.push_back(std::move(callback));
    else callback(id_);
}

void OvexMgr::OnGenerateOvex(const std::string& id) {
    id_ = id;
    // The list is emptied before the first call, so a callback that asks again cannot change the
    // list being walked.
    for (const Callback& callback : std::exchange(waiting_, {})) callback(id);
}

}  // namespace Platform::Ovex
