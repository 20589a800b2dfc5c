#pragma once

#include <functional>
#include <string>

#include "core/utils/Singleton.h"

namespace Platform::AIHelp {

// The chat with customer support. Its library is heavy: it starts only for players who use it, once a
// run, and answers on threads of its own; what it says reaches the game in the next frame.
class AIHelpMgr : public Utils::Singleton<AIHelpMgr> {
public:
    void Start(bool isDebug = false);
    bool IsInit() const { return isStart_; }

    void HasMissingReplay(const std::function<void(int unread)>& callback) const;  // at once; 0 until it is ready
    // Opens the chat. Without a network, or before the library is ready, only tells so.
    void Show(const std::function<void()>& networkUnavailable, const std::function<void()>& initFail);

private:
    void OnReady();
    void SetUserInfo(const std::string& id);
    static void UpdateUserInfo(const std::string& id);

    bool isStart_ = false;
    bool isReady_ = false;
    int unread_ = 0;
};

}  // namespace Platform::AIHelp
