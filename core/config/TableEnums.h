#pragma once

// Enumerations that tables name in their columns.

namespace Data::Shop {

enum class ProductType {
    None, Gift, Single, RemoveAdsGift, HalloweenGift, ThanksgivingGift, ChristmasGift, ValentineGift, EasterGift,
    PatrickGift, DefaultFestivalGift, DoubleCoinsGift, SuperDiscountGift,
};

enum class ShopTagType { None, Discount, Popular, BestValue };

enum class OfferType {
    None, NormalOffer, Halloween, ThanksGiving, Christmas, Valentine, Easter, Patrick, DoubleCoins, SuperDiscount,
};

}  // namespace Data::Shop

namespace Data::Task {

// What a daily task counts.
enum class TaskListener {
    Fall, PopRarara, PopRed, PopBlue, PopYellow, PopGreen, FinishStage, Star, LastMove5, LastMove10, ReBoundCount,
    UseBomb, UseRocket, UseBulletBlackHole, UseBulletRainbow, UseBulletRararaFiller, UseBulletHorLine, PopElement,
    Length,
};

}  // namespace Data::Task

namespace Data::Level {

enum class LevelMode { None, Easy, Normal, Hard, Expert, SuperHard };

}  // namespace Data::Level

namespace UI::CommonReward {

// The animated look of a reward chest.
enum class ChestKelvorType {
    None, Gift, Wood, Silver, Gold, Green, Halloween, Thanksgiving, Christmas, Easter, Patrick, Valentine,
};

}  // namespace UI::CommonReward
