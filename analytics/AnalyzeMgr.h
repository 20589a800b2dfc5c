#pragma once

#include <string_view>

#include "play/model/PlayTypes.h"

namespace Platform::Analyze {

// Why and where the player's items changed.
struct NewItemChange {
    enum class TypeEnum { TypeConsume, TypeReward };
    enum class TimingEnum {
        // clang-format off
        TimingBonusLevel, TimingBoosterBuy, TimingBoosterUse, TimingBulletBuy, TimingBulletUse, TimingCard,
        TimingDailyLevel, TimingDailyQuest, TimingDcGame, TimingDoublecoin, TimingEaster, TimingEndlesstreasure,
        TimingEntermain, TimingEvent, TimingHalloween, TimingLevelChest, TimingMovesBuy, TimingPatrick, TimingRank,
        TimingRoulette, TimingShop, TimingSpecialoffer, TimingSuperdiscount, TimingThanksgiving, TimingValentine,
        TimingWin, TimingWordLevel, TimingXmas
        // clang-format on
    };
    enum class SourceEnum { SourceAd, SourceCoin, SourceGet, SourceShop, SourceUse };
    enum class EventTypeEnum {
        // clang-format off
        EventTypeDreamMiner, EventTypeFortuneFlower, EventTypeJigsawPuzzle, EventTypeNone, EventTypeUnicornRace
        // clang-format on
    };
};

// Where a game was started from.
struct GameCreate {
    enum class SourceEnum {
        // clang-format off
        SourceBonusLevelDlg, SourceDcDlg, SourceFailRetry, SourceLevelEnter, SourceNew, SourceNone, SourceSettingRetry,
        SourceWinNext, SourceWinRetry, SourceWordDlg
        // clang-format on
    };
};

// How a game ended.
struct GameEnd {
    enum class TypeEnum { TypeFail, TypeQuit, TypeWin };
};

// What bomb, laser and bullets did in a game that ended so.
struct GamePropUse {
    enum class TypeEnum { TypeFail, TypeQuit, TypeWin };
};

// Which dialog was opened, from where and how.
struct DlgShow {
    enum class DlgNameEnum {
        // clang-format off
        DlgNameElementhintDlg, DlgNameFailDlg, DlgNameGameExitDlg, DlgNameGameSettingDlg, DlgNameGetbulletDlg,
        DlgNameMinerCollectallDlg, DlgNameOutmoveDlg, DlgNameRewardDlg, DlgNameRouletteDlg, DlgNameShopDlg, DlgNameWinDlg
        // clang-format on
    };
    enum class SourceEnum { SourceGameScr, SourceGameSettingDlg, SourceMainScr, SourceOutmoveDlg };
    enum class TimingEnum { TimingAuto, TimingClick };
};

// Which screen was opened, and from where.
struct ScrShow {
    enum class ScrNameEnum { ScrNameBrastelAd, ScrNameFennikAd, ScrNameGameScr, ScrNameMainScr, ScrNameMinigameScr };
    enum class SourceEnum {
        // clang-format off
        SourceDailybonusDlg, SourceDcDlg, SourceFailDlg, SourceFeedbackDlg, SourceLoadingScr, SourceMainStageDlg,
        SourceNewUser, SourceSettingsHomeBtn, SourceWinDlg
        // clang-format on
    };
};

// An advertisement could be shown.
struct AdShowTiming {
    enum class PlacementEnum { PlacementCommonRewardAd };
    enum class PlacementTypeEnum { PlacementTypeReward };
    enum class PositionEnum { PositionGameOutmove };
};

// Which button was tapped, and where.
struct BtnClick {
    enum class BtnNameEnum {
        // clang-format off
        BtnNameBulletBlackhole, BtnNameBulletCharger, BtnNameBulletLaser, BtnNameBulletRainbow, BtnNameGameExitClose,
        BtnNameGameExitQuit, BtnNameGetbulletBtn, BtnNameOutmoveBtn, BtnNameRetryBtn, BtnNameSettingBtn, BtnNameShopBtn
        // clang-format on
    };
    enum class SourceEnum {
        // clang-format off
        SourceDcDlg, SourceFailDlg, SourceGameExitDlg, SourceGameScr, SourceGetbulletDlg, SourceOutmoveDlg, SourceWinDlg
        // clang-format on
    };
    enum class TimingEnum {
        // clang-format off
        TimingBuy, TimingClose, TimingElementhintDlg, TimingHome, TimingMusic, TimingRetry, TimingShake, TimingSound,
        TimingVoid, TimingWatch
        // clang-format on
    };
};

// A product was chosen in the shop. The original source is where the shop was opened.
struct ItemBtnClick {
    enum class OriginalSourceEnum {
        // clang-format off
        OriginalSourceFailDlg, OriginalSourceGetbulletDlg, OriginalSourceGetskillDlg, OriginalSourceMainScr,
        OriginalSourceMainStageDlg, OriginalSourceOutmoveDlg, OriginalSourceWinDlg
        // clang-format on
    };
};

// A product was paid, or was not.
struct OrderPay {
    enum class OriginalSourceEnum {
        // clang-format off
        OriginalSourceDoublecoinDlg, OriginalSourceEasterDlg, OriginalSourceEndlesstreasure, OriginalSourceFailDlg,
        OriginalSourceGetbulletDlg, OriginalSourceGetskillDlg, OriginalSourceHalloweenDlg, OriginalSourceMainScr,
        OriginalSourceMainStageDlg, OriginalSourceOutmoveDlg, OriginalSourcePatrickDlg, OriginalSourceSpecialofferDlg,
        OriginalSourceSuperdiscountDlg, OriginalSourceThanksgivingDlg, OriginalSourceValentineDlg, OriginalSourceWinDlg,
        // clang-format on
        OriginalSourceXmasDlg
    };
    enum class PayResultEnum { PayResultFail, PayResultSuccess };
    enum class BuySourceEnum { BuySourceOffer, BuySourceShop, BuySourceStage };
};

// Whether the store has shown its rating.
struct RateState {
    enum class RateShowEnum { RateShow0, RateShow1 };
};

// Where the game reports what happens. Only the times of the start reach the phone's
// library yet; other reports are dropped.
class AnalyzeMgr {
public:
    static void Create();  // what was reported before goes out now

