#pragma once

#include "ui/framework/GamePage.h"

namespace UI {

class GameMainUI;

namespace GameMain {

// A button that leads to the level map. Nothing opens it.
class GameMainPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    GameMainUI* ui_ = nullptr;
};

}  // namespace GameMain
}  // namespace UI
