/*
 * Shows the wins of the gift event as a hat that changes with each finished stage, a badge with
 * the stage number and a bar for the stage in progress. The total drawn is kept in wins_;
 * PlaceOf() splits it into a stage and the wins within it. When the progress message comes, the
 * arrival clip plays first, then Advance() spreads the new wins over the stages and FillStage()
 * queues one animation after another.
 */
#include "ui/home/icon/MagicGiftIcon.h"

#include <algorithm>
#include <string>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "ui/framework/UIManager.h"

using Data::MagicGift::MagicGiftDataMgr;
using Delay::DelayViewManager;
using Handler::MagicGiftHandler;
using Message::MessageCmd;
using namespace Platform::Analyze;

namespace UI::GameLevel {
namespace {

constexpr int LastStage = 5;

int StageCount() { return static_cast<int>(Config::ConfMagicGift::Data.Count()); }

// In which stage so many wins are, and how many of them count for it.
struct Place {
    int stage, wins;
};
// Searches from the last stage down for the first whose predecessors are all paid for. If stage 1
// ends at 3 wins in total and stage 2 at 8, then 5 wins give stage 2 with 2 wins.
Place PlaceOf(int wins) {
    for (int stage = LastStage; stage > 1; --stage) {
        int before = MagicGiftHandler::GetAllProgressById(stage - 1);
        if (wins >= before) return {stage, wins - before};
    }
    return {1, wins};
}

std::string SkinOf(int stage) { return "cap" + std::to_string(stage); }

}  // namespace

void GameLevelMagicGiftIcon::OnInit() {
    wins_ = MagicGiftDataMgr::Instance()->WinCount();
    Place place = PlaceOf(wins_);
    DrawStage(place.stage, place.wins);
}

void GameLevelMagicGiftIcon::Show() {
    EventIcon::Show();
    const auto& gift = *MagicGiftDataMgr::Instance();
    if (gift.MagicFlagNum == 0 && gift.WinCount() != wins_) OnInit();
    redDot_->SetActive(IsState(ActivityState::WaitGuideEnd));
}

void GameLevelMagicGiftIcon::ShowLevel(int level) {
    level_->GetNode().Parent()->SetActive(level > 0);  // with its badge
    level_->SetText(std::to_string(level));
}

void GameLevelMagicGiftIcon::DrawStage(int stage, int wins) {
    int needed = MagicGiftHandler::GetMagicProgress(stage);
    // Hat and badge show the last finished stage, not the one in progress: in an unfinished stage
    // 1 this is 0, and ShowLevel() hides the badge.
    int reached = wins < needed ? stage - 1 : stage;
    hat_->SetSkin(SkinOf(reached));
    hat_->Play(0, "idle", true);
    ShowLevel(reached);
    bar_->SetProgress(needed > 0 ? std::min(static_cast<float>(wins) / static_cast<float>(needed), 1.0f) : 0);
}

void GameLevelMagicGiftIcon::AddEvent() {
    EventIcon::AddEvent();
    events_.Hear(MessageCmd::PlayMagicGiftProgressAnim, [this](int) {
        get_->Play("CommonIconGet");
        // The icon may be destroyed before the clip ends, so the delayed call holds a handle and
        // tests it.
        DelayViewManager::Instance()->Delay(get_->Length("CommonIconGet"), [icon = Engine::Handle<GameLevelMagicGiftIcon>(this)] {
            if (icon) icon->Advance();
        });
    });
}

// From the wins that are drawn to those that were won, stage by stage.
void GameLevelMagicGiftIcon::Advance() {
    if (StageCount() == 0) return Log::D::Error("[ConfMagicGift] Config is null");
    Place place = PlaceOf(wins_);
    int left = MagicGiftDataMgr::Instance()->WinCount() - wins_;
    // Taken up before anything moves, so a second message during the animation does not count the
    // same wins again.
    wins_ += left;
    float delay = 0;
    // The first stage starts from its wins already drawn, later ones from 0. The last row of the
    // table is not filled: with 6 rows, stages 1 to 5 are.
    for (int stage = place.stage, from = place.wins; stage < StageCount() && left > 0; ++stage, from = 0) {
        int wins = std::min(left, MagicGiftHandler::GetMagicProgress(stage) - from);
        // FillStage() gets the time used up so far and returns its own, so each stage starts when
        // the one before it ends.
        delay += FillStage(stage, from, wins, delay);
        left -= wins;
    }
}

float GameLevelMagicGiftIcon::FillStage(int stage, int from, int wins, float delay) {
    constexpr float EachWin = 0.15f, Least = 0.2f, SlowStart = 0.5f;
    constexpr int Many = 6;
    // Few wins get extra time to be seen: 4 wins take 0.6 + 0.2 + 0.5 = 1.3 seconds, while 6 take
    // 0.9 + 0.2 = 1.1.
    float seconds = static_cast<float>(wins) * EachWin + Least + (wins < Many ? SlowStart : 0);
    int needed = MagicGiftHandler::GetMagicProgress(stage), reached = from + wins;
    if (needed <= 0) return 0;
    auto part = [needed](int value) { return static_cast<float>(value) / static_cast<float>(needed); };
    DelayViewManager::Instance()->Delay(delay, [=, this, icon = Engine::Handle<GameLevelMagicGiftIcon>(this)] {
        if (!icon) return;
        bar_->SetProgress(part(from));
        bar_->AddProgressAnim(part(reached), seconds, [=, this] {
            Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level2);
            ShowLevel(stage - 1);
            if (reached == needed) FinishStage(stage);
        });
    });
    return seconds;
}

void GameLevelMagicGiftIcon::FinishStage(int stage) {
    hat_->SetSkin(SkinOf(stage));
    hat_->Play(0, "trans");
    hat_->Queue(0, "idle", true);
    ShowLevel(stage);
    // The bar is emptied for the next stage, but stays full after the last stage that Advance()
    // can fill.
    if (stage < StageCount() - 1) bar_->SetProgress(0);
}

void GameLevelMagicGiftIcon::OnClickBtn() {
    if (UIManager::Instance()->CheckPageIsOpening(UIType::MagicGiftMain)) return;  // two quick taps
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameMagicIcon, BtnClick::SourceEnum::SourceMainScr,
                             BtnClick::TimingEnum::TimingVoid);
    bool isFirst = IsState(ActivityState::Opening) && !MagicGiftDataMgr::Instance()->IsOpening();
    UIManager::Instance()->OpenPage(UIType::MagicGiftMain, {isFirst});
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameMagicDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
}

}  // namespace UI::GameLevel
