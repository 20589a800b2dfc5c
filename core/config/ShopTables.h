#pragma once

#include "core/config/Conf.h"

namespace Config {

template <class Row>
struct ProductTable : Conf<Row> {
    int ID = 0;
    Data::Shop::ProductType Type{};
    int StartOrder = 0;  // place in the shop's first view, below 1: not there
    int TotalOrder = 0;  // place in the full list, below 1: not listed
    std::string ProductId, ProductName;
    float Price = 0, OriginalPrice = 0;  // dollars; the original one is crossed out
    std::vector<ConfigIdCount> Reward;
    std::string ProductIcon;
    int LimitTimes = 0;  // how often it can be bought
    std::string TagText;
    Data::Shop::ShopTagType TagType{};
    FIELDS(ID, Type, StartOrder, TotalOrder, ProductId, ProductName, Price, OriginalPrice, Reward, ProductIcon, LimitTimes,
           TagText, TagType)
};

struct ConfAndroidShop : ProductTable<ConfAndroidShop> {};
struct ConfIosShop : ProductTable<ConfIosShop> {};  // read by nothing

// What the seasonal offers hold.
struct ConfShopOffer : Conf<ConfShopOffer> {
    int ID = 0;
    Data::Shop::OfferType Type{};
    std::string ProductName;
    std::vector<ConfigIdCount> Reward;
    FIELDS(ID, Type, ProductName, Reward)
};

// The asset bundle that shows each offer.
struct ConfSpecialOfferBundle : Conf<ConfSpecialOfferBundle> {
    int ID = 0;
    Data::Shop::OfferType Type{};
    std::string Res;
    FIELDS(ID, Type, Res)
};

// When an offer runs: one row per season, dates as text.
template <class Row>
struct OfferDates : Conf<Row> {
    int ID = 0;
    std::string StartTime, EndTime;
    FIELDS(ID, StartTime, EndTime)
};

struct ConfHalloweenOffer : OfferDates<ConfHalloweenOffer> {};
struct ConfThanksGivingOffer : OfferDates<ConfThanksGivingOffer> {};
struct ConfChristmasOffer : OfferDates<ConfChristmasOffer> {};
struct ConfValentineDayOffer : OfferDates<ConfValentineDayOffer> {};
struct ConfEasterOffer : OfferDates<ConfEasterOffer> {};
struct ConfPatrickOffer : OfferDates<ConfPatrickOffer> {};
struct ConfDoubleCoinsOffer : OfferDates<ConfDoubleCoinsOffer> {};
struct ConfSuperDiscountOffer : OfferDates<ConfSuperDiscountOffer> {};

}  // namespace Config
