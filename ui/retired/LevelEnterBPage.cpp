/*
 * Opens before a level, or after a lost one as a retry window, and lets the player choose boosters
 * and then play or leave. Prepare reads the arguments and fills the page, with the boards of the
 * race and the flower event if those are running. Bought boosters arrive as a message while it is
 * open and are counted up by tweens kept in tweens_. Both ways out share isClicked_, settle the
 * booster choice, kill the tweens and run their own callback once.
 */
#include "ui/retired/LevelEnterBPage.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "guide/GuideManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/view/PlayViewDefine.h"
#include "progress/handler/BoosterHandler.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "ui/bindings/LevelEnterBUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/flower/FortuneFlowerViewDefine.h"
#include "ui/events/race/UnicornBoardItem.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/GameNavigation.h"
#include "ui/level/DifficultyColors.h"
#include "ui/retired/BoosterItem.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::RaceType;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::PlayHandler;
using Message::MessageCmd;
using Message::Messager;
using Resource::ResManager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Play::PlayViewDefine;
using namespace Platform::Analyze;

namespace UI::LevelEnter {
namespace {

using GameStartEffect = Data::Booster::BoosterDataDefine::GameStartEffect;

// Where the panel stands by itself, and where it moves when an event board is shown.
constexpr Engine::Vec2 Alone{0, 130}, AboveBoard{0, 300};

bool Runs(ActivityType event) { return ActivityDataManager::Instance()->IsState(event, ActivityState::Opening); }

// How many drops the flower takes to each of its sizes.
int TargetOf(int size) {
    // A size without a row gives 0, which is why callers that divide by the top target raise it to
    // at least 1.
    const auto* row = Config::ConfFortuneFlower::Get(size);
    return row ? row->TargetLevel : 0;
}

}  // namespace

void LevelEnterBPage::Init() {
    ui_ = Get<LevelEnterBUI>();
    // Elf is slot 0 and Brush slot 1; RefreshBoosterNum finds them by these places.
    boosterItems_ = {ui_->BoosterItem1BoosterItem, ui_->BoosterItem2BoosterItem};
    boosterItems_[0]->Init(GameStartEffect::Elf);
    boosterItems_[1]->Init(GameStartEffect::Brush);
    ui_->SelectBoosterText->Lang("365");
}

void LevelEnterBPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    source_ = args.Get<std::string>(0);
    levelId_ = args.Get<int>(1);
    enterCallBack_ = args.Get<Action>(2);
    quitCallBack_ = args.Get<Action>(3);
    // This source alone turns the page into the retry window; isFail_ then decides the words, the
    // race board and both ways out.
    isFail_ = source_ == "gameFail";
    isClicked_ = false;
    // Starts at a full second, so that the first OnUpdate refreshes the booster timers at once.
    deltaTime_ = 1;
    if (isFail_) Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::GamePlayGameOver);
    else Logic::Guide::GuideManager::Instance()->GuideForGameEnd(false);
    ShowWords();
    ShowDifficulty();
    for (auto* booster : boosterItems_) {
        booster->Enter(isFail_);
        booster->GetNode().SetActive(false);
        booster->PlayItemShowAnim();
    }
    ui_->AddMoveGo->SetActive(false);
    // Must come before ShowRace and ShowFlower, which raise the panel when they show a board;
    // afterwards it would undo that.
    ui_->PanelGroupTrans->SetAnchoredPosition(Alone);
    ShowRace();
    ShowFlower();
}

void LevelEnterBPage::AddEvent() {
    events_.Click(ui_->PlayBtn, [this] { OnClickPlay(); });
    events_.Click(ui_->CloseBtn, [this] { OnClickClose(); });
    events_.Hear(MessageCmd::RefreshBoosterNum, this, &LevelEnterBPage::RefreshBoosterNum);
    events_.Place("BoosterElfPosition", *ui_->BoosterItem1Go);
    events_.Place("BoosterBrushPosition", *ui_->BoosterItem2Go);
}

void LevelEnterBPage::InAnimComplete() {
    bool isLast = levelId_ == LevelDataManager::Instance()->TotalLevelNum();
    ui_->MaxLevelCrownGo->SetActive(isLast);
    if (isLast) ui_->MaxLevelCrownAnim->Play();
}

void LevelEnterBPage::OnUpdate() {
    deltaTime_ += Engine::Clock::FrameTime();
    if (deltaTime_ < 1) return;
    // Starts again from 0 and drops the remainder, so refreshes are a second or slightly more
    // apart: with frames of 0.4 seconds they come every 1.2.
    deltaTime_ = 0;
    for (auto* booster : boosterItems_) booster->UpdateBoosterTimer();
}

