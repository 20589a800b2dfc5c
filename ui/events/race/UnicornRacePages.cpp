/*
 * Drives the three pages of the race: the race itself, its rules and the dialog that starts or
 * ends it. All take their pictures and text keys from CurrentLook, which follows the type of the
 * race. The race page brings the robots up to date, sets the texts and then hands each lane its
 * racer. Its buttons are held back by three flags: canOperate_ from outside, infoClicked_ while
 * the rules are open, and closeClicked_ once the page is on its way out.
 */
#include "ui/events/race/UnicornRacePages.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityDefine.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "platform/ad/AdMgr.h"
#include "progress/handler/PlayHandler.h"
#include "ui/bindings/UnicornRaceEnterUI.h"
#include "ui/bindings/UnicornRaceMainUI.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/level/Notch.h"

namespace UI::UnicornRace {

using namespace Platform::Analyze;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::EnterType;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::UnicornRaceHandler;
using Message::MessageCmd;
using Resource::ResManager;

namespace {

// What differs between the two races.
struct Look {
    const char *picture, *enter, *info1, *info3;
    const char *title, *start, *over, *rules;  // text keys
};
constexpr Look Unicorns{"UnicornPicture", "UnicornEnter", "UnicornInfo1", "UnicornInfo3", "484", "485", "490", "494"};
constexpr Look Reindeer{"ReindeerPicture", "ReindeerEnter", "ReindeerInfo1", "ReindeerInfo3", "575", "576", "577", "578"};

UnicornRaceDataManager& Race() { return *UnicornRaceDataManager::Instance(); }

const Look& CurrentLook() { return Race().GetRaceType() == Data::UnicornRace::RaceType::Christmas ? Reindeer : Unicorns; }

// May be null, which the pages treat like an event that is over.
const Data::Activity::OneActivityData* Event() { return ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::Race); }

// Flags to the finish of the turn that a start dialog announces.
int AnnouncedTarget() {
    // While a turn waits to open, the race data still belongs to another turn, so the target comes
    // from the next one's table entry. In other states, or without an entry, it is the current
    // finish.
    const auto* next = Race().State() == RaceState::WaitOpen ? Config::ConfUnicornRace::Get(Race().NextRaceId()) : nullptr;
    return next ? next->Level : Race().GetFinishLevel();
}

void Report(BtnClick::BtnNameEnum button, BtnClick::SourceEnum source = BtnClick::SourceEnum::SourceUnicornDlg) {
    AnalyzeMgr::SendBtnClick(button, source, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace

// --- the race

void UnicornRaceMainPage::Init() {
    ui_ = Get<UnicornRaceMainUI>();
    ui_->GoRaceTextText->Lang("835");
    Level::StandBelowNotch(*ui_->TopUITrans);
    lasting_.Hear(MessageCmd::UnicornMainOperate, [this](bool canOperate) { canOperate_ = canOperate; });
}

void UnicornRaceMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    infoClicked_ = closeClicked_ = false;
    canOperate_ = true;  // a tutorial that was broken off does not say so
    closeCall_ = args.Get<Action>(0);
    if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->SetBannerAllowed(true);
    // Must come before ShowLanes, which reads the progress to decide where each racer stands and
    // who dashes.
    UnicornRaceHandler::UpdateRobotProgress();
    ShowTexts();
    ShowLanes(args.Get<UnicornRaceItem::RewardRef>(1));
    // Both have to be open, the event and the player's turn in it; either may end without the
    // other.
    bool isRunning = Event() && Event()->State == ActivityState::Opening && Race().State() == RaceState::Opening;
    ui_->GoRaceBtnGo->SetActive(isRunning);
}

void UnicornRaceMainPage::ShowTexts() {
    const Look& look = CurrentLook();
    ResManager::LoadUnicornRaceSprite(ui_->UnicornPictureImg, look.picture);
    ui_->UnicornRaceText->Lang(look.title);
    bool isOver = !Event() || Event()->State == ActivityState::WaitGuideEnd;
    if (!isOver) ui_->DesText->Lang("486", Race().GetFinishLevel());
    else ui_->DesText->Lang(look.over);
    ui_->TImeTextCountdown->Show(ActivityType::Race);
}

// The player, first in the list, has the middle lane; the others, 0 to 3, fill the lanes around it
// from the top of the item numbers down.
UnicornRaceMainPage::LaneList UnicornRaceMainPage::Lanes() const {
    return {{{UnicornRaceDataManager::Player, ui_->Item3UnicornItem},
             {0, ui_->Item1UnicornItem},
             {1, ui_->Item2UnicornItem},
             {2, ui_->Item4UnicornItem},
             {3, ui_->Item5UnicornItem}}};
}

// Who has arrived since the page was seen last dashes over the finish, one second after the one
// before, up to the player's own place.
void UnicornRaceMainPage::ShowLanes(const UnicornRaceItem::RewardRef& reward) {
    constexpr int Player = UnicornRaceDataManager::Player;
    const LaneList lanes = Lanes();
    // If nobody is new at the finish, best stays one behind the number of lanes, and lastToDash
    // ends up below it, so no place can fall between them.
    int arrived = 0, best = UnicornRaceDataManager::Lanes + 1;
    for (auto [index, lane] : lanes) {
        // Leaves those who have arrived but not dashed yet; best becomes the foremost place among
        // them.
        if (Race().GetProgressByIndex(index) < Race().GetFinishLevel() || Race().GetFinishDashByIndex(index)) continue;
        ++arrived;
        best = std::min(best, Race().GetRankByIndex(index));
    }
    // Say places 2 and 3 are new and there are three prizes. With the player third, best is 2 and
    // the last is 3, so the delays are 0 and 1 second. With the player second, the last is 2, and
    // the racer in third place just stands at the finish.
    int lastToDash = std::min({best + arrived - 1, Race().PrizePlaces, Race().GetSelfRank()});
    for (auto [index, lane] : lanes) {
        int place = Race().GetRankByIndex(index);
        bool canDash = best <= place && place <= lastToDash && (index != Player || reward);  // a medal comes once
        if (canDash && index == Player) closeClicked_ = true;  // after the player's dash the page closes by itself
        // Every lane gets the reward and the call, but only the player's dash uses them. The
        // buttons are locked in that case, so Leave does not make the same call as well.
        lane->SetShow({.Index = index,
                       .Progress = Race().GetProgressByIndex(index),
                       .Place = place,
                       .DashDelay = canDash ? static_cast<float>(place - best) : -1},
                      reward, closeCall_);
    }
}

void UnicornRaceMainPage::Clear() {
    GamePage::Clear();
    // Without this a dash still waiting would go on, with its sound and effects, after the page
    // has closed.
    for (auto [index, lane] : Lanes()) lane->Stop();
}

// Closing is possible while the rules are marked as open, but the info and race buttons are not.
void UnicornRaceMainPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] {
        if (canOperate_ && !closeClicked_) Leave(BtnClick::BtnNameEnum::BtnNameUnicornClose);
    });
    events_.Click(ui_->InfoIconBtn, [this] {
        if (canOperate_ && !closeClicked_ && !infoClicked_) OnClickInfoBtn();
    });
    events_.Click(ui_->GoRaceFgBtn, [this] {
        if (canOperate_ && !closeClicked_ && !infoClicked_) GoRace();
    });
    // Despite the name of the message, true blocks the info and race buttons and false frees them.
    events_.Hear(MessageCmd::SetInfoCanClick, [this](bool isOpen) { infoClicked_ = isOpen; });
    events_.Hear(MessageCmd::ActivityWaitEnd, [this](ActivityType type) {
        if (type != ActivityType::Race) return;
        // The event ended while the page was open: the texts change to the closing words, and no
        // new level can be started from here.
        ShowTexts();
        ui_->GoRaceBtnGo->SetActive(false);
    });
}

