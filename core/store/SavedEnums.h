#pragma once

// Enumerations that the save keeps, as numbers or as names of map keys: members
// stay where and how they are.

namespace Data::Unlock {

enum class UnlockState {
    Lock,
    CanGuide,  // open; its tutorial or announcement is still due
    Unlock,
    PreUnlock,
};

}  // namespace Data::Unlock

namespace Data::Activity {

enum class ActivityType {
    // clang-format off
    FeedPet, Miner, Race, DreamMiner, JigsawPuzzle, MagicGift, FortuneFlower, WeeklyRank, FriendsTreasure,
    HalloweenOffer, ThanksGivingOffer, ChristmasOffer, DoubleCoins, SuperDiscount, EasterOffer, PatrickOffer,
    ValentineOffer, Length,
    // clang-format on
};

enum class ActivityState { None, WaitOpen, WaitGuideStart, Opening, WaitGuideEnd, End, Length };

}  // namespace Data::Activity

namespace Data::DreamAlbum {

enum class DreamAlbumGroupState { Lock, Unlock, Finish, Complete };

}  // namespace Data::DreamAlbum

namespace Data::FortuneFlower {

enum class FlowerType { None, Rose, Lily, SunFlower, Length };
enum class FlowerRewardType { None, Coin1, Coin2, Coin3, Chest, DreamAlbum, Length };

}  // namespace Data::FortuneFlower

namespace Data::Task {

enum class TaskState { None, Opening, Finish, Length };
enum class TaskFinishType { None, Auto, Length };

}  // namespace Data::Task

namespace Data::UnicornRace {

enum class RaceState { Opening, Finish, End, WaitOpen };
enum class RaceType { None, Normal, Christmas, Length };

}  // namespace Data::UnicornRace

namespace Data::WebView {

enum class WebViewType { None, SaveChick, Length };

}  // namespace Data::WebView
