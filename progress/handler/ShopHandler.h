#pragma once

#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "analytics/AnalyzeMgr.h"
#include "core/store/SavedEnums.h"
#include "progress/reward/CommonReward.h"
#include "progress/shop/ShopDataManager.h"
#include "shop/PurchaseMgr.h"

namespace UI::Shop {

enum class ShopFrom { None, Enter, Buy, Length };  // why the shop was opened

}  // namespace UI::Shop

namespace Handler {

// Buying: what is for sale, the purchase, and handing out what was bought.
//
// What the player has paid for is noted in the save before the store hears that it is
// done, and struck out together with the reward. So it is neither lost nor given twice,
// whenever the game ends. Whoever taps what he has paid for already gets it, and pays
// nothing. The note also tells what the product stood for: one product serves all
// seasonal offers. Handing out stands in ShopGoods.cpp.
class ShopHandler {
public:
    using BuyScene = Data::Shop::BuyScene;
    using BuySourceEnum = Platform::Analyze::OrderPay::BuySourceEnum;
    using ItemBtnClick = Platform::Analyze::ItemBtnClick;
    using OfferType = Data::Shop::OfferType;
    using OrderPay = Platform::Analyze::OrderPay;
    using PurchaseErrorMsg = Platform::Purchase::PurchaseErrorMsg;
    using PurchaseErrorReason = Platform::Purchase::PurchaseErrorReason;
    using PurchaseProcessingResult = Platform::Purchase::PurchaseProcessingResult;
    using PurchaseProduct = Platform::Purchase::PurchaseProduct;
    using ShopConfig = Data::Shop::ShopConfig;

    // --- the shop's page
    static void OpenShop(OrderPay::OriginalSourceEnum orderPay, ItemBtnClick::OriginalSourceEnum itemBtnClick,
                         std::function<void()> openCall, std::function<void()> closeCall, UI::Shop::ShopFrom from, bool newShop);
    static void CloseShop(bool isNew);
    static std::vector<ShopConfig> GetShopData();  // what it lists, in the order of the table

    // --- offers
    static std::vector<OfferType> GetCurrentOfferType();  // on sale now; the normal one when no other is
    static bool CheckOfferAtlasExist(OfferType type);     // its pictures are here
    static std::optional<ShopConfig> GetFestivalOfferProduct(OfferType type);
    // The seasonal one as it was chosen last, for a page that asks by product. None of today's does.
    static std::optional<ShopConfig> GetRealShopConfig(const std::string& productId);

    // What a product brings, and the chest in which it comes. Nothing when its group of rewards is missing.
    struct Goods {
        std::vector<Config::ConfigIdCount> Rewards;
        UI::CommonReward::ChestKelvorType Chest = UI::CommonReward::ChestKelvorType::Wood;
    };
    static Goods GetGoods(const ShopConfig& product);

    // --- buying. The callback comes when the reward has been shown, and hears whether there were album cards.
    static void BuyProduct(const std::string& productId, BuySourceEnum source, std::function<void(bool)> rewardFinishCall,
                           BuyScene scene);
    // As the shop's list has it, where one product may stand for several seasonal offers.
    static void BuyProduct(const ShopConfig& listed, BuySourceEnum source);
    static void BuyOfferDirect(BuySourceEnum source, OfferType type);
    static void BuyRemoveAdRightDirect(BuySourceEnum source);
    static void SetOriginalOrderPay(OrderPay::OriginalSourceEnum source) {
        attempt_.OriginalOrderPay = source;
    }  // for its report

    // --- what the store answers
    static PurchaseProcessingResult BuySuccess(const PurchaseProduct& product);
    static void BuyFail(const PurchaseProduct& product, const PurchaseErrorMsg& error);
    static void DoBuyFail(const PurchaseProduct& product, PurchaseErrorReason reason);  // says why nothing came

    // --- a purchase that was paid while nobody waited for it is handed out on the home screens
    static const Store::PaidProduct* SuccessProduct();  // the next one
    static void DoBuySuccess(std::function<void()> overCallBack);

    // --- the offer to remove the ads
    static void EnterGame();
    static void UpdateForGameWin();
    static bool CheckNeedPopAdRemove();  // its dialog is due today
    static void AdRemoveDialogHasPop();  // ... and was shown

    static void OnCrossDay();
    static void ResetAdRemoveDialogHasPop();
    static void ResetHasBuyProductToday();

    // --- who wants to hear when a product's reward has been shown. Without a product nothing happens.
    static void AddRewardFlyOverAction(const std::string& productId, std::function<void(bool hasCards)> call);
    static std::function<void(bool hasCards)> GetRewardFlyOverCall(const std::string& productId);  // may be none
    static void RemoveRewardFlyOverAction(const std::string& productId);

private:
    enum class Failure { Cancelled, NothingPaid, StaysOpen };  // the last one is paid, and not handed out

    // The purchase in progress.
    struct Attempt {
        std::string ProductId;
        bool IsWaiting = false;  // for the store's answer
        std::string PayId;
        OrderPay::OriginalSourceEnum OriginalOrderPay = OrderPay::OriginalSourceEnum::OriginalSourceMainScr;
        ItemBtnClick::OriginalSourceEnum OriginalItemBtnClick = ItemBtnClick::OriginalSourceEnum::OriginalSourceMainScr;
        BuySourceEnum BuySource = BuySourceEnum::BuySourceShop;
        std::optional<Store::ChosenOffer> ChosenBefore;  // for the same product, which the store may not have delivered yet
    };
    static bool IsRunning(OfferType type);  // its event; the normal offer always does
    static std::optional<ShopConfig> AsChosen(const std::string& productId, OfferType type);   // also when the offer is over
    static ShopConfig FestivalBundle(ShopConfig product, const Config::ConfShopOffer& offer);  // as that offer sells it
    static bool Save();                                                                        // whether it is on the disk now
    static void EndWaitingFor(const std::string& productId);
    static void ShowFailure(Failure failure);
    static void ForgetAttempt();  // nothing came of it
    static void Report(const std::string& productId, const std::string& orderId, OrderPay::PayResultEnum result);
    static const Store::PaidProduct* FindPaid(const std::string& productId);  // and not handed out
    static void HandOut(Store::PaidProduct purchase, std::function<void()> overCallBack);
    static Goods GetGoods(const Store::PaidProduct& purchase);
    static bool AddReward(const std::vector<Config::ConfigIdCount>& rewards, BuyScene scene);  // whether there were album cards
    static void Show(const Store::PaidProduct& purchase, const Goods& goods, std::function<void()> overCallBack);

    static Attempt attempt_;
    static inline std::unordered_map<std::string, std::function<void(bool)>> rewardFlyOver_;  // by product
};

}  // namespace Handler
