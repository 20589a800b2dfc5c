#include "core/config/ItemIds.h"
#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityDefine.h"
#include "events/activity/ActivityManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "guide/checks/PopupCheck.h"
#include "play/flow/LogicManager.h"
#include "progress/currency/CurrencyDataManager.h"

// The pop-ups of live events: the dialog with which each starts, and what it has to say later.
namespace Logic::Guide {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::EnterType;
using Data::Activity::OneActivityData;
using Data::DreamMiner::DreamMinerDataManager;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Data::FriendsTreasure::FriendsTreasureDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Data::MagicGift::MagicGiftDataMgr;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::DreamMinerHandler;
using Handler::FortuneFlowerHandler;
using Handler::FriendsTreasureHandler;
using Handler::JigsawPuzzleHandler;
using Handler::MagicGiftHandler;
using Handler::UnicornRaceHandler;
using Message::MessageCmd;
using Message::Messager;

namespace GuideCheck {
namespace {

constexpr auto Auto = DlgShow::TimingEnum::TimingAuto;

OneActivityData* EventOf(ActivityType type) { return ActivityDataManager::Instance()->GetSimpleActivity(type); }

// The player was faster, with a tap on the event's icon.
bool IsOpen(UIType page) { return UI::UIManager::Instance()->CheckPageIsOpening(page); }

bool IsAlbumOpen() {
    return Data::DreamAlbum::DreamAlbumDataManager::Instance()->DreamAlbumUnlock() == Data::Unlock::UnlockState::Unlock;
}

// --- the dialog with which an event starts. Whoever answers it takes part, or sees its icon from now on.

struct StartDialog {
    ActivityType event;
    GuideRank rank;
    GuideForbidGameLevelReason reason;
    UIType page;
    bool& (*isAnswered)();
    bool (*isDownloaded)();
    std::optional<DlgShow::DlgNameEnum> report;
    UI::PageArgs (*args)(UI::Action ok, UI::Action close);
    void (*answer)(bool takesPart);
};

UI::PageArgs AsStart(UI::Action ok, UI::Action close) { return {EnterType::Start, ok, close}; }

void AnswerMiner(bool takesPart) {
    DreamMinerDataManager::Instance()->IsUnlockForDreamAlbum() = IsAlbumOpen();
    if (takesPart) DreamMinerHandler::OpenMainWindow(true, Auto);
    DreamMinerHandler::SetActIsOpening(takesPart);
    Messager::Dispatch(MessageCmd::ShowDreamMinerIconOnActivityStart);
}

void AnswerJigsaw(bool takesPart) {
    auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    jigsaw.IsUnlockForAlbum() = IsAlbumOpen();
    jigsaw.MainWinCount() = 0;
    jigsaw.IsOpening() = takesPart;
    if (takesPart) JigsawPuzzleHandler::OpenMainWindow(Auto);
    Messager::Dispatch(MessageCmd::ShowJigsawPuzzleIconOnActivityStart);
}

void AnswerFlower(bool takesPart) {
    Messager::Dispatch(MessageCmd::ShowFortuneFlowerIcon, true);
    FortuneFlowerHandler::SetActIsOpening(takesPart);
}

void AnswerGift(bool) { Messager::Dispatch(MessageCmd::ShowMagicGiftIconOnActivityStart); }

const StartDialog MinerDialog{
    .event = ActivityType::DreamMiner,
    .rank = GuideRank::GuideDreamMinerCheck,
    .reason = GuideForbidGameLevelReason::DreamMiner,
    .page = UIType::DreamMinerEnter,
    .isAnswered = []() -> bool& { return DreamMinerDataManager::Instance()->HasOperateDreamMinerEnterDlg(); },
    .isDownloaded = DreamMinerHandler::CheckAllResIsExist,
    .report = DlgShow::DlgNameEnum::DlgNameMinerStartDlg,
    .args = AsStart,
    .answer = AnswerMiner,
};
const StartDialog JigsawDialog{
    .event = ActivityType::JigsawPuzzle,
    .rank = GuideRank::GuideJigsawPuzzleCheck,
    .reason = GuideForbidGameLevelReason::JigsawPuzzle,
    .page = UIType::JigsawEnter,
    .isAnswered = []() -> bool& { return JigsawPuzzleDataMgr::Instance()->HasOperateJigsawEnterDlg(); },
    .isDownloaded = JigsawPuzzleHandler::CheckAllResIsExist,
    .report = {},
    .args = AsStart,
    .answer = AnswerJigsaw,
};
const StartDialog FlowerDialog{
    .event = ActivityType::FortuneFlower,
    .rank = GuideRank::GuideFortuneFlowerCheck,
    .reason = GuideForbidGameLevelReason::FortuneFlower,
    .page = UIType::FortuneFlowerEnter,
    .isAnswered = []() -> bool& { return FortuneFlowerDataManager::Instance()->HasOperateFlowerEnterDlg(); },
    .isDownloaded = FortuneFlowerHandler::CheckAllResIsExist,
    .report = DlgShow::DlgNameEnum::DlgNameFlowerStartDlg,
    .args = [](UI::Action ok, UI::Action close) -> UI::PageArgs {
        return {ok, close};
    },
    .answer = AnswerFlower,
};
const StartDialog GiftDialog{
    .event = ActivityType::MagicGift,
    .rank = GuideRank::GuideMagicGiftCheck,
    .reason = GuideForbidGameLevelReason::None,
    .page = UIType::MagicGiftMain,
    .isAnswered = []() -> bool& { return MagicGiftDataMgr::Instance()->HasOperateMagicEnterDlg(); },
    .isDownloaded = MagicGiftHandler::CheckAllResIsExist,
    .report = DlgShow::DlgNameEnum::DlgNameMagicDlg,
    .args = [](UI::Action ok, UI::Action close) -> UI::PageArgs {
        return {true, ok, close};
    },
    .answer = AnswerGift,
};

// Checks of one event share an id, so that each moment knows one of them, and all can be found when it is over.
constexpr int IdOf(ActivityType event) { return -100 - static_cast<int>(event); }

class GuideEventStartCheck : public PopupCheck {
public:
    GuideEventStartCheck(GuideCheckType type, const StartDialog& dialog)
        : PopupCheck(type, dialog.rank, dialog.reason, IdOf(dialog.event)), dialog_(dialog) {}

