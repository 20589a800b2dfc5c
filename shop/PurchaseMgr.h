#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/utils/Singleton.h"
#include "shop/purchase/PurchaseManager.h"

namespace Platform::Purchase {

using Varnholt::Orvik::Purchase::Runtime::EventParams;
using Varnholt::Orvik::Purchase::Runtime::PurchaseErrorMsg;
using Varnholt::Orvik::Purchase::Runtime::PurchaseErrorReason;
using Varnholt::Orvik::Purchase::Runtime::PurchaseProcessingResult;
using Varnholt::Orvik::Purchase::Runtime::PurchaseProduct;

class PurchaseListener;

// The game's side of the store. Purchases can begin once the store has described its
// products; the answer comes later, to the listeners.
class PurchaseMgr : public Utils::Singleton<PurchaseMgr> {
public:
    using SuccessListener = std::function<PurchaseProcessingResult(const PurchaseProduct&)>;
    using FailListener = std::function<void(const PurchaseProduct&, const PurchaseErrorMsg&)>;
    using SuccessAnalyzeListener = std::function<void(const PurchaseProduct&)>;

    PurchaseMgr();
    ~PurchaseMgr();
    void Release();

    void AddSuccessListener(SuccessListener listener);
    void AddFailListener(FailListener listener);
    void AddSuccessAnalyzeListener(SuccessAnalyzeListener listener);  // for reports that want to hear of what was handed out

    // Opens the store, once. What was paid and never handed out is reported now.
    void PostInit();

    bool Purchase(const std::string& productId, const EventParams& parameters = {});  // false: nothing begins
    void ReportOpen();  // what could not be saved so far comes to the listeners again
    const PurchaseProduct* GetProduct(const std::string& productId) const;  // none before the store is ready

    static std::vector<std::string> GetProductIdArray();                       // all that the shop's table has
    static std::string GetLocalizedPriceString(const std::string& productId);  // empty: the store has not said
    static std::string GetOrderId(const PurchaseProduct& product);             // "none" without a receipt

private:
    std::unique_ptr<PurchaseListener> purchaseListener_;
    bool hasPostInit_ = false;
};

}  // namespace Platform::Purchase
