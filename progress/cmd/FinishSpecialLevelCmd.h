#pragma once

#include <memory>

#include "progress/cmd/CmdFactory.h"
#include "progress/reward/CommonReward.h"

namespace Logic::Cmd::ViewCmd {

class FinishSpecialLevelViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
};

}  // namespace Logic::Cmd::ViewCmd

namespace Logic::Cmd::DataCmd {

// A bonus or word level was won: its reward, and the end of the game for reports.
class FinishSpecialLevelCmd : public DataCmdBase {
public:
    using View = ViewCmd::FinishSpecialLevelViewCmd;
    using RewardType = UI::CommonReward::RewardType;

    int SpLevel = 0;  // a row of the special stages
    std::shared_ptr<UI::CommonReward::ManyCommonReward> Reward;

    void Init(int spLevel, RewardType type);  // DailyPuzzle for word levels
    void OnExecute() override;
    void Clear() override { Reward = nullptr; }

private:
    void Report(int coins);  // the end of the game, and the coins it brought

    RewardType type_{};
};

}  // namespace Logic::Cmd::DataCmd
