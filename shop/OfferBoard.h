#pragma once

#include "engine/scene/Node.h"

namespace UI::SpecialOffer {

// An offer in a small panel, with its price and its own button to buy it. Dialogs of a
// level show it below themselves.
class OfferBoardBase : public Engine::Component {
public:
    virtual void Init() {}  // once, when it was made
    virtual void Show() { GetNode().SetActive(true); }
    virtual void Hide() { GetNode().SetActive(false); }
};

// The board of any offer: which one, and its parts, are those of its OfferView.
class OfferBoard : public OfferBoardBase {
public:
    void Init() override;
    void Show() override;
};

}  // namespace UI::SpecialOffer
