/*
 * Shows three months of daily levels, lets the player choose a day and plays the show that follows
 * a win. ReadCalendar fills the month sheets, ShowMonth picks one and selects its latest open day,
 * and Select tells the handler which day is meant. Prepare does this at once or, after a win,
 * hands over to ShowWin, which ends in EndWin. While won_ or isPlayBtnClicked_ is set, choosing is
 * blocked and a change of day is only remembered in isDayOver_. The two stored calls are emptied
 * before they run, so neither is made twice in one opening.
 */
#include "ui/events/challenge/DailyChallengePage.h"

#include <algorithm>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/time/DateTime.h"
#include "engine/ui/UiRect.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "guide/GuideManager.h"
#include "platform/ad/AdMgr.h"
#include "play/view/PlayViewManager.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/bindings/DailyChallengeCalendarUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/challenge/MonthLoopItem.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/GameNavigationBarDefine.h"
#include "ui/home/TabLock.h"
#include "ui/level/Notch.h"

namespace UI::DailyChallenge {

using Data::DailyChallenge::BackToDc;
using Data::DailyChallenge::DailyChallengeDataDefine;
using Data::DailyChallenge::DailyChallengeDataManager;
using Data::Unlock::UnlockState;
using Engine::DateTime;
using Engine::Node;
using Engine::Seconds;
using Engine::Vec3;
using GameNavigation::BottomNavigation;
using GameNavigation::BottomNavigationFrom;
using GameNavigation::GameNavigationBarPage;
using Handler::DailyChallengeHandler;
using Message::MessageCmd;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using namespace Platform::Analyze;

namespace {

constexpr float MonthStep = 1240;  // canvas units from one month to the next
constexpr float GlideTime = 0.3f, FillTime = 0.8f;
constexpr const char* UnlockAnim = "DC_unlock";
constexpr const char* CupSprites[] = {"", "DailyMedal", "DailyCrown", "DailyTrophy"};

DailyChallengeDataManager& Calendar() { return *DailyChallengeDataManager::Instance(); }

UnlockState State() { return Data::Unlock::UnlockDataManager::Instance()->DcUnlockState(); }

void Vibrate() {
    if (auto* motor = Logic::VibrateManager::Instance()) motor->PlayVibrate(Logic::VibrateLevel::Level2);
}

}  // namespace

void DailyChallengePage::Init() {
    ui_ = Get<DailyChallengeCalendarUI>();
    ui_->ShopTextText->Lang("367");
    ui_->NodeText1Text->SetText(std::to_string(DailyChallengeDataDefine::FirstCupProgress()));
    ui_->NodeText2Text->SetText(std::to_string(DailyChallengeDataDefine::SecondCupProgress()));
    for (Engine::UiRect* top : {ui_->TopUITrans, ui_->CoreZoneTrans, ui_->DcLockTrans}) Level::StandBelowNotch(*top);

    // The sheets are made once and kept, side by side at x = 0, 1240 and 2480. Their clicks go
    // into lasting_, because RemoveEvent empties events_ and nothing but Init wires these buttons.
    for (int i = 0; i < MonthCount; ++i) {
        auto* sheet = Resource::ResManager::Load<Node>("Prefab/UI/DailyChallenge/MonthLoopItem", ui_->ContentGo);
        sheet->Rect()->SetAnchoredPosition({static_cast<float>(i) * MonthStep, 0});
        auto* month = sheet->Get<MonthLoopItem>();
        months_[static_cast<std::size_t>(i)] = month;
        month->LeftBtn->GetNode().SetActive(i > 0);
        month->RightBtn->GetNode().SetActive(i < MonthCount - 1);
        for (auto [button, step] : {std::pair(month->LeftBtn, -1), std::pair(month->RightBtn, 1)}) {
            lasting_.Click(button.Get(), [this, step] {
                if (CanChoose()) ShowMonth(index_ + step, true);
            });
        }
        lasting_.Click(month->PlayBtn.Get(), [this] { OnClickPlayBtn(); });
        for (DayItem* day : month->Days()) {
            lasting_.Click(day->Btn(), [this, day] {
                if (CanChoose() && day->State() == DailyState::UnLock) Select(day);
            });
        }
    }
}

bool DailyChallengePage::PrePrepare() {
    ui_->TrophyBtnGo->SetActive(State() == UnlockState::Unlock);
    ShowLock(State() != UnlockState::Unlock);
    ReadCalendar();
    hasSendAdTimingEvent_ = true;  // nobody has been offered anything yet
    ShowMonth(OpeningMonth(), false);
    return GamePage::PrePrepare();
}

void DailyChallengePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    Popup = PopupType::None;
    enterLevelCallBack_ = args.Get<Action>(1);
    quitCallBack_ = args.Get<Action>(2);
    isPlayBtnClicked_ = hasSendAdTimingEvent_ = isDayOver_ = false;
    // A win show that Clear cut short leaves this object on, since Clear does not go through
    // EndWin.
    ui_->RaycastGo->SetActive(false);
    ReadCalendar();

