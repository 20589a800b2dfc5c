#pragma once

#include "ui/framework/GamePage.h"

namespace UI::NewUpdate {

// Leads to the new version in the store. Opened, if wanted, with what follows the update
// button, what follows closing, and whether the update button closes it (it does unless told not to).
class NewUpdatePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void Close();

    Action okCallback_, quitCallback_;
    bool closesOnUpdate_ = true;
};

}  // namespace UI::NewUpdate
