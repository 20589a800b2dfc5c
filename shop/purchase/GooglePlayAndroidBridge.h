#pragma once

#include <string>
#include <vector>

#include "shop/purchase/GooglePlayRecords.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {

// The calls that the phone's store library takes. Answers come as messages.
struct GooglePlayAndroidBridge {
    using Ids = std::vector<std::string>;

    static void Init(bool isDebug, const std::string& productionId, const std::string& listener, const Ids& inApp,
                     const Ids& subscriptions);
    static void Purchase(const std::string& productId, const std::string& parameters, const std::string& listener);
    static void SetVarnholtId(const std::string& varnholtId);
    static std::vector<SkuDetails> QuerySubSkuDetails();
    static std::vector<SkuDetails> QueryInAppSkuDetails();
    static void QueryPurchaseAsync(PurchaseProductType type);
    static void ConsumePurchase(const std::string& token);  // handed out: the store forgets it
};

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