    bool Check() override {
        const OneActivityData* event = EventOf(dialog_.event);
        bool isRunning = event && (event->State == ActivityState::WaitGuideStart || event->State == ActivityState::Opening);
        return isRunning && IsHomeIdle() && !dialog_.isAnswered() && dialog_.isDownloaded();
    }

private:
    bool Open() override {
        OneActivityData& event = *EventOf(dialog_.event);
        if (event.State == ActivityState::WaitGuideStart) Activity::ActivityManager::Instance()->NextState(event);
        if (IsOpen(dialog_.page)) return false;
        if (dialog_.report) Report(*dialog_.report);
        return OpenPage(dialog_.page, dialog_.args(While([this] { Answer(true); }), While([this] { Answer(false); })));
    }

    void Answer(bool takesPart) {
        dialog_.isAnswered() = true;
        if (takesPart) Stop();
        else GoOn();
        dialog_.answer(takesPart);
    }

    const StartDialog& dialog_;
};

// --- the race

// The race goes on in turns: the player is asked before each, and sees the race at once.
class GuideRaceDialogCheck : public PopupCheck {
protected:
    using PopupCheck::PopupCheck;

    bool OpenDialog() {
        if (IsOpen(UIType::UnicornRaceEnter)) return false;
        Report(DlgShow::DlgNameEnum::DlgNameUnicornStartDlg);
        return OpenPage(UIType::UnicornRaceEnter,
                        {EnterType::Start, While([this] { Answer(true); }), While([this] { Answer(false); })});
    }

private:
    void Answer(bool takesPart) {
        constexpr float UntilMap = 0.5f;  // seconds, from the end of the race's page; then the next pop-up finds the map
        auto& race = *UnicornRaceDataManager::Instance();
        race.HasOperateRaceEnterDlg() = true;
        if (takesPart) race.TurnOpen();
        Messager::Dispatch(MessageCmd::ShowUnicornIconOnActivityStart);
        FreeMap();
        if (!takesPart || !UnicornRaceHandler::OpenMainWindow(Auto, OnClose(UntilMap))) GoOn();
    }
};

class GuideRaceActivityCheck : public GuideRaceDialogCheck {
public:
    explicit GuideRaceActivityCheck(GuideCheckType type)
        : GuideRaceDialogCheck(type, GuideRank::GuideRaceCheck, Reason::UnicornRace, IdOf(ActivityType::Race)) {}

