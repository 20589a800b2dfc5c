#include "autoplay/life/Books.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>
#include <utility>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/store/AllRecords.h"
#include "core/store/StoreRoot.h"
#include "device/EventLog.h"
#include "engine/base/Enum.h"
#include "engine/base/FromText.h"
#include "engine/files/Json.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "play/flow/PlayCoins.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/reward/CommonReward.h"
#include "start/GameManager.h"
#include "ui/bindings/RewardFlyUI.h"
#include "ui/framework/BasePage.h"
#include "ui/framework/UIManager.h"
#include "ui/home/CoinItem.h"

namespace Game {

using namespace Engine;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Currency::CurrencyDataManager;
using UI::UIType;

namespace {

constexpr std::size_t GainsKept = 60;
// What is given for these is shown by the page of rewards. Coins have their counter instead, which only knows those shown.
constexpr std::string_view Shown[] = {"bonus_level", "daily_quest", "endlesstreasure", "level_chest",
                                      "rank",        "roulette",    "word_level"};

// Which events the player takes part in.
struct Event {
    ActivityType type;
    bool (*isJoined)(const Store::StoreRoot& save);
};
constexpr Event Events[] = {
    {ActivityType::DreamMiner, [](const Store::StoreRoot& save) { return save.DreamMiner.IsOpening; }},
    {ActivityType::JigsawPuzzle, [](const Store::StoreRoot& save) { return save.JigsawPuzzle.IsOpening; }},
    {ActivityType::FortuneFlower, [](const Store::StoreRoot& save) { return save.FortuneFlower.IsOpening; }},
};

int CountOf(int id) {
    using namespace Config::Items;
    if (IsCoins(id)) return CurrencyDataManager::Instance()->CoinNum();
    auto& bullets = *Data::Bullet::BulletDataManager::Instance();
    if (IsBullet(id)) return bullets.GetBulletCountByType(bullets.OfItem(id));
    return CurrencyDataManager::Instance()->GetCurrency(id);
}

// Packs of cards are opened as they come, second cards turn into points, and a full bag takes no more.
bool IsCounted(int id) {
    using Rewards = UI::CommonReward::CommonRewardDefine;
    if (Rewards::IsCardItem(id) || id == Config::Items::AlbumPoints) return false;
    const auto* item = Config::ConfItem::Get(id);
    int most = id == Config::Items::ExtraMoves ? Rewards::MostExtraMoves : item ? item->Max : 0;
    return Config::Items::IsCoins(id) || most == 0 || CountOf(id) < most;
}

// 0: it is no item's.
int ItemWithIcon(const std::string& icon) {
    for (const auto& [id, item] : Config::ConfItem::Data) {
        if (item.Icon == icon) return id;
    }
    return 0;
}

// Icons and the numbers beside them, in the order in which they stand.
void Read(const Node& node, std::vector<int>& items, std::vector<int>& counts) {
    if (!node.IsActive()) return;
    if (auto* image = node.Get<Image>(); image && image->GetSprite()) {
        if (int id = ItemWithIcon(image->GetSprite()->name)) items.push_back(id);
    }
    int count = 0;
    if (auto* label = node.Get<Label>(); label && label->Text().starts_with("+") && FromText(label->Text().substr(1), count)) {
        counts.push_back(count);
    }
    for (const Node* child : node.Children()) Read(*child, items, counts);
}

}  // namespace

Books::Books(Diary& diary) : diary_(diary), receipts_(diary), copy_(diary) { Device::OnEvent.Add({this, &Books::Hear}); }

Books::~Books() { Device::OnEvent.Remove({this, &Books::Hear}); }

// Nobody will see the pages that were still to come when the game was ended, or when the player chose another save.
void Books::Open() {
    for (auto& gain : diary_.Life.Gains) gain.Reason.clear();
    owned_.clear();
    save_ = Store::StoreRoot::Inst.get();
    for (const auto& [id, item] : Config::ConfItem::Data) {
        if (id != Config::Items::CollectedCoins) owned_.push_back({id, CountOf(id)});  // coins are coins
    }
}

void Books::Hear(const std::string& report) {
    if (report.find("\"new_item_change\"") == std::string::npos) return;
    Json change = Json::Parse(report);
    if (change.Find("type")->ToText() != "reward") return;
    auto number = [&](const char* key) {
        int value = 0;
        FromText(change.Find(key)->ToText(), value);
        return value;
    };
    reported_.push_back({number("item_id"), number("item_number"), change.Find("timing")->ToText()});
}

void Books::Watch() {
    if (!CurrencyDataManager::Instance() || !Data::Bullet::BulletDataManager::Instance()) return;
    receipts_.Watch();
    copy_.Watch();
    belongings_.Watch();
    if (save_ != Store::StoreRoot::Inst.get()) Open();  // before the game hands out anything
    for (Item& item : owned_) Enter(item, CountOf(item.id));
    auto& gains = diary_.Life.Gains;
    gains.insert(gains.end(), reported_.begin(), reported_.end());
    reported_.clear();
    if (gains.size() > GainsKept) gains.erase(gains.begin(), gains.end() - GainsKept);
    if (UI::UIManager::Instance()->CheckPageIsOpening(UIType::RewardFly)) {
        if (auto shown = ReadReward(); shown.size() >= shown_.size()) shown_ = shown;
    } else if (!shown_.empty()) {
        Compare(std::exchange(shown_, {}));
    }
    CheckPrices();
    WatchBoard();
}

void Books::Close() {
    copy_.Compare();
    belongings_.Compare(diary_);
}

void Books::Enter(Item& item, int count) {
    int before = std::exchange(item.count, count), more = count - before, told = 0;
    for (const auto& gain : reported_) told += gain.Id == item.id ? gain.Count : 0;
    if (more != 0) diary_.Log(fmt::format("--- item {}: {:+} is {}", item.id, more, count));
    // Somebody new has less than no coins, and a kind of bullet opens with some that its lesson shows.
    bool isGift = told == 0 && (before < 0 || Config::Items::IsBullet(item.id));
    if (more == told || (more < 0 && told == 0) || isGift || !IsCounted(item.id) || !Logic::GameManager::IsReady()) return;
    diary_.Fault(fmt::format("{} of item {} came and {} were reported", more, item.id, told));
}

std::vector<Books::Item> Books::ReadReward() {
    const auto& page = *UI::UIManager::Instance()->GetPage<UI::Core::BasePage>(UIType::RewardFly)->Get<UI::RewardFlyUI>();
    std::vector<Item> shown;
    auto read = [&](const Node& cell) {
        std::vector<int> items, counts;
        Read(cell, items, counts);
        if (!items.empty() && !counts.empty()) shown.push_back({items.front(), counts.front()});
    };
    if (page.RewardCoinGo->IsActiveInTree()) read(*page.ItemGo);
    if (page.RewardChestGo->IsActiveInTree()) {
        for (const Node* cell : page.ItemCreatePosGo->Children()) read(*cell);
    }
    return shown;
}

// Several things may come in one frame, so a gain can be more than what one page shows.
void Books::Compare(const std::vector<Item>& shown) {
    auto& gains = diary_.Life.Gains;
    for (const Item& item : shown) {
        diary_.Log(fmt::format("--- {} of item {} shown", item.count, item.id));
        auto newest = std::views::reverse(gains);  // older ones may never have had a page
        auto covers = [&](const auto& gain) { return gain.Id == item.id && gain.Count >= item.count; };
        auto gain = std::ranges::find_if(newest, [&](const auto& one) { return covers(one) && one.Count == item.count; });
        if (gain == newest.end()) gain = std::ranges::find_if(newest, covers);
        if (gain == newest.end()) {
            if (IsCounted(item.id)) diary_.Fault(fmt::format("{} of item {} were shown and never came", item.count, item.id));
            continue;
        }
        gain->Count -= item.count;
        if (gain->Count == 0) gains.erase(std::next(gain).base());
    }
}

void Books::Balance() {
    for (auto& gain : diary_.Life.Gains) {
        constexpr int Late = 2;  // its page may come just as the map is at rest
        bool hasPage = std::ranges::count(Shown, gain.Reason) > 0 && !Config::Items::IsCoins(gain.Id) && IsCounted(gain.Id);
        if (hasPage && ++gain.Rests == Late)
            diary_.Fault(fmt::format("{} of item {} came for {} and were not shown", gain.Count, gain.Id, gain.Reason));
    }

    int shown = CurrencyDataManager::Instance()->ViewCoinNum();
    int owned = CurrencyDataManager::Instance()->CoinNum();
    if (shown != owned) diary_.Fault(fmt::format("{} coins are shown for {}", shown, owned));

    if (!Store::StoreRoot::Inst->Common.IsLiveDay) diary_.Fault("the day is another one, and nothing has begun with it");

    receipts_.Balance();
    copy_.Compare();
    for (const Event& event : Events) {
        const auto& running = Store::StoreRoot::Inst->Activity.SimpleActivityData;
        const auto* record = running ? running->Find(event.type) : nullptr;
        bool isRunning = record && *record && (*record)->State >= ActivityState::Opening;
        if (event.isJoined(*Store::StoreRoot::Inst) && !isRunning)
            diary_.Fault(fmt::format("the {} is joined and doesn't run", EnumName(event.type)));
    }
}

// Coins that pop say "+1", and are the player's when the game is won.
void Books::WatchBoard() {
    constexpr double Patience = 8;
    const auto& play = *Data::Play::PlayDataManager::Instance();
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    int coins = CurrencyDataManager::Instance()->CoinNum();
    if (!play.IsGameEnd) {
        popped_ = game.GameType == Data::Play::Game::GameType::Main ? game.Coins : 0;  // days are won bit by bit
        purse_ = coins;
        payday_ = Clock::Time() + Patience;
    } else if (popped_ > 0 &&
               (coins >= purse_ + popped_ || !Data::Play::Grid::GridData::Instance()->IsGoalClear(game.GamePlayMode))) {
        popped_ = 0;
    } else if (popped_ > 0 && Clock::HasReached(payday_)) {
        diary_.Fault("coins that popped never came", fmt::format("{} in level {}", popped_, game.ViewLevelId));
        popped_ = 0;
    }
}

// A dialog over a level shows what the player has, and takes it.
void Books::CheckPrices() {
    constexpr UIType Dialogs[] = {UIType::LevelOutMove, UIType::GetPropsByCoin};
    constexpr double Leaving = 2;  // seconds in which a dialog that was paid may still show the coins before
    for (UIType dialog : Dialogs) {
        if (!UI::UIManager::Instance()->CheckPageIsOpening(dialog)) continue;
        const Node& page = UI::UIManager::Instance()->GetPage<UI::Core::BasePage>(dialog)->GetNode();
        for (const auto* coins : page.AllBelow<UI::Coin::CoinItem>()) {
            if (Logic::Play::PlayCoins::CanPay(coins->GetCurCoin())) continue;
            if (Clock::HasReached(lastTrue_ + Leaving))
                diary_.Fault(fmt::format("{} shows coins that can't be spent", EnumName(dialog)));
            return;
        }
    }
    lastTrue_ = Clock::Time();
}

}  // namespace Game
