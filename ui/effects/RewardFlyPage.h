#pragma once

#include <vector>

#include "progress/reward/CommonReward.h"
#include "ui/effects/PropsReward.h"
#include "ui/framework/GamePage.h"

namespace UI {
class RewardFlyUI;
}

namespace UI::RewardFly {

// Shows what was just granted, one item large or several out of a chest, until the player
// taps: then all of it flies to where it belongs. It grants nothing itself. Opened with a
// FlyRewardData, and with an action that runs as the page appears.
class RewardFlyPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void PlayInAnimation(Action callback) override;
    void PlayOutAnimation(Action callback) override;
    void InAnimComplete() override;
    void OutAnimComplete() override;

private:
    using Vec3 = Engine::Vec3;
    struct Reward {
        int id, num;
        Engine::Handle<Engine::Node> cell;  // in front of a chest
    };

    Engine::Routine OneRewardShow();
    void OneReward(int id, int num);
    Engine::Routine ChestShow(const CommonReward::ManyCommonReward& reward);
    void OpenChestByType();
    void ManyReward(const CommonReward::ManyCommonReward& reward);
    Engine::Routine GiveUp();
    void ShowTitle();
    void ShowTapToClaim();
    // The album shows them after this page, and calls back in its place.
    bool HasCards() const { return data_.Reward && !data_.Reward->DrawCardResults.empty(); }

    void OnTapClicked();
    Engine::Routine CloseAfterFlight(float seconds);
    bool GetEndPositionByItemId(int id, Vec3& end) const;  // false: it has no place to fly to
    void OneRewardFly(const Reward& reward);
    void ChestRewardFly(const Reward& reward, float delay);

    RewardFlyUI* ui_ = nullptr;
    CommonReward::FlyRewardData data_;
    Action clearPfx_;
    std::vector<Reward> rewards_;  // as they are shown
    Engine::RoutineHandle presentation_;
    bool canTap_ = false;
};

}  // namespace UI::RewardFly