// --- What it shows

void LevelEnterBPage::ShowWords() {
    const auto& levels = *LevelDataManager::Instance();
    int stars = levels.GetStarNum(levelId_), star = 0;
    // With two stars the comparisons are 1 <= 2, 2 <= 2 and 3 <= 2, so the first two are lit.
    for (auto* won : {ui_->Star1FGo, ui_->Star2FGo, ui_->Star3FGo}) won->SetActive(++star <= stars);
    ui_->StarGo->SetActive(!isFail_);
    ui_->TitleText->Lang("1", static_cast<float>(levelId_));
    for (auto* lost : {ui_->AlmostGo, ui_->OnlyGo}) lost->SetActive(isFail_);
    ui_->TargetGo->SetActive(!isFail_);
    ui_->PlayTextText->Lang(isFail_ ? "345" : "3");
    if (isFail_) {
        auto mode = Data::Play::Game::GameDataManager::Instance()->GamePlayMode;
        ui_->AlmostText->Lang("343");
        // Reads what is left of the goal from the board just lost, so the grid must still hold
        // that level when the page opens.
        ui_->OnlyText->Lang("344", static_cast<float>(Data::Play::Grid::GridData::Instance()->GetGoalCount(mode)));
    } else if (const auto* stage = levels.GetConfig(levelId_)) {
        ui_->TargetText->Lang("2", static_cast<float>(stage->Move));
    }
}

void LevelEnterBPage::ShowDifficulty() {
    const auto* stage = LevelDataManager::Instance()->GetConfig(levelId_);
    // A level without a config is dressed as Easy.
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    auto show = [](Engine::Image* image, const std::string& sprite) {
        ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", image, sprite);
    };
    show(ui_->BgImg, PlayViewDefine::GetDifficultyBg(mode));
    show(ui_->TitleBarImg, PlayViewDefine::GetTitleBgName(mode));
    show(ui_->TitleBar2Img, PlayViewDefine::GetTitleBgName(mode));
    auto colors = Level::DifficultyColors::Of(mode);
    ui_->CloseImg->SetColor(colors.Close);
    ui_->StarImageImg->SetColor(colors.Close);
    ui_->MainPicFgGo->SetActive(mode == LevelMode::Easy);
    ui_->HardLevelBgGo->SetActive(mode != LevelMode::Easy);
    ui_->HardLevelTextText->Lang(mode == LevelMode::SuperHard ? "400" : "399");
}

void LevelEnterBPage::ShowRace() {
    constexpr int Places = 3;
    auto& race = *UnicornRaceDataManager::Instance();
    int finished = 0;
    for (int racer = UnicornRaceDataManager::Player; racer < UnicornRaceDataManager::Lanes; ++racer) {
        // Adds 1 for each racer at or past the finish. With three of them there the places are
        // taken and the board stays away.
        finished += race.GetProgressByIndex(racer) >= race.GetFinishLevel();
    }
    bool isShown = !isFail_ && Runs(ActivityType::Race) && race.State() == RaceState::Opening && finished < Places;
    ui_->UnicornLeaderBoardGo->SetActive(isShown);
    if (!isShown) return;
    // Has to run before the rows are filled below, so that they show the robots' new progress.
    Handler::UnicornRaceHandler::UpdateRobotProgress();
    ui_->UnicornRaceText->Lang(race.GetRaceType() == RaceType::Christmas ? "575" : "484");
    ui_->UnicornLeaderBoardAnim->Play("LeaderBoardAppear");
    ui_->PanelGroupTrans->SetAnchoredPosition(AboveBoard);
    // Puts the player in the middle row, with two rivals above and two below.
    constexpr int Racers[] = {0, 1, UnicornRaceDataManager::Player, 2, 3};
    UnicornRace::UnicornBoardItem* rows[] = {ui_->UnicornBoardItem1UnicornBoard, ui_->UnicornBoardItem2UnicornBoard,
                                             ui_->UnicornBoardItem3UnicornBoard, ui_->UnicornBoardItem4UnicornBoard,
                                             ui_->UnicornBoardItem5UnicornBoard};
    for (std::size_t i = 0; i < std::size(rows); ++i) {
        int racer = Racers[i];
        rows[i]->ShowItem(racer, race.GetNameByIndex(racer), race.GetProgressByIndex(racer), race.GetRankByIndex(racer));
    }
}

