/*
 * Queues the day's offer or the remove-ads dialog for the return to the main screen, and decides
 * again when its turn comes. CheckOffer and CheckRemoveAds filter by day and by what the player
 * has bought, and add a check to GuideManager; Check then looks at the state of that moment, and
 * Open shows the page. Both kinds share one mark in ShopDataManager, set through
 * SetHasPopSpecialOffer.
 */
#include <algorithm>

#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "events/activity/ActivityDataManager.h"
#include "guide/checks/PopupCheck.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/shop/Offers.h"

// Offers that come by themselves: at most one a day, only after many games, never on a day
// on which the player has bought something. The dialog that removes the ads takes the place
// of the day's offer when it is due.
namespace Logic::Guide {

using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Analyze::AnalyzeDataManager;
using Data::Shop::Offer;
using Data::Shop::OfferType;
using Data::Shop::ShopDataManager;
using Handler::ShopHandler;

namespace GuideCheck {
namespace {

bool HasHadOffer() {
    auto& shop = *ShopDataManager::Instance();
    return shop.HasShowSpecialToday() || shop.BuyProductToday();
}

class GuideOfferCheck : public PopupCheck {
public:
    explicit GuideOfferCheck(const Offer& offer)
        : PopupCheck(GuideCheckType::BackToMain, offer.Rank, Reason::SpecialOffer, GuideId::Of(offer.Type)), offer_(offer) {}

    bool Check() override {
        constexpr int GamesBefore = 11, LevelsBefore = 12;
        // Time has passed since CheckOffer: another offer may have been marked, something bought,
        // or this type dropped from the current ones.
        if (HasHadOffer() || std::ranges::count(ShopHandler::GetCurrentOfferType(), offer_.Type) == 0) return false;
        // Both limits are exclusive: PlayCountDay has to be at least 12 and, below, the next level
        // at least 13.
        if (Store::StoreRoot::Inst->Analyze.PlayCountDay <= GamesBefore) return false;
        if (Data::Level::LevelDataManager::Instance()->NextLevelId() <= LevelsBefore) return false;
        if (!ShopHandler::CheckNeedPopAdRemove()) return IsHomeIdle();
        // The remove-ads dialog is due. This check gives up its turn, but still marks the day's
        // offer as used, so it has an effect although it returns false.
        ShopDataManager::Instance()->SetHasPopSpecialOffer();
        return false;
    }

private:
    bool Open() override {
        // Marked before the page opens, so an offer whose page fails to open is marked as well.
        ShopDataManager::Instance()->SetHasPopSpecialOffer();
        Report(offer_.Dialog);
        return OpenPage(offer_.Page, {OnFollow(), OnClose()});
    }

    const Offer& offer_;
};

class GuideRemoveAdsCheck : public PopupCheck {
public:
    GuideRemoveAdsCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideRemoveAdsCheck, Reason::RemoveAds, GuideId::RemoveAds) {}

    bool Check() override {
        constexpr int AdsBefore = 2;
        return AnalyzeDataManager::Instance()->TodayTotalInter() > AdsBefore && IsHomeIdle();
    }

private:
    bool Open() override {
        // The player may have gained the right since the check was queued. False makes
        // GuideExecute go on to the next pop-up, and nothing is marked or reported.
        if (Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights()) return false;
        ShopHandler::AdRemoveDialogHasPop();
        ShopDataManager::Instance()->SetHasPopSpecialOffer();
        Report(DlgShow::DlgNameEnum::DlgNameAdfreeDlg);
        return OpenPage(UIType::RemoveAds, {OnClose(), OnFollow()});
    }
};

// The days are those on which the game was started. At first every one counts, later every third.
constexpr bool IsThirdDay(int day, int first) { return day >= first && (day - first) % 3 == 0; }

}  // namespace
}  // namespace GuideCheck

using namespace GuideCheck;

void GuideManager::CheckOffer(OfferType type) {
    constexpr int FirstDays = 4;
    const Offer& offer = *Data::Shop::FindOffer(type);
    // Length stands for an offer without an event, which skips this test. An offer tied to an
    // event needs that event to exist and to be in neither of the two states below.
    if (offer.Event != ActivityType::Length) {
        const auto* event = Data::Activity::ActivityDataManager::Instance()->GetSimpleActivity(offer.Event);
        if (!event || event->State == ActivityState::WaitGuideEnd || event->State == ActivityState::End) return;
    }
    int day = ShopDataManager::Instance()->ShowSpecialOfferDay();
    // Days below 4 all pass, then 4, 7, 10 and so on: day 5 gives (5 - 4) % 3 = 1 and is left out.
    if (HasHadOffer() || (day >= FirstDays && !IsThirdDay(day, FirstDays))) return;
    // The check keeps a reference to the offer, so the entry that FindOffer points to must outlive
    // it.
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideOfferCheck>(offer));
}

void GuideManager::CheckRemoveAds() {
    auto& shop = *ShopDataManager::Instance();
    int day = shop.AdRemovesDays();
    // Passes on days 3 and 7, then on 14, 17, 20 and so on.
    bool isDay = day == 3 || day == 7 || IsThirdDay(day, 14);
    if (!isDay || shop.AdRemoveDialogHasPop() || Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights()) return;
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRemoveAdsCheck>());
}

}  // namespace Logic::Guide
