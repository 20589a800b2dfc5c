/*
 * Runs the shop up to the moment when the store is asked: it opens the page, lists what is for
 * sale, works out what an offer contains and starts the purchase. A product already paid for is
 * handed out instead of sold again. Otherwise the choice is stored and saved first, and the
 * store's answer comes back through BuySuccess or BuyFail. The current offer type in
 * ShopDataManager decides what the shared Festival product holds, so it must be set before
 * BuyProduct. The last part decides when the removal of ads is offered and when it gets cheaper.
 */
#include "progress/handler/ShopHandler.h"

#include <algorithm>

#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "core/utils/Guid.h"
#include "core/utils/NetworkUtils.h"
#include "events/activity/ActivityDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/shop/Offers.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/home/GameNavigation.h"

namespace Handler {

using namespace UI::GameNavigation;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Currency::CurrencyDataManager;
using Data::Level::LevelDataManager;
using Data::Shop::FindOffer;
using Data::Shop::Offer;
using Data::Shop::ProductIds;
using Data::Shop::ProductType;
using Data::Shop::ShopDataManager;
using Platform::Analyze::AnalyzeMgr;
using UI::UIType;

namespace {

using OfferType = Data::Shop::OfferType;
using BuyScene = Data::Shop::BuyScene;

bool Has(const std::vector<OfferType>& offers, OfferType type) { return std::ranges::find(offers, type) != offers.end(); }

}  // namespace

// There is one attempt at a time, and a new purchase overwrites it. It lives in memory only; what
// must outlast a restart is the chosen offer, which is saved with the shop's data.
ShopHandler::Attempt ShopHandler::attempt_;

// --- the shop's page

void ShopHandler::OpenShop(OrderPay::OriginalSourceEnum orderPay, ItemBtnClick::OriginalSourceEnum itemBtnClick,
                           std::function<void()> openCall, std::function<void()> closeCall, UI::Shop::ShopFrom from,
                           bool newShop) {
    // Kept for the events of later purchases: the click event reads one of them, the order report
    // the other.
    attempt_.OriginalOrderPay = orderPay;
    attempt_.OriginalItemBtnClick = itemBtnClick;
    auto* pages = UI::UIManager::Instance();
    auto* bar = GameNavigationBarPage::Instance();
    // The shop is a tab of the navigation bar. If the bar is there, it only moves to that tab; if
    // not, the bar's page is opened at it. The new shop has a page of its own in either case.
    if (bar && !newShop) {
        bar->MoveToIndex(BottomNavigation::Shop, {openCall, closeCall, from});
    } else if (pages && newShop) {
        pages->OpenPage(UIType::NewShopMain, {openCall, closeCall, from});
    } else if (pages) {
        pages->OpenPage(UIType::GameNavigationBar,
                        {BottomNavigationFrom::FromLevel, BottomNavigation::Shop, openCall, closeCall, from});
    }
}

void ShopHandler::CloseShop(bool isNew) {
    if (auto* pages = UI::UIManager::Instance()) pages->ClosePage(isNew ? UIType::NewShopMain : UIType::ShopMain);
}

std::vector<ShopHandler::ShopConfig> ShopHandler::GetShopData() {
    const auto& shop = *ShopDataManager::Instance();
    bool hasNoAds = CurrencyDataManager::Instance()->CheckRemoveAdRights();
    std::vector<OfferType> offers = GetCurrentOfferType();
    std::vector<ShopConfig> listed;
    for (const auto& [id, product] : shop.GetInitProduct()) {
        if (shop.IsProductLimit(id)) continue;
        // The two products that remove ads exclude each other through the discount flag, and both
        // disappear once the player has the right.
        if (id == ProductIds::RemoveAds && (hasNoAds || shop.AdRemoveDiscount())) continue;
        if (id == ProductIds::RemoveAdsCheaper && (hasNoAds || !shop.AdRemoveDiscount())) continue;
        if (id == ProductIds::DoubleCoins && !Has(offers, OfferType::DoubleCoins)) continue;
        if (id == ProductIds::SuperDiscount && !Has(offers, OfferType::SuperDiscount)) continue;
        if (id != ProductIds::Festival) {
            listed.push_back(product);
            continue;
        }
        // The one Festival product becomes an entry for each row whose offer is current. It can
        // therefore be listed several times under the same id, told apart by Type, or not at all.
        for (const auto& [row, offer] : Config::ConfShopOffer::Data) {
            if (Has(offers, offer.Type)) listed.push_back(FestivalBundle(product, offer));
        }
    }
    return listed;
}

// --- offers

std::vector<OfferType> ShopHandler::GetCurrentOfferType() {
    std::vector<OfferType> offers;
    for (const Offer& offer : Data::Shop::Offers()) {
        if (offer.Type != OfferType::NormalOffer && IsRunning(offer.Type) && CheckOfferAtlasExist(offer.Type))
            offers.push_back(offer.Type);
    }
    // The result is never empty: with no other offer current, NormalOffer stands alone. It is left
    // out as soon as one is.
    if (offers.empty()) offers.push_back(OfferType::NormalOffer);
    return offers;
}

bool ShopHandler::IsRunning(OfferType type) {
    const auto& events = *ActivityDataManager::Instance();
    const Offer* offer = FindOffer(type);
    // A type without an entry in the table, or with Length as its event, is bound to no event and
    // counts as running. The others need their event to be open or waiting for its guide.
    return !offer || offer->Event == ActivityType::Length || events.IsState(offer->Event, ActivityState::WaitGuideStart) ||
           events.IsState(offer->Event, ActivityState::Opening);
}

bool ShopHandler::CheckOfferAtlasExist(OfferType type) {
    std::string pictures = ShopDataManager::GetOfferRes(type);
    // An offer without a picture name, or whose pictures are not there, is kept out of the current
    // offers even while its event runs.
    return !pictures.empty() && Resource::ResManager::ExistAsset(pictures, true);
}

// Works on its own copy, so the shop's table stays as it is. Only type, name and reward change;
// the product id remains that of the shared product.
ShopHandler::ShopConfig ShopHandler::FestivalBundle(ShopConfig product, const Config::ConfShopOffer& offer) {
    const Offer* sold = FindOffer(offer.Type);
    product.Type = sold ? sold->Product : ProductType::DefaultFestivalGift;
    product.ProductName = offer.ProductName;
    product.Reward = offer.Reward;
    return product;
}

std::optional<ShopHandler::ShopConfig> ShopHandler::GetFestivalOfferProduct(OfferType type) {
    const auto& shop = *ShopDataManager::Instance();
    // Two types have products of their own. Other types, and these two if theirs is missing, fall
    // back to the Festival product, filled from the offer's row if there is one. Nothing is
    // returned only when that product is missing too.
    const ShopConfig* own = type == OfferType::DoubleCoins     ? shop.GetShopConfigByProductId(ProductIds::DoubleCoins)
                            : type == OfferType::SuperDiscount ? shop.GetShopConfigByProductId(ProductIds::SuperDiscount)
                                                               : nullptr;
    if (own) return *own;
    const ShopConfig* bundle = shop.GetShopConfigByProductId(ProductIds::Festival);
    if (!bundle) return std::nullopt;
    const auto* offer = ShopDataManager::GetOffer(type);
    return offer ? FestivalBundle(*bundle, *offer) : *bundle;
}

// A seasonal offer that is over leaves the bundle as the shop's table has it.
std::optional<ShopHandler::ShopConfig> ShopHandler::GetRealShopConfig(const std::string& productId) {
    OfferType type = ShopDataManager::Instance()->CurOfferType();
    return AsChosen(productId, IsRunning(type) ? type : OfferType::None);
}

// Does not ask whether the offer still runs, unlike GetRealShopConfig, because a paid purchase
// must bring what was chosen even after the offer is over. The type matters for the Festival
// product alone.
std::optional<ShopHandler::ShopConfig> ShopHandler::AsChosen(const std::string& productId, OfferType type) {
    const ShopConfig* product = ShopDataManager::Instance()->GetShopConfigByProductId(productId);
    if (!product) return std::nullopt;
    const auto* offer = ShopDataManager::GetOffer(type);
    return productId == ProductIds::Festival && offer ? FestivalBundle(*product, *offer) : *product;
}

// --- buying

void ShopHandler::BuyProduct(const std::string& productId, BuySourceEnum source, std::function<void(bool)> rewardFinishCall,
                             BuyScene scene) {
    if (productId.empty()) return;
    attempt_.BuySource = source;
    // The click event and the later order report carry this same id, which ties the two together.
    attempt_.PayId = Utils::NewGuid();
    auto& shop = *ShopDataManager::Instance();
    shop.SetCurBuyScene(scene);
    AnalyzeMgr::SendEventItemBtnClick(productId, attempt_.PayId, attempt_.OriginalItemBtnClick);
    // A purchase that is paid but not handed out yet is given now. This comes before the network
    // check, so it works offline as well.
    if (const Store::PaidProduct* paid = FindPaid(productId)) {
        AddRewardFlyOverAction(productId, std::move(rewardFinishCall));
        return HandOut(*paid, {});
    }
    if (!Utils::NetworkUtils::IsNetworkAvailable()) {
        if (auto* effects = Logic::FlyPfx::FlyPfxManager::Instance()) effects->ShowNetworkErrorPfxInfo();
        return;
    }

    // The store sells nothing twice before the game has the first one safe.
    auto* store = Platform::Purchase::PurchaseMgr::Instance();
    if (store) store->ReportOpen();

    // Before the store is asked: it may answer at once.
    attempt_.ChosenBefore = shop.GetChosenOffer(productId);
    // The earlier choice has just been kept because SetChosenOffer overwrites it. Suppose an order
    // for offer A is pending and a try with offer B is cancelled: ForgetAttempt puts A back, and
    // the pending order still brings A.
    attempt_.ProductId = productId;
    attempt_.IsWaiting = true;
    shop.SetChosenOffer(productId, Store::ChosenOffer{static_cast<int>(shop.CurOfferType()), static_cast<int>(scene)});
    Save();  // the answer may come to another start of the game
    AddRewardFlyOverAction(productId, std::move(rewardFinishCall));
    // If the store already reported a failure during the call, the attempt is over and
    // ForgetAttempt does nothing more.
    if (!store || !store->Purchase(productId)) return ForgetAttempt();
    auto* pages = UI::UIManager::Instance();
    // The answer may have come inside Purchase. IsWaiting is false then, and a loading page opened
    // now would wait for an answer that has already been given.
    if (pages && attempt_.IsWaiting) pages->OpenPage(UIType::ShopLoading);
}

void ShopHandler::BuyProduct(const ShopConfig& listed, BuySourceEnum source) {
    // The type that FestivalBundle wrote into the entry leads back to its offer. The current offer
    // has to be set before the call, because the other BuyProduct stores it as the choice. An
    // entry without an offer counts as NormalOffer in the Common scene.
    const Offer* offer = FindOffer(listed.Type);
    ShopDataManager::Instance()->SetCurOfferType(offer ? offer->Type : OfferType::NormalOffer);
    BuyProduct(listed.ProductId, source, {}, offer ? offer->Scene : BuyScene::Common);
}

void ShopHandler::ForgetAttempt() {
    // The exchange lets only the first call for an attempt act, so a choice is not put back twice.
    if (!std::exchange(attempt_.IsWaiting, false)) return;
    RemoveRewardFlyOverAction(attempt_.ProductId);
    ShopDataManager::Instance()->SetChosenOffer(attempt_.ProductId, attempt_.ChosenBefore);
}

void ShopHandler::BuyOfferDirect(BuySourceEnum source, OfferType type) {
    ShopDataManager::Instance()->SetCurOfferType(type);
    if (type == OfferType::NormalOffer) {
        const ShopConfig* product = ShopDataManager::Instance()->GetFirstSpecialOfferProduct();
        if (product) BuyProduct(product->ProductId, source, {}, BuyScene::NormalOffer);
    } else if (const Offer* offer = FindOffer(type)) {
        // Only the id is passed on. What the product contains is worked out again from the offer
        // type set above.
        auto product = GetFestivalOfferProduct(type);
        if (product) BuyProduct(product->ProductId, source, {}, offer->Scene);
    }
}

void ShopHandler::BuyRemoveAdRightDirect(BuySourceEnum source) {
    constexpr int Right = Config::Items::RemoveAds;
    if (CurrencyDataManager::Instance()->HasCurrency(Right)) return Log::D::Error("[ShopHandler]: 已有去广告权益");
    const auto& shop = *ShopDataManager::Instance();
    // The right may be paid for but not handed out yet, perhaps inside another product. That
    // product's own id is passed then, so that BuyProduct can find the purchase and need not sell
    // a second one.
    const Store::PaidProduct* paid = shop.PaidWith(Right);
    std::string offered = shop.AdRemoveDiscount() ? ProductIds::RemoveAdsCheaper : ProductIds::RemoveAds;
    BuyProduct(paid ? paid->ProductId : offered, source, {}, BuyScene::Common);
}

// --- the offer to remove the ads

void ShopHandler::EnterGame() {
    int& start = ShopDataManager::Instance()->AdRemoveStartLevels();
    // 0 stands for not noted yet. The level is written once, and later calls leave it alone, so
    // the distance to the discount keeps its starting point.
    if (start == 0) start = LevelDataManager::Instance()->NextLevelId();
}

void ShopHandler::UpdateForGameWin() {
    constexpr int LevelsAtFullPrice = 199;
    auto& shop = *ShopDataManager::Instance();
    // With a start at level 10, next level 209 is 199 away and still at full price; at 210 the
    // distance is 200 and the discount begins.
    shop.SetAdRemoveDiscount(LevelDataManager::Instance()->NextLevelId() - shop.AdRemoveStartLevels() > LevelsAtFullPrice);
}

bool ShopHandler::CheckNeedPopAdRemove() {
    const auto& days = Data::Shop::ShopDataDefine::ShowAdRemoveDialogDays;
    constexpr int Every = 3;   // days, after the last of these
    constexpr int FewAds = 2;  // nobody is bothered for so many in a day
    auto& shop = *ShopDataManager::Instance();
    if (shop.AdRemoveDialogHasPop() || CurrencyDataManager::Instance()->CheckRemoveAdRights()) return false;
    int day = shop.AdRemovesDays(), last = *std::prev(std::end(days));
    // Up to the last listed day, the day itself must be in the list; after it every third day is
    // due. If the last were 7, then 10 and 13 would be due, but not 8 or 9.
    bool isDue = day > last ? (day - last) % Every == 0 : std::ranges::count(days, day) > 0;
    // Being due is not enough: today's count must be at least 3, since 2 still falls under FewAds.
    return isDue && Data::Analyze::AnalyzeDataManager::Instance()->TodayTotalInter() > FewAds;
}

void ShopHandler::AdRemoveDialogHasPop() { ShopDataManager::Instance()->AdRemoveDialogHasPop() = true; }

// Both marks hold for one day only. Clearing them lets the dialog be offered again and forgets the
// purchase that HandOut noted.
void ShopHandler::OnCrossDay() {
    ResetAdRemoveDialogHasPop();
    ResetHasBuyProductToday();
}

void ShopHandler::ResetAdRemoveDialogHasPop() { ShopDataManager::Instance()->AdRemoveDialogHasPop() = false; }

void ShopHandler::ResetHasBuyProductToday() { ShopDataManager::Instance()->BuyProductToday() = false; }

}  // namespace Handler
