#pragma once

#include <memory>

#include "events/chest/LevelChestDataManager.h"
#include "progress/cmd/CmdFactory.h"
#include "progress/reward/CommonReward.h"

// The chests, or roulettes, that wait on the map every few levels.

namespace Logic::Cmd::ViewCmd {

class OpenLevelChestViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;

private:
    void OpenRoulette();
};

class ShowLevelChestViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
};

}  // namespace Logic::Cmd::ViewCmd

namespace Logic::Cmd::DataCmd {

// The level with the chest was won. A chest gives its reward at once, and once; a roulette
// is made ready and gives its prizes on its page.
class OpenLevelChestCmd : public DataCmdBase {
public:
    using View = ViewCmd::OpenLevelChestViewCmd;

    int LevelId = -1;
    Data::LevelChest::LevelChestType ChestType{};
    std::shared_ptr<UI::CommonReward::ManyCommonReward> ManyReward;

    void Init(int levelId);
    void OnExecute() override;
    void Clear() override;

private:
    void OpenChest(const Config::ConfLevelChest& range);
};

// The next chest appears on the map.
class ShowLevelChestCmd : public DataCmdBase {
public:
    using View = ViewCmd::ShowLevelChestViewCmd;

    int LevelId = 0;
    Data::LevelChest::LevelChestType ChestType{};

    void OnExecute() override;
};

}  // namespace Logic::Cmd::DataCmd
