#pragma once

#include <map>

#include "events/activity/ActivityDataManager.h"
#include "ui/framework/PageEvents.h"
#include "ui/home/icon/GameLevelDefine.h"

namespace Data::Activity {
struct LiveEvent;
}

namespace UI {

class GameLevelUI;

namespace GameLevel {

class GameLevelBaseIcon;
class GameLevelPage;

// The icons on both sides of the level map. The rules of events, offers and purchases say
// which are wanted; each side shows the four most important of them.
class IconColumns {
public:
    using ActivityType = Data::Activity::ActivityType;

    IconColumns(GameLevelUI& ui, GameLevelPage& map) : ui_(ui), map_(map) {}

    void Refresh();  // by all rules
    void Listen(Core::PageEvents& events);
    void UpdateTimers();
    ActivityType DownloadIconType() const { return download_; }  // whose content is being fetched

private:
    using LiveEvent = Data::Activity::LiveEvent;

    void WantEvent(const LiveEvent& event, bool isWanted);
    void ShowEvent(const LiveEvent& event, bool isWanted);
    void ShowOffers();
    void Arrange(IconPos side);
    GameLevelBaseIcon* GetIcon(IconType icon, bool needCreate);
    GameLevelBaseIcon* CreateIcon(IconType icon);

    GameLevelUI& ui_;
    GameLevelPage& map_;
    std::map<IconType, bool> wanted_;
    std::map<IconType, GameLevelBaseIcon*> icons_;
    std::map<IconType, ActivityType> missing_;  // events that wait for their content
    ActivityType download_{};
};

}  // namespace GameLevel
}  // namespace UI
