#pragma once

#include "analytics/AnalyzeMgr.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace Engine {
class Button;
}

namespace UI {

namespace Coin {
class CoinItem;
}

namespace Level {

// Base of the dialogs of a level in which something is paid with coins. The player's
// coins stand above: bought ones fly there, and a tap on them leads to the shop, which
// takes the place of the whole level until it closes.
class CoinDialog : public GamePage {
protected:
    using DlgShow = Platform::Analyze::DlgShow;
    using ItemBtnClick = Platform::Analyze::ItemBtnClick;
    using OrderPay = Platform::Analyze::OrderPay;

    // Where reports say that the shop was opened from.
    struct ShopSource {
        OrderPay::OriginalSourceEnum order;
        ItemBtnClick::OriginalSourceEnum item;
        DlgShow::SourceEnum dialog = DlgShow::SourceEnum::SourceGameScr;
    };

    // Once, in Init.
    void HasCoins(Coin::CoinItem* coins, Engine::Button* toShop, Logic::FlyPfx::FlyPage page);

    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;
    void Clear() override;

    virtual ShopSource Source() const = 0;
    void OpenShop();

    Core::PageEvents events_;

private:
    void ShowLevel(bool isShown);

    Coin::CoinItem* coins_ = nullptr;
    Engine::Button* toShop_ = nullptr;
    Logic::FlyPfx::FlyPage flyPage_{};
};

}  // namespace Level
}  // namespace UI
