#pragma once

#include <array>
#include <deque>
#include <memory>
#include <set>
#include <vector>

#include "core/config/TableEnums.h"
#include "core/store/SavedEnums.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "events/challenge/DailyChallengeDataDefine.h"
#include "guide/GuideCheckBase.h"
#include "guide/GuideGroup.h"
#include "play/model/PlayTypes.h"
#include "progress/guide/GuideDataManager.h"

namespace Data::Activity {
struct OneActivityData;
}

namespace Logic::Guide {

// Leads the player: tutorials in a level, and the pages that open by themselves when the
// player is back on the map. One runs at a time.
//
// Each is a check that waits for its moment. When the game reaches the moment, all checks
// that may begin now queue up, and begin one after another. One that had no turn waits for
// the next such moment. What a guide forbids ends with it, however it ends.
class GuideManager : public Utils::Singleton<GuideManager> {
public:
    using BulletRararaType = Data::Play::BulletRararaType;
    using OneActivityData = Data::Activity::OneActivityData;
    using ActivityType = Data::Activity::ActivityType;
    using CheckRef = std::shared_ptr<GuideCheck::GuideCheckBase>;

    void Init();
    void Release();
    void InitAddCheck();  // the tutorials and pop-ups that are always looked for
    void Reload();        // forgets all that runs or waits; the save is replaced

    // --- what a running guide allows
    void AddForbidOperate(GuideForbidOperateReason reason) { forbidReason_.insert(reason); }
    void RemoveForbidOperate(GuideForbidOperateReason reason) { forbidReason_.erase(reason); }
    bool CanOperate() const { return forbidReason_.empty(); }
    void AddForbidButton(GuideForbidButtonReason reason) { forbidButtonReason_.insert(reason); }
    void RemoveForbidButton(GuideForbidButtonReason reason) { forbidButtonReason_.erase(reason); }
    bool CanButton() const { return forbidButtonReason_.empty(); }
    void AddForbidGameLevel(GuideForbidGameLevelReason reason) { forbidGameLevelReason_.insert(reason); }
    void RemoveForbidGameLevel(GuideForbidGameLevelReason reason) { forbidGameLevelReason_.erase(reason); }
    bool CanGameLevel() const { return forbidGameLevelReason_.empty(); }
    void SetUseBulletGuideState(bool isGuiding) { Taught().SetUseBulletGuideState(isGuiding); }
    bool IsCanClickBullet(BulletRararaType type) const { return Taught().IsCanClickBullet(type); }
    bool CheckIsUseBulletGuideLv(BulletRararaType type) const { return Taught().CheckIsUseBulletGuideLv(type); }

    // --- the moments. Those of the map answer whether something begins; other ids than the given are left out.
    bool GuideForBackMain(int onlyId = GuideId::Any) { return GuideForHome(GuideCheckType::BackToMain, onlyId); }
    bool GuideForEnterGame(int onlyId = GuideId::Any) { return GuideForHome(GuideCheckType::EnterGame, onlyId); }
    // A day has begun in a game that stays open. What a start would bring comes with the next of these two moments.
    // So does what still waits of the old day.
    void ExpectDay();
    bool IsDayExpected() const { return isDayExpected_; }
    void GuideForLevel();  // a level has started
    void UpdateFromRoundEnd();
    void GuideForGameEnd(bool isWin);  // its result is being shown
    void UpdateFromGameEnd();          // what runs in the level ends

    // --- what the player did, for tutorials that wait for it
    void UpdateFromOperate() { Tell({GuideDeed::Kind::Operate}); }
    void UpdateFromSwitch() { Tell({GuideDeed::Kind::Switch}); }
    void UpdateFromUseBullet(BulletRararaType type) { Tell({GuideDeed::Kind::UseBullet, static_cast<int>(type)}); }
    void OnSwitchItem(Data::Play::Panel::PanelDataType type) { Tell({GuideDeed::Kind::SwitchItem, static_cast<int>(type)}); }
    void UpdateFromButton(GuideButtonType type) { Tell({GuideDeed::Kind::Button, static_cast<int>(type)}); }