void LevelEnterBPage::ShowFlower() {
    constexpr float FillTime = 1;
    auto& flower = *FortuneFlowerDataManager::Instance();
    bool isShown = Runs(ActivityType::FortuneFlower) && flower.IsOpening();
    ui_->FlowerLeaderBoardGo->SetActive(isShown);
    if (!isShown) return;
    ui_->FlowerTitleText->Lang("595");
    ui_->PanelGroupTrans->SetAnchoredPosition(AboveBoard);

    // Sizes 1 and 2 are the middle and the full flower. The top is at least 1 because it divides
    // here and in SetFlowerBar.
    int middle = TargetOf(1), top = std::max(TargetOf(2), 1), drops = flower.Progress();
    int size = 0;
    for (auto* number : {ui_->FlowerNum0Text, ui_->FlowerNum1Text, ui_->FlowerNum2Text}) {
        number->SetText(std::to_string(TargetOf(size++)));
    }
    float width = ui_->ProgressbarTrans->SizeDelta().x;
    // Places the middle flower along the bar, measured from the bar's centre. For a width of 400
    // and targets of 10 and 40 that is 400 * (0.25 - 0.5) = -100, a quarter of the way from the
    // left end.
    ui_->Flower1Trans->SetAnchoredPosition({width * (static_cast<float>(middle) / static_cast<float>(top) - 0.5f), 0});
    // Each flag tells how many drops are still missing and goes away once its target is reached.
    ui_->FlagBg1Go->SetActive(middle > drops);
    ui_->FlagText1Text->SetText(std::to_string(middle - drops));
    ui_->FlagBg2Go->SetActive(top > drops);
    ui_->FlagText2Text->SetText(std::to_string(top - drops));

    // Read before FinishAddLevelProgress at the end, so that call cannot change where the count
    // starts. The bar first stands at this old value and then runs to the new one within a second.
    int before = flower.LastShowProgress();
    SetFlowerBar(before);
    if (before != drops) {
        // Both lambdas outlive this method, so the running value lives in shared memory that they
        // keep alive; one reads it, the other writes it.
        auto shown = std::make_shared<int>(before);
        auto show = [this, shown](int value) { SetFlowerBar(*shown = value); };
        tweens_.push_back(Engine::RunInt([shown] { return *shown; }, show, drops, FillTime).SetOwner(GetNode()));
    }
    Handler::FortuneFlowerHandler::FinishAddLevelProgress();
}

void LevelEnterBPage::SetFlowerBar(int drops) {
    int top = std::max(TargetOf(2), 1), reached = 0;
    // Drops beyond the top target count as a full bar. With 30 drops of 40 a bar of 400 is filled
    // to 300.
    float part = static_cast<float>(std::min(drops, top)) / static_cast<float>(top);
    ui_->FlowerProgressFgTrans->SetSizeDelta(
        {ui_->ProgressbarTrans->SizeDelta().x * part, ui_->FlowerProgressFgTrans->SizeDelta().y});
    std::string icon =
        FortuneFlower::FortuneFlowerViewDefine::GetProgressIconName(FortuneFlowerDataManager::Instance()->CurFlowerType());
    int size = 0;
    for (auto* picture : {ui_->FlowerFg0Img, ui_->FlowerFg1Img, ui_->FlowerFg2Img}) {
        // The target is looked up from 0, but the increment leaves size one higher for the
        // sprite's name, which counts from 1.
        bool isReached = drops >= TargetOf(size++);
        reached += isReached;
        ResManager::LoadFortuneFlowerSprite(picture, icon + (isReached ? "" : "Disabled") + std::to_string(size));
    }
    // Keeps how many flowers were reached, so the effect plays when the bar crosses a target and
    // not on each step of the tween. A negative earlier count plays nothing. If two are reached in
    // one step, just the newest gets the effect.
    if (int before = std::exchange(hasShowFlower_, reached); before >= 0 && reached > before) {
        auto* newest = reached == 1 ? ui_->Flower0Go : reached == 2 ? ui_->Flower1Go : ui_->Flower2Go;
        PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::PuzzleCollectionPfx, newest->Position()));
    }
}

// --- Boosters that were just bought are counted up

