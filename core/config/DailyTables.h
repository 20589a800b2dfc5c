#pragma once

#include "core/config/Conf.h"

namespace Config {

// One row per day of the sign-in cycle, from 1 on: the level played that day and its reward.
struct ConfSign : Conf<ConfSign> {
    int ID = 0, Level = 0, Move = 0, RewardId = 0, RewardNum = 0;
    std::string ChestIcon;
    UI::CommonReward::ChestKelvorType ChestKelvor{};
    FIELDS(ID, Level, Move, RewardId, RewardNum, ChestIcon, ChestKelvor)
};

// A day's group of tasks: rows of ConfTaskBank, one reward for each, and one for all.
struct ConfDailyTask : Conf<ConfDailyTask> {
    int ID = 0;
    std::vector<int> Task;
    std::vector<ConfigIdCount> Reward, RewardB;  // nothing reads the second list
    ConfigIdCount TotalReward;
    FIELDS(ID, Task, Reward, RewardB, TotalReward)
};

struct ConfTaskBank : Conf<ConfTaskBank> {
    int ID = 0;
    Data::Task::TaskListener Type{};
    std::string Icon, Doc;  // the text key takes the target as its argument
    int TypeParam = 0, Target = 0;
    FIELDS(ID, Type, Icon, Doc, TypeParam, Target)
};

// Row 0: levels per chest, and chests per hot roulette.
struct ConfLevelChestCommon : Conf<ConfLevelChestCommon> {
    int ID = 0, LevelChestLoop = 0, HotLuckyRouletteLoop = 0;
    FIELDS(ID, LevelChestLoop, HotLuckyRouletteLoop)
};

// What the chests of a range of levels hold.
struct ConfLevelChest : Conf<ConfLevelChest> {
    int ID = 0, LevelStart = 0;
    int LevelEnd = 0;  // included; -1: no end
    int Type = 0;      // 1: chests and roulettes in turn, 2: roulettes, anything else: chests
    std::vector<ConfigIdCount> Reward;
    std::vector<int> RewardGroup, HotRewardGroup;  // rows of ConfRouletteReward, used in turn
    FIELDS(ID, LevelStart, LevelEnd, Type, Reward, RewardGroup, HotRewardGroup)
};

// Read by nothing.
struct ConfLevelChestTest : Conf<ConfLevelChestTest> {
    int ID = 0, LevelStart = 0, LevelEnd = 0;
    std::vector<ConfigIdCount> Reward;
    int LevelChestLoop = 0;
    FIELDS(ID, LevelStart, LevelEnd, Reward, LevelChestLoop)
};

// A lucky roulette: spins, prizes, and per prize its quality and weights.
struct ConfRouletteReward : Conf<ConfRouletteReward> {
    int ID = 0, FreeCount = 0, AdCount = 0;
    std::vector<ConfigIdCount> Reward;
    std::vector<int> Weight1, Weight2, Weight3;  // 2 and 3 are for the second and third spin, 1 for all others
    std::vector<int> Quality;
    FIELDS(ID, FreeCount, AdCount, Reward, Weight1, Weight2, Weight3, Quality)
};

}  // namespace Config
