#pragma once

#include "ui/framework/BasePage.h"

namespace UI {

using Core::PopupType;
using Core::UIType;

// Base of every page of the game. While it moves no page takes a touch, unless its
// template has a "Raycast" of its own; while it is open the tabs of the main screen
// cannot be swiped. It closes the way it came: Disappear is not read.
class GamePage : public Core::BasePage {
public:
    float Smooth = 1;  // stretches the time of the Scale animations, and of an OldScale opening

    // For the tabs of the main screen.
    void SizeContentForNavigation(float width, float height);
    virtual bool CanPageOperate() { return true; }  // the player may act now
    virtual bool PrePrepare() { return true; }      // work done before the first opening

protected:
    void SetInputActive(bool isActive) override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void PlayInAnimation(Action callback) override;
    void PlayOutAnimation(Action callback) override;

private:
    bool LocksNavigation() const;
};

}  // namespace UI
