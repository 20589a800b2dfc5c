#include "ui/home/IconColumns.h"

#include <algorithm>
#include <span>
#include <string>

#include "analytics/AnalyzeDataManager.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "events/miner/DreamMinerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/home/icon/CollectIcons.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Shop::OfferType;
using Message::MessageCmd;

namespace UI::GameLevel {
namespace {

using enum IconType;

constexpr int IconShowMax = 4;  // on each side

// From the top.
constexpr IconType LeftColumn[] = {Download, FortuneFlower, Race, DreamMiner, JigsawPuzzle, FriendsTreasure, MagicGift};
constexpr IconType RightColumn[] = {Halloween, ThanksGiving, Christmas,     Easter,       Patrick,
                                    Valentine, DoubleCoins,  SuperDiscount, SpecialOffer, RemoveAds};

// An event has an icon once the player has answered its first dialog, and as long as it can be
// entered. While its content is not here yet, the download has one instead.
struct EventRule {
    IconType icon;
    Data::Activity::ActivityType event;
    bool (*isAnswered)();
    bool (*hasContent)();
};
using Data::Activity::ActivityType;
const EventRule Events[] = {
    {FortuneFlower, ActivityType::FortuneFlower,
     [] { return Data::FortuneFlower::FortuneFlowerDataManager::Instance()->CanShowFlowerIcon(); },
     Handler::FortuneFlowerHandler::CheckAllResIsExist},
    {Race, ActivityType::Race, [] { return Data::UnicornRace::UnicornRaceDataManager::Instance()->CanShowRaceIcon(); },
     Handler::UnicornRaceHandler::CheckAllResIsExist},
    {DreamMiner, ActivityType::DreamMiner,
     [] { return Data::DreamMiner::DreamMinerDataManager::Instance()->CanShowDreamMinerIcon(); },
     Handler::DreamMinerHandler::CheckAllResIsExist},
    {JigsawPuzzle, ActivityType::JigsawPuzzle,
     [] { return Data::JigsawPuzzle::JigsawPuzzleDataMgr::Instance()->CanShowJigsawIcon(); },
     Handler::JigsawPuzzleHandler::CheckAllResIsExist},
    {FriendsTreasure, ActivityType::FriendsTreasure, [] { return true; }, nullptr},
    {MagicGift, ActivityType::MagicGift, [] { return Data::MagicGift::MagicGiftDataMgr::Instance()->CanShowMagicGiftIcon(); },
     Handler::MagicGiftHandler::CheckAllResIsExist},
};

const EventRule& RuleOf(IconType icon) { return *std::ranges::find(Events, icon, &EventRule::icon); }

bool CanBeEntered(const EventRule& rule) {
    const auto* event = ActivityDataManager::Instance()->GetSimpleActivity(rule.event);
    bool isOpen = event && (event->State == ActivityState::Opening || event->State == ActivityState::WaitGuideEnd);
    return isOpen && rule.isAnswered();
}

constexpr std::pair<IconType, OfferType> Offers[] = {
    {Halloween, OfferType::Halloween},      {ThanksGiving, OfferType::ThanksGiving},
    {Christmas, OfferType::Christmas},      {Easter, OfferType::Easter},
    {Patrick, OfferType::Patrick},          {Valentine, OfferType::Valentine},
    {DoubleCoins, OfferType::DoubleCoins},  {SuperDiscount, OfferType::SuperDiscount},
    {SpecialOffer, OfferType::NormalOffer},
};

}  // namespace

// --- Rules

void IconColumns::Refresh() {
    for (const EventRule& rule : Events) WantEvent(rule.icon, CanBeEntered(rule));
    Arrange(IconPos::Left);
    ShowOffers();
}

void IconColumns::WantEvent(IconType icon, bool isWanted) {
    const EventRule& rule = RuleOf(icon);
    bool hasContent = !rule.hasContent || rule.hasContent();
    wanted_[icon] = isWanted && hasContent;
    if (isWanted && !hasContent) missing_.insert(icon);
    else missing_.erase(icon);
    wanted_[Download] = !missing_.empty();
    if (!missing_.empty()) download_ = RuleOf(*missing_.begin()).event;
}

void IconColumns::ShowEvent(IconType icon, bool isWanted) {
    WantEvent(icon, isWanted);
    Arrange(IconPos::Left);
}

void IconColumns::ShowOffers() {
    constexpr int FirstLevel = 13;
    bool isReached = Data::Level::LevelDataManager::Instance()->NextLevelId() >= FirstLevel;
    std::vector<OfferType> onSale = Handler::ShopHandler::GetCurrentOfferType();
    for (auto [icon, offer] : Offers) wanted_[icon] = isReached && std::ranges::find(onSale, offer) != onSale.end();
    bool hasSeenAds = Data::Analyze::AnalyzeDataManager::Instance()->TotalInter() > 0;
    wanted_[RemoveAds] = hasSeenAds && !Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights();
    Arrange(IconPos::Right);
}

void IconColumns::Listen(Core::PageEvents& events) {
    auto refresh = [this](IconType icon) { ShowEvent(icon, CanBeEntered(RuleOf(icon))); };
    auto hasCome = [=](IconType icon) {
        return [=](bool isSuccess) {
            if (isSuccess && RuleOf(icon).hasContent()) refresh(icon);
        };
    };
    events.Hear(MessageCmd::UnicornBundleDownload, hasCome(Race));
    events.Hear(MessageCmd::DreamMinerBundleDownload, hasCome(DreamMiner));
    events.Hear(MessageCmd::JigsawBundleDownload, hasCome(JigsawPuzzle));
    events.Hear(MessageCmd::MagicGiftBundleDownload, hasCome(MagicGift));
    events.Hear(MessageCmd::FlowerBundleDownload, hasCome(FortuneFlower));

    events.Hear(MessageCmd::InitUnicornRace, [this](bool isShown) { ShowEvent(Race, isShown); });
    events.Hear(MessageCmd::InitJigsawIcon, [this](bool isShown) { ShowEvent(JigsawPuzzle, isShown); });
    events.Hear(MessageCmd::InitMagicGiftIcon, [this](bool isShown) { ShowEvent(MagicGift, isShown); });
    events.Hear(MessageCmd::ShowDreamMinerIconOnActivityStart, [this] { ShowEvent(DreamMiner, true); });
    events.Hear(MessageCmd::ShowFriendsTreasureIconOnActivityStart, [this] { ShowEvent(FriendsTreasure, true); });
    events.Hear(MessageCmd::ShowUnicornIconOnActivityStart, [=] { refresh(Race); });
    events.Hear(MessageCmd::ShowJigsawPuzzleIconOnActivityStart, [=] { refresh(JigsawPuzzle); });
    events.Hear(MessageCmd::ShowMagicGiftIconOnActivityStart, [=] { refresh(MagicGift); });
    events.Hear(MessageCmd::ShowFortuneFlowerIcon, [=](bool) { refresh(FortuneFlower); });
    events.Hear(MessageCmd::FortuneFlowerFinish, [=] { refresh(FortuneFlower); });
    // The map may lie open for days.
    events.Hear(MessageCmd::ActivityStart, [this](ActivityType) { ShowOffers(); });
    events.Hear(MessageCmd::ActivityEnd, [this](ActivityType) { Refresh(); });
    // An icon may be hidden, as its round is over or for lack of room; what was won comes all the same.
    events.Hear(MessageCmd::ShowFortuneFlowerReward, FlyFlowerCoins);
    events.Hear(MessageCmd::OpenDreamMinerCollectChest, OpenChest);
    events.Hear(MessageCmd::OpenJigsawPuzzleChest, [](CommonReward::RewardRef reward, std::function<void()> then) {
        OpenChest(std::move(reward), CommonReward::ChestKelvorType::Gold, std::move(then));
    });
    events.Hear(MessageCmd::BuySuccess, [this](std::string, CommonReward::FlyRewardData) { ShowOffers(); });
}

// --- Columns

void IconColumns::Arrange(IconPos side) {
    std::span<const IconType> column = side == IconPos::Left ? std::span(LeftColumn) : std::span<const IconType>(RightColumn);
    int place = 0;
    for (IconType type : column) {
        bool isShown = wanted_[type] && place < IconShowMax;
        GameLevelBaseIcon* icon = GetIcon(type, isShown);
        if (!icon) continue;
        if (!isShown) {
            icon->Hide();
            continue;
        }
        icon->Show();
        if (icon->GetNode().SiblingIndex() != place) icon->GetNode().SetSiblingIndex(place);
        ++place;
    }
}

GameLevelBaseIcon* IconColumns::GetIcon(IconType type, bool needCreate) {
    auto found = icons_.find(type);
    if (found != icons_.end()) return found->second;
    GameLevelBaseIcon* icon = needCreate ? CreateIcon(type) : nullptr;
    if (icon) icons_.emplace(type, icon);
    return icon;
}

GameLevelBaseIcon* IconColumns::CreateIcon(IconType type) {
    Engine::Node* column = GameLevelDefine::GetIconPos(type) == IconPos::Left ? ui_.LeftUIGo : ui_.RightUIGo;
    Engine::Node* node = Resource::ResManager::Load<Engine::Node>(GameLevelDefine::GetIconRes(type), column);
    auto* icon = node ? node->Get<GameLevelBaseIcon>() : nullptr;
    if (icon) icon->Init(map_);
    return icon;
}

void IconColumns::UpdateTimers() {
    for (auto& [type, icon] : icons_) icon->UpdateTimer();
}

}  // namespace UI::GameLevel
