#pragma once

#include "platform/cloud/NetworkCheck.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

// What the player sees of his accounts.
namespace UI {

class DeleteAccountUI;
class SaveProgressUI;

namespace CloudStore {

// Offers to sign in, so that the progress outlives this device. The tabs of the main screen rest meanwhile.
class SaveProgressPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void RemoveEvent() override;
    void Clear() override;

private:
    SaveProgressUI* ui_ = nullptr;
    NetworkCheck facebookCon_, appleCon_;
};

// The account is bound.
class BindingSucceededPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
};

// Says what goes with the account, and lets it go. It waits for the end of that and then leaves with the
// settings behind it; when it fails, the player may try again.
class DeleteAccountPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    void DeleteAccount();

    DeleteAccountUI* ui_ = nullptr;
    Core::PageEvents events_;
    NetworkCheck check_;
};

}  // namespace CloudStore
}  // namespace UI
