/*
 * Runs one dialog for two occasions, told apart by isFail_, which Prepare derives from the
 * opener's source string. Before a level it shows stars, moves and an event or save offer; after a
 * loss it shows the missing goals, a retry and the sales board. The opener's two callbacks are
 * moved out of their members before they are called, so neither runs twice. isClicked_ records
 * that play or close has taken over, and Clear reads it to decide whether the opener must still be
 * told that the player stays away. After a loss, the way on runs through the delayed Leave, once
 * the page has been closed.
 */
#include "ui/level/MagicGiftLevelEnterPage.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "guide/GuideManager.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/view/PlayViewDefine.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/BoosterHandler.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/bindings/MagicGiftLevelEnterUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/GameNavigationBarDefine.h"
#include "ui/level/DifficultyColors.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Handler::CommonHandler;
using Handler::PlayHandler;
using Logic::Guide::GuideManager;
using Logic::Play::ResultPage;
using Message::MessageCmd;
using Message::Messager;
using UI::Extension::ButtonExtension;
using UI::GameNavigation::BottomNavigationForbidReason;
using View::Play::PlayViewDefine;
using namespace Platform::Analyze;

namespace UI::MagicGift {
namespace {

constexpr auto& Translate = Locale::LocaleManager::Translate;

// Positions of the panel. With something below it the panel stands 200 higher, at 230 instead of
// 30.
constexpr Engine::Vec2 Alone{0, 30}, AboveBoard{0, 230};
constexpr float UntilCloud = 0.5f;  // seconds

// The page is gone, then the board.
void Leave(bool withTip, std::function<void()> change) {
    // Everything is captured by value because this runs half a second later, when the caller has
    // returned. CurMinLine is read only then: 7 at that moment passes 8 to LeaveBoard.
    Delay::DelayViewManager::Instance()->Delay(
        UntilCloud, [=] { ResultPage::LeaveBoard(GridData::Instance()->CurMinLine + 1, withTip, change); });
}

}  // namespace

void MagicGiftLevelEnterPage::Init() {
    ui_ = Get<MagicGiftLevelEnterUI>();
    // The panel needs the bindings, so it can be built only after ui_ is set; that is why event_
    // is an optional. The listeners below use it without a check and rely on this line.
    event_.emplace(*ui_);
    sales_.Init({ui_->RemoveAdsBoardGo, ui_->PriceTextText, ui_->DiscountPriceTextText, ui_->CoinNumText, ui_->BoardGo},
                "未读取到去广告商品信息");
    ButtonExtension::AddListener(ui_->PlayBtn, [this] { OnClickPlay(); });
    ButtonExtension::AddListener(ui_->CloseBtn, [this] { OnClickClose(); });
    ButtonExtension::AddListener(ui_->InfoBtnBtn, [this] { event_->OnClickInfo(); });
    ButtonExtension::AddListener(ui_->ActStartBtnBtn, [this] { event_->OnClickActStart(); });
    ButtonExtension::AddListener(ui_->SaveBtnBtn, [this] { OnClickSave(); });
    ui_->ActStartTextText->Lang("203");
    ui_->TipText->Lang("548");
}

// The arguments by position are the source, the number of the level, the call for entering and the
// call for staying away.
void MagicGiftLevelEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    auto source = args.Get<std::string>(0);
    viewLevelId_ = args.Get<int>(1);
    enterCallBack_ = args.Get<Action>(2);
    quitCallBack_ = args.Get<Action>(3);
    // Two numbers from here on: viewLevelId_ is what the title and the stars go by, levelId_ is
    // what the config, the lock and the start of the level use.
    levelId_ = LevelDataManager::Instance()->GetFixLevelId(false, viewLevelId_);
    // Everything that is shown below depends on this flag, so it must be set before the first of
    // those calls.
    isFail_ = source == "gameFail";
    isClicked_ = false;
    // Clear takes this reason back; the two must stay paired, or the navigation bar keeps it after
    // the page is gone.
    Messager::Dispatch(MessageCmd::AddForbidNavigationReason, BottomNavigationForbidReason::LevelEnter);
    CommonHandler::DoCheckLevel();
    ReportOpening(source);

