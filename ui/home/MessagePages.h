#pragma once

#include "ui/framework/GamePage.h"

// Small pages that say something or ask, opened from anywhere.
namespace UI {

class CommonMsgUI;
class CommonTitleMsgUI;
class CommonTwoMsgUI;
class ConfirmExitUI;
class SkipStageUI;

namespace Common {

// A message with one button. Opened with: the page that it comes from; the keys of
// the message and of the button; if wanted what the button does, whether it stands
// before everything else, and whether the button closes it (it does unless told not to).
class CommonMsgPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;  // it is there at once, and no tab is locked

private:
    void OnOKBtnClicked();

    CommonMsgUI* ui_ = nullptr;
    Core::UIType type_{};
    Action callback_;
    bool close_ = true;
};

// A message under a heading. It has no id: whoever wants it makes it, and closes it.
// Opened with: the page that it comes from; the message as it stands; the keys of the
// button and of the heading; if wanted what both buttons do, and whether it stands
// before everything else.
class CommonTitleMsgPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void OnOKBtnClicked();

    CommonTitleMsgUI* ui_ = nullptr;
    Action callback_;
};

// A question. Opened with the keys of the question, of yes and of no, and what each
// does: the page itself stays until one of these closes it.
class CommonTwoMsgPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    CommonTwoMsgUI* ui_ = nullptr;
    Action okCallback_, quitCallback_;
};

// The button that cuts the celebration of a won level short. Opened with what the
// victory page will be opened with.
class SkipStagePage : public GamePage {
public:
    const PageArgs& GetParam() const { return params_; }

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void OnBtnSkipClicked();

    SkipStageUI* ui_ = nullptr;
    PageArgs params_;
    bool hasSkip_ = false;
};

}  // namespace Common

namespace ConfirmExit {

// Asks whether to leave the game.
class ConfirmExitPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void OnCloseBtnClicked();
    void OnQuitBtnClicked();
};

}  // namespace ConfirmExit
}  // namespace UI
