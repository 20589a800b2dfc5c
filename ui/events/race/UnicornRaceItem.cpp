/*
 * Moves one racer along its lane by changing the width of the box at whose right end it stands.
 * SetShow puts the racer back on the line and then picks one of the routines or a fixed place. Run
 * is a plain run; Dash runs past the finish with effects around it and, for the player, goes on to
 * Celebrate. From there the work passes to timers that close the page and show the reward, and
 * these no longer depend on the lane.
 */
#include "ui/events/race/UnicornRaceItem.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/delay/DelayViewManager.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "progress/reward/ShowReward.h"
#include "ui/effects/PfxData.h"
#include "ui/effects/PfxManager.h"

namespace UI::UnicornRace {

using namespace View::Effect::Pfx;
using Base::PfxInfoFactory;
using Base::PfxOptions;
using Data::UnicornRace::UnicornRaceDataManager;
using Delay::DelayViewManager;
using Engine::Seconds;
using Resource::ResManager;
using UI::CommonReward::ChestKelvorType;

namespace {

constexpr int Player = UnicornRaceDataManager::Player;
constexpr int Medals = 3;
constexpr float RunTime = 1;
constexpr const char* MedalSprites[] = {"Unicorn1st", "Unicorn2nd", "Unicorn3rd"};

UnicornRaceDataManager& Race() { return *UnicornRaceDataManager::Instance(); }

bool HasMedal(int place) { return place >= 1 && place <= Medals; }

// The place goes along with effects that show its medal.
PfxManager::InfoRef ShowEffect(PfxType kind, Engine::Vec3 from, const PfxOptions& options, int place = 0) {
    auto info = PfxInfoFactory::Pop(kind, from, options);
    // Place 0 stands for no medal; such an effect gets no data.
    if (place > 0) {
        auto data = Base::PfxDataFactory::Pop<PfxData::IntPfxData>();
        data->value = place;
        info->Data = data;
    }
    PfxManager::Instance()->ShowEffect(info);
    return info;
}

}  // namespace

// Ends a dash wherever it is waiting, so its later steps do not come. The exchange leaves boom_
// empty, so the same effect is not broken twice. Timers that Celebrate has already set go on.
void UnicornRaceItem::Stop() {
    StopRoutines();
    PfxManager::Instance()->BreakEffect(std::exchange(boom_, {}));
}

void UnicornRaceItem::SetShow(const Racer& racer, RewardRef reward, Call rewardCall) {
    racer_ = racer;
    reward_ = std::move(reward);
    rewardCall_ = std::move(rewardCall);
    // The old routines must end before the lane is set up again, or a dash in progress would go on
    // with the new racer's data.
    StopRoutines();
    ShowRacer();
    int finish = Race().GetFinishLevel();
    bool hasArrived = racer.Progress >= finish;
    // Every racer starts from the line, also when the lane is shown again, and moves on from
    // there.
    StandAt(0);
    if (hasArrived && racer.DashDelay >= 0) StartRoutine(Dash(racer.DashDelay));
    else if (hasArrived) StandAt(1);
    else if (racer.Progress > 0) {
        // Here the progress is above 0 and below the finish, so the division is never by zero.
        // With the widths from the header, 3 of 10 gives 0.3 and a box 572 wide.
        float way = static_cast<float>(racer.Progress) / static_cast<float>(finish);
        StartRoutine(Run(startX_ + way * (endX_ - startX_)));
    }
}

void UnicornRaceItem::ShowRacer() {
    bool isReindeer = Race().GetRaceType() == Data::UnicornRace::RaceType::Christmas;
    // A racer who dashed earlier is not run again: the runner is hidden and finish_ stands in its
    // place.
    bool hasDashed = Race().GetFinishDashByIndex(racer_.Index);
    int left = Race().GetFinishLevel() - racer_.Progress;
    // Places outside 1 to 3 take the first picture only to keep the index in range; the medal
    // beside the runner is hidden for them.
    const char* medal = MedalSprites[HasMedal(racer_.Place) ? racer_.Place - 1 : 0];
    name_->SetText(Race().GetNameByIndex(racer_.Index));
    ResManager::LoadUnicornRaceSprite(infoBg_.Get(), racer_.Index == Player ? "UnicornNameBar" : "UnicornNameBar2");
    progressText_->GetNode().SetActive(left > 0);
    progressText_->Lang("497", left);
    puppet_->SetSkin(isReindeer ? "reindeer" : "unicorn");
    puppet_->Play(0, "idle", true);
    runner_->SetActive(!hasDashed);
    trail_->GetNode().SetActive(racer_.Progress > 0);
    // A dash fades both pictures out, so a lane that is used again needs them opaque.
    for (auto& picture : {trail_, rankIconImg_}) picture->SetColor({1, 1, 1, 1});
    rankIconImg_->GetNode().SetActive(HasMedal(racer_.Place) && !hasDashed && racer_.Progress > 0);
    finish_->SetActive(hasDashed);
    for (auto& picture : {rankIconImg_, finishRank_}) ResManager::LoadUnicornRaceSprite(picture.Get(), medal);
    if (hasDashed) finish_->Get<Engine::ClipPlayer>()->Play("UnicornHasFinish");
}

void UnicornRaceItem::StandAt(float way) {
    Engine::UiRect& box = *runner_->Rect();
    // A resize still under way would overwrite the width set next.
    Engine::KillTweens(*runner_);
    box.SetSizeDelta({startX_ + way * (endX_ - startX_), box.SizeDelta().y});
}

// The tween moves the racer by itself; the routine only waits as long, to return from running to
// idle.
Engine::Routine UnicornRaceItem::Run(float width) {
    Engine::ResizeWidthTo(*runner_, width, RunTime);
    puppet_->Play(0, "run", true);
    co_await Seconds(RunTime);
    puppet_->Play(0, "idle", true);
}

Engine::Routine UnicornRaceItem::Dash(float delay) {
    constexpr float UntilMedal = 0.8f, FadeTime = 0.5f;
    if (delay > 0) co_await Seconds(delay);
    // Comes after the wait, so a racer whose lane is stopped before its turn is not reported as
    // having dashed.
    if (racer_.Index != Player) Handler::UnicornRaceHandler::AiFinishDash(racer_.Index);
    // Started beside this routine and not awaited, because the boom has to come 0.8 seconds into a
    // run of 1 second.
    StartRoutine(Run(dashX_));
    co_await Seconds(UntilMedal);
    boom_ = ShowEffect(PfxType::UnicornBoom, rankIconImg_->GetNode().Position(), {});
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonItemReward);
    // The remaining 0.2 seconds, so the fade begins as the run ends.
    co_await Seconds(RunTime - UntilMedal);
    for (auto& picture : {trail_, rankIconImg_}) Engine::FadeTo(*picture, 0, FadeTime);
    if (racer_.Index == Player) {
        Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level2);
        Celebrate();
    } else {
        finish_->SetActive(true);
        finish_->Get<Engine::ClipPlayer>()->Play("UnicornFinish");
    }
}

