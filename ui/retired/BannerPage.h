#pragma once

#include "engine/motion/Tween.h"
#include "ui/framework/GamePage.h"

namespace UI {

class BannerUI;

namespace SpecialBonus {

// Advertises four games of ours in turn; a tap leads to the one that shows.
class BannerPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;

private:
    void ChangeBannerImage(int game, bool isFirst);
    void OnBtnClicked() const;

    BannerUI* ui_ = nullptr;
    int curGame_ = 0;
    Engine::Tween delay_;  // until the next one
};

}  // namespace SpecialBonus
}  // namespace UI
