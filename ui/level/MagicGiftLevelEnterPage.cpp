#include "ui/level/MagicGiftLevelEnterPage.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/UiRect.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/view/PlayViewDefine.h"
#include "progress/handler/BoosterHandler.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/MagicGiftLevelEnterUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/CommonReward.h"
#include "ui/level/DifficultyColors.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Handler::CommonHandler;
using Handler::PlayHandler;
using Logic::Play::ResultPage;
using UI::Extension::ButtonExtension;
using View::Play::PlayViewDefine;
using namespace Platform::Analyze;

namespace UI::MagicGift {
namespace {

constexpr auto& Translate = Locale::LocaleManager::Translate;

constexpr Engine::Vec2 Alone{0, 0}, AboveSales{0, 160};
constexpr float UntilCloud = 0.5f, CloudLeaveTime = 5 / 3.0f;  // seconds

// The page is gone, then the board.
void Leave(bool withTip, std::function<void()> change) {
    Delay::DelayViewManager::Instance()->Delay(
        UntilCloud, [=] { ResultPage::LeaveBoard(GridData::Instance()->CurMinLine + 1, withTip, change); });
}

}  // namespace

void MagicGiftLevelEnterPage::Init() {
    ui_ = Get<MagicGiftLevelEnterUI>();
    ButtonExtension::AddListener(ui_->PlayBtn, [this] { OnClickPlay(); });
    ButtonExtension::AddListener(ui_->CloseBtn, [this] { OnClickClose(); });
    sales_.Init({ui_->RemoveAdsBoardGo, ui_->PriceTextText, ui_->DiscountPriceTextText, ui_->CoinNumText, ui_->BoardGo});
}

void MagicGiftLevelEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    viewLevelId_ = args.Get<int>(1);
    isClicked_ = false;
    CommonHandler::DoCheckLevel();
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameFailDlg, DlgShow::SourceEnum::SourceGameScr,
                            DlgShow::TimingEnum::TimingAuto);
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::GamePlayGameOver);

    int left = GridData::Instance()->GetGoalCount(GameDataManager::Instance()->GamePlayMode);
    ui_->StarGo->SetActive(false);
    ui_->TitleText->Lang("1", static_cast<float>(viewLevelId_));
    ui_->AlmostText->SetText(Translate("343") + "\n" + Engine::FormatText(Translate("344"), {left}));
    ui_->NewPlayTextText->Lang("345");
    ShowDifficulty();
    ui_->PanelGroupTrans->SetAnchoredPosition(sales_.Show() ? AboveSales : Alone);
}

void MagicGiftLevelEnterPage::AddEvent() {
    events_.Click(ui_->PurchaseBtnBtn, &Level::SalesBoard::PurchaseRmAds);
    events_.Hear(Message::MessageCmd::BuySuccess,
                 [this](std::string /*productId*/, CommonReward::FlyRewardData) { sales_.Show(); });
}

void MagicGiftLevelEnterPage::ShowDifficulty() {
    const auto& levels = *LevelDataManager::Instance();
    const auto* stage = levels.GetConfig(viewLevelId_);
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    auto colors = Level::DifficultyColors::Of(mode);
    auto show = [](Engine::Image* image, const std::string& sprite) {
        Resource::ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", image, sprite);
    };
    show(ui_->BgImg, PlayViewDefine::GetDifficultyBg(mode));
    show(ui_->TitleBarImg, PlayViewDefine::GetTitleBgName(mode));
    show(ui_->TitleBar2Img, PlayViewDefine::GetTitleBgName(mode));
    ui_->CloseImg->SetColor(colors.Close);
    ui_->HardTextOutline->SetColor(colors.Outline);
    ui_->TitleOutline->SetColor(colors.Outline);
    ui_->TitleShadow->SetColor(colors.Outline);
    ui_->AlmostText->SetColor(colors.Text);
    ui_->HardTextGo->SetActive(mode != LevelMode::Easy);
    ui_->HardTextText->Lang(mode == LevelMode::SuperHard ? "400" : "399");
}

void MagicGiftLevelEnterPage::OnClickPlay() {
    if (std::exchange(isClicked_, true)) return;
    UIManager::Instance()->ClosePage(UIType);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRetryBtn, BtnClick::SourceEnum::SourceFailDlg,
                             BtnClick::TimingEnum::TimingVoid);
    Leave(CommonHandler::CheckCanShowLoadingTipOnEnterLevel(),
          [level = viewLevelId_] { PlayHandler::PlayLevel(level, PlayHandler::GameFrom::FailRetry, level); });
}

void MagicGiftLevelEnterPage::OnClickClose() {
    if (std::exchange(isClicked_, true)) return;
    Handler::BoosterHandler::ClearBoosterUseList();
    UIManager::Instance()->ClosePage(UIType);
    Leave(false, [] {
        ResultPage::OpenHome(CloudLeaveTime);
        AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceFailDlg);
    });
}

}  // namespace UI::MagicGift
