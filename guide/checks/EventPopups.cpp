/*
 * Holds the pop-ups of live events: the question with which an event starts, and later news such
 * as a race prize, full fuel or enough jigsaw pieces. The GuideManager functions at the end add
 * checks for the return to the map or the start of the game; Check tests the event again at that
 * moment, and Open shows the page. For a start dialog both buttons end in Answer, which records
 * the reply, drops the event's remaining start checks and either follows the event or lets the
 * next pop-up come. The race builds on that and asks again before each turn.
 */
#include "core/config/ItemIds.h"
#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityDefine.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/EventTimes.h"
#include "events/activity/LiveEvent.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "guide/checks/PopupCheck.h"
#include "progress/currency/CurrencyDataManager.h"

// The pop-ups of live events: the dialog with which each starts, and what it has to say later.
namespace Logic::Guide {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::EnterType;
using Data::Activity::FindLiveEvent;
using Data::Activity::LiveEvent;
using Data::Activity::OneActivityData;
using Data::DreamMiner::DreamMinerDataManager;
using Data::FriendsTreasure::FriendsTreasureDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::DreamMinerHandler;
using Handler::FriendsTreasureHandler;
using Handler::JigsawPuzzleHandler;
using Handler::UnicornRaceHandler;
using Message::MessageCmd;
using Message::Messager;

namespace GuideCheck {
namespace {

constexpr auto Auto = DlgShow::TimingEnum::TimingAuto;

// Null if there is no such event. One whose time is over may still be returned, so callers who
// care about the end use RunningEvent.
OneActivityData* EventOf(ActivityType type) { return ActivityDataManager::Instance()->GetSimpleActivity(type); }

// None once its end has come, though it is put away only some moments later.
const OneActivityData* RunningEvent(ActivityType type) {
    const OneActivityData* event = EventOf(type);
    // The end itself no longer counts: with an end at 1000, the event runs at 999 and is gone at
    // 1000.
    return event && Activity::Now() < event->EndTime ? event : nullptr;
}

// The player takes part, or can.
bool IsOpening(ActivityType type) {
    const OneActivityData* event = RunningEvent(type);
    return event && event->State == ActivityState::Opening;
}

// The dialog with which an event starts. Whoever answers it takes part, or sees its icon from now on.
class GuideEventStartCheck : public PopupCheck {
public:
    GuideEventStartCheck(GuideCheckType type, const LiveEvent& event)
        : GuideEventStartCheck(type, event, event.Rank, GuideId::StartOf(event.Type)) {}

    bool Check() override {
        const OneActivityData* event = RunningEvent(event_.Type);
        // Opening is accepted besides WaitGuideStart, because an event may have been started
        // before while its dialog was never answered. IsAnswered below keeps it from coming back
        // after a reply.
        bool isRunning = event && (event->State == ActivityState::WaitGuideStart || event->State == ActivityState::Opening);
        return isRunning && IsHomeIdle() && !event_.IsAnswered() && event_.HasContent();
    }

protected:
    // For a check that uses the event's dialog under a rank and an id of its own, as the one for a
    // new turn does.
    GuideEventStartCheck(GuideCheckType type, const LiveEvent& event, GuideRank rank, int id)
        : PopupCheck(type, rank, event.Forbids, id), event_(event) {}

    bool Open() override {
        // Relies on Check having found the event just before; there is no test for null here.
        OneActivityData& event = *EventOf(event_.Type);
        // Only an event that still waits is moved on. One that is opening already keeps its state
        // when the dialog comes a second time.
        if (event.State == ActivityState::WaitGuideStart) Activity::ActivityManager::Instance()->NextState(event);
        return OpenDialog();
    }
    bool OpenDialog() {
        if (IsOpen(event_.StartPage)) return false;  // the player was faster, with a tap on the event's icon
        if (event_.StartReport) Report(*event_.StartReport);
        // Both answers lead to the same method, so whatever must happen after every reply has its
        // place there.
        return OpenPage(event_.StartPage, event_.StartArgs(While([this] { Answer(true); }), While([this] { Answer(false); })));
    }

private:
    void Answer(bool wantsToJoin) {
        // Takes out the start checks for both moments, so a reply on the map also settles the
        // question for the next start.
        GuideManager::Instance()->ClearCheckByActivityType(event_.Type);  // nobody is asked twice
        event_.Answer();
        // Join is called only after a yes. If it fails, the sequence goes on just as after a
        // refusal.
        if (wantsToJoin && event_.Join()) Follow();
        else GoOn();
        // Sent after either answer, for events that have an icon, since a player who refuses can
        // still come in through it.
        if (event_.ShowIcon) Messager::Dispatch(*event_.ShowIcon);
    }
    // The player goes where the dialog leads.
    virtual void Follow() {
        // The sequence stops first, so that no other pop-up comes up over the page that opens
        // next. An event without a page of its own leaves Open empty.
        Stop();
        if (event_.Open) event_.Open(Auto);
    }