    if (isFail_) Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::GamePlayGameOver);
    else ShowStars();
    ui_->StarGo->SetActive(!isFail_);
    Resource::ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", ui_->TextBgImg, isFail_ ? "WindowNight" : "WindowDusk");
    ui_->OwlKelvor->Play(0, isFail_ ? "sigh" : "listen", true);
    ui_->MaxLevelCrownGo->SetActive(false);
    ShowWords();
    ShowDifficulty();
    ShowBottom();
    if (!isFail_) GuideManager::Instance()->GuideForGameEnd(false);
}

void MagicGiftLevelEnterPage::Clear() {
    GamePage::Clear();
    if (!isFail_) Messager::Dispatch(MessageCmd::GameLevelOpenBg);  // whichever way it was left
    // Closed by somebody else: whoever opened it still waits for an answer.
    Action quit = isClicked_ ? Action() : std::exchange(quitCallBack_, {});
    // If play or close was pressed, isClicked_ is set and this stays silent: after play nobody is
    // to hear of quitting, and after close OnClickClose makes the call itself. If the page is
    // closed from outside with no press, the call is made here.
    if (quit) quit();
    Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, BottomNavigationForbidReason::LevelEnter);
}

void MagicGiftLevelEnterPage::AddEvent() {
    events_.Click(ui_->PurchaseBtnBtn, &Level::SalesBoard::PurchaseRmAds);
    events_.Hear(MessageCmd::BuySuccess, [this](std::string /*productId*/, CommonReward::FlyRewardData) {
        // The sales board belongs to the dialog after a loss. Without the check a purchase could
        // bring it up before a level, beside an event or the save board.
        if (isFail_) sales_.Show();
    });
    events_.Hear(MessageCmd::NetworkError, [] { Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); });
    events_.Hear(MessageCmd::OnAuthLoginSuccess, [this](Platform::Auth::Data::ELoginType, bool /*isLogin*/) {
        // Once the account is known, ShowSaveProgressBoard returns false, so laying out the bottom
        // again removes the board and lets the panel sink back.
        if (ui_->SaveProgressBoardGo->IsActive()) ShowBottom();
    });
    events_.Hear(MessageCmd::ActivityEnd, [this](ActivityType) {
        // Done on both occasions, while the bottom is laid out again only before a level.
        Handler::BoosterHandler::ClearBoosterUseList();
        if (!isFail_) ShowBottom();  // nobody joins an event that is over
    });
}

void MagicGiftLevelEnterPage::ReportOpening(const std::string& source) const {
    struct Opening {
        const char* from;
        DlgShow::DlgNameEnum dialog;
        DlgShow::SourceEnum source;
        DlgShow::TimingEnum timing;
    };
    using enum DlgShow::DlgNameEnum;
    using enum DlgShow::SourceEnum;
    using enum DlgShow::TimingEnum;
    constexpr Opening Openings[] = {
        {"stageBtn", DlgNameMainStageDlg, SourceMainStageBtn, TimingClick},
        {"playBtn", DlgNameMainStageDlg, SourceMainPlayBtn, TimingClick},
        {"gameFail", DlgNameFailDlg, SourceGameScr, TimingAuto},
    };
    // A source that is not in the table is not reported, yet the dialog opens all the same.
    for (const Opening& opening : Openings) {
        if (source == opening.from) AnalyzeMgr::SendDlgShow(opening.dialog, opening.source, opening.timing);
    }
}

// --- What it shows

void MagicGiftLevelEnterPage::ShowStars() {
    // The counter is raised before it is compared. With 2 stars the tests are 1 <= 2, 2 <= 2 and 3
    // <= 2, so the third place shows the empty picture.
    int stars = LevelDataManager::Instance()->GetStarNum(viewLevelId_), star = 0;
    for (auto [won, empty] :
         {std::pair{ui_->Star1FGo, ui_->Star1BGo}, {ui_->Star2FGo, ui_->Star2BGo}, {ui_->Star3FGo, ui_->Star3BGo}}) {
        bool isWon = ++star <= stars;
        won->SetActive(isWon);
        empty->SetActive(!isWon);
    }
}

