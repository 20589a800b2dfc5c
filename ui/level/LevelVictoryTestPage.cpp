/*
 * Shows the result of a won level and leads on from it. Prepare stops what an earlier opening left
 * running, resets the flags and then starts splash, stars and score side by side as routines and a
 * tween. A press on next or replay sets its flag, which locks both buttons, and starts Leave.
 * Leave does not change the board itself: it puts the next step into clearCall_ and closes the
 * page, and Clear then runs that step. RemoveEvent stops a Leave that is still waiting.
 */
#include "ui/level/LevelVictoryTestPage.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/LevelTables.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/UiRect.h"
#include "guide/GuideManager.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/bindings/LevelVictoryTestUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/level/DifficultyColors.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::Play::Game::GameDataManager;
using Logic::Play::ResultPage;
using Resource::ResManager;
using Sound::SoundIndex;
using UI::Extension::ButtonExtension;
using View::Play::PlayViewDefine;
using namespace Platform::Analyze;

namespace UI::Level {
namespace {

constexpr float SplashDelay = 0.2f;
// Star i appears after FirstStar + i * StarStep seconds, so at 0.3, 0.49 and 0.68.
constexpr float FirstStar = 0.3f, StarStep = 0.19f;  // when the stars come
constexpr float SocketStep = 0.1f, SocketFade = 0.2f;
constexpr float ScoreTime = 1.67f;  // seconds that it counts up
// Picked by the number of stars won, not by the single star: ShowStars reads entry count - 1.
constexpr SoundIndex StarSounds[] = {SoundIndex::GamePlayWin1, SoundIndex::GamePlayWin2, SoundIndex::GamePlayWin3};

// Falls back to the config of the lowest level when the asked one is missing. That one may be null
// as well, so Prepare still checks the result.
const Config::ConfStage* StageOf(int level) {
    const auto& levels = *LevelDataManager::Instance();
    const auto* stage = levels.GetConfig(level);
    return stage ? stage : levels.GetConfig(LevelDataManager::MinLevelId);
}

}  // namespace

void LevelVictoryTestPage::Init() {
    ui_ = Get<LevelVictoryTestUI>();
    // The order matters: the index in this array sets when a star appears, and the front one's
    // clip gives WaitForStar its duration.
    stars_ = {{{ui_->Start1FgGo, ui_->Start1FgAnim, ui_->StartBgImg},
               {ui_->Start2FgGo, ui_->Start2FgAnim, ui_->Start2BgImg},
               {ui_->Start3FgGo, ui_->Start3FgAnim, ui_->Start3BgImg}}};
    ButtonExtension::AddListener(ui_->NextBtnBtn, [this] { OnBtnNextClicked(); });
    ButtonExtension::AddListener(ui_->ReplayBtnBtn, [this] { OnBtnReplayClicked(); });
    sales_.Init({ui_->RemoveADSGo, ui_->PriceTextText, ui_->DiscountPriceTextText, ui_->CoinNumText, ui_->BoardGo},
                "没有获取到去广告的商品信息！");
}

void LevelVictoryTestPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameWinDlg, DlgShow::SourceEnum::SourceGameScr,
                            DlgShow::TimingEnum::TimingAuto);

    const auto& game = *GameDataManager::Instance();
    const auto* stage = StageOf(game.ViewLevelId);
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    // Comes before the new routines start. A WaitForStar left from an earlier opening could
    // otherwise clear starIsFlying_ in the middle of this one, and an old ShowStar could fade a
    // socket.
    StopRoutines();
    // Has to stand before ShowStars, whose WaitForStar sets starIsFlying_ again.
    hasNext_ = hasReplay_ = starIsFlying_ = false;
    ui_->PanelGroupAnim->Play(mode == LevelMode::Easy ? "GameVictoryCommon" : "GameVictoryHard");
    ui_->SplashL1Go->SetActive(false);
    StartRoutine(ShowSplash());
    ShowTexts(mode);
    ShowDifficulty(mode);
    // Counted from the score of this run.
    ShowStars(LevelDataManager::Instance()->GetNowStarNum(game.ViewLevelId, game.Score));
    CountScore(game.Score);
    sales_.Show();
}

void LevelVictoryTestPage::AddEvent() {
    events_.Click(ui_->PurchaseBtnBtn, &SalesBoard::PurchaseRmAds);
    // Whatever was bought, the board is asked to show itself again; the product's id is not looked
    // at.
    events_.Hear(Message::MessageCmd::BuySuccess,
                 [this](std::string /*productId*/, CommonReward::FlyRewardData) { sales_.Show(); });
}

// Another save may close the page while it waits: that ends the way on, too.
void LevelVictoryTestPage::RemoveEvent() {
    events_.Release();
    leave_.Stop();
}

void LevelVictoryTestPage::Clear() {
    GamePage::Clear();
    ui_->SplashL1Go->SetActive(false);
    // The member is emptied before the call, so a step that leads back to this page finds no old
    // one to run twice. When the page is closed without Leave having got that far, clearCall_ is
    // empty and nothing follows.
    if (auto call = std::exchange(clearCall_, {})) call();
}

// --- looks

void LevelVictoryTestPage::ShowTexts(LevelMode mode) {
    Engine::Color outline = DifficultyColors::Of(mode).Outline;
    ui_->TitleText->Lang("1", static_cast<float>(GameDataManager::Instance()->ViewLevelId));
    ui_->TitleOutline->SetColor(outline);
    ui_->HardTextOutline->SetColor(outline);
    ui_->HardTextGo->SetActive(mode != LevelMode::Easy);
    // Set for Easy as well, where the label is hidden by the line above.
    ui_->HardTextText->Lang(mode == LevelMode::SuperHard ? "400" : "399");
    ui_->ScoresLableText->Lang("10");
    ui_->NextTextText->Lang("11");
}