    // Refers to the entry that FindLiveEvent gave, which has to outlive the check.
    const LiveEvent& event_;
};

// --- the race

// The race goes on in turns: the player is asked before each, and sees the race at once.
class GuideRaceActivityCheck : public GuideEventStartCheck {
public:
    using GuideEventStartCheck::GuideEventStartCheck;

private:
    // Unlike the base, this does not stop the sequence: the next pop-up comes after the race's
    // page has closed, or at once if the page cannot be opened.
    void Follow() override {
        constexpr float UntilMap = 0.5f;  // seconds, from the end of the race's page; then the next pop-up finds the map
        FreeMap();
        if (!UnicornRaceHandler::OpenMainWindow(Auto, OnClose(UntilMap))) GoOn();
    }
};

// Asks before a new turn of a race that is already running. It shows the same dialog as the start
// of the event, but its own id lets ClearRaceActivityTurnStartCheck take it out without touching
// the start checks.
class GuideRaceActivityTurnStartCheck : public GuideRaceActivityCheck {
public:
    // The result of FindLiveEvent is used without a test, so the race must be among the live
    // events.
    explicit GuideRaceActivityTurnStartCheck(bool isCrossDay)
        : GuideRaceActivityCheck(GuideCheckType::BackToMain, *FindLiveEvent(ActivityType::Race), GuideRank::GuideRaceTurnStart,
                                 GuideId::RaceTurnStart),
          isCrossDay_(isCrossDay) {}

    // Leaves out IsAnswered, which the base asks: the event was answered long ago, and the
    // question returns with each turn. After a change of day the flag decides; otherwise the turn
    // is due as soon as the race is not in the state Opening.
    bool Check() override {
        auto& race = *UnicornRaceDataManager::Instance();
        // The player may have begun the next turn by himself, with a tap on the icon.
        bool isDue = isCrossDay_ ? race.NeedOpenStartDialog() : race.State() != RaceState::Opening;
        return IsOpening(ActivityType::Race) && isDue && IsHomeIdle() && UnicornRaceHandler::CheckAllResIsExist();
    }

private:
    bool Open() override {
        auto& race = *UnicornRaceDataManager::Instance();
        // The old turn is closed while its id and rank can still be read; only then is the race
        // set to wait for the new one. The base's Open is not needed, because Check has made sure
        // that the event itself is opening.
        UnicornRaceHandler::FinishTurn(race.RaceId(), race.GetSelfRank(), false);  // a prize that nobody took
        // Cleared before the dialog opens, so a check for another day is not due a second time,
        // even if the dialog fails.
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
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideRaceFinishCheck, Reason::UnicornRaceReward,
                     GuideId::RaceFinish) {}