void LevelEnterBPage::RefreshBoosterNum(GameStartEffect booster, int before, int after) {
    constexpr float Pause = 0.4f, Beat = 0.125f, Swell = 0.1f, After = 0.15f;
    constexpr int MostBeats = 5;
    auto* slot = booster == GameStartEffect::Brush ? boosterItems_[1]
                 : booster == GameStartEffect::Elf ? boosterItems_[0]
                                                   : nullptr;
    if (!slot) return;
    // From 3 to 5 there are two beats, with sounds at 0.4 and 0.65 seconds; the count runs for 0.5
    // seconds and the refresh message follows at 1.05. From 0 to 12 there are five beats, and the
    // number still runs the whole way within their 1.25 seconds. If nothing was added there are no
    // beats, but the message still goes out.
    int beats = std::clamp(after - before, 0, MostBeats);
    slot->SetBuyState();
    slot->SetNumText(before);
    for (int i = 0; i < beats; ++i) {
        float delay = Pause + 2 * Beat * static_cast<float>(i);
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonItemReward, {}, delay);
    }
    // Each beat is two loops, one to swell and one to shrink, so the slot ends at its normal size.
    if (beats > 0) tweens_.push_back(ScaleTo(slot->GetNode(), 1 + Swell, Beat).SetDelay(Pause).SetLoops(2 * beats, true));
    float time = 2 * Beat * static_cast<float>(beats);
    auto show = [slot](int count) { slot->SetNumText(count); };
    tweens_.push_back(Engine::RunInt([before] { return before; }, show, after, time).SetDelay(Pause).SetOwner(GetNode()));
    // Sent once the count has come to rest, so that it does not cut into the buy state set above.
    tweens_.push_back(
        Engine::Timer(Pause + time + After, [] { Messager::Dispatch(MessageCmd::RefreshBoosterItemState); }).SetOwner(GetNode()));
}

void LevelEnterBPage::KillTweens() {
    // The list is emptied before the first Kill, so a second call finds nothing to do and a tween
    // added meanwhile cannot disturb the loop.
    for (Engine::Tween& tween : std::exchange(tweens_, {})) tween.Kill();
}

// --- The ways out

void LevelEnterBPage::OnClickPlay() {
    using GameFrom = PlayHandler::GameFrom;
    // The same flag guards the close button, so a quick tap on both cannot start the level and
    // leave it too.
    if (std::exchange(isClicked_, true)) return;
    // The chosen boosters are settled before PlayLevel below starts the level that they are for.
    Handler::BoosterHandler::OnPlayUseBooster();
    KillTweens();
    // Taken out of the member before the call, so it runs at most once, even if it leads back to
    // this page.
    if (Action call = std::exchange(enterCallBack_, {})) call();
    UIManager::Instance()->ClosePage(UIType::MagicGiftLevelEnter);
    GameFrom from = GameFrom::FailRetry;
    if (isFail_) {
        AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRetryBtn, BtnClick::SourceEnum::SourceFailDlg,
                                 BtnClick::TimingEnum::TimingVoid);
    } else {
        // A player with no counted play yet is reported as new; a retry keeps FailRetry from
        // above.
        from = Data::Analyze::AnalyzeDataManager::Instance()->TotalCount() >= 1 ? GameFrom::LevelEnter : GameFrom::NewUser;
        // The board is active here just when ShowRace put it up, so its leaving clip is not played
        // for a hidden board.
        if (ui_->UnicornLeaderBoardGo->IsActive()) ui_->UnicornLeaderBoardAnim->Play("LeaderBoardAway");
        Messager::Dispatch(MessageCmd::GameLevelSetOperate, false);
        Messager::Dispatch(MessageCmd::GameLevelOpenBg);
    }
    PlayHandler::PlayLevel(levelId_, from, levelId_);
    UIManager::Instance()->OpenPage(UIType::LoadingCloud, {Handler::CommonHandler::CheckCanShowLoadingTipOnEnterLevel()});
}

void LevelEnterBPage::OnClickClose() {
    using namespace GameNavigation;
    if (std::exchange(isClicked_, true)) return;
    // Leaving drops the choice of boosters, where playing uses it.
    Handler::BoosterHandler::ClearBoosterUseList();
    KillTweens();
    UIManager::Instance()->ClosePage(UIType::MagicGiftLevelEnter);
    // After a loss there is no map behind the page, so the navigation bar is opened as if coming
    // from a level. Before a level the map is told to open its background again.
    if (isFail_) {
        UIManager::Instance()->OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::FromLevel, BottomNavigation::GameLevel,
                                                                    nullptr, GameLevelFrom::FromLevel});
        AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceFailDlg);
    } else {
        Messager::Dispatch(MessageCmd::GameLevelOpenBg);
        if (ui_->UnicornLeaderBoardGo->IsActive()) ui_->UnicornLeaderBoardAnim->Play("LeaderBoardAway");
    }
    // Runs last, when the page's own work on the way out is done, since the callback may open or
    // close pages itself.
    if (Action call = std::exchange(quitCallBack_, {})) call();
}

}  // namespace UI::LevelEnter
