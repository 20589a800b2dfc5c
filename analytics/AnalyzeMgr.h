#pragma once

namespace Platform::Analyze {

// Why and where the player's items changed.
struct NewItemChange {
    enum class TypeEnum { TypeConsume, TypeReward };
    enum class TimingEnum {
        TimingBonusLevel, TimingBoosterBuy, TimingBoosterUse, TimingBulletBuy, TimingBulletUse, TimingCard,
        TimingDailyLevel, TimingDailyQuest, TimingDcGame, TimingDoublecoin, TimingEaster, TimingEndlesstreasure,
        TimingEntermain, TimingEvent, TimingHalloween, TimingLevelChest, TimingMovesBuy, TimingPatrick, TimingRank,
        TimingRoulette, TimingShop, TimingSpecialoffer, TimingSuperdiscount, TimingThanksgiving, TimingValentine,
        TimingWin, TimingWordLevel, TimingXmas
    };
    enum class SourceEnum { SourceAd, SourceCoin, SourceGet, SourceShop, SourceUse };
    enum class EventTypeEnum {
        EventTypeDreamMiner, EventTypeFortuneFlower, EventTypeJigsawPuzzle, EventTypeNone, EventTypeUnicornRace
    };
};

// Where the game reports what happens. Reports are dropped while no client takes them.
class AnalyzeMgr {
public:
    static void SendNewItemChangeEvent(NewItemChange::TypeEnum, NewItemChange::TimingEnum, int /*itemId*/, int /*count*/,
                                       int /*minutes*/, NewItemChange::SourceEnum, NewItemChange::EventTypeEnum) {}
};

}  // namespace Platform::Analyze
