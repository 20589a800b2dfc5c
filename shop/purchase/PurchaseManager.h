#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/files/Json.h"
#include "shop/purchase/PurchaseProduct.h"

// The purchase client: one front for whatever store the phone has. The game calls Init
// once, with a listener of its own. Completed purchases go to that listener, which says
// whether it has them safe; until it does the store keeps them open and reports them
// again when it is asked to, or in the next run. Nothing is saved here. Main thread only.
namespace Varnholt::Orvik::Purchase::Runtime {

using EventParams = Engine::Json::Members;
using ProductMap = Engine::OrderedMap<std::string, PurchaseProduct>;  // by product id

class IPurchaseListener {
public:
    virtual ~IPurchaseListener() = default;
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(const PurchaseErrorMsg& error) = 0;
    virtual PurchaseProcessingResult ProcessPurchase(const PurchaseProduct& product) = 0;
    virtual void OnPurchaseFailed(const PurchaseProduct& product, const PurchaseErrorMsg& error) = 0;
    virtual void OnProductUpdate() = 0;  // the store has described the products
    virtual void OnSubscriptionUpdate() = 0;
    virtual void SendEvent(const std::string& name, const EventParams& parameters) = 0;
};

struct PurchaseSettings;

class IPurchaseModule {
public:
    virtual ~IPurchaseModule() = default;
    virtual void Init(IPurchaseListener& listener, const PurchaseSettings& settings) = 0;
    virtual void Purchase(const std::string& productId, const EventParams& parameters) = 0;
    virtual void ReportOpen() = 0;
    virtual void SetVarnholtId(const std::string& varnholtId) = 0;
    virtual const ProductMap& GetAllProducts() const = 0;
};

class IPurchaseModuleFactory {
public:
    virtual ~IPurchaseModuleFactory() = default;
    virtual std::unique_ptr<IPurchaseModule> CreateModule() = 0;
};

// Makes the module of the only store there is.
class PurchaseModuleFactory : public IPurchaseModuleFactory {
public:
    std::unique_ptr<IPurchaseModule> CreateModule() override;
};

struct PurchaseSettings {
    using Ids = std::vector<std::string>;

    std::string ProductionId;  // the game's name for the store
    std::string IosVerifyReceiptPassword;
    Ids SubscriptionProductIds;
    Ids InAppProductIds;  // what can be bought again and again
    Ids InAppProductIdsNonConsumable;
    std::string StorePublicKey;  // in base64; when there is one, purchases must be signed with it
    bool IsDebug = false;
    std::shared_ptr<IPurchaseModuleFactory> PurchaseModuleFactory;  // none: the usual one

    PurchaseSettings& SetProductionId(std::string id) { return Set(ProductionId, std::move(id)); }
    PurchaseSettings& SetSubscriptionProductIds(Ids ids) { return Set(SubscriptionProductIds, std::move(ids)); }
    PurchaseSettings& SetInAppProductIds(Ids ids) { return Set(InAppProductIds, std::move(ids)); }
    PurchaseSettings& SetInAppProductIdsNonConsumable(Ids ids) { return Set(InAppProductIdsNonConsumable, std::move(ids)); }
    PurchaseSettings& SetStorePublicKey(std::string key) { return Set(StorePublicKey, std::move(key)); }
    PurchaseSettings& SetDebug(bool isDebug) { return Set(IsDebug, std::move(isDebug)); }

    const Ids& GetInAppProductIdsTotal() const;  // both kinds; joined once, later changes don't count

private:
    template <class T>
    PurchaseSettings& Set(T& member, T value) {
        member = std::move(value);
        return *this;
    }

    mutable Ids total_;
};

class PurchaseManager {
public:
    static void Init(IPurchaseListener& listener, const PurchaseSettings& settings);
    static void Close();  // the game ends; the listener hears no more
    static void Purchase(const std::string& productId, const EventParams& parameters);
    static void ReportOpen();                                  // what the listener did not have safe comes to it once more
    static void SetVarnholtId(const std::string& varnholtId);  // the player, as the maker's services know him
    static const PurchaseProduct* GetProduct(const std::string& productId);  // none when it is not for sale. Don't keep it

private:
    static IPurchaseModule* Module();  // complains when there is none yet

    static inline std::unique_ptr<IPurchaseModule> module_;
};

struct PurchaseLogger {
    static inline bool isDebug = true;
    static void LogError(const std::string& text);  // whatever isDebug says
};

struct PurchaseUtility {
    static std::string SerializeEventParams(const EventParams& parameters) { return Engine::Json(parameters).Text(); }
};

}  // namespace Varnholt::Orvik::Purchase::Runtime
