#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "progress/booster/BoosterDataDefine.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class LevelEnterBUI;

namespace Booster {
class BoosterItem;
}

namespace LevelEnter {

// The way into a level when boosters could still be taken along. Opened like the dialog that has
// taken its place, MagicGiftLevelEnterPage.
class LevelEnterBPage : public GamePage {
public:
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void InAnimComplete() override;

private:
    void ShowWords();
    void ShowDifficulty();
    void ShowRace();
    void ShowFlower();
    void SetFlowerBar(int drops);
    void RefreshBoosterNum(Data::Booster::BoosterDataDefine::GameStartEffect booster, int before, int after);

    void OnClickPlay();
    void OnClickClose();
    void KillTweens();

    LevelEnterBUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::array<Booster::BoosterItem*, 2> boosterItems_{};
    std::vector<Engine::Tween> tweens_;  // that count up what was bought
    Action enterCallBack_, quitCallBack_;
    std::string source_;
    int levelId_ = 0;
    float deltaTime_ = 1;  // since the boosters looked at the clock
    bool isFail_ = false, isClicked_ = false;
    int hasShowFlower_ = -1;  // flowers reached when the bar was drawn last
};

}  // namespace LevelEnter
}  // namespace UI