    bool isOpen = State() == UnlockState::Unlock;
    ui_->TrophyBtnGo->SetActive(isOpen);
    ShowLock(!isOpen);
    auto why = args.Get(0, BackToDc::None);
    // enterLevelCallBack_ waits through the show and is then made or dropped by EndWin. If
    // PrepareWin cannot find the won day, the page opens plainly and the call is made below at
    // once.
    if (isOpen && why == BackToDc::LevelWin && PrepareWin()) {
        StartRoutine(ShowWin());
        return;
    }
    ShowMonth(OpeningMonth(), false);
    // For other reasons the call is kept until the player starts a level in OnClickPlayBtn.
    if (!isOpen || (why != BackToDc::Main && why != BackToDc::Fail && why != BackToDc::LevelWin)) return;
    DailyChallengeHandler::SetIsEnterByDialog(false);
    if (Action call = std::exchange(enterLevelCallBack_, {})) call();
}

void DailyChallengePage::AddEvent() {
    events_.Click(ui_->TrophyBtnBtn, [this] { OnClickTrophyBtn(); });
    events_.Hear(MessageCmd::DCUnlock, [this] { StartRoutine(PlayUnlockAnim()); });
    // Without the reset a failed advertisement could leave CanChoose false and the play button
    // dead until the next opening.
    events_.Hear(MessageCmd::AdFail, [this] {
        Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
        isPlayBtnClicked_ = false;
    });
    // During a tutorial, a start or a win show the flag alone is set; OnClickPlayBtn and EndWin
    // catch up later through TurnToToday.
    events_.Hear(MessageCmd::OnCrossDay, [this](int) {
        isDayOver_ = true;
        if (CanChoose()) TurnToToday();
    });
    events_.Place("DCPlayBtn", *ui_->PlayBtnPosGo);
}

void DailyChallengePage::Clear() {
    GamePage::Clear();
    // Stopped before won_ is emptied, as ShowWin reads won_ after its waits. A show cut short
    // still gets the parts of EndWin that reach beyond this page: the handler is told, the dialog
    // mark is cleared and the waiting call is made.
    StopRoutines();
    if (!won_) return;
    won_ = nullptr;  // the player was taken away in the middle of it
    DailyChallengeHandler::FinishReceiveCupAni();
    DailyChallengeHandler::SetIsEnterByDialog(false);
    if (Action call = std::exchange(enterLevelCallBack_, {})) call();
}

// --- Before it opens

void DailyChallengePage::ShowLock(bool isLocked) {
    ui_->DcLockGo->SetActive(isLocked);
    for (Node* part : {ui_->CupAnimGo, ui_->LoopViewHAnimGo}) part->SetActive(!isLocked);
    if (!isLocked) return;
    const auto* common = Config::ConfCommon::Get(0);
    GameNavigation::ShowWhenTabOpens(*ui_->LockBgGo, *ui_->LockTextText, common ? common->DcUnLockLv : 0);
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->CalenderKelvor, 0, UnlockAnim, false);
    // Time scale 0 holds the unlock animation still while the page is locked; PlayUnlockAnim must
    // set it back to 1 before it plays.
    ui_->CalenderKelvor->SetTimeScale(0);
}

