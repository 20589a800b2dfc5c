/*
 * Turns calls from animation clips and events from a skeleton into sounds, vibration and board
 * shakes. Both components end in the same small helpers, which do nothing when the manager or
 * board they need is absent. They differ in how they read lists: clip arguments are read strictly,
 * puppet events leniently.
 */
#include "ui/effects/EffectSender.h"

#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/FromText.h"
#include "engine/base/Random.h"
#include "play/view/GridView.h"

namespace View::Effect {
namespace {

void PlaySound(int sound) {
    if (auto* sounds = Sound::SoundManager::Instance()) sounds->PlaySound(static_cast<Sound::SoundIndex>(sound));
}

void ShakeBoard(int strength) {
    auto* board = Play::GridView::Instance();
    // Strengths outside 1 to 3 are dropped before the cast to ShakeLevel.
    if (board && strength >= 1 && strength <= 3) board->GridShake(static_cast<Play::ShakeLevel>(strength));
}

// Empty when a part is no number.
std::vector<int> Numbers(std::string_view text, char separator) {
    std::vector<int> numbers;
    for (std::string_view part : Engine::Split(text, separator)) {
        int number = 0;
        // One bad part voids the whole list, so "5,x" plays nothing instead of 5.
        if (!Engine::FromText(part, number)) return {};
        numbers.push_back(number);
    }
    return numbers;
}

// Of a puppet's event: a part that is no number counts as 0, and a 0 at the end is not meant.
std::vector<int> DealArgs(std::string_view text, char separator) {
    std::vector<int> numbers;
    for (std::string_view part : Engine::Split(text, separator)) {
        int number = 0;
        numbers.push_back(Engine::FromText(part, number) ? number : 0);
    }
    // Only one 0 is dropped: "5,12,0" gives 5 and 12, and "5,x" gives 5. "40_0" shrinks to one
    // number, which VibrateFor then ignores.
    if (!numbers.empty() && numbers.back() == 0) numbers.pop_back();
    return numbers;
}

void PlayOneOf(const std::vector<int>& sounds) {
    // The index must stay below the size: for two sounds, RandomInt(0, 2) is relied on to give 0
    // or 1.
    if (!sounds.empty()) PlaySound(sounds[Engine::RandomInt(0, static_cast<int>(sounds.size()))]);
}

void VibrateFor(const std::vector<int>& timeAndStrength) {
    auto* vibration = Logic::VibrateManager::Instance();
    // Needs exactly two numbers, time first; any other count is ignored.
    if (vibration && timeAndStrength.size() == 2) vibration->PlayVibrate(timeAndStrength[0], timeAndStrength[1]);
}

}  // namespace

void EffectSender::PlaySfx(int sound) {
    if (active_) PlaySound(sound);
}

void EffectSender::PlayRandomSfx(const std::string& sounds) {
    if (active_) PlayOneOf(Numbers(sounds, ','));
}

void EffectSender::Vibrate(const std::string& timeAndStrength) {
    if (active_) VibrateFor(Numbers(timeAndStrength, '_'));
}

void EffectSender::PlayVibrateLevel(int level) {
    if (auto* vibration = Logic::VibrateManager::Instance()) vibration->PlayVibrate(static_cast<Logic::VibrateLevel>(level));
}

void EffectSender::Shake(int strength) {
    if (active_) ShakeBoard(strength);
}

void KelvorEffectSender::OnStart() {
    if (auto* puppet = Get<Engine::SkeletonAnimator>()) puppet->EventPassed.Add({this, &KelvorEffectSender::DealEvent});
}

void KelvorEffectSender::DealEvent(const Engine::Skeleton::Event& event) {
    if (!active_) return;
    // Only the start of the name counts, so "sfx_hit" works like "sfx". Single sounds and shakes
    // read the event's number, the other two its text. A name with none of these starts does
    // nothing.
    auto begins = [&](std::string_view start) { return event.name.starts_with(start); };
    if (begins("sfx")) {
        PlaySound(event.number);
    } else if (begins("rfx")) {
        std::vector<int> sounds = DealArgs(event.text, ',');
        if (sounds.empty()) Log::D::Error("error randomSfx : " + event.text);
        PlayOneOf(sounds);
    } else if (begins("vib")) {
        VibrateFor(DealArgs(event.text, '_'));
    } else if (begins("shake")) {
        ShakeBoard(event.number);
    }
}

}  // namespace View::Effect
