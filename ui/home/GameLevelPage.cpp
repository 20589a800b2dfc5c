#include "ui/home/GameLevelPage.h"

#include <algorithm>

#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "guide/GuideManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/CoinItem.h"
#include "ui/home/LevelMap.h"
#include "ui/level/Notch.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Engine::Button;
using Handler::ShopHandler;
using Logic::Cmd::CmdManager;
using Logic::Cmd::ViewCmdTiming;
using Logic::FlyPfx::FlyPage;
using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Logic::Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;
using Resource::ResManager;

namespace UI::GameLevel {
namespace {

constexpr float BeforeNews = 0.1f;  // seconds, when no reward comes along

int GetPlayId() {
    const auto& levels = *LevelDataManager::Instance();
    return std::min(levels.NextLevelId(), levels.MaxLevelId);
}

// The words stay on one line.
std::string OneLine(std::string text) {
    constexpr const char* NoBreakSpace = "\u00A0";
    for (std::size_t at = text.find(' '); at != std::string::npos; at = text.find(' ', at + 1)) text.replace(at, 1, NoBreakSpace);
    return text;
}

}  // namespace

GameLevelPage::GameLevelPage() = default;
GameLevelPage::~GameLevelPage() = default;

// --- The page's life

void GameLevelPage::Init() {
    ui_ = Get<GameLevelUI>();
    for (Engine::UiRect* group : {ui_->TopUITrans, ui_->LeftUITrans, ui_->RightUITrans}) Level::StandBelowNotch(*group);
    map_ = std::make_unique<LevelMap>(*ui_);
    map_->Init([this](int level) { OnClickLevelItem(level); });
    Extension::ButtonExtension::AddListener(ui_->PlayBtnBtn, [this] { OnClickPlayBtn(); });
    lasting_.Hear(MessageCmd::EnterNavigationDrag, [this] { map_->SetCanDragInTabs(false); });
    lasting_.Hear(MessageCmd::ExitNavigationDrag, [this] { map_->SetCanDragInTabs(true); });
}

void GameLevelPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    ++opening_;
    canCheckGuide_ = false;
    auto reward = args.Get<CommonReward::RewardRef>(0);
    from_ = args.Get<GameLevelFrom>(1);
    float slideTime = args.Get<float>(2);
    OpenBg();

    bool isArrival = from_ == GameLevelFrom::EnterGame || from_ == GameLevelFrom::FromLevel;
    if (isArrival && Data::Settings::SettingsDataManager::Instance()->IsMusic())
        Sound::SoundManager::Instance()->PlayMusic(Sound::MusicIndex::MapBgm);

    ShowPlayButton();
    map_->Open(slideTime);
    ui_->StarNumText->SetText(std::to_string(LevelDataManager::Instance()->TotalStar()));
    Lock();
    wait_ = reward ? slideTime : slideTime + BeforeNews;
    ui_->CoinItemCoinItem->SetCoinNum(Logic::Play::PlayViewManager::Instance()->ViewCoinNum);
}

void GameLevelPage::AddEvent() {
    events_.Hear(MessageCmd::GameLevelSetOperate, [this](bool canOperate) {
        canOperate_ = canOperate;
        if (canOperate) map_->Rise();
    });
    events_.Hear(MessageCmd::GameLevelOpenBg, [this] { OpenBg(); });
    events_.Hear(MessageCmd::GameLevelCloseBg, [this] { CloseBg(); });
    events_.Hear(MessageCmd::EnterLoadCloudMoveSagaMap, [this] { map_->Sink(); });
    events_.Hear(MessageCmd::GameLevelMoveFloor, [this](int row) { map_->MoveToRow(row); });
    events_.Hear(MessageCmd::GameLevelSetDragSpeed, [this](float speed) { map_->SetDragSpeed(speed); });

    events_.Place("GameLevelCenterPos", *ui_->LoopViewGo);
    events_.Place("GameLevelCoinPos", *ui_->CoinIconGo);
    events_.Place("GameLevelPlayPos", *ui_->PlayBtnGo);
    auto& flights = *FlyPfxManager::Instance();
    flights.AddTransform(FlyPos::Coin, FlyPage::GameLevel, *ui_->CoinIconGo);
    flights.AddTransform(FlyPos::Item, FlyPage::GameLevel, *ui_->PlayBtnGo);

    Click(ui_->SettingsBtn, &GameLevelPage::OnClickSettings);
    Click(ui_->CoinItemBtn, &GameLevelPage::OnClickShop);
    Click(ui_->RararaHintBtn, &GameLevelPage::OnClickHints);
    StartEntry();
}

void GameLevelPage::RemoveEvent() {
    events_.Release();
    auto& flights = *FlyPfxManager::Instance();
    flights.RemoveTransform(FlyPos::Coin, FlyPage::GameLevel);
    flights.RemoveTransform(FlyPos::Item, FlyPage::GameLevel);
}

