#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "progress/cmd/CmdFactory.h"
#include "progress/reward/CommonReward.h"

// What the timed events have won, on its way to the level map.

namespace Data::Activity {
struct LiveEvent;
}

namespace Logic::Cmd::ViewCmd {

// Ends when its longest flight has, unless that begins something to wait for.
class FlightViewCmd : public ViewCmdBase {
public:
    void OnViewUpdate() override;
    void Clear() override;

protected:
    virtual void OnArrived() {}

    float during_ = 0;

private:
    float timer_ = 0;
    bool hasArrived_ = false;
};

class ActivityFlySubjectViewCmd : public FlightViewCmd {
public:
    void OnViewExecute() override;
};

class DreamMinerDigRewardViewCmd : public FlightViewCmd {
public:
    void OnViewExecute() override;

protected:
    void OnArrived() override;
};

class JigsawPuzzleCollectedAllViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
};

}  // namespace Logic::Cmd::ViewCmd

namespace Logic::Cmd::DataCmd {

// Pieces collected in levels fly to the icons of their events.
class ActivityFlySubjectCmd : public DataCmdBase {
public:
    using View = ViewCmd::ActivityFlySubjectViewCmd;

    struct Pieces {
        const ::Data::Activity::LiveEvent* Event;
        int Num;
    };
    std::vector<Pieces> Won;

    void OnExecute() override;
    void Clear() override { Won.clear(); }
};

// The player leaves the mine: coins and items come along, and perhaps a finished set of treasures.
class DreamMinerDigRewardCmd : public DataCmdBase {
public:
    using View = ViewCmd::DreamMinerDigRewardViewCmd;

    Engine::Vec3 CoinStartPos, ItemStartPos;
    int CoinNum = 0;
    std::vector<int> RewardList;   // items
    int GroupId = 0;               // the finished set; 0: none
    bool HasAllTreasures = false;  // it was the last one of the round, which may be over when this is shown
    std::function<void()> ViewFinishCall;
    std::shared_ptr<UI::CommonReward::ManyCommonReward> ManyCommonReward;

    void Init(Engine::Vec3 coinStartPos, Engine::Vec3 itemStartPos, int coinNum, std::vector<int> rewardList, int groupId,
              std::function<void()> finishCall);
    void OnExecute() override;
    void Clear() override;
};

// The last piece of the jigsaw was found.
class JigsawPuzzleCollectedAllCmd : public DataCmdBase {
public:
    using View = ViewCmd::JigsawPuzzleCollectedAllViewCmd;

    std::shared_ptr<UI::CommonReward::ManyCommonReward> ManyCommonReward;

    void OnExecute() override;
    void Clear() override { ManyCommonReward = nullptr; }
};

}  // namespace Logic::Cmd::DataCmd