    bool Check() override {
        const OneActivityData* event = EventOf(ActivityType::Race);
        bool isRunning = event && (event->State == ActivityState::WaitGuideStart || event->State == ActivityState::Opening);
        return isRunning && IsHomeIdle() && !UnicornRaceDataManager::Instance()->HasOperateRaceEnterDlg() &&
               UnicornRaceHandler::CheckAllResIsExist();
    }

private:
    bool Open() override {
        OneActivityData& event = *EventOf(ActivityType::Race);
        if (event.State == ActivityState::WaitGuideStart) Activity::ActivityManager::Instance()->NextState(event);
        return OpenDialog();
    }
};

constexpr int TurnStartId = -15;

class GuideRaceActivityTurnStartCheck : public GuideRaceDialogCheck {
public:
    explicit GuideRaceActivityTurnStartCheck(bool isCrossDay)
        : GuideRaceDialogCheck(GuideCheckType::BackToMain, GuideRank::GuideRaceTurnStart, Reason::UnicornRace, TurnStartId),
          isCrossDay_(isCrossDay) {}

    bool Check() override {
        auto& race = *UnicornRaceDataManager::Instance();
        bool isRunning = ActivityDataManager::Instance()->IsState(ActivityType::Race, ActivityState::Opening);
        // The player may have begun the next turn by himself, with a tap on the icon.
        bool isDue = isCrossDay_ ? race.NeedOpenStartDialog() : race.State() != RaceState::Opening;
        return isRunning && isDue && IsHomeIdle() && UnicornRaceHandler::CheckAllResIsExist();
    }

private:
    bool Open() override {
        auto& race = *UnicornRaceDataManager::Instance();
        LogicManager::OnFinishRaceActivity(race.RaceId(), race.GetSelfRank(), false);  // a prize that nobody took
        race.NeedOpenStartDialog() = false;
        race.SetState(RaceState::WaitOpen);
        return OpenDialog();
    }

    bool isCrossDay_;  // the last turn ended on another day, and its prize was not taken
};

// The player has won a prize.
class GuideRaceActivityFinishCheck : public PopupCheck {
public:
    GuideRaceActivityFinishCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideRaceFinishCheck, Reason::UnicornRaceReward, -4) {}

