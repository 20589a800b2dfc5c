/*
 * Fills and runs the dialog that offers more moves once a level has none left. Prepare keeps the
 * way of paying in type_, which ShowOffer and IsForCoins read later, then fills the texts, colours
 * the page by difficulty and holds input back for a moment. The buttons report the press and hand
 * the choice to LogicManager; giving up is the one choice after which the page closes itself.
 * Music is turned down in Prepare and set back in Clear, so the two belong together.
 */
#include "ui/level/LevelOutMovePage.h"

#include <fmt/format.h>

#include "core/config/CommonTable.h"
#include "core/config/LevelTables.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/ui/Image.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayCoins.h"
#include "play/level/ShowLevelOutCmd.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/view/PlayViewDefine.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/LevelOutMoveUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/DifficultyColors.h"
#include "ui/level/Notch.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::GameType;
using Data::Play::Grid::GridData;
using Logic::LogicManager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Resource::ResManager;
using Sound::SoundManager;
using View::Play::PlayViewDefine;

namespace UI::Level {
namespace {

// A factor on MusicVolume, not a volume of its own: with MusicVolume at 0.5 the dialog asks for
// 0.05.
constexpr float LowMusic = 0.1f;
constexpr float RestTime = 1;  // seconds from the opening on

// Asked for anew at each use, so the label in ShowOffer and the check in OnClickAddMove draw on
// the same offer.
int Price() { return Logic::Play::PlayCmd::ShowLevelOutCmd::GetOffer().Price; }

void Report(BtnClick::TimingEnum what) {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameOutmoveBtn, BtnClick::SourceEnum::SourceOutmoveDlg, what);
}

// Picks the look of the dialog. A Dc game, a level without a config and a mode other than Hard or
// SuperHard all end as Easy, so callers need no null check.
LevelMode Difficulty() {
    if (GameDataManager::Instance()->GameType == GameType::Dc) return LevelMode::Easy;
    const auto& levels = *LevelDataManager::Instance();
    const auto* stage = levels.GetConfig(levels.GetIndexLevel());
    bool isHard = stage && (stage->DifficultLv == LevelMode::Hard || stage->DifficultLv == LevelMode::SuperHard);
    return isHard ? stage->DifficultLv : LevelMode::Easy;
}

}  // namespace

void LevelOutMovePage::Init() {
    ui_ = Get<LevelOutMoveUI>();
    HasCoins(ui_->CoinItemCoinItem, ui_->CoinItemBtn, Logic::FlyPfx::FlyPage::OutMove);
    // This moves the bar from where it stands now, so it belongs here and not in Prepare: a second
    // call would push it down once more.
    StandBelowNotch(*ui_->TopUITrans);
    ui_->TitleText->Lang("13");
    ui_->ORText->Lang("1901");
    ui_->BombTextText->Lang("602");
    ui_->RocketTextText->Lang("602");
    ui_->TipText->Lang("39");
}

void LevelOutMovePage::Prepare(const PageArgs& args) {
    CoinDialog::Prepare(args);
    auto& sounds = *SoundManager::Instance();
    sounds.SetMusicVolume(sounds.MusicVolume * LowMusic);
    sounds.PlaySound(Sound::SoundIndex::GamePlayOutMove);

    // Must come before ShowOffer, which reads type_ to decide whether the ad's part is visible.
    type_ = args.Get<OutMoveType>(4);
    ui_->TipGo->SetActive(false);
    ShowRest();
    ShowOffer(args.Get<bool>(0), args.Get<bool>(1), args.Get<int>(3));
    ShowDifficulty();

    // It comes when the next shot may be on its way already, and that must not buy anything.
    auto& pages = *UIManager::Instance();
    pages.AddForbidInputReason(ForbidInputReason::ButtonScale);
    // Takes back the same reason that was just added, with RestTime as the delay. If the two
    // reasons differed, the added one would stay and input would remain blocked.
    pages.RemoveForbidOperate(ForbidInputReason::ButtonScale, RestTime);
}

