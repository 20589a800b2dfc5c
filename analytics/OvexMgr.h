#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/utils/Singleton.h"

namespace Platform::Ovex {

// The id under which reports, notifications and support know the player. The phone makes
// it, which takes a while; who asks earlier is called when it is there.
class OvexMgr : public Utils::Singleton<OvexMgr> {
public:
    using Callback = std::function<void(const std::string& id)>;

    void Init();
    const std::string& GetOvex() const { return id_; }  // empty until the phone has answered
    void GetOvexAsync(Callback callback);

private:
    void OnGenerateOvex(const std::string& id);

    std::string id_;
    std::vector<Callback> waiting_;
};

}  // namespace Platform::Ovex