    bool Check() override {
        const OneActivityData* event = EventOf(ActivityType::Race);
        return event && event->State != ActivityState::End && UnicornRaceDataManager::Instance()->IsFinish() && IsHomeIdle() &&
               UnicornRaceHandler::CheckAllResIsExist();
    }
    void GuideDone() override {
        PopupCheck::GuideDone();
        Messager::Dispatch(MessageCmd::UnicornMainOperate, true);
    }
    void OnException() override { GuideDone(); }

private:
    // The page takes up how the turn stands before that is over.
    bool Open() override {
        constexpr int LastPrize = 3;
        auto& race = *UnicornRaceDataManager::Instance();
        int rank = race.GetSelfRank();
        if (rank < 1 || rank > LastPrize) return false;
        auto reward = UnicornRaceHandler::GetManyReward();
        if (!UnicornRaceHandler::OpenMainWindow(Auto, OnClose(), reward)) return false;
        Messager::Dispatch(MessageCmd::UnicornMainOperate, false);
        LogicManager::OnFinishRaceActivity(race.RaceId(), rank, true);
        const auto& cards = DreamAlbum::DreamAlbumViewManager::Instance()->ShowCardList();
        if (reward && !cards.empty()) reward->DrawCardResults = cards;
        UnicornRaceHandler::CloseActivityData();
        race.NeedOpenStartDialog() = false;
        return true;
    }
};

// --- later news of other events

class GuideDreamMinerFuelMaxCheck : public PopupCheck {
public:
    GuideDreamMinerFuelMaxCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideDreamMinerCheck, Reason::DreamMiner,
                     IdOf(ActivityType::DreamMiner)) {}
    bool Check() override { return IsHomeIdle() && DreamMinerHandler::CheckAllResIsExist(); }

private:
    bool Open() override {
        Report(DlgShow::DlgNameEnum::DlgNameMinerNoticeDlg);
        auto dig = While([this] {
            Stop();
            DreamMinerDataManager::Instance()->NeedPopToday() = true;
            DreamMinerHandler::OpenMainWindow(true, Auto);
        });
        auto later = While([this] {
            DreamMinerDataManager::Instance()->NeedPopToday() = false;
            GoOn();
        });
        return OpenPage(UIType::DreamMinerEnter, {EnterType::MinerFuelMax, dig, later, true});
    }
};

bool HasPiecesForJigsaw() {
    constexpr int ManyPieces = 4;
    const auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    int pieces = Data::Currency::CurrencyDataManager::Instance()->GetCurrency(Config::Items::JigsawPiece);
    bool isWorthIt = pieces > ManyPieces || jigsaw.CollectedPieces() + pieces == JigsawPuzzleDataMgr::PieceCount;
    return EventOf(ActivityType::JigsawPuzzle) && !JigsawPuzzleDataMgr::Instance()->IsGetReward() && isWorthIt;
}

// Takes the player to the jigsaw, where the pieces fall into place.
class GuideJigsawCollectCheck : public PopupCheck {
public:
    GuideJigsawCollectCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideJigsawCollectCheck, Reason::JigsawPuzzle, -20) {}
    bool Check() override { return HasPiecesForJigsaw() && JigsawPuzzleHandler::CheckAllResIsExist() && IsHomeIdle(); }

private:
    bool Open() override {
        constexpr float Pause = 0.5f;
        Delay::DelayViewManager::Instance()->Delay(Pause, While([this] {
                                                       Stop();
                                                       if (OpenPage(UIType::JigsawMain, {}))
                                                           UI::UIManager::Instance()->ClosePage(UIType::GameNavigationBar);
                                                   }));
        return true;
    }
};

class GuideFriendsTreasureCheck : public PopupCheck {
public:
    explicit GuideFriendsTreasureCheck(GuideCheckType type)
        : PopupCheck(type, GuideRank::GuideFriendsTreasureCheck, Reason::None, -27) {
        AddBackToMain = true;
    }
    bool Check() override { return IsHomeIdle() && WhyNow() != Why::Not; }

private:
    enum class Why { Not, Start, FirstOfDay, ManyWins };

    static Why WhyNow() {
        const OneActivityData* event = EventOf(ActivityType::FriendsTreasure);
        if (event && event->State == ActivityState::WaitGuideStart) return Why::Start;
        if (!event || event->State != ActivityState::Opening) return Why::Not;
        if (FriendsTreasureHandler::CanGuideForNotReachBuy()) return Why::FirstOfDay;
        return FriendsTreasureHandler::CanGuideForDayWinCount() ? Why::ManyWins : Why::Not;
    }

