/*
 * Compares what the phone's memory says was ordered with what the shop has taken over. Watch looks
 * for tokens it has not met and hands each to Check, which judges the order against the shop's
 * limits at that moment. Balance works apart from them: it counts how many returns from a level
 * each paid purchase has stayed open, and keeps that count in the diary rather than here. Watch
 * waits until the shop exists, while Balance needs it to be there already.
 */
#include "autoplay/life/Receipts.h"

#include <fmt/format.h>

#include <algorithm>

#include "device/Memory.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/shop/ShopDataManager.h"

namespace Game {

using Data::Shop::BuyScene;
using Data::Shop::ProductIds;
using Data::Shop::ShopDataManager;

namespace {

// First seen open at return 7, a purchase may still be open at 9 and is a fault at 10.
constexpr int LongestDebt = 2;  // returns from a level until a purchase has come

bool EndsAds(const std::string& product) { return product == ProductIds::RemoveAds || product == ProductIds::RemoveAdsCheaper; }

}  // namespace

Receipts::Receipts(Diary& diary) : diary_(diary) {
    // Orders from before this object was made count as met, so Watch does not judge them again.
    for (const Device::Purchase& order : Device::Memory::Get().purchases) orders_.insert(order.token);
}

void Receipts::Watch() {
    if (!ShopDataManager::Instance()) return;
    for (const Device::Purchase& order : Device::Memory::Get().purchases) {
        if (orders_.insert(order.token).second) Check(order);
    }
}

void Receipts::Check(const Device::Purchase& order) {
    const std::string& id = order.productId;
    diary_.Note(fmt::format("orders {}{}", id, order.isPending ? ", to be paid later" : ""));
    const auto& shop = *ShopDataManager::Instance();
    const auto* product = shop.GetShopConfigByProductId(id);
    // A limit of zero or less means none. With a limit of 1 and one already bought, the order is
    // too much.
    bool isTooMuch = product && product->LimitTimes > 0 && shop.GetProductBuyCount(id) >= product->LimitTimes;
    bool hasNoAds = Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights();
    bool isStepPaid = std::ranges::any_of(shop.PaidProducts(), [&](const auto& paid) {
        return paid.ProductId == id && paid.Chosen.BuyScene == static_cast<int>(BuyScene::FriendsTreasure);
    });
    if (isTooMuch || (EndsAds(id) && hasNoAds) || isStepPaid) diary_.Fault(fmt::format("{} is paid a second time", id));
}

// What is paid late, or while the game is away, waits for its turn among the pop-ups.
void Receipts::Balance() {
    std::vector<std::string> open;
    for (const auto& purchase : ShopDataManager::Instance()->PaidProducts()) open.push_back(purchase.TransactionId);
    for (const Device::Purchase& purchase : Device::Memory::Get().purchases) {
        if (!purchase.isPending) open.push_back(purchase.token);
    }
    auto& waits = diary_.Life.Owed;
    const int now = diary_.Life.FromLevels.Count;
    Engine::OrderedMap<std::string, int> still;
    for (const std::string& purchase : open) {
        // A purchase seen for the first time gets the present count, so its debt starts at zero.
        int since = waits.Get(purchase, now);
        still[purchase] = since;
        if (now - since > LongestDebt) diary_.Fault("a purchase was paid and never came", purchase);
    }
    // Replacing the whole map forgets the purchases that are no longer open.
    waits = still;
}

}  // namespace Game
