/*
 * Runs purchases through Google Play: requests go out by the bridge, and answers come back through
 * the message handlers on which this class listens. Init registers the configured ids and starts
 * the store; when descriptions arrive they are read, and the store is asked what it still holds.
 * Paid purchases are parsed, checked for state and signature and noted on their product. Those to
 * be delivered then pass through ProcessPurchaseInternal, where the token keeps a purchase that
 * arrives by several ways from being handed out twice.
 */
#include "shop/purchase/GooglePlayImpl.h"

#include "engine/files/JsonFields.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {
namespace {

// Tokens and signatures are as good as money, so no text of a purchase gets into the log.
void LogUnread(const char* what, const std::string& text) {
    PurchaseLogger::LogError(fmt::format("GooglePlayImpl.{} {} characters", what, text.size()));
}

}  // namespace

GooglePlayImpl::~GooglePlayImpl() {
    // The handlers live on nodes of their own and hold a bare pointer to this object, so they must
    // let go of it here. Removing the handler of a product that was never bought does nothing.
    GooglePlayMainMessageHandler::Forget(*this);
    for (const auto& [id, product] : products_) GooglePlayPurchaseMessageHandler::RemoveListener(id);
}

void GooglePlayImpl::Init(IPurchaseListener& listener, const PurchaseSettings& settings) {
    settings_ = settings;
    listener_ = &listener;
    for (const std::string& id : settings.InAppProductIds) Register(id, PurchaseProductType::Consumable);
    for (const std::string& id : settings.InAppProductIdsNonConsumable) Register(id, PurchaseProductType::NonConsumable);
    for (const std::string& id : settings.SubscriptionProductIds) Register(id, PurchaseProductType::Subscription);
    // Comes last, since answers need the settings, the listener and the products with their
    // configured types. GetListener makes the node before its name reaches the store.
    GooglePlayAndroidBridge::Init(settings.IsDebug, settings.ProductionId, GooglePlayMainMessageHandler::GetListener(this),
                                  settings.GetInAppProductIdsTotal(), settings.SubscriptionProductIds);
}

void GooglePlayImpl::Register(const std::string& productId, PurchaseProductType type) {
    products_.Set(productId, {{productId, type}, {}, {}, {}});
}

// --- what is for sale

void GooglePlayImpl::OnSkuDetailsUpdate() {
    // An empty map is how OnPendingPurchaseFinished knows that nothing is described yet. If both
    // queries below bring nothing, purchases that finish later go on waiting.
    skuDetails_.Clear();
    Describe(GooglePlayAndroidBridge::QuerySubSkuDetails(), PurchaseProductType::Subscription);
    // The type counts only for ids not registered yet. One configured as NonConsumable stays so,
    // though it is described along with the consumables.
    Describe(GooglePlayAndroidBridge::QueryInAppSkuDetails(), PurchaseProductType::Consumable);
    GooglePlayAndroidBridge::QueryPurchaseAsync(PurchaseProductType::Subscription);
    GooglePlayAndroidBridge::QueryPurchaseAsync(PurchaseProductType::Consumable);
    // These had to wait for the descriptions: an unknown id would have been registered as
    // NonConsumable and never consumed, while Describe has by now entered it with the type of its
    // query. The list is emptied before the listener is called.
    for (const StorePurchase& purchase : std::exchange(cachedPurchases_, {})) OnPaid(purchase);
    listener_->OnProductUpdate();
}

void GooglePlayImpl::Describe(const std::vector<SkuDetails>& described, PurchaseProductType type) {
    constexpr double Micros = 1'000'000;
    for (const SkuDetails& details : described) {
        skuDetails_.Set(details.productId, details);
        if (!products_.Has(details.productId)) Register(details.productId, type);
        // The store gives the price in millionths of the currency unit, so 1990000 becomes 1.99.
        products_[details.productId].metadata = {details.price, details.title, details.description, details.price_currency_code,
                                                 static_cast<double>(details.price_amount_micros) / Micros};
    }
}

// --- buying

void GooglePlayImpl::Purchase(const std::string& productId, const EventParams& parameters) {
    // The product gets a node of its own, so the answer comes back with the product id already
    // attached.
    GooglePlayAndroidBridge::Purchase(productId, PurchaseUtility::SerializeEventParams(parameters),
                                      GooglePlayPurchaseMessageHandler::GetListener(productId, this));
}

