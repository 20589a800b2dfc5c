/*
 * Brings a purchase from the store's answer to the goods in the player's hands. BuySuccess puts
 * the paid product on a saved list and tells the store that it is complete only if that save
 * worked; HandOut takes it off the list, adds the rewards, saves again and shows them. Between the
 * two a purchase may wait until DoBuySuccess or another try to buy the same product fetches it. A
 * failure goes through BuyFail, which ends the waiting and tells the player. Both ways share
 * attempt_ with the code that starts a purchase, and rewardFlyOver_ keeps the callbacks by product
 * id.
 */
#include <algorithm>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "engine/files/Files.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "guide/GuideManager.h"
#include "platform/ad/AdMgr.h"
#include "platform/cloud/CloudStoreManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/Offers.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/Loading.h"

// From the store's answer to the reward.
namespace Handler {

using namespace UI::CommonReward;
using Data::Bullet::BulletDataManager;
using Data::Currency::CurrencyDataManager;
using Data::Shop::ShopDataManager;
using Logic::DreamAlbum::DreamAlbumViewManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::DlgShow;
using Platform::Analyze::NewItemChange;
using UI::UIType;

namespace {

constexpr int PaidLaterText = 3800;

void ShowPaidLater() {
    if (auto* effects = Logic::FlyPfx::FlyPfxManager::Instance()) effects->ShowToastPfxInfo(PaidLaterText);
}

// FriendsTreasure is answered before the table of offers is asked; a scene without an offer there
// counts as the shop.
NewItemChange::TimingEnum GetItemChangeTiming(Data::Shop::BuyScene scene) {
    if (scene == Data::Shop::BuyScene::FriendsTreasure) return NewItemChange::TimingEnum::TimingEndlesstreasure;
    const auto* offer = Data::Shop::FindOffer(scene);
    return offer ? offer->Gain : NewItemChange::TimingEnum::TimingShop;
}

}  // namespace

// A file error becomes false here, so that callers can treat it as a save that did not work;
// BuySuccess turns it into Pending. Other exceptions pass through.
bool ShopHandler::Save() {
    try {
        return Store::StoreManager::Instance()->Save();
    } catch (const Engine::FileError&) {
        return false;
    }
}

// --- what the store answers

ShopHandler::PurchaseProcessingResult ShopHandler::BuySuccess(const PurchaseProduct& product) {
    // Complete is returned only after a save that holds the purchase. Pending leaves the order
    // open with the store, which can then bring it again.
    auto& shop = *ShopDataManager::Instance();
    const std::string& id = product.definition.id;
    EndWaitingFor(id);
    // False for an order that nobody is looking at, such as one from an earlier start of the game.
    // Such an order is still filed below, and an attempt for another product goes on waiting.
    bool wasWaiting = attempt_.IsWaiting && attempt_.ProductId == id;
    if (wasWaiting) attempt_.IsWaiting = false;
    // Perhaps it comes again because the last save failed.
    if (shop.IsPaidBefore(product.transactionID))
        return Save() ? PurchaseProcessingResult::Complete : PurchaseProcessingResult::Pending;

    // The choice stored when the order was placed counts. The current offer and scene stand in
    // only when none is stored, because they may have changed since then.
    Store::ChosenOffer last{static_cast<int>(shop.CurOfferType()), static_cast<int>(shop.CurBuyScene())};
    Store::PaidProduct purchase{id, product.transactionID, Platform::Purchase::PurchaseMgr::GetOrderId(product),
                                shop.GetChosenOffer(id).value_or(last)};
    // This comes before the purchase is filed, because SuccessProduct and FindPaid pass over an
    // entry without rewards. The stored choice stays too, so the order can be answered again with
    // the same offer.
    if (GetGoods(purchase).Rewards.empty()) {
        Log::D::Error("[ShopHandler] The product {0} holds nothing", id);
        if (wasWaiting) ShowFailure(Failure::StaysOpen);
        return PurchaseProcessingResult::Pending;
    }
    // From here on the purchase itself carries the choice, and the next order of this product
    // starts without one.
    shop.SetChosenOffer(id, std::nullopt);
    shop.AddPaidProduct(purchase, wasWaiting);  // what the player waits for comes first
    // The purchase is saved before any goods are given. If the game stops after a save that
    // worked, the entry is still on the list and can be handed out later.
    bool isKept = Save();
    auto* ads = Platform::Ad::AdMgr::Instance();
    // Asked while the purchase is on the list, so the ads hear of it even if the reward itself has
    // to wait.
    if (ads && shop.PaidWith(Config::Items::RemoveAds)) ads->ShowRights();
    auto* guide = Logic::Guide::GuideManager::Instance();
    bool isAtHand = wasWaiting && !UI::Loading::Loading::CanClose();  // another save may be taking its place
    // DoBuySuccess takes the first entry that holds goods, and a purchase that was waited for has
    // been put in front. In the other cases the guide is asked first.
    if (isAtHand || !guide) DoBuySuccess({});
    else guide->CheckShopSuccess();
    // Asked after a possible hand-out, because HandOut is what raises the number bought.
    if (shop.IsProductLimit(id)) Messager::Dispatch(MessageCmd::ShopItemReachLimit, id);
    // Only the first save counts here. If it fails and the one in HandOut works, the answer is
    // still Pending; when the order comes again, IsPaidBefore finds it and a good save completes
    // it.
    return isKept ? PurchaseProcessingResult::Complete : PurchaseProcessingResult::Pending;
}

void ShopHandler::BuyFail(const PurchaseProduct& product, const PurchaseErrorMsg& error) {
    EndWaitingFor(product.definition.id);
    // ForgetAttempt is not used for a pending order: it would remove the callback and put the
    // former choice back, and both are needed when the payment arrives.
    if (error.reason == PurchaseErrorReason::ExistingPurchasePending) {
        // It will be paid, and then bring what was chosen.
        attempt_.IsWaiting = false;
        return ShowPaidLater();
    }
    if (attempt_.ProductId == product.definition.id) ForgetAttempt();  // another one may be waited for by now
    DoBuyFail(product, error.reason);
}

// Besides the message, the reason leads to a report of a failed payment, for a duplicate as well.
// BuyFail returns earlier for a pending purchase, so that one is not reported as failed.
void ShopHandler::DoBuyFail(const PurchaseProduct& product, PurchaseErrorReason reason) {
    switch (reason) {
        case PurchaseErrorReason::DuplicateTransaction: ShowPaidLater(); break;  // the order before is still to come
        case PurchaseErrorReason::UserCancelled: ShowFailure(Failure::Cancelled); break;
        case PurchaseErrorReason::SignatureInvalid: ShowFailure(Failure::StaysOpen); break;
        default: ShowFailure(Failure::NothingPaid);
    }
    const std::string& id = product.definition.id;
    Report(id.empty() ? "none" : id, Platform::Purchase::PurchaseMgr::GetOrderId(product),
           OrderPay::PayResultEnum::PayResultFail);
}

// An older order may be answered while the store still thinks about the one that the player looks at.
void ShopHandler::EndWaitingFor(const std::string& productId) {
    // While A is waited for, an answer for B sends nothing and an answer for A does. When nothing
    // is waited for, any answer sends the message.
    if (!attempt_.IsWaiting || attempt_.ProductId == productId) Messager::Dispatch(MessageCmd::ReceiveBuyResult);
}

void ShopHandler::ShowFailure(Failure failure) {
    // The number of the Failure value picks the row, so the rows must keep the order of the enum,
    // and a new value needs its own row.
    constexpr const char* Words[][2] = {{"327", "338"}, {"341", "339"}, {"3801", "3802"}};  // what is said, and the title
    auto [tip, title] = Words[static_cast<int>(failure)];
    if (auto* pages = UI::UIManager::Instance()) pages->OpenPage(UIType::ShopFail, {tip, title, UI::Action()});
}

void ShopHandler::Report(const std::string& productId, const std::string& orderId, OrderPay::PayResultEnum result) {
    const auto* product = Platform::Purchase::PurchaseMgr::Instance()->GetProduct(productId);
    AnalyzeMgr::SendEventOrderPay(productId, attempt_.PayId, attempt_.OriginalOrderPay, result, orderId, attempt_.BuySource,
                                  product && product->metadata);
}

// --- the goods

void ShopHandler::AddRewardFlyOverAction(const std::string& productId, std::function<void(bool)> call) {
    // An empty id or an empty callback is ignored. A second callback for the same product replaces
    // the first.
    if (!productId.empty() && call) rewardFlyOver_[productId] = std::move(call);
}

// Returns a copy, so the entry can be removed before the call is made; an unknown product gives an
// empty function.
std::function<void(bool)> ShopHandler::GetRewardFlyOverCall(const std::string& productId) {
    auto found = rewardFlyOver_.find(productId);
    return found == rewardFlyOver_.end() ? nullptr : found->second;
}

void ShopHandler::RemoveRewardFlyOverAction(const std::string& productId) { rewardFlyOver_.erase(productId); }

// The first reward decides. If it is a group, the group's content replaces the whole list and its
// level gives the chest. An empty product and an unknown group both give no rewards, which the
// callers read as nothing to hand out.
ShopHandler::Goods ShopHandler::GetGoods(const ShopConfig& product) {
    if (product.Reward.empty()) return {};
    if (!product.Reward.front().IsGroup()) return {product.Reward};
    const auto* group = Config::ConfItemGroup::Get(product.Reward.front().Id);
    return group ? Goods{group->Reward, CommonRewardDefine::GetChestTypeById(group->Level)} : Goods{};
}

// Uses the offer stored with the purchase and not the current one, so a bundle keeps its content
// after another offer has been selected.
ShopHandler::Goods ShopHandler::GetGoods(const Store::PaidProduct& purchase) {
    auto product = AsChosen(purchase.ProductId, static_cast<OfferType>(purchase.Chosen.OfferType));
    return product ? GetGoods(*product) : Goods{};
}

// The first purchase in the list's order whose goods can be found; entries without goods stay
// where they are. The pointer leads into the list, so it must not be used after the list has
// changed.
const Store::PaidProduct* ShopHandler::SuccessProduct() {
    const auto& paid = ShopDataManager::Instance()->PaidProducts();
    auto next =
        std::ranges::find_if(paid, [](const Store::PaidProduct& purchase) { return !GetGoods(purchase).Rewards.empty(); });
    return next == paid.end() ? nullptr : &*next;
}

const Store::PaidProduct* ShopHandler::FindPaid(const std::string& productId) {
    const auto& shop = *ShopDataManager::Instance();
    auto isIt = [&](const Store::PaidProduct& purchase) {
        // Several offers are sold under the one Festival id, so there the offer type has to match
        // as well. Otherwise a paid bundle of one offer would be handed out to a player who is
        // buying another.
        bool isOffer = productId == Data::Shop::ProductIds::Festival;
        bool isSame = !isOffer || purchase.Chosen.OfferType == static_cast<int>(shop.CurOfferType());
        return purchase.ProductId == productId && isSame && !GetGoods(purchase).Rewards.empty();
    };
    auto paid = std::ranges::find_if(shop.PaidProducts(), isIt);
    return paid == shop.PaidProducts().end() ? nullptr : &*paid;
}

// Hands out one purchase for each call. If none is ready, overCallBack is dropped without being
// called.
void ShopHandler::DoBuySuccess(std::function<void()> overCallBack) {
    if (const Store::PaidProduct* next = SuccessProduct()) HandOut(*next, std::move(overCallBack));
}

// Takes the purchase by value, because callers pass an entry of the very list from which
// TakePaidProduct removes it, and it is still read after that.
void ShopHandler::HandOut(Store::PaidProduct purchase, std::function<void()> overCallBack) {
    Goods goods = GetGoods(purchase);
    auto& shop = *ShopDataManager::Instance();
    auto scene = static_cast<BuyScene>(purchase.Chosen.BuyScene);

    // The note goes with the reward: no save lies between them.
    shop.TakePaidProduct(purchase.TransactionId);
    shop.BuyProductToday() = true;
    shop.AddProductBuyCount(purchase.ProductId, 1);
    if (scene == BuyScene::FriendsTreasure)
        Data::FriendsTreasure::FriendsTreasureDataManager::Instance()->BuySuccess(purchase.ProductId);
    bool hasCards = AddReward(goods.Rewards, scene);
    // What no account has got yet is known before the goods are safe: another save that is chosen takes them along.
    if (auto* cloud = Logic::CloudStore::CloudStoreManager::Instance()) cloud->PostPurchase(purchase);
    // This save holds both the shortened list and the new goods. If the game stops before it, the
    // last save still has the entry and not yet the goods, so they are neither lost nor given
    // twice.
    Save();

    // The callback owns copies of what it needs, since a page may run it long after this method
    // has returned. The entry is removed before finish is called, so finish can file a new
    // callback for the same product without losing it.
    Show(purchase, goods, [=, overCallBack = std::move(overCallBack)] {
        if (overCallBack) overCallBack();
        auto finish = GetRewardFlyOverCall(purchase.ProductId);
        RemoveRewardFlyOverAction(purchase.ProductId);
        if (finish) finish(hasCards);
    });
    Report(purchase.ProductId, purchase.OrderId, OrderPay::PayResultEnum::PayResultSuccess);
}

// Unlike other rewards these may bring any number of extra moves.
bool ShopHandler::AddReward(const std::vector<Config::ConfigIdCount>& rewards, BuyScene scene) {
    auto timing = GetItemChangeTiming(scene);
    for (auto [id, count] : rewards) {
        // The event has one field for an amount and one for a time: a count of 3 is sent as 3 and
        // 0 for a plain item, and as 0 and 3 for a timed one.
        bool isTime = CommonRewardDefine::IsTimeLimitItem(id);
        if (id == Config::Items::ExtraMoves) CommonHandler::AddPushReward(id, count);
        else CommonHandler::DoReward(id, count);
        if (Config::Items::IsBullet(id)) BulletDataManager::Instance()->CheckAdShowId(CurrencyDataManager::Instance()->CoinNum());
        AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, timing, id, isTime ? 0 : count,
                                           isTime ? count : 0, NewItemChange::SourceEnum::SourceShop,
                                           NewItemChange::EventTypeEnum::EventTypeNone);
    }
    // Drawn once, after the loop has given the rewards. The cards are left with the album, where
    // Show fetches them for the reward page.
    auto cards = DreamAlbumHandler::DoDrawCard(timing, NewItemChange::EventTypeEnum::EventTypeNone);
    if (auto* album = DreamAlbumViewManager::Instance()) album->SetShowCardList(cards);
    return !cards.empty();
}

