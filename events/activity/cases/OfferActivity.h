/*
 * Defines the shop's offers as one template, which each alias fills with an event type, a table of
 * windows and the offer to show. FindWait picks a window from the table, Enter hands the offer to
 * the guide, and both guide steps move the event to its next state without waiting for the player.
 */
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
template <ActivityType Type, class Windows, int TableId, Data::Shop::OfferType Offer>
class OfferActivity final : public ActivityBase {
public:
    ActivityRef FindWait() override {
        constexpr std::int64_t Ahead = 24 * 60 * 60;
        std::int64_t now = Now();
        // Nothing is searched unless the kind is free.
        if (!WindowSearch::IsFree(Type)) return nullptr;
        for (const auto& [id, row] : Windows::Data) {
            std::int64_t start = ToSeconds(row.StartTime), end = ToSeconds(row.EndTime);
            // A row counts from less than a day before its start until just before its end. For a
            // start at 1,000,000 that is from 913,601 on. The first row in table order that fits
            // wins, and one whose end is not after its start is passed over. The row's id stands
            // where a calendar event has its round, while TableId is the same for every row of the
            // kind.
            if (start - Ahead < now && now < end && start < end) return WindowSearch::Make(Type, start, end, id, TableId);
        }
        return nullptr;
    }
    void CheckStartGuide(OneActivityData& event) override { ActivityManager::Instance()->NextState(event); }
    void CheckEndGuide(OneActivityData& event, bool /*init*/) override { ActivityManager::Instance()->NextState(event); }

protected:
    bool Enter(OneActivityData&, bool /*isFirst*/) override {
        // This runs at each entry, not just the first. Without a guide the offer is not announced,
        // but the event is entered.
        if (auto* guide = Guide::GuideManager::Instance()) guide->CheckOffer(Offer);
        return true;
    }
};

using Data::Shop::OfferType;
using HalloweenOfferActivity =
    OfferActivity<ActivityType::HalloweenOffer, Config::ConfHalloweenOffer, -101, OfferType::Halloween>;
using ThanksGivingOfferActivity =
    OfferActivity<ActivityType::ThanksGivingOffer, Config::ConfThanksGivingOffer, -102, OfferType::ThanksGiving>;
using ChristmasOfferActivity =
    OfferActivity<ActivityType::ChristmasOffer, Config::ConfChristmasOffer, -103, OfferType::Christmas>;
using ValentineOfferActivity =
    OfferActivity<ActivityType::ValentineOffer, Config::ConfValentineDayOffer, -104, OfferType::Valentine>;
using PatrickOfferActivity = OfferActivity<ActivityType::PatrickOffer, Config::ConfPatrickOffer, -105, OfferType::Patrick>;
using EasterOfferActivity = OfferActivity<ActivityType::EasterOffer, Config::ConfEasterOffer, -106, OfferType::Easter>;
using DoubleCoinsOfferActivity =
    OfferActivity<ActivityType::DoubleCoins, Config::ConfDoubleCoinsOffer, -111, OfferType::DoubleCoins>;
using SuperDiscountOfferActivity =
    OfferActivity<ActivityType::SuperDiscount, Config::ConfSuperDiscountOffer, -112, OfferType::SuperDiscount>;

}  // namespace Logic::Activity::Case
