/*
 * Shows the player's rank and progress in the race and decides what a tap on the icon leads to.
 * Show() and the progress messages draw the bar, from lastProgress_, while the rank is read afresh
 * in ShowRank(). UpdateTimer() moves the robots once a minute and refreshes the rank after them. A
 * tap takes a prize, starts another turn, closes the event or opens the race, whichever fits
 * first.
 */
#include "ui/home/icon/RaceIcon.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDefine.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "ui/framework/UIManager.h"

using Data::UnicornRace::RaceState;
using Data::UnicornRace::RaceType;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::UnicornRaceHandler;
using Message::MessageCmd;
using Message::Messager;
using namespace Platform::Analyze;

namespace UI::GameLevel {
namespace {

UnicornRaceDataManager& Race() { return *UnicornRaceDataManager::Instance(); }

float Goal() { return static_cast<float>(Race().GetFinishLevel()); }

// Between two turns, and after a no, the player is in no race: he has no place there and no way behind him.
bool IsRacing() { return Race().State() != RaceState::WaitOpen; }
int Way() { return IsRacing() ? Race().Process() : 0; }

void OpenRace() { UnicornRaceHandler::OpenMainWindow(DlgShow::TimingEnum::TimingClick); }

}  // namespace

void GameLevelUnicornIcon::OnInit() { lastProgress_ = Event() ? Way() : 0; }

void GameLevelUnicornIcon::Show() {
    EventIcon::Show();
    redDot_->SetActive(IsState(ActivityState::WaitGuideEnd));
    bool isChristmas = Race().GetRaceType() == RaceType::Christmas;
    reindeer_->SetActive(isChristmas);
    unicorn_->SetActive(!isChristmas);
    ShowRank();
    if (Race().RaceFlagNum == 0) lastProgress_ = Way();
    Draw(static_cast<float>(lastProgress_), Goal());
    UnicornRaceHandler::SetFlagCanFly();
}

// The others run on while the map stays open.
void GameLevelUnicornIcon::UpdateTimer() {
    EventIcon::UpdateTimer();
    std::int64_t minute = Engine::Clock::Now().SecondsSince1970() / 60;
    // The exchange notes the minute in every frame, so the work below runs at most once a minute:
    // second 119 is in minute 1, second 120 in minute 2. The minute is noted outside a race too,
    // so a race joined within it waits for the next one.
    if (std::exchange(rankMinute_, minute) == minute || !IsRacing()) return;
    UnicornRaceHandler::UpdateRobot();
    ShowRank();
}

void GameLevelUnicornIcon::ShowRank() {
    int rank = Race().GetSelfRank();
    // The badge needs a rank of at least 1, a race under way and an event that is not waiting for
    // its end.
    rank_->SetActive(rank > 0 && IsRacing() && Event() && !IsState(ActivityState::WaitGuideEnd));
    rankText_->SetText("#" + std::to_string(rank));
}

void GameLevelUnicornIcon::AddEvent() {
    EventIcon::AddEvent();
    events_.Hear(MessageCmd::PlayProgressAnim, [this](int count) {
        lastProgress_ = Race().Process();
        Fill(static_cast<float>(lastProgress_ - count), static_cast<float>(lastProgress_), Goal());
    });
    events_.Hear(MessageCmd::ActivityWaitEnd, [this](ActivityType type) {
        // The message carries the type of the event concerned, and other events must not touch
        // this icon.
        if (type != ActivityType::Race) return;
        redDot_->SetActive(true);
        rank_->SetActive(false);
    });
    // After a reset the bar is set without animation, since the way may have become shorter.
    events_.Hear(MessageCmd::ResetUnicornProgress, [this] {
        lastProgress_ = Way();
        Draw(static_cast<float>(lastProgress_), Goal());
        ShowRank();
    });
}

// --- What a tap does depends on how the race stands.

void GameLevelUnicornIcon::OnClickBtn() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameUnicornIcon, BtnClick::SourceEnum::SourceMainScr,
                             BtnClick::TimingEnum::TimingVoid);
    // The robots move before the rank is read, so the choice below rests on the current order.
    UnicornRaceHandler::UpdateRobot();
    Race().NeedOpenStartDialog() = false;
    constexpr int Prizes = 3;
    int rank = Race().GetSelfRank(), race = Race().RaceId();
    // The prize comes before the check of the clock, so a finished race with rank 2 still pays out
    // when the time is over.
    if (Race().IsFinish() && rank >= 1 && rank <= Prizes)
        return (void)UnicornRaceHandler::TakePrize(DlgShow::TimingEnum::TimingClick);
    // Finished without a prize while time remains, say with rank 5: this turn is closed with its
    // own id and rank, and the next one is offered.
    if (Race().IsFinish() && !IsTimeOver()) {
        UnicornRaceHandler::FinishTurn(race, rank, true);
        return OpenEnterPage(true);
    }
    // Reached by a finished race just when its time is over; an event waiting for its end is
    // closed here even if the race was not finished.
    if (Race().IsFinish() || IsState(ActivityState::WaitGuideEnd)) return UnicornRaceHandler::CloseActivity();
    if (Race().State() == RaceState::WaitOpen) return OpenEnterPage(false);
    OpenRace();
}

void GameLevelUnicornIcon::OpenEnterPage(bool isNextTurn) {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameUnicornStartDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
    auto showIcon = [] { Messager::Dispatch(MessageCmd::ShowUnicornIconOnActivityStart); };
    auto start = [isNextTurn, showIcon] {
        if (UnicornRaceHandler::CloseActivityData()) return;  // it ended behind the dialog, whose clock says so
        UnicornRaceHandler::CheckActivityOpen();
        if (isNextTurn) showIcon();
        OpenRace();
    };
    // The page receives both callbacks. Within start, showIcon runs for a further turn only, after
    // the activity check and before the race opens.
    UIManager::Instance()->OpenPage(UIType::UnicornRaceEnter, {Data::Activity::EnterType::Start, start, showIcon});
}

}  // namespace UI::GameLevel
