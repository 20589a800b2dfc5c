#pragma once

#include "progress/reward/CommonReward.h"
#include "ui/effects/PfxInfo.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class LuckyRouletteMainUI;
class RouletteWheel;

namespace LuckyRoulette {

// The wheel that was won on the map. It closes by itself after the last spin. Opened with what
// follows; the wheel itself has been put up before, see LuckyRouletteHandler.
class LuckyRouletteMainPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void InAnimComplete() override;
    void AddEvent() override;
    void RemoveEvent() override;
    void Clear() override;

private:
    void ShowSpins();
    void Spin();
    void Leave();
    void ShowReward(CommonReward::RewardRef reward, CommonReward::ChestKelvorType look);
    void AfterReward();
    void RemoveFinger();

    LuckyRouletteMainUI* ui_ = nullptr;
    RouletteWheel* wheel_ = nullptr;
    Core::PageEvents events_;
    Pool::Ref<View::Effect::Pfx::Base::PfxInfo> finger_;
    Action quit_;
};

}  // namespace LuckyRoulette
}  // namespace UI
