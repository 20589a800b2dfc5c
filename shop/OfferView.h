#pragma once

#include <vector>

#include "core/config/TableEnums.h"
#include "engine/scene/Component.h"

namespace Engine {
class Button;
}

namespace UI {

namespace Extension {
class CountdownText;
class LangText;
class RewardSlot;
}  // namespace Extension

namespace SpecialOffer {

// What an offer holds, what it costs and how long it lasts, in its page and on its board. It
// tells which offer they sell, and knows their parts.
class OfferView : public Engine::Component {
public:
    Data::Shop::OfferType Offer() const { return offer_; }
    Engine::Button* BuyBtn() const { return buy_.Get(); }
    Engine::Button* CloseBtn() const { return close_.Get(); }  // a board has none
    void SetTexts(const char* title, const char* hint);        // by their keys; not for boards
    bool ShowProduct();                                        // false when there is none to sell: everything stays as it is
    void StartClock();

    template <class V>
    void Fields(V& v) {
        v("offer", offer_);
        v("title", title_);
        v("hint", hint_);
        v("buy", buy_);
        v("close", close_);
        v("price", price_);
        v("fullPrice", fullPrice_);
        v("coins", coins_);
        v("halfCoins", halfCoins_);
        v("slots", slots_);
        v("clock", clock_);
    }

private:
    using Label = Engine::Handle<Extension::LangText>;

    Data::Shop::OfferType offer_{};
    Label title_, hint_;
    Engine::Handle<Engine::Button> buy_, close_;
    Label price_, fullPrice_;  // the second one only of what is sold below its price
    Label coins_, halfCoins_;  // ... of what is sold at twice as many coins
    std::vector<Engine::Handle<Extension::RewardSlot>> slots_;
    Engine::Handle<Extension::CountdownText> clock_;
};

}  // namespace SpecialOffer
}  // namespace UI
