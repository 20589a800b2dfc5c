/*
 * Hands out the one case object that decides the steps of a kind of timed event. All cases are
 * built together on the first call and live until the program ends, so the pointers stay good and
 * the caller owns nothing.
 */
#include "events/activity/ActivityDefine.h"

#include <memory>

#include "events/activity/cases/DreamMinerActivity.h"
#include "events/activity/cases/FortuneFlowerActivity.h"
#include "events/activity/cases/FriendsTreasureActivity.h"
#include "events/activity/cases/JigsawPuzzleActivity.h"
#include "events/activity/cases/MagicGiftActivity.h"
#include "events/activity/cases/OfferActivity.h"
#include "events/activity/cases/RaceActivity.h"
#include "events/activity/cases/RetiredActivity.h"
#include "events/activity/cases/WeeklyRankActivity.h"

namespace Data::Activity {

Logic::Activity::ActivityBase* ActivityDefine::GetActivityMode(ActivityType type) {
    using namespace Logic::Activity::Case;
    using Case = std::unique_ptr<Logic::Activity::ActivityBase>;
    // The place in this list is the numeric value of the kind: the entry at index 2 answers for
    // the ActivityType of value 2. A new case goes in where its kind stands in the enum.
    static const Case Activities[] = {
        std::make_unique<PetActivity>(),
        std::make_unique<MinerActivity>(),
        std::make_unique<RaceActivity>(),
        std::make_unique<DreamMinerActivity>(),
        std::make_unique<JigsawPuzzleActivity>(),
        std::make_unique<MagicGiftActivity>(),
        std::make_unique<FortuneFlowerActivity>(),
        std::make_unique<WeeklyRankActivity>(),
        std::make_unique<FriendsTreasureActivity>(),
        std::make_unique<HalloweenOfferActivity>(),
        std::make_unique<ThanksGivingOfferActivity>(),
        std::make_unique<ChristmasOfferActivity>(),
        std::make_unique<DoubleCoinsOfferActivity>(),
        std::make_unique<SuperDiscountOfferActivity>(),
        std::make_unique<EasterOfferActivity>(),
        std::make_unique<PatrickOfferActivity>(),
        std::make_unique<ValentineOfferActivity>(),
    };
    // Compares the counts only: two swapped entries would still compile.
    static_assert(std::size(Activities) == static_cast<std::size_t>(ActivityType::Length));
    int index = static_cast<int>(type);
    // A negative value, Length or anything above it yields null.
    return index >= 0 && type < ActivityType::Length ? Activities[index].get() : nullptr;
}

}  // namespace Data::Activity
