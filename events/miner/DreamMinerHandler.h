#pragma once

#include <functional>
#include <vector>

#include "analytics/AnalyzeMgr.h"
#include "events/miner/DreamMinerDataManager.h"
#include "ui/home/GameNavigation.h"

namespace Handler {

// What the player does in and around the mine. Whatever a dig finds is the player's at
// once; the pages show it afterwards.
class DreamMinerHandler {
public:
    using DreamMinerGiftData = Data::DreamMiner::DreamMinerGiftData;
    using ManyCommonReward = UI::CommonReward::ManyCommonReward;

    static inline DreamMinerGiftData CurGiftData;  // opened last

    // --- its page
    static void OpenMainWindow(bool isAuto, Platform::Analyze::DlgShow::TimingEnum timing);
    static void CloseMainWindow(UI::GameNavigation::GameLevelFrom from, UI::GameNavigation::BottomNavigationFrom bottomFrom);
    // What this visit brought flies to the level map; `group` is the finished set of treasures, or 0.
    static void CheckFlyOnClose(int coins, std::vector<int> items, int group, std::function<void()> action = {});
    static void RefreshFlyCoin();                      // the map has counted the coins
    static void FinishSliderRewardShow(int progress);  // the gift at that mark of the bar was shown

    // --- digging
    static void StartDig(int lines);                               // as many as GetDigLineCount says
    static int ValueOf(Data::DreamMiner::DreamMinerItemType ore);  // in coins
    static bool OneGroupCollected(int treasureId);                 // the whole set that it belongs to
    static ManyCommonReward GetManyReward(int treasureId);         // for the set

    // --- the round
    static bool TryOpenActivity();      // the player takes part from now on; false when no round runs
    static void CloseActivity();        // ends a round that is over
    static bool TryPopFuelMaxWindow();  // the tank is full: says so on the map, if it is time for that
    static bool CheckAllResIsExist();   // all that it shows has been downloaded
};

}  // namespace Handler
