/*
 * Plays the support chat with a dialog that the player closes in place of a session. The callbacks
 * are kept in one member and called through LaterElsewhere, so they reach the game away from the
 * caller's stack.
 */
#include "device/services/SupportChat.h"

#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "engine/base/Log.h"

namespace Device {
namespace {

constexpr float StartSeconds = 0.5f;

class SupportStandIn final : public SupportChat {
public:
    void Start(const std::string&, const std::string&, const std::string&) override {
        // The callback is looked up when the delay ends, so those set shortly after Start still
        // get the news.
        LaterElsewhere(StartSeconds, [this] { Call(callbacks_.initialised); });
    }
    void SetLogging(bool) override {}
    void SetCallbacks(Callbacks callbacks) override { callbacks_ = std::move(callbacks); }
    void CountUnread(std::function<void(int)> changed) override {
        // The count is taken now and told once; later changes are not followed.
        LaterElsewhere(0, [changed = std::move(changed), count = Profile::Current().unreadReplies] { changed(count); });
    }
    void UpdateUser(const std::string& id, const std::string& facts) override {
        Engine::LogInfo("Support knows {}: {}", id, facts);
    }

    void Show(const std::string&) override {
        LaterElsewhere(0, [this] { Call(callbacks_.sessionOpened); });
        Dialog dialog{"3910", "3911", {{"closed", "3905"}}};
        Ask(dialog, {1, "closed"}, [this](const std::string&) { LaterElsewhere(0, [this] { Call(callbacks_.sessionClosed); }); });
    }

private:
    static void Call(const std::function<void()>& callback) {
        // Calling an empty std::function throws, so a callback that was not set is skipped.
        if (callback) callback();
    }
    Callbacks callbacks_;
};

}  // namespace

SupportChat& SupportChat::Instance() {
    static SupportStandIn chat;
    return chat;
}

}  // namespace Device
