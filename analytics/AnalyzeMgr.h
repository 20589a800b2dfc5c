#pragma once

#include "play/model/PlayTypes.h"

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

// How a game ended.
struct GameEnd {
    enum class TypeEnum { TypeFail, TypeQuit, TypeWin };
};

// Which dialog was opened, from where and how.
struct DlgShow {
    enum class DlgNameEnum { DlgNameGetbulletDlg };
    enum class SourceEnum { SourceGameScr };
    enum class TimingEnum { TimingAuto, TimingClick };
};

// Where the game reports what happens. Reports are dropped while no client takes them.
class AnalyzeMgr {
public:
    static void SendNewItemChangeEvent(NewItemChange::TypeEnum, NewItemChange::TimingEnum, int /*itemId*/, int /*count*/,
                                       int /*minutes*/, NewItemChange::SourceEnum, NewItemChange::EventTypeEnum) {}
    static void SendGameEnd(GameEnd::TypeEnum, bool /*isWin*/, int /*coins*/, Data::Play::Game::GameType) {}
    static void SendDlgShow(DlgShow::DlgNameEnum, DlgShow::SourceEnum, DlgShow::TimingEnum) {}
};

}  // namespace Platform::Analyze
