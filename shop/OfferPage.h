#pragma once

#include "shop/OfferJingle.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI::SpecialOffer {

class OfferView;

// The page of any of the nine offers; a table tells in what they differ. Opened with what
// to call after a purchase, and what when the player closes it. It stays open while the
// store is asked, and closes after any purchase.
class OfferPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void OutAnimComplete() override { jingle_.Stop(); }

private:
    void Buy();
    void ClosePage(Action call);

    OfferView* view_ = nullptr;
    Core::PageEvents events_;
    Action callBack_, closeBack_;
    OfferJingle jingle_;
};

}  // namespace UI::SpecialOffer
