#pragma once

#include "core/config/EventTables.h"
#include "core/config/ShopTables.h"
#include "events/activity/ActivityBase.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/EventTimes.h"
#include "guide/GuideManager.h"

namespace Logic::Activity::Case {

// An offer of the shop that is there for some days. It runs and ends at once; whether the
// player gets to see it is up to its pop-up.
template <ActivityType Type, class Windows, int TableId, void (Guide::GuideManager::*CheckPopUp)()>
class OfferActivity final : public ActivityBase {
public:
    ActivityRef FindWait() override {
        constexpr std::int64_t Ahead = 24 * 60 * 60;
        std::int64_t now = Now();
        if (!WindowSearch::IsFree(Type)) return nullptr;
        for (const auto& [id, row] : Windows::Data) {
            std::int64_t start = ToSeconds(row.StartTime), end = ToSeconds(row.EndTime);
            if (start - Ahead < now && now < end && start < end) return WindowSearch::Make(Type, start, end, id, TableId);
        }
        return nullptr;
    }
    void CheckStartGuide(OneActivityData& event) override { ActivityManager::Instance()->NextState(event); }
    void CheckEndGuide(OneActivityData& event, bool /*init*/) override { ActivityManager::Instance()->NextState(event); }

protected:
    bool Enter(OneActivityData&, bool /*isFirst*/) override {
        if (auto* guide = Guide::GuideManager::Instance()) (guide->*CheckPopUp)();
        return true;
    }
};

using Guides = Guide::GuideManager;
using HalloweenOfferActivity =
    OfferActivity<ActivityType::HalloweenOffer, Config::ConfHalloweenOffer, -101, &Guides::CheckHalloweenOffer>;
using ThanksGivingOfferActivity =
    OfferActivity<ActivityType::ThanksGivingOffer, Config::ConfThanksGivingOffer, -102, &Guides::CheckThanksGivingOffer>;
using ChristmasOfferActivity =
    OfferActivity<ActivityType::ChristmasOffer, Config::ConfChristmasOffer, -103, &Guides::CheckChristmasOffer>;
using ValentineOfferActivity =
    OfferActivity<ActivityType::ValentineOffer, Config::ConfValentineDayOffer, -104, &Guides::CheckValentineOffer>;
using PatrickOfferActivity =
    OfferActivity<ActivityType::PatrickOffer, Config::ConfPatrickOffer, -105, &Guides::CheckPatrickOffer>;
using EasterOfferActivity = OfferActivity<ActivityType::EasterOffer, Config::ConfEasterOffer, -106, &Guides::CheckEasterOffer>;
using DoubleCoinsOfferActivity =
    OfferActivity<ActivityType::DoubleCoins, Config::ConfDoubleCoinsOffer, -111, &Guides::CheckDoubleCoinOffer>;
using SuperDiscountOfferActivity =
    OfferActivity<ActivityType::SuperDiscount, Config::ConfSuperDiscountOffer, -112, &Guides::CheckSuperDiscountOffer>;

}  // namespace Logic::Activity::Case