    bool Open() override {
        auto& treasure = *FriendsTreasureDataManager::Instance();
        Why why = WhyNow();
        if (why == Why::Start) Activity::ActivityManager::Instance()->NextState(*EventOf(ActivityType::FriendsTreasure));
        (why == Why::FirstOfDay ? treasure.HasGuideTodayEnterGame() : treasure.HasGuideTodayBackHome()) = true;
        Report(DlgShow::DlgNameEnum::DlgNameEndlesstreasureDlg);
        Messager::Dispatch(MessageCmd::ShowFriendsTreasureIconOnActivityStart);
        return OpenPage(UIType::FriendsTreasure, {OnClose()});
    }
};

}  // namespace
}  // namespace GuideCheck

using namespace GuideCheck;

namespace {

// With the next return to the map, or with the next start of the game.
template <class Check, class... Args>
void AddStart(GuideManager& guide, const Args&... args) {
    for (GuideCheckType moment : {GuideCheckType::BackToMain, GuideCheckType::EnterGame}) {
        guide.AddCheck(moment, std::make_shared<Check>(moment, args...));
    }
}

}  // namespace

void GuideManager::CheckRaceActivity(OneActivityData&) { AddStart<GuideRaceActivityCheck>(*this); }
void GuideManager::CheckDreamMinerActivity(OneActivityData&) { AddStart<GuideEventStartCheck>(*this, MinerDialog); }
void GuideManager::CheckMagicGiftActivity(OneActivityData&) { AddStart<GuideEventStartCheck>(*this, GiftDialog); }
void GuideManager::CheckJigsawPuzzleActivity(OneActivityData&) { AddStart<GuideEventStartCheck>(*this, JigsawDialog); }
void GuideManager::CheckFortuneFlowerActivityStart(OneActivityData&) { AddStart<GuideEventStartCheck>(*this, FlowerDialog); }

void GuideManager::CheckRaceActivityFinish() {
    constexpr int LastPrize = 3;
    auto& race = *UnicornRaceDataManager::Instance();
    if (!race.IsFinish() || race.GetSelfRank() < 1 || race.GetSelfRank() > LastPrize) return;
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRaceActivityFinishCheck>());
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRaceActivityTurnStartCheck>(false));
}

void GuideManager::CheckRaceEnterNextDayShow() {
    if (!EventOf(ActivityType::Race) || !UnicornRaceDataManager::Instance()->IsFinish()) return;
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRaceActivityTurnStartCheck>(true));
}

void GuideManager::ClearRaceActivityTurnStartCheck() { RemoveCheck(GuideCheckType::BackToMain, TurnStartId); }

void GuideManager::CheckDreamMinerFuelMax() {
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideDreamMinerFuelMaxCheck>());
}

void GuideManager::CheckJigsawCollectCheck() {
    if (HasPiecesForJigsaw()) AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideJigsawCollectCheck>());
}

void GuideManager::CheckFriendsTreasure(OneActivityData& event) {
    using enum GuideCheckType;
    bool isOpening = event.State == ActivityState::Opening;
    bool isForStart = isOpening && FriendsTreasureHandler::CanGuideForNotReachBuy();
    bool isForReturn = isOpening && FriendsTreasureHandler::CanGuideForDayWinCount();
    if (event.State != ActivityState::WaitGuideStart && !isForStart && !isForReturn) return;
    GuideCheckType moment = isForStart ? EnterGame : BackToMain;
    AddCheck(moment, std::make_shared<GuideFriendsTreasureCheck>(moment));
}

void GuideManager::ClearCheckByActivityType(ActivityType type) {
    for (GuideCheckType moment : {GuideCheckType::BackToMain, GuideCheckType::EnterGame}) RemoveCheck(moment, IdOf(type));
}

}  // namespace Logic::Guide
