#pragma once

#include <memory>
#include <string>

#include "events/activity/ActivityDataManager.h"
#include "events/chest/LevelChestDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/home/GameNavigation.h"

namespace UI {

class GameLevelUI;

namespace GameLevel {

class AddMoveBadge;
class IconColumns;
class LevelMap;
class QuestBar;

// The map of all levels, where the player comes home to. Opened with a reward that is still
// to be shown, or none, with why, and with the seconds in which it slides in.
//
// What happened while the player was away plays first: pieces fly, quests are ticked off,
// chests appear. Then tutorials and pop-ups may come. Until then nothing can be touched, the
// other tabs neither; each step leads to the next, whatever goes wrong in it.
class GameLevelPage : public GamePage {
public:
    GameLevelPage();
    ~GameLevelPage() override;

    bool IsLeaving() const { return isLeaving_; }                         // a level begins
    bool CanCheckGuide() const { return canCheckGuide_ && !isLeaving_; }  // pop-ups may come now
    Data::Activity::ActivityType DownloadIconType() const;                // the event whose content is being fetched
    bool CanPageOperate() override;
    void OnClickPlayBtn();

    void SetVisible(bool isVisible) override;
    void SetOrder(int order) override;
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    // --- the way from the opening to the player's first tap
    void StartEntry();
    bool OpenProgressData();
    void ShowNews();
    void CheckGuide(int id);
    void RunGuide(int id);
    void Lock();
    void Unlock();

    // --- buttons
    void Click(Engine::Button* button, void (GameLevelPage::*action)());  // while the map may be touched
    void OnClickLevelItem(int level);
    bool OpenLevel(const char* from, int level);
    void OnClickSettings();
    void OnClickShop();
    void OnClickHints();
    void OnClickQuest();
    void OnClickReFreshQuest();

    // --- what the commands of quests, chests and events play
    void ListenToNews();
    void RefreshQuest();
    void CheckChest();
    void PlayLevelChestShowAni(std::function<void()> done, int level, Data::LevelChest::LevelChestType type);
    void OpenLevelChest(CommonReward::RewardRef reward, std::function<void()> done);
    void FlyCoinsForSpecial(CommonReward::FlyRewardData data);
    void SwallowReward();

    void ShowPlayButton();
    void RefreshFacebook();

    GameLevelUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;  // while it is open; as long as it lives
    std::unique_ptr<LevelMap> map_;
    std::unique_ptr<IconColumns> icons_;
    std::unique_ptr<QuestBar> quest_;
    std::unique_ptr<AddMoveBadge> moves_;
    GameLevelFrom from_ = GameLevelFrom::None;
    float wait_ = 0;   // seconds before the news are shown
    int opening_ = 0;  // counts them: what an earlier one still waits for is of no use any more
    bool canOperate_ = false, canCheckGuide_ = false;
    bool isLeaving_ = false;
    bool isShow_ = false;      // no page lies over it
    bool needsQuest_ = false;  // new quests have come
};

}  // namespace GameLevel
}  // namespace UI
