#pragma once

#include <functional>
#include <unordered_map>

#include "events/activity/LiveEvent.h"

namespace UI {

class MagicGiftLevelEnterUI;

namespace LevelEnter {

class LevelEnterBaseBoard;

// Below the dialog before a level: the running event that matters most. Who takes part in it
// sees how far it has come, all others are invited. The dialog hands over what to do when the
// player leaves it for the event.
class EventPanel {
public:
    using ActivityType = Data::Activity::ActivityType;

    explicit EventPanel(MagicGiftLevelEnterUI& ui) : ui_(ui) {}

    bool Show(std::function<void()> onLeave);  // false when no event has anything to show
    void Hide();

    void OnClickInfo();      // how the event works
    void OnClickActStart();  // the player joins

private:
    using LiveEvent = Data::Activity::LiveEvent;

    void ShowBoard(const LiveEvent& event);
    void Invite(const LiveEvent::Words& words);
    LevelEnterBaseBoard* BoardOf(const LiveEvent& event);
    void Leave();
    void Join(const LiveEvent& event);

    MagicGiftLevelEnterUI& ui_;
    std::unordered_map<ActivityType, LevelEnterBaseBoard*> boards_;  // they stay as long as the dialog
    std::function<void()> onLeave_;
    const LiveEvent* shown_ = nullptr;  // the last one
};

}  // namespace LevelEnter
}  // namespace UI
