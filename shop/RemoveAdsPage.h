#pragma once

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class RemoveAdsUI;

namespace RemoveAds {

// Sells the end of all ads, cheaper to those who have played long. Opened with what to call
// when it closes; a second action takes its place when something was bought.
class RemoveAdsPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void ShowProduct();
    void ClosePage();

    RemoveAdsUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action callBack_, buyCall_;
};

}  // namespace RemoveAds
}  // namespace UI
