#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/config/ShopTables.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/ShopData.h"
#include "core/utils/Singleton.h"

namespace Data::Shop {

// Where a purchase was begun.
enum class BuyScene {
    // clang-format off
    None, Common, FriendsTreasure, NormalOffer, Halloween, ThanksGiving, Christmas, DoubleCoins, SuperDiscount, Easter,
    Valentine, Patrick
    // clang-format on
};
static_assert(static_cast<int>(BuyScene::Patrick) == 11, "orders in the save keep the numbers: a new one comes last");

using ShopConfig = Config::ConfAndroidShop;

// The products that the game's rules know by name.
struct ProductIds {
    static constexpr const char* RemoveAds = "com.quillon.rarara.adremovebundle1";
    static constexpr const char* RemoveAdsCheaper = "com.quillon.rarara.adremovebundle2";
    static constexpr const char* Festival = "com.quillon.rarara.festivalbundle";  // stands for every seasonal offer
    static constexpr const char* DoubleCoins = "com.quillon.rarara.doublecoinbundle";
    static constexpr const char* SuperDiscount = "com.quillon.rarara.superdiscountbundle";
};

struct ShopDataDefine {
    static constexpr int ShowAdRemoveDialogDays[] = {3, 7, 14};  // of playing
};

// The products, how often each was bought, and the days and levels that count for
// offers. What is paid counts as bought, also while it waits to be handed out.
// Handler::ShopHandler has the rules.
class ShopDataManager : public Utils::Singleton<ShopDataManager> {
public:
    using ProductTable = Engine::OrderedMap<std::string, ShopConfig>;

    void Init();

    const ProductTable& GetInitProduct() const { return products_; }
    const ShopConfig* GetShopConfigByProductId(const std::string& productId) const { return products_.Find(productId); }
    const ShopConfig* GetAdRemoveProduct() const;
    const ShopConfig* GetFirstSpecialOfferProduct() const;         // the first one of best value
    static const Config::ConfShopOffer* GetOffer(OfferType type);  // none when the table lacks it
    static std::string GetOfferRes(OfferType type);                // the pictures of an offer; empty when there are none

    int GetProductBuyCount(const std::string& productId) const;
    void AddProductBuyCount(const std::string& productId, int count) { Saved().ProductBuyCount[productId] += count; }
    bool IsProductLimit(const std::string& productId) const;  // bought as often as it may be

    // --- the purchase that was begun last
    BuyScene CurBuyScene() const { return static_cast<BuyScene>(Saved().CurBuyScene); }
    void SetCurBuyScene(BuyScene scene) { Saved().CurBuyScene = static_cast<int>(scene); }
    OfferType CurOfferType() const { return static_cast<OfferType>(Saved().CurOfferType); }
    void SetCurOfferType(OfferType type) { Saved().CurOfferType = static_cast<int>(type); }

    // --- from the order to the goods. What an order stood for is kept until the store delivers it.
    std::optional<Store::ChosenOffer> GetChosenOffer(const std::string& productId) const;
    void SetChosenOffer(const std::string& productId, const std::optional<Store::ChosenOffer>& offer);
    // What was paid and is not handed out yet, the next one first.
    const std::vector<Store::PaidProduct>& PaidProducts() const { return Saved().PaidProducts; }
    void AddPaidProduct(const Store::PaidProduct& purchase, bool isNext);
    void TakePaidProduct(const std::string& transactionId);     // it is handed out
    bool IsPaidBefore(const std::string& transactionId) const;  // whether it is handed out or not
    const Store::PaidProduct* PaidWith(int itemId) const { return FindWith(itemId, PaidProducts()); }
    // The first of some purchases that brings this item.
    const Store::PaidProduct* FindWith(int itemId, const std::vector<Store::PaidProduct>& purchases) const;

    // --- the offer to remove the ads
    int& AdRemoveStartLevels() { return Saved().AdRemoveStartLevels; }        // the next level when its counting began
    int AdRemovesDays() const { return Saved().AdRemoveDay; }                 // on which the game was started
    bool AdRemoveDiscount() const { return Saved().AdRemoveDiscountRights; }  // the cheaper bundle; stays for good
    void SetAdRemoveDiscount(bool value) { Saved().AdRemoveDiscountRights |= value; }
    bool& AdRemoveDialogHasPop() { return Saved().AdRemoveDialogHasPop; }  // today

    // --- the special offer
    int ShowSpecialOfferDay() const { return Saved().ShowSpecialOfferDay; }
    bool HasShowSpecialToday() const { return Saved().LastShowSpecialOfferDay >= Saved().ShowSpecialOfferDay; }
    void SetHasPopSpecialOffer() { Saved().LastShowSpecialOfferDay = Saved().ShowSpecialOfferDay; }
    bool& BuyProductToday() { return Saved().BuyProductToday; }

private:
    static Store::ShopData& Saved() { return Store::StoreRoot::Inst->Shop; }

    ProductTable products_;  // by product id
};

}  // namespace Data::Shop