Engine::Routine DailyChallengePage::PlayUnlockAnim() {
    constexpr float DelayPlayTopAnim = 1, DelayPlaySingleAnim = 1.5f;
    ui_->CalenderKelvor->SetTimeScale(1);
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->CalenderKelvor, 0, UnlockAnim, false);
    ui_->LockBgAnim->Play();
    co_await Seconds(DelayPlayTopAnim);
    ui_->CupAnimGo->SetActive(true);
    ui_->CupAnimAnim->Play();
    co_await Seconds(DelayPlaySingleAnim - DelayPlayTopAnim);
    ui_->DcLockGo->SetActive(false);
    ui_->LoopViewHAnimGo->SetActive(true);
    ui_->LoopViewHAnimAnim->Play();
}

// --- Months and days

void DailyChallengePage::ReadCalendar() {
    // Forgotten before Show refills the cells: otherwise the next Select could set a cell back to
    // UnLock that now stands for another date.
    selected_ = nullptr;
    const auto& calendar = Calendar();
    int year = calendar.CurYear(), month = calendar.CurMonth();
    // Runs from the newest sheet back and crosses the year by itself: in January 2024 the sheets
    // become 2024/1, 2023/12 and 2023/11, from last to first.
    for (std::size_t i = months_.size(); i-- > 0;) {
        months_[i]->Show(year, month);
        if (--month > 0) continue;
        month = 12;
        --year;
    }
    DayItem* today = months_.back()->Day(calendar.CurDay());
    ui_->SelectDotGo->SetActive(today);
    if (!today) return;
    ui_->SelectDotGo->SetParent(&today->GetNode());
    ui_->SelectDotTrans->SetAnchoredPosition({0, -55});
}

// The day that is shown may have ended while nothing could be chosen.
void DailyChallengePage::TurnToToday() {
    if (!std::exchange(isDayOver_, false)) return;
    ReadCalendar();
    ShowMonth(OpeningMonth(), false);
}

int DailyChallengePage::OpeningMonth() const {
    // Searches from the current month back. When no month has an open day it settles on the
    // current one, where ShowMonth then selects nothing.
    for (int i = MonthCount - 1; i >= 0; --i) {
        if (months_[static_cast<std::size_t>(i)]->LatestOpenDay()) return i;
    }
    return MonthCount - 1;
}

// Neither a tutorial, nor a game that begins, nor a won day is in the way.
bool DailyChallengePage::CanChoose() const {
    return Logic::Guide::GuideManager::Instance()->CanButton() && !isPlayBtnClicked_ && !won_;
}

void DailyChallengePage::ShowMonth(int index, bool isGliding) {
    if (index < 0 || index >= MonthCount) return;
    // SlideTo must come first, as it sets index_ and the steps after it ask Month() for their
    // data. Select gets a null day when the month has nothing open, and then hides its mark.
    SlideTo(index, isGliding);
    ReportAd();
    Select(Month().LatestOpenDay());
    ui_->ProgressBarSlider->SetProgress(BarProgress(WonDays()));
    ShowCups(Calendar().GetOneMonthCupNum(Month().Year, Month().Month));
}

void DailyChallengePage::SlideTo(int index, bool isGliding) {
    index_ = index;
    float x = -static_cast<float>(index) * MonthStep;
    // Month() is looked up when the glide ends, not when it starts, so if the player has moved on
    // meanwhile, the month that is current by then stays visible.
    auto hideOthers = [this] {
        for (MonthLoopItem* month : months_) month->GetNode().SetActive(month == &Month());
    };
    for (MonthLoopItem* month : months_) month->GetNode().SetActive(true);
    if (isGliding) {
        MoveAnchoredXTo(*ui_->ContentGo, x, GlideTime).OnComplete(hideOthers);
    } else {
        // A glide still running would go on pulling the content away from the place set here.
        Engine::KillTweens(*ui_->ContentGo);
        ui_->ContentTrans->SetAnchoredPosition({x, ui_->ContentTrans->AnchoredPosition().y});
        hideOthers();
    }
    ui_->NodeText3Text->SetText(std::to_string(DateTime::DaysInMonth(Month().Year, Month().Month)));
    Month().PlayCoinLightAnim();
}

