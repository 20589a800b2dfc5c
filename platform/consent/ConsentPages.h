#pragma once

#include "ui/framework/GamePage.h"

// What players agree to before the game begins. These pages lie above the loading screen, and
// there is only one way on.
namespace UI {

class NewPrivacyPolicyUI;

namespace PrivacyPolicy {

// The terms and the privacy policy. Opened with the keys of its four texts: what it says, the
// names of the two papers, and the button.
class NewPrivacyPolicyPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void Accept();

    NewPrivacyPolicyUI* ui_ = nullptr;
};

}  // namespace PrivacyPolicy

namespace Att {

// Why the phone is about to ask whether ads may follow the player.
class AttPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
};

// The same in fewer words; it fades in and out.
class NewAttGuidePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void Leave();
};

}  // namespace Att
}  // namespace UI
