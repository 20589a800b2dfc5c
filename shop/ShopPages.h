#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "progress/reward/CommonReward.h"
#include "shop/ShopList.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace Engine {
class Button;
}

// The shop: a tab of the home screens, and a dialog over a level in which coins have run
// out. Opened with what to call when it opens and when it closes, and with the ShopFrom.
namespace UI {

class NewShopMainUI;
class ShopMainUI;

namespace Coin {
class CoinItem;
}

namespace Shop {

enum class ShopFrom;

// What both have: the products, and the player's coins, to which bought ones fly.
class ShopPage : public GamePage {
protected:
    struct Parts {
        ShopList::Nodes List;
        Engine::Button* More;
        Extension::LangText *Title, *MoreText;
        Coin::CoinItem* Coins;
        Logic::FlyPfx::FlyPage FlyPage;
    };

    void InitParts(const Parts& parts);
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;
    void SetOrder(int order) override;

    void ShowProducts(bool isTotal, bool isAnimated);
    void Leave();  // tells who opened it; the products go back
    virtual void Close() = 0;

    Core::PageEvents events_;

private:
    Parts parts_{};
    std::unique_ptr<ShopList> list_;
    Action closeCallBack_;
    ShopFrom from_{};
    int pageOrder_ = 0;
};

// The tab. It always shows everything there is.
class ShopMainPage : public ShopPage {
public:
    bool PrePrepare() override;
    void SetVisible(bool isVisible) override;
    void SetOrder(int order) override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Close() override;

private:
    ShopMainUI* ui_ = nullptr;
    Core::PageEvents lasting_;
};

// The dialog. It begins with a short list.
class NewShopMainPage : public ShopPage {
public:
    void SetVisible(bool isVisible) override;
    void SetOrder(int order) override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void Clear() override;
    void Close() override;

private:
    void ScrollStars();

    NewShopMainUI* ui_ = nullptr;
    Engine::Vec2 topPos_;  // of the bar above, at rest
    Engine::Tween bgTween_;
};

}  // namespace Shop
}  // namespace UI
