/*
 * Holds one constant table that ties each offer to its event, purchase scene, product type, page,
 * texts, prefabs, guide rank and report names, together with the searches over it. Offers() hands
 * out the whole table for callers that walk it, while the FindOffer overloads share one template
 * and differ only in the field they compare. What they return points into the table itself, so it
 * stays valid for the whole run, needs no release and can't be used to change a record.
 */
#include "progress/shop/Offers.h"

#include <algorithm>

namespace Data::Shop {

using Activity::ActivityType;
using Guide::GuideRank;
using UI::Core::UIType;
using UI::GameLevel::IconType;
using enum Platform::Analyze::BtnClick::BtnNameEnum;
using enum Platform::Analyze::DlgShow::DlgNameEnum;
using enum Platform::Analyze::NewItemChange::TimingEnum;
using enum Platform::Analyze::OrderPay::OriginalSourceEnum;

namespace {

// The order counts: Offers() passes it on as it stands, so a new record goes before NormalOffer,
// which has to stay last. Type, Scene and Product must each be different in every record, since a
// search stops at the first match and would never reach a second one. The initializers have to
// follow the order of the fields in Offer. A field left out takes its default, as HasJingle does
// everywhere but at Christmas, and Event and Button do in the normal offer; one without a default
// becomes zero or null, so a forgotten Scene would read as BuyScene::None.
constexpr Offer All[] = {
    {
        .Type = OfferType::Halloween,
        .Event = ActivityType::HalloweenOffer,
        .Scene = BuyScene::Halloween,
        .Product = ProductType::HalloweenGift,
        .Page = UIType::HalloweenOffer,
        .Title = "2141",
        .Hint = "873",
        .Icon = IconType::Halloween,
        .Board = "Prefab/UI/SpecialOffer/HalloweenOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopHalloweenGiftItem",
        .Rank = GuideRank::GuideHalloweenOffer,
        .Missing = "未读取到万圣节商品信息",
        .Dialog = DlgNameHalloweenDlg,
        .Button = BtnNameHalloweenIcon,
        .Source = OriginalSourceHalloweenDlg,
        .Gain = TimingHalloween,
    },
    {
        .Type = OfferType::ThanksGiving,
        .Event = ActivityType::ThanksGivingOffer,
        .Scene = BuyScene::ThanksGiving,
        .Product = ProductType::ThanksgivingGift,
        .Page = UIType::ThanksGivingOffer,
        .Title = "2142",
        .Hint = "876",
        .Icon = IconType::ThanksGiving,
        .Board = "Prefab/UI/SpecialOffer/ThanksGivingOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopThanksGivingGiftItem",
        .Rank = GuideRank::GuideThanksGivingOffer,
        .Missing = "未读取到感恩节商品信息",
        .Dialog = DlgNameThanksgivingDlg,
        .Button = BtnNameThanksgivingIcon,
        .Source = OriginalSourceThanksgivingDlg,
        .Gain = TimingThanksgiving,
    },
    {
        .Type = OfferType::Christmas,
        .Event = ActivityType::ChristmasOffer,
        .Scene = BuyScene::Christmas,
        .Product = ProductType::ChristmasGift,
        .Page = UIType::ChristmasOffer,
        .Title = "2143",
        .Hint = "961",
        .HasJingle = true,
        .Icon = IconType::Christmas,
        .Board = "Prefab/UI/SpecialOffer/ChristmasOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopChristmasGiftItem",
        .Rank = GuideRank::GuideChristmasOffer,
        .Missing = "未读取到圣诞节商品信息",
        .Dialog = DlgNameXmasDlg,
        .Button = BtnNameXmasIcon,
        .Source = OriginalSourceXmasDlg,
        .Gain = TimingXmas,
    },
    {
        .Type = OfferType::DoubleCoins,
        .Event = ActivityType::DoubleCoins,
        .Scene = BuyScene::DoubleCoins,
        .Product = ProductType::DoubleCoinsGift,
        .Page = UIType::DoubleCoinsOffer,
        .Title = "963",
        .Hint = "964",
        .Icon = IconType::DoubleCoins,
        .Board = "Prefab/UI/SpecialOffer/DoubleCoinOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopDoubleCoinGiftItem",
        .Rank = GuideRank::GuideDoubleCoinOffer,
        .Missing = "未读取到双倍金币商品信息",
        .Dialog = DlgNameDoublecoinDlg,
        .Button = BtnNameDoublecoinIcon,
        .Source = OriginalSourceDoublecoinDlg,
        .Gain = TimingDoublecoin,
    },
    {
        .Type = OfferType::SuperDiscount,
        .Event = ActivityType::SuperDiscount,
        .Scene = BuyScene::SuperDiscount,
        .Product = ProductType::SuperDiscountGift,
        .Page = UIType::SuperDiscountOffer,
        .Title = "965",
        .Hint = "966",
        .Icon = IconType::SuperDiscount,
        .Board = "Prefab/UI/SpecialOffer/SuperDiscountOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopSuperDiscountGiftItem",
        .Rank = GuideRank::GuideSuperDiscountOffer,
        .Missing = "未读取到超级折扣商品信息",
        .Dialog = DlgNameSuperdiscountDlg,
        .Button = BtnNameSuperdiscountIcon,
        .Source = OriginalSourceSuperdiscountDlg,
        .Gain = TimingSuperdiscount,
    },
    {
        .Type = OfferType::Easter,
        .Event = ActivityType::EasterOffer,
        .Scene = BuyScene::Easter,
        .Product = ProductType::EasterGift,
        .Page = UIType::EasterOffer,
        .Title = "982",
        .Hint = "983",
        .Icon = IconType::Easter,
        .Board = "Prefab/UI/SpecialOffer/EasterOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopEasterGiftItem",
        .Rank = GuideRank::GuideEasterOffer,
        .Missing = "未读取到复活节商品信息",
        .Dialog = DlgNameEasterDlg,
        .Button = BtnNameEasterIcon,
        .Source = OriginalSourceEasterDlg,
        .Gain = TimingEaster,
    },
    {
        .Type = OfferType::Patrick,
        .Event = ActivityType::PatrickOffer,
        .Scene = BuyScene::Patrick,
        .Product = ProductType::PatrickGift,
        .Page = UIType::PatrickOffer,
        .Title = "984",
        .Hint = "985",
        .Icon = IconType::Patrick,
        .Board = "Prefab/UI/SpecialOffer/PatrickOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopPatrickGiftItem",
        .Rank = GuideRank::GuidePatrickOffer,
        .Missing = "未读取到圣帕特里克节商品信息",
        .Dialog = DlgNamePatrickDlg,
        .Button = BtnNamePatrickIcon,
        .Source = OriginalSourcePatrickDlg,
        .Gain = TimingPatrick,
    },
    {
        .Type = OfferType::Valentine,
        .Event = ActivityType::ValentineOffer,
        .Scene = BuyScene::Valentine,
        .Product = ProductType::ValentineGift,
        .Page = UIType::ValentineOffer,
        .Title = "980",
        .Hint = "981",
        .Icon = IconType::Valentine,
        .Board = "Prefab/UI/SpecialOffer/ValentineOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopValentineGiftItem",
        .Rank = GuideRank::GuideValentineOffer,
        .Missing = "未读取到情人节商品信息",
        .Dialog = DlgNameValentineDlg,
        .Button = BtnNameValentineIcon,
        .Source = OriginalSourceValentineDlg,
        .Gain = TimingValentine,
    },
    {
        .Type = OfferType::NormalOffer,
        .Scene = BuyScene::NormalOffer,
        .Product = ProductType::Gift,
        .Page = UIType::SpecialOffer,
        .Title = "328",
        .Hint = "863",
        .Icon = IconType::SpecialOffer,
        .Board = "Prefab/UI/SpecialOffer/SpecialOfferBoard",
        .ShopItem = "Prefab/UI/Shop/ShopGiftItem",
        .Rank = GuideRank::GuideSpecialOffer,
        .Missing = "未读取到特惠商品信息",
        .Dialog = DlgNameSpecialofferDlg,
        .Source = OriginalSourceSpecialofferDlg,
        .Gain = TimingSpecialoffer,
    },
};

// Looks for the first record whose given field equals the key. Both parameters have to agree on
// Key, so a BuyScene can't be compared with Offer::Type by mistake: that does not compile.
// ProductType::Gift, for example, passes eight records and stops at the ninth, the normal offer.
template <class Key>
const Offer* Find(Key key, Key Offer::*member) {
    const auto* offer = std::ranges::find(All, key, member);
    // The search ends one past the last record when nothing fits; that place must not be read, so
    // it becomes null, which callers can test.
    return offer == std::end(All) ? nullptr : offer;
}

}  // namespace

// The span takes its length from the array, so a new record reaches everyone who walks the offers
// without a count to adjust.
std::span<const Offer> Offers() { return All; }
// OfferType::Easter, for example, gives the sixth record.
const Offer* FindOffer(OfferType type) { return Find(type, &Offer::Type); }
// Compares the kind of product, not its store id: all products of one kind lead to the same offer.
const Offer* FindOffer(ProductType type) { return Find(type, &Offer::Product); }
// None, Common and FriendsTreasure belong to no record and give null, so a purchase begun there
// has no offer to read from.
const Offer* FindOffer(BuyScene scene) { return Find(scene, &Offer::Scene); }

}  // namespace Data::Shop