// Whoever asked for the purchase waits for an answer, so text that cannot be read, a wrong product
// and a bad signature each end in Fail under the id that was asked for, not the one that came.
void GooglePlayImpl::OnSucceed(const std::string& productId, const std::string& text) {
    auto purchase = StorePurchase::FromJson(text);
    if (!purchase) {
        LogUnread("OnProcessPurchaseSucceed failed to parse purchaseJson! purchaseJson:", text);
        return Fail(productId, GooglePlayErrorMsg::GetErrorMsgFromCode(6));
    }
    if (purchase->ProductId() != productId) {
        PurchaseLogger::LogError(fmt::format("GooglePlayImpl.OnProcessPurchaseSucceed {} was asked for, {} came, order {}",
                                             productId, purchase->ProductId(), purchase->OrderId()));
        return Fail(productId, GooglePlayErrorMsg::GetErrorMsgFromCode(6));
    }
    // OnPaid checks the signature again but drops a bad purchase silently, which would leave the
    // buyer's request unanswered.
    if (!IsGenuine(*purchase)) return Fail(productId, {0, "signature_invalid", PurchaseErrorReason::SignatureInvalid});
    OnPaid(*purchase);
}

// The listener waits for an answer; the payment itself is reported when it has come.
void GooglePlayImpl::OnPending(const std::string& productId, const std::string&) {
    Fail(productId, {0, "payment_pending", PurchaseErrorReason::ExistingPurchasePending});
}

void GooglePlayImpl::OnFailed(const std::string& productId, const std::string& code) {
    Fail(productId, GooglePlayErrorMsg::FromText(code));
}

void GooglePlayImpl::Fail(const std::string& productId, const PurchaseErrorMsg& error) {
    const PurchaseProduct* found = products_.Find(productId);
    // An id that was never registered still gets its failure reported, with a product that holds
    // little more than the id.
    PurchaseProduct product = found ? *found : PurchaseProduct{{productId}, {}, {}, {}};
    listener_->OnPurchaseFailed(product, error);
}

void GooglePlayImpl::OnPendingPurchaseFinished(const std::string& text) {
    auto purchase = StorePurchase::FromJson(text);
    if (!purchase) return LogUnread("OnPendingPurchaseFinished failed to parse purchaseJson! purchaseJson:", text);
    // Kept back until OnSkuDetailsUpdate, which goes through the list once the products are
    // described.
    if (skuDetails_.IsEmpty()) cachedPurchases_.push_back(std::move(*purchase));
    else OnPaid(*purchase);
}

void GooglePlayImpl::OnPaid(const StorePurchase& purchase) {
    // A purchase still awaiting payment must neither be noted nor handed out; it comes again when
    // it is paid.
    if (purchase.PurchaseState() == StorePurchase::State::Pending || !IsGenuine(purchase)) return;
    UpdateProductPurchaseInfo(purchase);
    ProcessPurchaseInternal(purchase);
}

bool GooglePlayImpl::IsGenuine(const StorePurchase& purchase) const {
    // The signature is compared only if the settings hold a key; without one, purchases pass
    // unchecked.
    if (settings_.StorePublicKey.empty() || purchase.IsSignedBy(settings_.StorePublicKey)) return true;
    PurchaseLogger::LogError(
        fmt::format("GooglePlayImpl.IsGenuine {}, order {}: not signed by the store", purchase.ProductId(), purchase.OrderId()));
    return false;
}

void GooglePlayImpl::UpdateProductPurchaseInfo(const StorePurchase& purchase) {
    const std::string& id = purchase.ProductId();
    if (!products_.Has(id)) {
        PurchaseLogger::LogError(fmt::format("GooglePlayImpl.UpdateProductPurchaseInfo productId {} not found!", id));
        // The type is not known here, so the one is taken that is not consumed: the store then
        // keeps the purchase. Registering also makes sure that callers can look the product up
        // afterwards.
        Register(id, PurchaseProductType::NonConsumable);
    }
    products_[id].receipt = purchase.JsonReceipt();
    products_[id].transactionID = purchase.TransactionId();
}

