/*
 * Decides which icons stand to the left and right of the level map, and loads, orders and hides
 * them. The rules only note in wanted_ what should be seen; Arrange then walks a column in the
 * order given by ColumnOf and brings the nodes into line. Listen ties messages to the same rules,
 * so a change during play takes the same path as a full Refresh. Events whose content has not
 * arrived are kept in missing_, which drives the shared download icon.
 */
#include "ui/home/IconColumns.h"

#include <algorithm>
#include <string>

#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "events/activity/LiveEvent.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/shop/Offers.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/home/icon/CollectIcons.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::LiveEvent;
using Data::Activity::LiveEvents;
using Data::Shop::Offer;
using Data::Shop::OfferType;
using Message::MessageCmd;

namespace UI::GameLevel {
namespace {

using enum IconType;

// From the top. Offers stand in the order in which their pop-ups come.
std::vector<IconType> ColumnOf(IconPos side) {
    // The order is also the priority: once a column is full, wanted icons further down are left
    // out. Download therefore comes first on its side, and RemoveAds is the first to give way on
    // the other.
    std::vector<IconType> column;
    if (side == IconPos::Left) {
        column = {Download};
        for (const LiveEvent* event : LiveEvents()) column.push_back(event->Icon);
    } else {
        // Pointers are sorted, so the shared list of offers keeps its own order.
        std::vector<const Offer*> offers;
        for (const Offer& offer : Data::Shop::Offers()) offers.push_back(&offer);
        std::ranges::sort(offers, {}, &Offer::Rank);
        for (const Offer* offer : offers) column.push_back(offer->Icon);
        column.push_back(RemoveAds);
    }
    return column;
}

// An event has an icon once the player has answered its first dialog, and as long as it can be
// entered. While its content is not here yet, the download has one instead.
bool CanBeEntered(const LiveEvent& event) {
    // An event without a record counts as closed. WaitGuideEnd counts as open, just like Opening.
    const auto* record = ActivityDataManager::Instance()->GetSimpleActivity(event.Type);
    bool isOpen = record && (record->State == ActivityState::Opening || record->State == ActivityState::WaitGuideEnd);
    return isOpen && event.IsAnswered();
}

}  // namespace

// --- Rules

void IconColumns::Refresh() {
    for (const LiveEvent* event : LiveEvents()) WantEvent(*event, CanBeEntered(*event));
    Arrange(IconPos::Left);
    ShowOffers();
}

void IconColumns::WantEvent(const LiveEvent& event, bool isWanted) {
    if (event.Icon == None) return;
    // A wanted event without content loses its own icon and enters missing_, which turns Download
    // on. Once the content is here, the same call removes the entry and shows the event's icon;
    // Download goes when no other event is left in missing_. With several waiting, download_ names
    // the first in the map's order.
    bool hasContent = event.HasContent();
    wanted_[event.Icon] = isWanted && hasContent;
    if (isWanted && !hasContent) missing_[event.Icon] = event.Type;
    else missing_.erase(event.Icon);
    wanted_[Download] = !missing_.empty();
    if (!missing_.empty()) download_ = missing_.begin()->second;
}

void IconColumns::ShowEvent(const LiveEvent& event, bool isWanted) {
    WantEvent(event, isWanted);
    Arrange(IconPos::Left);
}

void IconColumns::ShowOffers() {
    constexpr int FirstLevel = 13;
    bool isReached = Data::Level::LevelDataManager::Instance()->NextLevelId() >= FirstLevel;
    std::vector<OfferType> onSale = Handler::ShopHandler::GetCurrentOfferType();
    for (const Offer& offer : Data::Shop::Offers()) {
        // Written for each offer, on sale or not, so that an offer that has ended loses its icon.
        // With NextLevelId at 12 none is wanted; at 13 those on sale are.
        wanted_[offer.Icon] = isReached && std::ranges::find(onSale, offer.Type) != onSale.end();
    }
    bool hasSeenAds = Data::Analyze::AnalyzeDataManager::Instance()->TotalInter() > 0;
    wanted_[RemoveAds] = hasSeenAds && !Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights();
    Arrange(IconPos::Right);
}

// The handlers keep the address of this object, so the events must be released before it is
// destroyed.
void IconColumns::Listen(Core::PageEvents& events) {
    for (const LiveEvent* event : LiveEvents()) {
        if (event->Icon == None) continue;
        auto refresh = [this, event] { ShowEvent(*event, CanBeEntered(*event)); };
        if (event->ShowIcon) events.Hear(*event->ShowIcon, refresh);
        // The message itself says whether the icon is wanted, in place of CanBeEntered; WantEvent
        // still checks the content.
        if (event->HideIcon) events.Hear(*event->HideIcon, [this, event](bool isShown) { ShowEvent(*event, isShown); });
        if (!event->BundleHasCome) continue;
        // The handler takes its own copy of refresh, which is local to this turn of the loop. A
        // failed download changes nothing, so the download icon stays.
        events.Hear(*event->BundleHasCome, [event, refresh](bool isSuccess) {
            if (isSuccess && event->HasContent()) refresh();
        });
    }
    // It bears no more.
    events.Hear(MessageCmd::FortuneFlowerFinish, [this] { Refresh(); });
    // The map may lie open for days.
    events.Hear(MessageCmd::ActivityStart, [this](ActivityType) { ShowOffers(); });
    // An end can take an icon from the left column too, so both are worked out again, whereas a
    // start only touches the offers.
    events.Hear(MessageCmd::ActivityEnd, [this](ActivityType) { Refresh(); });
    // An icon may be hidden, as its round is over or for lack of room; what was won comes all the same.
    events.Hear(MessageCmd::ShowFortuneFlowerReward, FlyFlowerCoins);
    events.Hear(MessageCmd::OpenDreamMinerCollectChest, OpenChest);
    // This message brings no kind of chest, so Gold is filled in before OpenChest is called.
    events.Hear(MessageCmd::OpenJigsawPuzzleChest, [](CommonReward::RewardRef reward, std::function<void()> then) {
        OpenChest(std::move(reward), CommonReward::ChestKelvorType::Gold, std::move(then));
    });
    events.Hear(MessageCmd::BuySuccess, [this](std::string, CommonReward::FlyRewardData) { ShowOffers(); });
}

// --- Columns

void IconColumns::Arrange(IconPos side) {
    // Counts only icons that are really shown: if the first and third types are wanted, they get
    // places 0 and 1. An icon that could not be loaded uses up no place.
    int place = 0;
    for (IconType type : ColumnOf(side)) {
        bool isShown = wanted_[type] && place < GameLevelDefine::IconsInColumn;
        // Only an icon about to be shown is loaded; a hidden one that was never made stays unmade.
        GameLevelBaseIcon* icon = GetIcon(type, isShown);
        if (!icon) continue;
        if (!isShown) {
            icon->Hide();
            continue;
        }
        icon->Show();
        // Hidden icons keep their nodes in the column, so a shown one may stand too far down. With
        // a hidden node at 0 and the first shown one at 1, the latter moves to 0.
        if (icon->GetNode().SiblingIndex() != place) icon->GetNode().SetSiblingIndex(place);
        ++place;
    }
}

GameLevelBaseIcon* IconColumns::GetIcon(IconType type, bool needCreate) {
    auto found = icons_.find(type);
    if (found != icons_.end()) return found->second;
    GameLevelBaseIcon* icon = needCreate ? CreateIcon(type) : nullptr;
    // A failed load is not remembered, so the next Arrange that wants this icon tries again.
    if (icon) icons_.emplace(type, icon);
    return icon;
}

GameLevelBaseIcon* IconColumns::CreateIcon(IconType type) {
    Engine::Node* column = GameLevelDefine::GetIconPos(type) == IconPos::Left ? ui_.LeftUIGo : ui_.RightUIGo;
    Engine::Node* node = Resource::ResManager::Load<Engine::Node>(GameLevelDefine::GetIconRes(type), column);
    auto* icon = node ? node->Get<GameLevelBaseIcon>() : nullptr;
    // Runs once per icon, before GetIcon stores it and Arrange shows it.
    if (icon) icon->Init(map_);
    return icon;
}

void IconColumns::UpdateTimers() {
    // Hidden icons are updated as well, since they stay in icons_ once made.
    for (auto& [type, icon] : icons_) icon->UpdateTimer();
}

}  // namespace UI::GameLevel
