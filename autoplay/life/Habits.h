#pragma once

#include "ui/framework/UIType.h"

namespace Game {

// What the person is like: how often each habit shows when there is an occasion, in percent. Each life leaves the same
// to chance, so a change here makes all of them rougher, or calmer.
struct Habits {
    // --- the finger
    static constexpr int PullsFromLauncher = 25;  // and aims so, in place of the sky
    static constexpr int HoldsStill = 25;         // before the shot is let go
    static constexpr int TapsTwice = 10;
    static constexpr int Flicks = 40;  // a list, and stops it

    // --- in a level
    static constexpr int PlaysWell = 60, PlaysCarelessly = 12;  // ... thinks of something else
    static constexpr int IsInterrupted = 1, LosesInterest = 1;  // in each turn
    static constexpr int TakesBullets = 3;                      // in each turn
    static constexpr int BuysOn = 70;                           // what is lost, while the coins last
    static constexpr int PlaysWonAgain = 15;

    // --- on the map
    static constexpr int PlaysLevels = 50;               // or else looks around
    static constexpr int Collects = 60;                  // what the day brings
    static constexpr int Shops = 15, LooksThrough = 50;  // all that is for sale
    static constexpr int WantsTheFirst = 50;             // thing in the shop
    static constexpr int OrdersAgain = 60;
    static constexpr int SignsIn = 10;
    static constexpr int IsCalledAway = 4, Scrolls = 6, PressesBack = 6;  // while looking around
    static constexpr int LikesNews = 50;                                  // what wears a red dot
    static constexpr int IsCurious = 80;                                  // taps what was tapped least
    static constexpr int TapsAgain = 50;
    static constexpr int ComesBack = 70;  // to the map, after looking around

    // --- when it is enough. Otherwise the phone is put away.
    static constexpr int EndsSuddenly = 12;  // in the middle of anything
    static constexpr int Ends = 10;
    static constexpr int LeavesOpen = 25;         // on the table, or in a window of a computer
    static constexpr int IsAwakeAtMidnight = 50;  // the machine is, or else it sleeps

    using UIType = UI::Core::UIType;
    // Pages at which something else comes up. What was to be answered there is still to be answered.
    struct Distraction {
        UIType Page;
        int Ends, Leaves;
    };
    static constexpr Distraction Distractions[] = {
        {UIType::CloudStoreProgressData, 40, 10},
        {UIType::ConfirmChooseStore, 30, 0},
        {UIType::BindingSuccess, 10, 5},
        {UIType::DeleteAccount, 10, 0},
        {UIType::LuckyRoulette, 25, 5},
        {UIType::RewardFly, 2, 1},
        {UIType::ShopLoading, 5, 0},
        {UIType::DreamMinerEnter, 2, 20},
        {UIType::FortuneFlowerEnter, 2, 20},
        {UIType::JigsawEnter, 2, 20},
        {UIType::UnicornRaceEnter, 2, 20},
        {UIType::MagicGiftMain, 2, 20},
        {UIType::FriendsTreasure, 2, 10},
        {UIType::DailyChallengeVictory, 10, 0},
        {UIType::BonusLevelVictory, 10, 0},
        {UIType::DailyPuzzleVictory, 10, 0},
    };
};

}  // namespace Game