void LevelVictoryTestPage::ShowDifficulty(LevelMode mode) {
    auto show = [](const char* atlas, Engine::Image* image, const std::string& sprite) {
        ResManager::LoadSpriteFromPool(atlas, image, sprite);
    };
    show("Atlas/NewCommonUI", ui_->BgImg, PlayViewDefine::GetDifficultyBg(mode));
    show("Atlas/LevelVictory", ui_->TitleBarImg, PlayViewDefine::GetDifficultyTitle(mode));
    show("Atlas/LevelVictory", ui_->TitleBar2Img, PlayViewDefine::GetDifficultyTitle(mode));
    for (const Star& star : stars_) show("Atlas/NewCommonUI", star.socket, PlayViewDefine::GetDifficultyStarBg(mode));
}

Engine::Routine LevelVictoryTestPage::ShowSplash() {
    co_await Engine::Seconds(SplashDelay);
    ui_->SplashL1Go->SetActive(true);
    ui_->SplashL1ParticleSys->Play();
}

// --- stars

void LevelVictoryTestPage::ShowStars(int count) {
    // With a count of 2, stars 0 and 1 get a routine, while star 2 just keeps its visible socket.
    for (int i = 0; i < static_cast<int>(stars_.size()); ++i) {
        const Star& star = stars_[static_cast<std::size_t>(i)];
        star.picture->SetActive(false);
        // ShowStar fades the socket to 0, so a page that opens again must make it opaque first.
        star.socket->SetColor({1, 1, 1, 1});
        if (i < count) StartRoutine(ShowStar(star, i));
    }
    // Without a star there is no sound and no wait, so the buttons work at once. It also keeps the
    // index below from being -1; at the other end count must not exceed 3.
    if (count < 1) return;
    Sound::SoundManager::Instance()->PlaySound(StarSounds[count - 1]);
    StartRoutine(WaitForStar());
}

// The star is taken by value, so the routine owns its copy across the waits. Later stars also hold
// their socket longer after the clip: 0, 0.1 and 0.2 seconds for index 0, 1 and 2.
Engine::Routine LevelVictoryTestPage::ShowStar(Star star, int index) {
    auto place = static_cast<float>(index);
    co_await Engine::Seconds(FirstStar + place * StarStep);
    star.picture->SetActive(true);
    star.animation->Play();
    co_await Engine::Seconds(star.animation->Length() + place * SocketStep);
    FadeTo(*star.socket, 0, SocketFade);
}

Engine::Routine LevelVictoryTestPage::WaitForStar() {
    // CanPress refuses both buttons while this is set.
    starIsFlying_ = true;
    co_await Engine::Seconds(stars_.front().animation->Length());
    starIsFlying_ = false;
}

// Zero is written first so that the score of an earlier opening does not show. The count is
// linear: a total of 1000 stands near 500 after about 0.83 seconds.
void LevelVictoryTestPage::CountScore(int total) {
    auto show = [this](int score) { ui_->ScoresTextText->SetText(std::to_string(score)); };
    show(0);
    Engine::RunInt([] { return 0; }, show, total, ScoreTime).SetEase(Engine::Ease::Linear).SetOwner(*ui_->ScoresTextText);
}

// --- the way on. The board leaves once the page has gone.

// Whoever waits for a victory asks now: the stars have been seen.
Engine::Routine LevelVictoryTestPage::Leave(std::function<void()> onwards) {
    Logic::Guide::GuideManager::Instance()->GuideForGameEnd(true);
    while (UIManager::Instance()->CheckPageIsOpening(UIType::RateUs)) co_await Engine::NextFrame();
    // Stored before ClosePage because Clear picks it up from there; the other way round Clear
    // could find it empty.
    clearCall_ = std::move(onwards);
    UIManager::Instance()->ClosePage(UIType);
}

// The flag is set before anything else happens, so a second press on either button is turned away
// and only one Leave runs.
void LevelVictoryTestPage::OnBtnNextClicked() {
    if (!CanPress()) return;
    hasNext_ = true;
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceWinDlg);
    Logic::Play::PlayViewManager::Instance()->SkipCoinPfx();
    // Two steps are nested here: Clear runs the outer one, which makes the board leave, and
    // LeaveBoard is given the inner one, which opens home.
    leave_ = StartRoutine(Leave(
        [] { ResultPage::LeaveBoard(ResultPage::LastLine(), false, [] { ResultPage::OpenHome(ResultPage::CloudLeaveTime); }); }));
}

void LevelVictoryTestPage::OnBtnReplayClicked() {
    if (!CanPress()) return;
    hasReplay_ = true;
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRetryBtn, BtnClick::SourceEnum::SourceWinDlg,
                             BtnClick::TimingEnum::TimingVoid);
    leave_ = StartRoutine(Leave([] {
        using Handler::PlayHandler;
        // The loading tip is checked when this step runs, after the page was closed, not when the
        // button was pressed.
        ResultPage::LeaveBoard(ResultPage::LastLine(), Handler::CommonHandler::CheckCanShowLoadingTipOnEnterLevel(), [] {
            // The board may be gone by now, hence the check for null.
            if (auto* board = View::Play::GridView::Instance()) board->SetCanSeeTopView(false);
            // When the level does not start, the player is taken home instead of being left
            // without a screen.
            if (!PlayHandler::PlayLevel(GameDataManager::Instance()->LevelId, PlayHandler::GameFrom::WinRetry,
                                        LevelDataManager::Instance()->LastEnterLevelId))
                ResultPage::OpenHome(ResultPage::CloudLeaveTime);
        });
    }));
}

}  // namespace UI::Level