// More letters may stand on the board than the word needs.
void LevelOutMovePage::ShowRest() {
    const auto& game = *GameDataManager::Instance();
    bool isWord = game.GamePlayMode == GamePlayMode::Word, isPot = game.GamePlayMode == GamePlayMode::SavePot;
    // The size is cast to int before the subtraction, which would otherwise be unsigned. A word of
    // 5 letters with GetWordNum at 3 leaves 2.
    int left = isWord ? static_cast<int>(game.WordList.size()) - game.GetWordNum()
                      : GridData::Instance()->GetGoalCount(game.GamePlayMode);
    const char* text = isWord ? "528" : isPot ? "529" : "344";
    ui_->LeftTextText->Lang(text, static_cast<float>(left));
}

// The plain text about moves stands in for the pictures: it is visible only when neither bomb nor
// laser is. The number in it comes from the opener, while the two button labels take theirs from
// the common config.
void LevelOutMovePage::ShowOffer(bool hasBomb, bool hasLaser, int moves) {
    const auto& common = *Config::ConfCommon::Get(0);
    ui_->BombGo->SetActive(hasBomb);
    ui_->RocketGo->SetActive(hasLaser);
    ui_->AddMoveText2Go->SetActive(!hasBomb && !hasLaser);
    ui_->AddMoveText2Text->Lang("65", static_cast<float>(moves));
    ui_->AdBgGo->SetActive(type_ == OutMoveType::CoinAndAd);
    ui_->ORGo->SetActive(type_ == OutMoveType::CoinAndAd);
    ui_->AddMovesTextText->Lang("302", static_cast<float>(common.MovesByAds));
    ui_->MovesTextText->SetText(fmt::format("+{}", common.MovesByCoin));
    ui_->PlayTextText->SetText(std::to_string(Price()));
}

void LevelOutMovePage::ShowDifficulty() {
    LevelMode mode = Difficulty();
    auto show = [](Engine::Image* image, const std::string& sprite) {
        ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", image, sprite);
    };
    show(ui_->BgImg, PlayViewDefine::GetDifficultyBg(mode));
    show(ui_->AdBgIconImg, PlayViewDefine::GetDifficultyBg(mode));
    show(ui_->TitleBarImg, PlayViewDefine::GetTitleBgName(mode));
    show(ui_->TitleBar2Img, PlayViewDefine::GetTitleBgName(mode));
    ui_->CloseImg->SetColor(DifficultyColors::Of(mode).Close);
}

void LevelOutMovePage::AddEvent() {
    CoinDialog::AddEvent();
    events_.Click(ui_->CoinBtnBgBtn, [this] { OnClickAddMove(); });
    events_.Click(ui_->MovesBtnBtn, [this] { OnClickWatchAd(); });
    events_.Click(ui_->CloseBtn, [this] { OnBtnCloseClicked(); });
    // A failed ad only brings up the network message; this handler leaves the page open, so the
    // player can still choose.
    events_.Hear(Message::MessageCmd::AdFail, [] { Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); });
}

// However it ends, the level's music or the next one is heard again.
void LevelOutMovePage::Clear() {
    CoinDialog::Clear();
    auto& sounds = *SoundManager::Instance();
    // The same call as in Prepare but without LowMusic, which ends the quiet.
    sounds.SetMusicVolume(sounds.MusicVolume);
}

LevelOutMovePage::ShopSource LevelOutMovePage::Source() const {
    return {OrderPay::OriginalSourceEnum::OriginalSourceOutmoveDlg, ItemBtnClick::OriginalSourceEnum::OriginalSourceOutmoveDlg,
            DlgShow::SourceEnum::SourceOutmoveDlg};
}

// Coins are tried only if type_ allows them; with another type this button acts as the ad button.
// The purchase is reported after CanPay, so a player sent to the shop does not count as a buyer.
void LevelOutMovePage::OnClickAddMove() {
    if (!IsForCoins()) return OnClickWatchAd();
    if (!Logic::Play::PlayCoins::CanPay(Price())) return OpenShop();
    Report(BtnClick::TimingEnum::TimingBuy);
    LogicManager::Instance()->OnClickAddMoveByCoin();
}

void LevelOutMovePage::OnClickWatchAd() {
    Report(BtnClick::TimingEnum::TimingWatch);
    LogicManager::Instance()->OnClickAddMoveThree();
}

// Tells the logic first that the moves are declined, then closes. The paths for coins and ads have
// no ClosePage here.
void LevelOutMovePage::OnBtnCloseClicked() {
    Report(BtnClick::TimingEnum::TimingClose);
    LogicManager::Instance()->ForgiveAddMove();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::Level