void MagicGiftLevelEnterPage::ShowWords() {
    const auto& levels = *LevelDataManager::Instance();
    bool isLocked = levels.IsLevelLock(levelId_, Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights());
    ui_->TitleText->Lang("1", static_cast<float>(viewLevelId_));
    // This condition and the next are exact opposites, so one of the two play labels is always
    // visible. After a loss the lock does not count. Both labels get their text, whichever is
    // shown.
    ui_->OldPlayBtnGo->SetActive(isLocked && !isFail_);
    ui_->NewPlayTextGo->SetActive(!isLocked || isFail_);
    for (auto* label : {ui_->PlayTextText, ui_->NewPlayTextText}) label->Lang(isFail_ ? "345" : "3");

    const auto* stage = levels.GetConfig(levelId_);
    // Mirrors the branches below: the line is visible exactly when one of them fills it, so no
    // text from an earlier opening can remain.
    ui_->AlmostGo->SetActive(isFail_ || isLocked || stage);
    if (isFail_) {
        int left = GridData::Instance()->GetGoalCount(GameDataManager::Instance()->GamePlayMode);
        // Two texts joined by a line break, the second with the count of missing goals put in.
        ui_->AlmostText->SetText(Translate("343") + "\n" + Engine::FormatText(Translate("344"), {left}));
    } else if (isLocked) {
        ui_->AlmostText->Lang("856");
    } else if (stage) {
        int extra = PlayHandler::ExtraMovesFor(viewLevelId_);
        // A level with 20 moves and 3 extra reads "20 + 3"; without extra moves it reads just
        // "20".
        std::string moves = std::to_string(stage->Move) + (extra > 0 ? " + " + std::to_string(extra) : "");
        ui_->AlmostText->Lang("2", moves);
    }
}

void MagicGiftLevelEnterPage::ShowDifficulty() {
    const auto* stage = LevelDataManager::Instance()->GetConfig(levelId_);
    // A level without a config takes the Easy look, in which the label for hard levels is hidden.
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    auto colors = Level::DifficultyColors::Of(mode);
    auto show = [](Engine::Image* image, const std::string& sprite) {
        Resource::ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", image, sprite);
    };
    show(ui_->BgImg, PlayViewDefine::GetDifficultyBg(mode));
    show(ui_->TitleBarImg, PlayViewDefine::GetTitleBgName(mode));
    show(ui_->TitleBar2Img, PlayViewDefine::GetTitleBgName(mode));
    for (auto* star : {ui_->Star1BImg, ui_->Star2BImg, ui_->Star3BImg}) show(star, PlayViewDefine::GetDifficultyStarBg(mode));
    ui_->CloseImg->SetColor(colors.Close);
    ui_->HardTextOutline->SetColor(colors.Outline);
    ui_->TitleOutline->SetColor(colors.Outline);
    ui_->TitleShadow->SetColor(colors.Outline);
    ui_->AlmostText->SetColor(colors.Text);
    ui_->HardTextGo->SetActive(mode != LevelMode::Easy);
    ui_->HardTextText->Lang(mode == LevelMode::SuperHard ? "400" : "399");
}

// At most one thing stands below the dialog.
void MagicGiftLevelEnterPage::ShowBottom() {
    // All three are hidden first because this also runs while the page is open, after a login or
    // the end of an event, and something may still stand there.
    event_->Hide();
    sales_.Hide();
    ui_->SaveProgressBoardGo->SetActive(false);
    // The order is the priority: the save board is tried only if the event panel did not show,
    // because || stops at the first true. Both occasions yield whether anything is visible, which
    // places the panel.
    bool isShown = isFail_ ? sales_.Show() : event_->Show([this] { Enter(); }) || ShowSaveProgressBoard();
    // A fixed position and not a shift, so repeated calls do not add up.
    ui_->PanelGroupTrans->SetAnchoredPosition(isShown ? AboveBoard : Alone);
}