void UnicornRaceMainPage::Leave(BtnClick::BtnNameEnum button, const Action& then) {
    // Set first, so that a second tap while the page closes does nothing.
    closeClicked_ = true;
    Report(button);
    UnicornRaceHandler::CloseMainWindow();
    // The exchange lets the call run once. It comes after the window is closed and before the next
    // step, so GoRace offers its level last.
    if (Action call = std::exchange(closeCall_, {})) call();
    if (then) then();
}

void UnicornRaceMainPage::OnClickInfoBtn() {
    // Blocks a second opening until SetInfoCanClick brings false or the page is prepared again.
    infoClicked_ = true;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameUnicornInfoDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
    Report(BtnClick::BtnNameEnum::BtnNameUnicornInfo);
    UIManager::Instance()->OpenPage(UIType::UnicornRaceInfo);
}

void UnicornRaceMainPage::GoRace() {
    Leave(BtnClick::BtnNameEnum::BtnNameGoRaceBtn, [] { Handler::PlayHandler::OfferNextLevel("UnicornRaceDig"); });
}

// --- the rules

void UnicornRaceInfoPage::Prepare(const PageArgs& args) {
    RulesPage::Prepare(args);
    const Look& look = CurrentLook();
    ui_->InfoTextText->Lang(look.rules);
    // Only the first and third pictures differ between the races, so no other picture is set.
    ResManager::LoadUnicornRaceSprite(ui_->Picture1Img, look.info1);
    ResManager::LoadUnicornRaceSprite(ui_->Picture3Img, look.info3);
}

