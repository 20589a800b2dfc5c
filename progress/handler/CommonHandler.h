#pragma once

#include <functional>
#include <string>

#include "analytics/AnalyzeMgr.h"
#include "progress/reward/CommonReward.h"

namespace Handler {

// The one place where a reward becomes the player's, and the rules that belong to no
// single feature: the day change, a jump of the clock, the start of the game.
//
// Reward groups must be taken apart before: their ids give nothing here. Nothing saves.
class CommonHandler {
public:
    using NewItemChange = Platform::Analyze::NewItemChange;
    using SourceEnum = NewItemChange::SourceEnum;
    using TimingEnum = NewItemChange::TimingEnum;
    using EventTypeEnum = NewItemChange::EventTypeEnum;

    // --- rewards. Packs of album cards are opened at once; the reward then knows its cards.
    static void DoReward(int id, int num);
    static void DoReward(UI::CommonReward::CommonReward& reward);  // without a report
    static void DoReward(UI::CommonReward::CommonReward& reward, SourceEnum source, TimingEnum timing,
                         EventTypeEnum eventType = EventTypeEnum::EventTypeNone);
    static void AddPushReward(int rewardId, int num);  // straight into the bag
    static void ClearNewAddMove();                     // the extra moves that the last reward brought were shown

    // --- the game's life
    static void EnterGame();  // once, when everything is set up
    static void OnCrossDay(int days);
    static void DoChangeTime();     // the device's clock has jumped
    static void CheckSkipStage();   // at the start after a new day: players may go on further ahead
    static void CheckSignUnlock();  // the sign-in begins when its feature is open

    // --- the store's rating, the survey
    static void DoRateUsState();
    static void FinishRateUs();
    static std::string GetQuestion();                                // the survey's next one
    static void TryGetSurveyReward(std::function<void()> callback);  // unless it was answered before
    static void GetSurveyReward(std::function<void()> callback);

    // --- around levels and their map
    static void DoSign();                              // starts the sign-in level, if it can be played now
    static void DoCheckLevel();                        // its dialog opens: no ad is asked for this time
    static bool CheckCanShowLoadingTipOnEnterLevel();  // at every third entry
    static void FinishShowLoadingTip();
    static void CheckGameLevelGuide();
    static void CheckActivityProgressCanFly();  // pieces of events that were won fly to their icons
    static void InitViewCoinNum();
    static bool DoGotoUpdate();  // to the store, for a new version
};

}  // namespace Handler