void GooglePlayImpl::ProcessPurchaseInternal(const StorePurchase& purchase) {
    // insert says whether the token is new. It is entered before the listener is called, so the
    // same purchase coming again, say from a query after a direct answer, stops here.
    if (!cachedPurchaseToken_.insert(purchase.PurchaseToken()).second) return;
    // A later purchase of the same product may have been noted since.
    PurchaseProduct product = products_[purchase.ProductId()];
    product.receipt = purchase.JsonReceipt();
    product.transactionID = purchase.TransactionId();
    // The token stays in the set, so queries do not offer the purchase again meanwhile; only
    // ReportOpen takes it out. It is not consumed either, so the store still holds it if the game
    // ends first.
    if (listener_->ProcessPurchase(product) == PurchaseProcessingResult::Pending) return openPurchases_.push_back(purchase);
    if (product.definition.type == PurchaseProductType::Consumable) {
        // Consumed only after the listener has accepted it, for the store forgets it then and
        // could not report it again. It also lets the player buy the product once more.
        GooglePlayAndroidBridge::ConsumePurchase(purchase.PurchaseToken());
    } else {
        listener_->OnSubscriptionUpdate();
    }
}

// --- what the store still holds

void GooglePlayImpl::ReportOpen() {
    // The list is taken out first because ProcessPurchaseInternal may add the same purchase to
    // openPurchases_ again, which would upset a loop over that list. Without erasing the token,
    // the purchase would be turned away as already handed out.
    for (const StorePurchase& purchase : std::exchange(openPurchases_, {})) {
        cachedPurchaseToken_.erase(purchase.PurchaseToken());
        ProcessPurchaseInternal(purchase);
    }
}

// Returns the paid purchases that pass the signature check and, on the way, notes their receipts
// on the products. Empty text means that nothing is held. An unreadable element is logged and
// skipped without losing the others.
std::vector<GooglePlay::Purchase> GooglePlayImpl::ReadQuery(const std::string& text) {
    constexpr const char* Unread = "OnQueryPurchaseFinished. parse purchaseJsonArray error! purchaseJsonArray:";
    std::vector<StorePurchase> purchases;
    if (text.empty()) return purchases;
    std::vector<Engine::Json> elements;
    try {
        Engine::ReadJson(text, elements);
    } catch (const Engine::JsonError&) {
        LogUnread(Unread, text);
    }
    for (const Engine::Json& element : elements) {
        auto purchase = StorePurchase::FromJson(element);
        if (!purchase) {
            LogUnread(Unread, element.Text());
        } else if (purchase->PurchaseState() != StorePurchase::State::Pending && IsGenuine(*purchase)) {
            UpdateProductPurchaseInfo(*purchase);
            purchases.push_back(std::move(*purchase));
        }
    }
    return purchases;
}

// Consumables found here were paid but never consumed, so they are delivered now. Lasting products
// are not delivered again; their receipts are already noted, and one update covers them: two
// consumables and three lasting products make two deliveries and one update.
void GooglePlayImpl::OnQueryPurchaseInApp(const std::string& text) {
    bool hasLasting = false;
    for (const StorePurchase& purchase : ReadQuery(text)) {
        PurchaseProductType type = products_[purchase.ProductId()].definition.type;
        if (type == PurchaseProductType::Consumable) ProcessPurchaseInternal(purchase);
        hasLasting |= type == PurchaseProductType::NonConsumable;
    }
    if (hasLasting) listener_->OnSubscriptionUpdate();
}

void GooglePlayImpl::OnQueryPurchaseSubs(const std::string& text) {
    // Called for its effect on products_; the list itself is not needed. The update goes out even
    // if no subscription is held, so that the listener can notice one that has ended.
    ReadQuery(text);
    listener_->OnSubscriptionUpdate();
}

void GooglePlayImpl::SendEvent(const std::string& text) try {
    constexpr const char* NameKey = "eventNameKey";
    auto event = Engine::Json::Parse(text);
    const Engine::Json* name = event.Find(NameKey);
    if (!name) return;
    std::string called = name->ToText();
    // The name travels among the parameters and is taken out, so that the listener gets only the
    // real ones. An event without a name is dropped.
    event.Remove(NameKey);
    listener_->SendEvent(called, *event.As<Engine::Json::Members>());
} catch (const Engine::JsonError&) {
    LogUnread("SendEvent failed to parse event!", text);
}

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