// --- the start

void UnicornRaceEnterPage::Init() { ui_ = Get<UnicornRaceEnterUI>(); }

// The arguments are the kind of dialog, the action of the main button and that of the close
// button, in this order.
void UnicornRaceEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    IsRemove = true;
    ok_ = args.Get<Action>(1);
    close_ = args.Get<Action>(2);
    const Look& look = CurrentLook();
    ResManager::LoadUnicornRaceSprite(ui_->ActivityFgImg, look.enter);
    ui_->TitleText->Lang(look.title);

    auto type = args.Get<EnterType>(0);
    bool isOver = !Event() || Event()->State != ActivityState::Opening;
    // The kind decides the rest. Start names the target; CloseGroup ends a turn and keeps its
    // button only while the event is still open; CloseActivity ends the event, with a button text
    // of its own and no time bar.
    ui_->PlayGo->SetActive(type != EnterType::CloseGroup || !isOver);
    ui_->PlayTextText->Lang(type == EnterType::CloseActivity ? "47" : "203");
    ui_->TimeBarGo->SetActive(type != EnterType::CloseActivity);
    ui_->TImeTextCountdown->Show(ActivityType::Race);
    if (type == EnterType::Start) ui_->DailyTextText->Lang(look.start, AnnouncedTarget());
    else ui_->DailyTextText->Lang(type == EnterType::CloseGroup ? "489" : look.over);
}

void UnicornRaceEnterPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { Leave(BtnClick::BtnNameEnum::BtnNameUnicornClose, close_); });
    events_.Click(ui_->PlayBtn, [this] {
        using enum BtnClick::BtnNameEnum;
        Leave(ok_ ? BtnNameUnicornStart : BtnNameUnicornClose, ok_);  // without anything to start it says OK
    });
}

void UnicornRaceEnterPage::Leave(BtnClick::BtnNameEnum button, const Action& then) {
    Report(button, BtnClick::SourceEnum::SourceUnicornStartDlg);
    UIManager::Instance()->ClosePage(UIType);
    // Sent after the page is closed but before the action, so whatever the action opens comes
    // after the reset.
    Message::Messager::Dispatch(MessageCmd::ResetUnicornProgress);
    if (then) then();
}

}  // namespace UI::UnicornRace
