/*
 * Celebrates a won level by showing the totals from before the win, playing the stars, then
 * raising coins and stars to the new totals. Prepare copies the six opening numbers into totals_,
 * which the later steps read, and InAnimComplete starts the counting. Next and replay share the
 * flags starIsFlying_ and isClicked_, and both go through AfterChest, so that a chest the level
 * has earned comes before the way on.
 */
#include "ui/retired/LevelVictoryPage.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/config/LevelTables.h"
#include "core/resource/ResDefine.h"
#include "core/resource/ResManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"
#include "events/chest/LevelChestDataManager.h"
#include "guide/GuideManager.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/LevelChestHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/bindings/LevelVictoryUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/CoinItem.h"
#include "ui/home/GameNavigation.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::Play::Game::GameDataManager;
using Handler::PlayHandler;
using Logic::Play::ResultPage;

namespace UI::Level {
namespace {

constexpr float StarStep = 0.3f, StarBeat = 0.075f, StarCount = 0.15f, CoinFlight = 0.6f;  // seconds

// A level without a config entry counts as Easy, which keeps the hard level banner hidden.
LevelMode ModeOf(int level) {
    const auto* stage = LevelDataManager::Instance()->GetConfig(level);
    return stage ? stage->DifficultLv : LevelMode::Easy;
}

}  // namespace

void LevelVictoryPage::Init() {
    ui_ = Get<LevelVictoryUI>();
    stars_ = {ui_->Start1FgAnim, ui_->Start2FgAnim, ui_->Start3FgAnim};
    // The room the fill can take: the bar's width less the fill's offset on both sides. A bar of
    // 300 with an offset of 10 leaves 280.
    barWidth_ = ui_->ProgressBarTrans->SizeDelta().x - 2 * ui_->ProgressFgTrans->AnchoredPosition().x;
    ui_->ScoreTextText->Lang("10");
    ui_->NextTextText->Lang("11");
}

void LevelVictoryPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // Routines of an earlier showing must end before the flags are reset and ShowStars starts new
    // ones, or an old AllowButtons could clear starIsFlying_ too early.
    StopRoutines();
    isClicked_ = starIsFlying_ = false;
    // The order of the arguments must match the order of the fields in Totals: stars, coins, then
    // the level's own stars, each old before new.
    totals_ = {args.Get<int>(0), args.Get<int>(1), args.Get<int>(2), args.Get<int>(3), args.Get<int>(4), args.Get<int>(5)};
    const auto& game = *GameDataManager::Instance();
    ui_->HeadTextText->Lang("1", static_cast<float>(game.ViewLevelId));
    ui_->ScoreText->SetText(std::to_string(game.Score));
    ui_->CoinItemCoinItem->SetCoinNum(totals_.oldCoins);
    ui_->StarNumText->SetText(std::to_string(totals_.oldStars));
    ui_->CloseBtnGo->SetActive(false);
    ShowDifficulty();
    ShowExtras();
    ShowStars(totals_.newOwn);
}

void LevelVictoryPage::AddEvent() {
    events_.Click(ui_->NextBtnBtn, [this] { OnNext(); });
    events_.Click(ui_->ReplayBtnBtn, [this] { OnReplay(); });
}

void LevelVictoryPage::ShowDifficulty() {
    LevelMode mode = ModeOf(GameDataManager::Instance()->ViewLevelId);
    bool isSuper = mode == LevelMode::SuperHard;
    ui_->HardLevelBgGo->SetActive(mode != LevelMode::Easy);
    ui_->HardLevelTextText->Lang(isSuper ? "400" : "399");
    ui_->HardLevelStarImg->SetColor(isSuper ? Resource::ResDefine::SuperHardColor : Resource::ResDefine::HardColor);
}

void LevelVictoryPage::ShowExtras() {
    int coins = totals_.newCoins - totals_.oldCoins;
    ui_->AddCoinGo->SetActive(coins > 0);
    ui_->AddCoinTextText->SetText(fmt::format("+{}", coins));
    for (auto* absent : {ui_->AddPetFoodGo, ui_->AddQuestGo, ui_->PetFoodGo}) absent->SetActive(false);
    ui_->EmptyGo->SetActive(true);
    ui_->MaxLevelTextGo->SetActive(false);

    const auto& chests = *Data::LevelChest::LevelChestDataManager::Instance();
    // Counted from the last chest: with chests at 10 and 20, level 14 gives done 4, all 10 and a
    // bar filled to 0.4. If all is 0 or less, part stays 0 without a division and the whole chest
    // row is hidden.
    int done = GameDataManager::Instance()->ViewLevelId - chests.LastLevel(), all = chests.NextLevel() - chests.LastLevel();
    float part = all > 0 ? std::clamp(static_cast<float>(done) / static_cast<float>(all), 0.0f, 1.0f) : 0;
    ui_->LevelChestGo->SetActive(all > 0);
    ui_->LevelProgressTextText->SetText(fmt::format("{}/{}", done, all));
    ui_->ProgressFgTrans->SetSizeDelta({barWidth_ * part, ui_->ProgressFgTrans->SizeDelta().y});
    // Comparing a float with 1 is exact here, since clamp returns 1.0f itself once done reaches
    // all.
    ui_->ChestOpenIconGo->SetActive(part == 1);
    ui_->ChestWaitIconGo->SetActive(part < 1);
}

