/*
 * Shows the held extra moves on a badge and counts them up when new ones arrive. The bag is
 * already up to date when Add is called, so shown_ remembers what the badge stands for, and
 * delayed calls bring the display there after the flight. ShowReward is separate: it plays an
 * effect first and then hands the reward to the common reward display.
 */
#include "ui/home/AddMoveBadge.h"

#include <algorithm>
#include <memory>
#include <string>
#include <utility>

#include "core/config/ItemIds.h"
#include "core/delay/DelayViewManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/ClipPlayer.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/GameLevelUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/label/LangText.h"

using Data::Currency::CurrencyDataManager;
using Delay::DelayViewManager;
using Engine::Ease;
using UI::CommonReward::CommonRewardDefine;
using UI::CommonReward::FlyRewardData;
using UI::CommonReward::OneCommonReward;
using UI::CommonReward::RewardType;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using namespace View::Effect::Pfx::Base;

namespace UI::GameLevel {
namespace {

int HeldMoves() {
    // Capped, so a fuller bag never shows more than the number that brings up the maximum label.
    return std::min(CurrencyDataManager::Instance()->GetCurrency(Config::Items::ExtraMoves), CommonRewardDefine::MostExtraMoves);
}

}  // namespace

AddMoveBadge::AddMoveBadge(GameLevelUI& ui) : ui_(ui) { ui.TextMaxText->Lang(CommonRewardDefine::MaxText); }

// A reward lies in the bag before the player has seen it: its moves are counted as they arrive.
void AddMoveBadge::Open(bool hasNews) { Show(hasNews ? 0 : HeldMoves()); }

void AddMoveBadge::CatchUp() {
    if (shown_ != HeldMoves()) Show(HeldMoves());
}

void AddMoveBadge::Show(int moves) {
    shown_ = moves;
    ui_.AddMoveGo->SetActive(shown_ > 0);
    if (shown_ == 0) return;
    ShowNumber(shown_);
    ui_.AddMoveAnim->Play("AddMoveStandby");
}

void AddMoveBadge::ShowNumber(int moves) {
    ui_.TextNumberText->SetText("+" + std::to_string(moves));
    ui_.TextMaxGo->SetActive(moves == CommonRewardDefine::MostExtraMoves);
}

void AddMoveBadge::Add(int moves, float flyTime) {
    // They are in the bag already, with those that are left from before.
    int total = HeldMoves(), before = std::exchange(shown_, total);
    // With 2 shown and 3 arriving the total is 5 and counting starts at 2. With nothing held
    // before, 3 arriving would start at 0, which the 1 lifts to "+1".
    int from = std::max({total - moves, before, 1});
    float wait = flyTime;
    // A hidden badge first has to appear: its number is written beforehand, and counting waits
    // until half of the opening clip has played.
    if (before == 0) {
        ShowNumber(from);
        wait += ui_.AddMoveAnim->Length("AddMove") / 2;
        DelayViewManager::Instance()->Delay(flyTime, [this] {
            ui_.AddMoveGo->SetActive(true);
            ui_.AddMoveAnim->Play("AddMove");
        });
    }
    DelayViewManager::Instance()->Delay(wait, [=, this] { CountUp(from, total, moves); });
}

void AddMoveBadge::CountUp(int from, int to, int moves) {
    constexpr float Interval = 0.1f, Beat = 0.05f, Swell = 0.2f;
    // The steps are all scheduled now, 0.1 seconds apart: from 2 to 5 the last number comes after
    // 0.3 seconds.
    for (int value = from; value <= to; ++value) {
        DelayViewManager::Instance()->Delay(static_cast<float>(value - from) * Interval, [=, this] {
            ShowNumber(value);
            Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::FrogThrow);
        });
    }
    // Three moves give six beats of 0.05 seconds, which is as long as counting from 2 to 5 takes.
    ScaleTo(*ui_.AddMoveGo, 1 + Swell, Beat).SetLoops(std::max(moves * 2, 2), true);
    DelayViewManager::Instance()->Delay(static_cast<float>(to - from) * Interval,
                                        [this] { ui_.AddMoveAnim->Play("AddMoveStandby"); });
}

void AddMoveBadge::ShowReward(std::function<void()> callback, int moves) {
    constexpr float Up = 5, Rest = 2, Half = 0.25f;
    auto reward = std::make_shared<OneCommonReward>(RewardType::Recall, Config::ConfigIdCount{Config::Items::ExtraMoves, moves});
    FlyRewardData data{
        .Reward = reward, .CallBack = std::move(callback), .Delay = 1, .SpecieScene = CommonReward::SpecieScene::RecallReward};
    auto effect = PfxInfoFactory::Pop(PfxType::GameAddMovePfx, ui_.RewardEndPosGo->Position());
    auto number = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::GameAddMovePfxData>();
    number->AddMoveNum = moves;
    effect->Data = number;
    PfxManager::Instance()->ShowEffect(effect);
    // Copies what it needs, because it usually runs after this method has returned.
    auto open = [=] {
        PfxManager::Instance()->RemoveEffect(effect);
        CommonReward::ShowReward(data);
    };
    Engine::Node* node = PfxManager::Instance()->GetEffect(effect);
    // Without a node there is nothing to animate, and the reward is shown at once.
    if (!node) return open();
    float start = node->Position().y;
    node->SetLocalScale(0.4f);
    ScaleTo(*node, 1, Half * 2);
    // Rises by 5 and settles 2 above the start, half a second in all, which is also how long the
    // growing takes. Then the effect makes way for the reward.
    Engine::Sequence()
        .Append(MoveYTo(*node, start + Up, Half))
        .Append(MoveYTo(*node, start + Rest, Half).SetEase(Ease::InSine))
        .AppendCallback(open);
}

}  // namespace UI::GameLevel
