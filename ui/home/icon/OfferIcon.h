#pragma once

#include "core/config/TableEnums.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/home/icon/GameLevelBaseIcon.h"

namespace UI::GameLevel {

// A seasonal offer, and how long it lasts. Its template tells which one it is.
class OfferIcon : public GameLevelBaseIcon {
public:
    void Show() override;

    template <class V>
    void Fields(V& v) {
        GameLevelBaseIcon::Fields(v);
        v("offer", offer_);
        v("time", time_);
    }

protected:
    void OnClickBtn() override;

private:
    Data::Shop::OfferType offer_{};
    Engine::Handle<Extension::CountdownText> time_;
};

}  // namespace UI::GameLevel