// --- Stars

void LevelVictoryPage::ShowStars(int count) {
    // Every star is hidden first, as the page may still show those of an earlier win. A count
    // above the three stars has no further effect.
    for (int i = 0; i < static_cast<int>(stars_.size()); ++i) {
        stars_[static_cast<std::size_t>(i)]->GetNode().SetActive(false);
        if (i < count) StartRoutine(ShowStar(i));
    }
    // Without stars starIsFlying_ stays false, so the buttons work at once, and the guide isn't
    // called.
    if (count > 0) StartRoutine(AllowButtons());
}

Engine::Routine LevelVictoryPage::ShowStar(int index) {
    // Stars start one after another: index 0 at once, index 1 after 0.3 s, index 2 after 0.6 s.
    co_await Engine::Seconds(StarStep * static_cast<float>(index));
    auto* star = stars_[static_cast<std::size_t>(index)];
    star->GetNode().SetActive(true);
    star->Play();
}

Engine::Routine LevelVictoryPage::AllowButtons() {
    starIsFlying_ = true;
    co_await Engine::Seconds(stars_.front()->Length());
    starIsFlying_ = false;
    Logic::Guide::GuideManager::Instance()->GuideForGameEnd(true);
}

void LevelVictoryPage::InAnimComplete() {
    float wait = stars_.front()->Length();
    Engine::Timer(wait, [this] { CountUp(); }).SetOwner(GetNode());
}

void LevelVictoryPage::CountUp() {
    ui_->CoinItemCoinItem->RefreshCoinNumByTavrel(totals_.oldCoins, totals_.newCoins, CoinFlight, StarBeat);
    // The star number jumps to the new total in one step, after 0.15 s for each star gained, so
    // 0.3 s for two. With no gain the old number stays.
    int gained = totals_.newStars - totals_.oldStars;
    if (gained <= 0) return;
    Engine::Timer(StarCount * static_cast<float>(gained), [this] {
        ui_->StarNumText->SetText(std::to_string(totals_.newStars));
    }).SetOwner(GetNode());
}

// --- The way on

void LevelVictoryPage::OnNext() {
    // The order of the two checks matters: while the stars fly, isClicked_ isn't touched, so an
    // early tap doesn't use up the one click allowed until the next Prepare.
    if (starIsFlying_ || std::exchange(isClicked_, true)) return;
    AfterChest([] { GoHome(); });
}

void LevelVictoryPage::OnReplay() {
    if (starIsFlying_ || std::exchange(isClicked_, true)) return;
    UIManager::Instance()->OpenPage(UIType::LoadingCloud, {Handler::CommonHandler::CheckCanShowLoadingTipOnEnterLevel()});
    AfterChest([] {
        // Captures nothing of the page and reads the level ids when it runs, which may be after
        // the chest.
        const auto& game = *GameDataManager::Instance();
        PlayHandler::PlayLevel(game.LevelId, PlayHandler::GameFrom::WinRetry, game.ViewLevelId);
    });
}

void LevelVictoryPage::AfterChest(Action then) {
    int level = GameDataManager::Instance()->ViewLevelId;
    // No own stars before means the level was never won. With the next chest at 20, a first win of
    // level 20 opens it and passes on what follows; a repeated win goes straight on.
    bool isFirstWin = totals_.oldOwn == 0;
    bool hasChest = Data::LevelChest::LevelChestDataManager::Instance()->NextLevel() == level;
    if (isFirstWin && hasChest) Handler::LevelChestHandler::OpenChest(level, then);
    else then();
}

void LevelVictoryPage::GoHome() {
    using namespace GameNavigation;
    UIManager::Instance()->OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::FromLevel, BottomNavigation::GameLevel,
                                                                nullptr, GameLevelFrom::FromLevel});
}

}  // namespace UI::Level