void GameLevelPage::Clear() {
    GamePage::Clear();
    ++opening_;
    map_->Close();
    CmdManager::Instance()->RunViewCmd(ViewCmdTiming::None);
    FlyPfxManager::Instance()->RemoveAllFlyPfx();
}

void GameLevelPage::SetVisible(bool isVisible) {
    GamePage::SetVisible(isVisible);
    ui_->MapStarPfxGo->SetActive(isVisible);
}

void GameLevelPage::SetOrder(int order) {
    ui_->Canvas->SetOrder(order - 1);
    ui_->EffStarParticleSys->SetOrder(order);
    ui_->ContentCanvas->SetOrder(order + 1);
}

void GameLevelPage::OnUpdate() { GamePage::OnUpdate(); }

void GameLevelPage::OpenBg() {
    isShow_ = true;
    for (Engine::Node* layer : {ui_->Bg1Go, ui_->Bg2Go}) layer->SetActive(true);
}

void GameLevelPage::CloseBg() {
    isShow_ = false;
    for (Engine::Node* layer : {ui_->Bg1Go, ui_->Bg2Go}) layer->SetActive(false);
}

void GameLevelPage::ShowPlayButton() {
    int level = GetPlayId();
    ui_->PlayNumText->Lang("1", std::to_string(level));
    ui_->PlayNumText->SetText(OneLine(ui_->PlayNumText->Text()));
    const auto* stage = LevelDataManager::Instance()->GetConfig(level);
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    bool isHard = mode == LevelMode::Hard, isSuperHard = mode == LevelMode::SuperHard;
    ResManager::LoadCommonBgSprite(ui_->PlayImg, isSuperHard ? "MapMainBtn2" : isHard ? "MapMainBtn1" : "MapMainBtn0");
    ui_->HardLevelBgGo->SetActive(mode != LevelMode::Easy);
    ResManager::LoadCommonBgSprite(ui_->HardLevelBgImg, isSuperHard ? "MainPanelHardLevelBg2"
                                                        : isHard    ? "MainPanelHardLevelBg1"
                                                                    : "MainPanelHardBg");
    ui_->HardLevelTextText->Lang(isSuperHard ? "400" : "399");
}

// --- From the opening to the first tap. An earlier opening has no say in it.

void GameLevelPage::Lock() {
    canOperate_ = false;
    map_->SetCanDragInPage(false);
}

void GameLevelPage::Unlock() {
    canOperate_ = true;
    map_->SetCanDragInPage(true);
}

void GameLevelPage::StartEntry() {
    Delay::DelayViewManager::Instance()->Delay(wait_, [this, opening = opening_] {
        if (opening == opening_) ShowNews();
    });
}

void GameLevelPage::ShowNews() {
    CmdManager::Instance()->RunViewCmd(ViewCmdTiming::EnterGameLevel, [this, opening = opening_] {
        CmdManager::Instance()->RunViewCmd(ViewCmdTiming::None);
        if (opening == opening_) CheckGuide(AllGuides);
    });
}

void GameLevelPage::CheckGuide(int id) {
    canCheckGuide_ = true;
    try {
        RunGuide(id);
    } catch (const std::exception& error) {
        Log::D::Error(error.what());
    }
    Unlock();
}

void GameLevelPage::RunGuide(int) {
    auto* guide = GuideManager::Instance();
    if (from_ == GameLevelFrom::FromLevel || from_ == GameLevelFrom::EnterGame) guide->GuideForBackMain();
}

// --- Buttons

bool GameLevelPage::CanPageOperate() { return canOperate_; }

void GameLevelPage::Click(Button* button, void (GameLevelPage::*action)()) {
    events_.Click(button, [this, action] {
        if (CanPageOperate()) (this->*action)();
    });
}

void GameLevelPage::OnClickPlayBtn() {
    if (CanPageOperate()) OpenLevel("playBtn", GetPlayId());
}

void GameLevelPage::OnClickLevelItem(int level) {
    if (!CanPageOperate()) return;
    OpenLevel("stageBtn", level);
}

void GameLevelPage::OpenLevel(const char*, int level) {
    Handler::PlayHandler::OnClickPlayLevel(level, Handler::PlayHandler::GameFrom::LevelEnter, level, {});
}

void GameLevelPage::OnClickSettings() { UIManager::Instance()->OpenPage(UIType::Settings); }

void GameLevelPage::OnClickShop() {
    ShopHandler::OpenShop(
        ShopHandler::OrderPay::OriginalSourceEnum::OriginalSourceMainScr,
        ShopHandler::ItemBtnClick::OriginalSourceEnum::OriginalSourceMainScr, [this] { SetVisible(false); },
        [this] {
            SetVisible(true);
            ui_->CoinItemCoinItem->SetCoinNum(Logic::Play::PlayViewManager::Instance()->ViewCoinNum);
        },
        Shop::ShopFrom::Enter, false);
}

void GameLevelPage::OnClickHints() { UIManager::Instance()->OpenPage(UIType::RararaHints); }

}  // namespace UI::GameLevel
