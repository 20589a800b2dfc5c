#include "ui/level/SalesBoard.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/AnalyzeDataManager.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/shop/ShopDataManager.h"
#include "shop/OfferBoard.h"
#include "shop/PurchaseMgr.h"
#include "ui/framework/label/LangText.h"

using Data::Analyze::AnalyzeDataManager;
using Data::Currency::CurrencyDataManager;
using Data::Shop::ProductIds;
using Data::Shop::ShopDataManager;
using Handler::ShopHandler;
using Platform::Purchase::PurchaseMgr;
using UI::SpecialOffer::OfferBoardBase;
using UI::SpecialOffer::SpecialOfferViewDefine;

namespace UI::Level {
namespace {

constexpr int FirstLevelWithOffers = 13;

struct Festival {
    Data::Shop::OfferType type;
    const char* missing;
};
constexpr Festival Festivals[] = {
    {Data::Shop::OfferType::Halloween, "未读取到万圣节商品信息"},
    {Data::Shop::OfferType::ThanksGiving, "未读取到感恩节商品信息"},
    {Data::Shop::OfferType::Christmas, "未读取到圣诞节商品信息"},
    {Data::Shop::OfferType::DoubleCoins, "未读取到双倍金币商品信息"},
    {Data::Shop::OfferType::SuperDiscount, "未读取到超级折扣商品信息"},
    {Data::Shop::OfferType::Easter, "未读取到复活节商品信息"},
    {Data::Shop::OfferType::Patrick, "未读取到圣帕特里克节商品信息"},
    {Data::Shop::OfferType::Valentine, "未读取到情人节商品信息"},
};

// As the store writes it, or as the table knows it.
std::string PriceOf(const char* product, float otherwise) {
    std::string price = PurchaseMgr::GetLocalizedPriceString(product);
    return price.empty() ? fmt::format("$ {:g}", otherwise) : price;
}

int CoinsIn(const Data::Shop::ShopConfig& product) {
    const auto* reward = &product.Reward;
    const auto* group = reward->empty() ? nullptr : Config::ConfItemGroup::Get(reward->front().Id);
    if (group) reward = &group->Reward;
    int coins = 0;
    for (const auto& item : *reward) {
        if (item.Id != Config::Items::RemoveAds) coins = item.Count;
    }
    return coins;
}

}  // namespace

bool SalesBoard::Show() {
    Hide();
    if (CurrencyDataManager::Instance()->CheckRemoveAdRights()) return ShowOffers();
    bool offersFirst = AnalyzeDataManager::Instance()->TotalCount() % 2 == 1;
    return offersFirst ? ShowOffers() || ShowRemoveAds() : ShowRemoveAds() || ShowOffers();
}

void SalesBoard::Hide() {
    nodes_.RemoveAds->SetActive(false);
    for (auto& [type, board] : boards_) board->Hide();
}

void SalesBoard::PurchaseRmAds() { ShopHandler::BuyRemoveAdRightDirect(ShopHandler::BuySourceEnum::BuySourceStage); }

// --- no more ads, for whoever has seen some

bool SalesBoard::ShowRemoveAds() {
    if (AnalyzeDataManager::Instance()->TotalInter() < 1) return false;
    const auto* product = ShopDataManager::Instance()->GetAdRemoveProduct();
    if (!product) {
        Log::D::Error(missing_);
        return false;
    }
    bool isCheaper = product->TagType == Data::Shop::ShopTagType::Discount;
    std::string fullPrice = PriceOf(ProductIds::RemoveAds, product->OriginalPrice > 0 ? product->OriginalPrice : product->Price);
    nodes_.Price->SetText(isCheaper ? PriceOf(ProductIds::RemoveAdsCheaper, product->Price) : fullPrice);
    nodes_.FullPrice->SetText(fullPrice);
    nodes_.FullPrice->GetNode().SetActive(isCheaper);
    nodes_.Coins->SetText(std::to_string(CoinsIn(*product)));
    nodes_.RemoveAds->SetActive(true);
    return true;
}

// --- offers

bool SalesBoard::ShowOffers() {
    if (Data::Level::LevelDataManager::Instance()->NextLevelId() < FirstLevelWithOffers) return false;
    std::vector<OfferType> running = ShopHandler::GetCurrentOfferType();
    auto isRunning = [&](OfferType type) { return std::ranges::find(running, type) != running.end(); };

    bool isShown = false;
    for (const Festival& festival : Festivals) {
        if (!isRunning(festival.type)) continue;
        if (ShopHandler::GetFestivalOfferProduct(festival.type)) isShown |= ShowOffer(festival.type);
        else Log::D::Error(festival.missing);
    }
    if (isShown || !isRunning(OfferType::NormalOffer)) return isShown;
    if (ShopDataManager::Instance()->GetFirstSpecialOfferProduct()) return ShowOffer(OfferType::NormalOffer);
    Log::D::Error("未读取到特惠商品信息");
    return false;
}

bool SalesBoard::ShowOffer(OfferType type) {
    OfferBoardBase* board = BoardOf(type);
    if (board) board->Show();
    return board;
}

OfferBoardBase* SalesBoard::BoardOf(OfferType type) {
    if (auto known = boards_.find(type); known != boards_.end()) return known->second;
    Engine::Node* made = Resource::ResManager::Load<Engine::Node>(SpecialOfferViewDefine::GetBoardRes(type), nodes_.Offers);
    if (!made) return nullptr;
    auto* board = made->Get<OfferBoardBase>();
    board->Init();
    return boards_[type] = board;
}

}  // namespace UI::Level
