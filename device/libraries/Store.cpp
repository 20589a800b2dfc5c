#include <algorithm>
#include <string_view>
#include <utility>

#include "device/Calls.h"
#include "device/Dialogs.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/base/Log.h"
#include "engine/files/JsonFields.h"
#include "engine/time/Clock.h"

// Sells everything it is asked for, and remembers what was paid until the game
// says that it has been handed out. A purchase can also be left pending: then it
// is paid a while later, in the next start of the game if need be.
namespace Device {
namespace {

constexpr int NotPaidYet = 4;
constexpr const char* Cancelled = "1";
constexpr const char* AlreadyOwned = "7";

// What the products are called, by the beginning of the id's last word.
constexpr std::pair<std::string_view, const char*> Titles[] = {
    {"adremovebundle", "2101"}, {"festivalbundle", "2102"}, {"doublecoinbundle", "963"}, {"superdiscountbundle", "965"},
    {"bundle1", "2111"},        {"bundle2", "2112"},        {"bundle3", "2113"},         {"bundle4", "2114"},
    {"treasure", "866"},        {"coins", "2121"},
};

std::string TitleOf(const std::string& product) {
    std::string name = product.substr(product.rfind('.') + 1);
    auto title = std::ranges::find_if(Titles, [&](const auto& each) { return name.starts_with(each.first); });
    return title == std::end(Titles) ? name : Say(title->second);
}

struct ReceiptText {
    std::string productId, orderId, token, purchaseToken;
    int purchaseState = 0;
    bool acknowledged = false;
    std::string signature = "signed";
    FIELDS(productId, orderId, token, purchaseToken, purchaseState, acknowledged, signature)
};

ReceiptText Receipt(const Purchase& purchase) {
    return {purchase.productId, purchase.orderId, purchase.token, purchase.token, purchase.isPending ? NotPaidYet : 0};
}

struct Description {
    std::string productId, title, description, price;
    std::int64_t price_amount_micros = 0;
    std::string price_currency_code = "USD";
    FIELDS(productId, title, description, price, price_amount_micros, price_currency_code)
};

TextArray Describe(const TextArray& products) {
    TextArray descriptions;
    for (const std::string& id : products) {
        double price = Profile::Current().prices.Get(id, Profile::Current().usualPrice);
        descriptions.push_back(
            Engine::WriteJson(Description{id, TitleOf(id), "", fmt::format("${:.2f}", price), std::llround(price * 1'000'000)}));
    }
    return descriptions;
}

std::vector<Purchase>& Purchases() { return Memory::Get().purchases; }

// When an order that is made now and left pending is paid.
std::int64_t NextPayment() { return Engine::Clock::Now().AddSeconds(Profile::Current().pendingPurchaseSeconds).UnixSeconds(); }

struct Store {
    std::string listener;
    TextArray products, subscriptions;

    void Open() {
        Send(listener, "OnInitSucceed");
        Send(listener, "OnSkuDetailsUpdate");
        for (Purchase& purchase : Purchases()) {
            if (purchase.isPending) WaitForPayment(purchase);
        }
    }

    // By the wall clock: the game may sleep meanwhile. That clock may have been wrong when the order was made.
    void WaitForPayment(Purchase& purchase) {
        constexpr float Look = 10;  // seconds
        if (purchase.paidAt > NextPayment()) {
            purchase.paidAt = NextPayment();
            Memory::Save();
        }
        auto seconds = static_cast<float>(purchase.paidAt - Engine::Clock::Now().UnixSeconds());
        Later(std::clamp(seconds, 0.0f, Look), [this, token = purchase.token] {
            auto paid = std::ranges::find(Purchases(), token, &Purchase::token);
            if (paid == Purchases().end()) return;
            if (paid->paidAt > Engine::Clock::Now().UnixSeconds()) return WaitForPayment(*paid);
            paid->isPending = false;
            Memory::Save();
            Send(listener, "OnPendingPurchaseFinished", Engine::WriteJson(Receipt(*paid)));
        });
    }

    void Tell(const std::string& type) {
        std::vector<ReceiptText> receipts;
        for (const Purchase& purchase : Purchases()) {
            bool isSubscription = std::ranges::find(subscriptions, purchase.productId) != subscriptions.end();
            if (!purchase.isPending && isSubscription == (type == "subs")) receipts.push_back(Receipt(purchase));
        }
        Send(listener, type == "subs" ? "OnQueryPurchaseSubs" : "OnQueryPurchaseInApp", Engine::WriteJson(receipts));
    }

    void Sell(const std::string& product, const std::string& buyer) {
        if (std::ranges::find(Purchases(), product, &Purchase::productId) != Purchases().end()) {
            return Send(buyer, "OnFail", AlreadyOwned);
        }
        double price = Profile::Current().prices.Get(product, Profile::Current().usualPrice);
        Dialog dialog{"3900",
                      fmt::format("{}\n${:.2f}", TitleOf(product), price),
                      {{"buy", "3901"}, {"pending", "3902"}, {"cancel", "20"}}};
        Ask(dialog, Profile::Current().purchase, [=, this](const std::string& outcome) { Close(product, buyer, outcome); });
    }

    void Close(const std::string& product, const std::string& buyer, const std::string& outcome) {
        if (outcome == "cancel") return Send(buyer, "OnFail", Cancelled);
        if (outcome != "buy" && outcome != "pending") return Send(buyer, "OnFail", outcome);
        Purchase& purchase = Purchases().emplace_back(Purchase{product, "GPA." + NewId(), NewId(), outcome == "pending", 0});
        if (purchase.isPending) purchase.paidAt = NextPayment();
        ++Memory::Get().orders;
        Memory::Save();
        Engine::LogInfo("Store: {} {}", outcome, product);
        Send(buyer, purchase.isPending ? "OnPending" : "OnSuccess", Engine::WriteJson(Receipt(purchase)));
        if (purchase.isPending) WaitForPayment(purchase);
    }
};

void Consume(const std::string& token) {
    std::erase_if(Purchases(), [&](const Purchase& purchase) { return purchase.token == token; });
    Memory::Save();
}

}  // namespace

void AddStore() {
    static Store store;
    store = {};
    Calls::AddClass("com.varnholt.orvik.purchase.PurchaseBridge")
        .On("init",
            [](bool, std::string, std::string listener, TextArray products, TextArray subscriptions) {
                store = {listener, products, subscriptions};
                store.Open();
            })
        .On("purchase", [](std::string product, std::string, std::string buyer) { store.Sell(product, buyer); })
        .On("setVarnholtId", [](std::string) {})
        .On("querySubSkuDetails", [] { return Describe(store.subscriptions); })
        .On("queryInAppSkuDetails", [] { return Describe(store.products); })
        .On("queryPurchase", [](std::string type) { store.Tell(type); })
        .On("consumePurchase", Consume);
}

}  // namespace Device