    // --- the running guide
    bool HasGuide() const { return hasGuide_; }
    bool IsRunning(const GuideCheck::GuideCheckBase& check) const { return curCheck_.get() == &check; }
    bool HasGuide(GuideCheckType type);  // one would begin now: at the end of a round, of a game, or of a won one
    bool CanGuide() const;
    void SkipAllGuide(bool flag);
    void AddGuideGroup(const GuideGroupConfig& config, GuideGroup::Action callBack = {});  // a check's script begins
    // After the delay the next one begins. Without it those that still queue wait for another moment.
    void FinishGuide(float delay, bool canNext);
    void BreakGuide(bool canNext);
    void NextGuide(float delay);

    // --- what waits
    void AddCheck(GuideCheckType moment, CheckRef check);  // unless one of its id is there
    void RemoveCheck(GuideCheckType moment, int id) { PoolOf(moment).Remove(id); }
    template <class Check>
    void RemoveCheckByType() {  // from the queue, when its turn comes
        for (const CheckRef& check : guides_) check->IsDead |= dynamic_cast<Check*>(check.get()) != nullptr;
    }

    // --- pop-ups that the game asks for: a check that may open each is added to what waits; see guide/checks
    void CheckRateUs();
    void CheckDailyChallenge();
    void CheckDailyChallengeMain(Data::DailyChallenge::BackToDc backType);  // its calendar opens
    void CheckDailyTask();
    void CheckRemoveAds();
    void CheckLuckyRouletteInit();  // a wheel was won, and the game closed
    void CheckTabUnlocks();
    void CheckEnterLevel();
    void CheckEnterWebView();
    void CheckWebViewReward();
    void CheckPushPermissionGuide(int level);
    void DealPushGuide();  // the player came by a notification
    void CheckBonusLevel(int levelId);
    void CheckWordLevel(int levelId);
    void CheckShopSuccess();  // something was bought that the player does not have yet
    void CheckVersionUpdate();

    // --- ... and those of live events
    void CheckEventStart(ActivityType type);  // the dialog with which it begins
    void CheckRaceActivityFinish();
    void CheckRaceEnterNextDayShow();  // the last turn ended before today
    void ClearRaceActivityTurnStartCheck();
    void CheckDreamMinerFuelMax();
    void CheckJigsawCollectCheck();
    void CheckFriendsTreasure(OneActivityData& data);
    void CheckOffer(Data::Shop::OfferType type);
    void ClearCheckByActivityType(ActivityType type);  // it is over

private:
    using Pool = Engine::OrderedMap<int, CheckRef>;

    static Data::Guide::GuideDataManager& Taught() { return *Data::Guide::GuideDataManager::Instance(); }
    Pool& PoolOf(GuideCheckType moment) { return pools_[static_cast<std::size_t>(moment)]; }

    void OnUpdate();
    void OnCrossDay(int days);
    void Tell(const GuideDeed& deed);

    bool GuideForHome(GuideCheckType moment, int onlyId);
    void Queue(GuideCheckType moment, int onlyId = GuideId::Any);  // all that may begin now
    void StartNextGuide();
    void Execute(const CheckRef& check);
    void BackToCheck(const CheckRef& check);
    void SetDelay(float delay);

    void CheckNewUserGuide();
    void CheckPanelItem(int level);

    std::array<Pool, static_cast<std::size_t>(GuideCheckType::Length)> pools_;
    Engine::OrderedMap<int, std::vector<CheckRef>> stageGuide_;  // tutorials by level
    std::deque<CheckRef> guides_;                                // the queue
    CheckRef curCheck_;
    std::shared_ptr<GuideGroup> curGroup_;
    GuideCheckType checkType_ = GuideCheckType::None;  // the last moment
    bool hasGuide_ = false;
    bool isDayExpected_ = false;
    float delay_ = 0;  // seconds until the next guide; meanwhile pages take no touches

    // A check that ends its guide while it begins leaves the next one to the caller.
    bool isExecuting_ = false, isNextWanted_ = false;

    std::set<GuideForbidOperateReason> forbidReason_;
    std::set<GuideForbidButtonReason> forbidButtonReason_;
    std::set<GuideForbidGameLevelReason> forbidGameLevelReason_;
};

}  // namespace Logic::Guide