// For who has no account yet.
bool MagicGiftLevelEnterPage::ShowSaveProgressBoard() {
    const auto& accounts = *Platform::Auth::Data::AbstractAuthDataManager::Instance();
    // One of the two logins is enough to make the offer pointless.
    if (accounts.AlreadyLoginFacebook() || accounts.AlreadyLoginApple()) return false;
    ui_->SaveProgressBoardGo->SetActive(true);
    ui_->SaveTextText->Lang("541");
    return true;
}

void MagicGiftLevelEnterPage::OnClickSave() {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameConnectDlg, DlgShow::SourceEnum::SourceMainStageDlg,
                            DlgShow::TimingEnum::TimingClick);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameProgressBtn, BtnClick::SourceEnum::SourceMainStageDlg,
                             BtnClick::TimingEnum::TimingVoid);
    UIManager::Instance()->OpenPage(UIType::CloudStoreSaveProgress);
}

// --- Into the level

void MagicGiftLevelEnterPage::Enter() {
    // The member is emptied before the call, so entering again does nothing. An opener that gave
    // no callback is fine, too.
    if (Action call = std::exchange(enterCallBack_, {})) call();
}

void MagicGiftLevelEnterPage::OnClickPlay() {
    if (isClicked_) return;
    if (isFail_) return Retry();
    using GameFrom = PlayHandler::GameFrom;
    GameFrom from = Data::Analyze::AnalyzeDataManager::Instance()->TotalCount() >= 1 ? GameFrom::LevelEnter : GameFrom::NewUser;
    // Overrides the choice above, so a running event wins over both LevelEnter and NewUser.
    if (ActivityDataManager::Instance()->IsState(ActivityType::MagicGift, ActivityState::Opening)) from = GameFrom::MagicGift;
    // A locked level asks for an ad first, and leaves the dialog open when there is none.
    PlayHandler::OnClickPlayLevel(levelId_, from, viewLevelId_, [this] {
        // Set only when the level is really entered, not on the press, so play can be pressed
        // again if the ad did not come. It stands before Enter because that call may close the
        // page, and Clear reads the flag.
        isClicked_ = true;
        Enter();
    });
}

void MagicGiftLevelEnterPage::Retry() {
    // Set before ClosePage, so that Clear does not tell the opener that the player stayed away.
    isClicked_ = true;
    Enter();
    UIManager::Instance()->ClosePage(UIType);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRetryBtn, BtnClick::SourceEnum::SourceFailDlg,
                             BtnClick::TimingEnum::TimingVoid);
    // The numbers are copied into the call instead of reaching for the page: by the time it runs,
    // the page is closed and may have been opened for another level.
    Leave(CommonHandler::CheckCanShowLoadingTipOnEnterLevel(), [level = levelId_, view = viewLevelId_] {
        if (!PlayHandler::PlayLevel(level, PlayHandler::GameFrom::FailRetry, view))
            ResultPage::OpenHome(ResultPage::CloudLeaveTime);
    });
}

// --- Not now

void MagicGiftLevelEnterPage::OnClickClose() {
    // Reads the old value and sets the flag in one go, so a second press, or one after play was
    // accepted, ends here.
    if (std::exchange(isClicked_, true)) return;
    // Boosters chosen for this level must not be carried into another one.
    Handler::BoosterHandler::ClearBoosterUseList();
    UIManager::Instance()->ClosePage(UIType);
    if (isFail_) {
        Leave(false, [] {
            ResultPage::OpenHome(ResultPage::CloudLeaveTime);
            AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceFailDlg);
        });
    }
    // Called at once, even after a loss, where the way home above still waits for its delay.
    if (Action call = std::exchange(quitCallBack_, {})) call();
}

}  // namespace UI::MagicGift
