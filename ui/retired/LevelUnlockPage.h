#pragma once

#include "ui/framework/GamePage.h"

namespace UI {

class LevelUnlockUI;

namespace LevelUnlock {

// Tells how many levels are new on the map. Opened with what its button does, if anything.
class LevelUnlockPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void OnClick();

    LevelUnlockUI* ui_ = nullptr;
    Action callBack_;
};

}  // namespace LevelUnlock
}  // namespace UI
