#pragma once

#include "shop/PurchaseMgr.h"

namespace Platform::Purchase {

// What the purchase client tells the game, passed on to everyone who asked for it.
class PurchaseListener : public Varnholt::Orvik::Purchase::Runtime::IPurchaseListener {
public:
    bool InitSuccess = false;  // the store has described its products
    std::vector<PurchaseMgr::SuccessListener> OnSuccess;
    std::vector<PurchaseMgr::FailListener> OnFail;
    std::vector<PurchaseMgr::SuccessAnalyzeListener> OnSuccessAnalyze;

    void OnInitialized() override {}
    void OnInitializeFailed(const PurchaseErrorMsg&) override {}
    // Complete as soon as one of the listeners has it safe. All are asked, the newest first.
    PurchaseProcessingResult ProcessPurchase(const PurchaseProduct& product) override;
    void OnPurchaseFailed(const PurchaseProduct& product, const PurchaseErrorMsg& error) override;
    void OnProductUpdate() override { InitSuccess = true; }
    void OnSubscriptionUpdate() override {}
    void SendEvent(const std::string& name, const EventParams& parameters) override;
};

}  // namespace Platform::Purchase