void DailyChallengePage::Select(DayItem* day) {
    // Only a cell still marked Selected goes back to UnLock; one that was won meanwhile keeps its
    // state.
    if (selected_ && selected_->State() == DailyState::Selected) selected_->SetState(DailyState::UnLock);
    selected_ = day;
    ui_->SelectBgGo->SetActive(day);
    bool isForAd = false;
    if (day) {
        auto& calendar = Calendar();
        int year = Month().Year, month = Month().Month;
        DailyChallengeHandler::SelectOneDay(year, month, day->Day);
        isForAd = !calendar.IsToday(year, month, day->Day) && !calendar.GetOneDayUnlockData(year, month, day->Day);
        day->SetState(DailyState::Selected);
        ui_->SelectBgGo->SetParent(&day->GetNode());
        ui_->SelectBgGo->SetFirst();
        ui_->SelectBgTrans->SetAnchoredPosition({0, 3});
        ui_->SelectBgAnim->Play("DailyChallengeDayBtn");
        ui_->SelectBgAnim->Queue("DailyChallengeDayBtnLoop");
    }
    Month().ShowPlay(day, isForAd);
}

void DailyChallengePage::ReportAd() {
    constexpr const char* Ad = "dc_unlock";
    auto* ads = Platform::Ad::AdMgr::Instance();
    bool isLocked = State() == UnlockState::Lock || State() == UnlockState::CanGuide;
    // Reported at most once per opening. The flag is set only past this test, so a month without
    // such a day leaves the report to the next month shown.
    if (isLocked || hasSendAdTimingEvent_ || !ads || !Calendar().CheckHasUnlockDay(Month().Year, Month().Month)) return;
    hasSendAdTimingEvent_ = true;
    ads->RefreshShowId(Ad);
    AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementCommonRewardAd,
                                      AdShowTiming::PlacementTypeEnum::PlacementTypeReward, Ad, ads->GetShowId(Ad));
}

// --- The bar and its cups

int DailyChallengePage::WonDays() const { return Calendar().GetCompleteDaysNum(Month().Year, Month().Month); }

// The way to a cup is as long as the template says, however many days it takes.
float DailyChallengePage::BarProgress(int wonDays) const {
    constexpr int FirstStretch = 7, SecondStretch = 14;  // days, whatever the cups need
    const float places[] = {ui_->StartPosiTrans->AnchoredPosition().x, ui_->MedalItemTrans->AnchoredPosition().x,
                            ui_->MedalItem2Trans->AnchoredPosition().x, ui_->EndPosiTrans->AnchoredPosition().x};
    const int days[] = {0, DailyChallengeDataDefine::FirstCupProgress(), DailyChallengeDataDefine::SecondCupProgress(),
                        DateTime::DaysInMonth(Month().Year, Month().Month)};
    // The stretch follows the days really won, not wonDays. With 8 days won, PrepareWin asks for 7
    // and ShowWin for 8, and both are measured on the second stretch, so the bar grows by exactly
    // one perDay.
    int now = WonDays(), stretch = now <= FirstStretch ? 0 : now <= SecondStretch ? 1 : 2;
    // At least 1, so that two equal limits cannot lead to a division by zero.
    float perDay = (places[stretch + 1] - places[stretch]) / static_cast<float>(std::max(days[stretch + 1] - days[stretch], 1));
    // If the places were 0, 140 and 280 and the cups came at 7 and 14 days, 9 won days would give
    // 140 + 2 * 20 = 180, which is then divided by the width of the bar.
    float width = places[stretch] - places[0] + static_cast<float>(wonDays - days[stretch]) * perDay;
    return std::clamp(width / ui_->ProgressBarTrans->Width(), 0.0f, 1.0f);
}

