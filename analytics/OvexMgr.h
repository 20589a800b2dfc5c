#pragma once

#include <string>

#include "core/utils/Singleton.h"

namespace Platform::Ovex {

// The id under which reports, notifications and support know the player. The phone makes it.
class OvexMgr : public Utils::Singleton<OvexMgr> {
public:
    void Init();
    const std::string& GetOvex() const { return id_; }  // empty until the phone has answered

private:
    std::string id_;
};

}  // namespace Platform::Ovex
