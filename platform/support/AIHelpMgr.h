#pragma once

#include <utility>

#include "core/utils/Singleton.h"
#include "device/services/SupportChat.h"

namespace Platform::AIHelp {

// The chat with customer support. Its library is heavy: it starts only for players who use it.
class AIHelpMgr : public Utils::Singleton<AIHelpMgr> {
public:
    void Start() {  // once
        if (!std::exchange(isStart_, true)) ::Device::SupportChat::Instance().Start({}, {}, {});
    }

private:
    bool isStart_ = false;
};

}  // namespace Platform::AIHelp