    bool Check() override {
        const OneActivityData* event = EventOf(ActivityType::Race);
        // Uses EventOf and not RunningEvent: a prize can still be handed over after the end time,
        // as long as the event has not reached the state End.
        return event && event->State != ActivityState::End && UnicornRaceDataManager::Instance()->IsFinish() && IsHomeIdle() &&
               UnicornRaceHandler::CheckAllResIsExist();
    }
    // Gives back the control over the race's page that Open takes away with the same message and
    // false. OnException comes here too, so it is given back even when the sequence breaks off.
    void GuideDone() override {
        PopupCheck::GuideDone();
        Messager::Dispatch(MessageCmd::UnicornMainOperate, true);
    }
    void OnException() override { GuideDone(); }

private:
    bool Open() override {
        auto& race = *UnicornRaceDataManager::Instance();
        int rank = race.GetSelfRank();
        // Only places with a prize get this far: with three of them, ranks 1 to 3 pass, while 0
        // and 4 fail before TakePrize is called.
        if (rank < 1 || rank > race.PrizePlaces || !UnicornRaceHandler::TakePrize(Auto, OnClose())) return false;
        // Reached only when the prize page is up. After a failure the player keeps control, and
        // the flag for the new turn stays as it was.
        Messager::Dispatch(MessageCmd::UnicornMainOperate, false);
        race.NeedOpenStartDialog() = false;
        return true;
    }
};

// --- later news of other events

class GuideDreamMinerFuelMaxCheck : public PopupCheck {
public:
    GuideDreamMinerFuelMaxCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideDreamMinerCheck, Reason::DreamMiner, GuideId::MinerFuelMax) {}
    bool Check() override {
        const auto& miner = *DreamMinerDataManager::Instance();
        // Asks whether the fuel has reached its maximum, not whether it equals it, so an overfull
        // tank counts too.
        return IsOpening(ActivityType::DreamMiner) && miner.Fuel() >= miner.FuelMax() && IsHomeIdle() &&
               DreamMinerHandler::CheckAllResIsExist();
    }

private:
    bool Open() override {
        Report(DlgShow::DlgNameEnum::DlgNameMinerNoticeDlg);
        // Ends the sequence before the miner's page opens, and leaves NeedPopToday set; the other
        // answer clears it and lets the next pop-up come.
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
    // Five pieces or more are always worth the trip. Fewer are so only if they complete the
    // picture: with 2 in hand, the collected ones must be exactly 2 short of PieceCount.
    bool isWorthIt = pieces > ManyPieces || jigsaw.CollectedPieces() + pieces == JigsawPuzzleDataMgr::PieceCount;
    // The event has to exist, and a jigsaw whose reward was taken needs no more pieces.
    return EventOf(ActivityType::JigsawPuzzle) && !JigsawPuzzleDataMgr::Instance()->IsGetReward() && isWorthIt;
}

// Takes the player to the jigsaw, where the pieces fall into place.
class GuideJigsawCollectCheck : public PopupCheck {
public:
    GuideJigsawCollectCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideJigsawCollectCheck, Reason::JigsawPuzzle,
                     GuideId::JigsawCollect) {}
    bool Check() override { return HasPiecesForJigsaw() && JigsawPuzzleHandler::CheckAllResIsExist() && IsHomeIdle(); }

private:
    bool Open() override {
        constexpr float Pause = 0.5f;
        // Nothing is on the screen yet when Open returns true: the page follows half a second
        // later, through While.
        Delay::DelayViewManager::Instance()->Delay(Pause, While([this] {
                                                       Stop();
                                                       // The navigation bar is closed only once the jigsaw
                                                       // is open; the other way round, a failure would
                                                       // leave the player with neither.
                                                       if (OpenPage(UIType::JigsawMain, {}))
                                                           UI::UIManager::Instance()->ClosePage(UIType::GameNavigationBar);
                                                   }));
        return true;
    }
};

// One pop-up for several occasions: the start of the event, the first visit of the day, and a
// number of wins in a day. The occasion is worked out anew each time and not kept, as it can
// change while the check waits.
class GuideFriendsTreasureCheck : public PopupCheck {
public:
    explicit GuideFriendsTreasureCheck(GuideCheckType type)
        : PopupCheck(type, GuideRank::GuideFriendsTreasureCheck, Reason::None, GuideId::FriendsTreasure) {
        AddBackToMain = true;
    }
    bool Check() override { return IsHomeIdle() && WhyNow() != Why::Not; }

private:
    enum class Why { Not, Start, FirstOfDay, ManyWins };

    static Why WhyNow() {
        const OneActivityData* event = RunningEvent(ActivityType::FriendsTreasure);
        // The order decides when several reasons hold: a start comes before all else, and the
        // first visit of the day before the wins. Past its end time the event gives no reason at
        // all.
        if (event && event->State == ActivityState::WaitGuideStart) return Why::Start;
        if (!event || event->State != ActivityState::Opening) return Why::Not;
        if (FriendsTreasureHandler::CanGuideForNotReachBuy()) return Why::FirstOfDay;
        return FriendsTreasureHandler::CanGuideForDayWinCount() ? Why::ManyWins : Why::Not;
    }

