#pragma once

#include <array>
#include <string>

#include "progress/reward/CommonReward.h"
#include "ui/effects/PropsReward.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

// Rewards as they were shown before they could fly: up to six items in two rows, out of a
// chest that opens.
namespace Engine {
class UiSkeletonPlayer;
}

namespace UI {

class CommonRewardUI;
class CommonRewardAutoCloseUI;

namespace CommonReward {

// The six places, a row of three above another.
using RewardCells = std::array<Other::PropsReward*, 6>;

// Opened with the reward, a RewardRef, and the chest. Its button leads home.
class CommonRewardPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    Engine::Routine Show(ChestKelvorType chest);
    void GoHome();

    CommonRewardUI* ui_ = nullptr;
    Core::PageEvents events_;
    RewardCells cells_{};
    RewardRef reward_;
};

struct CommonRewardAutoClose {
    RewardRef RewardData;
    ChestKelvorType Type = ChestKelvorType::None;
    std::string Title, Thanks;  // as they stand, in no other language
    float Delay = 0;            // seconds until it leaves
    Action CallBack = nullptr;
};

}  // namespace CommonReward

namespace Shop {

// Opened with a CommonRewardAutoClose. It leaves by itself, and the callback closes it.
class CommonRewardAutoClosePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;

private:
    Engine::Routine Show(CommonReward::CommonRewardAutoClose show);
    Engine::Routine Leave(bool hasChest, float delay);

    CommonRewardAutoCloseUI* ui_ = nullptr;
    CommonReward::RewardCells cells_{};
    Engine::UiSkeletonPlayer* chest_ = nullptr;  // that shows now
    Action closeCallBack_;
};

}  // namespace Shop
}  // namespace UI
