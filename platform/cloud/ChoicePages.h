#pragma once

#include <functional>

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

// Two copies of the progress, and the player decides which one stays.
namespace UI {

class ConfirmChooseStoreUI;
class ProgressDataUI;

namespace CloudStore {

using ChooseAction = std::function<void(bool isCloud)>;

// Shows the account's copy beside the one on this device. Opened with what to do with the answer; that
// also closes the page, which has no other way out.
class ProgressDataPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ShowCopies(bool isCloud, bool isLocal);
    void OnChoose(bool isCloud);
    void OnClickPlay();

    ProgressDataUI* ui_ = nullptr;
    Core::PageEvents events_;
    ChooseAction choose_;
    bool chooseCloud_ = false;
    bool forceChoose_ = false;  // the question below was asked; once is enough
};

// Asks again when the copy that was picked has advertisements and the other has none. Opened with what
// to do with the answer, and with the copy: true for the account's.
class ConfirmChooseStorePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;

private:
    ChooseAction choose_;
    bool chooseCloud_ = false, clickConfirm_ = false;
};

}  // namespace CloudStore
}  // namespace UI
