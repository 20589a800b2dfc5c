#pragma once

#include "ui/framework/GamePage.h"

namespace UI {

class GameOverUI;

namespace GameOver {

// Says in a word how a level ended, and leads on to the next or to the same again.
class GameOverPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void OnClick();

    GameOverUI* ui_ = nullptr;
    bool isSuccess_ = false;
};

}  // namespace GameOver
}  // namespace UI
