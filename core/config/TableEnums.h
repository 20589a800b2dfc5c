#pragma once

// Enumerations that tables name in their columns.

namespace Data::Shop {

enum class ProductType {
    // clang-format off
    None, Gift, Single, RemoveAdsGift, HalloweenGift, ThanksgivingGift, ChristmasGift, ValentineGift, EasterGift,
    PatrickGift, DefaultFestivalGift, DoubleCoinsGift, SuperDiscountGift,
    // clang-format on
};

enum class ShopTagType { None, Discount, Popular, BestValue };

enum class OfferType {
    // clang-format off
    None, NormalOffer, Halloween, ThanksGiving, Christmas, Valentine, Easter, Patrick, DoubleCoins, SuperDiscount,
    // clang-format on
};
static_assert(static_cast<int>(OfferType::SuperDiscount) == 9, "orders in the save keep the numbers: a new one comes last");

}  // namespace Data::Shop

namespace Data::Task {

// What a daily task counts.
enum class TaskListener {
    // clang-format off
    Fall, PopRarara, PopRed, PopBlue, PopYellow, PopGreen, FinishStage, Star, LastMove5, LastMove10, ReBoundCount,
    UseBomb, UseRocket, UseBulletBlackHole, UseBulletRainbow, UseBulletRararaFiller, UseBulletHorLine, PopElement,
    // clang-format on
    Length,
};

}  // namespace Data::Task

namespace Data::Level {

enum class LevelMode { None, Easy, Normal, Hard, Expert, SuperHard };

}  // namespace Data::Level

namespace UI::CommonReward {

// The animated look of a reward chest.
enum class ChestKelvorType {
    // clang-format off
    None, Gift, Wood, Silver, Gold, Green, Halloween, Thanksgiving, Christmas, Easter, Patrick, Valentine,
    // clang-format on
};

}  // namespace UI::CommonReward
