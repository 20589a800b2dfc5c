/*
 * Counts the save about once a second and remembers, for each name, what has lasted from one look
 * to the next. Watch gathers these numbers, and Compare lets the store finish, loads it again and
 * tells the diary of each number that came back smaller. Both rest on the save's address: once
 * another save is in play, the old numbers say nothing about it.
 */
#include "autoplay/life/Belongings.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/config/CommonTable.h"
#include "core/store/AllRecords.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "engine/time/Clock.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "play/model/PlayDataManager.h"
#include "start/GameManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/Loading.h"

namespace Game {

using namespace Engine;
using Store::StoreRoot;

namespace {

constexpr double Glance = 1;  // what is won now may be saved a moment later
constexpr const char* FreeSpin = "free spins";

// The name is the key in Numbers and also begins the text of a fault. Two things of one name would
// overwrite each other.
struct Thing {
    const char* name;
    int (*count)(const StoreRoot& save);
};

template <class Map>
int Sum(const Map& map) {
    int sum = 0;
    for (const auto& [key, value] : map) sum += static_cast<int>(value);
    return sum;
}

// A new player finds the first ones with the next start.
int CountCoins(const StoreRoot& save) {
    // If the default is 500, a save with -1 counts as 500, so the first coins look like no gain
    // when they are written.
    return save.Currency.CoinNum < 0 ? Config::ConfCommon::Get(0)->CoinDefaultNum : save.Currency.CoinNum;
}

// Compare looks just for numbers that have become smaller, so a thing belongs here if having less
// of it means a loss.
constexpr Thing Things[] = {
    {"coins", CountCoins},
    {"black holes", [](const StoreRoot& save) { return save.Bullet.SmallBombCount; }},
    {"fillers", [](const StoreRoot& save) { return save.Bullet.ChainBombCount; }},
    {"rainbows", [](const StoreRoot& save) { return save.Bullet.ElfBombCount; }},
    {"lasers", [](const StoreRoot& save) { return save.Bullet.LaserBombCount; }},
    {"won levels", [](const StoreRoot& save) { return save.LevelStage.CurLevel; }},
    {"stars", [](const StoreRoot& save) { return save.LevelStage.TotalStar; }},
    {"bonus levels", [](const StoreRoot& save) { return save.LevelStage.TotalDailyQuestSpecialLevel; }},
    {"word levels", [](const StoreRoot& save) { return save.LevelStage.TotalWordSpecialLevel; }},
    {"won days", [](const StoreRoot& save) { return save.DailyChallenge.TotalFinishDay; }},
    {"cards",
     [](const StoreRoot& save) { return save.DreamAlbum.DreamAlbumPhotoBag ? Sum(*save.DreamAlbum.DreamAlbumPhotoBag) : 0; }},
    {"steps into the mine", [](const StoreRoot& save) { return save.DreamMiner.Depth; }},
    {"coins of the flower", [](const StoreRoot& save) { return save.FortuneFlower.CollectCoinCount; }},
    {"steps of the treasure", [](const StoreRoot& save) { return save.FriendsTreasure.HasClaimCount; }},
    {"pieces of the jigsaw", [](const StoreRoot& save) { return save.JigsawPuzzle.CollectedPieces; }},
    {"levels for the hat", [](const StoreRoot& save) { return save.MagicGift.WinCount; }},
    {"levels of the race", [](const StoreRoot& save) { return save.UnicornRace.Process; }},
    {"points of the contest", [](const StoreRoot& save) { return save.WeeklyRank.Process; }},
    {FreeSpin, [](const StoreRoot& save) { return save.LevelChest.CanOpenRoulette ? 1 : 0; }},
};

// A wheel that nobody has turned yet. One behind the loading screen has gone with the save that was replaced.
bool IsWheelWaiting() {
    auto* pages = UI::UIManager::Instance();
    auto* wheel = Data::LuckyRoulette::LuckyRouletteDataMgr::Instance();
    if (!pages || !wheel || UI::Loading::Loading::CanClose()) return false;
    return pages->CheckPageIsOpening(UI::UIType::LuckyRoulette) && wheel->CurrentSpinTimes == 0;
}

}  // namespace

Belongings::Numbers Belongings::Count(const StoreRoot& save) {
    Numbers numbers;
    for (const Thing& thing : Things) numbers[thing.name] = thing.count(save);
    if (save.Currency.CurrencyBag) {
        // Kinds need no entry in the table above: item 7 becomes "things of kind 7".
        for (const auto& [item, count] : *save.Currency.CurrencyBag) numbers[fmt::format("things of kind {}", item)] = count;
    }
    return numbers;
}

Belongings::Numbers Belongings::CountShown() {
    Numbers numbers = Count(*StoreRoot::Inst);
    // A wheel that is open and not yet turned is still owed to the player, whatever the save says
    // of it.
    if (IsWheelWaiting()) numbers[FreeSpin] = 1;
    return numbers;
}

// The result has the names of the first map and no others, so an empty first map gives an empty
// result.
Belongings::Numbers Belongings::Lower(const Numbers& one, const Numbers& other) {
    Numbers lower;
    for (const auto& [name, count] : one) lower[name] = std::min(count, other.Get(name));
    return lower;
}

void Belongings::Watch() {
    auto* play = Data::Play::PlayDataManager::Instance();
    if (!Logic::GameManager::IsReady() || !play || !Clock::HasReached(nextLook_)) return;
    nextLook_ = Clock::Time() + Glance;
    Numbers now = CountShown();
    // Has to come before the next line: the first look at a save then leaves safe_ empty and fills
    // last_, and a later one can make something safe. The address is compared and never followed.
    if (std::exchange(save_, StoreRoot::Inst.get()) != StoreRoot::Inst.get()) last_ = safe_ = {};  // the player chose another
    // While a level runs, safe_ can only fall: with 100 coins safe, a look at 120 leaves 100, and
    // one at 90 makes it 90. After its end, the lower of the last two looks counts, so 120 seen
    // twice is safe.
    safe_ = Lower(play->IsGameEnd ? last_ : safe_, now);
    last_ = std::move(now);
}

// What was on its way to the disk arrives; all else is lost, as when a phone ends a game.
void Belongings::Compare(Diary& diary) {
    auto* store = Store::StoreManager::Instance();
    if (!store) return;
    store->Release();
    if (safe_.IsEmpty() || save_ != StoreRoot::Inst.get()) return;
    safe_ = Lower(safe_, CountShown());  // some may have been spent since the last look
    // The count above must be taken before this, as StoreRoot::Inst is the save from the disk
    // afterwards.
    store->Init();
    // Count and not CountShown: an open page doesn't help here, the free spin must be in the save
    // itself.
    Numbers kept = Count(*StoreRoot::Inst);
    for (const auto& [name, count] : safe_) {
        if (kept.Get(name) >= count) continue;
        // The numbers go into the particulars, because the diary knows a fault by its text: coins
        // that are lost twice are one fault.
        diary.Fault(fmt::format("{} are lost when the game ends", name), fmt::format("of {} are left {}", count, kept.Get(name)));
    }
}

}  // namespace Game