    static void SendNewItemChangeEvent(NewItemChange::TypeEnum, NewItemChange::TimingEnum, int /*itemId*/, int /*count*/,
                                       int /*minutes*/, NewItemChange::SourceEnum, NewItemChange::EventTypeEnum) {}
    static void SendGameCreate(GameCreate::SourceEnum) {}
    static void SendRoundEnd() {}
    static void SendGameOutMove() {}
    // How long the start took so far, in milliseconds, when this step of it was done.
    static void SendPerfMonitor(int totalTime, std::string_view step);
    static void SendReview() {}       // of the last day of play
    static void SendEventReview() {}  // of the events that run
    static void SendAdShowTimingEvent(AdShowTiming::PlacementEnum, AdShowTiming::PlacementTypeEnum, AdShowTiming::PositionEnum,
                                      std::string_view /*showId*/) {}
    static void SendGameEnd(GameEnd::TypeEnum, bool /*isWin*/, int /*coins*/, Data::Play::Game::GameType) {}
    static void SendPropUse(GamePropUse::TypeEnum) {}
    static void SendDlgShow(DlgShow::DlgNameEnum, DlgShow::SourceEnum, DlgShow::TimingEnum) {}
    static void SendBtnClick(BtnClick::BtnNameEnum, BtnClick::SourceEnum, BtnClick::TimingEnum) {}
    static void SendBtnClick(BtnClick::BtnNameEnum, BtnClick::SourceEnum, std::string_view /*timing*/) {}  // a level's number
    static void SendSrcShow(ScrShow::ScrNameEnum, ScrShow::SourceEnum) {}
    static void SendLevelLockEvent(bool /*isLock*/, int /*level*/) {}
    static void SendRateState(RateState::RateShowEnum) {}
    static void SendQuestionnaireShow(int /*answer1*/, int /*answer2*/, int /*answer3*/) {}  // counted from 1

    // --- the daily quest
    static void SendQuestGroupStart(int /*groupId*/) {}
    static void SendQuestGroupEnd(int /*groupId*/) {}
    static void SendQuestStart(int /*groupId*/, int /*index*/) {}
    static void SendQuestEnd(int /*groupId*/, int /*index*/) {}

    // --- the shop. The pay id is the same for all reports of one purchase.
    static void SendEventItemBtnClick(std::string_view /*productId*/, std::string_view /*payId*/,
                                      ItemBtnClick::OriginalSourceEnum) {}
    static void SendEventOrderPay(std::string_view /*productId*/, std::string_view /*payId*/, OrderPay::OriginalSourceEnum,
                                  OrderPay::PayResultEnum, std::string_view /*orderId*/, OrderPay::BuySourceEnum) {}

    static void SendTimeCheck(int minutes);  // played today
};

}  // namespace Platform::Analyze