    bool Open() override {
        auto& treasure = *FriendsTreasureDataManager::Instance();
        // Has to be read before NextState, which moves the event out of the state that tells a
        // start from the rest.
        Why why = WhyNow();
        // The statement after this marks the occasion as used: the first visit sets the mark for
        // the start of the game, a start or many wins that for the return home. It is set before
        // the page is tried, so a page that fails does not come again for the same reason.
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

// With the next return to the map, or with the next start of the game.
void GuideManager::CheckEventStart(ActivityType type) {
    // Used without a test for null, so it may be called only for types that are in the list of
    // live events.
    const LiveEvent& event = *FindLiveEvent(type);
    for (GuideCheckType moment : {GuideCheckType::BackToMain, GuideCheckType::EnterGame}) {
        // The race needs its own class, because a yes shows the race and then lets the sequence go
        // on instead of stopping it.
        if (type == ActivityType::Race) AddCheck(moment, std::make_shared<GuideRaceActivityCheck>(moment, event));
        else AddCheck(moment, std::make_shared<GuideEventStartCheck>(moment, event));
    }
}

void GuideManager::CheckRaceActivityFinish() {
    auto& race = *UnicornRaceDataManager::Instance();
    // A turn without a prize adds nothing here. With three prize places, a rank of 4 ends the
    // function, and so does 0.
    if (!race.IsFinish() || race.GetSelfRank() < 1 || race.GetSelfRank() > race.PrizePlaces) return;
    ClearRaceActivityTurnStartCheck();  // that of a new day waits for a prize that was not taken
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRaceActivityFinishCheck>());
    // Added together with the prize. False means that the turn ended today, so its Check goes by
    // the state of the race and not by the flag.
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRaceActivityTurnStartCheck>(false));
}

void GuideManager::CheckRaceEnterNextDayShow() {
    // Needs a finished turn but does not look at the rank, as the new turn is offered to losers
    // too. Whether the dialog is wanted is asked by Check, through the flag.
    if (!EventOf(ActivityType::Race) || !UnicornRaceDataManager::Instance()->IsFinish()) return;
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideRaceActivityTurnStartCheck>(true));
}

// Removes the check for a new turn whether it was added for the same day or for another, as both
// carry the same id.
void GuideManager::ClearRaceActivityTurnStartCheck() { RemoveCheck(GuideCheckType::BackToMain, GuideId::RaceTurnStart); }

void GuideManager::CheckDreamMinerFuelMax() {
    // Added without a look at the fuel: what counts is how much there is when the player returns
    // to the map.
    AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideDreamMinerFuelMaxCheck>());
}

void GuideManager::CheckJigsawCollectCheck() {
    // The same question is asked again in Check, since pieces may be spent or the reward taken in
    // the meantime.
    if (HasPiecesForJigsaw()) AddCheck(GuideCheckType::BackToMain, std::make_shared<GuideJigsawCollectCheck>());
}

void GuideManager::CheckFriendsTreasure(OneActivityData& event) {
    using enum GuideCheckType;
    // A page that is open counts as today's visit. The mark is set before the questions below are
    // asked, so they can take it into account.
    if (IsOpen(UIType::FriendsTreasure)) FriendsTreasureDataManager::Instance()->HasGuideTodayEnterGame() = true;
    bool isOpening = event.State == ActivityState::Opening;
    bool isForStart = isOpening && FriendsTreasureHandler::CanGuideForNotReachBuy();
    bool isForReturn = isOpening && FriendsTreasureHandler::CanGuideForDayWinCount();
    if (event.State != ActivityState::WaitGuideStart && !isForStart && !isForReturn) return;
    // The first visit of the day belongs to the start of the game, a start of the event or many
    // wins to the return to the map. If both the visit and the wins hold, the visit decides, in
    // the same order as in WhyNow.
    GuideCheckType moment = isForStart ? EnterGame : BackToMain;
    AddCheck(moment, std::make_shared<GuideFriendsTreasureCheck>(moment));
}

// Removes only the start dialogs. News such as the race's prize or its next turn has other ids and
// stays in the lists.
void GuideManager::ClearCheckByActivityType(ActivityType type) {
    for (GuideCheckType moment : {GuideCheckType::BackToMain, GuideCheckType::EnterGame})
        RemoveCheck(moment, GuideId::StartOf(type));
}

}  // namespace Logic::Guide
