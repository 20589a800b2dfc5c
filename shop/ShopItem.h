#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "progress/shop/ShopDataManager.h"
#include "ui/framework/label/LangText.h"

namespace Engine {
class Button;
class ParticleSystem;
}  // namespace Engine

namespace UI {

namespace Core {
class BaseUIRes;
}
namespace Extension {
class CountdownText;
class RewardSlot;
}  // namespace Extension

namespace Shop {

// A word on the corner of a product: how much it is cheaper, or why to take it.
class ShopTagView : public Engine::Component {
public:
    void Show(const Data::Shop::ShopConfig& product);

    template <class V>
    void Fields(V& v) {
        v("text", text_);
    }

private:
    Engine::Handle<Extension::LangText> text_;
};

// A product in the shop's list, with its button to buy it. The templates of the eleven
// kinds differ in their looks and in which of these parts they have; none is needed but
// the button and the price. An item is filled anew whenever it is taken out of its cache.
class ShopItem : public Engine::Component {
public:
    void Create(const Data::Shop::ShopConfig& product, ShopTagView* tag, bool isAnimated);
    void SetParticleSortingOrder(int order);

    const Data::Shop::ShopConfig& Product() const { return product_; }
    ShopTagView* GetTagView() const { return tag_.Get(); }

    template <class V>
    void Fields(V& v) {
        v("content", content_);
        v("button", button_);
        v("price", price_);
        v("fullPrice", fullPrice_);
        v("tagPlace", tagPlace_);
        v("name", name_);
        v("icon", icon_);
        v("coins", coins_);
        v("slots", slots_);
        v("clock", clock_);
        v("timeBar", timeBar_);
        v("particles", particles_);
        v("pictures", pictures_);
    }

protected:
    void OnCreate() override;

private:
    using LangText = Extension::LangText;

    void ShowClock();
    void ShowPrices();
    void ShowRewards();
    void PlayShowAni();

    Engine::Handle<Engine::Node> content_;  // slides in
    Engine::Handle<Engine::Button> button_;
    Engine::Handle<LangText> price_, fullPrice_;
    Engine::Handle<Engine::Node> tagPlace_;
    Engine::Handle<LangText> name_;
    Engine::Handle<Engine::Image> icon_;  // of the product, in its own size
    Engine::Handle<LangText> coins_;
    std::vector<Engine::Handle<Extension::RewardSlot>> slots_;
    Engine::Handle<Extension::CountdownText> clock_;
    Engine::Handle<Engine::Node> timeBar_;  // around the clock
    Engine::Handle<Engine::ParticleSystem> particles_;
    Engine::Handle<Core::BaseUIRes> pictures_;

    Data::Shop::ShopConfig product_;
    Engine::Handle<ShopTagView> tag_;
    Engine::Tween entry_;
};

}  // namespace Shop
}  // namespace UI
