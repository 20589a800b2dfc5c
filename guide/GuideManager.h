#pragma once

#include "core/store/SavedEnums.h"
#include "core/utils/Singleton.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "play/model/PlayTypes.h"
#include "progress/guide/GuideDataManager.h"

namespace Logic::Guide {

// Buttons that a tutorial may wait for.
enum class GuideButtonType {
    // clang-format off
    None, FeedEnter, Feed, MinerEnter, MinerPick, MinerTreasureClose, DreamAlbumFreeTakePhoto, DCPlay, Length
    // clang-format on
};

// When a tutorial may begin.
enum class GuideCheckType {
    // clang-format off
    None, BackToMain, RoundEnd, GameEnd, GameWin, Level, EnterGame, ReceiveMinerTreasure, ReceiveMinerOre,
    MinerGiftTileShow, Length
    // clang-format on
};

// Why the buttons of a level do nothing.
enum class GuideForbidButtonReason { GameEnd };

// Leads the player through tutorials. There is none without a window; then nothing
// is forbidden.
class GuideManager : public Utils::Singleton<GuideManager> {
public:
    using BulletRararaType = Data::Play::BulletRararaType;

    void InitAddCheck() {}                    // the tutorials and pop-ups that are always looked for
    void Reload() { hasShopCheck_ = false; }  // forgets all that runs or waits

    // --- what a running tutorial allows
    bool CanOperate() const { return true; }
    bool CanButton() const { return true; }
    bool IsCanClickBullet(BulletRararaType type) const { return Taught().IsCanClickBullet(type); }
    bool CheckIsUseBulletGuideLv(BulletRararaType type) const { return Taught().CheckIsUseBulletGuideLv(type); }
    bool HasGuide(GuideCheckType) const { return false; }  // one would begin now

    void AddForbidButton(GuideForbidButtonReason) {}
    void RemoveForbidButton(GuideForbidButtonReason) {}

    // --- the tutorial that runs in a level
    bool HasGuide() const { return false; }
    void GuideForLevel() {}  // the level has started: its tutorial begins
    void UpdateFromRoundEnd() {}
    void BreakGuide(bool /*canNext*/) {}  // and begins the next one, if it may

    // --- what the player did
    void UpdateFromOperate() {}
    void UpdateFromSwitch() {}
    void UpdateFromUseBullet(BulletRararaType) {}
    void OnSwitchItem(Data::Play::Panel::PanelDataType) {}
    void UpdateFromGameEnd() {}
    void GuideForGameEnd(bool /*isWin*/) {}  // its result is being shown
    void UpdateFromButton(GuideButtonType) {}

    // --- pop-ups that may come when the player is back on the map
    void CheckSurvey() {}
    void CheckSign() {}
    void CheckDailyChallenge() {}
    void CheckDailyChallengeMain(Data::DailyChallenge::BackToDc) {}  // its calendar opens
    void CheckFriendsTreasure(const Data::Activity::OneActivityData&) {}
    void CheckPushPermissionGuide(int /*levelId*/) {}
    void CheckBonusLevel(int /*levelId*/) {}
    void CheckWordLevel(int /*levelId*/) {}
    void CheckShopSuccess() { hasShopCheck_ = true; }  // something was bought that the player does not have yet
    void CheckVersionUpdate() {}
    void ClearCheckByActivityType(Data::Activity::ActivityType) {}
    void GuideForBackMain();  // they come now, one after another

private:
    static const Data::Guide::GuideDataManager& Taught() { return *Data::Guide::GuideDataManager::Instance(); }

    bool hasShopCheck_ = false;
};

}  // namespace Logic::Guide
