/*
 * Turns a wheel of prizes frame by frame and brings it to rest on a given one. Show fills in the
 * prizes and starts the slow turning, SpinTo plans the whole way to the prize, and OnUpdate works
 * out the angle from the time that has passed. In motion the angle goes through TurnTo, which lets
 * Tick sound, vibrate and swap the lights at a border; the pointer follows the speed of the same
 * frame. After a spin the wheel stands still until Loop or Show sets it going.
 */
#include "ui/events/roulette/RouletteWheel.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/label/LangText.h"

namespace UI {

using Data::LuckyRoulette::RouletteItemInfo;
using Resource::ResManager;
using Sound::SoundIndex;
using Sound::SoundManager;

namespace {

constexpr float PrizeAngle = 45, FullTurn = 360;
constexpr float WaitingSpeed = 48;         // degrees a second
constexpr int Rounds = 4;                  // of every spin
constexpr int RestFrom = 12, RestTo = 32;  // degrees behind the border of the prize
constexpr float BorderShift = 6;           // the pointer is hit that much before it points at a border
constexpr float PointerMost = 45, PointerFall = 480, PointerPush = 4;

constexpr Engine::Color Plain = Engine::Color::Bytes(255, 240, 220), Special = Engine::Color::Bytes(255, 158, 206);

}  // namespace

void RouletteItem::Enter(const RouletteItemInfo& prize) {
    constexpr float ItemScale = 1.3f, ChestScale = 1.25f;
    bool isChest = Config::ConfigIdCount{prize.ItemId}.IsGroup(), isSpecial = prize.SpecialLevel > 0;
    const auto* item = Config::ConfItem::Get(prize.ItemId);
    const auto* chest = Config::ConfItemGroup::Get(prize.ItemId);
    // A chest's picture goes before an item's; an id in neither table leaves the old picture.
    if (item || chest) ResManager::LoadCommonUISprite(icon_.Get(), chest ? chest->Icon : item->Icon);
    icon_->SetNativeSize();
    icon_->GetNode().SetLocalScale(isChest ? ChestScale : ItemScale);
    background_->SetColor(isSpecial ? Special : Plain);
    special_->SetActive(isSpecial);
    count_->GetNode().SetActive(!isChest);
    count_->SetText((Config::Items::IsCoins(prize.ItemId) ? "" : "x") + std::to_string(prize.Num));
}

void RouletteWheel::Show(const std::vector<RouletteItemInfo>& prizes) {
    auto count = items_.size();
    for (std::size_t i = 0; i < std::min(count, prizes.size()); ++i) items_[i]->Enter(prizes[i]);
    auto isSpecial = [&](std::size_t prize) { return prize < prizes.size() && prizes[prize].SpecialLevel > 0; };
    for (std::size_t i = 0; i < std::min({count, lines_.size(), specialLines_.size()}); ++i) {
        bool isBeside = isSpecial(i) || isSpecial((i + count - 1) % count);
        lines_[i]->SetActive(!isBeside);
        specialLines_[i]->SetActive(isBeside);
    }
    pointerAngle_ = 0;
    isPointerRising_ = false;
    angle_ = Engine::RandomFloat(0, FullTurn);
    ShowLights();
    Loop();
}

void RouletteWheel::Loop() { state_ = RouletteState::Loop; }

void RouletteWheel::SpinTo(int prize) {
    state_ = RouletteState::Spin;
    spinTime_ = 0;
    start_ = angle_;
    // The way ends at an angle counted from zero, so the present angle is taken off. Prize 2, 20
    // degrees past its border, from 100: 90 + 20 + 1440 - 100 = 1450, which ends at 1550, the same
    // as 110.
    way_ = PrizeAngle * static_cast<float>(prize) + static_cast<float>(Engine::RandomInt(RestFrom, RestTo)) + Rounds * FullTurn -
           angle_;
}

// It speeds up from its slow turning on a sixth of the way, and slows down on the rest.
float RouletteWheel::SpinAngle(float time) const {
    constexpr float Share = SpeedUpTime / (SpeedUpTime + SlowDownTime);
    // The last term carries on the slow turning's 48 degrees a second, so the start has no jerk.
    // For a way of 1440 this part ends 240 + 28.8 degrees from the start.
    auto speedingUp = [&](float part) { return start_ + way_ * Share * part * part + WaitingSpeed * SpeedUpTime * part; };
    if (time < SpeedUpTime) return speedingUp(time / SpeedUpTime);
    // Held at 1, so a late frame can't carry the wheel past its prize.
    float left = 1 - std::min(1.0f, (time - SpeedUpTime) / SlowDownTime);
    return Engine::Mix(start_ + way_, speedingUp(1), left * left);
}

void RouletteWheel::OnUpdate() {
    if (auto* page = Engine::Canvas::Above(GetNode()); page && !page->IsEnabled()) return;  // closed: it would tick on
    float seconds = Engine::Clock::FrameTime(), before = angle_;
    // The turn is divided by the seconds below, so a frame without time is skipped.
    if (seconds <= 0 || (state_ != RouletteState::Loop && state_ != RouletteState::Spin)) return;
    spinTime_ += seconds;
    bool isSpinning = state_ == RouletteState::Spin;
    TurnTo(isSpinning ? SpinAngle(spinTime_) : angle_ + WaitingSpeed * seconds);
    MovePointer((angle_ - before) / seconds);
    if (isSpinning && spinTime_ >= SpeedUpTime + SlowDownTime) {
        state_ = RouletteState::Stop;
        if (auto* sounds = SoundManager::Instance()) sounds->PlaySound(SoundIndex::RouletteStop);
    }
    // A running spin is measured from start_ and must not be wrapped. On its last frame the state
    // is Stop already, so 1550 becomes 110 here.
    if (state_ != RouletteState::Spin) angle_ = std::fmod(angle_, FullTurn);
}

void RouletteWheel::TurnTo(float angle) {
    // With the shift, the border at 45 counts from 39 on. A frame that passes several borders
    // still ticks once.
    auto borders = [](float at) { return std::floor((at + BorderShift) / PrizeAngle); };
    if (borders(angle) != borders(angle_)) Tick();
    angle_ = angle;
    disc_->SetLocalAngles({0, 0, angle});
}

void RouletteWheel::Tick() {
    constexpr int Milliseconds = 1, Strength = 100;
    if (auto* sounds = SoundManager::Instance()) {
        // Every border is heard, however fast they come: else the wheel would seem to tick faster as it slows down.
        sounds->SetSoundCheckRepeat(false);
        sounds->PlaySound(SoundIndex::RouletteTick);
        sounds->SetSoundCheckRepeat(true);
    }
    if (auto* vibrate = Logic::VibrateManager::Instance()) vibrate->PlayVibrate(Milliseconds, Strength);
    isPointerRising_ = true;
    isOddLit_ = !isOddLit_;
    ShowLights();
}

// Pushed aside as fast as the wheel turns, it falls back by itself.
void RouletteWheel::MovePointer(float speed) {
    float seconds = Engine::Clock::FrameTime();
    // The push is four times the wheel's own turn, so 11.25 degrees of the wheel lift the pointer
    // fully; the fall from there takes about 0.09 s.
    pointerAngle_ += isPointerRising_ ? speed * PointerPush * seconds : -PointerFall * seconds;
    if (pointerAngle_ >= PointerMost) isPointerRising_ = false;
    pointerAngle_ = std::clamp(pointerAngle_, 0.0f, PointerMost);
    pointer_->SetLocalAngles({0, 0, -pointerAngle_});
}

void RouletteWheel::ShowLights() {
    for (std::size_t i = 0; i < lights_.size(); ++i) {
        // When isOddLit_ is set, bulbs 1 and 3 burn while 0 and 2 are dark; the next tick swaps
        // them.
        bool isLit = (i % 2 == 1) == isOddLit_;
        ResManager::LoadSpriteFromPool("Atlas/LuckyRoulette", lights_[i].Get(), isLit ? "WheelBulbOn" : "WheelBulbOff");
    }
}

}  // namespace UI
