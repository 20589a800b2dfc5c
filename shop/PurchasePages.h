#pragma once

#include "core/delay/DelayHandle.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

// What comes after the tap on a price.
namespace UI {

class PurchaseSuccessUI;
class ShopFailUI;

namespace Shop {

// Stands above everything until the store has answered, or for ten seconds.
class ShopLoadingPage : public GamePage {
protected:
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    void ClosePage();

    Core::PageEvents events_;
    Delay::DelayHandle timeOut_;
};

// Opened with the keys of what to say and of the title, and what to call when it is closed.
class ShopFailPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void OnClickCloseBtn();

    ShopFailUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action closeCallBack_;
};

}  // namespace Shop

namespace RemoveAds {

// Opened with the FlyRewardData of what was bought, which is the player's already. It is
// shown when he has confirmed.
class PurchaseSuccessPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void OnConfirmBtnClicked();

    PurchaseSuccessUI* ui_ = nullptr;
    Core::PageEvents events_;
    CommonReward::FlyRewardData flyRewardData_;
};

}  // namespace RemoveAds
}  // namespace UI