void DailyChallengePage::ShowCups(int count) {
    Node* numbers[] = {ui_->NodeText1Go, ui_->NodeText2Go, ui_->NodeText3Go};
    Node* checks[] = {ui_->complete1Go, ui_->complete2Go, ui_->complete3Go};
    for (int i = 0; i < 3; ++i) {
        numbers[i]->SetActive(count <= i);
        checks[i]->SetActive(count > i);
    }
}

// --- A day was won

bool DailyChallengePage::PrepareWin() {
    const auto& calendar = Calendar();
    auto month = std::ranges::find_if(months_, [&](const MonthLoopItem* item) {
        return item->Year == calendar.SelectYear && item->Month == calendar.SelectMonth;
    });
    DayItem* day = month == months_.end() ? nullptr : (*month)->Day(calendar.SelectDay);
    // Fails when the selected date is not in the three months shown or its cell is not Win.
    // Nothing on the page has been changed by then, so Prepare can go on as usual.
    if (!day || day->State() != DailyState::Win) return false;
    SlideTo(static_cast<int>(month - months_.begin()), false);
    won_ = day;
    // The day was today's when it was chosen, but the date has changed since: EndWin will then
    // turn the calendar.
    isDayOver_ = calendar.WasSelectedAsToday && !calendar.IsToday(Month().Year, Month().Month, day->Day);
    // From here the page steps back to before the win, so that ShowWin can show the change: the
    // cell not yet won, the bar one day short, and one cup fewer if this win brought a new one.
    day->SetState(DailyState::UnLock);
    ui_->SelectBgGo->SetActive(false);
    ui_->RaycastGo->SetActive(true);
    ui_->ProgressBarSlider->SetProgress(BarProgress(WonDays() - 1));
    int cups = calendar.GetOneMonthCupNum(Month().Year, Month().Month);
    ShowCups(calendar.IsGetNewCup(Month().Year, Month().Month) ? cups - 1 : cups);
    return true;
}

Engine::Routine DailyChallengePage::ShowWin() {
    constexpr float Settle = 0.7f, StampTime = 0.6f, TrailTime = 0.6f, Glitter = 2;
    // The show takes 2.7 s after the page has moved in, 0.7 + 0.6 + 0.6 + 0.8, and a new cup adds
    // 3 s more.
    co_await Seconds(GameNavigation::GameNavigationBarDefine::MovePageTime + Settle);
    Logic::FlyPfx::FlyPfxManager::Instance()->RemoveAllFlyPfx();
    // Positions are read after the wait, because before it they could belong to a page still
    // moving.
    Vec3 day = won_->GetNode().Position(), start = ui_->ProgressBarNode0Go->Position();
    Logic::Play::PlayViewManager::Instance()->CreateDcCoinStampPfx(ui_->BigCoinPosGo->Position(), day, {});
    co_await Seconds(StampTime);
    Vibrate();
    won_->SetState(DailyState::Win);

    PfxManager::Instance()->ShowEffect(
        PfxInfoFactory::Pop(PfxType::DailyChallengeTrails, day, {.TargetPos = start, .Duration = TrailTime}));
    co_await Seconds(TrailTime);
    ui_->ProgressBarNode0Anim->Play();
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::StarTargetPfx2, start, {.Duration = Glitter}));
    ui_->ProgressBarSlider->AddProgressAnim(BarProgress(WonDays()), FillTime);
    co_await Seconds(FillTime);
    if (Calendar().IsGetNewCup(Month().Year, Month().Month)) {
        // Waited for, so that EndWin does not redraw the cups or let the player choose while the
        // cup is in flight.
        co_await StartRoutine(ShowNewCup(Calendar().GetOneMonthCupNum(Month().Year, Month().Month)));
    }
    EndWin();
}

