#pragma once

#include "analytics/AnalyzeMgr.h"
#include "progress/reward/CommonReward.h"
#include "ui/bindings/DreamMinerInfoUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/RulesPage.h"

namespace UI {

class DreamMinerEnterUI;
class DreamMinerCollectedAllUI;

namespace DreamMiner {

// Announces a round, or says that the tank is full. Opened with an EnterType, with what Play
// and the way out do, and with whether it is the notice of the tank.
class DreamMinerEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Leave(Platform::Analyze::BtnClick::BtnNameEnum button, Action then);

    DreamMinerEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action ok_, close_;
    bool isFuelMax_ = false;
};

class DreamMinerInfoPage : public RulesPage<DreamMinerInfoUI> {
public:
    DreamMinerInfoPage() : RulesPage({"502", "503", "504", "505"}) {}
};

// All five treasures are found. Its button opens the chest on the level map. Opened with the
// reward, the look of the chest and what follows.
class DreamMinerAllCollectedPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Collect();

    DreamMinerCollectedAllUI* ui_ = nullptr;
    Core::PageEvents events_;
    CommonReward::RewardRef reward_;
    CommonReward::ChestKelvorType type_ = CommonReward::ChestKelvorType::None;
    Action callback_;
};

}  // namespace DreamMiner
}  // namespace UI
