#pragma once

// Enumerations that the save keeps, as numbers or as names of map keys: members
// stay where and how they are. A new one comes behind the last, before Length: an
// assertion below that fails tells that it took another's number.

namespace Data::Unlock {

enum class UnlockState {
    Lock,
    CanGuide,  // open; its tutorial or announcement is still due
    Unlock,
    PreUnlock,
};
static_assert(static_cast<int>(UnlockState::PreUnlock) == 3);

}  // namespace Data::Unlock

namespace Data::Activity {

enum class ActivityType {
    // clang-format off
    FeedPet, Miner, Race, DreamMiner, JigsawPuzzle, MagicGift, FortuneFlower, WeeklyRank, FriendsTreasure,
    HalloweenOffer, ThanksGivingOffer, ChristmasOffer, DoubleCoins, SuperDiscount, EasterOffer, PatrickOffer,
    ValentineOffer, Length,
    // clang-format on
};
static_assert(static_cast<int>(ActivityType::ValentineOffer) == 16);

enum class ActivityState { None, WaitOpen, WaitGuideStart, Opening, WaitGuideEnd, End, Length };
static_assert(static_cast<int>(ActivityState::End) == 5);

}  // namespace Data::Activity

namespace Data::DreamAlbum {

enum class DreamAlbumGroupState { Lock, Unlock, Finish, Complete };
static_assert(static_cast<int>(DreamAlbumGroupState::Complete) == 3);

}  // namespace Data::DreamAlbum

namespace Data::FortuneFlower {

enum class FlowerType { None, Rose, Lily, SunFlower, Length };
enum class FlowerRewardType { None, Coin1, Coin2, Coin3, Chest, DreamAlbum, Length };
static_assert(static_cast<int>(FlowerType::SunFlower) == 3);
static_assert(static_cast<int>(FlowerRewardType::DreamAlbum) == 5);

}  // namespace Data::FortuneFlower

namespace Data::Task {

enum class TaskState { None, Opening, Finish, Length };
enum class TaskFinishType { None, Auto, Length };
static_assert(static_cast<int>(TaskState::Finish) == 2);
static_assert(static_cast<int>(TaskFinishType::Auto) == 1);

}  // namespace Data::Task

namespace Data::UnicornRace {

enum class RaceState { Opening, Finish, End, WaitOpen };
enum class RaceType { None, Normal, Christmas, Length };
static_assert(static_cast<int>(RaceState::WaitOpen) == 3);
static_assert(static_cast<int>(RaceType::Christmas) == 2);

}  // namespace Data::UnicornRace

namespace Data::WebView {

enum class WebViewType { None, SaveChick, Length };
static_assert(static_cast<int>(WebViewType::SaveChick) == 1);

}  // namespace Data::WebView
