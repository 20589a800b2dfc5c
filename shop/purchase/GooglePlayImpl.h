#pragma once

#include <set>

#include "shop/purchase/GooglePlayAndroidBridge.h"
#include "shop/purchase/GooglePlayMessages.h"
#include "shop/purchase/PurchaseManager.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {

// The phone's store. A purchase reaches the listener once in a run, by its token, unless it asks
// for those that it has not safe, and is consumed when it has. What the store still holds from earlier runs
// comes with the answer to a query, whenever the products have been described.
class GooglePlayImpl : public IPurchaseModule,
                       public GooglePlayMainMessageHandler::IListener,
                       public GooglePlayPurchaseMessageHandler::IListener {
public:
    ~GooglePlayImpl() override;

    void Init(IPurchaseListener& listener, const PurchaseSettings& settings) override;
    void Purchase(const std::string& productId, const EventParams& parameters) override;
    void ReportOpen() override;
    void SetVarnholtId(const std::string& varnholtId) override { GooglePlayAndroidBridge::SetVarnholtId(varnholtId); }
    const ProductMap& GetAllProducts() const override { return products_; }

private:
    using StorePurchase = GooglePlay::Purchase;

    void OnInitSucceed() override { listener_->OnInitialized(); }
    void OnInitFailed(const std::string& code) override { listener_->OnInitializeFailed(GooglePlayErrorMsg::FromText(code)); }
    void OnSkuDetailsUpdate() override;
    void OnPendingPurchaseFinished(const std::string& purchase) override;
    void OnQueryPurchaseInApp(const std::string& purchases) override;
    void OnQueryPurchaseSubs(const std::string& purchases) override;
    void OnQueryPurchaseInAppFailed(const std::string&) override {}  // asked again with the next descriptions
    void OnQueryPurchaseSubsFailed(const std::string&) override {}
    void SendEvent(const std::string& event) override;

    void OnSucceed(const std::string& productId, const std::string& purchase) override;
    void OnPending(const std::string& productId, const std::string& purchase) override;
    void OnFailed(const std::string& productId, const std::string& code) override;

    void Register(const std::string& productId, PurchaseProductType type);
    void Describe(const std::vector<SkuDetails>& described, PurchaseProductType type);
    std::vector<StorePurchase> ReadQuery(const std::string& purchases);
    void OnPaid(const StorePurchase& purchase);
    bool IsGenuine(const StorePurchase& purchase) const;
    void UpdateProductPurchaseInfo(const StorePurchase& purchase);
    void ProcessPurchaseInternal(const StorePurchase& purchase);
    void Fail(const std::string& productId, const PurchaseErrorMsg& error);

    PurchaseSettings settings_;
    IPurchaseListener* listener_ = nullptr;
    ProductMap products_;
    Engine::OrderedMap<std::string, SkuDetails> skuDetails_;
    std::vector<StorePurchase> cachedPurchases_;  // paid before the products were described
    std::vector<StorePurchase> openPurchases_;    // the listener does not have these safe
    std::set<std::string> cachedPurchaseToken_;   // it has had these
};

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