void ShopHandler::Show(const Store::PaidProduct& purchase, const Goods& goods, std::function<void()> overCallBack) {
    // A single reward is shown without a chest, even if it came out of a group that has one.
    bool isOne = goods.Rewards.size() == 1;
    FlyRewardData show{.CallBack = std::move(overCallBack), .SpecieScene = SpecieScene::Shop};
    show.ForceFloat = static_cast<BuyScene>(purchase.Chosen.BuyScene) == BuyScene::FriendsTreasure;
    show.Type = isOne ? ChestKelvorType::None : goods.Chest;
    std::shared_ptr<UI::CommonReward::CommonReward> reward;
    if (isOne) reward = std::make_shared<OneCommonReward>(RewardType::Shop, goods.Rewards.front());
    else reward = std::make_shared<ManyCommonReward>(RewardType::None, goods.Rewards);
    auto* album = DreamAlbumViewManager::Instance();
    if (album) reward->DrawCardResults = album->ShowCardList();  // they are shown behind it
    show.Reward = reward;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    Messager::Dispatch(MessageCmd::BuySuccess, purchase.ProductId, show);

    auto* pages = UI::UIManager::Instance();
    // The callback has to run whichever way is taken, because it carries the caller's follow-up. A
    // single card item gives it to the album and other goods to the success page; if that page
    // does not open, it is called here directly.
    if (isOne && album && CommonRewardDefine::IsCardItem(goods.Rewards.front().Id)) {
        album->ShowCollectedCard(0, show.CallBack);
    } else if (!pages || !pages->OpenPage(UIType::PurchaseSuccess, {show})) {
        // No coins fly to the counter.
        CommonHandler::InitViewCoinNum();
        Messager::Dispatch(MessageCmd::RefreshCoinNum);
        show.CallBack();
    }
}

}  // namespace Handler