// The page closes on the way, and the reward comes when it is gone.
void UnicornRaceItem::Celebrate() {
    constexpr float FlyTime = 0.5f, UntilLeave = 2.5f, UntilReward = 0.5f;
    constexpr Engine::Vec3 Middle{0, 0.00001f, 0};
    auto medal = PfxInfoFactory::Pop(PfxType::UnicornMedalFlyPfx, rankIconImg_->GetNode().Position(), {.Duration = FlyTime});
    auto place = Base::PfxDataFactory::Pop<PfxData::IntPfxData>();
    place->value = racer_.Place;
    medal->Data = place;
    PfxManager::Instance()->ShowEffect(medal);
    if (auto* flying = PfxManager::Instance()->GetEffect(medal)) Engine::MoveTo(*flying, Middle, FlyTime);
    // These three wait until the medal has reached the middle.
    ShowEffect(PfxType::UnicornFireworks, {}, {.Duration = 3, .DelayTime = FlyTime});
    ShowEffect(PfxType::UnicornLoop, {}, {.Duration = 2, .DelayTime = FlyTime}, racer_.Place);
    ShowEffect(PfxType::UnicornCongrats, {}, {.Duration = 2, .DelayTime = FlyTime});
    // The reward, place and call are copied and ShowReward is static, so the lane may be stopped
    // or given another racer meanwhile. The page closes after 2.5 seconds, and the reward follows
    // half a second later.
    DelayViewManager::Instance()->Delay(UntilLeave, [=, reward = reward_, place = racer_.Place, call = rewardCall_] {
        Handler::UnicornRaceHandler::CloseMainWindow();
        DelayViewManager::Instance()->Delay(UntilReward, [=] { ShowReward(reward, place, call); });
    });
}

void UnicornRaceItem::ShowReward(RewardRef reward, int place, Call rewardCall) {
    // The call is made exactly once here if there is no reward; otherwise it is handed on with the
    // reward as its callback.
    if (!reward) {
        if (rewardCall) rewardCall();
        return;
    }
    using namespace Platform::Analyze;
    // In the order of the places: place 2 takes Silver, and a place without a medal gets None.
    constexpr ChestKelvorType Chests[] = {ChestKelvorType::Gold, ChestKelvorType::Silver, ChestKelvorType::Wood};
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    UI::CommonReward::ShowReward({.Reward = reward,
                                  .Type = HasMedal(place) ? Chests[place - 1] : ChestKelvorType::None,
                                  .CallBack = std::move(rewardCall),
                                  .Delay = 1,
                                  .SpecieScene = UI::CommonReward::SpecieScene::UnicornRace});
}

}  // namespace UI::UnicornRace