Engine::Routine DailyChallengePage::ShowNewCup(int cup) {
    constexpr float ShowTime = 2, FlyTime = 0.5f, Rest = 0.5f, Glitter = 1;
    // Indexed by the cup count, which starts at 1 here; the first entry only fills the gap at 0,
    // so cup 1 lands on MedalEarned1Go and cup 3 on MedalEarned3Go.
    const Node* places[] = {ui_->MedalEarned1Go, ui_->MedalEarned1Go, ui_->MedalEarned2Go, ui_->MedalEarned3Go};
    Vec3 middle = ui_->BigCoinPosGo->Position(), place = places[cup]->Position();
    Vibrate();
    ShowCupPfx(PfxType::DailyChallengeIconPfx, cup, middle, {}, ShowTime);
    co_await Seconds(ShowTime);
    ShowCupPfx(PfxType::DailyChallengeIconFlyPfx, cup, middle, place, FlyTime);
    co_await Seconds(FlyTime);
    Vibrate();
    ShowCups(cup);
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::PuzzleCollectionPfx, place, {.Duration = Glitter}));
    co_await Seconds(Rest);
}

void DailyChallengePage::ShowCupPfx(PfxType kind, int cup, Vec3 from, Vec3 to, float time) const {
    auto sprite = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::ChangeSpritePfxData>();
    sprite->AtlasPath = "Atlas/DailyChallenge";
    sprite->SpriteName = CupSprites[cup];
    auto effect = PfxInfoFactory::Pop(kind, from,
                                      {.TargetPos = to, .Duration = time, .IsBlackMask = kind == PfxType::DailyChallengeIconPfx});
    effect->Data = sprite;
    PfxManager::Instance()->ShowEffect(effect);
}

void DailyChallengePage::EndWin() {
    won_ = nullptr;
    ui_->RaycastGo->SetActive(false);
    DailyChallengeHandler::FinishReceiveCupAni();
    // If the day has ended, the whole calendar is read anew; otherwise the same month is shown
    // again, which selects its latest open day and sets bar and cups to their true values.
    isDayOver_ ? TurnToToday() : ShowMonth(index_, false);
    if (Calendar().IsEnterByDialog) {  // the player came from the map, and wants to go on there
        DailyChallengeHandler::SetIsEnterByDialog(false);
        // Dropped, not made: the page is left through the close path, which makes the quit call
        // instead.
        enterLevelCallBack_ = {};
        OnClickCloseBtn();
    } else if (Action call = std::exchange(enterLevelCallBack_, {})) {
        call();
    }
}

// --- Buttons

void DailyChallengePage::OnClickPlayBtn() {
    if (isPlayBtnClicked_ || won_) return;
    // Comes before the test of selected_, because it may replace the selection: a change of day
    // held back earlier is caught up with here, and the level played is the one now shown.
    TurnToToday();
    if (!selected_) return;
    DailyChallengeHandler::UnlockDc();
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameDcBtn, BtnClick::SourceEnum::SourceDcDlg,
                             BtnClick::TimingEnum::TimingDcPlay);
    Handler::PlayHandler::OnClickPlayDc([this] {
        // Set inside the callback, so that a start which PlayHandler does not carry through leaves
        // the page usable.
        isPlayBtnClicked_ = true;
        if (Action call = std::exchange(enterLevelCallBack_, {})) call();
    });
}

void DailyChallengePage::OnClickTrophyBtn() {
    if (isPlayBtnClicked_ || won_) return;
    UIManager::Instance()->OpenPage(UIType::DailyChallengeStore);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameDcBtn, BtnClick::SourceEnum::SourceDcDlg,
                             BtnClick::TimingEnum::TimingDcShowroom);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameDcShowroomdlg, DlgShow::SourceEnum::SourceDcDlg,
                            DlgShow::TimingEnum::TimingClick);
}

void DailyChallengePage::OnClickCloseBtn() {
    if (GameNavigationBarPage::IsOpening()) GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::GameLevel, {});
    else UIManager::Instance()->OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::None, BottomNavigation::GameLevel});
    if (Action call = std::exchange(quitCallBack_, {})) call();
}

}  // namespace UI::DailyChallenge
