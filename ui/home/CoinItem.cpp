/*
 * Drives a coin counter with two tweens and a routine. One tween counts curCoinNum_ up and writes
 * the value to the label, the other beats the icon, and both have the same delay and total time so
 * that they end together. Setting a number directly ends the count but leaves the beats running.
 */
#include "ui/home/CoinItem.h"

#include <algorithm>
#include <string>

#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "engine/base/Random.h"

namespace UI::Coin {
namespace {

constexpr int MostBeats = 10;
constexpr float BeatScale = 0.2f;                         // on top
constexpr float ShortestRest = 0.2f, LongestRest = 0.5f;  // seconds between two shakes

}  // namespace

void CoinItem::SetCoinNum(int value) {
    count_.Kill();
    curCoinNum_ = value;
    coinNum_->SetText(std::to_string(value));
}

void CoinItem::SetCoinNumMax() {
    count_.Kill();
    coinNum_->Lang("3497");
}

void CoinItem::RefreshCoinNumByTavrel(int oldValue, int newValue, float delay, float duration) {
    if (newValue <= oldValue) return;
    // From 100 to 103 with a duration of 0.2 makes 3 beats in 0.6 seconds; from 100 to 150 the cap
    // makes 10 beats in 2 seconds.
    int beats = std::min(newValue - oldValue, MostBeats);
    ResetCoinScale();
    beats_ = ScaleTo(GetCoinIconTransform(), coinScale_ + Engine::Vec3{BeatScale, BeatScale, 0}, duration / 2);
    // Growing and shrinking are separate loops of half the duration, so the count is doubled and
    // the icon ends at rest.
    beats_.SetDelay(delay).SetLoops(2 * beats, true);

    SetCoinNum(oldValue);
    auto show = [this](int value) {
        curCoinNum_ = value;
        coinNum_->SetText(std::to_string(value));
    };
    count_ = Engine::RunInt([this] { return curCoinNum_; }, show, newValue, static_cast<float>(beats) * duration);
    count_.SetDelay(delay).SetOwner(*this);
}

void CoinItem::ResetCoinScale() {
    beats_.Kill();
    GetCoinIconTransform().SetLocalScale(coinScale_);
}

void CoinItem::SetIcon(int id) {
    if (const auto* item = Config::ConfItem::Get(id)) Resource::ResManager::LoadCommonUISprite(icon_.Get(), item->Icon);
}

void CoinItem::PlayShakeAnim() { shakeAnim_->Play(); }

void CoinItem::PlayShakeAnim(float time, float delay) {
    auto shakeOn = [](CoinItem& coins, float time, float delay) -> Engine::Routine {
        co_await Engine::Seconds(delay);
        while (time > 0) {
            coins.PlayShakeAnim();
            float next = coins.shakeAnim_->Length() + Engine::RandomFloat(ShortestRest, LongestRest);
            // The time is charged before the wait, so the last pause may run past it.
            time -= next;
            co_await Engine::Seconds(next);
        }
    };
    shakes_.Stop();
    shakes_ = StartRoutine(shakeOn(*this, time, delay));
}

}  // namespace UI::Coin
